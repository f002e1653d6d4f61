/*
 * Draws one question shaped like the one before `place` and inserts it there, so the round grows
 * by one. The sign and the lengths of the numbers come from the last question, and the digits from
 * a low or a high set. Each draft is then held against the next question and the whole round, and
 * if none passes, the round stays as it was.
 */
#include "questions/sums/follow_up.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

namespace {
// Two easy digits add up to 8 at most, two hard ones to 10 at least. The first digit is never 0,
// so the number keeps its length.
Decimal digitsFrom(int count, bool isEasy) {
    int number = isEasy ? chance().between(1, 4) : chance().between(5, 9);
    while (--count > 0) number = number * 10 + (isEasy ? chance().between(0, 4) : chance().between(5, 9));
    return number;
}

// The dividend is always built as a multiple of the divisor, so nothing remains.
Sum division(const Sum& last, const Sum& next, bool isEasy) {
    bool byTwoDigits = last.second > 9;
    auto divisors =
        byTwoDigits ? isEasy ? std::vector{10, 11, 12, 13, 14, 15, 20, 25} : std::vector{17, 18, 19, 23, 24, 27, 29, 31}
        : isEasy ? std::vector{2, 3, 4, 5}
                    : std::vector{6, 7, 8, 9};
    // The caller refuses a second number equal to the next question's, so that divisor isn't even
    // drawn.
    std::erase(divisors, next.second.whole());
    int divisor = chance().pick(divisors), dividend = 0, digits = digitCount(last.first.whole());
    if (byTwoDigits) {
        // These bound the quotient. For three digits and divisor 12, `least` is 111 / 12 = 9 and
        // `most` 83, and an easy one then stops at 28: dividends from 108 to 336.
        int least = std::max(2, digits < 3 ? 0 : (99 + divisor) / divisor), most = (digits < 3 ? 99 : 999) / divisor;
        if (digits > 2) (isEasy ? most : least) = isEasy ? least + 19 : most - 20;
        dividend = divisor * chance().between(least, most);
    } else {  // piece by piece, so that no step of the long division leaves a remainder
        for (int piece; digits > 0; digits -= digitCount(piece)) {
            // With three digits and divisor 4, a piece of 28 leaves one digit, for which 9 / 4
            // allows at most 4 × 2 = 8: together 288. The last piece thus never makes the dividend
            // too long.
            piece = divisor * chance().between(1, digits > 1 ? 9 : 9 / divisor);
            dividend = dividend * (piece > 9 ? 100 : 10) + piece;
        }
    }
    return {dividend, '/', divisor};
}

Sum sum(const Sum& last, bool isEasy) {
    int places = std::max(last.first.places(), last.second.places());
    // Without decimals the length of the whole number is kept. Otherwise `places` digits move
    // behind the point, 43 to 0.43, and one whole digit from 0 to 9 is added.
    auto like = [&](Decimal number) {
        if (places == 0) return digitsFrom(digitCount(number.whole()), isEasy);
        Decimal part = digitsFrom(places, isEasy);
        for (int i = 0; i < places; ++i) part = part / 10;
        return part + chance().between(0, 9);
    };
    Sum made{like(last.first), last.sign, like(last.second)};
    if (last.third) made.third = like(*last.third);
    return made;
}

bool lends(const Sum& sum) {  // 31 − 14
    // Both numbers are scaled to whole ones first: 4.3 − 1.52 is checked as 430 − 152.
    const int one = powerOfTen(std::max(sum.first.places(), sum.second.places()));
    return sum.sign == '-' && borrows((sum.first * one).whole(), (sum.second * one).whole());
}
}  // namespace

void addFollowUp(std::vector<Sum>& questions, int place, bool isEasier, bool isDouble) {
    // `at` throws unless there is a question at `place` and one before it. Both references point
    // into the list, so they mustn't be used after the insertion.
    const Sum &last = questions.at(place - 1), &next = questions.at(place);
    Sum made;
    bool isFound = drawUntil(1, 200, [&] {
        int n = isEasier ? chance().between(10, 30) : chance().between(31, 99);
        made = isDouble ? Sum{n, '+', n} : last.sign == '/' ? division(last, next, isEasier) : sum(last, isEasier);
        const bool isByOne = made.sign == '*' && made.first > 9 && made.second == 1;
        return made.answer() > 0 && !isByOne && !(isEasier && lends(made)) && made.first != next.first &&
               made.second != next.second && !isAsked(questions, made.first, made.second) &&
               !isTurned(questions, made) && !isWorn(questions, made);
    });
    if (isFound) questions.insert(questions.begin() + place, made);
}
