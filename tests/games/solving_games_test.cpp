// Expressions that are solved row by row, played to their result.
#include <gtest/gtest.h>

#include "game_player.h"
#include "games/solving/solving_game.h"
#include "platform/data/characters.h"
#include "platform/data/contains.h"
#include "platform/show/text.h"
#include "play/replay.h"
#include "store/children.h"

namespace {
// Plays a typed question by asking the StepEntry which box comes next and pressing the keys for
// its text. answer() leaves questions with choices to GamePlayer and otherwise fills row after row
// until the round is no longer open.
struct SolvingPlayer : GamePlayer {
    explicit SolvingPlayer(const std::string& start = "start language=EN") : GamePlayer(start) {
        say("set isShowAutoFillStepsHelp 1");
    }
    Ref<SolvingGame> game() { return Games::screen()->get<SolvingGame>(); }
    const StepEntry& work() { return game()->work(); }

    void open(const std::string& button, bool byChoices) {
        say("set " + button + "/isAnsType4Option " + (byChoices ? "1" : "0"));
        ASSERT_TRUE(openByName(button));
        waitForTurn();
    }
    // Odd presses tap the key on the screen and even ones go through the key command, so both ways
    // of input are used. The count runs on from box to box and is not reset.
    void press(const std::string& sign) { say((++pressed % 2 ? "tap Key_" : "key ") + sign); }
    void fillBox(bool right = true) {
        // The text is copied before the first key, because pressing moves the entry on while the
        // loop below still needs the digits of this box.
        std::string text = work().now().text;
        if (work().now().kind == StepBox::Sign) return press(right ? text : text == "+" ? "-" : "+");
        // A wrong number has as many digits as the right one and differs in each of them: 39 is
        // typed as 41, as 9 turns into 1.
        for (char digit : text)
            press(std::string(1, right ? digit : digit == '9' ? '1' : static_cast<char>(digit + 1)));
    }
    void fillRow(bool right = true) {
        // The row number is remembered at the start, so the loop ends when the entry moves to the
        // next row. It also ends when the round is no longer open, which is how a slip or the last
        // row stops it.
        for (int row = work().row(); work().row() == row && game()->state().state == Round::Open;) fillBox(right);
    }
    void answer(bool right) override {
        if (game()->usesChoices()) return GamePlayer::answer(right);
        while (game()->state().state == Round::Open) fillRow(right);
        EXPECT_TRUE(find("Mark")) << "colours alone don't tell all children whether it was right";
    }
    int pressed = 0;
};
constexpr const char *mixed = "BODMAS/txt_MixOperation", *medium = "Algebra/txt_Medium", *hard = "Algebra/txt_Hard",
                     *simplify = "Algebra/txt_SimplifyExpressions";
}  // namespace

TEST(SolvingGames, EveryWayEndsWithAllRight) {
    SolvingPlayer game("start language=AR size=1136x640");
    for (const char* button : {mixed, medium, hard, simplify})
        for (bool byChoices : {true, false}) {
            SCOPED_TRACE(std::string(button) + (byChoices ? " by choices" : ""));
            game.open(button, byChoices);
            const std::string name = game.textOf("Title");
            game.playRound([](int) { return true; });
            ASSERT_TRUE(game.hasResult());
            EXPECT_EQ(game.textOf("GameName"), name);
            EXPECT_EQ(game.game()->outcome().right, 10);
            game.goHome();
        }
}

TEST(SolvingGames, AWrongRowIsTriedAgainFromItsFirstSlip) {
    SolvingPlayer game("start language=EN seed=4");
    game.open(medium, false);
    int row = game.work().row();
    std::string first = game.work().now().text;
    game.fillBox();
    // The first box has been filled correctly, so this is the box where the wrong keys begin. The
    // entry has to come back to it and keep what stands before it.
    int slip = game.work().box();
    game.fillRow(false);
    game.wait(0.1);
    EXPECT_EQ(game.work().box(), slip);
    EXPECT_EQ(answersInReport(), 0) << "typed answers are reported once they are right";
    game.waitForTurn();
    EXPECT_EQ(game.work().row(), row);
    EXPECT_EQ(game.work().textOf(row, slip), "");
    game.answer(true);
    game.wait(0.1);
    const KeptAnswer& answer = AnswerReport::report().at(0).answers.at(0);
    const WorkedQuestion& question = game.game()->asked();
    EXPECT_EQ(answer.equation, question.equation + ";" + question.answer);
    EXPECT_EQ(answer.given, question.answer);
    EXPECT_EQ(answer.status, 1);
    // The slip shows up here as one try, while the answer itself counts as right and the outcome
    // has nothing wrong.
    EXPECT_EQ(answer.tries, 1);
    EXPECT_EQ(game.game()->outcome().wrong, 0);
}

TEST(SolvingGames, WithoutRetriesASlipIsReported) {
    SolvingPlayer game("start language=EN seed=4");
    // With this at 1 the slip is reported at once, with status 0. The test above makes the same
    // slip without this setting and finds no answer in the report.
    game.say("set isRetryQuestionOn 1");
    game.open(medium, false);
    game.fillBox();
    game.fillRow(false);
    game.wait(0.1);
    ASSERT_EQ(answersInReport(), 1);
    EXPECT_EQ(AnswerReport::report().at(0).answers.at(0).status, 0);
}

