// The puzzles on squared paper, played to their results.
#include <gtest/gtest.h>

#include <algorithm>

#include "game_player.h"
#include "games/grids/grid_game.h"
#include "platform/show/text.h"
#include "store/children.h"

namespace {
// Plays a grid puzzle through the same taps and keys a child would use, and reads the right
// answers from the puzzle's own cells. Opening has to succeed in the constructor, since the other
// methods work on the screen that is showing.
struct PuzzlePlayer : GamePlayer {
    explicit PuzzlePlayer(const std::string& way, const std::string& start = "start language=EN") : GamePlayer(start) {
        // The three settings have to stand before the puzzle opens. 20 is also the value that
        // TheFirstRoundShowsHowItGoes finds stored once the guided answers are given.
        for (const char* seen : {"CrossMath", "BoxPuzzle", "MulSquarePuzzle"})  // no hand comes between
            say("set " + std::string(seen) + "HintHelpCompleteStatus 20");
        EXPECT_TRUE(openByName(way));
        waitForTurn();
    }
    Ref<GridGame> game() { return Games::screen()->get<GridGame>(); }
    // Refers to a cell of the running puzzle, so its contents may change with the game. Whoever
    // needs the cell after an answer takes a copy. It needs a question to be asked, as the index
    // is used unchecked.
    const PuzzleCell& now() { return game()->puzzle().cells[size_t(game()->asked())]; }
    // Cells are found on the screen by row and column: row 2, column 3 is 2_3.
    static std::string nameOf(const PuzzleCell& cell) {
        return std::to_string(cell.row) + "_" + std::to_string(cell.column);
    }
    // Choices are left to the base class; on the keypad the number is typed digit by digit. A
    // wrong number is as long as the right one, or it would count as unfinished: 24 becomes 00 and
    // 7 becomes 0, while 0 itself becomes 1. The text is copied before the first key, because the
    // asked cell may change as the last digit falls.
    void answer(bool right) override {
        if (round()->state().choices) return GamePlayer::answer(right);
        std::string text = right ? now().text : std::string(now().text.size(), now().text == "0" ? '1' : '0');
        for (char digit : text) say("key " + std::string(1, digit));
    }
    void answerAndWait(bool right) {
        answer(right);
        wait(0.1);
        waitForTurn();
    }
    // Taps a cell and lets the game settle. Tests about what happens right after a tap use say
    // instead.
    void choose(const PuzzleCell& cell) {
        say("tap " + nameOf(cell));
        wait(0.6);
        waitForTurn();
    }
    std::string shown(const PuzzleCell& cell) { return textOf(nameOf(cell) + "/Txt"); }
};

// The part before the slash is the topic under which the level is stored: FunMath/txt_CrossMath is
// looked up under FunMath.
std::string levelOf(const std::string& way, const std::string& settings) {
    return Children::choice(way.substr(0, way.find('/')), settings, "LevelCount");
}
}  // namespace

TEST(PuzzleGames, EachCanBePlayedByChoicesAndKeypadAndGetsHarder) {
    // The two characters of levels are two levels, not one number: 24 means level 2 before the
    // first round and level 4 after it.
    struct Case {
        std::string way, settings, levels;
        bool hasChoices;
    };
    const Case cases[] = {{"FunMath/txt_CrossMath", "CrossMathMode", "24", true},
                          {"FunMath/txt_BoxPuzzle", "BoxPuzzleMode", "12", true},
                          {"FunMath/txt_GuessTheDigit", "GuessTheDigitMode", "12", false},
                          {"Multiplication/txt_MulSquarePuzzle", "MulSquarePuzzleMode", "12", true}};
    for (const Case& each : cases) {
        SCOPED_TRACE(each.way);
        PuzzlePlayer game(each.way, each.hasChoices ? "start language=AR size=1136x640" : "start language=EN");
        EXPECT_EQ(game.round()->state().choices, each.hasChoices);
        EXPECT_EQ(levelOf(each.way, each.settings), each.levels.substr(0, 1));
        // Answer number 0 is given wrongly and the others rightly, which is why exactly one wrong
        // and total - 1 right are expected below.
        game.playRound([](int answer) { return answer != 0; });
        ASSERT_TRUE(game.hasResult());
        Outcome outcome = game.round()->outcome();
        EXPECT_EQ(outcome.wrong, 1);
        EXPECT_EQ(outcome.right, outcome.total - 1);
        // A puzzle's answers leave no entries in the report.
        EXPECT_EQ(answersInReport(), 0);
        game.wait(1);
        game.say("tap PlayAgain");
        game.wait(1);
        game.waitForTurn();
        // One slip in the round doesn't keep the level from rising.
        EXPECT_EQ(levelOf(each.way, each.settings), each.levels.substr(1));
        // Puzzles that began with choices are switched over, so that the second round of each one
        // goes through the keypad.
        if (each.hasChoices) {
            game.say("tap AnswerType");
            game.wait(0.6);
            game.waitForTurn();
        }
        ASSERT_FALSE(game.round()->state().choices);
        game.playRound([](int) { return true; });
        ASSERT_TRUE(game.hasResult());
        EXPECT_EQ(game.round()->outcome().right, game.round()->outcome().total);
    }
}

