#include "games/fractions/conversion_rounds.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/decimal.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/choices.h"
#include "questions/digits.h"
#include "questions/fractions/conversions.h"
#include "questions/fractions/fraction.h"

namespace {
struct Part {
    int count, startFrom, endAt, divisor;
};
const std::vector<std::vector<Part>> levels = {
    {{10, 1, 9, 10}},
    {{10, 10, 99, 10}},
    {{5, 1, 9, 10}, {5, 10, 99, 10}},
    {{10, 1, 9, 100}},
    {{10, 10, 99, 100}},
    {{5, 1, 9, 100}, {5, 10, 99, 100}},
    {{2, 1, 9, 10}, {8, 10, 99, 100}},  // and ever after
};

bool isFraction(const std::string& text) { return text.find('/') != text.npos; }

Decimal valueOf(const std::string& text) {
    if (!isFraction(text)) return Decimal::read(text).value_or(0);
    Fraction fraction = Fraction::read(text);
    return Decimal(fraction.top) / fraction.bottom;
}
}  // namespace

std::vector<FractionQuestion> simplifyRound(int level) {
    std::vector<FractionQuestion> questions;
    addFractionsToReduce(questions, 10, 2, level < 3 ? 50 : 100, level == 1);
    return questions;
}

std::vector<FractionQuestion> conversionRound(int level, bool toFraction) {
    std::vector<FractionQuestion> questions;
    const auto& parts = levels[static_cast<size_t>(std::clamp(level, 1, static_cast<int>(levels.size())) - 1)];
    for (const Part& part : parts)
        addConversions(questions, part.count, part.startFrom, part.endAt, part.divisor, toFraction);
    if (parts.size() > 1) chance().shuffle(questions);
    return questions;
}

std::vector<std::string> wrongReductions(const FractionQuestion& question, int count) {
    const Fraction whole = Fraction::read(question.firstText), right = Fraction::read(question.answerText);
    std::vector<Fraction> all{right};
    auto add = [&](const Fraction& one) {
        if (static_cast<int>(all.size()) < count && one.top > 0 && std::find(all.begin(), all.end(), one) == all.end())
            all.push_back(one);
    };
    auto divisors = innerDivisors(whole.top / right.top);
    chance().shuffle(divisors);
    if (!divisors.empty()) add({whole.top / divisors[0], whole.bottom / divisors[0]});
    add({whole.top, right.bottom});
    add({right.top, whole.bottom});
    for (int step = 1; static_cast<int>(all.size()) < count; ++step)
        for (const Fraction& near : {Fraction{right.top + step, right.bottom}, {right.top, right.bottom + step}})
            if (near.comparedTo(right) != 0) add(near);
    std::vector<std::string> texts;
    for (const Fraction& one : all) texts.push_back(one.text());
    texts.erase(texts.begin());
    return texts;
}

std::vector<std::string> wrongConversions(const FractionQuestion& question, int count) {
    const std::string& answer = question.answerText;
    const bool toFraction = isFraction(answer);
    const Fraction right = Fraction::read(answer);
    const std::string top = split(toFraction ? answer : question.firstText, "/")[0];
    std::vector<std::string> all{answer};
    auto add = [&](const std::string& text) {
        auto isWorthIt = [&](const std::string& other) { return valueOf(other) == valueOf(text); };
        if (static_cast<int>(all.size()) < count && std::none_of(all.begin(), all.end(), isWorthIt))
            all.push_back(text);
    };
    for (const char* bottom : {"10", "100", "1000"}) {
        const std::string fraction = top + "/" + bottom;
        const bool isTiny = top.size() == 1 && fraction.ends_with("1000");
        if (toFraction || !isTiny) add(toFraction ? fraction : valueOf(fraction).text());
    }
    for (int step = 1; toFraction && step < count; ++step)
        for (int other : {right.top + step, right.top - step})
            if (other > 0) add(Fraction{other, right.bottom}.text());
    const int enough = 4 * count;  // some are worth as much as those above, and right answers never end with 0
    if (!toFraction)
        for (const std::string& more : wrongDecimals(answer, enough, {NumberChoices::Easy}))
            if (!more.ends_with("0")) add(more);
    for (int step = 1; !toFraction && static_cast<int>(all.size()) < count; ++step)
        add(valueOf(std::to_string(readInt(top) + step) + "/" + split(question.firstText, "/")[1]).text());
    all.erase(all.begin());
    return all;
}
