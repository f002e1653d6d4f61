#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/parts.h"

using namespace forms;

std::string PowerForm::write(const EquationQuestion& q) {
    return q.firstText + "^" + q.secondText + "=" + q.answerText;
}

std::optional<EquationQuestion> PowerForm::read(const Answer& answer) {
    Texts both = parts(answer.equation, "=", 2);
    Texts numbers = both.empty() ? Texts{} : parts(both[0], "^", 2);
    if (numbers.empty() || !isNumber(replaced(replaced(numbers[0], "(", ""), ")", "")) || !wholeNumber(numbers[1]) ||
        !isNumber(both[1]))
        return {};
    EquationQuestion question;
    question.firstText = numbers[0], question.secondText = numbers[1], question.answerText = both[1];
    return question;
}

ShownAnswer PowerForm::shown(const Answer& answer) {  // -11^2=121 is a power of -11
    Answer clear = answer;
    if (size_t end = clear.equation.find('^'); clear.equation.starts_with("-") && end != std::string::npos)
        clear.equation = "(" + clear.equation.substr(0, end) + ")" + clear.equation.substr(end);
    return SumForm::shown(clear);
}
