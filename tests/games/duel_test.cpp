// Two children at one screen.
#include <gtest/gtest.h>

#include "game_player.h"
#include "games/duel/duel_game.h"

namespace {
// Plays both halves of the screen. Players are 1 and 2 here, as in the names of their halves, and
// what they tap is found by those names.
struct Duel : GamePlayer {
    explicit Duel(const std::string& start = "start language=EN") : GamePlayer(start) {}
    void begin(const std::string& topic = "Addition") {
        ASSERT_TRUE(openByName(topic + "/txt_DualMode"));
        wait(5.5);  // 3, 2, 1, and the answers come in
    }
    Ref<DuelGame> duel() { return Game::live()->object->get<DuelGame>(); }
    std::string half(int player) { return "Player" + std::to_string(player); }
    // Asks which option is right at the moment of the tap, since that changes with the question.
    // The wrong one is Option_1, or Option_2 if the first is right.
    void tap(int player, bool right) {
        auto options = find(half(player) + "/Options")->get<AnswerOptions>();
        std::string rightOne = options->rightOption()->name;
        std::string other = rightOne == "Option_1" ? "Option_2" : "Option_1";
        say("tap " + half(player) + "/Options/" + (right ? rightOne : other));
        wait(0.1);
    }
    std::vector<int> score(int player) {
        // The game counts its players from 0. The order right, wrong, skipped is what the tests
        // compare with a Score.
        const Outcome& score = duel()->outcomeOf(player - 1);
        return {score.right, score.wrong, score.skipped};
    }
    std::string question() { return textOf("Player1/Panel/Counter"); }
};
using Score = std::vector<int>;
}  // namespace

TEST(Duel, FollowsTheSettingsOfEveryTopic) {
    Duel game;
    for (const char* topic : {"Addition", "Subtraction", "Multiplication", "Division", "Fraction", "Decimal",
                              "Squareroot", "Exponentiation"}) {
        SCOPED_TRACE(topic);
        std::string element = std::string("set ") + topic + "/DualMode/";
        game.say(element + "numberOfQuestion 20");
        game.say(element + "timer 40");
        // Only decimals get a difficulty here. The number of questions and the seconds are seen on
        // the screen after one second, before the countdown is over.
        if (topic == std::string("Decimal")) game.say(element + "difficultyLevel 2");
        ASSERT_TRUE(openByName(std::string(topic) + "/txt_DualMode"));
        game.wait(1);
        EXPECT_EQ(Games::screen()->name, "DuelGame");
        EXPECT_EQ(game.question(), "1 / 20");
        EXPECT_EQ(game.textOf("Player2/Panel/Clock"), "40");
        game.leave();
    }
}

// Player 1 slips, then player 2 is right and ends the question. In the next one player 1 slips,
// waits, and wins after all. The scores are read in between to see when something counts.
TEST(Duel, TheFirstRightAnswerWinsTheQuestion) {
    Duel game;
    game.begin();
    game.tap(1, false);
    EXPECT_EQ(game.score(1), (Score{0, 0, 0})) << "nothing counts before the question has ended";
    game.tap(2, true);
    // This tap comes after the question was won. Player 1 still has one wrong answer below and not
    // two.
    game.tap(1, false);  // too late
    game.wait(0.1);
    EXPECT_EQ(game.score(1), (Score{0, 1, 0}));
    EXPECT_EQ(game.score(2), (Score{1, 0, 0}));
    EXPECT_EQ(game.textOf("Player2/Panel/Right"), "1") << "the star is there at once";
    game.wait(2.5);
    EXPECT_EQ(game.question(), "2 / 10");
    EXPECT_TRUE(game.find("Player1/Options/Option_1")->get<Control>()->isUsable());
    game.tap(1, false);
    // The tap itself fails, because the options of player 1 can't be used for a while after a
    // slip. Two seconds later the box is empty again and the same tap works.
    EXPECT_THROW(game.tap(1, true), Player::Failed) << "whoever guesses has to wait";
    game.wait(2);
    EXPECT_EQ(game.textOf("Player1/Panel/Equation/ans_5/Txt"), "") << "one may try again";
    game.tap(1, true);
    EXPECT_THROW(game.tap(2, true), Player::Failed) << "the other one sees that it's too late";
    // The second question adds one right answer and no wrong one: a slip that was made good is
    // forgotten. Player 2, who gave no answer to it, has skipped it.
    EXPECT_EQ(game.score(1), (Score{1, 1, 0}));
    EXPECT_EQ(game.score(2), (Score{1, 0, 1}));
}

