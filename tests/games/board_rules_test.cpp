// What lies on the boards of the games that need no round of questions, and what is right there.
#include <gtest/gtest.h>

#include <map>
#include <numeric>
#include <set>

#include "games/additup/number_sums.h"
#include "games/bingo/bingo_board.h"
#include "games/maketen/ten_grid.h"
#include "games/tiles/tile_table.h"

// A target is a sum of two or more of the numbers, not above most and not the last one again. The
// final two cases show what gives way when there is no choice: 7 is repeated, and a lone 5 is its
// own target.
TEST(AddItUp, ATargetCanBeMadeFromWhatIsLeft) {
    struct Case {
        std::vector<int> numbers;
        int most, last;
        std::set<int> targets;
    };
    for (const Case& each : {Case{{9, 9, 9}, 30, 0, {18, 27}}, Case{{9, 9, 9}, 20, 0, {18}},
                             Case{{9, 9, 9}, 30, 18, {27}}, Case{{3, 4}, 30, 7, {7}}, Case{{5}, 30, 0, {5}}}) {
        std::set<int> drawn;
        // Drawn often enough for each possible target to turn up, as the sets are compared as a
        // whole.
        for (int i = 0; i < 60; ++i) drawn.insert(drawTarget(each.numbers, each.most, each.last));
        EXPECT_EQ(drawn, each.targets);
    }
}

// An earlier number wins over a shorter way: in 9, 5, 4, 6, 1 the 9 finds its 1 at the end,
// although 4 and 6 stand closer together. Without the 1 it is 4 and 6.
TEST(AddItUp, FindsTheFirstNumbersThatMakeASum) {
    using Places = std::vector<size_t>;
    EXPECT_EQ(findSum({9, 5, 4, 6, 1}, 10), (Places{0, 4}));
    EXPECT_EQ(findSum({9, 5, 4, 6}, 10), (Places{2, 3}));
    EXPECT_EQ(findSum({9, 5}, 10), Places{});
    // Zero and less have no sum, and the empty answer is the same as for one that can't be made.
    EXPECT_EQ(findSum({9, 5}, 0), Places{});
    EXPECT_EQ(findSum({9, 5}, -3), Places{});
}

TEST(Bingo, BoardsHoldTheNumbersThatWereChosen) {
    struct Case {
        bool small, large;
        int least, most, leastSmall, mostSmall;  // numbers, and how many are sums of one digit each
    };
    // From 2 to 18 there are 17 numbers, so a small board holds them all and 8 larger ones. A
    // large one starts at 11 and can have 8 of them at most, 11 to 18. A mixed one has exactly 12.
    for (const Case& each :
         {Case{true, false, 2, 30, 17, 17}, {false, true, 11, 150, 0, 8}, {true, true, 2, 150, 12, 12}}) {
        BingoBoard board;
        board.deal(each.small, each.large);
        std::set<int> numbers(board.numbers.begin(), board.numbers.end());
        EXPECT_EQ(numbers.size(), 25u);
        EXPECT_GE(*numbers.begin(), each.least);
        EXPECT_LE(*numbers.rbegin(), each.most);
        // 18 is 9 + 9, the largest sum of one digit each; the set is sorted, so this counts what
        // is not above it.
        auto small = std::distance(numbers.begin(), numbers.upper_bound(18));
        EXPECT_TRUE(small >= each.leastSmall && small <= each.mostSmall) << small;
    }
}

TEST(Bingo, SumsHaveNumbersOfTheRightLength) {
    struct Case {
        int target;
        bool isMedium;
        std::set<int> lengths;  // 11: one and one digit, 21: two and one
    };
    auto digits = [](int number) { return number > 9 ? 2 : 1; };
    // The ends matter most here: 19 is too much for two single digits, and 199 for two numbers
    // below 100, as 99 + 99 is 198. Both must give no sum at all.
    for (const Case& each :
         {Case{2, false, {11}}, Case{18, false, {11}}, Case{19, false, {}}, Case{10, true, {11}}, Case{15, true, {21}},
          Case{60, true, {21, 22}}, Case{150, true, {22}}, Case{199, true, {}}}) {
        std::set<int> lengths;
        for (int i = 0; i < 60; ++i)
            if (auto sum = drawBingoSum(each.target, each.isMedium)) {
                EXPECT_EQ(sum->first + sum->second, each.target);
                // 52 + 8 gives 2 * 10 + 1 = 21. As 12 is in none of the sets, the longer number
                // has to stand first.
                lengths.insert(digits(sum->first) * 10 + digits(sum->second));
            }
        EXPECT_EQ(lengths, each.lengths) << each.target;
    }
}

