/*
 * Checks tweens, punches, shakes and paths on one box in a world whose clock is moved by hand. A
 * test starts a motion, lets pass() run short frames, and then reads the box's place, scale or
 * rotation. Counter stands in for game code: its tick() is hung on the start or end of a motion,
 * and its waits() is a sequence that goes on when a motion has finished. Ends are compared
 * exactly, the way there with a tolerance.
 */
#include <gtest/gtest.h>

#include "platform/world/world.h"

namespace {
struct Counter : Component {
    int count = 0;
    void tick() { ++count; }
    Sequence waits() {
        // The count goes up after the half second the motion takes, so it tells whether the
        // sequence has been resumed.
        co_await finished(moveXTo(object, 50, 0.5f));
        ++count;
    }
};

class MotionTest : public testing::Test {
protected:
    World game;
    Object* box = Object::make("Box", game.root());
    Ref<Counter> counter = box->add<Counter>();
    void pass(double seconds) {
        // Taking 0.05 away again and again leaves a tiny remainder in floating point. The bound of
        // 0.001 keeps that from adding a frame.
        for (double step = 0.05; seconds > 0.001; seconds -= step) {
            game.step(step);
            game.endFrame();
        }
    }
    float x() { return box->anchoredPosition().x; }
};
}  // namespace

TEST_F(MotionTest, MovesWithEaseDelayAndCalls) {
    moveTo(box, {100, 20}, 1).delay(0.5f).atStart(counter.get(), &Counter::tick).then(counter.get(), &Counter::tick);
    pass(0.4);
    EXPECT_EQ(x(), 0);
    EXPECT_EQ(counter->count, 0);
    pass(0.6);
    EXPECT_NEAR(x(), 75, 0.1);  // quadratic out: three quarters at half time
    EXPECT_EQ(counter->count, 1);
    // Now 1.55 seconds have passed, a frame more than the delay of 0.5 and the length of 1 need
    // together.
    pass(0.55);
    EXPECT_EQ(box->anchoredPosition(), (Vec{100, 20}));
    EXPECT_EQ(counter->count, 2);
    EXPECT_FALSE(isTweening(box));
}

TEST_F(MotionTest, ZeroLengthJumpsAtOnceUnlessItIsDelayed) {
    moveTo(box, {10, 0}, 0);
    // No frame has passed yet: the jump happens while the motion is being set up. With a delay,
    // even a length of 0 has to wait for the clock.
    EXPECT_EQ(x(), 10);
    moveTo(box, {20, 0}, 0).delay(0.2f).then(counter.get(), &Counter::tick);
    EXPECT_EQ(x(), 10);
    pass(0.3);
    EXPECT_EQ(x(), 20);
    EXPECT_EQ(counter->count, 1);
}

TEST_F(MotionTest, SwingsEndWhereTheirNumberSays) {
    for (auto [times, end] : {std::pair{5, 100.f}, {6, 0.f}}) {
        box->setAnchoredPosition({});
        // Each swing takes 0.1 seconds, there or back. Five end at the far side, six at the start,
        // and both are over within 0.7 seconds.
        moveXTo(box, 100, 0.1f).swings(times).ease(Ease::Linear);
        pass(0.7);
        EXPECT_NEAR(x(), end, 0.01) << times;
    }
    moveXTo(box, 100, 0.1f).swings();
    pass(3);
    EXPECT_TRUE(isTweening(box));
    stopTweens(box);
    // A stopped motion leaves the box where it was, neither at its start nor at its goal.
    float there = x();
    pass(0.2);
    EXPECT_EQ(x(), there);
}

// A hand that has pointed at something is hidden: it swung on, and the game never slept again.
TEST_F(MotionTest, WhatSwingsForEverLetsTheGameSleepWhileItIsHidden) {
    moveXTo(box, 100, 0.1f).swings();
    pass(1);
    // 0 means that the next frame is wanted at once. Hidden, the endless motion asks for none
    // within the hour, and it takes up again when the box is shown.
    EXPECT_EQ(game.nextDue(), 0);
    box->setActive(false);
    EXPECT_GT(game.nextDue(), 3600);
    box->setActive(true);
    EXPECT_EQ(game.nextDue(), 0);
}

