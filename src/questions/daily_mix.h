// The questions of the daily challenge: from all that the child has opened so far, mixed.
#pragma once
#include <variant>

#include "questions/fractions/fractions.h"
#include "questions/sums/sum.h"
#include "store/daily_challenge.h"

using DailyQuestion = std::variant<Sum, PartOfPie, FractionSum>;

// Easy additions come last, so that a quick child doesn't run out of questions.
std::vector<DailyQuestion> dailyMix(const std::vector<DailyEntry>& entries);
