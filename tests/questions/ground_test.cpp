// What all questions stand on: draws, choices, digits.
#include <gmock/gmock.h>

#include "every_round.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"

using testing::ElementsAre;

TEST(Draws, EndWhenNothingFits) {
    EXPECT_EQ(drawUntil(3, 100, [] { return false; }), 0);
    int calls = 0;
    // Every second call succeeds, so three successes take six calls, and drawing must stop right
    // at the third.
    EXPECT_EQ(drawUntil(3, 100, [&] { return ++calls % 2 == 0; }), 3);
    EXPECT_EQ(calls, 6);
}

TEST(Draws, MissingChoicesAreTheNearestFreeValues) {
    auto small = [](int value, const auto&) { return value > 0 && value != 6; };
    auto near = [](int step) { return 4 + step; };
    // The total of 5 includes the answer 4, which leaves four wrong choices. The draw only ever
    // gives 8, so the rest come from steps around 4: 5, 3, then 6, which small refuses, then 2.
    EXPECT_THAT(wrongChoices(
                    4, 5, [](auto&) { return 8; }, small, near),
                ElementsAre(8, 5, 3, 2));
    EXPECT_THAT(wrongChoices(
                    4, 1, [](auto&) { return 8; }, small, near),
                ElementsAre());
}

TEST(Digits, AreComparedColumnByColumn) {
    EXPECT_THAT(digitsOf(305), ElementsAre(3, 0, 5));
    EXPECT_THAT(digitsOf(305, true), ElementsAre(5, 0, 3));
    EXPECT_THAT(digitsOf(0), ElementsAre(0));
    // 5 + 8 = 13 and 5 + 5 = 10 both carry; a sum of exactly ten counts.
    EXPECT_TRUE(carries(45, 38) && carries(95, 5));
    EXPECT_FALSE(carries(45, 32) || carries(95, 3));
    EXPECT_TRUE(borrows(52, 37) && borrows(82, 7));
    EXPECT_FALSE(borrows(58, 37) || borrows(58, 7));  // the units stand under the units
}

TEST(Digits, MakeNumbersToTakeAway) {
    for (int first = 10; first < 2000; ++first) {
        // Without a borrow the number must keep as many digits as first; withBorrows only has to
        // stay between 1 and first - 1.
        int without = withoutBorrow(first), with = withBorrows(first);
        EXPECT_FALSE(borrows(first, without)) << first << " - " << without;
        EXPECT_EQ(digitCount(without), digitCount(first));
        EXPECT_LT(with, first);
        EXPECT_GT(with, 0) << first;
    }
}

TEST(Digits, DivideEvenly) {
    EXPECT_THAT(divisors(12), ElementsAre(1, 2, 3, 4, 6, 12));
    EXPECT_THAT(innerDivisors(12), ElementsAre(2, 3, 4, 6));
    EXPECT_THAT(innerDivisors(7), ElementsAre());
    // A range that ends before it starts gives an empty list.
    EXPECT_THAT(numbersFrom(5, 4), ElementsAre());
}
