// Wrong answers to show beside powers and roots, as texts for AnswerOptions.
#pragma once
#include <string>
#include <vector>

#include "platform/data/decimal.h"

Decimal powerOf(Decimal base, int exponent);

// What typical slips lead to. All have the sign of the answer, and with `isSameLength` as many digits.
std::vector<std::string> wrongPowers(int rightAnswer, int totalOptionCount, int baseValue, int exponent,
                                     bool isSameLength = false);

// Beside 0.6² = 0.36 stand 0.25 and 0.49, as 25 and 49 beside 6².
std::vector<std::string> wrongDecimalPowers(Decimal base, int exponent, int totalOptionCount);

std::vector<std::string> wrongRoots(int rightAnswer, int totalOptionCount);
