/*
 * Gives buttons and toggles their answer to fingers and keys. A press shrinks a button and, if it
 * has a `held` handler, sets hold() going; release or hiding undoes both, and submit() then clicks
 * unless hold() has run. A toggle keeps its state in `on`, which set() changes, and from there the
 * others in its group are switched off.
 */
#include "platform/control/button.h"

#include "platform/world/object.h"

namespace {
Registered<Button> button;
Registered<Toggle> toggle;
Registered<ToggleGroup> group;
constexpr float pressedScale = 0.94f, holdAfter = 0.5f, holdEvery = 0.1f;
}  // namespace

void Button::fields(Fields& f) {
    Control::fields(f);
    f.may("click", click);
    f.may("held", held);
}

void Button::shrink(bool down) {
    if (isDown == down || (down && isTweening(object))) return;  // a wobble would end at this size
    isDown = down;
    if (down) fullScale = object->scale();
    if (!down && object->scale() != fullScale * pressedScale) return;  // something else has changed it meanwhile
    object->setScale(down ? fullScale * pressedScale : fullScale);
}

void Button::pressed(const Touch&) {
    if (!isUsable()) return;
    shrink(true);
    wasHeld = false;
    if (held) every(holdEvery, &Button::hold, holdAfter);
}

void Button::hold() {
    // submit() clears this mark and skips one click, so a long press counts as holding only.
    wasHeld = true;
    held(object);
}

void Button::released(const Touch&) {
    shrink(false);
    cancel(&Button::hold);
}

void Button::hidden() {
    Control::hidden();
    shrink(false);
    cancel(&Button::hold);
}

void Button::submit() {
    if (!std::exchange(wasHeld, false)) click(object);
}

bool Button::editsWith(const KeyPress& key) {
    if (!held || !key.again || !key.submits()) return false;
    held(object);
    return true;
}

void Toggle::fields(Fields& f) {
    Control::fields(f);
    f.may("changed", changed);
    f.may("on", on);
    f.may("mark", mark);
    f.may("knob", knob);
}

void Toggle::woken() { showMark(); }

void Toggle::showMark() {
    if (mark) mark->setActive(on);
    if (!knob) return;
    Placing place = knob->placing();
    // With x at 10, on gives anchors and pivot 1 and x -10, off gives 0 and 10: the same gap at
    // either side.
    place.anchorMin.x = place.anchorMax.x = place.pivot.x = on ? 1.f : 0.f;
    place.anchoredPosition.x = std::abs(place.anchoredPosition.x) * (on ? -1.f : 1.f);
    knob->setPlacing(place);
}

void Toggle::submit() {
    auto group = object->getAbove<ToggleGroup>();
    // Holds back only a finger or key; set(false) can still leave the group with none on.
    if (on && group && !group->mayBeNone) return;
    set(!on);
}

void Toggle::set(bool now, bool tells) {
    if (on == now) return;
    on = now;
    showMark();
    // Those switched off have `on` false and so don't go through the group again. Their `changed`
    // comes before this one's.
    if (auto group = object->getAbove<ToggleGroup>(); group && on)
        for (Toggle* other : group->object->allBelow<Toggle>(true))
            if (other != this) other->set(false, tells);
    if (tells) changed(object, on ? "true" : "false");
}

void ToggleGroup::fields(Fields& f) { f.may("mayBeNone", mayBeNone); }

Ref<Toggle> ToggleGroup::chosen() const {
    for (Toggle* toggle : object->allBelow<Toggle>(true))
        if (toggle->isOn()) return toggle;
    return {};
}
