#include "games/column/column_game.h"

#include <gtest/gtest.h>

#include "store/children.h"
#include "store/settings.h"

TEST(Sums, FollowWhatTheChildHasChosenUnlessTheGradeHas) {
    Children::wake();
    Children::set(sumsWithBorrow, 1);
    EXPECT_EQ(sumsOfChild('-').carrying, Carrying::All);
    EXPECT_EQ(sumsOfChild('-', true).carrying, Carrying::None);
    EXPECT_EQ(sumsOfChild('-').largestDivisor, 99);
}

TEST(Sums, OfTestsAreTheSameForAllChildren) {
    Children::wake();
    Children::set(sumsWithBorrow, 0);
    EXPECT_EQ(sumsOfTest('-', false, false).carrying, Carrying::Mixed);
    EXPECT_EQ(sumsOfTest('-', true, false).carrying, Carrying::None);
    EXPECT_EQ(sumsOfTest('/', false, true).carrying, Carrying::None);
}
