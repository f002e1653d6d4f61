/*
 * Keeps one power, or two that are multiplied or divided, with the result. Reading takes back
 * single powers and computes them again to compare; showing is left to SumForm, once a negative
 * base has its brackets.
 */
#include "questions/forms/power.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/parts.h"
#include "questions/forms/sum.h"

using namespace forms;

namespace {
std::string written(const Power& power) { return power.base.text() + "^" + std::to_string(power.exponent); }
}  // namespace

std::string PowerForm::write(const PowerQuestion& q) {
    if (!q.second) return written(q.first) + "=" + q.answer().text();
    return written(q.first) + (q.sign == '*' ? " × " : "÷") + written(*q.second) + " = " + q.answer().text();
}

std::optional<PowerQuestion> PowerForm::read(const Answer& answer) {
    constexpr size_t mostDigits = 28;  // of the answer; a damaged text may have any exponent
    Texts both = parts(answer.equation, "=", 2);
    // Two powers have two "^" and so fall into three parts: they are refused here.
    Texts numbers = both.empty() ? Texts{} : parts(both[0], "^", 2);
    if (numbers.empty()) return {};
    const auto base = numberIn(replaced(replaced(numbers[0], "(", ""), ")", "")), result = numberIn(both[1]);
    const int exponent = readInt(numbers[1]);
    // This stands before answer(), so that a huge exponent is never worked out: 10^14 just passes
    // with 2 × 14 = 28, 10^15 doesn't. The exponent must be known to be positive before it is
    // multiplied by an unsigned size.
    if (!base || !result || exponent < 1 || exponent * numbers[0].size() > mostDigits) return {};
    const PowerQuestion question{{*base, exponent}};
    return question.answer() == *result ? std::optional(question) : std::nullopt;
}

ShownAnswer PowerForm::shown(const Answer& answer) {  // -11^2=121 is a power of -11
    Answer clear = answer;
    if (size_t end = clear.equation.find('^'); clear.equation.starts_with("-") && end != std::string::npos)
        clear.equation = "(" + clear.equation.substr(0, end) + ")" + clear.equation.substr(end);
    return SumForm::shown(clear);
}
