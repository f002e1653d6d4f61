// Puzzles of boxes: each has nine cells, some with a coloured shape. Adding puts the shapes of two boxes together,
// subtracting takes them out; the child picks the box that comes out.
#pragma once
#include <array>
#include <string>
#include <vector>

struct ShapeToken {
    int shape = -1;   // 0 to 6; -1: the cell is empty
    int colour = -1;  // 0 to 6
    bool isEmpty() const { return shape < 0; }
    bool operator==(const ShapeToken&) const = default;
};
using ShapeBox = std::array<ShapeToken, 9>;

struct ShapeBoxPuzzle {
    std::vector<ShapeBox> boxes;         // two or three, from left to right
    std::vector<std::string> operators;  // "+" or "-" between them
    ShapeBox result;
    std::vector<ShapeBox> wrongAnswers;  // none like another
};

struct ShapeBoxes {
    static std::vector<ShapeBoxPuzzle> makePuzzles(int count, int wrongAnswers);
};