TEST(Bingo, EveryRoundEndsWithALineAndNotBeforeTheTenthSum) {
    for (int round = 0; round < 300; ++round) {
        BingoBoard board;
        // Goes through small, large and both in turn; the two are never false together.
        board.deal(round % 3 != 1, round % 3 != 0);
        while (board.winningLine().empty()) {
            int square = board.askNext();
            ASSERT_GE(square, 0);
            // The neighbour is a wrong square, and after the last one it is the first. It must be
            // refused before the right one is starred, and that one must not count twice.
            EXPECT_FALSE(board.star((square + 1) % BingoBoard::squares));
            ASSERT_TRUE(board.star(square));
            ASSERT_FALSE(board.star(square));
        }
        EXPECT_GE(board.right, 10);
        for (int square : board.winningLine()) EXPECT_TRUE(board.starred[square]);
    }
}

TEST(ClearIt, TilesLieOnThoseBelowThem) {
    TileTable table;
    table.deal(tileShapes()[0]);
    ASSERT_EQ(table.tiles.size(), 72u);
    std::map<size_t, int> covered;  // how many tiles have so many on them
    for (const auto& tile : table.tiles)
        if (!tile.isTop) ++covered[tile.above.size()];
    // These are 8 + 6 + 8 + 18 = 40 covered tiles, so 32 of the 72 lie on top.
    EXPECT_EQ(covered, (std::map<size_t, int>{{1, 8}, {2, 6}, {3, 8}, {4, 18}}));
    for (const TileShape& shape : tileShapes()) {
        table.deal(shape);
        std::map<int, int> count;
        for (const auto& tile : table.tiles) ++count[tile.value];
        EXPECT_EQ(count.size(), 8u);
        // Tiles leave by threes, so any other count would leave some that can't be cleared.
        for (auto [value, times] : count) EXPECT_EQ(times % 3, 0) << value;
        for (size_t i = 0; i < table.tiles.size(); ++i)
            EXPECT_TRUE(table.tiles[i].isTop || !table.isFree(static_cast<int>(i)));
    }
}

namespace {
struct SmallTable : TileTable {  // seven tiles and more in a row, nothing on top
    explicit SmallTable(std::vector<int> values) {
        // Nothing but the value is given, so no tile lies on another and each can be taken at
        // once.
        for (int value : values) tiles.push_back({.value = value});
    }
    // The tray holds places in tiles, not values, so they are looked up here.
    std::vector<int> trayValues() const {
        std::vector<int> values;
        for (int tile : tray) values.push_back(tiles[tile].value);
        return values;
    }
};
}  // namespace

TEST(ClearIt, TheTrayKeepsLikeBesideLikeAndThreeLeave) {
    SmallTable table({3, 5, 3, 8, 3, 5, 5});
    for (int tile : {0, 1, 2, 3}) EXPECT_TRUE(table.take(tile));
    EXPECT_FALSE(table.take(0));
    EXPECT_EQ(table.trayValues(), (std::vector{3, 3, 5, 8}));
    EXPECT_TRUE(table.match().empty());
    EXPECT_EQ(table.hint(), 4);  // the last 3, before two more 5s
    // The tile taken last comes back, which is the 8, although the tray is sorted by value and not
    // by time.
    EXPECT_EQ(table.putBack(), 3);
    table.take(4);
    auto three = table.match();
    EXPECT_EQ(three, (std::vector{0, 2, 4}));
    // Between match and remove the three are still in the tray, but putBack passes over them: 4
    // and 2 were taken later than 1 and stay.
    EXPECT_EQ(table.putBack(), 1);  // what leaves doesn't come back
    EXPECT_EQ(table.putBack(), -1);
    table.remove(three);
    EXPECT_TRUE(table.tray.empty());
}

// The hint needn't win every time, but nine times in ten, compared in whole numbers.
TEST(ClearIt, WhoFollowsTheHandWins) {
    int won = 0, played = 0;
    for (int round = 0; round < 20; ++round)
        for (const TileShape& shape : tileShapes()) {
            TileTable table;
            table.deal(shape);
            while (!table.isStuck() && !table.isCleared() && table.take(table.hint())) table.remove(table.match());
            won += table.isCleared();
            ++played;
        }
    EXPECT_GE(won * 10, played * 9) << won << " of " << played;
}

