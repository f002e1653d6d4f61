// Wrong answers to show beside powers and roots, as texts for AnswerOptions.
#pragma once
#include <string>
#include <vector>

#include "questions/powers/powers.h"

// What typical slips lead to. All have the sign of the answer, and with `isSameLength` as many digits. Beside
// 0.6² = 0.36 stand 0.25 and 0.49, as 25 and 49 beside 6².
std::vector<std::string> wrongPowers(const Power& power, int total, bool isSameLength = false);

std::vector<std::string> wrongRoots(int rightAnswer, int total);
