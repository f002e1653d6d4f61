#include "boards/coloured_shape.h"

#include <string>

#include "platform/data/random.h"

namespace {
constexpr int kinds = 7;
constexpr Colour colours[] = {{0xF7, 0x76, 0x6E}, {0x45, 0xBD, 0xF5}, {0xFF, 0xCB, 0x3D}, {0x5A, 0xD1, 0x9B},
                              {0xB9, 0x88, 0xEE}, {0xFF, 0x8F, 0x57}, {0x33, 0x51, 0xA5}};
}  // namespace

Colour shapeColour(size_t number) { return colours[number % std::size(colours)]; }

ColouredShape shapeOf(int kind, int colour) {
    return {Sprite::named("shape-" + std::to_string(kind + 1)), shapeColour(static_cast<size_t>(colour))};
}

std::vector<ColouredShape> shuffledShapes() {
    std::vector<ColouredShape> all;
    for (int kind = 0; kind < kinds; ++kind) all.push_back(shapeOf(kind, kind));
    chance().shuffle(all);
    return all;
}