TEST(PuzzleGames, ASlipStaysWhereItWasMadeAndComesBackLast) {
    PuzzlePlayer game("FunMath/txt_CrossMath");
    // A copy, because now() will mean another cell as soon as the puzzle goes on, and the right
    // text is needed for comparing.
    const PuzzleCell first = game.now();
    game.answer(false);
    game.wait(0.1);
    std::string slip = game.shown(first);
    EXPECT_NE(slip, first.text);
    game.waitForTurn();
    auto blanks = game.game()->puzzle().blanks();
    // Choosing another blank by hand must leave the slip standing in its cell, so that the child
    // can still see it.
    game.choose(game.game()->puzzle().cells[size_t(blanks[1])]);
    EXPECT_EQ(game.game()->asked(), blanks[1]);
    EXPECT_EQ(game.shown(first), slip);
    // One answer fewer than there are blanks. The cell with the slip is left over and has to be
    // asked by itself, after the others and emptied.
    for (size_t i = 1; i < blanks.size(); ++i) game.answerAndWait(true);
    EXPECT_EQ(game.nameOf(game.now()), game.nameOf(first));
    EXPECT_EQ(game.shown(first), "");
    game.answerAndWait(true);
    EXPECT_TRUE(game.hasResult());
}

TEST(PuzzleGames, AFingerMayBeDownWhileTheFirstBlockComesLater) {
    PuzzlePlayer game("FunMath/txt_BoxPuzzle");
    game.say("tap AnswerType");
    game.wait(1);
    game.waitForTurn();
    const auto blanks = game.game()->puzzle().blanks();
    const auto& cells = game.game()->puzzle().cells;
    const int first = game.game()->asked();
    // The last blank is answered out of turn, so the one asked at the beginning is still open and
    // is what the puzzle returns to.
    game.choose(cells[size_t(blanks.back())]);
    game.answer(true);
    game.wait(0.2);
    // Any blank other than the one the puzzle returns to. A box puzzle has five, so there is one
    // to find.
    const int touched = *std::ranges::find_if(blanks, [&](int blank) { return blank != first; });
    game.say("press " + game.nameOf(cells[size_t(touched)]));
    game.wait(0.3);
    // The finger is down on another cell while the puzzle moves on by itself. Pressing alone
    // chooses nothing; the cell is chosen on release.
    EXPECT_EQ(game.game()->asked(), first);
    game.say("release");
    game.wait(0.1);
    EXPECT_EQ(game.game()->asked(), touched);
}

TEST(PuzzleGames, HalfANumberIsNoMistake) {
    PuzzlePlayer game("FunMath/txt_CrossMath");
    game.say("tap AnswerType");
    game.wait(0.6);
    game.waitForTurn();
    auto cells = game.game()->puzzle().cells;
    auto blanks = game.game()->puzzle().blanks();
    auto isLong = [&](int blank) { return cells[size_t(blank)].text.size() == 2; };
    const auto half = std::ranges::find_if(blanks, isLong);
    ASSERT_NE(half, blanks.end());
    // Any second blank will do: number 1 if the long one is number 0, else number 0. Both cells
    // are copies, so they keep their names and texts while the puzzle goes on.
    const PuzzleCell begun = cells[size_t(*half)], other = cells[size_t(blanks[half == blanks.begin() ? 1 : 0])];
    if (game.game()->asked() != *half) game.choose(begun);
    // One key is too little for this cell, so nothing is judged yet. Going to another cell then
    // drops what was begun instead of counting it as a slip.
    game.say("key 1");
    game.choose(other);
    EXPECT_EQ(game.shown(begun), "");
}

