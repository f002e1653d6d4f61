/*
 * Keeps sums of two or three numbers under one sign. Reading learns the sign from the topic or the
 * button, cuts the text at it and computes the result again. Showing serves other forms too, so it
 * accepts more: hidden digits go to DigitsForm, a text without "=" stays as it is, and a division
 * of two numbers gets its remainder.
 */
#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/answer_lines.h"
#include "questions/forms/parts.h"
#include "questions/forms/sum.h"
#include "questions/topics.h"

using namespace forms;

std::string SumForm::write(const Sum& q) {
    const bool isBelowZero = q.first < 0 || q.second < 0;
    // Beside a negative number the sign gets spaces, which numberIn trims off again.
    const std::string sign = isBelowZero ? std::string{' ', q.sign, ' '} : std::string{q.sign};
    return inBrackets(q.first) + sign + inBrackets(q.second) + (q.third ? sign + inBrackets(*q.third) : "") + "=" +
           q.answer().text();
}

std::optional<Sum> SumForm::read(const Answer& answer) {
    // The topic names the sign, but under "Decimal" the button does.
    const char sign = signOf(answer.topic == "Decimal" ? replaced(answer.button, "txt_", "") : answer.topic);
    Texts both = parts(plainSigns(answer.equation), "=", 2);
    if (sign == 0 || both.empty() || !isNumber(both[1])) return {};
    std::vector<Decimal> numbers;
    for (const std::string& text : split(both[0], std::string(1, sign))) {
        const auto number = numberIn(text);
        if (!number) return {};
        numbers.push_back(*number);
    }
    if (numbers.size() < 2 || numbers.size() > 3) return {};
    Sum sum{numbers[0], sign, numbers[1]};
    if (numbers.size() == 3) sum.third = numbers[2];
    if (sum.answer() != *numberIn(both[1]) || (sign == '/' && sum.second == 0)) return {};  // the file is damaged
    return sum;
}

ShownAnswer SumForm::shown(const Answer& answer) {
    if (answer.equation.find("□") != std::string::npos) return DigitsForm::shown(answer);
    if (answer.equation.find('=') == std::string::npos) return {answer.equation};
    const auto [question, right] = cutAt(answer.equation, "=");
    const auto numbers = split(question, "÷");
    // Only a number ÷ a number has a remainder.
    const bool isDivision = numbers.size() == 2 && std::ranges::all_of(numbers, isNumber) && wholeNumber(right);
    if (!isDivision) return filled(answer, question + "=_", right);
    // The remainder isn't kept but found again: 17÷5=3 leaves 17 − 3 × 5 = 2.
    const std::string rest = general(readFloat(numbers[0]) - readFloat(right) * readFloat(numbers[1]));
    const std::string withRest = withRemainder(right, rest), whole = rest == "0" ? right : withRest;
    // Quotient and remainder are judged apart, so that a right quotient isn't red because of a
    // wrong remainder.
    if (const auto [quotient, left] = cutAt(answer.given, remainderSign); !left.empty())
        return filled(answer, question + "=" + withRemainder("_", "_"), {{quotient, right}, {left, rest}}, withRest);
    Answer other = answer;  // of older versions, which kept the quotient alone
    // A right quotient gets the remainder added; otherwise it would differ from the whole answer
    // and be shown as wrong.
    if (answer.given == right) other.given = whole;
    return filled(other, question + "=_", whole);
}
