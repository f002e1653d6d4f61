// Questions that are reckoned in the head: round numbers, and doubles.
#pragma once
#include <string>

#include "questions/sums/sum.h"

// 700 + 20, 13 × 40. The sizes (digits of the first number) take turns; then the order is mixed.
std::vector<Sum> easyMathQuestions(char sign, const std::vector<std::string>& sizes);

// Ten doubles with the digits that the child has chosen: "1", "2" or both. The first round of a run begins gently.
std::vector<Sum> doubleQuestions(const std::string& choice, bool isFirstRound);
