// The puzzles on squared paper: every one can be solved, and whatever solves it is right.
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "games/grids/cross_puzzle.h"
#include "games/grids/square_puzzles.h"
#include "platform/data/number.h"
#include "platform/data/random.h"

namespace {
const std::vector<std::string> allSigns{"+", "-", "×", "÷"};

// The result of one equation, or -1 if there is no whole one: 7 ÷ 2, 7 ÷ 0 and an unknown sign all
// give -1. So does 3 - 4, which is no trouble as long as the expected number isn't negative.
int made(int a, const std::string& sign, int b) {
    if (sign == "÷") return b != 0 && a % b == 0 ? a / b : -1;
    return sign == "+" ? a + b : sign == "-" ? a - b : sign == "×" ? a * b : -1;
}

// Empty when all lines come out right as they stand.
std::string Strike(const Puzzle& puzzle) {
    // A line is a list of cell indices in one of two shapes: four cells where three numbers add up
    // to the fourth, or five as in 3 + 4 = 7 with the sign = at index 3. The first line that fails
    // is returned as text, so a failed test shows it.
    for (const auto& line : puzzle.lines) {
        std::string text;
        for (int cell : line) text += puzzle.cells.at(size_t(cell)).text + " ";
        auto at = [&](size_t i) { return puzzle.cells.at(size_t(line[i])).text; };
        // A text that is no whole number counts as -1000, so it shows up as a wrong line rather
        // than as an empty optional.
        auto number = [&](size_t i) { return wholeNumber(at(i)).value_or(-1000); };
        bool isSum = line.size() == 4;
        if (isSum ? number(0) + number(1) + number(2) != number(3)
                  : at(3) != "=" || made(number(0), at(1), number(2)) != number(4))
            return text;
    }
    return "";
}

// Counts the blanks that nextBlank hands out until it returns a negative index. Marking each as
// solved is what moves it on. The puzzle is a copy, so the caller's stays unsolved. A count below
// the number of blanks means that some would not be asked.
int solvedInTurn(Puzzle puzzle, Asking asking) {
    int solved = 0;
    for (int next = -1; (next = nextBlank(puzzle, next, asking)) >= 0; ++solved)
        puzzle.cells[size_t(next)].isSolved = true;
    return solved;
}

// Builds a puzzle of a single row, with each text in the column of its index. Blanks are given by
// index too: 0 and 2 in 3 + 4 = 7 leave the 3 and the 4 open.
Puzzle lineOf(const std::vector<std::string>& texts, std::set<int> blanks) {
    Puzzle puzzle;
    puzzle.largest = 99;
    puzzle.lines.emplace_back();
    for (const auto& text : texts) puzzle.lines[0].push_back(puzzle.add(0, int(puzzle.cells.size()), text));
    for (int blank : blanks) puzzle.cells[size_t(blank)].isBlank = true;
    return puzzle;
}
}  // namespace

TEST(CrossPuzzle, AllEquationsAreRightAndHaveBlanks) {
    std::map<int, int> longest;
    for (int seed = 1; seed <= 400; ++seed) {
        SCOPED_TRACE(seed);
        // Puzzles draw from this shared generator. Seeding it each time makes a failure repeatable
        // from the seed in the trace alone.
        chance() = Random(seed);
        // The seed spreads the wishes: 5 to 15 equations, with signs asked for even seeds. Two in
        // every five seeds are then limited to a single sign, ÷ or +.
        CrossWish wish{5 + seed % 11, allSigns, seed % 2 == 0};
        if (seed % 5 == 0) wish.signs = {"÷"};
        if (seed % 5 == 1) wish.signs = {"+"};
        Puzzle puzzle = crossPuzzle(wish);
        ASSERT_EQ(Strike(puzzle), "");
        EXPECT_LE(std::ssize(puzzle.lines), wish.equations);
        longest[wish.equations] = std::max(longest[wish.equations], int(puzzle.lines.size()));
        // With all signs at hand at most one equation may be missing. With a single sign the grid
        // may end shorter, so no least length is asked then.
        if (wish.signs.size() > 1) EXPECT_GE(std::ssize(puzzle.lines), wish.equations - 1);
        EXPECT_GE(puzzle.blanks().size(), 4u);
        EXPECT_EQ(solvedInTurn(puzzle, {}), std::ssize(puzzle.blanks()));
        // Every line must have something to find. The sign = is always given, and the other sign
        // may be blank only if the wish asks for signs.
        for (const auto& line : puzzle.lines) {
            auto blanks = std::ranges::count_if(line, [&](int cell) { return puzzle.cells[size_t(cell)].isBlank; });
            EXPECT_GT(blanks, 0);
            EXPECT_FALSE(puzzle.cells[size_t(line[3])].isBlank) << "the sign =";
            EXPECT_TRUE(wish.asksSigns || !puzzle.cells[size_t(line[1])].isBlank);
        }
    }
    // A shorter grid is allowed now and then, but the full length must have been reached at least
    // once for these sizes.
    EXPECT_EQ(longest[5], 5);
    EXPECT_EQ(longest[10], 10);
    EXPECT_EQ(longest[15], 15);
}

