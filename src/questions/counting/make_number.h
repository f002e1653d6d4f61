// Which sum makes the number? first and second do, with sign; answer is the number.
#pragma once
#include "questions/records.h"

struct MakeNumberSettings {
    std::string ranges = "0";  // as they are stored: "0" is 2 to 50, "1" is 2 to 100
    std::string signs = "0";   // "0" to "3" are + - * /
    int firstRoundTo = 0;      // a first round begins with three questions of numbers up to this. 0: it's no first
};
void addNumbersToMake(std::vector<SumQuestion>& questions, int totalQuestion, const MakeNumberSettings& s);

std::string makeNumberText(const SumQuestion& question);  // "12 ÷ 3", the right choice
std::vector<std::string> wrongSums(const SumQuestion& question, int totalOptionCount, const MakeNumberSettings& s);
