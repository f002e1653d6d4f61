/*
 * Fills lists with sums that have negative numbers and with sums of three numbers whose signs are
 * asked for. Both functions draw at random, turn or reject what doesn't suit, and let addNew
 * decide whether the rest is new. In sums of three, neither the result nor the value between goes
 * below zero.
 */
#include "questions/algebra/signs.h"

#include <set>

#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

void addNegatives(std::vector<Sum>& questions, int total, char sign, bool isEasyQuestion) {
    drawVaried(total, 2000, [&](bool mayRepeat) {
        int a = chance().between(-9, 9), b = isEasyQuestion ? chance().between(-5, 5) : chance().between(-9, 9);
        if (a == 0 || b == 0 || (a > 0 && b > 0)) return false;
        // -4 and -3 become -4 and 3, so just one is negative.
        if (isEasyQuestion && a < 0 && b < 0) b = -b;
        const Sum sum{a, sign, b};
        return (mayRepeat || (!isAnswerWorn(questions, sum, &Sum::answer) && !isTurned(questions, sum))) &&
               addNew(questions, sum, &Sum::first, &Sum::second);
    });
}

int MissingSigns::between() const { return resultOf(numbers[0], signs[0], numbers[1]); }
int MissingSigns::result() const { return resultOf(between(), signs[1], numbers[2]); }

// 8 + 9 - 5 is 9 - 5 + 8.
static std::multiset<int> termsOf(const MissingSigns& q) {
    // Starting from 0 turns a number and its sign into one term: 0 - 5 is -5.
    return {q.numbers[0], resultOf(0, q.signs[0], q.numbers[1]), resultOf(0, q.signs[1], q.numbers[2])};
}

void addMissingSigns(std::vector<MissingSigns>& questions, int total, int endAt, SignDigits digits) {
    using enum SignDigits;
    const int longOnes = digits == _2Dx1Dx1D ? 1 : digits == _2Dx2Dx1D ? 2 : 0;
    auto all = numbersFrom(1, longOnes > 0 ? 9 : endAt), twoDigits = numbersFrom(10, endAt);
    std::vector<std::string> patterns;
    drawUntil(total, 200, [&] {
        if (patterns.empty()) {
            patterns = {"++", "+-", "-+", "--"};  // each sign as often
            chance().shuffle(patterns);
        }
        chance().shuffle(all);
        chance().shuffle(twoDigits);
        std::vector<int> n(twoDigits.begin(), twoDigits.begin() + std::min<long>(longOnes, std::ssize(twoDigits)));
        n.insert(n.end(), all.begin(), all.end());
        if (n.size() < 3) return false;

        const std::string& signs = patterns.back();
        // Swapping keeps the result from going below zero: 2 + 3 - 9 becomes 9 + 3 - 2.
        if (signs == "+-" && n[0] + n[1] < n[2]) std::swap(n[0], n[2]);
        if (signs == "-+" && n[0] < n[1]) std::swap(n[0], n[1]);
        if (signs == "--" && n[0] < n[1] + n[2]) return false;
        if (!addNew(questions, MissingSigns{{n[0], n[1], n[2]}, {signs[0], signs[1]}}, termsOf)) return false;
        // Only an accepted question uses up its pattern, so rejected draws don't upset the
        // balance.
        patterns.pop_back();
        return true;
    });
}
