/*
 * Draws random expressions and throws them away until one suits a child. A MixedDifficulty says
 * which operators and numbers may occur; Writer chooses some of them and writes the text from left
 * to right. Writer may well produce nothing usable, so drawMixedQuestion works out each text, has
 * it solved step by step and keeps the first one whose steps all pass isFair.
 */
#include "engines/expressions/mixed_operations.h"

#include <algorithm>
#include <functional>

#include "engines/expressions/evaluator.h"
#include "engines/expressions/solution_steps.h"
#include "platform/data/characters.h"
#include "platform/data/random.h"
#include "platform/world/fields.h"

namespace {
// Stands for "no whole number" with -1, which a real result can be too; callers therefore accept
// only values from 0 or 1 on.
int worth(const std::string& expression) { return wholeValue(expression).value_or(-1); }

using enum Operation;
using Operators = std::vector<Operation>;

constexpr int mostTries = 100;

// This test and joins compare positions in the enum, so the brackets must stay together there and
// the four signs last.
bool isBracket(Operation kind) { return kind >= Bracket_Small && kind <= Bracket_Square; }
bool joins(Operation kind) { return kind >= Division; }
bool isAny(Operation kind) { return !isBracket(kind); }
// Any other kind would come out as "-", so ask only for kinds that join.
std::string signOf(Operation kind) {
    return kind == Division ? "÷" : kind == Multiplication ? "*" : kind == Addition ? "+" : "-";
}
bool endsWithSign(const std::string& text) {
    return text.ends_with("+") || text.ends_with("-") || text.ends_with("*") || text.ends_with("÷");
}
bool holdsPower(const std::string& text) {
    return text.find("^") != text.npos || text.find("√") != text.npos || text.find("∛") != text.npos;
}

// What the next ÷ divides: of 3+2*6 only 2*6.
int lastTerm(const std::string& text) {
    // Searches from the end. In (8-2) the text after the minus is "2)", which is no expression, so
    // the search goes on and the whole bracket counts: 6.
    for (size_t i = text.size(); i-- > 0;)
        if (text[i] == '+' || text[i] == '-')
            if (const int term = worth(text.substr(i + 1)); term >= 0) return term;  // else it stands in a bracket
    return worth(text);
}

class Writer {
public:
    explicit Writer(const MixedDifficulty& difficulty) : d(difficulty) {}

    // Adds one piece for each chosen operator. A first sign operator gives only its number:
    // Addition, Multiplication, Subtraction may become 3*4-2.
    std::string expression() {
        const Operators chosen = choose();
        std::string text;
        for (const Operation kind : chosen) {
            // Kept without the new sign, because a divisor has to suit the term that stands there
            // already.
            const std::string before = text;
            // Brackets, powers and roots have no sign of their own, so one is drawn for them.
            if (!text.empty() && !endsWithSign(text)) text += joins(kind) ? signOf(kind) : sign();
            if (kind == Division) {
                const std::string divisor = before.empty() ? division() : divisorOf(lastTerm(before));
                // If no divisor fits, all that was written is dropped, and the next operator
                // starts afresh.
                text = divisor.empty() ? "" : text + divisor;
            } else if (isBracket(kind)) {
                text += kind == Bracket_Small   ? small(d.level == 1 ? 2 : chance().between(2, 3))
                        : kind == Bracket_Curly ? curly()
                                                : square();
            } else {
                // Two operators alone would make a short question, so the first one brings a value
                // and its sign along: Addition, Multiplication gives 3+4*5.
                if (text.empty() && chosen.size() == 2) text = operand(kind) + (joins(kind) ? signOf(kind) : sign());
                text += operand(kind);
            }
        }
        return text;
    }

private:
    // Draws the operators of one question, in random order. First each is let in or passed over,
    // depending on those before it, then the list is cut to the limits.
    Operators choose() const {
        Operators all = d.operators, chosen;
        // Puts the small bracket in a second time, so that two of them can occur.
        if (d.level >= 2) all.push_back(Bracket_Small);
        chance().shuffle(all);
        auto count = [&](auto... kinds) { return (std::count(chosen.begin(), chosen.end(), kinds) + ...); };
        // Looks at what is chosen so far. Level 0 allows one curly or square bracket, level 3 one
        // bracket of any kind. Level 2 allows one root and one curly bracket, or instead of the
        // curly one a small bracket and, one time in three, a second.
        auto passedOver = [&](Operation kind) {
            if (d.level == 0)
                return (kind == Bracket_Curly || kind == Bracket_Square) && count(Bracket_Curly, Bracket_Square) > 0;
            if (d.level == 3) return isBracket(kind) && count(Bracket_Small, Bracket_Curly, Bracket_Square) > 0;
            if (d.level != 2) return false;
            if (kind == SquareRoot || kind == CubeRoot) return count(SquareRoot, CubeRoot) > 0;
            if (kind == Bracket_Curly) return count(Bracket_Small, Bracket_Curly) > 0;
            if (kind != Bracket_Small) return false;
            return count(Bracket_Curly) > 0 || count(Bracket_Small) > 1 ||
                   (count(Bracket_Small) == 1 && !chance().oneIn(3));
        };
        // Brackets must also win a draw: only 4 and 8 out of 1 to 9 let one in.
        for (const Operation kind : all)
            if (!passedOver(kind) && (!isBracket(kind) || chance().between(1, 9) % 4 == 0)) chosen.push_back(kind);

        // Cuts down the operators other than `kept`, which aren't counted. The limit must not be
        // negative, or there might be nothing left to find and erase.
        auto trim = [&](Operation kept, long limit) {  // the earliest go first
            while (static_cast<long>(chosen.size()) - count(kept) > limit)
                chosen.erase(std::find_if(chosen.begin(), chosen.end(), [&](Operation kind) { return kind != kept; }));
        };
        // At level 2 one small bracket leaves room for three others, two of them only for two.
        if (count(Bracket_Small) > 0) trim(Bracket_Small, d.withSmall - (count(Bracket_Small) == 2 ? 1 : 0));
        if (count(Bracket_Curly) > 0) trim(Bracket_Curly, d.withCurly);
        if (count(Bracket_Square) > 0) trim(Bracket_Square, d.withSquare);
        // None isn't among the operators that mixedDifficulty gives, so this limits the whole
        // list.
        trim(None, d.most);
        return chosen;
    }

