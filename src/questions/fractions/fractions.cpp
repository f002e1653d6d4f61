#include "questions/fractions/fractions.h"

#include <algorithm>
#include <numeric>

#include "platform/data/number.h"
#include "platform/data/random.h"
#include "questions/choices.h"
#include "questions/digits.h"
#include "questions/draw.h"
#include "questions/fractions/fraction.h"

namespace {
using Fractions = std::vector<Fraction>;

FractionQuestion question(const Fractions& shown, const std::string& answer) {
    FractionQuestion question;
    std::string* places[] = {&question.firstText, &question.secondText, &question.thirdText};
    for (size_t i = 0; i < shown.size(); ++i) *places[i] = shown[i].text();
    question.answerText = answer;
    return question;
}
const FractionQuestion none;

// Makes the questions of one call. A question without a first number can't be used.
class FractionMaker {
public:
    FractionMaker(int total, const FractionSettings& settings) : total(total), s(settings) {}

    FractionQuestion draw(int index) {
        if (has("Learning")) return learning();
        if (has("Compare")) return comparison();
        if (has("Missing")) return missing(countOf(index));
        return s.isTimeChallengeOrDuel ? quickSum(index < total * 60 / 100) : sum(countOf(index), isLike(index));
    }

private:
    bool has(const char* kind) const { return s.kind.find(kind) != std::string::npos; }

    int countOf(int index) const {
        if (s.numbers == FractionNumbers::TwoThenThree) return index < total / 2 ? 2 : 3;
        return s.numbers == FractionNumbers::Two ? 2 : 3;
    }

    bool isLike(int index) const {
        if (s.denominators == FractionDenominators::Mixed) return index % 2 == 0;
        return s.denominators == FractionDenominators::Like;
    }

    static FractionQuestion learning() {
        int top = chance().between(1, 9);
        return question({{top, chance().between(top + 1, 10)}}, "");
    }

    static FractionQuestion comparison() {
        auto fraction = [] {
            int top = chance().between(1, 10);
            return Fraction{top, chance().between(top, 10)};
        };
        Fraction a = fraction(), b = fraction();
        auto order = a.comparedTo(b);
        return question({a, b}, order < 0 ? "<" : order > 0 ? ">" : "=");
    }

    int topOf(int index, int count) const {
        if (has("Addition")) return chance().between(1, 9);
        if (count == 3) return chance().between(7 - 3 * index, 9 - 3 * index);
        return index == 0 ? chance().between(6, 9) : chance().between(1, 5);
    }

    FractionQuestion sum(int count, bool isLike) const {
        auto bottoms = numbersFrom(2, 9);
        chance().shuffle(bottoms);
        if (isLike) std::fill(bottoms.begin(), bottoms.end(), bottoms.front());
        Fractions shown;
        for (int i = 0; i < count; ++i) {
            if (!isLike && count == 3) bottoms[i] = 2 * chance().between(1, 4) + i / 2;
            shown.push_back({topOf(i, count), bottoms[i]});
            if (std::find(shown.begin(), shown.end() - 1, shown.back()) != shown.end() - 1) return none;
        }
        return answered(shown);
    }

    // With their common denominator. The factors to get there are digits.
    FractionQuestion answered(const Fractions& shown) const {
        int common = 1, top = 0;
        for (const Fraction& each : shown) common = std::lcm(common, each.bottom);
        for (const Fraction& each : shown) {
            int factor = common / each.bottom;
            if (factor > 9) return none;
            top += each.top * factor * (has("Addition") || &each == &shown.front() ? 1 : -1);
        }
        return top < 0 ? none : question(shown, Fraction{top, common}.text());
    }

    FractionQuestion quickSum(bool isLike) const {
        int a = chance().between(1, 10), c = chance().between(1, 10);
        if (isLike) {
            if (has("Subtraction") && a < c) std::swap(a, c);
            int bottom = chance().between(std::max(a, 2), 10);
            return answered({{a, bottom}, {c, bottom}});
        }
        int factor = chance().between(2, 4), other = chance().between(1, 6 - factor);
        return answered({{a, chance().oneIn(2) ? other : factor}, {c, factor * other}});
    }

    static FractionQuestion missing(int count) {
        int top = chance().between(1, 7), factor = chance().between(2, 10);
        Fraction first{top, chance().between(top + 1, 10)}, second = first.times(factor);
        FractionQuestion record;
        record.firstFactor = "*" + std::to_string(factor);
        std::vector<int> places{first.top, first.bottom, second.top, second.bottom}, blanks{chance().below(4)};
        if (count == 3) {
            auto divisors = innerDivisors(std::gcd(second.top, second.bottom));
            bool isDivided = chance().oneIn(2) && !divisors.empty();
            int change = isDivided ? chance().pick(divisors) : chance().between(2, 7);
            Fraction third = isDivided ? Fraction{second.top / change, second.bottom / change} : second.times(change);
            if (third == first) return none;
            record.secondFactor = (isDivided ? "/" : "*") + std::to_string(change);
            places.insert(places.end(), {third.top, third.bottom});
            blanks = {chance().between(2, 3), chance().between(4, 5)};
        }
        for (int blank : blanks)
            record.answerText +=
                (record.answerText.empty() ? "" : ",") + std::to_string(std::exchange(places[blank], -1));
        record.firstText = Fraction{places[0], places[1]}.text();
        record.secondText = Fraction{places[2], places[3]}.text();
        if (count == 3) record.thirdText = Fraction{places[4], places[5]}.text();
        return record;
    }

