/*
 * Draws a fraction in three layers: a plate, the coloured share on it, and an outline with cuts on
 * top. show makes the layers once and stores the fraction; arrange builds their shapes from it and
 * the object's size, and does nothing before the first show. On answer tiles, the written fraction
 * is hidden and a pie takes its place.
 */
#include "boards/fraction_pie.h"

#include "boards/answer_options.h"
#include "shell/colours.h"

namespace {
Registered<FractionPie> registered;
constexpr Colour plateColour{0xFF, 0xF6, 0xDC};
constexpr Colour flavours[] = {{0xFF, 0x9C, 0x8C}, {0x3B, 0xD0, 0xBF}, {0xFF, 0xC2, 0x3D}, {0x9B, 0x8C, 0xF0}};

Ref<Drawing> addDrawing(Object* pie, const char* name, Colour colour) {
    Object* part = Object::make(name, pie);
    part->fillParent();
    auto drawing = part->add<Drawing>();
    drawing->setColour(colour);
    drawing->takesTaps = false;
    return drawing;
}
}  // namespace

void FractionPie::show(const Fraction& fraction, int flavour) {
    object->setFixedDirection(true);
    if (!plate) {
        plate = addDrawing(object, "Plate", plateColour);
        filled = addDrawing(object, "Filled", {});
        cuts = addDrawing(object, "Cuts", colours::ink);
    }
    // The remainder keeps the index within the four colours: 5 takes the second.
    filled->setColour(flavours[flavour % std::size(flavours)]);
    shown = fraction;
    sizesNew();
}

void FractionPie::arrange() {
    if (!plate) return;
    constexpr float top = 90, whole = 360;
    Vec room = object->size();
    // Half the line comes off the radius, so the outline stays inside: 400 across gives a line of
    // 8 and a radius of 196.
    float across = std::min(room.x, room.y), line = std::max(3.f, across * 0.02f), radius = (across - line) / 2;
    float part = whole / static_cast<float>(shown.bottom);
    Shape all, share, lines;
    all.disc({}, radius);
    // 90 degrees is the top and smaller angles lie clockwise: 3/4 has parts of 90 and fills from
    // -180 to 90.
    if (shown.top > 0) share.sector({}, radius, top - part * static_cast<float>(shown.top), top);
    lines.ring({}, radius, line);
    for (int i = 0; i < shown.bottom && shown.bottom > 1; ++i)
        lines.line({{}, Affine::rotation(top - part * static_cast<float>(i))(Vec{radius, 0})}, line);
    plate->setShape(std::move(all));
    filled->setShape(std::move(share));
    cuts->setShape(std::move(lines));
}

void showAnswersAsPies(const AnswerOptions& options, int flavour) {
    for (const auto& option : options.all()) {
        option->find("Fraction")->setActive(false);
        option->find("Pie")->setActive(true);
        option->find("Pie")->get<FractionPie>()->show(Fraction::read(options.valueOf(option)), flavour);
    }
}
