// What one side of a caption is worth, as a child reads it: "3x² − 2x", "22/7 × 9", "√16", "198/7 cm²".
#pragma once
#include <cmath>
#include <string>

#include "platform/data/characters.h"

class CaptionValue {
public:
    // Reads as far as it understands and drops the rest, so 198/7 cm² is worth 198/7 and its unit
    // doesn't matter.
    static double of(const std::string& text, double x) { return CaptionValue(text, x).sum(); }

private:
    // Decoded so that each sign is one element, however many bytes it has. The zero at the end
    // fits no sign and stops the reading.
    CaptionValue(const std::string& text, double x) : signs(decoded(replaced(text, " ", "")) + U'\0'), x(x) {}

    // Moves on only after a match; the new position is at least 1 and so counts as true.
    bool take(char32_t sign) { return signs[at] == sign && ++at; }
    double sum() {
        double value = product();
        for (;;)
            if (take('+'))
                value += product();
            else if (take(U'−'))
                value -= product();
            else
                return value;
    }
    double product() {
        double value = factors();
        for (;;)
            if (take(U'×'))
                value *= factors();
            else if (take(U'÷') || take('/'))
                value /= factors();
            else
                return value;
    }
    bool startsFactor() const { return signs[at] == 'x' || signs[at] == '(' || signs[at] == U'√' || signs[at] == U'∛'; }
    // What stands together without a sign binds closer than × and ÷: with x = 3, 6 ÷ 2x is 6 ÷ 6 =
    // 1. A minus holds for all of it, so −x² is −9.
    double factors() {
        if (take(U'−')) return -factors();
        take('+');
        double value = power();
        while (startsFactor()) value *= power();
        return value;
    }
    double power() {
        const double value = simple();
        // The place in this row is the exponent itself: ² is at 2.
        const size_t exponent = std::u32string(U"⁰¹²³⁴⁵⁶⁷⁸⁹").find(signs[at]);
        if (exponent == std::u32string::npos) return value;
        ++at;
        return std::pow(value, exponent);
    }
    double simple() {
        if (take('x')) return x;
        // The root covers a power behind it, so √3² is √9 = 3.
        if (take(U'√')) return std::sqrt(power());
        if (take(U'∛')) return std::cbrt(power());
        if (take('(')) {
            const double value = sum();
            take(')');
            return value;
        }
        std::string number;
        while ((signs[at] >= '0' && signs[at] <= '9') || signs[at] == '.') number += static_cast<char>(signs[at++]);
        // Without a digit there is no value, and NaN carries on through the sums and products
        // around it.
        return number.empty() ? std::nan("") : std::stod(number);
    }

    std::u32string signs;
    double x;
    size_t at = 0;
};
