#include "platform/control/control.h"

#include "platform/world/world.h"

namespace {
Registered<Control> registered;  // a line of a list, which only the keys go to

// A line that does what the button on it does. Who wipes over it wants to scroll, though all lines may be in view.
class LineWithButton : public Control {
    void clicked(const Touch& touch) override {
        constexpr float tremble = 12;
        if ((object->fromWorld(touch.at) - object->fromWorld(touch.began)).length() <= tremble) submit();
    }
    void submit() override {
        for (Control* button : object->allBelow<Control>())
            if (button != this && button->isUsable()) return button->submit();
    }
};
Registered<LineWithButton> registeredLine;
}  // namespace

void Control::fields(Fields& f) {
    f.may("usable", usable);
    f.may("main", main);
    f.may("left", neighbours.left);
    f.may("right", neighbours.right);
    f.may("up", neighbours.up);
    f.may("down", neighbours.down);
}

void Control::hidden() {
    if (world().focus.chosen() == this) world().focus.choose(nullptr);
}

void Control::frameView(View& view) {
    if (!usable) view.alpha *= 110 / 255.f;
}

void Control::setUsable(bool now) {
    if (usable == now) return;
    usable = now;
    looksNew();
}

Ref<Control> Control::neighbour(Direction way) const {
    Neighbours n = neighbours;
    if (object->parent()->isMirrored()) std::swap(n.left, n.right);
    const Ref<Control>& named = way == Direction::Left    ? n.left
                                : way == Direction::Right ? n.right
                                : way == Direction::Up    ? n.up
                                                          : n.down;
    return named && named->isShown() && named->isUsable() ? named : Focus::nearest(*this, way);
}
