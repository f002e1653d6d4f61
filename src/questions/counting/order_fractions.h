// Four fractions to be put in order.
#pragma once
#include "questions/records.h"

// strTemplate is "3/7,12/7,5/7,9/7"; operatorType "+": the smallest first, "-": the largest first.
// `selectedDenominator` 0: one for all four, 1: mixed.
void GenerateOrderingFractionModeQuestions(std::vector<EquationDetail>& questions, int totalQuestion,
                                           int selectedDenominator);