TEST(PuzzleGames, ATapSoonAfterARightAnswerChoosesWhatComesNext) {
    PuzzlePlayer game("FunMath/txt_CrossMath");
    game.answer(true);
    // There is deliberately no waitForTurn here: the tap comes while the puzzle may still be busy
    // going on, and the child's choice must win over the cell that would come by itself.
    game.wait(0.7);
    const PuzzleCell last = game.game()->puzzle().cells[size_t(game.game()->puzzle().blanks().back())];
    game.choose(last);
    EXPECT_EQ(game.nameOf(game.now()), game.nameOf(last));
}

TEST(PuzzleGames, WhatIsTypedAfterATapStandsWhereTheTapWas) {
    for (bool isRight : {true, false})
        for (float later : {0.1f, 0.35f, 0.6f, 0.9f}) {
            SCOPED_TRACE(std::to_string(later) + (isRight ? " after a right number" : " after a slip"));
            PuzzlePlayer game("FunMath/txt_BoxPuzzle");
            game.say("tap AnswerType");
            game.wait(1);
            game.waitForTurn();
            const PuzzleCell last = game.game()->puzzle().cells[size_t(game.game()->puzzle().blanks().back())];
            game.answer(isRight);
            game.wait(later);
            game.say("tap " + game.nameOf(last));
            // The key follows the tap with no time between them, so the digit must already belong
            // to the tapped cell. The first digit is enough to compare, as the number may have
            // two.
            game.say("key " + last.text.substr(0, 1));
            EXPECT_EQ(game.shown(last).substr(0, 1), last.text.substr(0, 1));
        }
}

TEST(PuzzleGames, TypedDigitsCanBeTakenBackAndTheThirdSlipBringsAHint) {
    PuzzlePlayer game("FunMath/txt_GuessTheDigit");
    game.say("set FunMath/GuessTheDigitMode/LevelCount 4");
    // The level is changed while the game is open, so the game is left and opened again to start
    // with it.
    game.leave();
    ASSERT_TRUE(openByName("FunMath/txt_GuessTheDigit"));
    game.waitForTurn();
    // Looked up anew at each call, because the hint doesn't exist until it is earned.
    auto hint = [&] { return game.find(game.nameOf(game.now()) + "/Hint/HintObject"); };
    for (int slips = 1; slips <= 3; ++slips) {
        // Checked before each slip: none after 0, 1 or 2 slips, and the hint must be there after
        // the third.
        EXPECT_FALSE(hint());
        game.answerAndWait(false);
    }
    ASSERT_TRUE(hint());
    EXPECT_EQ(hint()->get<Text>()->text(), game.now().text);
    game.say("key Backspace");
    // Backspace takes back what is typed and is no answer, so the count stays at 3.
    EXPECT_EQ(game.round()->state().questions[0].slips, 3);
    game.answerAndWait(true);
    EXPECT_EQ(game.round()->state().question, 1);
}

TEST(PuzzleGames, TheFirstRoundShowsHowItGoes) {
    // A plain GamePlayer, because PuzzlePlayer would mark the help as seen before the puzzle
    // opens.
    GamePlayer game;
    ASSERT_TRUE(openByName("FunMath/txt_BoxPuzzle"));
    game.waitForTurn();
    EXPECT_TRUE(game.find("HintObject"));
    for (int i = 0; i < 2; ++i) {
        game.answer(true);
        game.wait(0.1);
        game.waitForTurn();
    }
    EXPECT_TRUE(game.find("PuzzleHelp"));
    // Two right answers complete the help, and that is stored, so it need not come again.
    EXPECT_EQ(Children::get(boxPuzzleHints), "20");
}
