/*
 * Draws rounds of fraction questions and checks them with floating-point values worked out here,
 * apart from the generators' own answers. The checkers for rounds fill one, test its size and
 * return a text that is empty when nothing is wrong and otherwise tells the fault. everyFraction
 * pairs test names with calls of the checkers, and the EveryRound suite takes that list as its
 * parameters. The tests after the namespace look at easing a factor tree and at how choices are
 * spread over many draws.
 */
#include <cmath>

#include "every_round.h"
#include "platform/data/number.h"
#include "questions/forms/fraction.h"
#include "questions/fractions/conversions.h"
#include "questions/fractions/factor_trees.h"

namespace {
double worth(const Fraction& fraction) { return static_cast<double>(fraction.top) / fraction.bottom; }
// Takes both notations, so "1/2" and "0.5" both give 0.5 and a conversion's question can be
// compared with its answer.
double worth(const std::string& text) {
    return text.find('/') == text.npos ? readFloat(text) : worth(Fraction::read(text));
}
bool isNear(double a, double b) { return std::abs(a - b) < 1e-6; }

template <class Question, class Fault>
std::string tenWithout(const std::vector<Question>& round, Fault fault) {
    auto name = [](const Question& q) { return FractionForm::write(q); };
    return round.size() == 10 ? faultsIn(round, fault, name) : std::to_string(round.size()) + " questions";
}

std::string parts(bool findsPie) {
    std::vector<PartOfPie> round;
    addPartsOfPies(round, 10, findsPie);
    return tenWithout(round,
                      [](auto& q) { return worth(q.part) > 0 && worth(q.part) < 1 ? "" : "isn't part of a whole"; });
}

std::string pairs() {
    std::vector<FractionPair> round;
    addFractionPairs(round, 10);
    auto isWhole = [](const Fraction& each) { return each.top == each.bottom; };
    const auto easy = std::ranges::count_if(round, [&](auto& q) { return isWhole(q.left) || isWhole(q.right); });
    if (easy > 2) return std::to_string(easy) + " with a whole";
    return tenWithout(round, [&](const FractionPair& q) {
        if (q.left == q.right) return "is the same on both sides";
        // The whole round is searched for the mirrored pair, so 1/2 with 1/3 excludes 1/3 with
        // 1/2. Pairs with equal sides must be out by now, as each would be its own mirror.
        if (std::ranges::count(round, FractionPair{q.right, q.left}) > 0) return "comes turned round";
        const double a = worth(q.left), b = worth(q.right);
        return q.sign() == (isNear(a, b) ? "=" : a < b ? "<" : ">") ? "" : "wrong";
    });
}

std::string equalOnes(FractionNumbers numbers) {
    std::vector<EqualFractions> round;
    addEqualFractions(round, 10, numbers);
    std::set<std::string> pairs;
    // insert gives false in second when the text is already there. The key keeps the order, so
    // "1/2=2/4" and "2/4=1/2" count as different pairs.
    for (const EqualFractions& q : round)
        if (!pairs.insert(q.fractions[0].text() + "=" + q.fractions[1].text()).second) return "has a pair twice";
    return tenWithout(round, [](const EqualFractions& q) {
        for (const Fraction& each : q.fractions)
            if (!isNear(worth(each), worth(q.fractions[0]))) return "aren't equal";
        return q.blanks.size() + 1 == q.fractions.size() ? "" : "other blanks";
    });
}

std::string sums(const FractionSumSettings& s) {
    std::vector<FractionSum> round;
    addFractionSums(round, 10, s);
    // Comparing with earlier sums only meets every pair once and keeps a sum from matching itself.
    // Differences are left out, since another order changes their result.
    for (size_t i = 0; i < round.size(); ++i)
        for (size_t other = 0; s.sign == '+' && other < i; ++other)
            if (std::ranges::is_permutation(round[i].numbers, round[other].numbers))
                return round[i].text() + " comes turned round";
    return tenWithout(round, [&](const FractionSum& q) {
        double result = worth(q.numbers[0]);
        for (size_t i = 1; i < q.numbers.size(); ++i) result += (s.sign == '+' ? 1 : -1) * worth(q.numbers[i]);
        // A difference may be zero but not negative; the margin lets through a zero that rounding
        // has pushed slightly below.
        return isNear(result, worth(q.answer())) && result > -1e-6 ? "" : "wrong";
    });
}

std::string conversions(int startFrom, int endAt, int divisor, Conversion::Kind kind) {
    std::vector<Conversion> round;
    addConversions(round, 9, startFrom, endAt, divisor, kind);
    // The ranges from 1 to 9 used below hold just nine numbers, so nine questions are asked for,
    // not ten.
    if (round.size() != 9) return "too few";
    auto fault = [](const Conversion& q) { return isNear(worth(q.question()), worth(q.answer())) ? "" : "wrong"; };
    return faultsIn(round, fault, [](auto& q) { return q.question(); });
}

std::string simplifications(int endAt, bool isFirst) {
    std::vector<Conversion> round;
    addFractionsToReduce(round, 10, 2, endAt, isFirst);
    if (round.size() != 10 || (isFirst && round[0].question() != "4/6")) return "another round";
    auto fault = [](const Conversion& q) {
        // 4/6 with 2/3 passes; 4/6 with 4/6 has the right value but fails, as nothing was reduced.
        return q.question() != q.answer() && isNear(worth(q.question()), worth(q.answer())) ? "" : "wrong";
    };
    return faultsIn(round, fault, [](auto& q) { return q.question(); });
}

std::string choices() {
    auto faults = [](const std::vector<std::string>& wrong, const Fraction& answer, bool isProper) -> std::string {
        if (auto fault = faultsInChoices(wrong, answer.text(), 4); !fault.empty()) return answer.text() + ": " + fault;
        // A wrong choice must not be right in another form: beside 6/8, a choice of 3/4 is a
        // fault. For a part of a pie, choices worth 1 or more are faults too.
        for (const std::string& each : wrong)
            if (isNear(worth(each), worth(answer)) || (isProper && worth(each) >= 1)) return answer.text() + " " + each;
        return "";
    };
    std::string all;
    for (const Fraction& part : std::vector<Fraction>{{1, 2}, {3, 4}, {6, 8}, {9, 10}})
        all += faults(wrongAnswers(PartOfPie{part}, 4), part, true);
    for (const Fraction& answer : std::vector<Fraction>{{1, 2}, {6, 8}, {8, 3}, {17, 72}, {5, 5}})
        all += faults(wrongFractions(answer, 4), answer, false);
    for (const FractionSum& sum :
         std::vector<FractionSum>{{{{1, 2}, {1, 3}}}, {{{6, 6}, {6, 6}}, '-'}, {{{8, 9}, {1, 8}}}})
        all += faults(wrongAnswers(sum, 4), sum.answer(), false);
    return all;
}

std::string factorTrees(int level) {
    std::vector<FactorNode> round;
    addFactorTrees(round, 10, level);
    if (round.size() != 10) return "too few";
    auto fault = [&](const FactorNode& tree) {
        int rows = tree.depth;
        // Levels 1 and 2 demand exactly 2 and 3 rows; level 3 takes any tree with more than one
        // row, as a single row means a prime.
        return level < 3 ? rows == level + 1 ? "" : "another level" : rows > 1 ? "" : "is prime";
    };
    return faultsIn(round, fault, [](auto& tree) { return std::to_string(tree.number); });
}

std::vector<WayToTest> everyFraction() {
    std::vector<WayToTest> ways{
        {"tenths", [] { return conversions(1, 9, 10, Conversion::ToDecimal); }},
        {"manyTenths", [] { return conversions(10, 99, 10, Conversion::ToFraction); }},
        {"hundredths", [] { return conversions(1, 9, 100, Conversion::ToFraction); }},
        {"manyHundredths", [] { return conversions(10, 99, 100, Conversion::ToDecimal); }},
        {"simplifyFirst", [] { return simplifications(50, true); }},
        {"simplify", [] { return simplifications(100, false); }},
        {"choices", choices},
        {"readPies", [] { return parts(false); }},
        {"findPies", [] { return parts(true); }},
        {"pairs", pairs},
    };
    // level is captured by copy because the call runs after this loop has ended.
    for (int level : {1, 2, 3}) ways.push_back({"factors" + std::to_string(level), [=] { return factorTrees(level); }});
    // Counts on through all the loops, 3 × 2 × 3 × 2 = 36 settings, to keep the names distinct:
    // sums20 has numbers 1, '-', denominators 0 and isQuick true.
    int number = 0;
    for (int numbers = 0; numbers < 3; ++numbers) {
        ways.push_back({"equal" + std::to_string(numbers), [=] { return equalOnes(FractionNumbers(numbers)); }});
        for (char sign : {'+', '-'})
            for (int denominators = 0; denominators < 3; ++denominators)
                for (bool isQuick : {false, true})
                    ways.push_back(
                        {"sums" + std::to_string(++number), [=] {
                             return sums({sign, FractionNumbers(numbers), FractionDenominators(denominators), isQuick});
                         }});
    }
    return ways;
}
INSTANTIATE_TEST_SUITE_P(Fractions, EveryRound, testing::ValuesIn(everyFraction()), wayName);
}  // namespace

