// Two sums side by side: is "7 + 5" less than, equal to or greater than "3 × 4"?
#pragma once
#include "questions/records.h"

// What is stored of the settings, put right: "1", "2" or "12" for the digits of the numbers; the letters of the chosen
// operations in the order ASMD.
std::string NormalizeCompareAdditionDigitModes(const std::string& raw);
std::string NormalizeCompareAdditionOps(const std::string& raw);

// strTemplate is "7 + 5|3 × 4"; FirstNumber and SecondNumber are their values, Ans is -1, 0 or 1.
void GenerateCompareAdditionModeQuestions(std::vector<EquationDetail>& questions, int totalQuestion,
                                          const std::string& digitModes, const std::string& selectedOps);
