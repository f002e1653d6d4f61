// Every equation is built backwards: all numbers together make `constants`, all terms in x `variables` times x. The
// first can be divided by the second, so x comes out whole.
#include <algorithm>
#include <set>

#include "engines/algebra/templates.h"
#include "engines/algebra/terms.h"
#include "platform/data/characters.h"
#include "platform/data/contains.h"
#include "platform/data/random.h"

namespace {
struct TermShape {  // M*C_C=C has three
    int weight;     // how often its number counts: M times
    int side;       // 1 left of "=", -1 right of it
    bool isDivided = false;
};

// What is left when like terms are together: variables times x = constants. constants stays 0 when
// no totals were found; factor is the number written for M.
struct Totals {
    int constants = 0, variables = 0, factor = 1;
};

struct AdvancedNumber {
    const char* text;
    int value;
};

// Repeats fill each row up to seven, since an entry left out would have a null text and the value
// 0.
constexpr AdvancedNumber advancedNumbers[][7] = {
    {{"√4", 2}, {"√9", 3}, {"√16", 4}, {"√25", 5}, {"√36", 6}, {"√49", 7}, {"√64", 8}},
    {{"∛8", 2}, {"∛27", 3}, {"∛64", 4}, {"∛8", 2}, {"∛27", 3}, {"∛64", 4}, {"∛27", 3}},
    {{"2^2", 4}, {"3^2", 9}, {"4^2", 16}, {"2^2", 4}, {"3^2", 9}, {"4^2", 16}, {"3^2", 9}},
    {{"2^3", 8}, {"3^3", 27}, {"2^3", 8}, {"3^3", 27}, {"2^3", 8}, {"3^3", 27}, {"2^3", 8}},
};

// Keeps the terms that have the letter. M*C_C=C with factor 3 gives the weights 3, 1, 1 and the
// sides 1, 1, -1. Their order must be that of the full pattern, as putIn fills in the letters one
// after the other.
std::vector<TermShape> termsOf(const std::string& shape, char letter, int factor, int divider) {
    std::vector<TermShape> terms;
    int side = 1;
    for (const std::string& half : split(shape, "=")) {
        for (const std::string& term : split(half, "_")) {
            if (term.find(letter) == std::string::npos) continue;
            bool isDivided = has(term, "D");
            terms.push_back({(has(term, "M") ? factor : 1) * (isDivided ? divider : 1), side, isDivided});
        }
        side = -1;
    }
    return terms;
}

// 1 is left out, and with last = number - 1 the number itself: 12 gives 2, 3, 4, 6 and a prime
// nothing.
std::vector<int> dividersOf(int number, int last) {
    std::vector<int> dividers;
    for (int i = 2; i <= last; ++i)
        if (number % i == 0) dividers.push_back(i);
    return dividers;
}

bool isPower(int number, int power) {  // of 2 or more
    for (int base = 2; base <= 8; ++base)
        if (number == (power == 2 ? base * base : base * base * base)) return true;
    return false;
}

// power: 2 or 3 when x will be its root, else 1
Totals drawTotals(int highest, int power, bool withFactor, bool mayBeOne) {
    if (withFactor || power > 1) highest = power == 3 ? 81 : 50;  // 81 = 3x³
    std::vector<Totals> possible;
    for (int constants = 4; constants <= highest; ++constants) {
        if (dividersOf(constants, constants - 1).empty()) continue;
        for (int variables : dividersOf(constants, mayBeOne ? constants : constants - 1)) {
            // For a square, 36 and 4 will do, as 36 / 4 = 9 and x = 3; 36 and 3 won't, as 12 is no
            // square.
            if (power > 1 && !isPower(constants / variables, power)) continue;
            if (!withFactor) possible.push_back({constants, variables});
            if (withFactor)
                for (int factor : dividersOf(variables, variables - 1))
                    possible.push_back({constants, variables, factor});
        }
    }
    if (possible.empty()) return {};
    if (power == 1) return chance().pick(possible);
    std::set<int> results;  // each as often: most totals are those of 2
    for (const Totals& totals : possible) results.insert(totals.constants / totals.variables);
    const int result = chance().pick(std::vector(results.begin(), results.end()));
    std::erase_if(possible, [&](const Totals& totals) { return totals.constants / totals.variables != result; });
    return chance().pick(possible);
}

// Numbers that, each counted by its weight, add up to the total. One of them can be given.
std::vector<int> shares(int total, const std::vector<TermShape>& terms, int highest, int given = -1, int value = 0) {
    // The last number that isn't given takes what the others leave. When the only number is given,
    // none can do this and nothing is returned.
    int count = static_cast<int>(terms.size()), last = given == count - 1 ? count - 2 : count - 1;
    if (last < 0) return {};
    int widest = std::max(highest, total), lowest = -(widest / 4);
    // With widest 50 the numbers run from -12 to 75. A given value has to fit in too: with widest
    // 12 the limit is 17, so 27 fails in all attempts.
    highest = 2 * widest - 2 * (widest / 4) - 1;
    for (int attempt = 0; attempt < 100; ++attempt) {
        std::vector<int> numbers(terms.size());
        int rest = total;
        for (int i = 0; i < count; ++i) {
            if (i == last) continue;
            numbers[i] = i == given ? value : chance().between(lowest, highest);
            // With the total 12 and the weights 3 and 1, a drawn 5 leaves 12 - 15 = -3 for the
            // last number.
            rest -= terms[i].weight * numbers[i];
        }
        if (rest % terms[last].weight) continue;
        numbers[last] = rest / terms[last].weight;
        if (std::all_of(numbers.begin(), numbers.end(), [&](int number) {
                return number >= lowest && number <= highest && number != 0 && number != 1;
            }))
            return numbers;
    }
    return {};
}

// Copies the pattern and puts the next number, the factor or the divider in place of its letter.
// "_" becomes "+" unless a "-" follows: X_C=C with 3, -5 and 7 is written 3x-5=7.
std::string putIn(const std::string& pattern, const std::vector<std::string>& constants,
                  const std::vector<std::string>& variables, int factor, int divider) {
    std::string text;
    std::size_t constant = 0, variable = 0;
    bool isJoined = false;
    for (char sign : pattern) {
        std::string piece(1, sign);
        if (sign == 'C' && constant < constants.size()) piece = constants[constant++];
        if (sign == 'X' && variable < variables.size()) piece = variables[variable++] + "x";
        if (sign == 'M') piece = std::to_string(factor);
        if (sign == 'D') piece = "÷" + std::to_string(divider);
        if (isJoined && piece[0] != '-') text += '+';
        isJoined = sign == '_';
        if (!isJoined) text += piece;
    }
    return tidied(text);
}

// Shares are counted as if all numbers stood on the right (side -1) and all terms in x on the left
// (side 1). What stands on the other side is therefore written with the opposite sign: the shares
// 5 and 7 of 12 in X_C=C become -5 and 7.
std::vector<std::string> signedTexts(const std::vector<int>& numbers, const std::vector<TermShape>& terms, int side) {
    std::vector<std::string> texts;
    for (std::size_t i = 0; i < numbers.size(); ++i) texts.push_back(std::to_string(numbers[i] * terms[i].side * side));
    return texts;
}
}  // namespace

