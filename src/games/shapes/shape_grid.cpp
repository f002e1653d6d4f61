/*
 * Draws a box as three rows of three cells with lines between them, on a card if asked for. The
 * parts are made at the first show() and used again for each later box; arrange() fits them to the
 * object's size and does nothing before they exist.
 */
#include "games/shapes/shape_grid.h"

#include <algorithm>

#include "boards/coloured_shape.h"

namespace {
Registered<ShapeGrid> registered;
constexpr Colour pale{0xD5, 0xE7, 0xF7};
constexpr float part = 0.86f;  // of a cell, that its shape fills
constexpr float edges = 0.3f;  // of a card, in cells
}  // namespace

void ShapeGrid::fields(Fields& f) { f.may("hasCard", hasCard); }

void ShapeGrid::show(const ShapeBox& box) {
    if (!lines) addParts();
    for (size_t i = 0; i < box.size(); ++i) {
        // An empty cell is only hidden, so the next box can use it again. A box may have no more
        // than the nine cells made here.
        cells[i]->object->setActive(!box[i].isEmpty());
        if (box[i].isEmpty()) continue;
        auto [sprite, colour] = shapeOf(box[i].shape, box[i].colour);
        cells[i]->setSprite(sprite);
        cells[i]->setColour(colour);
    }
}

// Made from back to front: card, lines, shapes. The sizes come last, because arrange() waits for
// the lines.
void ShapeGrid::addParts() {
    object->setFixedDirection(true);
    if (hasCard) {
        card = Object::make("Card", object);
        auto image = card->add<Image>();
        image->setSprite(Sprite::named("cell"));
        image->takesTaps = false;
    }
    lines = Object::make("Lines", object)->add<Drawing>();
    lines->setColour(pale);
    lines->takesTaps = false;
    for (int i = 0; i < 9; ++i) {
        cells.emplace_back(Object::make("Shape_" + std::to_string(i), object)->add<Image>());
        cells.back()->takesTaps = false;
    }
    sizesNew();
}

void ShapeGrid::arrange() {
    if (!lines) return;
    Vec room = object->size();
    // A card adds 0.3 of a cell for its edges: 330 units give cells of 100, as 300 do without a
    // card. The lines are then 5 wide, and never less than 2.
    const float all = std::min(room.x, room.y), side = all / (hasCard ? 3 + edges : 3), edge = side * 1.5f,
                width = std::max(2.f, side * .05f);
    for (size_t i = 0; i < cells.size(); ++i) {
        // Cells count by rows from the top left: number 5 is in column 2 and row 1, so it goes one
        // side to the right at middle height.
        cells[i]->object->setAnchoredPosition(
            {(static_cast<float>(i % 3) - 1) * side, (1 - static_cast<float>(i / 3)) * side});
        cells[i]->object->setSizeDelta(Vec{side, side} * part);
    }
    if (hasCard) card->setSizeDelta({all, all});
    Shape drawn;
    for (float at : {-side / 2, side / 2})
        drawn.line({{at, -edge}, {at, edge}}, width).line({{-edge, at}, {edge, at}}, width);
    lines->setShape(std::move(drawn));
}
