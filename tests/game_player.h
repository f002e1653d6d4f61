// Plays a round of any game as a child does. What isn't answered by a choice is for the test of that game.
#pragma once
#include <gtest/gtest.h>

#include <functional>

#include "app/game.h"
#include "boards/answer_options.h"
#include "platform/app/player.h"
#include "platform/control/control.h"
#include "platform/data/random.h"
#include "play/round_game.h"
#include "shell/games.h"
#include "store/report.h"

struct GamePlayer : Player {
    explicit GamePlayer(const std::string& start = "start language=EN")
        : Player({beginGame, openByName, setChildValue, endGame}) {
        say(start);
        for (const char* help : {"isShowQuestionTypeSetHelp", "isShowAutoCarrySetHelp"})
            say("set " + std::string(help) + " 1");
    }
    Ref<RoundGame> round() { return Games::screen()->get<RoundGame>(); }
    bool hasResult() { return Game::isOver(); }

    // One right answer, or a wrong one, in whatever way the question wants it.
    virtual void answer(bool right) {
        wait(1.1);  // they come in one after the other
        auto rightOne = find("Options")->get<AnswerOptions>()->rightOption();
        std::string other = rightOne->name == "Option_1" ? "Option_2" : "Option_1";
        say("tap " + (right ? rightOne->name : other));
    }
    // Until the game waits for the child again.
    void waitForTurn() {
        for (int i = 0; i < 60 && !hasResult() && round()->state().state != Round::Open; ++i) wait(0.3);
    }
    void playRound(const std::function<bool(int)>& isRight) {
        waitForTurn();
        for (int i = 0; i < 80 && !hasResult(); ++i) {
            answer(isRight(i));
            wait(0.1);
            waitForTurn();
        }
    }
    // Any button, the back key or another window, once or twice. It seldom leaves.
    void pressAnything(Random& dice) {
        std::vector<std::string> names;
        for (const Control* control : world().root()->allBelow<Control>()) {
            const std::string& name = control->object->name;
            bool leaves = name == "Home" || name == "Yes";
            if (!leaves || dice.below(8) == 0) names.push_back(name);
        }
        bool isBack = names.empty() || dice.below(12) == 0;
        std::string what =
            isBack ? "back" : "tap " + names[static_cast<size_t>(dice.below(static_cast<int>(names.size())))];
        for (int times = dice.between(1, 2); times > 0; --times) {
            try {
                say(what);
            } catch (const Failed&) {  // covered, or gone since
            }
            wait(dice.below(3) * 0.05);
        }
        if (dice.below(20) == 0) world().input.onFocus.raise(false);
        wait(dice.below(5) * 0.3);
    }
    // Opens a game, and what explains its first question.
    void openExplanation(const std::string& way) {
        say("open " + way);
        wait(2);
        while (Screens::topName().ends_with("Help")) say("back"), wait(1);  // that of a new child comes first
        say("tap Tutorial");
        wait(1);
    }
    void leave() {
        for (int i = 0; i < 30 && !find("MainScreen"); ++i) {
            say(find("Yes") ? "tap Yes" : "back");
            wait(0.7);
        }
    }
    void goHome() {
        wait(1);
        say("tap Home");
        wait(1);
    }
};

// A round with every answer right, or every one wrong; then the list behind the result, and home.
inline void playAndLookAtTheList(GamePlayer& game, bool allRight) {
    game.playRound(allRight ? [](int) { return true; } : [](int) { return false; });
    ASSERT_TRUE(game.hasResult());
    EXPECT_EQ(game.round()->outcome().right, allRight ? 10 : 0);
    EXPECT_EQ(game.round()->outcome().wrong, allRight ? 0 : 10);
    game.wait(1);
    game.say(allRight ? "tap RightScore" : "tap WrongScore");
    game.wait(1);
    game.stage().picture();
    game.say("back");
    game.goHome();
}

inline std::vector<KeptAnswer> reported() {
    std::vector<KeptAnswer> all;
    for (const TopicAnswers& topic : AnswerReport::report())
        all.insert(all.end(), topic.answers.begin(), topic.answers.end());
    return all;
}
inline int answersInReport() { return static_cast<int>(reported().size()); }
