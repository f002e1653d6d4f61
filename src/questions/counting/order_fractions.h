// Four fractions to be put in order.
#pragma once
#include "questions/counting/question.h"

// shown is "3/7,12/7,5/7,9/7"; sign "+": the smallest first, "-": the largest first.
// `isMixed`: each has another denominator.
void addFractionsToOrder(std::vector<CountingQuestion>& questions, int totalQuestion, bool isMixed);
