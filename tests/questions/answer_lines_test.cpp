/*
 * Checks how sums are written on answer lines: a minus between two terms gets spaces, one that
 * makes a number negative doesn't, and a remainder is held to its quotient by no-break spaces.
 */
#include "questions/answer_lines.h"

#include <gtest/gtest.h>

#include "locale/locale.h"
#include "platform/draw/text.h"
#include "platform/world/world.h"

TEST(AnswerLines, ReadLikeSumsOnPaper) {
    EXPECT_EQ(spaced("7-□*2=3"), "7 − □ × 2 = 3");
    EXPECT_EQ(spaced("-2x+3(-y)=-5"), "−2x + 3(−y) = −5");
}

TEST(AnswerLines, ARemainderStaysInItsSumThatReadsFromTheLeft) {
    World world;
    Languages::choose("AR");
    EXPECT_FALSE(beginsOnRight("432 ÷ 7 = 60 (" + withRemainder("61", "5") + ")"));
    Languages::choose("EN");
    EXPECT_EQ(withRemainder("61", "5"), "61\u00A0r\u00A05");
}
