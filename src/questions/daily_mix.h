// The questions of the daily challenge: from all that the child has opened so far, mixed.
#pragma once
#include "questions/records.h"
#include "store/daily_challenge.h"

// Easy additions come last, so that a quick child doesn't run out of questions.
std::vector<EquationFractionDetail> dailyMix(const std::vector<DailyChallengeDetails>& buttons);
