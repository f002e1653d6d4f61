/*
 * Passes presses, drags, keys and focus on one number up to the game and shows the colours that
 * the game asks for. Presses, keys and focus tell the cell that write() stored, drags and releases
 * only the finger.
 */
#include "games/maketen/ten_cell.h"

#include "games/maketen/make_ten_game.h"
#include "platform/show/text.h"

static Registered<TenNumber> registered;

void TenNumber::fields(Fields& f) {
    Control::fields(f);
    f("face", face);
    f("number", number);
    f.state("kept", kept);
    f.state("cell", cell);
}

void TenNumber::write(int which, int value) {
    cell = which;
    number->set(std::to_string(value));
}

void TenNumber::mark(Colour line) {
    stopTweens(face);
    face->setColour(line);
    scaleTo(object, 1.08f, 0.15f).ease(Ease::OutBack);
}

// The colour shows at once, and after 0.3 s fades back to kept, so that a cell already in a
// lasting colour gets that one back. A mark() or unmark() before then stops the fade.
void TenNumber::refuse(Colour line) {
    face->setColour(line);
    colourTo(face, kept, 0.25f).delay(0.3f);
}

void TenNumber::keep(Colour line) {
    kept = line;
    unmark();
}

void TenNumber::unmark() {
    stopTweens(face);
    face->setColour(kept);
    scaleTo(object, 1, 0.15f);
}

Ref<MakeTenGame> TenNumber::game() const { return object->getAbove<MakeTenGame>(); }

void TenNumber::pressed(const Touch& touch) { game()->onDown(cell, touch.finger); }
void TenNumber::dragged(const Touch& touch) { game()->onDrag(touch.finger, touch.at); }
void TenNumber::released(const Touch& touch) { game()->onUp(touch.finger); }
void TenNumber::submit() { game()->onKey(cell); }
void TenNumber::focusChanged(bool has) {
    if (has) game()->onFocus(cell);
}
