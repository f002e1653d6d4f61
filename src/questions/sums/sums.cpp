/*
 * Fills a round with whole-number sums by drawing candidates and refusing those that break a rule.
 * Small divisions come from a ready list first; everything else goes through `draw`, which picks
 * the numbers, and `add`, which checks them against the round. The rules are loosened in steps,
 * first for worn answers and then for turned sums, so that a small range of numbers can still fill
 * the round. How many have been added steers the small start, the growing numbers and the mix of
 * carrying.
 */
#include "questions/sums/sums.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"
#include "questions/sums/divisions.h"

namespace {
// Both ends can be drawn.
struct Range {
    int first, last;
    int draw() const { return chance().between(first, last); }
};

// 1 gives 1 to 9, 2 gives 10 to 99.
Range withDigits(int count) { return {powerOfTen(count - 1), powerOfTen(count) - 1}; }

Sum sum(Division d) { return {d.dividend, '/', d.divisor}; }

// Makes the questions of one call.
class SumMaker {
public:
    SumMaker(std::vector<Sum>& questions, int total, SumSettings settings)
        : questions(questions), total(total), s(std::move(settings)) {
        if (s.sign != '/' && s.endTo < 10) s.carrying = Carrying::Any;  // one digit has nothing to carry to
        // From here on a division is None, All or Mixed; Any is gone before `make` looks at it.
        if (s.sign == '/' && (s.isOnNumberLine || s.carrying == Carrying::Any)) s.carrying = Carrying::None;
    }

    void make() {
        bool isSmallDivision = s.sign == '/' && s.endTo < 10, comesOut = s.carrying == Carrying::None;
        // In a mixed round the list gives the half without remainder, rounded up: 4 of 7. `draw`
        // makes the others.
        if (isSmallDivision && s.carrying != Carrying::All) addSmallDivisions(comesOut ? total : (total + 1) / 2);
        if (isSmallDivision && comesOut) return;
        drawVaried(total - added, 4000, [this](bool isAllowed) {
            mayRepeat = isAllowed;
            const bool isMade = draw();
            // After an odd count the next question is the opposite of this one, after an even
            // count it is open again. So while the rule holds, the first two are one of each kind,
            // and so are the next two. A failed try leaves it as it is.
            if (isMade) carriesNext = added % 2 == 0 ? chance().oneIn(2) : !carriesNext;
            return isMade;
        });
        mayTurn = true;  // 8 + 7 after 7 + 8 only where there is nothing else
        drawUntil(total - added, 4000, [this] { return draw(); });
    }

private:
    void addSmallDivisions(int count) {
        const auto all = smallDivisions(s, count);
        // The first pass leaves out worn answers, the second takes them if there is still room.
        // What was asked already is skipped in both, so fewer than `count` may come.
        for (bool isAllowed : {false, true})
            for (Division d : all) {
                if (added == count) return;
                if (isAsked(questions, d.dividend, d.divisor) || (!isAllowed && isWorn(questions, sum(d)))) continue;
                questions.push_back(sum(d));
                ++added;
            }
    }

    // One try. False means that nothing was added and the caller may draw again.
    bool draw() {
        if (s.sign == '/') {
            // In a mixed round remainders begin once half is there: of 7, with the fifth question,
            // as 4 * 2 >= 7.
            bool withRemainder = s.carrying == Carrying::All || (s.carrying == Carrying::Mixed && added * 2 >= total);
            Division d = drawDivision(s, withRemainder);
            return d.divisor > 0 && add(sum(d));
        }
        Range range = firstRange();
        int a = range.draw(), b = secondOf(a, range);
        if (s.sign == '*') return add({a, '*', b});
        bool isSum = s.sign == '+';
        // 0 is how `secondOf` says that it found no partner for `a`.
        if (b == 0 || (!isSum && a < b) || !carriesAsAsked(a, b)) return false;
        // In a subtraction the third number stays below what is left: 9 − 3 allows 0 to 5, so the
        // answer is at least 1.
        int c = s.numbers < 3 ? 0 : isSum ? range.draw() : chance().between(0, a - b - 1);
        int answer = isSum ? a + b + c : a - b - c;
        if (isSum && s.largestSum > 0 && s.endTo < 10 && answer > s.largestSum) return false;
        return add(s.numbers < 3 ? Sum{a, s.sign, b} : Sum{a, s.sign, b, c});
    }

    bool isSmallStart() const { return s.isOnNumberLine && added < 3; }

    Range firstRange() const {
        if (!isSmallStart()) return {s.startFrom, s.endTo};
        return {s.sign == '-' ? 2 : 1, s.sign == '*' ? 5 : 6};
    }

