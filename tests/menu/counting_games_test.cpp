// The games of the youngest, every one of them to its result.
#include <gtest/gtest.h>

#include "game_player.h"
#include "store/children.h"

namespace {
constexpr const char* countingScreen = "CountingGamePlayMode";

void playOn(GamePlayer& game, bool (*isRight)(int)) {  // a question may want many answers
    while (!game.hasResult()) {
        int before = game.round()->state().finished();
        game.playRound(isRight);
        ASSERT_GT(game.round()->state().finished(), before);
    }
}
}  // namespace

TEST(CountingGames, EveryOneEndsWithAllRight) {
    GamePlayer game;
    int played = 0;
    for (const ModeButton& button : modeButtons()) {
        if (button.screen != countingScreen || !GameUIController::exists(button)) continue;
        SCOPED_TRACE(button.topic + " " + button.text);
        for (int level = 1; level <= 2; ++level) {
            ASSERT_TRUE(openByName(button.topic + "/" + button.text));
            playOn(game, [](int) { return true; });
            Outcome outcome = game.round()->outcome();
            EXPECT_EQ(outcome.right, outcome.total);
            EXPECT_GE(outcome.total, 5);
            game.goHome();
        }
        ++played;
    }
    EXPECT_GE(played, 12);
    EXPECT_EQ(answersInReport(), 0);
}

TEST(CountingGames, EveryOneGoesOnAfterWrongAnswers) {
    for (const char* screen : {"start language=AR size=1136x640", "start language=HI size=852x1136"}) {
        GamePlayer game(screen);
        for (const ModeButton& button : modeButtons()) {
            if (button.screen != countingScreen || !GameUIController::exists(button)) continue;
            SCOPED_TRACE(button.topic + " " + button.text);
            ASSERT_TRUE(openByName(button.topic + "/" + button.text));
            playOn(game, [](int answer) { return answer % 3 == 2; });  // two wrong ones lose a question
            Outcome outcome = game.round()->outcome();
            EXPECT_EQ(outcome.right + outcome.wrong, outcome.total);
            EXPECT_GE(outcome.wrong, outcome.total / 2);
            game.goHome();
        }
    }
}
