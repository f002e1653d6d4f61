// A made-up game of a few lines uses all that games share.
#include <gtest/gtest.h>

#include "menu/game.h"
#include "platform/app/player.h"
#include "platform/data/random.h"
#include "platform/template/template.h"
#include "play/round_mode.h"
#include "shell/game_controller.h"

namespace {
// Counted by the game and set to 0 by play(), so that a test can compare how many answers were
// judged with how many were recorded.
int verdicts, records;  // of the running game
// The program makes the game object itself, so a test can't hand it rules. They are left here
// before play().
RoundRules nextRules;

// Question n, counted from 0, asks for 2 * (n + 6), so the five answers are 12, 14, 16, 18 and 20.
// All have two digits, which judge() relies on to know when typing is finished.
class Doubling : public RoundMode {
protected:
    int generate() override { return 5; }
    RoundRules rules() const override { return nextRules; }
    void setQuestionAndOpion(Why) override {
        // Digits typed for the question before must not count for this one.
        typed.clear();
        currentRunningAns = std::to_string(2 * (round.question + 6));
        options->deal({"1", "2", "3"}, currentRunningAns);
    }
    Verdict judge(const AnswerEntry& e) override {
        if (!round.choices) {
            // The value "10" isn't a digit but empties what was typed.
            if (e.value == "10") return typed.clear(), Verdict::Unfinished;
            typed += e.value;
            if (typed.size() < 2) return Verdict::Unfinished;
        }
        // Reached only by a finished answer: a tapped choice or the second digit.
        ++verdicts;
        return (round.choices ? e.value : typed) == currentRunningAns ? Verdict::Right : Verdict::Wrong;
    }
    void describe(SumwiseData& data) const override {
        ++records;
        data.Equation = std::to_string(round.question);
    }
    std::string answerLine(int question) const override { return "Question " + std::to_string(question + 1); }
    std::string typed;
};
Registered<Doubling> registered;

struct MadeUp : testing::Test, Player {
    MadeUp() : Player({beginGame, openByName, setChildValue, endGame}) {
        addTemplate("Doubling", "<Doubling over='RoundFrame'/>");
        // The rules are global and outlast a test, so each one begins with plain ones.
        nextRules = {};
        say("start language=EN");
    }
    void play() {
        verdicts = records = 0;
        // Topic and text are those of a real button, but the screen is the made-up game.
        ModeButton button{.topic = "Addition", .slot = 1, .text = "txt_1DigitAdd", .screen = "Doubling", .launch = {}};
        ASSERT_TRUE(GameUIController::play(button));
        wait(1);
    }
    Doubling& game() { return *GameUIController::modeScreen()->get<Doubling>(); }
    // Asks for the right option by name, as its place among the four isn't known.
    void tapRight() { say("tap " + find("Options")->get<AnswerOptions>()->rightOption()->name); }
    bool isOver() { return GameMode::isOver(); }
};
}  // namespace

TEST_F(MadeUp, ChoicesKeypadSkipReplayResultAndList) {
    play();
    tapRight();
    wait(2.5);
    say("tap AnswerType");  // keypad
    wait(0.7);
    say("key 9");
    say("key 9");  // wrong
    wait(2.5);
    // The wrong 99 leaves the second question open, and the skip leads on to the third, which
    // wants 16. It stays counted as wrong and not as skipped too.
    say("tap Key_skip");
    wait(2);
    say("key 1");
    // Must drop the 1 just typed. Otherwise the next 1 would make 11, a wrong answer.
    say("tap Replay");
    wait(0.7);
    say("key 1");
    say("key 6");
    wait(2.5);
    say("tap AnswerType");
    for (int i = 0; i < 2; ++i) {
        wait(1.5);
        tapRight();
        wait(2);
    }
    wait(2);
    ASSERT_TRUE(isOver());
    EXPECT_EQ(game().outcome().right, 4);
    EXPECT_EQ(game().outcome().wrong, 1);
    // One record for each question, also for the one that was answered wrong and then left.
    EXPECT_EQ(records, 5);
    say("tap WrongScore");
    wait(1);
    EXPECT_TRUE(find("answerListPopup"));
    say("back");
    wait(1);
    say("tap PlayAgain");
    wait(2);
    EXPECT_FALSE(isOver());
    EXPECT_EQ(game().outcome().right, 0);
    EXPECT_EQ(game().state().state, Round::Open);
}

TEST_F(MadeUp, TimeRunsOnlyWhileTheQuestionCanBeSeen) {
    nextRules.secondsPerQuestion = 10;
    play();
    wait(3);
    int left = game().state().secondsLeft();
    say("tap Pause");
    // Longer than all five questions together, 50 s, so a clock that ran on would end the game.
    wait(60);
    say("tap Resume");
    wait(0.5);
    EXPECT_NEAR(game().state().secondsLeft(), left, 1);
    // Five times 10 s and some time for the change between questions.
    wait(80);
    EXPECT_TRUE(isOver());
    EXPECT_EQ(game().outcome().skipped, 5);
}

TEST_F(MadeUp, AnyOrderOfAnythingEndsWithCountsThatAddUp) {
    // A fixed seed, so a round that fails can be run again with the same steps.
    Random dice(3);
    for (int round = 0; round < 40; ++round) {
        SCOPED_TRACE(round);
        nextRules = {};
        nextRules.secondsPerQuestion = round % 3 == 0 ? 5 : 0;
        play();
        for (int step = 0; step < 400 && !isOver() && find("SafeArea"); ++step) {
            static const char* const buttons[] = {"Option_1", "Option_2", "Option_3", "Option_4", "Key_1",
                                                  "Key_2",    "Key_10",   "Key_skip", "Replay",   "AnswerType",
                                                  "Pause",    "Resume",   "No"};
            // 0 to 12 tap one of the 13 buttons, 13 goes back, 14 loses and regains the focus, 15
            // to 19 type a digit. The 13 has to fit the length of the list.
            int what = dice.below(20);
            if (what < 13) {
                try {
                    say(std::string("tap ") + buttons[what]);
                } catch (const Failed&) {  // not there now
                }
            } else if (what == 13) {
                say("back");
            } else if (what == 14) {
                world().input.onFocus.raise(false);
                world().input.onFocus.raise(true);
            } else {
                say(std::string("key ") + static_cast<char>('0' + dice.below(10)));
            }
            // From 0 to 1.2 s, so that input also falls into the middle of a change.
            wait(dice.below(4) * 0.4);
        }
        for (int i = 0; i < 400 && !isOver(); ++i) {  // whatever is open now: finish it
            // An open dialog is answered first, as it holds up the question beneath.
            if (find("Resume"))
                say("tap Resume");
            else if (find("No"))
                say("tap No");
            else if (find("Options"))
                tapRight();
            else
                say("key 1");
            wait(1);
        }
        ASSERT_TRUE(isOver());
        wait(1);
        Outcome outcome = game().outcome();
        EXPECT_EQ(outcome.right + outcome.wrong + outcome.skipped, 5);
        // Skipped questions are recorded only in rounds with a time limit. With 3 judged and 2
        // skipped there are 5 records, without a limit 3.
        EXPECT_EQ(records, verdicts + (nextRules.secondsPerQuestion > 0 ? outcome.skipped : 0));
        say("tap Home");
        wait(1);
        ASSERT_TRUE(find("MainScreen"));
        // The game has to be gone before the next round starts another.
        ASSERT_FALSE(find("SafeArea"));
    }
}
