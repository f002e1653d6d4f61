/*
 * Keeps an equation that begins with x, and its solution after ";". Reading goes by position: x,
 * one sign, the other number, "=", the result. Typographic signs are made plain first.
 */
#include "questions/forms/find_x.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/parts.h"

using namespace forms;

std::string FindXForm::write(const FindX& q) {
    return std::string("x") + q.sign + std::to_string(q.other) + "=" + std::to_string(q.result) + ";" +
           std::to_string(q.x);
}

std::optional<FindX> FindXForm::read(const Answer& answer) {
    const Texts both = parts(plainSigns(answer.equation), ";", 2);
    const Texts sides = both.empty() ? Texts{} : parts(both[0], "=", 2);
    // Three characters at least: x, the sign and one digit, so the places read below exist.
    if (sides.empty() || sides[0].size() < 3 || sides[0][0] != 'x') return {};
    const char sign = sides[0][1];
    const auto x = wholeNumber(both[1]), other = wholeNumber(sides[0].substr(2)), result = wholeNumber(sides[1]);
    // The length is given because a single char has no end mark.
    if (!x || !other || !result || !isOneOf({&sign, 1}, {"+", "-", "*", "/"})) return {};
    if (std::min({*x, *other, *result}) < 0) return {};  // no key writes it
    return FindX{*x, *other, *result, sign};
}

ShownAnswer FindXForm::shown(const Answer& answer) {
    auto [question, right] = cutAt(answer.equation, ";");
    // x*5=20 loses its first two characters, and 5=20 becomes 5x=20.
    if (question.starts_with("x*")) question = replaced(question.substr(2), "=", "x=");  // 5x = 20
    return filled(answer, question + "\nx=_", right);
}
