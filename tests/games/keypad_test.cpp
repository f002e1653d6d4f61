// Whole rounds of all ways to play by keypad.
#include <set>

#include "game_player.h"
#include "games/counting/counting_game.h"
#include "games/geometry/figure_game.h"
#include "games/grids/grid_game.h"
#include "games/shapes/shape_sums_game.h"
#include "games/solving/solving_game.h"
#include "play/box_game.h"
#include "play/column/written_game.h"

namespace {
// Types the right answer in any game with a keypad by asking the game itself what is missing, so
// one loop can play them all.
struct Typist : GamePlayer {
    template <class Game>
    Ref<Game> game() {
        return Games::screen()->get<Game>();
    }
    // Null means that the game on the screen keeps no such steps, and missing() then tries the
    // other kinds.
    const StepEntry* steps() {
        if (auto boxes = game<BoxGame>()) return &boxes->work();
        if (auto solving = game<SolvingGame>()) return &solving->work();
        if (auto figure = game<FigureGame>()) return &figure->work();
        return nullptr;
    }
    // What is still to come in the box that is next.
    std::string missing() {
        if (const StepEntry* work = steps()) {
            const StepBox& box = work->now();
            // What is typed already is cut off: of "24" with "2" in the box, "4" is left. A sign
            // is taken whole.
            return box.isNumber() ? box.text.substr(work->textOf(work->row(), work->box()).size()) : box.text;
        }
        if (auto written = game<WrittenGame>()) {
            const ColumnEntry& work = written->work();
            const ColumnPlan& plan = work.plan();
            // The cursor counts steps of the work, and order tells which cell of the plan each
            // step fills.
            return plan.cells[plan.order[work.cursor()]].text.substr(work.textOf(work.cursor()).size());
        }
        if (auto counting = game<CountingGame>()) return counting->shownBoard().answers()[round()->state().blank];
        if (auto grid = game<GridGame>()) return grid->puzzle().cells[grid->asked()].text;
        // Whatever is none of the kinds above has to be a ShapeSumsGame.
        return std::to_string(game<ShapeSumsGame>()->asked().answer());
    }
    void closeHelp() {
        // Closes what lies over the round until the round is on top. It stops at a result, which
        // must stay open, and after five tries, so a screen that won't close can't hang the test.
        for (int i = 0; i < 5 && !hasResult() && !Screens::isOnTop(*round()); ++i) {
            Screens::close(Screens::topScreen());
            wait(0.6);
        }
    }
    void type(const std::string& key) {
        closeHelp();  // some comes while a child works
        say("tap Key_" + key);
    }
    void answer(bool) override {
        // What is missing is asked anew for each box, until the round is no longer open; the limit
        // ends a game that never accepts its answer.
        for (int box = 0; box < 100 && round()->state().state == Round::Open; ++box) {
            const std::string text = missing();
            // The whole text names the key here, as a sign like × is more than one char.
            if (!std::isdigit(text[0])) {
                type(text);
                continue;
            }
            // For 24 the keys are 2, backspace, 2, 4. A single digit can't be tried like this,
            // because it may complete the answer at once.
            if (text.size() > 1) {  // wiped and typed again
                type(text.substr(0, 1));
                type(Keypad::backspace);
            }
            for (char digit : text) type(std::string(1, digit));
        }
    }
};
}  // namespace

TEST(Keypad, NothingTrueIsRefusedNorAskedTwiceInARound) {
    Typist game;
    int played = 0;
    for (const Way& way : allWays()) {
        SCOPED_TRACE(way.topic + " " + way.name);
        game.say("set " + way.topic + "/" + way.name + "/isAnsType4Option 0");
        if (!openByName(way.topic + "/" + way.name)) continue;  // not offered on a screen like this
        game.wait(0.3);
        if (auto round = game.round()) {
            game.waitForTurn();
            game.closeHelp();
            // Some rounds still start with choices, so they are switched to the keypad where they
            // let the child do so.
            if (round->usesChoices() && round->offersAnswerTypes()) round->switchInput();
            game.wait(0.1);
            std::set<std::string> asked;
            int question = -1;
            for (int i = 0; i < 100 && !round->usesChoices() && !game.hasResult(); ++i) {
                game.closeHelp();
                game.waitForTurn();
                if (round->state().state != Round::Open) continue;
                const std::string equation = round->pastAnswer(round->state().question).equation;
                // exchange stores the new index and gives back the old one, so this is true once
                // per question, however often the loop comes by.
                const bool isNew = std::exchange(question, round->state().question) != round->state().question;
                if (isNew && !equation.empty() && way.name != "txt_DoubleMode")  // there are only eight of one digit
                    EXPECT_TRUE(asked.insert(equation).second) << equation << " comes again";
                game.answer(true);
                // The stored index is used because the round may have moved on to its next
                // question by now.
                ASSERT_EQ(round->state().questions[question].slips, 0) << equation;
                game.wait(0.1);
            }
            played += game.hasResult();
        }
        Games::backToMenu();
        game.wait(0.1);
    }
    // Ways that aren't offered or keep their choices are passed over, so this makes sure that
    // enough rounds were really played.
    EXPECT_GT(played, 80);
}
