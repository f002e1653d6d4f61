#include "platform/input/focus.h"

#include "platform/control/control.h"
#include "platform/control/scroll.h"
#include "platform/world/world.h"

void Focus::choose(Control* next) {
    Ref<Control> before = control;
    if (before.get() == next) return;
    control = next;
    if (before) guarded(*before, [&] { before->focusChanged(false); });
    if (control) guarded(*control, [&] { control->focusChanged(true); });
    onChange.raise(control);
}

namespace {
bool isCovered(const Object& object) {
    auto top = world().scene.topAt(object.worldRect().centre());
    return !top || !top->isWithin(&object);
}

float halfHeight(const Object& object) { return object.worldRect().height() / 2; }

constexpr float touching = 0.05f;

// What is far off the line counts as further away, or not at all; what lies `beyond` so much always does. To the sides
// a row goes on, however wide its gaps are.
template <class Reachable>
Ref<Control> nearestIn(const Object& area, const Control& from, Vec ahead, Reachable isReachable, float beyond = 0) {
    Vec start = from.object->worldRect().centre();
    constexpr float nextRow = 1000;
    const float row = ahead.x != 0 ? halfHeight(*from.object) : 0;
    Ref<Control> best;
    float least = 1e9f;
    for (Control* other : area.allBelow<Control>()) {
        if (other == &from || !other->isShown() || !other->isUsable()) continue;
        Vec there = other->object->worldRect().centre() - start;
        float along = there.x * ahead.x + there.y * ahead.y, aside = std::abs(there.x * ahead.y - there.y * ahead.x);
        if (ahead.y != 0) aside = std::max(0.f, aside - other->object->worldRect().width() / 2);  // a wide one is near
        float distance = along + aside * 2 + (aside < row ? 0 : nextRow);
        bool isThere = beyond > 0 ? along > beyond : along >= touching && aside <= along * 3;
        if (!isThere || distance >= least || !isReachable(*other->object)) continue;
        least = distance;
        best = other;
    }
    return best;
}

// A pencil lies on its tile, and so in the row of that.
Ref<Control> under(const Object& object) { return object.parent()->getAbove<Control>(); }

// Whether the row of one ends where that of the other begins.
bool isRowBefore(const Object& one, const Object& other, Vec ahead) {
    auto row = [](const Object& each) { return (under(each) ? *under(each)->object : each).worldRect(); };
    return (ahead.y > 0 ? row(other).min.y - row(one).max.y : row(one).min.y - row(other).max.y) > -touching;
}

// Up and down a list goes row by row, however short the next one is. What lies on a tile is reached from there.
template <class Reachable>
Ref<Control> inNextRow(const Object& list, const Control& from, Vec ahead, Reachable isReachable) {
    Ref<Control> next;
    auto isNearer = [&](const Object& other) {
        return isRowBefore(*from.object, other, ahead) && (!next || isRowBefore(other, *next->object, ahead)) &&
               !under(other) && isReachable(other);
    };
    while (auto nearer = nearestIn(list, from, ahead, isNearer, halfHeight(*from.object))) next = nearer;
    return next;
}
}  // namespace

Ref<Control> Focus::nearest(const Control& from, Direction way) {
    Vec ahead = way == Direction::Left    ? Vec{-1, 0}
                : way == Direction::Right ? Vec{1, 0}
                : way == Direction::Up    ? Vec{0, 1}
                                          : Vec{0, -1};
    const auto list = from.object->getAbove<ScrollView>();
    auto mayReach = [&](const Object& other) {  // to the sides, what lies on another line is reached only from there
        auto line = under(other);
        return !list || ahead.y != 0 || !line || line == &from || under(*from.object);
    };
    if (list) {  // it goes on beyond its window: it will scroll there
        auto isInWindow = [&](const Object& other) {
            return list->object->rect().contains(list->object->fromWorld(other.worldRect().centre()));
        };
        auto isReachable = [&](const Object& other) {
            return mayReach(other) && (!isInWindow(other) || !isCovered(other));
        };
        auto next = ahead.x != 0 ? nearestIn(*list->object, from, ahead, isReachable)
                                 : inNextRow(*list->object, from, ahead, isReachable);
        if (next) return next;
    }
    auto isFree = [&](const Object& other) { return mayReach(other) && !isCovered(other); };
    auto next = nearestIn(*world().root(), from, ahead, isFree);
    const bool isBesideList = list || (next && next->object->getAbove<ScrollView>());
    if (ahead.y != 0 && isBesideList)
        if (auto row = inNextRow(*world().root(), from, ahead, isFree)) return row;
    if (next || ahead.x != 0) return next;
    // From the end of a row down to buttons that stand in the middle.
    return nearestIn(*world().root(), from, ahead, isFree, halfHeight(*from.object));
}

void Focus::submit() {
    if (control && control->isShown() && control->isUsable() && !isCovered(*control->object))
        guarded(*control, [&] { control->submit(); });
}

bool Focus::editsWith(const KeyPress& press) { return control && control->editsWith(press); }
void Focus::typed(const std::string& text) {
    if (control) guarded(*control, [&] { control->typed(text); });
}
void Focus::pressedElsewhere(Object* where) {
    if (control && !(where && where->isWithin(control->object))) guarded(*control, [&] { control->endEditing(); });
}