std::string filled(const EquationShape& shape, int highest, bool withRoot) {
    const std::string& full = shape.pattern;
    int power = has(full, "X^2") ? 2 : has(full, "X^3") ? 3 : 1, divider = chance().between(2, 4);
    Totals totals = drawTotals(highest, power, has(full, "M"), false);
    if (!totals.constants) return "";
    auto constants = termsOf(shape.numberPattern, 'C', totals.factor, divider);
    auto variables = termsOf(shape.letterPattern, 'X', totals.factor, divider);

    // A root needs a second number beside it, which makes up the rest of the total.
    int place = withRoot && constants.size() > 1 ? chance().below(static_cast<int>(constants.size())) : -1;
    AdvancedNumber advanced = chance().pick(chance().pick(advancedNumbers));
    auto numbers = shares(totals.constants, constants, highest, place, advanced.value);
    auto coefficients = shares(totals.variables, variables, highest);
    if (numbers.empty() || coefficients.empty()) return "";

    auto texts = signedTexts(numbers, constants, -1);
    // shares has counted the value; its text takes over with the same sign, so √9 on the left is
    // written -√9.
    if (place >= 0) texts[place] = (constants[place].side > 0 ? "-" : "") + std::string(advanced.text);
    return putIn(full, texts, signedTexts(coefficients, variables, 1), totals.factor, divider);
}

std::string filledByCount(const std::string& pattern, int highest) {
    Totals totals = drawTotals(highest, 1, false, true);
    int divider = chance().between(2, 4);
    auto constants = termsOf(pattern, 'C', 1, 1), variables = termsOf(pattern, 'X', 1, 1);
    bool isDivided = std::any_of(variables.begin(), variables.end(), [](auto& term) { return term.isDivided; });
    // With everything multiplied by the divider, a divided term counts once and the others divider
    // times. The constants aren't multiplied in their total, so x is constants / variables *
    // divider: 12, 3 and 4 give 16.
    for (TermShape& term : variables) term.weight = isDivided && !term.isDivided ? divider : 1;
    auto numbers = shares(totals.constants, constants, highest),
         coefficients = shares(totals.variables, variables, highest);
    if (numbers.empty() || coefficients.empty()) return "";
    return putIn(pattern, signedTexts(numbers, constants, -1), signedTexts(coefficients, variables, 1), 1, divider);
}

// Not built backwards: the terms are shuffled, signs and numbers drawn, and ExpressionMaker tries
// again when the outcome won't do. v_c may become 5-3y.
std::string filledExpression(const std::string& pattern) {
    auto pieces = split(pattern, "_");
    chance().shuffle(pieces);
    std::string letter = chance().oneIn(2) ? "x" : "y", text;
    for (char sign : withoutCase(joined(pieces, "_"))) {
        if (sign == '_' || sign == '-')
            text += chance().oneIn(2) ? "-" : "+";
        else if (sign == 'v' || sign == 'x' || sign == 'y')
            text += std::to_string(chance().between(2, 9)) + (sign == 'v' ? letter : std::string(1, sign));
        else if (sign == 'c' || sign == 'm')
            text += std::to_string(chance().between(2, sign == 'c' ? 9 : 7));
        else
            text += sign;
    }
    return text;
}