TEST(SolvingGames, AllGoesOnFromTheRowThatTheChildHasWritten) {
    SolvingPlayer game;
    game.open(mixed, false);
    // Looks for a row of two different numbers whose sign allows them to be swapped. With equal
    // numbers the swapped row would read like the planned one and prove nothing.
    auto isSum = [](const StepRow& row) {  // = 4 + 12
        return row.boxes.size() == 4 && isOneOf(row.boxes[2].text, {"+", "×"}) &&
               row.boxes[1].text != row.boxes[3].text;
    };
    while (!isSum(game.work().rows()[game.work().row()])) {
        game.fillRow();
        game.wait(0.1);
        game.waitForTurn();
    }
    const int row = game.work().row();
    // A copy, because the entry's row is to be replaced by what the child writes, and the checks
    // below still need the planned order.
    const auto planned = game.work().rows()[row].boxes;
    // The second number is typed first and no sign is pressed: for = 4 + 12 the keys 1, 2, 4 have
    // to give =12+4.
    for (char digit : planned[3].text + planned[1].text) game.press({digit});
    ASSERT_EQ(game.work().row(), row + 1);
    const std::string sum = planned[3].text + planned[2].text + planned[1].text;
    EXPECT_EQ(game.work().written(row), "=" + sum);
    // The next row must be worked out from the swapped sum, which has * in work where the board
    // shows ×.
    EXPECT_EQ(game.work().now().work, replaced(sum, "×", "*"));
    EXPECT_EQ(game.game()->solution()[row].boxes[1].text, planned[3].text) << "its film";
}

TEST(SolvingGames, WhatIsWrittenStaysWhereItIs) {
    SolvingPlayer game("start language=EN seed=4");
    game.open(mixed, false);
    const float before = game.find("Step_1")->worldRect().max.y;
    game.fillRow();
    game.wait(0.1);
    EXPECT_FLOAT_EQ(game.find("Step_1")->worldRect().max.y, before);
}

TEST(SolvingGames, WhatStaysTheSameCanFillItself) {
    SolvingPlayer game("start language=EN seed=4");
    // The constructor has set this to 1. With 0 the first tap on AutoFill brings up the help, and
    // the second tap is the one after which the choice is stored as 1.
    game.say("set isShowAutoFillStepsHelp 0");
    game.open(mixed, false);
    game.wait(1);
    game.say("tap AutoFill");
    game.wait(1);
    game.say("expect AutoFillHelp");  // the first time it is only explained
    game.say("back");
    game.wait(1);
    game.say("tap AutoFill");
    game.wait(1);
    EXPECT_EQ(Children::choice("BODMAS", "MixOperationMode", "IsAutoFillSteps"), "1");
    while (game.game()->state().state == Round::Open) {
        // Signs and copied numbers must have filled themselves, so the entry may stop at nothing
        // but typed results.
        EXPECT_EQ(game.work().now().kind, StepBox::Typed);
        game.fillBox();
    }
    game.wait(0.1);
    EXPECT_EQ(game.game()->outcome().right, 1);
}

TEST(SolvingGames, SimplifyingGetsHarderWithEachRound) {
    SolvingPlayer game;
    auto level = [] { return Children::choice("Algebra", "SimplifyExpressionsMode", "LevelCount"); };
    game.open(simplify, true);
    EXPECT_EQ(level(), "1");
    char last = game.game()->asked().answer.back();
    EXPECT_TRUE(last == 'x' || last == 'y') << game.game()->asked().answer;
    // Answers are counted from 1, so the first is given wrong and the later ones right. The level
    // still goes up to 2 when the round is played again.
    game.playRound([](int answer) { return answer > 1; });  // the first one is lost
    EXPECT_EQ(game.game()->outcome().wrong, 1);
    game.wait(1);
    game.say("tap WrongScore");
    game.wait(1);
    game.say("expect QuestionTxt/Question");
    game.say("back");
    game.wait(1);
    game.say("tap PlayAgain");
    game.wait(1);
    EXPECT_EQ(level(), "2");
}

TEST(SolvingGames, TheSolutionOpensBracketsBeforeItAddsUp) {
    SolvingPlayer game;
    // Brackets are multiplied out in a row of their own: 5 × 9x and 5 × 4y give 45x−20y, while
    // +4y+4x is carried down unchanged. Without brackets like terms are added at once, so 2x+3y+4x
    // becomes 6x+3y.
    for (auto [expression, next] :
         {std::pair{"5(9x-4y)+4y+4x", "=45x−20y+4y+4x"}, {"3(2x+5)", "=6x+15"}, {"2x+3y+4x", "=6x+3y"}}) {
        fixEquation(expression);
        game.openExplanation(simplify);
        std::string row;
        for (const Text* text : game.find("SolvedRows/Step_2")->allBelow<Text>()) row += text->text();
        EXPECT_EQ(row, next);
        game.leave();
    }
    // The expression was fixed through a free function and not through the player, so it is
    // cleared here for the tests that come after.
    fixEquation("");
}

TEST(SolvingGames, TheirTutorialsLeaveTheBoardAsItWas) {
    SolvingPlayer game("start language=HI size=1136x640");
    for (const char* button : {mixed, hard, simplify}) {
        SCOPED_TRACE(button);
        game.open(button, button == std::string(simplify));
        game.wait(1);
        // Typed games are left with one row written, so that the tutorial is opened over a half
        // solved question and has something to disturb.
        if (!game.game()->usesChoices()) game.fillRow();
        int row = game.work().row();
        game.say("tap Tutorial");
        game.wait(45);
        game.stage().picture();
        game.say("back");
        game.wait(1);
        EXPECT_EQ(game.work().row(), row);
        // The same question must still be solvable from the row where the tutorial interrupted it.
        game.answer(true);
        game.wait(0.1);
        EXPECT_EQ(game.game()->outcome().right, 1);
        game.leave();
    }
}
