// A sum as a child works it out, in the head or in columns.
#pragma once
#include <optional>
#include <vector>

#include "platform/data/decimal.h"

struct Sum {  // 48 + 26, 2 + 3 + 4, 4.35 − 1.2, 45 ÷ 6
    Decimal first;
    char sign = '+';  // + - * /
    Decimal second;
    std::optional<Decimal> third = {};
    Decimal answer() const;  // of a division without its remainder
    bool operator==(const Sum&) const = default;
};

std::string inBrackets(Decimal number);  // "(-3)"; others have none

bool isAsked(const std::vector<Sum>& sums, Decimal first, Decimal second);  // with these two numbers
bool isTurned(const std::vector<Sum>& sums, const Sum& sum);                // 8 + 7, where 7 + 8 is asked; three, too
bool isWorn(const std::vector<Sum>& sums, const Sum& sum);                  // its answer was right often enough
