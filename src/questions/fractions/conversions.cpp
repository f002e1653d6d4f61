#include "questions/fractions/conversions.h"

#include <numeric>

#include "platform/data/decimal.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"
#include "questions/fractions/fraction.h"

namespace {
FractionQuestion question(const std::string& from, const std::string& to, const std::string& sign) {
    FractionQuestion question;
    question.firstText = from;
    question.answerText = to;
    question.sign = sign;
    return question;
}
}  // namespace

void addConversions(std::vector<FractionQuestion>& questions, int totalQuestion, int startFrom, int endAt, int divisor,
                    bool toFraction) {
    auto tops = numbersFrom(startFrom, endAt);
    std::erase_if(tops, [](int top) { return top % 10 == 0; });
    for (bool isAgain : {false, true}) {  // nine tenths don't fill a round of ten
        chance().shuffle(tops);
        for (int top : tops) {
            if (totalQuestion <= 0) return;
            std::string fraction = Fraction{top, divisor}.text(), decimal = (Decimal(top) / divisor).text();
            auto asked = toFraction ? question(decimal, fraction, "+") : question(fraction, decimal, "+");
            if (isAgain && questions.back().firstText != asked.firstText) {
                questions.push_back(asked);
                --totalQuestion;
            } else {
                totalQuestion -= addNew(questions, asked, &FractionQuestion::firstText);
            }
        }
    }
}

void addFractionsToReduce(std::vector<FractionQuestion>& questions, int totalQuestions, int startFrom, int endAt,
                          bool isFirstLevel) {
    std::vector<Fraction> all;
    for (int top = startFrom; top < endAt; ++top)
        for (int bottom = top + 1; bottom < endAt; ++bottom)
            if (int divisor = std::gcd(top, bottom); divisor >= 2 && divisor <= 10) all.push_back({top, bottom});
    chance().shuffle(all);
    if (isFirstLevel) all.insert(all.begin(), {{4, 6}, {8, 12}, {9, 6}});
    for (const Fraction& each : all) {
        if (totalQuestions <= 0) return;
        auto asked = question(each.text(), each.lowest().text(), "÷");
        asked.gcdValue = std::to_string(std::gcd(each.top, each.bottom));
        totalQuestions -= addNew(questions, asked, &FractionQuestion::firstText);
    }
}
