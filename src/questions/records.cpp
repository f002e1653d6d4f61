#include "questions/records.h"

#include <algorithm>

SumQuestion equation(double first, const std::string& sign, double second, double answer, double third) {
    SumQuestion question;
    question.first = static_cast<float>(first);
    question.second = static_cast<float>(second);
    question.third = static_cast<float>(third);
    question.answer = static_cast<float>(answer);
    question.sign = sign;
    return question;
}

bool isAsked(const std::vector<SumQuestion>& questions, float first, float second) {
    return std::any_of(questions.begin(), questions.end(),
                       [&](auto& q) { return q.first == first && q.second == second; });
}

void beginOtherwise(std::vector<SumQuestion>& round, const std::vector<SumQuestion>& before) {
    auto asks = [](const SumQuestion& q) { return std::tie(q.first, q.second, q.answer, q.shown); };
    if (round.size() > 1 && !before.empty() && asks(round[0]) == asks(before.back())) std::swap(round[0], round[1]);
}