    // None if nothing fits; operand then gives a plain number.
    Operation pick(bool (*fits)(Operation)) const {
        Operators fitting;
        std::copy_if(d.operators.begin(), d.operators.end(), std::back_inserter(fitting), fits);
        return fitting.empty() ? None : chance().pick(fitting);
    }
    // `except` keeps a sign from being drawn twice in a bracket of three values.
    std::string sign(const std::string& except = "") const {
        Operators fitting;
        for (const Operation kind : d.operators)
            if (joins(kind) && signOf(kind) != except) fitting.push_back(kind);
        return fitting.empty() ? "" : signOf(chance().pick(fitting));
    }

    // Leaves out both ends of the range: 1 to 9 gives 2 to 8.
    std::string number() const { return std::to_string(chance().between(d.first + 1, d.last - 1)); }
    // From 10 on the other factor gets one digit, since isFair turns down products of two longer
    // numbers.
    std::string multiplier(int value) const { return value >= 10 ? std::to_string(chance().between(2, 9)) : number(); }
    // What one operator adds to the text, without a sign in front. It is empty if the difficulty
    // has no numbers of that kind.
    std::string operand(Operation kind) const {
        if (kind == Exponent) return d.powers.empty() ? "" : chance().pick(d.powers);
        if (kind == SquareRoot) return d.squares.empty() ? "" : "√" + std::to_string(chance().pick(d.squares));
        if (kind == CubeRoot) return d.cubes.empty() ? "" : "∛" + std::to_string(chance().pick(d.cubes));
        if (kind != Division) return number();
        const std::string both = division();
        // Keeps only the divisor: of 12÷3 the 3.
        return both.empty() ? "" : both.substr(both.find("÷") + std::string("÷").size());
    }

    // Leaves out 1 and the dividend itself, and wants at least two divisors to choose from: 12 has
    // 2, 3, 4 and 6, but 9 has only 3 and gives nothing. Level 1 stops at 9, levels 2 and 3 at 15.
    std::string divisorOf(int dividend) const {
        const int end = d.level == 0 ? dividend : std::min(dividend, d.level == 1 ? 10 : 16);
        std::vector<int> divisors;
        for (int divisor = 2; divisor < end; ++divisor)
            if (dividend % divisor == 0) divisors.push_back(divisor);
        return divisors.size() < 2 ? "" : std::to_string(chance().pick(divisors));
    }
    std::string division() const {
        // Many dividends fail: from 1 to 9 only 6 and 8 have two divisors.
        for (int tries = 0; tries < mostTries; ++tries) {
            const int dividend = chance().between(d.first, d.last);
            const std::string divisor = divisorOf(dividend);
            if (!divisor.empty()) return std::to_string(dividend) + "÷" + divisor;
        }
        return "";
    }

