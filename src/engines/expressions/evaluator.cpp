#include "engines/expressions/evaluator.h"

#include <cmath>
#include <string>

#include "platform/data/characters.h"
#include "platform/data/number.h"

namespace {
using Value = std::optional<double>;

constexpr int deepest = 100;  // brackets and signs within each other

std::optional<int> whole(Value value) {
    if (!value) return {};
    const auto rounded = static_cast<float>(*value);
    const bool fits = rounded >= -2147483648.0f && rounded < 2147483648.0f;  // false for what is no number
    if (!fits || rounded != std::trunc(rounded) || general(rounded).find('.') != std::string::npos) return {};
    return static_cast<int>(rounded);
}

class Reader {
public:
    explicit Reader(std::u32string_view text) : text(text) {}

    Value all() {
        const Value value = sum();
        return at == text.size() ? value : Value();
    }

private:
    char32_t next() const { return at < text.size() ? text[at] : U'\0'; }
    bool take(char32_t sign) {
        if (next() != sign) return false;
        ++at;
        return true;
    }

    Value sum() {
        Value value = product();
        while (value && (next() == U'+' || next() == U'-')) {
            const double sign = text[at++] == U'+' ? 1 : -1;
            const Value other = product();
            value = other ? Value(*value + sign * *other) : Value();
        }
        return value;
    }

    Value product() {
        Value value = factor();
        while (value) {
            const bool bracketsMeet = next() == U'(' && text[at - 1] == U')';
            const bool divides = next() == U'/';
            if (!bracketsMeet && !divides && next() != U'*') break;
            if (!bracketsMeet) ++at;
            const Value other = factor();
            if (!other || (divides && *other == 0)) return {};
            value = divides ? *value / *other : *value * *other;
        }
        return value;
    }

    Value factor() {
        if (++depth > deepest) return {};
        const Value value = signedFactor();
        --depth;
        return value;
    }

    Value signedFactor() {
        if (take(U'-')) {
            const Value value = factor();
            return value ? Value(-*value) : value;
        }
        if (take(U'(')) return closed(U')');
        if (take(U'{')) return counted(closed(U'}'));
        if (take(U'[')) return counted(closed(U']'));
        if (take(U'√')) return root(2);
        if (take(U'∛')) return root(3);
        return power();
    }

    Value closed(char32_t end) {
        const Value value = sum();
        return take(end) ? value : Value();
    }

    // A curly or square bracket without a whole value counts as -1; one that isn't closed spoils everything.
    Value counted(Value value) const {
        if (!value) return {};
        return whole(value).value_or(-1);
    }

    Value root(int degree) {
        const Value number = digits(false);
        if (!number) return {};
        if (degree == 3) return std::ceil(std::pow(*number, 0.3333333333333333));
        return decimalNumber(general(std::sqrt(static_cast<float>(*number))));
    }

    Value power() {
        Value value = digits(true);
        while (value && take(U'^')) {
            const Value exponent = digits(false);
            value = exponent ? Value(std::pow(*value, *exponent)) : Value();
        }
        return value;
    }

    Value digits(bool withPoint) {
        std::string number;
        while ((next() >= U'0' && next() <= U'9') || (withPoint && next() == U'.'))
            number += static_cast<char>(text[at++]);
        return decimalNumber(number);
    }

    std::u32string_view text;
    std::size_t at = 0;
    int depth = 0;
};

std::u32string plain(std::string_view expression) {
    std::u32string signs;
    for (const char32_t sign : decoded(expression)) {
        if (sign == U' ') continue;
        signs += sign == U'x' || sign == U'×' ? U'*' : sign == U'÷' ? U'/' : sign;
    }
    return signs;
}
}  // namespace

std::optional<int> wholeValue(std::string_view expression) {
    const std::u32string signs = plain(expression);
    return whole(Reader(signs).all());
}

int CalculateBODMASEquation(std::string_view expression) { return wholeValue(expression).value_or(-1); }