TEST(CrossPuzzle, AnEquationIsCompletedAroundWhatIsThere) {
    struct Case {
        const char* sign;
        // 0 stands for a place that is still open; the other numbers are fixed.
        std::vector<int> given;
        std::set<std::vector<int>> wanted;  // none: there is no such equation
    };
    // Numbers end at 99, so 24 allows 48 ÷ 2, 72 ÷ 3 and 96 ÷ 4 but not 120 ÷ 5, and 50 + 60 has
    // no result. Dividing by 1 isn't wanted either. With nothing open the equation is only
    // checked: 3, 4, 7 comes back as it is, 3, 4, 8 comes back empty.
    const Case cases[] = {
        {"÷", {0, 0, 24}, {{48, 2, 24}, {72, 3, 24}, {96, 4, 24}}},
        {"÷", {0, 0, 17}, {}},
        {"÷", {7, 2, 0}, {}},
        {"×", {0, 0, 7}, {{1, 7, 7}, {7, 1, 7}}},
        {"×", {60, 0, 0}, {}},
        {"+", {50, 60, 0}, {}},
        {"-", {0, 97, 2}, {{99, 97, 2}}},
        {"+", {3, 4, 8}, {}},
        {"+", {3, 4, 7}, {{3, 4, 7}}},
    };
    for (const Case& each : cases)
        for (int seed = 1; seed <= 20; ++seed) {
            chance() = Random(seed);
            auto sum = completed(each.sign, each.given);
            // Where several equations fit, chance may pick any of them, so twenty seeds are tried
            // and each result must be in the set.
            EXPECT_TRUE(each.wanted.empty() ? sum.empty() : each.wanted.contains(sum)) << each.sign << each.given[0];
        }
}

TEST(BoxPuzzle, FiveBlanksFollowFromEachOther) {
    for (int seed = 1; seed <= 300; ++seed) {
        SCOPED_TRACE(seed);
        chance() = Random(seed);
        // Levels 1 to 40, each met several times in 300 seeds.
        int level = seed % 40 + 1;
        Puzzle puzzle = boxPuzzle(level);
        ASSERT_EQ(Strike(puzzle), "");
        EXPECT_EQ(puzzle.blanks().size(), 5u);
        EXPECT_TRUE(isStepByStep(puzzle));
        std::set<std::string> numbers;
        for (const PuzzleCell& cell : puzzle.cells) {
            EXPECT_LE(readInt(cell.text), 99);
            if (cell.isBox) numbers.insert(cell.text);
            if (cell.isBox && level <= 5) EXPECT_LE(readInt(cell.text), 5);
        }
        // The set drops repeated numbers, so 9 means nine different ones. Up to level 5 that can't
        // be asked, since the numbers there end at 5.
        if (level > 5 && level <= 30) EXPECT_EQ(numbers.size(), 9u);
    }
}

TEST(DigitPuzzle, FourDigitsAndThreeSigns) {
    for (int seed = 1; seed <= 300; ++seed) {
        chance() = Random(seed);
        int largest = seed % 2 == 0 ? 5 : 9;
        Puzzle puzzle = digitPuzzle(largest);
        ASSERT_EQ(Strike(puzzle), "") << seed;
        std::set<std::string> signs, digits;
        for (const auto& line : puzzle.lines) signs.insert(puzzle.cells[size_t(line[1])].text);
        for (int blank : puzzle.blanks()) digits.insert(puzzle.cells[size_t(blank)].text);
        EXPECT_GE(signs.size(), 3u);
        EXPECT_EQ(digits.size(), 4u);
        // The set is ordered as text, which for single digits is also the order of the numbers, so
        // its ends are the smallest and the largest digit.
        EXPECT_TRUE(readInt(*digits.begin()) >= 2 && readInt(*digits.rbegin()) <= largest);
    }
}

