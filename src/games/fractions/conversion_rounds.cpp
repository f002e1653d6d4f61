/*
 * Draws rounds of fractions to reduce or to convert, by level, and makes wrong answers to them.
 * wrongConversions() takes the right fraction and one plausible mistake; crossed() combines their
 * tops and bottoms, so that no single number points to the answer.
 */
#include "games/fractions/conversion_rounds.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/digits.h"

namespace {
// Stands for count questions with tops from startFrom to endAt over divisor; the counts of a level
// add up to ten.
struct Part {
    int count, startFrom, endAt, divisor;
};
const std::vector<std::vector<Part>> levels = {
    {{9, 1, 9, 10}, {1, 10, 99, 10}},  // there are only nine tenths
    {{10, 10, 99, 10}},
    {{5, 1, 9, 10}, {5, 10, 99, 10}},
    {{9, 1, 9, 100}, {1, 10, 99, 100}},
    {{10, 10, 99, 100}},
    {{5, 1, 9, 100}, {5, 10, 99, 100}},
    {{2, 1, 9, 10}, {8, 10, 99, 100}},  // and ever after
};

// 2/3 beside 4/6, 4/3 and 2/6: each top and each bottom stands there twice, so that neither tells which one is right.
std::vector<std::string> crossed(const Conversion& question, const Fraction& right, const Fraction& other, int count) {
    // The right answer goes in first, so that no wrong one can repeat it, and is taken out at the
    // end. count includes it: 4 gives 3 wrong answers.
    std::vector<std::string> all{question.answer()};
    auto add = [&](const Fraction& one) {
        const std::string text = question.kind == Conversion::ToDecimal ? one.decimal() : one.text();
        const bool isThere = text == question.question() || std::ranges::find(all, text) != all.end();
        if (std::ssize(all) < count && !isThere) all.push_back(text);
    };
    add(other);
    add({other.top, right.bottom});
    add({right.top, other.bottom});
    // Fills up where some of the three were left out as doubles. Above 90 the tops count down, so
    // that they don't run into three digits.
    for (int top = right.top, way = top > 90 ? -1 : 1; std::ssize(all) < count; top += way)
        if (top % 10 != 0) add({top, right.bottom}), add({top, other.bottom});
    all.erase(all.begin());
    return all;
}

Fraction wronglyReduced(const Fraction& whole) {
    const Fraction right = whole.lowest();
    // 2/3 can only become 1/2 here. The conditions keep both ranges from being empty.
    if (right.top > 1 && right.bottom > 2 && chance().oneIn(2))  // too far: else the smallest numbers were always right
        return {chance().between(1, right.top - 1), chance().between(2, right.bottom - 1)};
    // 8/12 has the common factor 4, whose inner divisor 2 gives 4/6; the factor 2 of 4/6 has none.
    if (const auto divisors = innerDivisors(whole.top / right.top); !divisors.empty()) {
        const int divisor = chance().pick(divisors);  // reduced, but not fully
        return {whole.top / divisor, whole.bottom / divisor};
    }
    auto near = [](int number) { return number + (number > 2 && chance().oneIn(2) ? -1 : 1); };
    const bool isTop = right.top > 1 && chance().oneIn(2);  // or only one of the numbers
    return isTop ? Fraction{near(right.top), whole.bottom} : Fraction{whole.top, near(right.bottom)};
}

Fraction wronglyConverted(const Fraction& right) {
    const bool isLarger = right.bottom > 10 && chance().oneIn(2);  // 9/1 would be ruled out at once
    const int bottom = isLarger ? right.bottom / 10 : right.bottom * 10;
    int top = 10;  // right answers never end with 0
    // The 10 fails the test, so a top is drawn at least once. For 9 only 6, 7 and 8 pass; 45/100
    // may become 46/10 or 43/1000.
    while (top % 10 == 0 || digitCount(top) != digitCount(right.top))
        top = right.top + (right.top > 3 && chance().oneIn(2) ? -1 : 1) * chance().between(1, 3);
    return {top, bottom};
}
}  // namespace

std::vector<Conversion> simplifyRound(int level) {
    std::vector<Conversion> questions;
    addFractionsToReduce(questions, 10, 2, level < 3 ? 50 : 100, level == 1);
    return questions;
}

std::vector<Conversion> conversionRound(int level, Conversion::Kind kind) {
    std::vector<Conversion> questions;
    // Levels count from 1; what is below takes the first row, what is above the last.
    const auto& parts = levels[static_cast<size_t>(std::clamp(level, 1, static_cast<int>(levels.size())) - 1)];
    for (const Part& part : parts)
        addConversions(questions, part.count, part.startFrom, part.endAt, part.divisor, kind);
    if (parts.size() > 1) chance().shuffle(questions);
    return questions;
}

std::vector<std::string> wrongConversions(const Conversion& question, int count) {
    const Fraction& whole = question.fraction;
    // The answer to a reduction is the lowest form, while a conversion keeps the fraction as it
    // is.
    if (question.kind == Conversion::Reduce) return crossed(question, whole.lowest(), wronglyReduced(whole), count);
    return crossed(question, whole, wronglyConverted(whole), count);
}