TEST(ClearIt, AFullTrayIsTheEndUnlessThreeLeaveIt) {
    // Seven places hold three pairs and one 5. The second 5 doesn't fit any more, though it would
    // lead to three.
    SmallTable stuck({2, 2, 3, 3, 4, 4, 5, 5, 5});
    for (int tile = 0; tile < 7; ++tile) stuck.take(tile);
    EXPECT_TRUE(stuck.match().empty());
    EXPECT_TRUE(stuck.isStuck());
    EXPECT_FALSE(stuck.take(7));
    // Here the seventh tile is the third 2, so the tray is full but not stuck. The pairs of 3 and
    // 4 that remain are completed by tiles 7 and 8.
    SmallTable saved({2, 2, 3, 3, 4, 4, 2, 3, 4});
    for (int tile = 0; tile < 7; ++tile) saved.take(tile);
    auto three = saved.match();
    EXPECT_EQ(three.size(), 3u);
    EXPECT_FALSE(saved.isStuck());
    saved.remove(three);
    for (int tile : {7, 8}) {
        saved.take(tile);
        saved.remove(saved.match());
    }
    EXPECT_TRUE(saved.isCleared());
}

TEST(MakeTen, LevelsGrow) {
    struct Case {
        int level, least, most, lines;
    };
    // The levels stand on both sides of each change: 1 and 2, 10 and 11, 11 and 12, 20 and 21.
    // Least and most are the ends of what 500 draws bring, so both have to turn up.
    for (const Case& each : {Case{1, 10, 10, 5}, Case{2, 10, 20, 10}, Case{10, 10, 20, 10}, Case{11, 10, 30, 10},
                             Case{12, 20, 30, 10}, Case{20, 20, 30, 10}, Case{21, 10, 30, 10}}) {
        std::set<int> targets;
        for (int i = 0; i < 500; ++i) targets.insert(drawLevel(each.level).target);
        EXPECT_EQ(*targets.begin(), each.least) << each.level;
        EXPECT_EQ(*targets.rbegin(), each.most) << each.level;
        EXPECT_EQ(drawLevel(each.level).lines, each.lines);
    }
}

TEST(MakeTen, EveryGridCanBeSolved) {
    for (int round = 0; round < 200; ++round) {
        TenGrid grid;
        // Levels 1 to 25, each eight times.
        grid.plant(drawLevel(round % 25 + 1));
        ASSERT_GE(static_cast<int>(grid.planted.size()), grid.level.lines);
        for (int number : grid.numbers) {
            EXPECT_GE(number, 1);
            // No cell may be worth the target by itself, as a line needs at least two.
            EXPECT_LT(number, grid.level.target);
        }
        // Goes over a copy, since connect changes the grid meanwhile.
        for (const auto& line : std::vector(grid.planted)) {
            // Asked from the far end, the same line comes back in the same order.
            EXPECT_EQ(TenGrid::between(line.back(), line.front()), line);
            EXPECT_TRUE(grid.connect(line));
            EXPECT_FALSE(grid.connect(line));  // once
        }
        EXPECT_EQ(grid.unfound(), nullptr);
    }
}

TEST(MakeTen, LinesAreStraightAndOverTwoOrThree) {
    // Five cells to a row: 6, 11 and 16 stand below each other, 0, 6 and 12 on a slant. From 0 to
    // 7 is one down and two across, which is no straight line.
    EXPECT_EQ(TenGrid::between(6, 16), (TenGrid::Line{6, 11, 16}));
    EXPECT_EQ(TenGrid::between(12, 0), (TenGrid::Line{0, 6, 12}));
    EXPECT_TRUE(TenGrid::between(0, 7).empty());
    TenGrid grid;
    grid.plant({10, 5});
    grid.numbers.assign(TenGrid::cells, 2);
    EXPECT_TRUE(TenGrid::between(0, 4).empty()) << "five make ten, but no line can be drawn so long";
    grid.numbers[0] = 8;
    EXPECT_FALSE(grid.connect({0}));
    // 8 + 2 makes the ten that was planted as target.
    EXPECT_TRUE(grid.connect({0, 1}));
}
