/*
 * Plays rounds in which three equations settle what x, y and z are worth, asked in that order. A
 * round begins with generate, which fills the puzzles; ask then draws the current one and opens a
 * single box, chosen by state().blank. The same index picks the right answer and the box that is
 * written to, so the two can't drift apart.
 */
#include "games/shapes/shape_system_game.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "play/answer_hint.h"
#include "questions/fun/fun_rounds.h"
#include "shell/games.h"

namespace {
Registered<ShapeSystemGame> registered;
constexpr int questionsOfRound = 10;
constexpr const char* hint = "+_-";
constexpr const char* letters[] = {"x", "y", "z"};
}  // namespace

void ShapeSystemGame::fields(Fields& f) {
    ShapeGame::fields(f);
    f("equations", equations);
    f("answers", answers);
}

int ShapeSystemGame::generate() {
    puzzles.clear();
    const Way& way = Games::way();
    const auto [least, most] = std::ranges::minmax(way.endsOf(choiceOfButton(levelsChosen)));
    // The lower limit is the beginning of the range that ends at least, so least has to be the end
    // of one of way.ranges. If the chosen ends are 10 and 20 and the range up to 10 begins at 1,
    // the limits are 1 and 20.
    addShapeSystems(puzzles, questionsOfRound, std::ranges::find(way.ranges, least, &Range::to)->from, most);
    return static_cast<int>(puzzles.size());
}

// Nobody can find the next shape without this one.
RoundRules ShapeSystemGame::rules() const {
    RoundRules rules = ShapeGame::rules();
    rules.choices.retries = Retries::UntilRight;
    rules.tellsRetries = true;
    return rules;
}

Outcome ShapeSystemGame::outcome() const {
    Outcome outcome = ShapeGame::outcome();
    // Must follow the call of the base, whose own count of wrong answers it replaces.
    outcome.wrong = outcome.guesses;
    return outcome;
}

Ref<Object> ShapeSystemGame::boxOf(int shape) const { return answers->child(shape)->get<ExpressionRow>()->boxes()[0]; }

void ShapeSystemGame::ask(Why why) {
    const ShapeSystem& q = asked();
    if (why == Why::NewQuestion) {
        pickShapes();
        draw(*equations, joined(q.equations(), "\n"));
        for (int i = 0; i < 3; ++i) {
            draw(*answers->child(i), std::string(letters[i]) + "\n□□");
            // Only a new question puts the "?" back, so going on to y doesn't wipe out what was
            // written for x.
            boxOf(i)->find("Txt")->get<Text>()->set("?");
        }
    }
    // A retry keeps the numbers already dealt; a new question and a next blank need others. With
    // x=4, y=7 and blank 1 the right answer becomes "7".
    if (why != Why::Retry) {
        rightAnswer = std::to_string(std::array{q.x, q.y, q.z}[state().blank]);
        dealNumbers();
    }
    openBoxes();
    showAnswerHint(boxOf(state().blank), rightAnswer, hint);
}

void ShapeSystemGame::write(const std::string& answer) { boxOf(state().blank)->find("Txt")->get<Text>()->set(answer); }

void ShapeSystemGame::show(Do what) {
    ShapeGame::show(what);
    // Finding x or y isn't enough: the hint counts as learnt once z is right too.
    if (what == Do::Right && lastBlank()) hintLearnt(hint);
}
