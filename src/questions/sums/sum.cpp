/*
 * Works out sums and compares a new one with those already in a round. The makers of questions use
 * these checks to turn down drafts: the same pair, the same numbers in another order, or an answer
 * that is worn.
 */
#include "questions/sums/sum.h"

#include <algorithm>
#include <array>

#include "questions/draw.h"

Decimal Sum::answer() const {
    if (sign == '*') return first * second;
    // The quotient is cut to a whole number. Neither products nor quotients look at `third`.
    if (sign == '/') return (first / second).cut(0);
    const Decimal others = second + third.value_or(0);
    return sign == '+' ? first + others : first - others;
}

std::string inBrackets(Decimal number) { return number < 0 ? "(" + number.text() + ")" : number.text(); }

// Neither the sign nor a third number counts here: 8 + 2 also blocks 8 − 2.
bool isAsked(const std::vector<Sum>& sums, Decimal first, Decimal second) {
    return std::ranges::any_of(sums, [&](const Sum& q) { return q.first == first && q.second == second; });
}

bool isTurned(const std::vector<Sum>& sums, const Sum& sum) {
    // A missing third number counts as 0, so sums of two and of three numbers can be compared. An
    // identical sum counts as turned, too.
    auto numbersOf = [](const Sum& q) { return std::array{q.first, q.second, q.third.value_or(0)}; };
    auto isSame = [&](const Sum& q) {
        return q.sign == sum.sign && std::ranges::is_permutation(numbersOf(q), numbersOf(sum));
    };
    return (sum.sign == '+' || sum.sign == '*') && std::ranges::any_of(sums, isSame);
}

// The factor of a product may be what is asked: 3 × □ = 21.
bool isWorn(const std::vector<Sum>& sums, const Sum& sum) {
    return isAnswerWorn(sums, sum, &Sum::answer) || (sum.sign == '*' && isAnswerWorn(sums, sum, &Sum::second));
}
