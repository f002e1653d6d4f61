// Rounds in which a number is written in another way. They get harder with each level.
#pragma once
#include "questions/fractions/conversions.h"

std::vector<Conversion> simplifyRound(int level);                           // 8/12 is 2/3
std::vector<Conversion> conversionRound(int level, Conversion::Kind kind);  // 45/100 is 0.45

// Reduced, but not fully, or only one number divided; the same digits with the point, or the zeros, elsewhere. `count`
// has the right one too.
std::vector<std::string> wrongConversions(const Conversion& question, int count);
