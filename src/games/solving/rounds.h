// The questions of a round, as the child has chosen them.
#pragma once
#include "questions/records.h"

std::vector<SteppedQuestion> mixedRound();
std::vector<SteppedQuestion> equationRound();
std::vector<SteppedQuestion> simplifyRound();  // each one is a level on
