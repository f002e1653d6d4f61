/*
 * Makes questions that ask for a number in another spelling. What is asked and what is wanted both
 * come from the one fraction, and the kind decides which is which. Both functions that add
 * questions go through a shuffled list until the total is reached, and add fewer if the list ends
 * before.
 */
#include "questions/fractions/conversions.h"

#include <numeric>

#include "platform/data/decimal.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

std::string Conversion::question() const { return kind == ToFraction ? fraction.decimal() : fraction.text(); }

std::string Conversion::answer() const {
    if (kind == ToDecimal) return fraction.decimal();
    return (kind == Reduce ? fraction.lowest() : fraction).text();
}

void addConversions(std::vector<Conversion>& questions, int total, int startFrom, int endAt, int divisor,
                    Conversion::Kind kind) {
    auto tops = numbersFrom(startFrom, endAt);
    // Tens are left out: 30/100 is no more than 3/10.
    std::erase_if(tops, [](int top) { return top % 10 == 0; });
    chance().shuffle(tops);
    for (int top : tops)
        if (total > 0) total -= addNew(questions, Conversion{{top, divisor}, kind});
}

void addFractionsToReduce(std::vector<Conversion>& questions, int total, int startFrom, int endAt, bool isFirstLevel) {
    std::vector<Fraction> all;
    // The bottom starts above the top, so these are all below 1. 12/18 is taken for its divisor 6,
    // 11/22 is not.
    for (int top = startFrom; top < endAt; ++top)
        for (int bottom = top + 1; bottom < endAt; ++bottom)
            if (int divisor = std::gcd(top, bottom); divisor >= 2 && divisor <= 10) all.push_back({top, bottom});
    chance().shuffle(all);
    // Put in after the shuffle, so that they come first and in this order.
    if (isFirstLevel) all.insert(all.begin(), {{4, 6}, {8, 12}, {9, 6}});
    for (const Fraction& each : all) {
        if (total <= 0) return;
        total -= addNew(questions, Conversion{each, Conversion::Reduce});
    }
}
