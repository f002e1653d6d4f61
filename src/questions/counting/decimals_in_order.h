// Decimals that are easily mixed up: 3.7, 3.07, 0.37, 37.0. To be put in order, or compared.
#pragma once
#include "questions/counting/question.h"

// shown is "3.7,0.7,3,3.5", no two worth the same. `numberLength`: up to 2, 3 or 4 digits; 0: mixed.
void addDecimalsToOrder(std::vector<CountingQuestion>& questions, int totalQuestion, int numberLength);

// shown is "0.5,0.50", answer -1, 0 or 1: less, equal, greater. `areAlike`: with as many digits on both sides of the
// point.
void addDecimalsToCompare(std::vector<CountingQuestion>& questions, int totalQuestion, bool areAlike);
