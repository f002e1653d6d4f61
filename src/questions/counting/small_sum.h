// Sums of two whole numbers, as the youngest see, hear and compare them.
#pragma once
#include <algorithm>
#include <compare>
#include <string>
#include <vector>

#include "platform/data/random.h"

struct SmallSum {  // 3 + 4
    int first = 0;
    char sign = '+';  // + - * /
    int second = 0;
    int answer() const;
    std::string text() const;  // "12 ÷ 3"
    SmallSum inOrder() const;  // 3 + 4 for 4 + 3
    bool operator==(const SmallSum&) const = default;
};

// No sum comes twice or turned round, no answer more than three times. The numbers lie between these two, and no answer
// is below them.
void addSmallSums(std::vector<SmallSum>& questions, int total, char sign, int from, int to);

std::string signOf(std::strong_ordering order);  // "<", "=" or ">"

// What a round of pairs asks next: less, equal or greater, as -1, 0 or 1. None comes more than five times in ten.
template <class Pair>
int nextRelation(const std::vector<Pair>& questions) {
    std::vector<int> relations;
    for (int each : {-1, 0, 1})
        if (std::ranges::count(questions, signOf(each <=> 0), &Pair::sign) < 5) relations.push_back(each);
    return relations.empty() ? chance().between(-1, 1) : chance().pick(relations);
}
