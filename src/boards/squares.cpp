/*
 * Finds the number of columns that gives the largest squares in a room, and the middle of each
 * square by its index.
 */
#include "boards/squares.h"

#include <algorithm>

Squares::Squares(int count, Vec room, float gap, int wanted) : count(std::max(1, count)), columns(1), gap(gap) {
    // 5 squares in 320 by 200 with a gap of 20: 3 columns give a side of 90, 4 only 65.
    for (int tried = 1; tried <= this->count; ++tried) {
        if (wanted > 0 && tried != std::min(wanted, this->count)) continue;
        int rows = (this->count + tried - 1) / tried;
        float fits = std::min((room.x + gap) / static_cast<float>(tried), (room.y + gap) / static_cast<float>(rows));
        if (fits - gap > side) side = fits - gap, columns = tried;
    }
}

Vec Squares::at(int index) const {
    int rows = (count + columns - 1) / columns, row = index / columns;
    // Of 5 in 3 columns, index 4 is in a row of 2, half a step right of the middle.
    int inRow = row == rows - 1 ? count - row * columns : columns;  // the last one is centred
    float step = side + gap;
    return {(static_cast<float>(index % columns) - static_cast<float>(inRow - 1) / 2) * step,
            (static_cast<float>(rows - 1) / 2 - static_cast<float>(row)) * step};
}