TEST(Puzzle, WhateverSolvesItIsRight) {
    struct Case {
        std::vector<std::string> line;
        std::set<int> blanks;
        int cell;
        std::string answer;
        bool isRight;
    };
    // An answer is right if the remaining blanks can still make the line true. With 3 and 4 open
    // in 3 + 4 = 7, 5 is right because the other becomes 2, but 8 leaves nothing to add. With only
    // the 3 open, 5 is wrong. A + in 2 × 3 = 6 is right if the 3 may become 4. Dividing by 0, a
    // sign in place of a number and a leading zero as in 05 are refused.
    const Case cases[] = {
        {{"3", "+", "4", "=", "7"}, {0, 2}, 0, "5", true},     {{"3", "+", "4", "=", "7"}, {0, 2}, 0, "8", false},
        {{"3", "+", "4", "=", "7"}, {0}, 0, "5", false},       {{"2", "×", "2", "=", "4"}, {1}, 1, "+", true},
        {{"2", "×", "2", "=", "4"}, {1}, 1, "÷", false},       {{"2", "×", "3", "=", "6"}, {1, 2}, 1, "+", true},
        {{"3", "+", "4", "=", "7"}, {0, 2}, 0, "+", false},    {{"6", "÷", "2", "=", "3"}, {0, 2}, 2, "0", false},
        {{"12", "+", "4", "=", "16"}, {0, 2}, 0, "05", false},
    };
    for (const Case& each : cases) {
        Puzzle puzzle = lineOf(each.line, each.blanks);
        // accept may change the other blanks to fit the answer. After a refusal the puzzle must
        // still come out, so the line is checked in both cases.
        bool isRight = accept(puzzle, each.cell, each.answer);
        EXPECT_EQ(isRight, each.isRight) << each.answer;
        EXPECT_EQ(Strike(puzzle), "") << "the others follow";
    }
}

// Any guess that is called right leaves a puzzle that comes out, and a puzzle is never stuck.
TEST(Puzzle, GuessersReachTheEnd) {
    for (int seed = 1; seed <= 120; ++seed) {
        SCOPED_TRACE(seed);
        chance() = Random(seed);
        // A third of the seeds give digit puzzles, a third crossings that ask for signs too, and a
        // third crossings with numbers only.
        Puzzle puzzle = seed % 3 == 0 ? digitPuzzle(9) : crossPuzzle({5 + seed % 11, allSigns, seed % 3 == 1});
        for (int blank = -1; (blank = nextBlank(puzzle, blank, {})) >= 0;) {
            PuzzleCell& cell = puzzle.cells[size_t(blank)];
            bool isSign = std::ranges::find(allSigns, cell.text) != allSigns.end();
            std::string guess = isSign ? chance().pick(allSigns) : std::to_string(chance().between(1, 9));
            // After a refused guess the cell's present text must be accepted. That text may differ
            // from the first one, as earlier guesses can have changed it; this is what shows that
            // the puzzle can't get stuck.
            if (!accept(puzzle, blank, guess)) ASSERT_TRUE(accept(puzzle, blank, cell.text));
            cell.isSolved = true;
            ASSERT_EQ(Strike(puzzle), "");
        }
    }
}

TEST(Puzzle, BlanksAreAskedInAGoodOrder) {
    Puzzle square = squarePuzzle({2, 3, 4, 5}, {"×", "×", "×", "×"});
    std::vector<int> boxes;
    // Boxes are kept in the order of their cells, so box 0 to 3 hold 2, 3, 4 and 5: 2 and 3 above,
    // 4 and 5 below.
    for (size_t i = 0; i < square.cells.size(); ++i)
        if (square.cells[i].isBox) boxes.push_back(int(i));
    // Joins the texts in the order in which they are asked: 342 means first 3, then 4, then 2.
    auto order = [&](Puzzle puzzle, Asking asking) {
        std::string all;
        for (int next = -1; (next = nextBlank(puzzle, next, asking)) >= 0;) {
            puzzle.cells[size_t(next)].isSolved = true;
            all += puzzle.cells[size_t(next)].text;
        }
        return all;
    };
    auto blank = [&](std::vector<int> which) {
        Puzzle puzzle = square;
        for (int box : which) puzzle.cells[size_t(boxes[size_t(box)])].isBlank = true;
        return puzzle;
    };
    EXPECT_EQ(order(blank({1, 2, 3}), {.known = 1}), "345");
    // With 5 given, 3 follows from 3 × 5 and 4 from 4 × 5. The 2 shares no line with the 5 and
    // must wait for one of them.
    EXPECT_EQ(order(blank({0, 1, 2}), {.known = 1}), "342") << "the one opposite comes when it can be known";
    Puzzle cross = lineOf({"72", "÷", "12", "=", "6"}, {2, 4});
    EXPECT_EQ(order(cross, {.known = 4}), "126") << "any, if nothing can be known";
    // A second line goes down from the 6: 6 + 3 = 9. Now the 6 can be known from it, and then the
    // 12 from 72 ÷ 12 = 6, so the order turns round.
    cross.lines.push_back({4, cross.add(1, 4, "+"), cross.add(2, 4, "3"), cross.add(3, 4, "="), cross.add(4, 4, "9")});
    EXPECT_EQ(order(cross, {.known = 4}), "612");
    EXPECT_EQ(order(blank({0, 1, 2, 3}), {.isNear = true}), "2354") << "around the square";
    Puzzle slipped = blank({0, 1, 2, 3});
    // A wrong number standing in the cell marks it as a slip, so the 3 moves from second place to
    // the last.
    slipped.cells[size_t(boxes[1])].given = "9";
    EXPECT_EQ(order(slipped, {}), "2453") << "slips wait until the others are done";
}
