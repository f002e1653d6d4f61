// Which sum makes the number?
#pragma once
#include "questions/counting/small_sum.h"

struct MakeNumberSettings {
    std::vector<int> ends = {50};
    std::string signs = "0";  // as they are stored: "0" to "3" are + - * /
    int firstRoundTo = 0;     // a first round begins with three questions of numbers up to this. 0: it's no first
};

struct NumberToMake {  // 15 = 12 + 3
    SmallSum right;
    bool operator==(const NumberToMake&) const = default;
};
void addNumbersToMake(std::vector<NumberToMake>& questions, int total, const MakeNumberSettings& s);
std::vector<std::string> wrongSums(const SmallSum& right, int total, const MakeNumberSettings& s);
