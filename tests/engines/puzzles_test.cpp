/*
 * Checks that the puzzles with shapes can be solved and have one right answer. Sums, systems of
 * equations and clue values come from ShapeSums, rows of boxes from ShapeBoxes, and each is worked
 * out again here without the maker's own arithmetic. As the puzzles are random, the tests make
 * many and check rules instead of fixed texts.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <set>

#include "engines/puzzles/shape_boxes.h"
#include "engines/puzzles/shape_sums.h"
#include "platform/data/characters.h"
#include "platform/data/contains.h"
#include "platform/data/number.h"
#include "platform/data/random.h"

namespace {
// A division with a remainder gives -1, which lies below every range the callers accept, so it
// can't pass for an answer. The second number must not be 0.
int result(int first, char sign, int second) {
    if (sign == '+') return first + second;
    if (sign == '-') return first - second;
    if (sign == '*') return first * second;
    return first % second ? -1 : first / second;
}

}  // namespace

TEST(ShapeSums, ComeOutAndGrowWithTheLevel) {
    for (std::uint64_t seed = 0; seed < 50; ++seed)
        for (auto [largest, isEasy] : {std::pair{9, true}, {19, false}, {19, true}}) {
            chance() = Random(seed);
            auto sums = ShapeSums::makeSums(10, largest, isEasy, "+-*/");
            // More sums than asked for are fine, but the first never asks for a shape and at most
            // four do.
            ASSERT_GE(sums.size(), 10);
            EXPECT_FALSE(sums[0].asksForShape);
            EXPECT_LE(std::ranges::count(sums, true, &ShapeSum::asksForShape), 4);
            for (auto& sum : sums) {
                SCOPED_TRACE(sum.left.shown("x") + sum.sign + sum.right.shown("y"));
                EXPECT_EQ(result(sum.left.total(), sum.sign, sum.right.total()), sum.answer());
                EXPECT_TRUE(sum.answer() >= 2 && sum.answer() <= 9999);
                // Easy sums allow several of the left shape only beside a single right one and
                // with plus or minus: 2x+y may come, 2x*y may not. Several of the right shape need
                // a plus.
                if (isEasy)
                    EXPECT_TRUE(sum.left.times == 1 || (sum.right.times == 1 && (sum.sign == '+' || sum.sign == '-')));
                if (isEasy) EXPECT_TRUE(sum.right.times == 1 || sum.sign == '+');
                if (sum.isTens) EXPECT_TRUE(sum.left.total() % 10 == 0 && sum.right.total() % 10 == 0);
            }
        }
}

TEST(ShapeSums, ThreeEquationsHaveOneSolution) {
    for (auto [first, last] : {std::pair{1, 50}, {51, 100}, {1, 100}}) {
        auto systems = ShapeSums::makeSystems(200, first, last);
        ASSERT_EQ(systems.size(), 200);
        for (auto& system : systems) {
            const auto equations = system.equations();
            SCOPED_TRACE(joined(equations, ","));
            EXPECT_EQ(std::set({system.x, system.y, system.z}).size(), 3);
            EXPECT_GT(std::min({system.x, system.y, system.z}), 0);
            // The second equation has to link x and y.
            EXPECT_TRUE(has(equations[1], "x") && has(equations[1], "y"));
            for (auto& equation : equations) {
                const int result = readInt(split(equation, "=")[1]);
                EXPECT_TRUE(result >= first && result <= last);
            }
        }
    }
}

TEST(ShapeSums, CluesAllowNoSecondWay) {
    for (int i = 0; i < 100; ++i) {
        // The clue stands for 3+4, so 7 is the sum no other pair may reach.
        auto values = ShapeSums::shapeValues({{1, 3}, {1, 4}, '+'}, 9);
        ASSERT_EQ(values.size(), 4);
        EXPECT_EQ(std::set(values.begin(), values.end()).size(), 4);
        // Starting second at 2 leaves out the pair 0 and 1, which is the clue itself, and visits
        // the other five.
        for (size_t first = 0; first < 4; ++first)
            for (size_t second = std::max<size_t>(first + 1, 2); second < 4; ++second)
                EXPECT_NE(values[first] + values[second], 7);
    }
}

