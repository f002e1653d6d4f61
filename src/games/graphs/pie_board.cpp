/*
 * Cuts a circle into equal slices that can be tapped and coloured one by one. cut makes the slices
 * and, after them, a drawing for ring and cuts; arrange then gives each slice its box and sector.
 * A slice tests taps against its sector, since the boxes of neighbours overlap.
 */
#include "games/graphs/pie_board.h"

#include <algorithm>
#include <cmath>

#include "shell/colours.h"

namespace {
Registered<PieBoard> board;
Registered<PieSlice> slice;
constexpr float top = 90, whole = 360;
}  // namespace

bool PieSlice::covers(Vec place) const {
    Vec away = place - centre;
    // Measures the angle onwards from the slice's start. For a slice from -270 to -150, a place at
    // 100 gives 1090, or 10 after whole turns, which is within its 120. The two added turns keep
    // the remainder from being negative.
    return away.length() <= radius && std::fmod(away.degrees() - from + 2 * whole, whole) <= to - from;
}

void PieSlice::setShape(Vec newCentre, float newRadius, float newFrom, float newTo) {
    centre = newCentre, radius = newRadius, from = newFrom, to = newTo;
    Shape shape;
    Drawing::setShape(std::move(shape.sector(centre, radius, from, to)));
}

void PieBoard::fields(Fields& f) { f("slice", model); }

void PieBoard::cut(int count) {
    destroyChildren(object);
    object->setFixedDirection(true);
    slices.clear();
    for (int i = 0; i < count; ++i) {
        slices.emplace_back(model->copy("PieChart_Circle_" + std::to_string(i)));
        slices.back()->setActive(true);
        slices.back()->setParent(object);
    }
    cuts = Object::make("Cuts", object)->add<Drawing>();
    cuts->setColour(colours::ink);
    cuts->takesTaps = false;
    sizesNew();
}

void PieBoard::colour(int number, Colour colour) { colourTo(slice(number)->get<PieSlice>(), colour, 0.15f); }

// An object that is no slice gives the number of slices.
int PieBoard::numberOf(const Object* slice) const {
    return static_cast<int>(std::find(slices.begin(), slices.end(), slice) - slices.begin());
}

void PieBoard::arrange() {
    if (slices.empty()) return;
    const Vec room = object->size();
    const float width = 5, radius = std::min(room.x, room.y) / 2 - width,
                step = whole / static_cast<float>(slices.size());
    Shape lines;
    lines.ring({}, radius, width);
    for (size_t i = 0; i < slices.size(); ++i) {  // clockwise from the top
        const float to = top - step * static_cast<float>(i), from = to - step;
        Shape sector;
        const Rect box = sector.sector({}, radius, from, to).bounds();
        // The object is as large as its sector's bounds, so the pie's centre lies at minus the
        // box's centre within it. Sector and marks are shifted by the same amount.
        slices[i]->setAnchoredPosition(box.centre());
        slices[i]->setSizeDelta(box.size());
        slices[i]->get<PieSlice>()->setShape(-box.centre(), radius, from, to);
        // On the slice's middle line, at 0.6 of the radius.
        const Vec middle = Affine::rotation((from + to) / 2)(Vec{radius * .6f, 0}) - box.centre();
        for (const char* part : {"Cross", "Seen"}) slices[i]->find(part)->setAnchoredPosition(middle);
        lines.line({{}, Affine::rotation(to)(Vec{radius, 0})}, width);
    }
    cuts->setShape(std::move(lines));
}
