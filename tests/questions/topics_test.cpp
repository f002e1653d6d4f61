/*
 * Checks that timed rounds take over what the child has chosen, with 30 for a timer that is no
 * number, and 10 questions for Geometry.
 */
#include "questions/topics.h"

#include <gtest/gtest.h>

#include "store/children.h"

TEST(Topics, KnowWhatTheChildHasChosenForTimedRounds) {
    Children::wake();
    Children::setChoice("Addition", "ChallengeMode", "timer", "soon");
    Children::setChoice("Addition", "ChallengeMode", "questionDigits", "23");
    TimedSettings settings = timedSettings("Addition", "ChallengeMode");
    EXPECT_EQ(settings.timer, 30);
    EXPECT_EQ(settings.questionDigits, "23");
    EXPECT_EQ(timedSettings("Geometry", "ChallengeMode").questions, 10);
}
