// Rounds that are worked out step by step.
#pragma once
#include "engines/expressions/mixed_operations.h"
#include "engines/expressions/percentages.h"

void addMixedOperations(std::vector<WorkedQuestion>& questions, int total, const MixedDifficulty& difficulty);
void addPercentages(std::vector<PercentageQuestion>& questions, int total, int startFrom, int endAt,
                    PercentageAsks type);

// Equations in x. Difficulty 2 is medium, 3 hard: then the last ones of ten have powers of x, but never the first.
void addEquations(std::vector<WorkedQuestion>& questions, int total, int difficulty);

// Expressions like 2x+3y-x, by the levels of their templates; none: all of them.
void addExpressions(std::vector<WorkedQuestion>& questions, int total, const std::vector<int>& levels);
