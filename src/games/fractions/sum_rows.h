// How fractions are added and subtracted on paper: 1/2+1/3 is written with the common denominator 6, then on one line,
// then worked out.
#pragma once
#include "boards/steps/entry.h"
#include "questions/fractions/fraction.h"
#include "questions/records.h"

std::vector<Fraction> fractionsOf(const FractionQuestion& question);  // two or three
std::vector<StepRow> sumRows(const FractionQuestion& question);
