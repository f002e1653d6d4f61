/*
 * Checks the rules of graph rounds without a screen: how high bars and points may be, how a pie is
 * shared out, and which slice may be coloured when. Rounds are drawn at random, so most checks
 * repeat them many times and test limits instead of exact values. A pie is worked through by
 * choosing a share and then colouring allowed slices until that share is finished, which frees the
 * choice again.
 */
#include "games/graphs/graph_rounds.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <numeric>
#include <set>

#include "platform/data/random.h"

namespace {
int sumOf(const std::vector<int>& numbers) { return std::accumulate(numbers.begin(), numbers.end(), 0); }
}  // namespace

TEST(GraphRounds, BarsDifferButForEveryThirdLevel) {
    EXPECT_EQ(barHeights(1, true), (std::vector{1, 2, 3}));
    // These make sure that equal bars and a bar of 7 do turn up within 99 levels; without them, a
    // maker that never gave either would pass.
    bool hadTwins = false, hadHighOne = false;
    for (int level = 1; level < 100; ++level) {
        auto heights = barHeights(level, false);
        ASSERT_TRUE(heights.size() >= 3 && heights.size() <= 5);
        // A set drops duplicates, so {2, 2, 3} shrinks from three to two.
        bool hasTwins = std::set(heights.begin(), heights.end()).size() < heights.size();
        int highest = std::ranges::max(heights);
        hadTwins |= hasTwins;
        hadHighOne |= highest == 7;
        EXPECT_LE(sumOf(heights), 15);
        if (level % 3 != 0) EXPECT_TRUE(!hasTwins && highest <= 5) << level;
    }
    EXPECT_TRUE(hadTwins && hadHighOne);
}

TEST(GraphRounds, NoPointIsThereThreeTimes) {
    for (int round = 0; round < 50; ++round) {
        auto points = pointHeights();
        ASSERT_TRUE(points.size() >= 3 && points.size() <= 5);
        for (int height : points) {
            EXPECT_TRUE(height >= 1 && height <= 6);
            EXPECT_LE(std::count(points.begin(), points.end(), height), 2);
        }
    }
}

TEST(PieRound, AColourThatWasBegunIsFinishedFirst) {
    // Four slices in a ring, 0 to 3: share 0 takes three of them, share 1 takes one.
    PieRound pie({3, 1});
    EXPECT_FALSE(pie.mayColour(0)) << "no colour is chosen";
    EXPECT_TRUE(pie.choose(1));
    EXPECT_TRUE(pie.choose(0)) << "nothing is coloured yet";
    pie.colour(1);
    EXPECT_FALSE(pie.choose(1));
    EXPECT_FALSE(pie.mayColour(1)) << "it has its colour";
    EXPECT_FALSE(pie.mayColour(3)) << "it lies apart";
    pie.colour(0);
    EXPECT_TRUE(pie.mayColour(3)) << "the last slice lies beside the first one";
    pie.colour(3);
    // Slices 1, 0 and 3 make up the three of share 0, so it is finished and nothing is chosen.
    // Only slice 2 is left for share 1.
    EXPECT_EQ(pie.chosen(), -1);
    EXPECT_FALSE(pie.choose(0));
    EXPECT_TRUE(pie.choose(1));
    EXPECT_EQ(pie.nextSlice(), 2);
}

TEST(PieRound, WhateverIsAllowedCanBeFinished) {
    for (int round = 0; round < 200; ++round) {
        auto shares = pieShares();
        ASSERT_TRUE(shares.size() >= 2 && shares.size() <= 4 && sumOf(shares) <= 10 && std::ranges::min(shares) >= 1);
        PieRound pie(shares);
        std::vector<int> order(shares.size());
        std::iota(order.begin(), order.end(), 0);
        // Shares come in random order and slices are picked at random from the allowed ones, so
        // that no path may end with a share unfinished and no slice left for it.
        chance().shuffle(order);
        for (int share : order) {
            ASSERT_TRUE(pie.choose(share));
            while (!pie.isFinished(share)) {
                std::vector<int> allowed;
                for (int slice = 0; slice < sumOf(shares); ++slice)
                    if (pie.mayColour(slice)) allowed.push_back(slice);
                ASSERT_FALSE(allowed.empty());
                pie.colour(chance().pick(allowed));
            }
        }
        // A slice without colour is -1, and none may remain once every share is finished.
        EXPECT_EQ(std::ranges::count(pie.slices(), -1), 0);
    }
}
