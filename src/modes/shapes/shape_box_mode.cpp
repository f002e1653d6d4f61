/*
 * Asks which picture results from adding and subtracting up to three boxes of shapes. showPuzzle
 * lays out the boxes and signs, for the question itself, the solved page and the tutorial alike.
 * The options are dealt as plain strings, "right" or the index of a wrong answer, and each string
 * then decides which grid its option shows.
 */
#include "modes/shapes/shape_box_mode.h"

#include "modes/shapes/shape_grid.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "questions/fun/fun_rounds.h"
#include "questions/question_generator.h"
#include "shell/game_controller.h"

namespace {
Registered<ShapeBoxPuzzleGamePlayMode> registered;
constexpr int questionsOfRound = 10;
}  // namespace

void showPuzzle(Object& content, const ShapeImagePuzzle& puzzle) {
    for (size_t i = 0; i < 3; ++i) {
        auto number = std::to_string(i);
        Object* box = content.find("Box_" + number);
        // Objects that the puzzle doesn't need are hidden, and the check after it keeps the index
        // within the list. Two boxes and one sign leave Box_2 and Sign_1 hidden.
        box->setActive(i < puzzle.boxes.size());
        if (box->isActive()) box->getBelow<ShapeGrid>()->show(puzzle.boxes[i]);
        // Signs stand between boxes, so there is none after the last: three boxes, two signs.
        if (i == 2) break;
        Object* sign = content.find("Sign_" + number);
        sign->setActive(i < puzzle.operators.size());
        // A hyphen is shown as the longer minus sign; whatever else is in the list shows as a
        // plus.
        if (sign->isActive()) sign->get<Text>()->set(puzzle.operators[i] == "-" ? "−" : "+");
    }
}

void ShapeBoxPuzzleGamePlayMode::fields(Fields& f) {
    ShapeMode::fields(f);
    f("panel", panel);
    f("content", content);
}

void ShapeBoxPuzzleGamePlayMode::woken() {
    ShapeMode::woken();
    world().onResize.subscribe(this, &ShapeBoxPuzzleGamePlayMode::resized);
}

int ShapeBoxPuzzleGamePlayMode::generate() {
    nextLevel("ShapeBoxPuzzleMode");
    QuestionGenerator::instance.clearAllQuestionList();
    auto& questions = QuestionGenerator::instance.lstEquations;
    GenerateShapeBoxPuzzleModeQuestions(questions, questionsOfRound, optionCount());
    return static_cast<int>(questions.size());
}

// There is more to look at, so it stays longer.
RoundRules ShapeBoxPuzzleGamePlayMode::rules() const {
    RoundRules rules = ShapeMode::rules();
    rules.times.chosenNext = 1600;
    rules.times.revealedNext = 3000;
    return rules;
}

void ShapeBoxPuzzleGamePlayMode::setQuestionAndOpion(Why why) {
    // A retry keeps the pictures as they are; dealing again would move the options about.
    if (why == Why::Retry) return;
    const ShapeImagePuzzle& puzzle = asked().shapeImagePuzzle;
    showPuzzle(*content, puzzle);
    currentRunningAns = "right";
    std::vector<std::string> wrong;
    // Three wrong answers are dealt as "0", "1" and "2", so that each option can be traced back to
    // its picture.
    for (size_t i = 0; i < puzzle.wrongAnswers.size(); ++i) wrong.push_back(std::to_string(i));
    options->deal(wrong, currentRunningAns);
    for (const auto& option : options->all()) {
        std::string which = options->valueOf(option);
        // The text holds "right" or an index and would give the answer away.
        option->find("Txt")->setActive(false);
        option->getBelow<ShapeGrid>()->show(
            which == currentRunningAns ? puzzle.result : puzzle.wrongAnswers[static_cast<size_t>(readInt(which))]);
    }
    shareRoom();
}

void ShapeBoxPuzzleGamePlayMode::shareRoom() { options->shareRoom(*panel, {540, 240}); }

void ShapeBoxPuzzleGamePlayMode::showSolved(Object& page) const {
    const ShapeImagePuzzle& puzzle = asked().shapeImagePuzzle;
    showPuzzle(*page.findDeep("Puzzle"), puzzle);
    page.findDeep("Result")->get<ShapeGrid>()->show(puzzle.result);
}
