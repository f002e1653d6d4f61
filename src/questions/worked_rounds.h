// Rounds that are worked out step by step.
#pragma once
#include "engines/expressions/mixed_operations.h"
#include "engines/expressions/percentages.h"
#include "questions/records.h"

void GenerateBODMASQuestions(std::vector<EquationBODMASDetail>& questions, int total,
                             const MixedDifficulty& difficulty);
void GeneratePercentageModeQuestions(std::vector<EquationBODMASDetail>& questions, int total, int startFrom, int endAt,
                                     PercentageModeType type);

// Equations in x. Difficulty 2 is medium, 3 hard: then the last ones of ten have powers of x, but never the first.
void GenerateAdvancedAlgebraQuestions(std::vector<EquationBODMASDetail>& questions, int total, int difficulty);

// Expressions like 2x+3y-x, by the levels of their templates; none: all of them.
void GenerateSimplifyExpQuestions(std::vector<EquationBODMASDetail>& questions, int total,
                                  const std::vector<int>& lstDifficulty);

// For questions that are given, not drawn.
EquationBODMASDetail recordOf(const WorkedQuestion& question);
EquationBODMASDetail recordOf(const PercentageQuestion& question);
