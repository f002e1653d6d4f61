// The shapes of puzzles, rows and graphs: seven kinds in seven colours.
#pragma once
#include <vector>

#include "platform/draw/geometry.h"
#include "platform/draw/sprite.h"

struct ColouredShape {
    Sprite sprite;
    Colour colour;
};
Colour shapeColour(size_t number);            // in turn
ColouredShape shapeOf(int kind, int colour);  // both from 0
std::vector<ColouredShape> shuffledShapes();  // all kinds, each in a colour of its own
