/*
 * Makes rounds of decimal sums and products and sets of wrong choices, and describes their faults
 * as text that is empty when there are none. everyDecimal wraps the combinations of settings in
 * named rows, which EveryRound plays with many seeds. The text from name is the key by which
 * faultsIn finds questions that come twice.
 */
#include "questions/sums/decimals.h"

#include "every_round.h"
#include "questions/choices.h"
#include "questions/digits.h"

namespace {
using Questions = std::vector<Sum>;

std::string name(const Sum& q) {  // 1.2 + 5.7 is 5.7 + 1.2
    return std::max(q.first, q.second).text() + q.sign + std::min(q.first, q.second).text();
}

std::string sums(const DecimalSettings& s) {
    Questions round;
    addDecimalSums(round, 30, s);
    if (round.size() != 30) return "too few";
    // True when the part behind the point is smaller in the first number, as in 5.2 - 1.7, where
    // 0.2 < 0.7 and the ones must lend.
    auto lends = [](const Sum& q) { return q.first - q.first.cut(0) < q.second - q.second.cut(0); };
    // Both sides are equal in the two bad cases: a carry-free round with such a question and an
    // ordinary round without one.
    if (s.sign == '-' && std::ranges::any_of(round, lends) == s.isCarryFree) return "the ones lend never or always";
    auto fault = [&](const Sum& q) {
        if (s.sign == '+' && q.answer().places() != s.places) return "has another shape";
        if (q.answer().isWhole() || q.answer() < 0) return "is whole or negative";
        // Scales both numbers to whole ones for the digit checks: with two places 1.25 becomes
        // 125.
        const int one = powerOfTen(s.places);
        const long long a = (q.first * one).whole(), b = (q.second * one).whole();
        return s.isCarryFree && (s.sign == '+' ? carries(a, b) : borrows(a, b)) ? "carries" : "";
    };
    return faultsIn(round, fault, name);
}

std::string products(int type) {
    Questions round;
    addDecimalProducts(round, 30, type);
    if (round.size() != 30) return "too few";
    auto fault = [&](const Sum& q) {
        // Only type 1 has a shape to keep: 2.5 * 4 passes, 2.5 * 0.4 doesn't. The other types are
        // checked for count and repeats.
        return type == 1 && (q.first.isWhole() || !q.second.isWhole()) ? "has another shape" : "";
    };
    return faultsIn(round, fault, name);
}

std::string choices(const NumberChoices& settings) {
    for (std::string answer : {"0.1", "0.5", "2.50", "9.99", "14.0", "5.66", "0.04", "98.9802", "989.802", "3.005"})
        for (int total : {2, 4, 6}) {
            auto wrong = wrongDecimals(answer, total, settings);
            if (auto fault = faultsInChoices(wrong, answer, total); !fault.empty()) return answer + ": " + fault;
            // Length from the point to the end stands for the number of places: 3 for 2.50 but 2
            // for 2.5, which would stand out beside it.
            for (const std::string& each : wrong)
                if (each.size() - each.find('.') != answer.size() - answer.find('.')) return answer + " beside " + each;
        }
    return "";
}

std::vector<WayToTest> everyDecimal() {
    std::vector<WayToTest> ways;
    // The rows run after these loops have ended, so their lambdas copy the settings instead of
    // referring to them.
    for (int places : {1, 2, 3}) {
        for (char sign : {'+', '-'})
            for (bool isCarryFree : {false, true})
                ways.push_back(
                    {(sign == '+' ? "plus" : "minus") + std::to_string(places) + (isCarryFree ? "Easy" : ""), [=] {
                         return sums({sign, places, isCarryFree});
                     }});
        ways.push_back({"times" + std::to_string(places), [=] { return products(places); }});
    }
    ways.push_back({"choices", [] { return choices({}); }});
    ways.push_back({"easyChoices", [] { return choices({.level = NumberChoices::Easy}); }});
    ways.push_back({"hardChoices", [] { return choices({.level = NumberChoices::Hard}); }});
    return ways;
}
}  // namespace

INSTANTIATE_TEST_SUITE_P(Decimals, EveryRound, testing::ValuesIn(everyDecimal()), wayName);

TEST(Decimals, ProductsKeepAllPlaces) {
    // 2.5 * 4 keeps its one place as 10.0; 1.5 * 0.25 has one place and two, which makes three.
    EXPECT_EQ(productWithAllPlaces(*Decimal::read("2.5"), 4), "10.0");
    EXPECT_EQ(productWithAllPlaces(*Decimal::read("1.5"), *Decimal::read("0.25")), "0.375");
}
