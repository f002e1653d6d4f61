// Rounds that are worked out step by step.
#pragma once
#include "engines/expressions/mixed_operations.h"
#include "engines/expressions/percentages.h"
#include "questions/records.h"

void GenerateBODMASQuestions(std::vector<EquationBODMASDetail>& questions, int total,
                             const MixedDifficulty& difficulty);
void GeneratePercentageModeQuestions(std::vector<EquationBODMASDetail>& questions, int total, int startFrom, int endAt,
                                     PercentageModeType type);
EquationBODMASDetail recordOf(const PercentageQuestion& question);  // for one whose numbers are given
