/*
 * Holds the common course of the shape puzzles. Letters are drawn as the shapes picked for the
 * question, and answers go through write() into the boxes, both of which the single games provide.
 * openBoxes() empties them, judge() fills them with what was given, and show() marks them.
 */
#include "games/shapes/shape_game.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/data/number.h"
#include "play/tutorial/solved_page.h"
#include "questions/choices.h"

void ShapeGame::fields(Fields& f) {
    RoundGame::fields(f);
    f("nib", nib);
}

RoundRules ShapeGame::rules() const {
    RoundRules rules;
    rules.choices.records = rules.keypad.records = 0;
    rules.answerTypes = AnswerTypes::Choices;
    return rules;
}

// Each shape is taken off the shuffled list, so none is dealt twice. The list must hold at least
// four.
void ShapeGame::pickShapes() {
    auto any = shuffledShapes();
    shapes.clear();
    for (const char* letter : {"x", "y", "z", "w"}) {
        shapes[letter] = any.back();
        any.pop_back();
    }
}

void ShapeGame::draw(Object& place, const std::string& expression) const {
    auto row = place.getBelow<ExpressionRow>();
    row->shapes = shapes;
    row->show(expression);
}

void ShapeGame::showSolved(Object& page) const {
    auto lines = solution();
    // The page needs at least as many children as there are lines.
    for (size_t i = 0; i < lines.size(); ++i) draw(*page.children()[i], withAnswer(lines[i]));
}

void ShapeGame::dealNumbers() { options->deal(wrongNumbers(readFloat(rightAnswer), choicesWanted()), rightAnswer); }

void ShapeGame::openBoxes() {
    given.clear();
    write("");
    for (const auto& box : boxes()) showBox(*box, true);
}

Verdict ShapeGame::judge(const AnswerEntry& pressed) {
    const Verdict verdict = judgeWritten(pressed);
    // After judging, so that the boxes show `given` as judgeWritten() leaves it.
    write(given);
    return verdict;
}

void ShapeGame::show(Do what) {
    if (what == Do::Reveal) write(rightAnswer);
    // Other steps leave the boxes as they are. A revealed answer is marked as right, but the nib
    // doesn't react to it.
    if (what != Do::Reveal && what != Do::Right && what != Do::Wrong) return;
    for (const auto& box : boxes()) {
        showBox(*box, false);
        markBox(*box, what != Do::Wrong);
    }
    if (what == Do::Reveal) return;
    nib->answered(what == Do::Right);
}
