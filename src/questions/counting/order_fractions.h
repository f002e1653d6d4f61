// Four fractions to be put in order.
#pragma once
#include "questions/counting/counting.h"

// First rows that rise, then rows that fall. `isMixed`: each has another denominator.
void addFractionsToOrder(std::vector<NumbersToOrder>& questions, int total, bool isMixed);
