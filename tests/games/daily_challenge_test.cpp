// One minute of questions each day, and the way to it.
#include <gtest/gtest.h>

#include "game_player.h"
#include "games/daily/daily_game.h"
#include "platform/app/rehearsal.h"
#include "platform/data/preferences.h"
#include "shell/store_link.h"
#include "store/daily_challenge.h"

namespace {
// The help is marked as seen unless a test asks for it, since the minute would otherwise wait
// behind it.
struct DailyPlayer : GamePlayer {
    explicit DailyPlayer(const std::string& start = "start language=EN", const char* hasSeenHelp = "1")
        : GamePlayer(start) {
        say(std::string("set isShowDailyChallengeHelp ") + hasSeenHelp);
    }
    // Five right answers are enough for a way to be asked in the daily challenge.
    void open(const char* topic, const char* button) {
        for (int i = 0; i < 5; ++i) DailyChallenge::countRightAnswer(topic, button);
    }
    void begin() {
        wait(0.5);
        say("tap DailyChallenge");
        wait(0.5);
        // The ASSERT returns from this method only, and the test that called it goes on.
        ASSERT_EQ(Games::screen()->name, "DailyGame");
    }
    std::string clock() { return textOf("Clock"); }
};
}  // namespace

TEST(DailyGame, AsksAllThatIsOpenForOneMinute) {
    for (const char* start : {"start language=EN", "start language=AR size=1136x640"}) {
        DailyPlayer game(start);
        for (auto [topic, button] : {std::pair{"Fraction", "txt_Fraction3Addition"},
                                     {"Subtraction", "txt_negative"},
                                     {"Division", "txt_3DigitDiv"}})
            game.open(topic, button);
        game.begin();
        int right = 0, wrong = 0;
        // The limit of sixty ends the loop even if no result ever comes.
        for (int i = 0; i < 60 && !game.hasResult(); ++i) {
            game.waitForTurn();
            game.wait(0.9);
            // An answer given in the last seconds might be counted here but not by the game.
            // Waiting 3 seconds lets the minute run out, and the check below then leaves the loop.
            if (!game.hasResult() && std::stoi(game.clock()) < 3) game.wait(3);  // too late for another one
            if (game.hasResult()) break;
            // Answers 0, 3, 6 and so on are wrong, so two of three are right. Both counts are kept
            // here to be compared with those of the game.
            game.answer(i % 3 > 0);
            ++(i % 3 > 0 ? right : wrong);
        }
        EXPECT_EQ(Game::live()->outcome().right, right);
        EXPECT_EQ(Game::live()->outcome().wrong, wrong);
        EXPECT_GT(right, 8);
        game.wait(1);
        EXPECT_EQ(game.textOf("RightScore/ScoreTxt"), std::to_string(right));
        game.say("tap Home");
        game.wait(1.5);
        EXPECT_TRUE(game.find("MainScreen"));
        // The next challenge opens a day later, and less than a minute of that has passed by now.
        EXPECT_TRUE(game.textOf("DailyCaption").starts_with("23:59:"));
        EXPECT_EQ(answersInReport(), 0);
    }
}

TEST(DailyGame, TappingTheSameAnswerAllTheTimeEarnsNoPraise) {
    DailyPlayer game("start language=EN seed=2");
    game.begin();
    // At half a second each, 150 taps take 75 seconds, more than the minute lasts.
    for (int i = 0; i < 150 && !game.hasResult(); ++i) {
        try {
            game.say("tap Option_2");
        } catch (const Player::Failed&) {  // the next ones are coming in
        }
        game.wait(0.5);
    }
    ASSERT_TRUE(game.hasResult());
    EXPECT_GT(Game::live()->outcome().right, 5);
    game.wait(0.3);
    // Home appears where the child has just been tapping, so a tap this early must not close the
    // result.
    game.say("tap Home");  // where the answers were
    game.wait(0.5);
    ASSERT_TRUE(game.hasResult()) << "it is seen once a day";
    const std::string said = game.textOf("Praise");  // there is some luck in it
    EXPECT_TRUE(said == "Keep learning!" || said == "You can do it!") << said;
}

