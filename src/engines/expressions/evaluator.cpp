/*
 * Rewrites the game's notation for valueOf, which reads x as a letter and knows only round
 * brackets, and passes the value on only if it is a whole number that fits an int.
 */
#include "engines/expressions/evaluator.h"

#include <cmath>
#include <string>

#include "engines/algebra/terms.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"

std::optional<int> wholeValue(std::string_view expression) {
    std::string plain(expression);  // here an x is a sign, and all brackets mean the same
    for (auto [sign, meaning] : {std::pair{" ", ""}, {"x", "×"}, {"{", "("}, {"}", ")"}, {"[", "("}, {"]", ")"}})
        plain = replaced(plain, sign, meaning);
    const auto value = valueOf(plain);
    if (!value) return {};
    // A float drops the last digits of the double, so a root that comes out a hair beside 3 still
    // counts as 3.
    const auto rounded = static_cast<float>(*value);
    const bool fits = rounded >= -2147483648.0f && rounded < 2147483648.0f;
    if (!fits || rounded != std::trunc(rounded) || general(rounded).find('.') != std::string::npos) return {};
    return static_cast<int>(rounded);
}
