// How the puzzles with shapes are worked out, in expressions: letters stand for the shapes.
#pragma once
#include "engines/puzzles/shape_sums.h"

std::string workedSum(const ShapeSum& question);                     // "x=4\ny=7\n3x+y\n=3×x+y\n=12+7\n=19"
std::vector<std::string> workedSystem(const ShapeSystem& question);  // what leads to x, to y and to z
