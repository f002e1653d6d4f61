/*
 * Draws rows of four fractions, written as texts, that are to be put in rising or falling order.
 * Each row shares one denominator or has four different ones.
 */
#include "questions/counting/order_fractions.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/draw.h"
#include "questions/fractions/fraction.h"

namespace {
// No two are worth the same: these would have no order.
std::vector<Fraction> fourFractions(bool isMixed) {
    const int common = chance().between(4, 20);
    std::vector<Fraction> fractions;
    drawUntil(4, 1000, [&] {
        Fraction next{chance().between(2, isMixed ? 21 : 20), isMixed ? chance().between(2, 20) : common};
        auto isLikeIt = [&](const Fraction& other) {
            return other.comparedTo(next) == 0 || (isMixed && other.bottom == next.bottom);
        };
        // A fraction worth 1, such as 7/7, is left out as well.
        if (next.top == next.bottom || std::any_of(fractions.begin(), fractions.end(), isLikeIt)) return false;
        fractions.push_back(next);
        return true;
    });
    return fractions;
}
}  // namespace

void addFractionsToOrder(std::vector<NumbersToOrder>& questions, int total, bool isMixed) {
    // With ten questions for an empty list `middle` is 5: the first six rise and the last four
    // fall.
    const size_t middle = questions.size() + static_cast<size_t>(total / 2);
    drawUntil(total, 500, [&] {
        NumbersToOrder question{.isFalling = questions.size() > middle};
        for (const Fraction& fraction : fourFractions(isMixed)) question.numbers.push_back(fraction.text());
        // Compared by the numbers alone, so the other direction doesn't make a row new.
        return addNew(questions, question, &NumbersToOrder::numbers);
    });
}
