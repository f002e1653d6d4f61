// A percentage as children are asked it: "30% of 50 = n", in the language's own order. It is written from the left in
// all languages.
#pragma once
#include "engines/expressions/percentages.h"

std::string asPercent(const std::string& number);  // 5%, in Turkish %5

enum class WrittenAs { Row, TwoRows, Text };  // rows of an expression
std::string percentageEquation(const PercentageQuestion& question, const std::string& missing, WrittenAs form);
