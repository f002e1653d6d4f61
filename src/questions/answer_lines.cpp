#include "questions/answer_lines.h"

#include "platform/data/characters.h"
#include "platform/data/number.h"

std::string printedSign(char sign) {
    return sign == '*' ? "×" : sign == '/' ? "÷" : sign == '-' ? "−" : std::string(1, sign);
}

std::string shownSign(std::string_view sign) {
    return " " + (sign.size() == 1 ? printedSign(sign[0]) : std::string(sign)) + " ";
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

std::string answered(bool isWrong, const std::string& given, const std::string& answer) {
    if (!isWrong) return "<right>" + answer + "</right>";
    bool isSlip = !given.empty() && given != answer;  // else it was in the working
    return (isSlip ? "<wrong>" + given + "</wrong>" : "□") + " <right>(" + answer + ")</right>";
}
