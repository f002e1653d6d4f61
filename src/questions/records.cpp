/*
 * Builds sums and compares questions, so that a repeated one can be recognised or moved from the
 * start of a round. Operands are compared as floats and must match exactly.
 */
#include "questions/records.h"

#include <algorithm>
#include <tuple>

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

// With 5 + 3 in the list, 3 + 5 counts as turned. 8 − 3 and 3 − 8 are different questions, so
// other signs give false.
bool isTurned(const std::vector<SumQuestion>& questions, const SumQuestion& sum) {
    return (sum.sign == "+" || sum.sign == "*") && isAsked(questions, sum.second, sum.first);
}

// The tie refers to the question's own fields and mustn't outlive it.
static auto asked(const SumQuestion& q) { return std::tie(q.first, q.second, q.answer, q.shown); }
static auto asked(const EquationQuestion& q) {
    return std::tie(q.firstText, q.firstExponent, q.secondText, q.secondExponent, q.blankPlace);
}

template <class Question>
void beginOtherwise(std::vector<Question>& round, const std::vector<Question>& before) {
    // A round of one question has nothing to swap with and stays as it is.
    if (round.size() > 1 && !before.empty() && asked(round[0]) == asked(before.back())) std::swap(round[0], round[1]);
}
// The template's body is in this file, so a question type needs a line here before other files can
// use it.
template void beginOtherwise(std::vector<SumQuestion>&, const std::vector<SumQuestion>&);
template void beginOtherwise(std::vector<EquationQuestion>&, const std::vector<EquationQuestion>&);
