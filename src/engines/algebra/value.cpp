/*
 * Works out an expression while reading it, with one method for each level of precedence: sum
 * calls product, product calls signedFactor, and so on down to oneOf, which goes back to sum for a
 * bracket. All of them eat from the front of the same text. The first fault sets a flag that stays
 * set, and only all() turns it into an empty result.
 */
#include <algorithm>
#include <cmath>

#include "engines/algebra/terms.h"
#include "platform/data/number.h"

namespace {
constexpr int deepest = 100;  // brackets and roots within each other

class Reader {
public:
    Reader(std::string_view text, double x, double y) : rest(text), x(x), y(y) {}

    std::optional<double> all() {
        double value = sum();
        // Text left over, such as a stray ")", is a fault, and so are 1÷0 and the root of a
        // negative number, which aren't finite.
        if (failed || !rest.empty() || !std::isfinite(value)) return {};
        return value;
    }

private:
    bool take(std::string_view sign) {
        if (!rest.starts_with(sign)) return false;
        rest.remove_prefix(sign.size());
        return true;
    }

    double sum() {
        double value = product();
        while (true) {
            if (take("+"))
                value += product();
            else if (take("-"))
                value -= product();
            else
                return value;
        }
    }

    double product() {
        double value = signedFactor();
        // Text that can't be read isn't taken away, so without this check the last branch would
        // try it again without end.
        while (!failed) {
            if (take("*") || take("×"))
                value *= signedFactor();
            else if (take("÷") || take("/"))
                value /= signedFactor();
            else if (rest.empty() || rest[0] == '+' || rest[0] == '-' || rest[0] == ')')
                break;
            else
                value *= power();  // 2(x+1), 3x
        }
        return value;
    }

    double signedFactor() {
        // The minus is applied after the power: -2^2 is -4.
        if (take("-")) return -power();
        take("+");
        return power();
    }

    double power() {
        double base = single();
        // A root belongs to the base, so ∛8^2 is 2^2=4. The exponent is a single value without a
        // sign of its own.
        return take("^") ? std::pow(base, single()) : base;
    }

    double single() {
        // Counts only calls within each other, since it goes down again on the way out. Past the
        // limit nothing more is read, which ends the recursion before the stack runs out.
        if (++depth > deepest) failed = true;
        const double value = failed ? 0 : oneOf();
        --depth;
        return value;
    }

    double oneOf() {
        if (take("√")) return std::sqrt(single());
        if (take("∛")) return std::cbrt(single());
        if (take("x")) return x;
        if (take("y")) return y;
        if (take("(")) {
            double value = sum();
            failed = failed || !take(")");
            return value;
        }
        std::size_t length = rest.find_first_not_of("0123456789.");
        auto number = decimalNumber(rest.substr(0, length));
        failed = failed || !number;
        // If digits run to the end, length is npos, and removing that many characters would be
        // undefined.
        rest.remove_prefix(std::min(length, rest.size()));
        return number.value_or(0);
    }

    std::string_view rest;
    double x, y;
    int depth = 0;
    bool failed = false;
};
}  // namespace

std::optional<double> valueOf(std::string_view expression, double x, double y) {
    return Reader(expression, x, y).all();
}