TEST(FactorTrees, BecomeEasierAfterMistakes) {
    std::vector<FactorNode> round;
    addFactorTrees(round, 3, 2);
    easeFactorTree(round, 1);
    EXPECT_EQ(round.size(), 3u);
    EXPECT_EQ(round[1].number, 4);
    easeFactorTree(round, 1);
    EXPECT_EQ(round[1].number, 4);
    // An index equal to the size is accepted and adds a question; at would throw if the round
    // still had three.
    easeFactorTree(round, 3);
    EXPECT_EQ(round.at(3).number, 6);
}

TEST(FractionChoices, ASumHasOthersOverTheSameDenominatorAndTheUsualSlip) {
    const FractionSum sum{{{3, 2}, {1, 2}}};
    int slips = 0;
    for (int again = 0; again < 50; ++again) {
        auto wrong = wrongAnswers(sum, 4);
        EXPECT_TRUE(std::any_of(wrong.begin(), wrong.end(), [](auto& one) { return one.ends_with("/2"); }));
        // 4/4 comes from adding tops and bottoms separately, 3 + 1 over 2 + 2. The draws are
        // random, so it only has to appear more than 10 times in all.
        slips += std::count(wrong.begin(), wrong.end(), "4/4");
    }
    EXPECT_GT(slips, 10);
}

TEST(FractionChoices, DontTellTheAnswerByItsSize) {
    for (const FractionSum& sum : {FractionSum{{{1, 2}, {1, 3}}}, FractionSum{{{3, 5}, {4, 5}}}}) {
        constexpr int rounds = 400;
        int places[4] = {};  // among the choices, from the smallest
        for (int i = 0; i < rounds; ++i) {
            auto all = wrongAnswers(sum, 4);
            // The number of wrong choices below the answer is its place: 0 when it is the
            // smallest, 3 when it is the largest.
            ++places[std::ranges::count_if(all, [&](auto& each) { return worth(each) < worth(sum.answer().text()); })];
        }
        // An even spread gives 400 / 4 = 100 for each place; chance may move a count between 50
        // and 150.
        for (int times : places) EXPECT_NEAR(times, rounds / 4, rounds / 8) << sum.text();
    }
}
