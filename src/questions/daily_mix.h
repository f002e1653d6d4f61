// The questions of the daily challenge: from all that the child has opened so far, mixed.
#pragma once
#include "questions/records.h"
#include "store/daily_challenge.h"

// Easy additions come last, so that a quick child doesn't run out of questions. How a question is shown follows from
// its kind: "" is a sum in columns, "negative" a sum in one line, and the others are kinds of fractions.
std::vector<FractionQuestion> dailyMix(const std::vector<DailyEntry>& entries);
