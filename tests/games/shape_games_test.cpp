// The puzzles with shapes, each played to its result.
#include <gtest/gtest.h>

#include <cmath>
#include <set>

#include "game_player.h"
#include "games/shapes/shape_sums_game.h"
#include "platform/show/text.h"

namespace {
struct ShapePlayer : GamePlayer {
    using GamePlayer::GamePlayer;
    Ref<ShapeGame> game() { return Games::screen()->get<ShapeGame>(); }
    void open(const std::string& button) {
        ASSERT_TRUE(openByName("FunMath/" + button));
        waitForTurn();
    }
    // Options are left to GamePlayer, while a number is typed digit by digit with no key to
    // confirm it. The mode is asked for at each answer, so a switch within a round is followed.
    void answer(bool right) override {
        if (game()->usesChoices()) return GamePlayer::answer(right);
        std::string number = std::to_string(Games::screen()->get<ShapeSumsGame>()->asked().answer());
        // The first digit goes up by one, and 9 becomes 1: 12 turns into 22 and 95 into 15. So the
        // wrong number is as long as the right one and has no zero in front. The answer must not
        // be below zero, as its first character is taken for a digit.
        if (!right) number[0] = number[0] == '9' ? '1' : static_cast<char>(number[0] + 1);
        for (char digit : number) say("tap Key_" + std::string(1, digit));
    }
    void openTutorial() {
        wait(1);
        say("tap Tutorial");
        wait(1);
        EXPECT_EQ(Screens::topName(), game()->tutorialScreen());
        stage().picture();
        say("back");
        wait(1);
    }
};
}  // namespace

TEST(ShapeGames, AreAllPlayedToTheirResult) {
    const struct {
        const char *button, *choices;
        bool takesOnlyRight;
    } games[] = {{"txt_ShapeFun", "1", false},
                 {"txt_ShapeFun", "0", false},
                 {"txt_ShapeBoxPuzzle", "1", false},
                 {"txt_ShapeAddAndSub", "1", true}};
    for (const char* screen : {"start language=EN", "start language=AR size=1136x640"}) {
        ShapePlayer game(screen);
        for (const auto& [button, choices, takesOnlyRight] : games) {
            SCOPED_TRACE(std::string(screen) + " " + button + choices);
            game.say("set FunMath/" + std::string(button) + "/isAnsType4Option " + choices);
            game.open(button);
            EXPECT_EQ(game.game()->usesChoices(), *choices == '1');
            game.openTutorial();
            // One slip in every other answer: with a second try it counts as right.
            game.playRound([](int i) { return i % 2 == 1; });
            ASSERT_TRUE(game.hasResult());
            // Answers 0, 2, 4 and so on are wrong and 1, 3, 5 and so on right, so each of the ten
            // questions takes two tries, twenty answers in all.
            EXPECT_EQ(game.round()->outcome().right, 10);
            EXPECT_EQ(game.round()->outcome().rows, takesOnlyRight ? Outcome::RightRetried : Outcome::RightWrong);
            EXPECT_EQ(game.round()->outcome().wrong, takesOnlyRight ? 10 : 0);  // those that were tried again
            game.wait(1);
            game.say("tap PlayAgain");
            game.wait(1);
            if (takesOnlyRight) {
                game.leave();
                continue;
            }
            // Here the second try fails too, so all ten count as wrong. A game that takes only
            // right answers has been left above, as it would not get past its first question.
            game.playRound([](int) { return false; });
            ASSERT_TRUE(game.hasResult());
            EXPECT_EQ(game.round()->outcome().wrong, 10);
            game.goHome();
        }
        EXPECT_EQ(answersInReport(), 0);
    }
}

TEST(ShapeGames, WhatAShapeIsWorthIsShownToTheNewcomerOnce) {
    ShapePlayer game;
    game.open("txt_ShapeAddAndSub");
    game.say("expect HintObject");
    for (int i = 0; i < 3; ++i) {
        // Each of the three shapes has a box of its own, still empty before its answer. Three
        // answers make one question, so its number goes from 0 to 1 after the loop.
        game.say("expect Shape_" + std::to_string(i + 1) + "/ans_2/Txt \"\"");
        game.answer(true);
        game.waitForTurn();
    }
    game.say("expect no HintObject");
    EXPECT_EQ(game.game()->state().question, 1);
}

// A broken one looked like two.
TEST(ShapeGames, EachOfThreeEquationsHasOneRow) {
    for (const char* size : {"640x1136", "720x1600", "1136x640"}) {
        ShapePlayer game(std::string("start language=EN seed=2 size=") + size);
        game.open("txt_ShapeAddAndSub");
        // Heights are rounded to whole units, so that parts at 119.8 and 120.1 count as one row.
        // An equation that wraps would add a fourth height.
        std::set<long> rows;
        for (const Object* part : game.find("Equations")->children())
            rows.insert(std::lround(part->anchoredPosition().y));
        EXPECT_EQ(rows.size(), 3u) << size;
    }
}

TEST(ShapeGames, AQuestionForShapesAsksForTheNumberOnTheKeypad) {
    ShapePlayer game;
    game.open("txt_ShapeFun");
    // Right answers lead on until a question with Clue_2_1 comes up, ten of them at most.
    for (int i = 0; i < 10 && !game.find("Clue_2_1"); ++i) {
        game.answer(true);
        game.waitForTurn();
    }
    ASSERT_TRUE(game.find("Clue_2_2"));
    game.wait(1);
    game.say("tap AnswerType");
    game.wait(1);
    game.say("expect no Clue_2_1");
    // Counted after the switch, since the answers in the loop have raised it already. The next
    // answer is typed, as usesChoices() has changed.
    int right = game.round()->outcome().right;
    game.answer(true);
    game.waitForTurn();
    EXPECT_EQ(game.round()->outcome().right, right + 1);
}

TEST(ShapeGames, WhoeverTypesWronglyToTheEndSeesTheRightNumber) {
    ShapePlayer game;
    game.say("set FunMath/txt_ShapeFun/isAnsType4Option 0");
    game.open("txt_ShapeFun");
    const std::string right = std::to_string(Games::screen()->get<ShapeSumsGame>()->asked().answer());
    game.answer(false);
    game.waitForTurn();
    game.answer(false);
    // The second slip was the last try. The number is read after a fixed wait and not at the next
    // turn, when another question could stand there.
    game.wait(1.5);
    std::string written = game.find("Mark")->parent()->find("Txt")->get<Text>()->text();
    std::erase_if(written, [](char c) { return c < '0' || c > '9'; });  // spaces stand between them
    EXPECT_EQ(written, right);
}
