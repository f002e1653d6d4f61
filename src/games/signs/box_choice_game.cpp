/*
 * Shows an expression with boxes and fills them from the choices, one at a time. A derived game
 * calls showExpression first and then openBox; from there on judge writes what was pressed and
 * show marks it. All of them work on the box at the index open, so that index must fit the row in
 * sight.
 */
#include "games/signs/box_choice_game.h"

#include "boards/answer_box.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"

void BoxChoiceGame::fields(Fields& f) {
    RoundGame::fields(f);
    f("row", row);
    f("nib", nib);
}

void BoxChoiceGame::woken() {
    RoundGame::woken();
    world().onResize.subscribe(this, &BoxChoiceGame::resized);
}

RoundRules BoxChoiceGame::rules() const {
    RoundRules rules = RoundGame::rules();
    rules.answerTypes = AnswerTypes::Choices;
    return rules;
}

void BoxChoiceGame::showExpression(const std::string& expression) {
    row->breaks = false;  // "=" at the beginning of a second line looks like another sum
    row->show(expression);
    placeNib();
}

void BoxChoiceGame::openBox(size_t number) {
    // After a new expression the old index may lie beyond its boxes, hence the test before the
    // last box is closed.
    if (open < boxes().size()) showBox(*box(), false);
    open = number;
    write("");
    showBox(*box(), true);
}

void BoxChoiceGame::write(const std::string& answer) { box()->find("Txt")->get<Text>()->set(withMinus(answer)); }

Verdict BoxChoiceGame::judge(const AnswerEntry& pressed) {
    given = pressed.value;
    write(given);
    return RoundGame::judge(pressed);
}

void BoxChoiceGame::show(Do what) {
    if (what == Do::Reveal) write(rightAnswer);
    if (what != Do::Reveal && what != Do::Right && what != Do::Wrong) return;
    showBox(*box(), false);
    markBox(*box(), what != Do::Wrong);
    // A revealed answer is marked as right, but the nib isn't told, since the child didn't give
    // it.
    if (what != Do::Reveal) nib->answered(what == Do::Right);
}