TEST(Duel, AnswersCountOnceTheyCanBeSeen) {
    Duel game;
    ASSERT_TRUE(openByName("Addition/txt_DualMode"));
    game.say("wait for Player1/Options/Option_1");
    game.wait(0.3);
    // This wrong tap comes too early and has to be ignored. If it counted, player 1 would be
    // locked and the right tap shortly after would fail.
    game.tap(1, false);
    game.wait(0.2);
    game.tap(1, true);  // whoever was wrong would have to wait
    EXPECT_EQ(game.score(1), (Score{1, 0, 0}));
}

// The clock stands still while the pause is open. About 10 seconds before it and 16 after it leave
// the first question there, and 4 more end it, although 60 went by in the pause.
TEST(Duel, BothMissAQuestionWhenItsTimeIsUp) {
    Duel game;
    game.begin();
    game.tap(1, false);
    game.wait(10);
    Screens::open("PausePopup");
    game.wait(60);
    EXPECT_EQ(game.question(), "1 / 10");
    game.say("back");
    game.wait(16);
    EXPECT_EQ(game.question(), "1 / 10");
    game.wait(4);
    EXPECT_EQ(game.question(), "2 / 10");
    // Player 1 did guess, but long ago and could have tried again, so the question counts as
    // skipped for both.
    EXPECT_EQ(game.score(1), (Score{0, 0, 1}));
    EXPECT_EQ(game.score(2), (Score{0, 0, 1}));

    game.leave();
    // With 0 there is no limit: after 500 seconds it is still the first question.
    game.say("set Addition/DualMode/timer 0");
    game.begin();
    game.wait(500);
    EXPECT_EQ(game.question(), "1 / 10");
}

TEST(Duel, EndsWithAWinnerAndCanBePlayedAgain) {
    for (const char* start : {"start language=AR size=1136x640", "start language=EN size=540x1200"}) {
        Duel game(start);
        game.begin("Fraction");
        for (int i = 0; i < 10; ++i) {
            // Player 2 wins questions 0 to 5 and player 1 the last four. So player 1 ends with 4
            // right and 6 skipped, and loses.
            game.tap(i < 6 ? 2 : 1, true);
            game.wait(2.5);
        }
        ASSERT_TRUE(game.hasResult());
        EXPECT_TRUE(game.find("Player1/Verdict/TxtLost"));
        EXPECT_TRUE(game.find("Player2/Verdict/TxtWin"));
        EXPECT_EQ(game.textOf("Player1/Scores/Right/ScoreTxt"), "4");
        EXPECT_EQ(game.textOf("Player1/Scores/Skipped/ScoreTxt"), "6");
        game.say("tap PlayAgain");
        game.wait(5.5);
        // The new round has to begin with empty scores, and taps have to count in it as before.
        EXPECT_EQ(game.score(1), (Score{0, 0, 0}));
        game.tap(1, true);
        EXPECT_EQ(game.score(1), (Score{1, 0, 0}));
    }
    // A duel leaves nothing in the report, though two of them were played to their end.
    EXPECT_EQ(answersInReport(), 0);
}

TEST(Duel, AsksBeforeItIsLeft) {
    Duel game;
    game.begin();
    // Both ways out ask first, and No leads back to the same question. Only the Yes below leaves
    // the duel.
    for (const char* way : {"back", "tap Middle/Home"}) {
        game.say(way);
        game.wait(1);
        ASSERT_TRUE(game.find("LeaveGamePopup")) << way;
        game.say("tap No");
        game.wait(1);
        EXPECT_EQ(game.question(), "1 / 10");
    }
    game.say("back");
    game.wait(1);
    game.say("tap Yes");
    game.wait(1);
    EXPECT_TRUE(game.find("MainScreen"));
    ASSERT_TRUE(openByName("Addition/txt_1DigitAdd"));
    game.wait(1);
    EXPECT_TRUE(game.find("Tools")) << "the bar is there again";
}
