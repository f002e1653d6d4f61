/*
 * Turns signs, powers and plain sums into text as it is shown. printedSign does it for one sign,
 * and rowSign and shownSign build on it; spaced changes whole equations, and withRemainder adds a
 * remainder in the words of the language.
 */
#include "questions/answer_lines.h"

#include "locale/locale.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"

std::string printedSign(char sign) {
    return sign == '*' ? "×" : sign == '/' ? "÷" : sign == '-' ? "−" : std::string(1, sign);
}

std::string rowSign(char sign) { return sign == '-' ? "-" : printedSign(sign); }

std::string shownSign(std::string_view sign) {
    return " " + (sign.size() == 1 ? printedSign(sign[0]) : std::string(sign)) + " ";
}

std::string withPowers(const std::string& text) {
    std::string shown = text;
    for (const char* digit : {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9"})
        shown = replaced(shown, std::string("^") + digit, superscript(digit));
    return shown;
}

std::string withMinus(const std::string& text) { return replaced(text, "-", "−"); }

std::string spaced(std::string equation) {
    equation = replaced(withMinus(equation), "*", "×");
    // These are the printed signs, so - and * have to be replaced before.
    for (const char* sign : {"=", "+", "−", "×", "÷"})
        equation = replaced(equation, sign, " " + std::string(sign) + " ");
    // A minus that belongs to a number loses its blanks again: x=-3 has become "x =  − 3" by now
    // and ends as "x = −3".
    equation = replaced(replaced(equation, "=  − ", "= −"), "( − ", "(−");
    return equation.starts_with(" − ") ? equation.replace(0, std::string(" − ").size(), "−") : equation;
}

// What follows stands on the right, also beside an Arabic word.
static std::string fromLeft() { return Languages::now().rightToLeft ? "\u200E" : ""; }

std::string remainderText(const std::string& rest) { return Languages::textWith("txt_Remainder", fromLeft() + rest); }

// It stays together, in a sum that reads from the left.
std::string withRemainder(const std::string& quotient, const std::string& rest) {
    // The blanks become no-break spaces, so the line can't wrap before or within the remainder.
    return quotient + fromLeft() + replaced(" " + remainderText(rest), " ", "\u00A0");
}
