/*
 * A number on the board that decides nothing itself: touches, keys and focus go to the mode above
 * it, along with its cell or the finger. The mode sets number and colours through write(), mark(),
 * keep() and unmark().
 */
#include "modes/maketen/ten_cell.h"

#include "modes/maketen/make_ten_mode.h"
#include "platform/show/text.h"

static Registered<MakeTenDraggbleNumber> registered;

void MakeTenDraggbleNumber::fields(Fields& f) {
    Control::fields(f);
    f("face", face);
    f("number", number);
    f.state("kept", kept);
    f.state("cell", cell);
}

void MakeTenDraggbleNumber::write(int which, int value) {
    cell = which;
    number->set(std::to_string(value));
}

// Leaves kept alone, so unmark() can bring back the colour from before.
void MakeTenDraggbleNumber::mark(Colour line) {
    face->setColour(line);
    scaleTo(object, 1.08f, 0.15f).ease(Ease::OutBack);
}

void MakeTenDraggbleNumber::keep(Colour line) {
    kept = line;
    unmark();
}

void MakeTenDraggbleNumber::unmark() {
    face->setColour(kept);
    scaleTo(object, 1, 0.15f);
}

Ref<MakeTenGameplayMode> MakeTenDraggbleNumber::game() const { return object->getAbove<MakeTenGameplayMode>(); }

void MakeTenDraggbleNumber::pressed(const Touch& touch) { game()->OnFingerDown(cell, touch.finger); }
// Dragging and letting go pass the finger but no cell; only pressing ties the two together.
void MakeTenDraggbleNumber::dragged(const Touch& touch) { game()->OnDragging(touch.finger, touch.at); }
void MakeTenDraggbleNumber::released(const Touch& touch) { game()->OnPointerUp(touch.finger); }
void MakeTenDraggbleNumber::submit() { game()->onKey(cell); }
void MakeTenDraggbleNumber::focusChanged(bool has) {
    if (has) game()->onFocus(cell);
}
