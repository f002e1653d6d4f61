/*
 * Works out one side of a written formula, or gives nothing if it isn't plain arithmetic to the
 * end. The signs are first replaced by simple ones of one character each, then read from left to
 * right with one shared position. Sums are made of products, products of powers and powers of
 * numbers, and a bracket starts again with a sum. What can't be read is noted on the way and
 * judged at the end.
 */
#pragma once
#include <cmath>
#include <optional>
#include <string>

#include "platform/data/characters.h"

// What a side of a caption is worth; nothing where it has letters.
class Sum {
public:
    static std::optional<double> worth(std::string text) {
        // The roots become single letters because the reader compares one char at a time, and the
        // printed signs take several bytes.
        for (auto [shown, plain] : {std::pair{"×", "*"},
                                    {"÷", "/"},
                                    {"−", "-"},
                                    {"[", "("},
                                    {"]", ")"},
                                    {"{", "("},
                                    {"}", ")"},
                                    {"½", "(1/2)"},
                                    {"∛", "c"},
                                    {"√", "r"},
                                    {" ", ""},
                                    {"\u00a0", ""}})
            text = replaced(text, shown, plain);
        int digit = 0;
        for (const char* raised : {"⁰", "¹", "²", "³", "⁴", "⁵", "⁶", "⁷", "⁸", "⁹"})
            text = replaced(text, raised, "^" + std::to_string(digit++));
        // Has to follow the raised digits: ⁻² is ⁻^2 by now and becomes ^-2.
        text = replaced(text, "⁻^", "^-");
        Sum sum{text};
        double value = sum.all();
        // Reading stops at a sign that fits nowhere, so a rest means that the text wasn't
        // understood: 3x ends before the x.
        if (sum.at != text.size() || text.empty() || sum.failed) return {};
        return value;
    }

private:
    explicit Sum(const std::string& text) : text(text) {}
    char now() const { return at < text.size() ? text[at] : '\0'; }
    bool take(char wanted) {
        if (now() != wanted) return false;
        ++at;
        return true;
    }
    double all() {
        double value = product();
        while (now() == '+' || now() == '-') value += (text[at++] == '+' ? 1 : -1) * product();
        return value;
    }
    double product() {
        double value = power();
        // A bracket right after a value multiplies, as in 2(3 + 4) = 14. All goes from left to
        // right, so 6/2(3) is 9.
        while (now() == '*' || now() == '/' || now() == '(') {
            if (take('/'))
                value /= power();
            else
                take('*'), value *= power();
        }
        return value;
    }
    double power() {
        if (take('-')) return -power();  // −3² = −9
        double value = number();
        while (take('^')) value = std::pow(value, number());
        // The percent sign comes after the powers: 50% is 0.5.
        return take('%') ? value / 100 : value;
    }
    double number() {
        if (take('-')) return -number();
        if (take('+')) return number();
        // A root takes just the next number, so √9² is 3² = 9.
        if (take('r')) return std::sqrt(number());
        if (take('c')) return std::cbrt(number());
        if (take('(')) {
            double value = all();
            // Set once, it stays set, whatever is read later.
            failed |= !take(')');
            return value;
        }
        size_t end = text.find_first_not_of("0123456789.", at);
        const std::string digits = text.substr(at, end == text.npos ? end : end - at);
        at += digits.size();
        failed |= digits.empty();
        return failed ? 0 : std::stod(digits);
    }
    std::string text;
    size_t at = 0;
    bool failed = false;
};
