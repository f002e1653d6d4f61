// Squares in rows, as large as the room allows, around its middle.
#pragma once
#include "platform/draw/geometry.h"

struct Squares {
    Squares(int count, Vec room, float gap, int columns = 0);  // 0: as it fits best
    Vec at(int index) const;
    int count, columns;
    float side = 0, gap;
};
