// How fractions are added and subtracted on paper: 1/2+1/3 is written with the common denominator 6, then on one line,
// then worked out.
#pragma once
#include "boards/steps/entry.h"
#include "questions/fractions/fractions.h"

std::vector<StepRow> sumRows(const FractionSum& sum);