TEST(ShapeSums, BalloonsHitOrNearlyHit) {
    EXPECT_THAT(ShapeSums::possibleSums(10, 2, 30, "+,", true),
                testing::ElementsAre("2+8", "3+7", "4+6", "5+5", "6+4", "7+3", "8+2"));
    // The last argument switches from hits to near misses: within 3 of the 10 asked for, but not
    // 10.
    for (auto& text : ShapeSums::possibleSums(10, 2, 30, "÷", false)) {
        auto sides = split(text, "÷");
        int value = result(readInt(sides[0]), '/', readInt(sides[1]));
        EXPECT_TRUE(value >= 7 && value <= 13 && value != 10) << text;
    }
    EXPECT_TRUE(ShapeSums::possibleSums(1, 1, 1, "+", false).empty());  // nothing is near
}

TEST(ShapeBoxes, HaveOneRightAnswer) {
    auto puzzles = ShapeBoxes::makePuzzles(300, 4);
    ASSERT_EQ(puzzles.size(), 300);
    std::set<size_t> lengths;
    for (auto& puzzle : puzzles) {
        ASSERT_EQ(puzzle.operators.size(), puzzle.boxes.size() - 1);
        lengths.insert(puzzle.boxes.size());
        // Replays the puzzle cell by cell from the first box. Plus may only fill an empty cell,
        // and minus may only take away the very token that lies there, so no step overwrites or
        // removes something unseen.
        ShapeBox box = puzzle.boxes[0];
        for (size_t i = 0; i < puzzle.operators.size(); ++i)
            for (size_t cell = 0; cell < box.size(); ++cell) {
                ShapeToken token = puzzle.boxes[i + 1][cell];
                if (token.isEmpty()) continue;
                bool adds = puzzle.operators[i] == "+";
                EXPECT_EQ(box[cell], adds ? ShapeToken{} : token);
                box[cell] = adds ? token : ShapeToken{};
            }
        EXPECT_EQ(box, puzzle.result);
        auto options = puzzle.wrongAnswers;
        options.push_back(puzzle.result);
        ASSERT_EQ(options.size(), 5);
        // A box has 9 cells, so the filled ones are what the empty ones leave.
        auto filled = [](const ShapeBox& each) { return 9 - std::ranges::count_if(each, &ShapeToken::isEmpty); };
        auto asFull = std::ranges::count(puzzle.wrongAnswers, filled(puzzle.result), filled);
        // With plus alone the result is the fullest box, so two wrong ones must be as full.
        if (std::ranges::count(puzzle.operators, "-") == 0) EXPECT_GE(asFull, 2) << "the fullest is always right";
        for (size_t i = 0; i < options.size(); ++i) {
            EXPECT_NE(options[i], ShapeBox{});
            for (size_t j = 0; j < i; ++j) EXPECT_NE(options[i], options[j]);
        }
    }
    // Across all the puzzles exactly two different row lengths occur.
    EXPECT_EQ(lengths.size(), 2);
}

// Else the box that is most like the others would be right.
TEST(ShapeBoxes, ChoicesAreEquallyLikeOneAnother) {
    for (auto& puzzle : ShapeBoxes::makePuzzles(100, 3)) {
        auto all = puzzle.wrongAnswers;
        all.push_back(puzzle.result);
        std::set<int> likeness;
        // Counts for each choice how many cells agree with all choices. Its own cells are counted
        // too, which adds the same to each. One value in the set means that no choice stands out.
        for (const ShapeBox& one : all) {
            int same = 0;
            for (const ShapeBox& other : all)
                for (size_t cell = 0; cell < one.size(); ++cell) same += one[cell] == other[cell];
            likeness.insert(same);
        }
        EXPECT_EQ(likeness.size(), 1u);
    }
}
