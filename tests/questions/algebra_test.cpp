#include "every_round.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/algebra/choices.h"
#include "questions/algebra/equations.h"
#include "questions/algebra/signs.h"

namespace {
// "12+5-3", from left to right.
int valueOf(const std::string& text) {
    int value = 0, number = 0;
    char32_t sign = '+';
    for (char32_t next : decoded(text + "+")) {
        if (next >= '0' && next <= '9') {
            number = number * 10 + static_cast<int>(next - '0');
            continue;
        }
        if (sign == U'÷' && (number == 0 || value % number != 0)) return -999;
        value = sign == '+'   ? value + number
                : sign == '-' ? value - number
                : sign == '*' ? value * number
                              : value / number;
        number = 0;
        sign = next;
    }
    return value;
}

std::string sidesDiffer(const std::string& equation) {
    auto sides = split(equation, "=");
    return sides.size() == 2 && valueOf(sides[0]) == valueOf(sides[1]) ? "" : "isn't balanced";
}

std::string name(const SumQuestion& q) {
    return general(q.first) + " " + q.sign + " " + general(q.second) + " = " + general(q.answer);
}

std::string faultOf(const SumQuestion& q) {
    float a = q.first, b = q.second;
    float answer = q.sign == "+" ? a + b : q.sign == "-" ? a - b : q.sign == "*" ? a * b : a / b;
    return answer == q.answer ? "" : "wrong";
}

std::string negatives(const std::string& sign, bool isEasy) {
    std::vector<SumQuestion> round;
    addNegatives(round, 5, sign, isEasy);
    addNegatives(round, 15, sign, isEasy);
    if (round.size() != 20) return "too few";
    auto fault = [&](const SumQuestion& q) {
        int negative = (q.first < 0) + (q.second < 0);
        if (negative == 0 || (isEasy && negative == 2)) return std::string("other signs");
        return q.first * q.second == 0 ? "has a zero" : faultOf(q);
    };
    return faultsIn(round, fault, name);
}

std::string signsToFind(int endAt, SignDigits digits) {
    std::vector<EquationQuestion> round;
    addMissingSigns(round, 15, endAt, digits);
    if (round.size() != 15) return "too few";
    auto fault = [](const EquationQuestion& q) -> std::string {
        if (replaced(q.secondText, ",", "") != q.firstText) return "has other parts";
        return readInt(q.answerText) < 0 ? "is negative" : sidesDiffer(q.firstText);
    };
    return faultsIn(round, fault, [](auto& q) { return q.firstText; });
}

std::string findX(const EquationSettings& s, size_t atLeast) {
    std::vector<EquationQuestion> texts;
    addFindX(texts, 10, s);
    std::vector<SumQuestion> round;
    for (auto& q : texts)
        round.push_back(equation(readInt(q.firstText), q.sign, readInt(q.secondText), readInt(q.answerText)));
    if (round.size() < atLeast) return "only " + std::to_string(round.size());
    auto fault = [](const SumQuestion& q) { return q.first < 2 ? "too easy" : faultOf(q); };
    return faultsIn(round, fault, name);
}

std::string balanced(const EquationSettings& s) {
    std::vector<EquationQuestion> round;
    addBalanced(round, 10, s);
    if (round.size() != 10) return "only " + std::to_string(round.size());
    auto fault = [](const EquationQuestion& q) -> std::string {
        std::string solved = replaced(q.equation, "_", q.answerText);
        if (solved != q.firstText + "=" + q.secondText) return "has another answer";
        return sidesDiffer(solved);
    };
    return faultsIn(round, fault, [](auto& q) { return q.firstText + "=" + q.secondText; });
}

std::string simplified() {
    for (std::string answer : {"5x+3y", "x+y", "x", "-2x", "12", "3x^2-7"})
        if (auto fault = faultsInChoices(wrongExpressions(answer, 4), answer, 4); !fault.empty())
            return answer + ": " + fault;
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
        {"signs4", [] { return signsToFind(99, Signs::_All); }},
    };
    int number = 0;
    auto add = [&](const std::string& kind, auto faults) { ways.push_back({kind + std::to_string(++number), faults}); };
    for (std::string sign : {"+", "-", "*"})
        for (bool isEasy : {false, true}) add("negative", [=] { return negatives(sign, isEasy); });
    for (std::string sign : {"+", "-", "*", "/"}) {
        size_t smallProducts = sign == "*" ? 6 : 10;  // there are no more below 10
        add("findX", [=] { return findX({sign, 2, 9, _1Dx1D}, smallProducts); });
        add("findX", [=] { return findX({sign, 2, 20, _2Dx1D}, 10); });
        add("findX", [=] { return findX({sign, 10, 20, _2Dx2D}, 10); });
        add("findX", [=] { return findX({sign, 2, 50, _All}, 10); });
    }
    for (const EquationSettings& s : std::vector<EquationSettings>{{"+", 2, 9, _1Dx1D},
                                                                   {"+", 11, 99, _2Dx2D},
                                                                   {"+", 100, 999, _3Dx3D},
                                                                   {"-", 2, 9, _1Dx1D},
                                                                   {"-", 11, 99, _2Dx2D},
                                                                   {"-", 100, 999, _3Dx3D},
                                                                   {"*", 2, 20, _2Dx1D},
                                                                   {"*", 11, 20, _2Dx2D},
                                                                   {"÷", 2, 99, _2Dx1D},
                                                                   {"÷", 2, 99, _2Dx2D},
                                                                   {"", 2, 20, _2Dx1D},
                                                                   {"", 2, 100, _2Dx2D}})
        add("balanced", [=] { return balanced(s); });
    return ways;
}
INSTANTIATE_TEST_SUITE_P(Equations, EveryRound, testing::ValuesIn(everyEquation()), wayName);
}  // namespace
