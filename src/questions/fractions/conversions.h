// The same number written in another way: 7/10 and 0.7, 6/8 and 3/4.
#pragma once
#include <string>
#include <vector>

#include "questions/fractions/fraction.h"

struct Conversion {  // 45/100 = 0.45, 0.45 = 45/100, 8/12 = 2/3
    Fraction fraction;
    enum Kind : int { ToDecimal, ToFraction, Reduce } kind = ToDecimal;
    std::string question() const;
    std::string answer() const;
    bool operator==(const Conversion&) const = default;
};

// n/10 or n/100, with n from a range, as a decimal; or the other way round.
void addConversions(std::vector<Conversion>& questions, int total, int startFrom, int endAt, int divisor,
                    Conversion::Kind kind);

// Fractions below `endAt` to be reduced by 2 to 10. The first level begins with three fixed ones.
void addFractionsToReduce(std::vector<Conversion>& questions, int total, int startFrom, int endAt, bool isFirstLevel);
