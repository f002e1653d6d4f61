/*
 * Checks that a new round replaces the old one and doesn't begin with the question that the old
 * one held.
 */
#include "questions/draw.h"

#include <gtest/gtest.h>

#include "questions/powers/powers.h"

TEST(Rounds, WhoeverPlaysAgainBeginsWithAnotherQuestion) {
    const PowerQuestion square{{3, 2}}, cube{{3, 3}};
    PowerQuestions round{cube};
    EXPECT_EQ(begin(round, {square, cube}), 2);
    EXPECT_EQ(round, (PowerQuestions{square, cube}));
    round = {square};
    begin(round, {square, cube});
    EXPECT_EQ(round, (PowerQuestions{cube, square}));
}
