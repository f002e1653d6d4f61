// Rows that follow a rule, with something missing. shown is "N,N,N,N,_", fitting the whole row, sign
// the number of the rule.
#pragma once
#include "questions/counting/question.h"

// 1 and 2: the same step up or down. 3: by five. 4 and 5: a growing step. 6 and 7: up and down in turn, with two
// numbers missing. 8 and 9: doubled or halved. answer is the first missing number.
void addNumberRows(std::vector<CountingQuestion>& questions, int totalQuestion, int pattern);

// Coloured shapes: "3#5" is the third shape in the fifth colour. At first the last one is missing.
void addShapeRows(std::vector<CountingQuestion>& questions, int totalQuestion, int level);
