/*
 * Runs a question whose answer is worked out in rows. With choices, showing and marking are left
 * to BoxGame; with the keypad, `steps` draws what `entry` holds, and the current row and box of
 * `entry` say where marks and hints go. shareRoom() divides the panel between question and
 * working.
 */
#include "play/steps/steps_game.h"

#include "platform/layout/wide.h"
#include "play/answer_hint.h"

void StepsGame::fields(Fields& f) {
    BoxGame::fields(f);
    f("steps", steps);
    f("panel", panel);
}

std::vector<StepRow> StepsGame::solution() const { return state().choices ? working() : entry.rows(); }

void StepsGame::layOut() {
    steps->clear();
    row->breaks = state().choices;
    BoxGame::layOut();
}

// The question stands above its working.
void StepsGame::shareRoom() {
    constexpr float edge = 28, line = 112;
    bool isTyped = !state().choices;
    takeWholeHeight(isTyped && Wide::isNow());
    Vec room = panel->size();
    row->setAlign(isTyped ? Align::Left : Align::Centre);
    // When typed, the question gets a strip 88 high (112 - 10 - 14), and the working keeps clear
    // of the whole 112.
    row->object->setEdges({edge, isTyped ? room.y - line + 10 : edge, edge, isTyped ? 14 : edge});
    steps->object->setActive(isTyped);
    steps->object->setEdges({edge, 12, edge, line});
    nib->setRoom(!isTyped && row->leavesFree(nib->place()));
}

void StepsGame::showWork(bool isOpen) {
    if (state().choices) return BoxGame::showWork(isOpen);
    steps->show(entry);
    if (!isOpen) return;
    showKeys();
    if (!hintKind().empty()) showAnswerHint(steps->cell(entry.row(), entry.box()), entry.now().text, hintKind());
}

void StepsGame::markWork(bool isRight) {
    if (state().choices) return BoxGame::markWork(isRight);
    steps->mark(entry.row(), isRight);
}

// The rows that are begun, and the answer in the question: it may be some rows further on.
void StepsGame::writeRight() {
    // The copy must be taken before correct() changes `entry`: the board needs both states to show
    // what was put right.
    const StepEntry before = entry;
    entry.correct();
    showWork(false);
    steps->correct(before, entry);
    row->show(withAnswer("<right>" + rightAnswer + "</right>"));
    round.lookLonger(1500);
}
