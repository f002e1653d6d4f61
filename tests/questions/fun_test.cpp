/*
 * Checks the rounds of the fun games: race boards, balloons, product squares and picture sums.
 * Each checker draws its questions and returns an empty text or the first fault it meets, and
 * everyFunRound lists the calls with their names for the EveryRound suite.
 */
#include "every_round.h"
#include "questions/digits.h"
#include "questions/fun/fun_rounds.h"

namespace {
std::string boards(const std::vector<char>& signs) {
    std::vector<RaceSum> round;
    for (int i = 0; i < 20; ++i) addRaceSum(round, signs[i % signs.size()]);
    if (round.size() != 20) return "too few";
    // A sum with equal numbers, such as 3 + 3, is its own mirror and would find itself, so it is
    // passed over.
    for (const RaceSum& q : round)
        if (q.first != q.second && std::ranges::count(round, RaceSum{q.second, q.first, q.result, q.sign}) > 0)
            return "comes turned round";
    // Boards at multiples of 4 or 7 must be false, the others true: in twenty, 0, 4, 7, 8, 12, 14
    // and 16 are false. False results must be at least 1 as well.
    for (size_t i = 0; i < round.size(); ++i)
        if (round[i].isTrue() != (i % 4 != 0 && i % 7 != 0) || round[i].result < 1) return "board " + std::to_string(i);
    return "";
}

std::string balloons(const std::string& signs) {
    const BalloonNumber drawn = drawBalloonNumber(2, 30, signs);
    return drawn.fitting.size() > 1 && !drawn.unfitting.empty() ? "" : "nothing to pop";
}

std::string squares(int endAt) {
    std::vector<ProductSquare> round;
    addProductSquares(round, 10, endAt);
    auto fault = [&](const ProductSquare& q) {
        const auto [least, most] = std::ranges::minmax(q.numbers);
        return least < 2 || most > endAt ? "out of range" : q.hidden < 1 || q.hidden > 4 ? "hides nothing" : "";
    };
    return round.size() == 10
               ? faultsIn(round, fault,
                          [](auto& q) { return testing::PrintToString(q.numbers) + std::to_string(q.hidden); })
               : "too few";
}

std::string pictures(bool isHard) {
    std::vector<ShapeSum> sums;
    std::vector<ShapeSystem> systems;
    addShapeSums(sums, 10, isHard ? 19 : 9, !isHard);
    addShapeSystems(systems, 10, isHard ? 51 : 1, isHard ? 100 : 50);
    if (sums.size() != 10 || systems.size() != 10)
        return std::to_string(sums.size()) + " and " + std::to_string(systems.size());
    // No question is faulted here, so beyond the two sizes the outcome rests on what faultsIn
    // finds by itself from the names.
    return faultsIn(
        sums, [](auto&) { return ""; },
        [](const ShapeSum& q) {
            auto side = [](const ShapeSide& side) { return side.shown(std::to_string(side.worth), "×"); };
            return side(q.left) + q.sign + side(q.right);
        });
}

std::vector<WayToTest> everyFunRound() {
    std::vector<WayToTest> ways{{"mixedBoards", [] { return boards({'+', '-', '*', '/'}); }}};
    int number = 0;
    for (char sign : {'+', '-', '*', '/'})
        ways.push_back({"boards" + std::to_string(++number), [=] { return boards({sign}); }});
    // Texts rather than characters, because "÷" takes more than one byte in UTF-8.
    for (std::string sign : {"+", "-", "*", "÷"})
        ways.push_back({"balloons" + std::to_string(++number), [=] { return balloons(sign); }});
    for (bool isHard : {false, true})
        ways.push_back({isHard ? "hardPictures" : "pictures", [=] { return pictures(isHard); }});
    for (int endAt : {5, 10, 20}) ways.push_back({"squares" + std::to_string(endAt), [=] { return squares(endAt); }});
    return ways;
}
INSTANTIATE_TEST_SUITE_P(Fun, EveryRound, testing::ValuesIn(everyFunRound()), wayName);
}  // namespace

TEST(Balloons, UnknownSignsEnd) { EXPECT_TRUE(drawBalloonNumber(2, 30, "").fitting.empty()); }