TEST(DailyGame, TheMinuteBeginsAfterTheHelp) {
    DailyPlayer game("start language=EN", "0");
    game.begin();
    game.wait(20);
    ASSERT_TRUE(game.find("DailyHelp"));
    game.say("back");
    game.wait(0.1);
    // Twenty seconds have passed behind the help, and none of them is taken from the minute.
    EXPECT_EQ(game.clock(), "60");
    game.wait(5);
    EXPECT_EQ(game.clock(), "55");
    game.leave();
    game.begin();
    game.wait(3);
    // The help was closed once, so the second game begins without it.
    EXPECT_FALSE(game.find("DailyHelp"));
}

TEST(DailyGame, WhoLeavesEarlyMayTryAgain) {
    DailyPlayer game;
    game.begin();
    game.wait(1);
    game.say("back");
    game.wait(1);
    ASSERT_TRUE(game.find("LeaveGamePopup"));
    // The time is read while the question about leaving is shown. The 30 seconds that follow must
    // not change it.
    std::string left = game.clock();
    game.wait(30);
    game.say("tap No");
    game.wait(0.7);
    EXPECT_EQ(game.clock(), left) << "it waits for the child";
    game.leave();
    // A game that was left does not use up the day.
    EXPECT_TRUE(DailyChallenge::isOpen());
    EXPECT_EQ(game.textOf("DailyCaption"), "Today");
}

TEST(DailyGame, TheHubTellsWhenTheNextOneOpens) {
    DailyPlayer game("start language=EN clock=2026-03-10T15:00");
    DailyChallenge::played();
    // The wait is a whole day less 60 seconds, so one minute is left. The time runs from when it
    // was played, at 15:00, and not to midnight.
    game.wait(24 * 3600 - 60);
    EXPECT_EQ(game.textOf("DailyCaption"), "00:01:00");
    game.say("tap DailyChallenge");
    game.wait(1);
    ASSERT_TRUE(game.find("DailyInfo"));
    EXPECT_EQ(game.textOf("Timer/Time"), game.textOf("DailyCaption"));
    EXPECT_FALSE(game.find("Play"));
    // One second more than is left, so that the challenge opens while its window is shown. The
    // window then closes by itself.
    game.wait(61);
    EXPECT_FALSE(game.find("DailyInfo"));
    EXPECT_EQ(game.textOf("DailyCaption"), "Today");
    EXPECT_TRUE(game.find("DailyBadge"));
    game.begin();
}

// The first start only prepares the preferences in a folder of its own. The game is then started
// again from that folder, as a child's second launch would be.
TEST(DailyGame, TheSecondStartTellsOfIt) {
    for (bool hasLink : {true, false}) {
        SCOPED_TRACE(hasLink);
        std::string start = "start data=" + privateFolder().string();
        DailyPlayer game(start);
        Preferences::set(launches, 1);
        Preferences::set(childNamed, true);
        Preferences::set(dailyInfoSeen, false);
        rehearse("DailyInfo");  // nobody has seen it then
        // The next start reads the folder anew, so the values have to be written before it.
        Preferences::save();
        if (hasLink) StoreLink::follow("https://shop.example/?event=bingo");
        game.say(start);
        game.wait(0.8);
        // A link that was followed goes first, and the news of the challenge stays away.
        EXPECT_EQ(static_cast<bool>(game.find("DailyInfo")), !hasLink);
        // The link is kept outside the game, so it is dropped here before it can reach the next
        // pass.
        StoreLink::forget();
        if (hasLink) continue;
        game.say("tap Play");
        game.wait(1);
        EXPECT_EQ(Games::screen()->name, "DailyGame");
    }
}
