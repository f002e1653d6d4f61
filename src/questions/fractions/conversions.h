// The same number written in another way: 7/10 and 0.7, 6/8 and 3/4.
#pragma once
#include "questions/records.h"

// n/10 or n/100, with n from a range, as a decimal; or the other way round.
void addConversions(std::vector<FractionQuestion>& questions, int totalQuestion, int startFrom, int endAt, int divisor,
                    bool toFraction);

// Fractions below `endAt` to be reduced by 2 to 10. The first level begins with three fixed ones.
void addFractionsToReduce(std::vector<FractionQuestion>& questions, int totalQuestions, int startFrom, int endAt,
                          bool isFirstLevel);
