#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/answer_lines.h"
#include "questions/forms/parts.h"
#include "questions/topics.h"

using namespace forms;

std::string SumForm::write(const SumQuestion& q) {
    std::string third = q.third < 0 ? "" : q.sign + general(q.third);
    return general(q.first) + q.sign + general(q.second) + third + "=" + general(q.answer);
}

std::optional<SumQuestion> SumForm::read(const Answer& answer) {
    std::string topic = answer.topic == "Decimal" ? replaced(answer.button, "txt_", "") : answer.topic;
    std::string sign = signOf(topic);
    Texts both = parts(replaced(replaced(answer.equation, "÷", "/"), "×", "*"), "=", 2);
    if (sign.empty() || both.empty() || !isNumber(both[1])) return {};
    Texts numbers = split(both[0], sign);
    if (numbers.size() < 2 || numbers.size() > 3) return {};
    for (const std::string& number : numbers)
        if (!isNumber(number)) return {};
    float third = numbers.size() == 3 ? readFloat(numbers[2]) : -1;
    return equation(readFloat(numbers[0]), sign, readFloat(numbers[1]), readFloat(both[1]), third);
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
