#include "platform/data/characters.h"
#include "questions/forms/parts.h"

using namespace forms;

std::string BalanceForm::write(const EquationQuestion& q) { return q.equation + "#" + q.answerText; }

std::optional<EquationQuestion> BalanceForm::read(const Answer& answer) {
    Texts both = parts(answer.equation, "#", 2);
    if (both.empty() || !isNumber(both[1])) return {};
    Texts sides = parts(both[0], "=", 2);
    if (sides.empty() || split(both[0], "_").size() != 2) return {};
    EquationQuestion question;
    size_t left = sides[0].find('_'), right = sides[1].find('_');
    question.blankPlace = left == 0 ? "1" : left != std::string::npos ? "2" : right == 0 ? "3" : "4";
    question.sign = firstSign(sides[0]) + (answer.topic == "BODMAS" ? "#" + firstSign(sides[1]) : "");
    question.equation = both[0];
    question.firstText = replaced(sides[0], "_", both[1]);
    question.secondText = replaced(sides[1], "_", both[1]);
    question.answerText = both[1];
    return question;
}

ShownAnswer BalanceForm::shown(const Answer& answer) {
    auto [question, right] = cutAt(answer.equation, "#");
    return filled(answer, question, "_", right);
}