TEST_F(MotionTest, TheLaterWinsOnTheSameAxis) {
    moveTo(box, {100, 100}, 1).then(counter.get(), &Counter::tick);
    moveXTo(box, -50, 0.2f).delay(0.1f);
    pass(0.1);
    // The later motion still waits out its delay, so the first one goes on leading x until then.
    EXPECT_GT(x(), 0);
    pass(1.2);
    EXPECT_EQ(x(), -50);
    // The first motion ends as a whole when it loses x: y stops short of 100 and its closing call
    // does not come.
    EXPECT_LT(box->anchoredPosition().y, 100);
    EXPECT_EQ(counter->count, 0);
    moveXTo(box, 0, 0.2f);
    moveYTo(box, 0, 0.2f);
    scaleTo(box, 2, 0.2f);
    pass(0.3);
    // Motions of x, y and scale do not disturb each other, so all three arrive.
    EXPECT_EQ(box->anchoredPosition(), (Vec{0, 0}));
    EXPECT_EQ(box->scale(), (Vec{2, 2}));
}

TEST_F(MotionTest, APunchGoesOnWhereItsObjectIsPutMeanwhile) {
    punchPosition(box, {20, 0}, 0.6f);
    pass(0.2);
    box->setAnchoredPosition({40, 30});
    pass(0.2);
    // The punch swings by at most 20 around the new place. It must not carry the box back to where
    // it stood when the punch began.
    EXPECT_NEAR(x(), 40, 20);
    pass(0.4);
    EXPECT_EQ(box->anchoredPosition(), (Vec{40, 30}));
}

TEST_F(MotionTest, APunchUponAPunchComesBackToTheOldSize) {
    for (int i = 0; i < 5; ++i) {
        // Each punch begins while the one before it still has the scale changed. Were that passing
        // scale taken as the one to return to, the box would not end at exactly 1.
        punchScale(box, {0.5f, 0.5f}, 0.5f);
        pass(0.1);
    }
    pass(0.5);
    EXPECT_EQ(box->scale(), (Vec{1, 1}));
}

TEST_F(MotionTest, APunchOfWhatStillGrowsEndsAtItsFullSize) {
    scaleTo(box, 2, 0.5f);
    pass(0.2);
    // Punched at 0.2 seconds, when the scale is on its way from 1 to 2. The punch must come to
    // rest on the goal, not on the size it met.
    punchScale(box, {0.5f, 0.5f}, 0.5f);
    pass(0.7);
    EXPECT_EQ(box->scale(), (Vec{2, 2}));
}

TEST_F(MotionTest, PunchesAndShakesComeBack) {
    punchScale(box, {0.5f, 0.5f}, 0.5f);
    shakePosition(box, {8, 0}, 0.5f);
    shakeRotation(box, 10, 0.5f);
    float widest = 0, far = 0;
    for (int i = 0; i < 12; ++i) {
        pass(0.05);
        widest = std::max(widest, box->scale().x);
        far = std::max(far, std::abs(x()));
        // The shake has no strength in y, so y must stay exactly 0 in every frame and not just at
        // the end.
        EXPECT_EQ(box->anchoredPosition().y, 0);
    }
    EXPECT_GT(widest, 1.2f);
    EXPECT_GT(far, 3);
    EXPECT_EQ(box->scale(), (Vec{1, 1}));
    EXPECT_EQ(x(), 0);
    EXPECT_EQ(box->rotation(), 0);
}

TEST_F(MotionTest, ManyStopByTheirName) {
    moveXTo(box, 100, 1).named("page");
    scaleTo(box, 2, 1).named("page");
    turnTo(box, 90, 1).named("other");
    pass(0.25);
    // The name stops motions of different kinds together, while the turn under another name runs
    // on to 90.
    stopTweens("page");
    Vec there = box->anchoredPosition(), size = box->scale();
    pass(1);
    EXPECT_EQ(box->anchoredPosition(), there);
    EXPECT_EQ(box->scale(), size);
    EXPECT_EQ(box->rotation(), 90);
}

TEST_F(MotionTest, FollowsAPathAndCanBeWaitedFor) {
    moveAlong(box, {{50, 50}, {100, 0}}, 1).ease(Ease::Linear);
    pass(0.5);
    // The path has two legs of equal length, so at half time the box is at the point between them.
    EXPECT_NEAR(x(), 50, 0.1);
    EXPECT_NEAR(box->anchoredPosition().y, 50, 0.1);
    pass(0.6);
    EXPECT_EQ(box->anchoredPosition(), (Vec{100, 0}));
    counter->start(counter->waits());
    pass(0.4);
    EXPECT_EQ(counter->count, 0);
    pass(0.2);
    EXPECT_EQ(counter->count, 1);
}
