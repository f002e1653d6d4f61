// Sums of two whole numbers, as the youngest see, hear and compare them.
#pragma once
#include <compare>
#include <string>
#include <vector>

struct SmallSum {  // 3 + 4
    int first = 0;
    char sign = '+';  // + - * /
    int second = 0;
    int answer() const;
    std::string text() const;  // "12 ÷ 3"
    bool operator==(const SmallSum&) const = default;
};

// No sum comes twice, no answer more than three times. The numbers lie between these two, and no answer is below them.
void addSmallSums(std::vector<SmallSum>& questions, int totalQuestion, char sign, int from, int to);

std::string signOf(std::strong_ordering order);  // "<", "=" or ">"
