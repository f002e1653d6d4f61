// Decimals that are easily mixed up: 3.7, 3.07, 0.37, 37.0. To be put in order, or compared.
#pragma once
#include "questions/counting/counting.h"

// No two are worth the same. `numberLength`: up to 2, 3 or 4 digits; 0: mixed.
void addDecimalsToOrder(std::vector<NumbersToOrder>& questions, int total, int numberLength);

struct DecimalPair {  // 0.5 □ 0.50
    std::string left, right;
    std::string sign() const;
    bool operator==(const DecimalPair&) const = default;
};
// `areAlike`: with as many digits on both sides of the point.
void addDecimalsToCompare(std::vector<DecimalPair>& questions, int total, bool areAlike);
