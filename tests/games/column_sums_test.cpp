/*
 * Checks how the kind of sums is settled, by the child's setting in practice and by fixed rules in
 * tests, and how far the drawing of a hop on the number line reaches.
 */
#include "games/column/column_game.h"

#include <gtest/gtest.h>

#include "games/column/counting_aids.h"
#include "platform/world/world.h"
#include "store/children.h"
#include "store/settings.h"

TEST(Sums, FollowWhatTheChildHasChosenUnlessTheGradeHas) {
    Children::wake();
    Children::set(sumsWithBorrow, 1);
    EXPECT_EQ(sumsOfChild('-').carrying, Carrying::All);
    // The second argument outranks the child's setting, which still asks for borrowing here.
    EXPECT_EQ(sumsOfChild('-', true).carrying, Carrying::None);
    EXPECT_EQ(sumsOfChild('-').largestDivisor, 99);
}

TEST(Sums, OfTestsAreTheSameForAllChildren) {
    Children::wake();
    Children::set(sumsWithBorrow, 0);
    // The setting is 0 now, yet the test still mixes both kinds.
    EXPECT_EQ(sumsOfTest('-', false, false).carrying, Carrying::Mixed);
    EXPECT_EQ(sumsOfTest('-', true, false).carrying, Carrying::None);
    EXPECT_EQ(sumsOfTest('/', false, true).carrying, Carrying::None);
}

TEST(NumberLine, ALongHopEndsInAnArrow) {
    World world;
    auto line = Object::make("Line", world.root())->add<NumberLine>();
    line->object->setSizeDelta({560, 300});
    line->show(6, 1, -1);
    line->hop(0, 5, "5");
    // The bounds cover the whole drawn shape, so the arrow's head pulls the lower edge down with
    // it.
    const Rect hop = world.scene.listOf(*line->object->find("Hop_0"), {}).items[0].shape->bounds();
    EXPECT_LT(hop.min.y, 30) << "its head is seen on both sides of the line";
}
