// Whole-number questions that follow a simple pattern.
#pragma once
#include "questions/records.h"

// n + n, each n once. What was asked before comes last, and never twice in a row.
void GenerateDoubleModeQuestionNew(std::vector<EquationDetail>& questions, int totalQuestion, int startFrom, int endAt);
