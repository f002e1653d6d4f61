// Sums of decimal numbers.
#pragma once
#include <string>

#include "questions/sums/sum.h"

struct DecimalSettings {
    char sign = '+';  // or '-'
    int places = 1;   // 1 to 3
    bool isCarryFree = false;
};
void addDecimalSums(std::vector<Sum>& questions, int total, const DecimalSettings& settings);

// 1: 3.1 × 2. 2: 3.14 × 2.5. 3: 3.141 × 2.5
void addDecimalProducts(std::vector<Sum>& questions, int total, int modeType);

// The product with as many places as both factors together, as it is worked out in columns: 2.5 × 4 = 10.0
std::string productWithAllPlaces(Decimal first, Decimal second);
