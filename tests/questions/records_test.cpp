/*
 * Checks that a round opening with the question just played gets another first question, while a
 * different opening stays in place.
 */
#include "questions/records.h"

#include <gtest/gtest.h>

TEST(Records, WhoeverPlaysAgainBeginsWithAnotherQuestion) {
    const EquationQuestion square{.firstText = "3", .secondText = "2"}, cube{.firstText = "3", .secondText = "3"};
    std::vector<EquationQuestion> round{square, cube};
    beginOtherwise(round, {cube});
    EXPECT_EQ(round[0].secondText, "2");
    beginOtherwise(round, {square});
    EXPECT_EQ(round[0].secondText, "3");
}
