/*
 * Draws rounds of algebra questions and looks for faults in them. Each kind has a function that
 * fills a round, checks its size and hands it to faultsIn with two helpers: one tells what is
 * wrong with a question, the other names it. An empty text means that nothing is wrong, and other
 * text says what is. everyEquation lists these functions with their settings, and the suite at the
 * end runs each entry as a test of its own.
 */
#include "every_round.h"
#include "questions/algebra/choices.h"
#include "questions/algebra/equations.h"
#include "questions/algebra/signs.h"
#include "questions/digits.h"

namespace {
std::string name(const Sum& q) {  // 5 + (−3) is (−3) + 5
    // A difference keeps its order, since 5 − 3 and 3 − 5 are two questions.
    const bool turns = q.sign != '-' && q.first > q.second;
    return (turns ? q.second : q.first).text() + q.sign + (turns ? q.first : q.second).text();
}

std::string negatives(char sign, bool isEasy) {
    std::vector<Sum> round;
    addNegatives(round, 5, sign, isEasy);
    // The second call adds to the same round, so both together must give 5 + 15 = 20 questions.
    addNegatives(round, 15, sign, isEasy);
    if (round.size() != 20) return "too few";
    auto fault = [&](const Sum& q) {
        int negative = (q.first < 0) + (q.second < 0);
        // An easy question has exactly one negative number, a harder one may have two.
        if (negative == 0 || (isEasy && negative == 2)) return "other signs";
        return q.first == 0 || q.second == 0 ? "has a zero" : "";
    };
    return faultsIn(round, fault, name);
}

std::string signsToFind(int endAt, SignDigits digits) {
    std::vector<MissingSigns> round;
    addMissingSigns(round, 15, endAt, digits);
    if (round.size() != 15) return "too few";
    auto fault = [](const MissingSigns& q) { return q.between() < 0 || q.result() < 0 ? "is negative" : ""; };
    return faultsIn(round, fault, [](const MissingSigns& q) {
        // Each number takes the sign before it, so both ways of writing the sum give the set {-5,
        // 8, 9}.
        const auto [a, b, c] = q.numbers;  // 8 + 9 - 5 is 9 - 5 + 8
        return testing::PrintToString(std::set{a, resultOf(0, q.signs[0], b), resultOf(0, q.signs[1], c)});
    });
}

template <class Question, class Answer>
bool isGuessed(const std::vector<Question>& round, Answer answer) {  // one answer comes more than three times
    // The answer may be a member pointer or a lambda: std::invoke and the projection of count take
    // both. This counts anew for each question, which is fine for rounds this short.
    return std::ranges::any_of(
        round, [&](const Question& q) { return std::ranges::count(round, std::invoke(answer, q), answer) > 3; });
}

std::string findX(const EquationSettings& s, size_t atLeast) {
    std::vector<FindX> round;
    addFindX(round, 10, s);
    // The caller says how many questions there must be, as some settings have fewer than ten to
    // offer.
    if (round.size() < atLeast) return "only " + std::to_string(round.size());
    if (isGuessed(round, &FindX::x)) return "one x too often";
    auto fault = [](const FindX& q) {
        // An x of 0 or 1 would be found without working. From 2 on, putting x into the equation
        // must give its result.
        return q.x < 2 ? "too easy" : resultOf(q.x, q.sign, q.other) == q.result ? "" : "wrong";
    };
    return faultsIn(round, fault, [](auto& q) { return std::to_string(q.x) + q.sign + std::to_string(q.other); });
}

std::string balanced(const EquationSettings& s) {
    std::vector<Balance> round;
    addBalanced(round, 10, s);
    if (round.size() != 10) return "only " + std::to_string(round.size());
    // Weights and missing numbers are counted apart, because a round may vary in one and still
    // repeat the other.
    if (isGuessed(round, [](const Balance& q) { return q.left.weight(); })) return "one weight too often";
    if (isGuessed(round, &Balance::missing)) return "one answer too often";
    auto fault = [](const Balance& q) {
        // 3 + 4 = 4 + 3 is solved by looking, without finding the weight of a side.
        if (q.left.first == q.right.second && q.left.second == q.right.first) return "is turned round";
        return q.left.weight() == q.right.weight() ? "" : "isn't balanced";
    };
    return faultsIn(round, fault, [](auto& q) { return q.left.text() + "=" + q.right.text(); });
}

std::string simplified() {
    for (std::string answer : {"5x+3y", "x+y", "x", "-2x", "12", "3x^2-7"})
        if (auto fault = faultsInChoices(wrongExpressions(answer, 4), answer, 4); !fault.empty())
            return answer + ": " + fault;
    // A choice of four characters would stand out beside 13y, so none may be longer than three.
    for (const std::string& each : wrongExpressions("13y", 4))
        if (each.size() > 3) return "13y beside " + each;
    return "";
}

std::vector<WayToTest> everyEquation() {
    using enum SideDigits;
    using Signs = SignDigits;
    std::vector<WayToTest> ways{
        {"simplified", simplified},
        {"signs1", [] { return signsToFind(9, Signs::_1Dx1Dx1D); }},
        {"signs2", [] { return signsToFind(20, Signs::_2Dx1Dx1D); }},
        {"signs3", [] { return signsToFind(30, Signs::_2Dx2Dx1D); }},
        {"signs4", [] { return signsToFind(99, Signs::Any); }},
    };
    int number = 0;
    // The running number keeps the names apart, as googletest wants each parameter name in a suite
    // to be unique.
    auto add = [&](const std::string& kind, auto faults) { ways.push_back({kind + std::to_string(++number), faults}); };
    // These lambdas run long after the loops are over, so they copy the settings instead of
    // referring to them.
    for (char sign : {'+', '-', '*'})
        for (bool isEasy : {false, true}) add("negative", [=] { return negatives(sign, isEasy); });
    for (char sign : {'+', '-', '*', '/'}) {
        // Just 2×2, 2×3, 2×4, 3×2, 3×3 and 4×2 have both factors above 1 and a product below 10.
        size_t smallProducts = sign == '*' ? 6 : 10;  // there are no more below 10
        add("findX", [=] { return findX({sign, 2, 9, _1Dx1D}, smallProducts); });
        add("findX", [=] { return findX({sign, 2, 20, _2Dx1D}, 10); });
        add("findX", [=] { return findX({sign, 10, 20, _2Dx2D}, 10); });
        add("findX", [=] { return findX({sign, 2, 50, Any}, 10); });
    }
    for (const EquationSettings& s : std::vector<EquationSettings>{{'+', 2, 9, _1Dx1D},
                                                                   {'+', 11, 99, _2Dx2D},
                                                                   {'+', 100, 999, _3Dx3D},
                                                                   {'-', 2, 9, _1Dx1D},
                                                                   {'-', 11, 99, _2Dx2D},
                                                                   {'-', 100, 999, _3Dx3D},
                                                                   {'*', 2, 20, _2Dx1D},
                                                                   {'*', 11, 20, _2Dx2D},
                                                                   {'/', 2, 99, _2Dx1D},
                                                                   {'/', 2, 99, _2Dx2D},
                                                                   {'?', 2, 20, _2Dx1D},
                                                                   {'?', 2, 100, _2Dx2D}})
        add("balanced", [=] { return balanced(s); });
    return ways;
}
INSTANTIATE_TEST_SUITE_P(Equations, EveryRound, testing::ValuesIn(everyEquation()), wayName);
}  // namespace
