#include "platform/input/focus.h"

#include "platform/control/control.h"
#include "platform/world/world.h"

void Focus::choose(Control* next) {
    Ref<Control> before = control;
    if (before.get() == next) return;
    control = next;
    if (before) guarded(*before, [&] { before->focusChanged(false); });
    if (control) guarded(*control, [&] { control->focusChanged(true); });
    onChange.raise(control);
}

void Focus::submit() {
    if (control && control->isShown() && control->isUsable()) guarded(*control, [&] { control->submit(); });
}

// What is far off the line counts as further away.
Ref<Control> Focus::nearest(const Control& from, Direction way) {
    Vec ahead = way == Direction::Left    ? Vec{-1, 0}
                : way == Direction::Right ? Vec{1, 0}
                : way == Direction::Up    ? Vec{0, 1}
                                          : Vec{0, -1};
    auto middle = [](const Control& c) { return c.object->toWorld()(c.object->rect().centre()); };
    Vec start = middle(from);
    Ref<Control> best;
    float least = 1e9f;
    for (Control* other : world().root()->allBelow<Control>()) {
        if (other == &from || !other->isShown() || !other->isUsable()) continue;
        Vec there = middle(*other) - start;
        float along = there.x * ahead.x + there.y * ahead.y, aside = std::abs(there.x * ahead.y - there.y * ahead.x);
        float distance = along + aside * 2;
        if (along < 0.05f || aside > along * 3 || distance >= least) continue;
        auto top = world().scene.topAt(middle(*other));
        if (!top || !top->isWithin(other->object)) continue;  // covered
        least = distance;
        best = other;
    }
    return best;
}

bool Focus::editsWith(const KeyPress& press) { return control && control->editsWith(press); }
void Focus::typed(const std::string& text) {
    if (control) guarded(*control, [&] { control->typed(text); });
}
void Focus::pressedElsewhere(Object* where) {
    if (control && !(where && where->isWithin(control->object))) guarded(*control, [&] { control->endEditing(); });
}
