#include "questions/answer_lines.h"

#include <gtest/gtest.h>

#include "locale/locale.h"
#include "platform/draw/text.h"
#include "platform/world/world.h"

TEST(AnswerLines, ReadLikeSumsOnPaper) {
    EXPECT_EQ(spaced("7-□*2=3"), "7 − □ × 2 = 3");
    EXPECT_EQ(spaced("-2x+3(-y)=-5"), "−2x + 3(−y) = −5");
    EXPECT_EQ(answered(false, "3", "3"), "<right>3</right>");
    EXPECT_EQ(answered(true, "2", "3"), "<wrong>2</wrong> <right>(3)</right>");
    EXPECT_EQ(answered(true, "3", "3"), "□ <right>(3)</right>");  // the slip was in the working
}

TEST(AnswerLines, ARemainderStaysInItsSumThatReadsFromTheLeft) {
    World world;
    Languages::choose("AR");
    EXPECT_FALSE(beginsOnRight("432 ÷ 7 = 60 (" + withRemainder(432, 7, 61) + ")"));
    Languages::choose("EN");
    EXPECT_EQ(withRemainder(432, 7, 61), "61\u00A0r\u00A05");
}
