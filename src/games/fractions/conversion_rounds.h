// Rounds in which a number is written in another way. They get harder with each level.
#pragma once
#include "questions/records.h"

std::vector<FractionQuestion> simplifyRound(int level);                     // 8/12 is 2/3
std::vector<FractionQuestion> conversionRound(int level, bool toFraction);  // 45/100 is 0.45

// Reduced, but not fully; only one number divided. `count` has the right one too.
std::vector<std::string> wrongReductions(const FractionQuestion& question, int count);

// First the same digits with the point, or the zeros, elsewhere. `count` has the right one too.
std::vector<std::string> wrongConversions(const FractionQuestion& question, int count);
