/*
 * Checks the rules of the race without a screen, by calling begin, pass and jump directly. Time
 * passes in steps of a sixtieth of a second, so a run is the same chain of calls each time apart
 * from the questions drawn. A faultless driver shows that the race can be kept up as it gets
 * faster, and the other tests take a single false board or a race without questions to look at one
 * rule alone. The race has to be given its questions before it is driven.
 */
#include "games/race/race.h"

#include <gtest/gtest.h>

#include <set>

namespace {
constexpr float frame = 1 / 60.f, ahead = 950;

// Drives as a child who knows all answers: it jumps when a board is so far away.
int drive(Race& race, float jumpsAt, int boards) {
    // Ends with a false step or once the newest board has a number above the limit; without the
    // limit a faultless driver would go on endlessly. At the beginning there may be no board yet,
    // so back() is not asked then.
    while (!race.isOver && (race.boards.empty() || race.boards.back().number <= boards)) {
        for (const Race::Board& board : race.boards)
            if (board.x > 0 && board.x < jumpsAt && !race.isJumping() && board.isHigh == board.isTrue()) race.jump();
        race.pass(frame, ahead);
    }
    return race.score;
}
}  // namespace

TEST(Race, BeginsWithEasyAndTrueSums) {
    for (const char* signs : {"+", "-", "*", "÷", "+-*÷"}) {
        auto questions = drawRaceQuestions(signs);
        ASSERT_GT(questions.size(), 30u) << signs;
        std::set<char> used;
        for (size_t i = 0; i < questions.size(); ++i) {
            used.insert(questions[i].sign);
            // The first five questions are true and have both numbers below 10, so a child can
            // learn how the race goes before a false one comes.
            if (i < 5) EXPECT_TRUE(questions[i].isTrue()) << signs;
            if (i < 5) EXPECT_LT(std::max(questions[i].first, questions[i].second), 10) << signs;
        }
        // The text is made a std::string because comparing two char pointers would compare
        // addresses. The mixture must bring all four signs, a single sign only itself.
        EXPECT_EQ(used.size(), std::string(signs) == "+-*÷" ? 4u : 1u);
    }
}

// There is more than half a second in which a jump is right, also when it has become fast.
TEST(Race, EveryBoardCanBeMetOrPassed) {
    // Jumping early, in the middle or late must all bring the car through 80 boards without a
    // crash.
    for (float jumpsAt : {200.f, 150.f, 110.f}) {
        Race race;
        race.begin(drawRaceQuestions("+-"));
        int score = drive(race, jumpsAt, 80);
        EXPECT_FALSE(race.isOver) << jumpsAt << " after " << race.boards.back().number;
        EXPECT_GT(score, 40) << jumpsAt;
        // Every ten points make the race faster by 15, and points in between don't count: 47 gives
        // 180 + 15 * 4 = 240.
        EXPECT_NEAR(race.speed(), 180 + 15.f * static_cast<float>(score / 10), 0.5f);
    }
}

TEST(Race, AFalseBoardEndsIt) {
    Race race;
    // The numbers are first, second and the result shown, so the board claims 12 − 4 = 9. The car
    // doesn't jump and must run into it within 600 steps, ten seconds.
    race.begin({{12, 4, 9, '-'}});
    for (int i = 0; i < 600 && !race.isOver; ++i) race.pass(frame, ahead);
    ASSERT_TRUE(race.isOver);
    EXPECT_EQ(race.score, 0);
    EXPECT_EQ(race.boards.front().text(), "12−4=9");
    EXPECT_EQ(race.boards.front().corrected(), "12−4=8");
    float x = race.boards.front().x;
    // A whole second passes and a jump is asked for, yet neither may change anything once the race
    // is over.
    race.pass(1, ahead);
    race.jump();
    EXPECT_EQ(race.boards.front().x, x);
    EXPECT_FALSE(race.isJumping());
}

TEST(Race, AJumpAskedForJustBeforeLandingFollowsAtOnce) {
    for (float early : {0.2f, 0.8f}) {
        Race race;
        race.begin({});
        race.jump();
        // The second jump is asked for early seconds before the 2 second mark, and the race is
        // looked at 0.1 seconds after it. Asked 0.2 seconds before, it is remembered and the car
        // is in the air again; 0.8 seconds before is too soon, so it is forgotten and the car is
        // down.
        for (float t = 0; t < 2 - early; t += frame) race.pass(frame, ahead);
        race.jump();
        for (float t = 0; t < early + 0.1f; t += frame) race.pass(frame, ahead);
        EXPECT_EQ(race.isJumping(), early < 0.5f);
    }
}
