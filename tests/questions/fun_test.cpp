#include "every_round.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/fun/fun_rounds.h"

namespace {
using Questions = std::vector<SumQuestion>;

std::string boards(const std::vector<std::string>& signs) {
    Questions round;
    for (int i = 0; i < 20; ++i) addRaceSign(round, signs[i % signs.size()]);
    if (round.size() != 20) return "too few";
    for (size_t i = 0; i < round.size(); ++i) {
        auto& q = round[i];
        float a = q.first, b = q.second;
        float result = q.sign == "+" ? a + b : q.sign == "-" ? a - b : q.sign == "*" ? a * b : a / b;
        bool isTrue = i % 4 != 0 && i % 7 != 0;
        if (q.third != isTrue || (result == q.answer) != isTrue || q.answer < 1) return "board " + std::to_string(i);
    }
    return "";
}

std::string balloons(const std::string& signs) {
    Questions round;
    addBalloons(round, 2, 30, signs);
    bool canPlay = round.size() == 1 && round[0].fitting.size() > 1 && !round[0].unfitting.empty();
    return canPlay ? "" : "nothing to pop";
}

std::string squares(int endAt) {
    Questions round;
    addProductSquares(round, 10, endAt);
    auto fault = [&](const SumQuestion& q) {
        for (auto& number : split(q.shown, ","))
            if (readInt(number) < 2 || readInt(number) > endAt) return "out of range";
        return q.answer >= 1 && q.answer <= 4 ? "" : "hides nothing";
    };
    return round.size() == 10 ? faultsIn(round, fault, [](auto& q) { return q.shown + general(q.answer); }) : "too few";
}

std::string pictures(const std::string& difficulty) {
    Questions sums, equations;
    addShapeSums(sums, 10, difficulty);
    addShapeSystems(equations, 10, difficulty);
    if (sums.size() != 10 || equations.size() != 10)
        return std::to_string(sums.size()) + " and " + std::to_string(equations.size());
    for (auto& q : equations)
        if (q.answer != q.first || q.third < 1) return q.shown;
    auto text = [](auto& q) { return q.shown; };
    return faultsIn(
        sums, [](auto& q) { return q.third == 0 || q.third == 1 ? "" : "wrong"; }, text);
}

std::vector<WayToTest> everyFunRound() {
    std::vector<WayToTest> ways{{"mixedBoards", [] { return boards({"+", "-", "*", "÷"}); }}};
    int number = 0;
    for (std::string sign : {"+", "-", "*", "÷"}) {
        ways.push_back({"boards" + std::to_string(++number), [=] { return boards({sign}); }});
        ways.push_back({"balloons" + std::to_string(number), [=] { return balloons(sign); }});
    }
    for (std::string difficulty : {"1", "2", "12"})
        ways.push_back({"pictures" + difficulty, [=] { return pictures(difficulty); }});
    for (int endAt : {5, 10, 20}) ways.push_back({"squares" + std::to_string(endAt), [=] { return squares(endAt); }});
    return ways;
}
INSTANTIATE_TEST_SUITE_P(Fun, EveryRound, testing::ValuesIn(everyFunRound()), wayName);
}  // namespace

TEST(Balloons, UnknownSignsEnd) {
    Questions round;
    addBalloons(round, 2, 30, "");
    EXPECT_TRUE(round.empty());
}
