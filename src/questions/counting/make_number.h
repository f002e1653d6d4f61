// Which sum makes the number? first and second do, with sign; answer is the number.
#pragma once
#include "questions/counting/question.h"

struct MakeNumberSettings {
    std::vector<int> ends = {50};
    std::string signs = "0";  // as they are stored: "0" to "3" are + - * /
    int firstRoundTo = 0;     // a first round begins with three questions of numbers up to this. 0: it's no first
};
void addNumbersToMake(std::vector<CountingQuestion>& questions, int totalQuestion, const MakeNumberSettings& s);

std::string makeNumberText(const CountingQuestion& question);  // "12 ÷ 3", the right choice
std::vector<std::string> wrongSums(const CountingQuestion& question, int totalOptionCount, const MakeNumberSettings& s);
