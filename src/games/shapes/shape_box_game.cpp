/*
 * Asks which box comes out when boxes of shapes are added or taken away. generate() makes the
 * puzzles of a round, and ask() draws the current one and deals the options as words: "right" for
 * the result, or the index of a wrong box. The same drawing serves the page with the solution,
 * where the result is shown too.
 */
#include "games/shapes/shape_box_game.h"

#include "games/shapes/shape_grid.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "shell/games.h"

namespace {
Registered<ShapeBoxGame> registered;
constexpr int questionsOfRound = 10;

// In Box_0, Sign_0, Box_1, Sign_1 and Box_2.
void showPuzzle(Object& content, const ShapeBoxPuzzle& puzzle) {
    for (size_t i = 0; i < 3; ++i) {
        auto number = std::to_string(i);
        Object* box = content.find("Box_" + number);
        box->setActive(i < puzzle.boxes.size());
        if (box->isActive()) box->getBelow<ShapeGrid>()->show(puzzle.boxes[i]);
        // Three boxes have only two signs between them.
        if (i == 2) break;
        Object* sign = content.find("Sign_" + number);
        sign->setActive(i < puzzle.operators.size());
        if (sign->isActive()) sign->get<Text>()->set(puzzle.operators[i] == "-" ? "−" : "+");
    }
}
}  // namespace

void ShapeBoxGame::fields(Fields& f) {
    ShapeGame::fields(f);
    f("panel", panel);
    f("content", content);
}

void ShapeBoxGame::woken() {
    ShapeGame::woken();
    world().onResize.subscribe(this, &ShapeBoxGame::resized);
}

int ShapeBoxGame::generate() {
    beginLevel();
    // One less than the choices, because the right box joins them: four choices need three wrong
    // ones.
    puzzles = ShapeBoxes::makePuzzles(questionsOfRound, choicesWanted() - 1);
    return static_cast<int>(puzzles.size());
}

// There is more to look at, so it stays longer.
RoundRules ShapeBoxGame::rules() const {
    RoundRules rules = ShapeGame::rules();
    rules.times.chosenNext = 1600;
    rules.times.revealedNext = 3000;
    return rules;
}

void ShapeBoxGame::ask(Why why) {
    // On a retry the puzzle and the options stay as they were dealt.
    if (why == Why::Retry) return;
    const ShapeBoxPuzzle& puzzle = this->puzzle();
    showPuzzle(*content, puzzle);
    rightAnswer = "right";
    std::vector<std::string> wrong;
    for (size_t i = 0; i < puzzle.wrongAnswers.size(); ++i) wrong.push_back(std::to_string(i));
    options->deal(wrong, rightAnswer);
    for (const auto& option : options->all()) {
        std::string which = options->valueOf(option);
        option->find("Txt")->setActive(false);
        // The option's word leads back to its box: "right" to the result, "1" to wrongAnswers[1].
        // The word itself is hidden.
        option->getBelow<ShapeGrid>()->show(which == rightAnswer ? puzzle.result : puzzle.wrongAnswers[readInt(which)]);
    }
    shareRoom();
}

// Called after each deal and on every resize, since both change how the options fit.
void ShapeBoxGame::shareRoom() { options->shareRoom(*panel, {540, 240}); }

void ShapeBoxGame::showSolved(Object& page) const {
    const ShapeBoxPuzzle& puzzle = this->puzzle();
    showPuzzle(*page.findDeep("Puzzle"), puzzle);
    page.findDeep("Result")->get<ShapeGrid>()->show(puzzle.result);
}
