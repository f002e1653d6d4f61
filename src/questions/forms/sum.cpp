#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/answer_lines.h"
#include "questions/forms/parts.h"
#include "questions/topics.h"

using namespace forms;

std::string SumForm::write(const Sum& q) {
    const bool isBelowZero = q.first < 0 || q.second < 0;
    const std::string sign = isBelowZero ? std::string{' ', q.sign, ' '} : std::string{q.sign};
    return inBrackets(q.first) + sign + inBrackets(q.second) + (q.third ? sign + inBrackets(*q.third) : "") + "=" +
           q.answer().text();
}

std::optional<Sum> SumForm::read(const Answer& answer) {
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
    auto [question, right] = cutAt(answer.equation, "=");
    Answer whole = answer;
    // Only a number ÷ a number has a remainder.
    if (auto numbers = split(question, "÷");
        numbers.size() == 2 && std::ranges::all_of(numbers, isNumber) && wholeNumber(right)) {
        bool isRight = answer.given == right;  // the slip was in the long division
        right = withRemainder(readFloat(numbers[0]), readFloat(numbers[1]), readFloat(right));
        if (isRight) whole.given = right;
    }
    return filled(whole, question + "=_", "_", right);
}
