/*
 * Makes divisions in two ways: as a shuffled list for small numbers, and one at a time for larger
 * ones. smallDivisions puts the preferred divisions in front and may return more than the round
 * needs. drawDivision returns an empty Division when its dividend has no suitable divisor, so its
 * caller must expect that.
 */
#include "questions/sums/divisions.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/digits.h"

namespace {
// All whose quotient is 2 or more, in any order.
std::vector<Division> evenDivisions(int from, int to) {
    std::vector<Division> list;
    for (int dividend = from; dividend <= to; ++dividend)
        for (int divisor : innerDivisors(dividend)) list.push_back({dividend, divisor});
    // Added by hand, although its quotient is 1. That is why byItself below starts at 3.
    if (from <= 2) list.push_back({2, 2});
    chance().shuffle(list);
    return list;
}

void append(std::vector<Division>& list, const std::vector<Division>& more) {
    list.insert(list.end(), more.begin(), more.end());
}
}  // namespace

std::vector<Division> smallDivisions(const SumSettings& s, int total) {
    if (s.isOnNumberLine) {
        auto list = evenDivisions(2, 6);
        // Three divisions with dividends up to 6 come first, then those from 8 to 20.
        list.resize(3);
        append(list, evenDivisions(8, 20));
        return list;
    }
    auto list = evenDivisions(2, 9);
    std::vector<Division> byOne, byItself;
    for (int n = 2; n <= 9; ++n) byOne.push_back({n, 1});
    for (int n = 3; n <= 9; ++n) byItself.push_back({n, n});
    chance().shuffle(byOne);
    chance().shuffle(byItself);

    // Up to three by 1, spread over a round that is too long for the others.
    int at = chance().between(2, 3), spread = std::clamp(total - static_cast<int>(list.size()), 0, 3);
    // Steps of two leave one other division between those by 1, as at places 2, 4 and 6.
    for (; spread > 0; --spread, at += 2) {
        list.insert(list.begin() + at, byOne.back());
        byOne.pop_back();
    }
    append(list, byItself);
    append(list, byOne);
    return list;
}

Division drawDivision(const SumSettings& s, bool withRemainder) {
    bool byOneDigit = s.secondDigits < 2;
    // An easier start: from 100 on, the first round draws dividends up to 130, but not above
    // endTo.
    int last = s.isFirstRound && byOneDigit && digitCount(s.startFrom) == 3 ? s.startFrom + 30 : s.endTo;
    int least = byOneDigit ? 2 : s.endTo < 100 ? 11 : 10;
    // The dividend is at least the smallest divisor, so the range for a divisor below isn't empty.
    int dividend = chance().between(std::max(s.startFrom, least), std::min(last, s.endTo));
    int most = byOneDigit ? (s.isFirstRound ? 5 : 9) : (s.isFirstRound ? 20 : s.largestDivisor);

    if (withRemainder) {
        int divisor = chance().between(least, std::min(most, dividend));
        // 47 ÷ 5 is kept, while 45 ÷ 5 leaves no remainder and gives an empty result.
        return dividend % divisor == 0 ? Division{} : Division{dividend, divisor};
    }
    auto fitting = divisors(dividend);
    // For 84 and divisors from 11 to 20, 12 and 14 are left. A prime dividend leaves none.
    std::erase_if(fitting, [&](int divisor) { return divisor < least || divisor > most || divisor == dividend; });
    return fitting.empty() ? Division{} : Division{dividend, chance().pick(fitting)};
}
