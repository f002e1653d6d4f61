// Wrong answers to show beside powers and roots, as texts for AnswerOptions.
#pragma once
#include <string>
#include <vector>

#include "platform/data/decimal.h"

Decimal powerOf(Decimal base, int exponent);

// What typical slips lead to. All have the sign of the answer, and with `isSameLength` as many digits.
std::vector<std::string> wrongPowers(int rightAnswer, int totalOptionCount, int baseValue, int exponent,
                                     bool isSameLength = false);

std::vector<std::string> wrongDecimalPowers(Decimal correctAnswer, int totalOptionCount, Decimal baseValue,
                                            int exponent);  // powers of decimals

std::vector<std::string> wrongRoots(int rightAnswer, int totalOptionCount);
