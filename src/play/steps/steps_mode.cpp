/*
 * Lets a question be answered by choices or worked out in rows by keypad. Layout, showing and
 * marking each look at state().choices: BoxMode does the showing and marking for choices, while
 * `steps` and `entry` do it for typed rows. judge() adds to the verdict of BoxMode what the child
 * had written in the current box.
 */
#include "play/steps/steps_mode.h"

#include "play/answer_hint.h"

void StepsMode::fields(Fields& f) {
    BoxMode::fields(f);
    f("steps", steps);
    f("panel", panel);
}

void StepsMode::layOut() {
    steps->clear();
    row->breaks = state().choices;
    BoxMode::layOut();
}

// The question stands above its working.
void StepsMode::shareRoom() {
    constexpr float edge = 28, line = 112, besideButton = 96;
    bool isTyped = !state().choices;
    Vec room = panel->size();
    row->object->setEdges(isTyped ? Object::Edges{besideButton, room.y - line + 10, edge, 14}
                                  : Object::Edges{edge, edge, edge, edge});
    steps->object->setActive(isTyped);
    steps->object->setEdges({edge, 12, edge, line});
    nib->setRoom(!isTyped && row->leavesFree(*nib->object));
}

void StepsMode::showWork(bool isOpen) {
    if (state().choices) return BoxMode::showWork(isOpen);
    steps->show(entry);
    // Closed work is only drawn; keys and hint come when the child can go on writing.
    if (!isOpen) return;
    showKeys();
    if (!hintKind().empty()) showAnswerHint(steps->cell(entry.row(), entry.box()), entry.now().text, hintKind());
}

void StepsMode::markWork(bool isRight) {
    if (state().choices) return BoxMode::markWork(isRight);
    steps->mark(entry.row(), isRight);
}

// Of a child who didn't get to the answer the slip is kept.
Verdict StepsMode::judge(const AnswerEntry& pressed) {
    Verdict verdict = BoxMode::judge(pressed);
    // Only an empty `given` is filled, so an answer that BoxMode::judge() has left there isn't
    // overwritten.
    if (verdict == Verdict::Wrong && given.empty()) given = entry.textOf(entry.row(), entry.box());
    return verdict;
}
