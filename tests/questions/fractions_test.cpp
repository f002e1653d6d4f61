#include <cmath>

#include "every_round.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/fractions/conversions.h"
#include "questions/fractions/factor_trees.h"
#include "questions/fractions/fraction.h"
#include "questions/fractions/fractions.h"

namespace {
using Questions = std::vector<FractionQuestion>;

double worth(const std::string& text) {
    auto parts = split(text, "/");
    return readFloat(parts[0]) / (parts.size() > 1 ? readFloat(parts[1]) : 1.0);
}
bool isNear(double a, double b) { return std::abs(a - b) < 1e-6; }

std::string name(const FractionQuestion& q) {
    return joined({q.firstText, q.secondText, q.thirdText, q.answerText}, " ");
}

std::string faultOf(const FractionQuestion& q) {
    double a = worth(q.firstText);
    if (q.kind == "Learning") return a > 0 && a < 1 ? "" : "isn't part of a whole";
    if (q.kind == "Missing") {
        auto answers = split(q.answerText, ",");
        std::vector<std::string> shown{q.firstText, q.secondText};
        if (!q.thirdText.empty()) shown.push_back(q.thirdText);
        size_t next = 0;
        for (std::string& text : shown)
            for (size_t at; (at = text.find("-1")) != text.npos;) text.replace(at, 2, answers.at(next++));
        if (next != answers.size() || next + 1 != shown.size()) return "other blanks";
        return isNear(worth(shown.front()), worth(shown[1])) && isNear(worth(shown[1]), worth(shown.back())) ? ""
                                                                                                             : "wrong";
    }
    double b = worth(q.secondText), c = q.thirdText.empty() ? 0 : worth(q.thirdText);
    if (q.kind == "Compare") return q.answerText == (isNear(a, b) ? "=" : a < b ? "<" : ">") ? "" : "wrong";
    double answer = q.kind == "Addition" ? a + b + c : a - b - c;
    return isNear(answer, worth(q.answerText)) && answer > -1e-6 ? "" : "wrong";
}

std::string faultsOf(const FractionSettings& s) {
    Questions round;
    addFractions(round, 10, s);
    auto inAnyOrder = [](FractionQuestion q) {  // 2/5 + 1/5 is 1/5 + 2/5
        if (q.kind == "Addition" && q.secondText < q.firstText) std::swap(q.firstText, q.secondText);
        return name(q);
    };
    return round.size() == 10 ? faultsIn(round, faultOf, inAnyOrder) : std::to_string(round.size()) + " questions";
}

std::string conversions(int startFrom, int endAt, int divisor, bool toFraction) {
    Questions round;
    addConversions(round, 10, startFrom, endAt, divisor, toFraction);
    if (round.size() != 10) return "too few";
    for (size_t i = 0; i < round.size(); ++i) {
        if (!isNear(worth(round[i].firstText), worth(round[i].answerText))) return name(round[i]);
        if (i > 0 && round[i].answerText == round[i - 1].answerText) return "twice in a row";
    }
    return "";
}

std::string simplifications(int endAt, bool isFirst) {
    Questions round;
    addFractionsToReduce(round, 10, 2, endAt, isFirst);
    if (round.size() != 10 || (isFirst && round[0].firstText != "4/6")) return "another round";
    auto fault = [](const FractionQuestion& q) {
        Fraction answer = Fraction::read(q.answerText);
        return answer == answer.lowest() && answer.times(readInt(q.gcdValue)).text() == q.firstText ? "" : "wrong";
    };
    return faultsIn(round, fault, name);
}

std::string choices(const std::string& kind) {
    for (std::string answer : {"1/2", "3/4", "6/8", "9/10", "8/3", "17/72", "0/6", "5/5"}) {
        auto wrong = wrongFractions(answer, 4, kind);
        if (auto fault = faultsInChoices(wrong, answer, 4); !fault.empty()) return answer + ": " + fault;
        for (const std::string& each : wrong)
            if (isNear(worth(each), worth(answer)) || (kind == "Learning" && worth(each) >= 1))
                return answer + " " + each;
    }
    return "";
}

std::string factorTrees(int level) {
    std::vector<FactorNode> round;
    addFactorTrees(round, 10, level);
    if (round.size() != 10) return "too few";
    auto fault = [&](const FactorNode& tree) {
        int rows = tree.depth;
        return level < 3 ? rows == level + 1 ? "" : "another level" : rows > 1 ? "" : "is prime";
    };
    return faultsIn(round, fault, [](auto& tree) { return std::to_string(tree.number); });
}

std::vector<WayToTest> everyFraction() {
    std::vector<WayToTest> ways{
        {"tenths", [] { return conversions(1, 9, 10, false); }},
        {"manyTenths", [] { return conversions(10, 99, 10, true); }},
        {"hundredths", [] { return conversions(1, 9, 100, true); }},
        {"manyHundredths", [] { return conversions(10, 99, 100, false); }},
        {"simplifyFirst", [] { return simplifications(50, true); }},
        {"simplify", [] { return simplifications(100, false); }},
        {"choices", [] { return choices("Addition") + choices("Learning"); }},
    };
    for (int level : {1, 2, 3}) ways.push_back({"factors" + std::to_string(level), [=] { return factorTrees(level); }});
    int number = 0;
    for (const char* kind : {"Learning", "Addition", "Subtraction", "Compare", "Missing"})
        for (int numbers = 0; numbers < 3; ++numbers)
            for (int denominators = 0; denominators < 3; ++denominators)
                for (bool isQuick : {false, true})
                    ways.push_back({kind + std::to_string(++number), [=] {
                                        return faultsOf({kind, FractionNumbers(numbers),
                                                         FractionDenominators(denominators), isQuick});
                                    }});
    return ways;
}
INSTANTIATE_TEST_SUITE_P(Fractions, EveryRound, testing::ValuesIn(everyFraction()), wayName);
}  // namespace

TEST(FractionChoices, ComparisonsHaveThreeSigns) {
    EXPECT_EQ(wrongFractions("=", 4, "Compare"), (std::vector<std::string>{"<", ">"}));
}

TEST(FactorTrees, BecomeEasierAfterMistakes) {
    std::vector<FactorNode> round;
    addFactorTrees(round, 3, 2);
    easeFactorTree(round, 1);
    EXPECT_EQ(round.size(), 3u);
    EXPECT_EQ(round[1].number, 4);
    easeFactorTree(round, 1);
    EXPECT_EQ(round[1].number, 4);
    easeFactorTree(round, 3);
    EXPECT_EQ(round.at(3).number, 6);
}

TEST(FractionChoices, ASumHasOthersOverTheSameDenominatorAndTheUsualSlip) {
    FractionQuestion sum;
    sum.firstText = "3/2", sum.secondText = "1/2", sum.sign = "+";
    int slips = 0;
    for (int again = 0; again < 50; ++again) {
        auto wrong = wrongFractions("4/2", 4, "Addition", workedApart(sum));
        EXPECT_TRUE(std::any_of(wrong.begin(), wrong.end(), [](auto& one) { return one.ends_with("/2"); }));
        slips += std::count(wrong.begin(), wrong.end(), "4/4");
    }
    EXPECT_GT(slips, 25);
}