    const int total;
    const FractionSettings& s;
};

std::string signOfKind(const std::string& kind) {
    for (auto [name, sign] : {std::pair{"Compare", "=="}, {"Subtraction", "-"}, {"Learning", "L"}, {"Addition", "+"}})
        if (kind.find(name) != kind.npos) return sign;
    return "?";
}

// Two and two are over the same denominator, and a top comes again, too: else these alone would tell which one is
// right.
std::vector<std::string> fractionsBeside(const Fraction& answer, int total, bool isProper, bool isSum, int leastTop,
                                         const Fraction& slip) {
    auto shiftedTop = [](const Fraction& from) {
        return Fraction{from.top + (chance().oneIn(2) ? 1 : -1) * chance().between(1, 3), from.bottom};
    };
    auto candidate = [&](const Fractions& chosen) -> Fraction {
        const bool isOther = chosen.size() % 2 == 0, isAlone = chance().oneIn(3);  // or nothing could fit
        const int bottom = chosen.back().bottom, most = isProper ? 10 : answer.bottom * 3 / 2 + 1;
        if (isOther && isSum && chosen.size() == 2 && !isAlone) return slip;
        if (isOther) return {isAlone ? chance().between(1, 9) : answer.top, chance().between(most / 3 + 1, most)};
        if (isProper && (bottom == 2 || chance().oneIn(8))) return {chance().between(1, 9), chance().between(2, 10)};
        if (chosen.size() == 3 && !isAlone) return {chosen[1].top, bottom};
        return isAlone && isProper ? Fraction{chance().between(1, 9), bottom} : shiftedTop(chosen.back());
    };
    auto fits = [&](const Fraction& one, const Fractions& chosen) {
        auto isWorthAsMuch = [&](const Fraction& other) {
            constexpr int seen = 16;  // parts of a pie: what is closer looks the same
            int apart = std::abs(one.top * other.bottom - other.top * one.bottom);
            return isProper ? apart * seen < one.bottom * other.bottom : apart == 0;
        };
        return one.top >= leastTop && one.bottom > 0 && (!isProper || one.top < one.bottom) &&
               std::none_of(chosen.begin(), chosen.end(), isWorthAsMuch);
    };
    auto shifted = [&](int step) { return Fraction{answer.top + step, answer.bottom}; };
    std::vector<std::string> list;
    for (const Fraction& one : wrongChoices(answer, total, candidate, fits, shifted)) list.push_back(one.text());
    return list;
}
}  // namespace

Fraction workedApart(const FractionQuestion& sum) {
    Fraction result = Fraction::read(sum.firstText);
    const int way = sum.sign == "-" ? -1 : 1;
    for (const std::string& text : {sum.secondText, sum.thirdText}) {
        if (text.empty()) continue;
        const Fraction next = Fraction::read(text);
        result = {result.top + way * next.top, result.bottom + way * next.bottom};
    }
    return result;
}

void addFractions(std::vector<FractionQuestion>& questions, int totalQuestion, const FractionSettings& s) {
    FractionMaker maker(totalQuestion, s);
    const size_t before = questions.size();
    int withDenominator[11] = {};
    const int mostWithOne = std::max(2, (totalQuestion + 7) / 8);  // there are eight denominators
    bool isSum = s.kind == "Addition" || s.kind == "Subtraction";
    drawUntil(totalQuestion, 1000, [&] {
        FractionQuestion question = maker.draw(static_cast<int>(questions.size() - before));
        if (question.firstText.empty()) return false;
        int first = Fraction::read(question.firstText).bottom;
        bool isLike = isSum && !s.isTimeChallengeOrDuel && first == Fraction::read(question.secondText).bottom;
        if (isLike && withDenominator[first] >= mostWithOne) return false;
        question.sign = signOfKind(s.kind);
        question.kind = s.kind;
        auto isTurned = [&](const FractionQuestion& asked) {  // 2/5 + 1/5 after 1/5 + 2/5
            return asked.firstText == question.secondText && asked.secondText == question.firstText;
        };
        if (s.kind == "Addition" && std::ranges::any_of(questions, isTurned)) return false;
        if (!addNew(questions, question, &FractionQuestion::firstText, &FractionQuestion::secondText,
                    &FractionQuestion::kind))
            return false;
        if (isLike) ++withDenominator[first];
        return true;
    });
}

std::vector<std::string> wrongFractions(const std::string& rightAnswer, int totalOptionCount, const std::string& kind,
                                        const Fraction& slip) {
    auto isKind = [&](const char* part) { return kind.find(part) != kind.npos; };
    if (isKind("Compare")) {
        std::vector<std::string> signs{"<", "=", ">"};
        std::erase(signs, rightAnswer);
        return signs;
    }
    if (rightAnswer.find('/') == rightAnswer.npos) return wrongNumbers(readFloat(rightAnswer), totalOptionCount);
    const bool isDifference = isKind("Subtraction");  // only that can be 0
    return fractionsBeside(Fraction::read(rightAnswer), totalOptionCount, isKind("Learning"),
                           isKind("Addition") || isDifference, isDifference ? 0 : 1, slip);
}
