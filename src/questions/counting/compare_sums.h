// Two sums side by side: is "7 + 5" less than, equal to or greater than "3 × 4"?
#pragma once
#include "questions/counting/small_sum.h"

// What is stored of the settings, put right: "1", "2" or "12" for the digits of the numbers; the letters of the chosen
// operations in the order ASMD.
std::string cleanDigits(const std::string& raw);
std::string cleanOperations(const std::string& raw);

struct SumPair {
    SmallSum left, right;
    std::string sign() const { return signOf(left.answer() <=> right.answer()); }
    bool operator==(const SumPair&) const = default;
};
void addSumsToCompare(std::vector<SumPair>& questions, int total, const std::string& digitModes,
                      const std::string& selectedOps);
