#include "boards/coloured_shape.h"

#include <string>

#include "platform/data/random.h"

namespace {
constexpr int kinds = 7;
// Whoever sees red and green alike, or blue and violet, still tells them apart: one of both is clearly darker.
constexpr Colour shades[] = {{0xCF, 0x2F, 0x45}, {0x45, 0xBD, 0xF5}, {0xFF, 0xCB, 0x3D}, {0x4C, 0xC9, 0x8F},
                             {0x91, 0x46, 0xC8}, {0xFF, 0x8F, 0x57}, {0x24, 0x39, 0x7A}};
}  // namespace

Colour shapeColour(size_t number) { return shades[number % std::size(shades)]; }

ColouredShape shapeOf(int kind, int colour) {
    return {Sprite::named("shape-" + std::to_string(kind + 1)), shapeColour(static_cast<size_t>(colour))};
}

std::vector<ColouredShape> shuffledShapes() {
    std::vector<ColouredShape> all;
    for (int kind = 0; kind < kinds; ++kind) all.push_back(shapeOf(kind, kind));
    chance().shuffle(all);
    return all;
}
