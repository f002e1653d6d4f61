// Two sums side by side: is "7 + 5" less than, equal to or greater than "3 × 4"?
#pragma once
#include "questions/counting/question.h"

// What is stored of the settings, put right: "1", "2" or "12" for the digits of the numbers; the letters of the chosen
// operations in the order ASMD.
std::string cleanDigits(const std::string& raw);
std::string cleanOperations(const std::string& raw);

// shown is "7 + 5|3 × 4"; first and second are their values, answer is -1, 0 or 1.
void addSumsToCompare(std::vector<CountingQuestion>& questions, int totalQuestion, const std::string& digitModes,
                      const std::string& selectedOps);
