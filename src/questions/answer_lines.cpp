#include "questions/answer_lines.h"

#include "platform/data/characters.h"
#include "platform/data/number.h"

namespace {
std::string right(const std::string& answer) { return "<right>" + answer + "</right>"; }
std::string wrong(const std::string& answer) { return "<wrong>" + answer + "</wrong>"; }

std::string inBrackets(float number) { return number < 0 ? "(" + general(number) + ")" : general(number); }
}  // namespace

std::string shownSign(std::string_view sign) {
    return sign == "*" ? " × " : sign == "/" ? " ÷ " : " " + withMinus(std::string(sign)) + " ";
}

std::string withPowers(const std::string& text) {
    static const std::vector<std::string> digits{"⁰", "¹", "²", "³", "⁴", "⁵", "⁶", "⁷", "⁸", "⁹"};
    std::string shown = text;
    for (size_t digit = 0; digit < digits.size(); ++digit)
        shown = replaced(shown, "^" + std::to_string(digit), digits[digit]);
    return shown;
}

std::string withMinus(const std::string& text) { return replaced(text, "-", "−"); }

std::string spaced(std::string equation) {
    equation = replaced(withMinus(equation), "*", "×");
    for (const char* sign : {"=", "+", "−", "×", "÷"})
        equation = replaced(equation, sign, " " + std::string(sign) + " ");
    equation = replaced(replaced(equation, "=  − ", "= −"), "( − ", "(−");
    return equation.starts_with(" − ") ? equation.replace(0, std::string(" − ").size(), "−") : equation;
}

std::string withRemainder(float dividend, float divisor, float quotient) {
    float rest = dividend - quotient * divisor;
    return general(quotient) + (rest > 0 ? "\u00A0r\u00A0" + general(rest) : "");  // it stays together
}

std::string answered(const QuestionStatus& status, const std::string& entered, const std::string& answer) {
    bool isSlip = status.isWrongAns && entered != answer;  // else it was in the working
    return isSlip ? wrong(entered) + " " + right("(" + answer + ")") : right(answer);
}

std::string answerLine(const SumQuestion& q) {
    std::string sign = shownSign(q.sign), line = inBrackets(q.first) + sign + inBrackets(q.second);
    if (q.third >= 0) line += sign + general(q.third);
    bool isDivision = q.sign == "/";
    std::string answer = isDivision ? withRemainder(q.first, q.second, q.Ans) : general(q.Ans);
    return withMinus(line + " = " + answered(q, general(q.givenNumber), answer));
}

std::string answerLine(const FractionQuestion& q) {
    std::vector<std::string> fractions{q.firstText};
    for (const std::string& more : {q.secondText, q.thirdText})
        if (!more.empty() && more != "-1") fractions.push_back(more);
    if (q.sign == "+" || q.sign == "-")
        return joined(fractions, shownSign(q.sign)) + " = " + answered(q, q.givenText, q.answerText);
    if (q.sign == "==")
        return q.firstText + " " + (q.isWrongAns ? wrong(q.givenText) : right(q.answerText)) + " " + q.secondText +
               (q.isWrongAns ? " " + right("(" + q.answerText + ")") : "");
    if (q.sign != "?") return q.firstText + " = " + answered(q, q.givenText, q.answerText);

    std::string line = joined(fractions, " = ");
    std::vector<std::string> answers = split(replaced(q.answerText, "_", ","), ","), given = answers;
    if (q.isWrongAns) given = split(replaced(q.givenText, "_", ","), ",");
    for (size_t i = 0; i < given.size(); ++i)
        if (size_t blank = line.find("-1"); blank != line.npos) {
            bool isRight = i < answers.size() && given[i] == answers[i];
            line.replace(blank, 2, isRight ? right(given[i]) : wrong(given[i].empty() ? "□" : given[i]));
        }
    return line + (q.isWrongAns ? " " + right("(" + joined(answers, ", ") + ")") : "");
}

std::string answerLine(const EquationQuestion& q) {
    const std::string &sign = q.sign, &number = q.secondText;
    std::string task = sign == "*" ? number + "x" : "x" + shownSign(sign) + number;
    return task + " = " + q.answerText + ": x = " + answered(q, q.givenText, q.firstText);
}
