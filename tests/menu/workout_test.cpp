// Working out one operation of a question on a board of its own.
#include "play/workout/workout.h"

#include <gtest/gtest.h>

#include "game_player.h"

TEST(WorkoutPopup, KeepsWhatWasRightAndClosesWhenAllIsDone) {
    GamePlayer game{"start language=EN seed=11"};
    ASSERT_TRUE(openByName("BODMAS/txt_BalanceEquation"));
    game.waitForTurn();
    game.wait(1);
    // Counted before the board opens, because digits typed on it must not turn up as answers in
    // the report.
    int answers = answersInReport();
    game.say("tap Workout");
    game.wait(1);
    auto board = StackManager::PeekScreen()->get<SubGameplayOfOperators>();
    ASSERT_TRUE(board);
    bool hasSlipped = false;
    // Forty passes bound the loop, so a board that stays open fails the test instead of hanging
    // it.
    for (int i = 0; i < 40 && board; ++i) {
        const ColumnEntry& work = board->work();
        if (work.isComplete()) {
            game.wait(2);
            continue;
        }
        auto place = static_cast<size_t>(work.cursor());
        // The plan's order turns the cursor into a cell, and the length of the text already there
        // picks the next character.
        char digit =
            work.plan().cells[static_cast<size_t>(work.plan().order[place])].text[work.textOf(work.cursor()).size()];
        // Slips once, in the last cell of the order: a 4 is typed as 5, a 9 as 1.
        bool slips = !hasSlipped && place + 1 == work.plan().order.size();
        hasSlipped |= slips;
        game.say("key " + std::string(1, slips ? (digit == '9' ? '1' : static_cast<char>(digit + 1)) : digit));
    }
    EXPECT_TRUE(hasSlipped);
    EXPECT_FALSE(board) << "it closes by itself";
    EXPECT_EQ(answersInReport(), answers);
    EXPECT_EQ(game.round()->state().state, Round::Open);
}