    // 0: there is none for `a`.
    int secondOf(int a, Range range) const {
        int digits = digitCount(s.startFrom);
        if (s.sign == '*') {
            if (isSmallStart()) return range.draw();
            if (s.isFirstRound && s.secondDigits < 2) return chance().between(2, 5);
            if (digits > 1 && s.secondDigits < 2) return chance().between(2, 9);  // 4718 × 1 is nothing to work out
            // A factor as long as the first number comes from the same range, which may be
            // narrower than all numbers of that length.
            Range factors = s.secondDigits == digits && digits > 1 ? range : withDigits(std::max(s.secondDigits, 1));
            return factors.draw();
        }
        bool isSum = s.sign == '+';
        // 42 − 7: the first number has two digits, the second is asked to have one, so it comes
        // from 1 to 9.
        if (s.secondDigits > 0 && s.secondDigits != digits) return withDigits(s.secondDigits).draw();
        if (s.growing && (isSum || digits == 4)) {
            Range shorter = withDigits(digits - 1);
            // Of 20 questions the first 8 have the shorter second number, of 10 or fewer the first
            // 4. Later ones may be short or go up to `endTo`.
            bool isStart = added < (total > 10 ? total * 2 / 5 : 4);
            return Range{shorter.first, isStart ? shorter.last : s.endTo}.draw();
        }
        if (isSum) return range.draw();
        // Any isn't plain either, so larger subtractions then come from `withBorrows`.
        const bool isPlain = s.carrying == Carrying::None || (s.carrying == Carrying::Mixed && !carriesNext);
        const bool isSmall = s.endTo < 10;  // any two of them, or every third answer would be 1
        int b = isSmall ? range.draw() : isPlain ? withoutBorrow(a) : withBorrows(a);
        // The same number twice would leave 0, and one below the range is too short unless the
        // numbers are growing.
        return b == a || (b < range.first && !s.growing) ? 0 : b;
    }

    bool carriesAsAsked(int a, int b) const {
        if (s.carrying == Carrying::Any) return true;
        const bool isSum = s.sign == '+';
        if (s.carrying == Carrying::None) return !(isSum ? carries(a, b) : borrows(a, b));
        // For 52 + 61 this is 10, so only 2 and 1 are looked at: the 5 and 6 in front don't count
        // as a carry.
        const int first = powerOfTen(digitCount(std::max(a, b)) - 1);  // its digits only make a sum longer
        const bool doesCarry = isSum ? carries(a % first, b % first) : borrows(a, b);
        // In a mixed round the wanted kind is given up once repeats are allowed, so that the round
        // can still fill.
        return s.carrying == Carrying::All ? doesCarry : mayRepeat || doesCarry == carriesNext;
    }

    // Counts over the whole list, including questions from before this call.
    bool hasTooManyOnes(const Sum& question) const {
        auto isByOne = [](auto& q) { return q.second == 1; };
        auto hasOne = [&](auto& q) { return q.answer() == 1 || q.first == 1 || isByOne(q); };
        auto count = [&](auto test) { return std::count_if(questions.begin(), questions.end(), test); };
        bool isByDigit = s.sign == '*' || s.secondDigits == 1;
        // At most one question by 1, such as 7 × 1, stands in the list.
        if (isByDigit && isByOne(question) && count(isByOne) > 0) return true;
        // Here ones can't be avoided well enough for a limit: small divisions, and subtractions in
        // rounds of more than ten.
        bool isCommon = s.sign == '-' ? total > 10 : s.sign == '/' && s.endTo < 10;
        if (!hasOne(question) || isCommon) return false;
        return count(hasOne) >= (s.sign == '/' ? 1 : s.mostWithOne);
    }

    // The last check for whatever `draw` makes. `added` must grow with the list, since the mix and
    // the small start are reckoned from it.
    bool add(const Sum& question) {
        if (isAsked(questions, question.first, question.second) || hasTooManyOnes(question)) return false;
        if ((!mayRepeat && isWorn(questions, question)) || (!mayTurn && isTurned(questions, question))) return false;
        questions.push_back(question);
        ++added;
        return true;
    }

    std::vector<Sum>& questions;
    const int total;
    SumSettings s;
    // Counts this maker's questions only; the list may have held others before.
    int added = 0;
    bool mayRepeat = false, mayTurn = false;
    bool carriesNext = chance().oneIn(2);  // in a mixed round: half of it does
};
}  // namespace

void addSums(std::vector<Sum>& questions, int total, const SumSettings& settings) {
    SumMaker(questions, total, settings).make();
    bool isMixed = settings.sign == '/' && settings.carrying == Carrying::Mixed;
    // Divisions without remainder were added first, so the list is mixed afterwards, with all that
    // it held before.
    if (isMixed && total > 1) chance().shuffle(questions);
}

// Three digits give 100 to 999, one digit 1 to 9, without the 0.
SumSettings sized(SumSettings s, int digits, int secondDigits) {
    s.startFrom = digits == 1 ? 1 : powerOfTen(digits - 1);
    s.endTo = powerOfTen(digits) - 1;
    s.secondDigits = secondDigits;
    return s;
}

// Below the fourth size, `choice` is the number of digits of the first number. Additions and
// subtractions take it so at 4 as well, with a second number from the same range.
SumSettings sizedForRace(SumSettings s, int choice) {
    bool isByDigit = s.sign == '*' || s.sign == '/';
    if (isByDigit && choice == 4) return sized(s, 3, 2);
    return sized(s, choice, isByDigit ? 1 : 0);
}
