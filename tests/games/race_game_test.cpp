// The car race, from a press in the hub on.
#include <gtest/gtest.h>

#include "game_player.h"
#include "games/race/race_game.h"
#include "platform/world/world.h"
#include "store/children.h"

namespace {
// Opens the race from the hub and plays it by looking at the boards of the running game. It ends
// up at the choice of cars; each test starts the run itself.
struct RacePlayer : GamePlayer {
    explicit RacePlayer(const std::string& start = "start language=EN") : GamePlayer(start) {
        EXPECT_TRUE(openByName("FunMath/txt_DinoMode"));
        wait(1);
    }
    Ref<RaceGame> game() { return Game::live()->object->get<RaceGame>(); }
    const Race& race() { return game()->rules(); }
    int record() { return Children::get(raceRecord); }

    // With all boards right until the score is reached.
    void drive(int score, const std::string& jump) {
        // At most 6000 steps of 0.05 seconds, five minutes of play, so a race that doesn't score
        // fails instead of hanging.
        for (int i = 0; i < 6000 && race().score < score && !race().isOver; ++i) {
            for (const Race::Board& board : race().boards)
                if (board.x > 0 && board.x < 160 && !race().isJumping() && board.isHigh == board.isTrue()) {
                    say(jump);
                    break;
                }
            wait(0.05);
        }
        ASSERT_EQ(race().score, score);
    }
    // Plays until the race is lost: it jumps into high false boards and stays down for everything
    // else, so a low false one is hit too. True boards met on the way still count, so the score
    // may grow before the end.
    void crash() {
        for (int i = 0; i < 3000 && !race().isOver; ++i) {
            bool wantsJump = false;
            for (const Race::Board& board : race().boards)
                wantsJump |= board.x > 0 && board.x < 150 && board.isHigh && !board.isTrue();
            if (wantsJump) game()->jump();
            wait(0.05);
        }
        ASSERT_TRUE(race().isOver);
        // Play pressed right at the crash must not start a new race. After the 1.2 seconds it
        // counts, so callers can tap it at once.
        say("tap GameOverPanel/Play");  // it was meant as a jump
        wait(1.2);
        ASSERT_TRUE(race().isOver);
    }
};
}  // namespace

TEST(RaceGame, APhoneIsTurnedForItAndBackAgain) {
    RacePlayer player;
    EXPECT_EQ(world().pixels(), (Vec{1136, 640}));
    EXPECT_FALSE(player.find("Tools"));
    player.say("tap Home");  // nothing to lose yet: it doesn't ask
    player.wait(1);
    EXPECT_EQ(world().pixels(), (Vec{640, 1136}));
    EXPECT_TRUE(player.find("MainScreen"));
}

TEST(RaceGame, KeepsTheCarAndTheBestScore) {
    RacePlayer player;
    player.say("tap Car_3");
    player.say("tap CarSelectPanel/Cars/Play");
    player.wait(1);
    EXPECT_TRUE(player.find("JumpHint"));
    player.drive(3, "tap Sky");
    EXPECT_FALSE(player.find("JumpHint"));
    player.crash();
    // Copied before the new race sets the score back to 0. It can be more than 3, because crash()
    // may still pass true boards.
    int best = player.race().score;
    EXPECT_EQ(player.record(), best);
    EXPECT_TRUE(player.find("BetterSign"));
    EXPECT_EQ(player.textOf("LastScore"), std::to_string(best));
    player.say("tap GameOverPanel/Play");
    player.wait(1);
    EXPECT_EQ(player.race().score, 0);
    EXPECT_FALSE(player.find("BetterSign"));
    player.crash();
    // The second run may by chance be the better one, so the record is the larger of the two.
    EXPECT_EQ(player.record(), std::max(best, player.race().score));
    EXPECT_EQ(Children::choice("FunMath", "DinoMode", "Car"), "3");
}

TEST(RaceGame, StandsStillWhileItPauses) {
    RacePlayer player;
    player.say("tap CarSelectPanel/Cars/Play");
    player.wait(1);
    player.drive(1, "tap Sky");
    player.say("tap Pause");
    // Taken right after the press and compared exactly, as a board that stands still doesn't
    // change its place at all.
    float x = player.race().boards.back().x;
    player.wait(0.5);
    EXPECT_EQ(player.record(), 1);  // who leaves now keeps it
    player.wait(20);
    EXPECT_EQ(player.race().boards.back().x, x);
    player.say("tap Resume");
    player.wait(0.5);
    // Boards come towards the car, so x gets smaller.
    EXPECT_LT(player.race().boards.back().x, x);
}

TEST(RaceGame, ACarThatJumpsAsItLandsKeepsItsShape) {
    RacePlayer player;
    player.say("tap CarSelectPanel/Cars/Play");
    player.wait(1);
    for (int jump = 0; jump < 2; ++jump) {
        // Leaves the loop at the first step on which the car is down, so the second jump is
        // pressed while the landing may still be showing. Half a second after the last landing the
        // scale must be back at exactly 1.
        player.say("tap Sky");
        while (player.race().isJumping()) player.wait(0.05);
    }
    player.wait(0.5);
    EXPECT_EQ(player.find("Car")->scale(), (Vec{1, 1}));
}

TEST(RaceGame, OnlyARunIsPausedWhenTheChildComesBack) {
    RacePlayer player;
    // Takes the focus away and gives it back, then tells which screen is on top. It is tried
    // before the start, during a run and after a crash; only during the run may the pause come up.
    auto comeBack = [&] {
        for (bool has : {false, true}) world().input.focus(has), player.wait(0.5);
        return Screens::topName();
    };
    EXPECT_EQ(comeBack(), "RaceGame");
    player.say("tap CarSelectPanel/Cars/Play");
    player.wait(1);
    EXPECT_EQ(comeBack(), "PausePopup");
    player.say("tap Resume");
    player.wait(1);
    player.crash();
    EXPECT_EQ(comeBack(), "RaceGame");
}

TEST(RaceGame, WaitsForAChildThatLeavesAsItStarts) {
    RacePlayer player;
    player.say("tap CarSelectPanel/Cars/Play");
    // The focus goes after the press but before the run has come up. The game must still notice
    // and wait, though there was no run to pause at that moment.
    world().input.focus(false);
    player.wait(1);
    EXPECT_EQ(Screens::topName(), "PausePopup");
}

TEST(RaceGame, CanBePlayedByKeys) {
    RacePlayer player("start language=EN size=1136x640 device=chromebook");
    player.say("key Right");  // shows where the keys are: at the way to start
    player.say("key Enter");
    player.wait(1);
    ASSERT_TRUE(player.game()->canBePaused());
    player.drive(12, "key Up");
    // 12 points give 180 + 15 * (12 / 10) = 195, as the division drops the rest.
    EXPECT_NEAR(player.race().speed(), 195, 0.1f);
    // During a run Enter pauses, and on the pause it resumes, so the keyboard alone is enough to
    // go on.
    player.say("key Enter");
    player.wait(1);
    EXPECT_TRUE(player.find("Resume"));
    player.say("key Enter");
    player.wait(1);
    player.crash();
    player.say("key Down");
    player.say("key Enter");
    player.wait(1);
    EXPECT_TRUE(player.game()->canBePaused());
    // With no jumps the first low false board ends the run. The bound of 3000 steps keeps the loop
    // from going on forever if that fails.
    for (int i = 0; i < 3000 && !player.race().isOver; ++i) player.wait(0.05);  // nobody jumps
    player.wait(1.2);
    player.say("key Enter");
    player.wait(1);
    EXPECT_TRUE(player.game()->canBePaused()) << "the frame isn't where one plays again";
}
