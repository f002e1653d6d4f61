// The games of the youngest, every one of them to its result.
#include <gtest/gtest.h>

#include "game_player.h"
#include "platform/data/number.h"
#include "platform/show/text.h"

namespace {
// Picks the games these tests play: those on one of the two counting screens that can really be
// opened.
bool isCounting(const ModeButton& button) {
    return (button.screen == "CountingGamePlayMode" || button.screen == "CompareAdditionMode") &&
           GameUIController::exists(button);
}

struct CountingPlayer : GamePlayer {
    using GamePlayer::GamePlayer;
    // The clock is answered by turning its hands, which the common player can't do. All other
    // games go to the common way.
    void answer(bool right) override {
        if (GameUIController::button().text != "txt_AnalogClock") return GamePlayer::answer(right);
        auto clock = find("Boards/Hands/Clock");
        std::string time = find("Boards/Hands/Block_2/Txt")->get<Text>()->text();
        // Reads a time such as "03:30": the hour from the first two characters, the minutes from
        // the fourth on. A wrong answer is one hour too late.
        int hour = readInt(time.substr(0, 2)) + (right ? 0 : 1), minutes = readInt(time.substr(3));
        // Clockwise turns are negative. The hour hand goes 30 degrees an hour and half a degree a
        // minute, so 3:30 gives -90-15=-105, and the minute hand stands at -180.
        clock->find("Hour")->setRotation(-30.f * static_cast<float>(hour) - 0.5f * static_cast<float>(minutes));
        clock->find("Minute")->setRotation(-6.f * static_cast<float>(minutes));
        say("tap Done");
        wait(0.5);
    }
    void playOn(bool (*isRight)(int)) {  // a question may want many answers
        while (!hasResult()) {
            int before = round()->state().finished();
            playRound(isRight);
            // Every turn must finish something, or the loop would go on for ever with a game that
            // is stuck.
            ASSERT_GT(round()->state().finished(), before);
        }
    }
};
}  // namespace

TEST(CountingGames, EveryOneEndsWithAllRight) {
    CountingPlayer game;
    int played = 0;
    for (const ModeButton& button : modeButtons()) {
        if (!isCounting(button)) continue;
        SCOPED_TRACE(button.topic + " " + button.text);
        for (int level = 1; level <= 2; ++level) {
            ASSERT_TRUE(openByName(button.topic + "/" + button.text));
            game.playOn([](int) { return true; });
            Outcome outcome = game.round()->outcome();
            EXPECT_EQ(outcome.right, outcome.total);
            EXPECT_GE(outcome.total, 5);
            game.goHome();
        }
        ++played;
    }
    // Makes sure that the filter really found the games; with none found, the loop would pass
    // without playing.
    EXPECT_GE(played, 22);
    // Answers in these games are not entered in the report.
    EXPECT_EQ(answersInReport(), 0);
}

TEST(CountingGames, EveryOneGoesOnAfterWrongAnswers) {
    // Arabic on a wide screen and Hindi on a nearly square one, each with a game started afresh.
    for (const char* screen : {"start language=AR size=1136x640", "start language=HI size=852x1136"}) {
        CountingPlayer game(screen);
        for (const ModeButton& button : modeButtons()) {
            if (!isCounting(button)) continue;
            SCOPED_TRACE(button.topic + " " + button.text);
            ASSERT_TRUE(openByName(button.topic + "/" + button.text));
            // Only the answers numbered 2, 5, 8 and so on are right, so each right one comes after
            // two wrong ones.
            game.playOn([](int answer) { return answer % 3 == 2; });  // two wrong ones lose a question
            Outcome outcome = game.round()->outcome();
            EXPECT_EQ(outcome.right + outcome.wrong, outcome.total);
            if (button.text != "txt_AnalogClock") EXPECT_GE(outcome.wrong, outcome.total / 2);  // tried until right
            game.goHome();
        }
    }
}
