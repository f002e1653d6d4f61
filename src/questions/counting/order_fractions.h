// Four fractions to be put in order.
#pragma once
#include "questions/records.h"

// shown is "3/7,12/7,5/7,9/7"; sign "+": the smallest first, "-": the largest first.
// `selectedDenominator` 0: one for all four, 1: mixed.
void addFractionsToOrder(std::vector<SumQuestion>& questions, int totalQuestion, int selectedDenominator);
