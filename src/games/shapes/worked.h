// How the puzzles with shapes are worked out, in expressions: letters stand for the shapes.
#pragma once
#include "questions/records.h"

struct ShapeSide {
    std::string times;  // "3" of three stars; empty: there is one
    int worth = 0;      // of one
};
std::vector<ShapeSide> sidesOf(const SumQuestion& question);

std::string workedSum(const SumQuestion& question);                     // "x=4\ny=7\n3x+y\n=3×x+y\n=12+7\n=19"
std::vector<std::string> workedEquations(const SumQuestion& question);  // what leads to x, to y and to z
