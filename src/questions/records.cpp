#include "questions/records.h"

#include <algorithm>

void QuestionStatus::answered(bool isCorrect, bool isWrong, bool isSkipped) {
    isCorrectAns = isCorrect;
    isWrongAns = isWrong;
    isSkippedAns = isSkipped;
    retryCount += isWrong;
}

void QuestionStatus::stepAnswered(bool isCorrect, bool isWrong, bool isSkipped) {
    if (!isCorrect && !isWrong && !isSkipped) return;
    bool staysWrong = isCorrect && isWrongAns;
    answered(isCorrect && !staysWrong, isWrong, isSkipped);
    isWrongAns |= staysWrong;
}

SumQuestion equation(double first, const std::string& sign, double second, double answer, double third) {
    SumQuestion question;
    question.first = static_cast<float>(first);
    question.second = static_cast<float>(second);
    question.third = static_cast<float>(third);
    question.Ans = static_cast<float>(answer);
    question.sign = sign;
    return question;
}

bool isAsked(const std::vector<SumQuestion>& questions, float first, float second) {
    return std::any_of(questions.begin(), questions.end(),
                       [&](auto& q) { return q.first == first && q.second == second; });
}

std::string EquationQuestion::BalanceStep1Equation() const {
    return blankPlace == "3" || blankPlace == "4" ? firstText : secondText;
}

std::string EquationQuestion::BalanceAnsPlaceOperator() const {
    const std::string& side = blankPlace == "1" || blankPlace == "2" ? firstText : secondText;
    for (const char* sign : {"+", "-", "*", "÷"})
        if (side.find(sign) != side.npos) return sign;
    return "+";
}
