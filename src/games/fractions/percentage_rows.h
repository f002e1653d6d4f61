// Percentages as rounds, in words, and worked out with n for what is looked for.
#pragma once
#include "boards/steps/entry.h"
#include "questions/records.h"

std::vector<SteppedQuestion> percentageRound(int level, PercentageAsks type);

std::vector<StepRow> percentageRows(const SteppedQuestion& question);  // 30/100×50=n, n=1500/100, n=15

// "30% of 50 = n", in the language's own order. It is written from the left in all languages.
enum class WrittenAs { Row, TwoRows, Text };  // rows of an expression
std::string percentageEquation(const SteppedQuestion& question, const std::string& missing, WrittenAs form);
