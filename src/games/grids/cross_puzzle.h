// Cross sums: equations that cross each other at their numbers.
#pragma once
#include "games/grids/puzzle.h"

struct CrossWish {
    int equations = 5;
    std::vector<std::string> signs{"+"};  // "+", "-", "×", "÷"
    bool asksSigns = false;               // some blanks are signs then, and there are more of them
};
Puzzle crossPuzzle(const CrossWish& wish);

// The equation of three numbers with this sign; those above 0 are given. Empty: there is none up to 99.
std::vector<int> completed(const std::string& sign, const std::vector<int>& given);
