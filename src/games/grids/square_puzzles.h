// Puzzles in a small square: the sums of its rows and columns are known, or what a sign between its numbers makes.
#pragma once
#include "games/grids/puzzle.h"

// Nine numbers and their sums, five blanks that follow from each other.
Puzzle boxPuzzle(int level);
bool isStepByStep(const Puzzle& puzzle);  // there is always a line with one blank only

// Four numbers, row by row, with signs in the rows and then in the columns: 2 + 3 = 5 above 7 × 4 = 28.
Puzzle squarePuzzle(const std::vector<int>& numbers, const std::vector<std::string>& signs);
Puzzle digitPuzzle(int largestDigit);  // all four are blank, and none twice
