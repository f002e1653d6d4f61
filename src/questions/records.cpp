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

EquationDetail equation(double first, const std::string& sign, double second, double answer, double third) {
    EquationDetail question;
    question.FirstNumber = static_cast<float>(first);
    question.SecondNumber = static_cast<float>(second);
    question.ThirdNumber = static_cast<float>(third);
    question.Ans = static_cast<float>(answer);
    question.operatorType = sign;
    return question;
}

bool isAsked(const std::vector<EquationDetail>& questions, float first, float second) {
    return std::any_of(questions.begin(), questions.end(),
                       [&](auto& q) { return q.FirstNumber == first && q.SecondNumber == second; });
}

std::string EquationAlgebraDetail::BalanceStep1Equation() const {
    return balancedAnsPlace == "3" || balancedAnsPlace == "4" ? FirstNumberStr : SecondNumberStr;
}

std::string EquationAlgebraDetail::BalanceAnsPlaceOperator() const {
    const std::string& side = balancedAnsPlace == "1" || balancedAnsPlace == "2" ? FirstNumberStr : SecondNumberStr;
    for (const char* sign : {"+", "-", "*", "÷"})
        if (side.find(sign) != side.npos) return sign;
    return "+";
}
