// First steps with numbers: counting, comparing and ordering them, and finding what is missing in a row.
#pragma once
#include <string>
#include <vector>

#include "questions/counting/small_sum.h"

struct HowMany {  // things to count
    int number = 0;
    bool operator==(const HowMany&) const = default;
};
std::vector<HowMany> drawAmounts(int total, std::vector<int> among, bool inOrder);

struct HiddenNumber {  // 7 8 □ 10 11
    int first = 0, count = 0;
    int hidden = 0;  // its place, from 0
    bool operator==(const HiddenNumber&) const = default;
};
void addHiddenNumbers(std::vector<HiddenNumber>& questions, int total, int endAt);

// Of three numbers. A "1" among the kinds asks for the one after, "2" for the one before, "3" for that between.
void addNeighbours(std::vector<HiddenNumber>& questions, int total, int endAt, const std::string& kinds);

struct Steps {  // 4 □ 12 □ □ 24
    int first = 0, step = 0;
    std::vector<bool> hidden;
    int number(size_t place) const { return first + static_cast<int>(place) * step; }
    bool operator==(const Steps&) const = default;
};
Steps easySteps(int step);  // every other number of its table is hidden
void addSteps(std::vector<Steps>& questions, int total);

struct NumbersToOrder {
    std::vector<std::string> numbers;  // as they are written: "8", "0.5" or "3/7"
    bool isFalling = false;            // the largest first
    bool operator==(const NumbersToOrder&) const = default;
};
void addNumbersToOrder(std::vector<NumbersToOrder>& questions, int total, int endAt);

struct NumberPair {  // 3 □ 8
    int left = 0, right = 0;
    std::string sign() const { return signOf(left <=> right); }
    bool operator==(const NumberPair&) const = default;
};
void addPairs(std::vector<NumberPair>& questions, int total, int endAt);
