// Divisions of whole numbers, for addSums.
#pragma once
#include "questions/sums/sums.h"

struct Division {
    int dividend = 0, divisor = 0;
};

// Divisions without remainder that fit on ten fingers or on the number line, best ones first. There are so few that
// they aren't drawn.
std::vector<Division> smallDivisions(const SumSettings& settings, int total);

// One that may not fit: then its divisor is 0.
Division drawDivision(const SumSettings& settings, bool withRemainder);
