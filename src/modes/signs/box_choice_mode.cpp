/*
 * Lets the child fill boxes in a written expression by choosing among options. One box is open at
 * a time, and write, judge and show all work on that one, so openBox must come after
 * showExpression.
 */
#include "modes/signs/box_choice_mode.h"

#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/answer_box.h"
#include "questions/answer_lines.h"

void BoxChoiceMode::fields(Fields& f) {
    RoundMode::fields(f);
    f("row", row);
    f("nib", nib);
}

void BoxChoiceMode::woken() {
    RoundMode::woken();
    world().onResize.subscribe(this, &BoxChoiceMode::resized);
}

void BoxChoiceMode::showExpression(const std::string& expression) {
    row->show(expression);
    placeNib();
}

void BoxChoiceMode::openBox(size_t number) {
    // A new expression may have fewer boxes than the last; the old number is then out of range and
    // there is nothing to close.
    if (open < boxes().size()) showBox(*box(), false);
    open = number;
    write("");
    showBox(*box(), true);
}

void BoxChoiceMode::write(const std::string& answer) { box()->find("Txt")->get<Text>()->set(withMinus(answer)); }

Verdict BoxChoiceMode::judge(const AnswerEntry& pressed) {
    // Kept as it was pressed, while the box shows it with a proper minus sign.
    given = pressed.value;
    write(given);
    return RoundMode::judge(pressed);
}

void BoxChoiceMode::show(Do what) {
    if (what == Do::Reveal) write(rightAnswer);
    if (what != Do::Reveal && what != Do::Right && what != Do::Wrong) return;
    showBox(*box(), false);
    markBox(*box(), what != Do::Wrong);
    // A revealed answer is marked as right, but the nib reacts only to the child's own.
    if (what != Do::Reveal) nib->answered(what == Do::Right);
}
