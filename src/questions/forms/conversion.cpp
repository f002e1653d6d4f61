#include "questions/forms/parts.h"

using namespace forms;

std::string ConversionForm::write(const FractionQuestion& q) { return q.firstText + "=" + q.answerText; }

std::optional<FractionQuestion> ConversionForm::read(const Answer& answer) {
    Texts both = parts(answer.equation, "=", 2);
    auto isEither = [](const std::string& text) { return isFraction(text) || isNumber(text); };
    if (both.empty() || !isEither(both[0]) || !isEither(both[1])) return {};
    FractionQuestion question;
    question.firstText = both[0], question.answerText = both[1], question.sign = "+";
    return question;
}

ShownAnswer ConversionForm::shown(const Answer& answer) {
    auto [question, right] = cutAt(answer.equation, "=");
    return filled(answer, question + "=_", "_", right);
}