    // Draws the inside of a bracket again until it is a whole number of at least 1. This also
    // sorts out halves such as 7÷2, so the draws needn't take care themselves.
    static std::string positive(const char* open, const char* close, const std::function<std::string()>& draw) {
        for (int tries = 0; tries < mostTries; ++tries) {
            const std::string text = draw();
            if (worth(text) >= 1) return open + text + close;
        }
        return "";
    }
    std::string any() const { return operand(pick(isAny)); }
    std::string next(const std::string& text, const std::string& sign) const {
        if (sign == "*") return text + sign + multiplier(worth(text));
        // Allows no power or root at levels 1 and 2, and elsewhere no second one in the same text.
        const bool plain = d.level == 1 || d.level == 2 || holdsPower(text);
        return text + sign + operand(pick(plain ? joins : isAny));
    }
    std::string small(int values) const {
        return positive("(", ")", [&] {
            const std::string first = sign();
            const std::string text = next(operand(pick(d.level == 1 || d.level == 2 ? joins : isAny)), first);
            return values == 3 && d.level != 1 ? next(text, sign(first)) : text;
        });
    }
    // A small bracket with a value before or after it, or with a second small bracket. The small
    // ones have passed their own check by then; the sum of it all is checked again.
    std::string curly() const {
        return positive("{", "}", [&] {
            const int form = chance().between(1, 3);
            const std::string group = small(chance().between(2, 3));
            return form == 3 ? group + sign() + small(2) : form == 2 ? any() + sign() + group : group + sign() + any();
        });
    }
    // Puts the curly bracket first, last or, in the third form, between two values.
    std::string square() const {
        return positive("[", "]", [&] {
            const int form = chance().between(1, 3);
            const std::string group = curly();
            if (form == 1) return group + sign() + any();
            const std::string text = any() + sign() + group;
            return form == 2 ? text : text + sign() + any();
        });
    }

    // Only a reference, so the difficulty must outlive the writer.
    const MixedDifficulty& d;
};

// No negative numbers on the way, no products of two long numbers, and no part that stands there twice.
bool isFair(const WorkStep& step) {
    const std::string& part = step.part;
    if (step.result.starts_with("-")) return false;
    const std::size_t times = part.find('*');
    // An opening bracket is no digit and must not count as part of the factor; its closing partner
    // is taken off on the right. So (12*3) passes, and 12*34 doesn't.
    const int bracket = part.find_first_of("([{") == 0 ? 1 : 0;
    if (times != part.npos && times - bracket >= 2 && part.size() - times - 1 - bracket >= 2) return false;
    const bool isOperation = !bracket && !holdsPower(part);
    // In 2*3+2*3 it would be unclear which 2*3 the step means. Brackets, powers and roots may
    // occur twice.
    return !isOperation || step.before.find(part) == step.before.rfind(part);
}

const std::vector<std::string> allPowers{"2^2", "2^3", "2^4", "2^5", "3^2", "3^3", "4^2", "5^2"};

MixedDifficulty chosenDifficulty(int startFrom, int endAt, std::string_view chosen) {
    MixedDifficulty d{.level = 0, .first = startFrom, .last = endAt, .powers = allPowers};
    // Words that name no operator are skipped.
    for (const std::string& word : split(chosen, ","))
        if (const auto kind = enumNamed<Operation>(trimmed(word)); kind && kind != None) d.operators.push_back(*kind);
    // Takes the roots whose square still lies within the range: up to 30 these are 2 to 5, with
    // the cubes 8 and 27. Dividing instead of multiplying avoids an overflow.
    for (int n = 2; n <= endAt / n; ++n) {
        // The start of the range applies to the root, not to its square.
        if (n < startFrom) continue;
        d.squares.push_back(n * n);
        if (n * n <= endAt / n) d.cubes.push_back(n * n * n);
    }
    return d;
}
}  // namespace

MixedDifficulty mixedDifficulty(int level, int startFrom, int endAt, std::string_view chosen) {
    // Only this level uses the range and the chosen words; the others have fixed numbers.
    if (level == 0) return chosenDifficulty(startFrom, endAt, chosen);
    if (level == 1)
        return {
            .level = 1, .operators = {Bracket_Small, Multiplication, Division, Addition, Subtraction}, .withSmall = 2};
    if (level == 2)
        return {.level = 2,
                .operators = {Bracket_Small, Bracket_Curly, Exponent, SquareRoot, CubeRoot, Multiplication, Division,
                              Addition, Subtraction},
                .last = 15,
                .powers = {"2^2", "2^3", "2^4", "3^2", "3^3", "4^2", "5^2"},
                .squares = {4, 9, 16, 25},
                .cubes = {8, 27},
                .most = 5};
    // Reached by any level besides 0, 1 and 2.
    return {.level = 3,
            .operators = {Bracket_Small, Bracket_Curly, Bracket_Square, Exponent, SquareRoot, CubeRoot, Multiplication,
                          Division, Addition, Subtraction},
            .last = 15,
            .powers = allPowers,
            .squares = {4, 9, 16, 25, 36},
            .cubes = {8, 27, 64},
            .most = 6,
            .withSquare = 1};
}

std::optional<WorkedQuestion> drawMixedQuestion(const MixedDifficulty& difficulty) {
    for (int tries = 0; tries < 300; ++tries) {
        WorkedQuestion question{Writer(difficulty).expression(), "", {}};
        const int value = worth(question.equation);
        // Sorts out texts that can't be worked out, too, as they are worth -1.
        if (value < 0 || value > 9999) continue;
        question.answer = std::to_string(value);
        question.steps = stepsOf(question.equation);
        // The value and the steps are found separately and must agree, and a question with a
        // single step is too short.
        const bool isSolved = question.steps.size() > 1 && question.steps.back().after == question.answer;
        if (isSolved && std::all_of(question.steps.begin(), question.steps.end(), isFair)) return question;
    }
    return {};
}
