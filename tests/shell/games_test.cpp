/*
 * Checks the number ranges behind the topic buttons, the stored settings of timed rounds and flags
 * that can be taken once. Choices are written with Children::setChoice under a topic or a Way and
 * read back through chosenRange and timedSettings, so Children::wake has to come first.
 */
#include "shell/games.h"

#include <gtest/gtest.h>

#include "platform/world/world.h"
#include "store/children.h"

TEST(Ranges, FollowTheButtonAndTheChildsChoice) {
    World game;
    Children::wake();
    // Choice 1 takes the first range of the button, 2 the second, and 12 both, from the start of
    // the first to the end of the second: 100 to 999 for three-digit divisions. The first round
    // begins at the same number but ends earlier, there at 200.
    struct {
        const char *topic, *button, *choice;
        int easyTo, mediumFrom, first, firstEnd, from, to;
    } cases[] = {
        {"Addition", "txt_2DigitAdd", "1", 40, 41, 10, 20, 10, 40},
        {"Subtraction", "txt_2DigitSub", "2", 50, 51, 51, 65, 51, 99},
        {"Division", "txt_3DigitDiv", "12", 500, 501, 100, 200, 100, 999},
        {"Addition", "txt_5Add5Digit", "2", 40000, 40001, 40001, 50000, 40001, 99999},
        {"Squareroot", "txt_Learnign", "1", 15, 16, 1, 5, 1, 15},
        {"Squareroot", "txt_CubeRoot", "2", 10, 11, 11, 20, 11, 25},
        {"Exponentiation", "txt_negative", "2", 15, 16, 16, 20, 16, 30},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(std::string(c.topic) + " " + c.button);
        Children::setChoice(c.topic, "RangeFrom", c.button, c.choice);
        const Way& way = *wayNamed(c.topic, c.button);
        NumberRange d = chosenRange(way);
        EXPECT_EQ(way.ranges[0].to, c.easyTo);
        EXPECT_EQ(way.ranges[1].from, c.mediumFrom);
        EXPECT_EQ(d.firstRoundFrom, c.first);
        EXPECT_EQ(d.firstRoundTo, c.firstEnd);
        EXPECT_EQ(d.from, c.from);
        EXPECT_EQ(d.to, c.to);
    }
}

TEST(Games, KnowWhatTheChildHasChosenForTimedRounds) {
    Children::wake();
    const Way& clock = *wayNamed("Addition", "txt_ChallengeMode");
    Children::setChoice(clock, StoredText{secondsPerQuestion.key}, "soon");
    Children::setChoice(clock, sizesChosen, "23");
    TimedSettings settings = timedSettings(clock);
    EXPECT_EQ(settings.timer, 30);
    EXPECT_EQ(settings.questionDigits, "23");
    EXPECT_EQ(timedSettings(*wayNamed("Geometry", "txt_FindArea")).questions, 10);
}

TEST(FirstTime, ComesOnce) {
    EXPECT_TRUE(takeFirstTime(tenthPowersBegun));
    EXPECT_FALSE(takeFirstTime(tenthPowersBegun));
    EXPECT_TRUE(takeFirstTime(hundredthPowersBegun));
}
