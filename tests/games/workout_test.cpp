// Working out one calculation of a question on a board of its own.
#include "play/workout/workout.h"

#include <gtest/gtest.h>

#include "game_player.h"

namespace {
// Opens a question with scales, over which the boards of these tests are laid. The board is looked
// up on the top screen at each call, so the tests can see when it has closed.
struct WorkoutPlayer : GamePlayer {
    explicit WorkoutPlayer(const std::string& start = "start language=EN") : GamePlayer(start) {
        // A constructor can't use the ASSERT macros, since they return from the function, so a
        // failed opening is only noted here.
        EXPECT_TRUE(openByName("BODMAS/txt_BalanceEquation"));
        waitForTurn();
    }
    Ref<WorkoutScreen> board() { return Screens::topScreen()->get<WorkoutScreen>(); }
    void open(const std::string& calculation) {
        openWorkout(columnWork(calculation));
        wait(0.5);
    }
    // Types what the plan wants, key by key. If a cell holds "12" and "1" is written already, the
    // next key is "2". The board is asked for anew in each turn, as it may close.
    void solve() {
        while (board() && !board()->work().isComplete()) {
            const ColumnEntry& work = board()->work();
            const ColumnPlan& plan = work.plan();
            const std::string& text = plan.cells[plan.order[work.cursor()]].text;
            say("tap Key_" + text.substr(work.textOf(work.cursor()).size(), 1));
        }
    }
};
}  // namespace

// The finished sum stays to be read: after 4 seconds the board is still there, after 5.5 it is
// gone. The question below must still be open and no answer reported.
TEST(Workout, ClosesByItselfOnceItIsRight) {
    WorkoutPlayer game;
    for (const char* calculation : {"47+38", "1000-1", "347×86", "9125÷4", "2.5×1.3", "3^4"}) {
        SCOPED_TRACE(calculation);
        game.open(calculation);
        game.solve();
        game.wait(4);
        ASSERT_TRUE(game.board());
        game.wait(1.5);
        EXPECT_FALSE(game.board());
        EXPECT_EQ(game.round()->state().state, Round::Open);
    }
    EXPECT_EQ(answersInReport(), 0);
}

TEST(Workout, ItsTimeCountsAlsoUnderTheTimesTable) {
    WorkoutPlayer game;
    game.round()->switchInput();  // to choices
    game.open("9125÷4");
    game.wait(20);
    game.solve();
    game.say("tap Table");
    game.wait(8);
    EXPECT_EQ(Screens::topName(), "TimesTable");
    game.say("back");
    game.wait(1.5);
    EXPECT_FALSE(game.board());
    game.answer(true);
    // The 20 seconds on the board and the 8 under the table both belong to the question, which
    // makes at least 28.
    EXPECT_GE(reported().at(0).seconds, 28);
}

TEST(Workout, GoesOnAtTheFirstSlip) {
    WorkoutPlayer game;
    game.open("47+38");
    // 47+38 is 85. The 5 and the carried 1 are right, the 9 is not, so after the slip the work
    // goes back to those two cells.
    for (char digit : {'5', '1', '9'}) game.say(std::string("key ") + digit);  // 95
    // This key must be dropped: were it taken, the work below would hold more than "5" and "1".
    game.say("key 1");                                                         // while the slip is shown
    game.wait(2);
    EXPECT_EQ(game.board()->work().written(), (Written{"5", "1"}));
    game.say("key 9");
    game.wait(0.6);
    game.say("key 8");  // who has seen it needn't wait
    EXPECT_TRUE(game.board()->work().isRight());
    game.say("back");
    game.wait(0.5);

    // The 4 is wrong for the first digit of 3.5 and is taken away at once, without waiting for the
    // rest.
    game.open("7÷2");  // here each cell is checked when it is full
    game.say("key 4");
    game.wait(2);
    EXPECT_EQ(game.board()->work().written(), Written{});
    game.solve();
    EXPECT_EQ(game.board()->work().answer(), "3.5");
}

TEST(Workout, OneSumFollowsTheOther) {
    WorkoutPlayer game;
    game.say("tap Workout");  // the full side of the scales, then the way to the missing number
    game.wait(1);
    ASSERT_EQ(game.board()->sums.size(), 2u);
    // Kept as text, because the board that holds the sums will be gone when the last check needs
    // it.
    std::string last = game.board()->sums[1].text();
    // Solves the first sum only, as the loop ends when that work is complete. The second takes its
    // place within 1.2 seconds.
    game.solve();
    game.wait(1.2);
    EXPECT_EQ(game.board()->work().sum().text(), last);
    game.solve();
    game.wait(5.5);
    EXPECT_FALSE(game.board());
    game.say("tap Workout");
    game.wait(1);
    EXPECT_EQ(game.board()->work().sum().text(), last) << "the other is known";
}

// After the lamp has filled in the first sum, even 8 seconds don't bring the second. It comes when
// the board is closed and opened again.
TEST(Workout, TheLampLeavesTheNextSumToTheNextPress) {
    WorkoutPlayer game;
    game.say("tap Workout");
    game.wait(1);
    const std::string last = game.board()->sums[1].text();
    game.say("tap Fill");
    game.wait(8);
    ASSERT_TRUE(game.board()->work().isRight());
    game.say("tap Close");
    game.wait(1);
    game.say("tap Workout");
    game.wait(1);
    EXPECT_EQ(game.board()->work().sum().text(), last);
}

TEST(Workout, ShowsTheWholeWorkingAndBeginsAnew) {
    WorkoutPlayer game("start language=AR size=1136x640");
    game.open("347×86");
    game.say("tap Fill");
    game.wait(0.5);
    EXPECT_EQ(game.board()->work().answer(), "29842");
    game.wait(10);
    ASSERT_TRUE(game.board()) << "only a child's own answer closes it";
    game.say("tap Replay");
    EXPECT_EQ(game.board()->work().cursor(), 0);
    // The first digit wanted is the 2 of 7×6=42. The press comes right after Replay and must still
    // move the cursor from 0 to 1.
    game.say("key 2");  // while the button still bounces
    game.wait(0.5);
    EXPECT_EQ(game.board()->work().cursor(), 1);
}
