#include "platform/data/characters.h"
#include "questions/forms/parts.h"

using namespace forms;

std::string FindXForm::write(const EquationQuestion& q) {
    return "x" + q.sign + q.secondText + "=" + q.answerText + ";" + q.firstText;
}

std::optional<EquationQuestion> FindXForm::read(const Answer& answer) {
    Texts both = parts(replaced(answer.equation, "×", "*"), ";", 2);
    Texts sides = both.empty() ? Texts{} : parts(both[0], "=", 2);
    if (sides.empty() || !sides[0].starts_with("x")) return {};
    EquationQuestion question;
    question.sign = firstSign(sides[0]);
    question.firstText = both[1], question.answerText = sides[1];
    question.secondText = sides[0].substr(1 + question.sign.size());
    if (question.sign.empty() || !isNumber(question.secondText) || !isNumber(sides[1]) || !isNumber(both[1])) return {};
    return question;
}

ShownAnswer FindXForm::shown(const Answer& answer) {
    auto [question, right] = cutAt(answer.equation, ";");
    if (question.starts_with("x*")) question = replaced(question.substr(2), "=", "x=");  // 5x = 20
    return filled(answer, question + "\nx=_", "_", right);
}
