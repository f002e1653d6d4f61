/*
 * Shows a long list with few objects. `tops` holds where each line begins, and look() compares it
 * with the window whenever the view moves: lines no longer needed go from `inView` to `spare`, and
 * put() takes them from there or copies the model. seat() then places and fills them. woken() must
 * have run before show(), as it finds the view.
 */
#include "platform/control/long_list.h"

#include "platform/control/control.h"
#include "platform/control/scroll.h"
#include "platform/world/world.h"

namespace {
Registered<LongList> registered;
}

void LongList::fields(Fields& f) { f("line", line); }

void LongList::woken() {
    line->setActive(false);
    window = object->getAbove<ScrollView>();
    // This takes the view's `moved` handler; with another one set there, scrolling would bring no
    // new lines.
    window->moved = Handler(this, &LongList::look);
    world().onResize.subscribe(this, &LongList::resized);
}

void LongList::show(size_t count, Height height, Fill with) {
    fill = with;
    heightOf = std::move(height);
    tops.resize(count + 1);
    measure();
    for (const auto& [number, shown] : inView) {
        shown->setActive(false);
        spare.push_back(shown);
    }
    inView.clear();
    window->setPosition({0, 0});
    // setPosition() calls `moved` only if the content really moves, so a list that is at its start
    // already needs this.
    look();
}

void LongList::measure() {
    // Heights 30 and 50 give tops 0, 30, 80: line i lies between tops[i] and tops[i + 1].
    for (size_t i = 1; i < tops.size(); ++i) tops[i] = tops[i - 1] + heightOf(static_cast<int>(i) - 1);
    object->setSizeDelta({object->sizeDelta().x, tops.back()});
}

// Lines may be higher in a narrower window. What was seen of them stays.
void LongList::layOutAgain() {
    if (tops.size() == 1) return;
    const float at = tops.back() * window->kept.y;
    const int there = numberAt(at);
    const float part = (at - tops[there]) / (tops[there + 1] - tops[there]);
    measure();
    window->kept.y = std::lerp(tops[there], tops[there + 1], part) / tops.back();
    for (const auto& [number, shown] : inView) seat(shown, number);
    look();
}

int LongList::numberAt(float down) const {
    const auto next = static_cast<int>(std::ranges::upper_bound(tops, down) - tops.begin());
    const int count = static_cast<int>(tops.size()) - 1;
    return std::max(0, std::min(next, count) - 1);
}

// One more at each end, so that the keys find a neighbour there; and those around the one that they have chosen.
void LongList::look() {
    float top = object->rect().max.y - object->fromWorld(window->object->worldCorners()[1]).y;
    float bottom = top + window->object->size().y;
    int count = static_cast<int>(tops.size()) - 1;
    int first = std::max(0, numberAt(top) - 1), end = std::min(count, numberAt(bottom) + 2);
    const Ref<Control> chosen = world().focus.chosen();
    const int framed = chosen ? numberOf(*chosen->object) : -1;
    auto isNeeded = [&](int number) {
        // Lines around the chosen one are only kept by this, not made: the loop at the end goes
        // from `first` to `end`.
        return (number >= first && number < end) || (framed >= 0 && std::abs(number - framed) <= 1);
    };
    for (auto each = inView.begin(); each != inView.end();) {
        if (isNeeded(each->first)) {
            ++each;
            continue;
        }
        // Freed before new ones are put, so the same pass can use them again.
        each->second->setActive(false);
        spare.push_back(each->second);
        each = inView.erase(each);
    }
    for (int number = first; number < end; ++number)
        if (!inView.contains(number)) put(number);
}

void LongList::put(int number) {
    Ref<Object> next;
    if (spare.empty()) {
        next = line->copy();
        next->setParent(object);
    } else {
        next = spare.back();
        spare.pop_back();
    }
    next->name = "obj_" + std::to_string(number);
    inView[number] = next;
    seat(next, number);
    next->setActive(true);
}

void LongList::seat(Object* shown, int number) {
    const auto place = static_cast<size_t>(number);
    shown->setAnchoredPosition({line->anchoredPosition().x, -tops[place]});
    shown->setSizeDelta({line->sizeDelta().x, tops[place + 1] - tops[place]});
    // The object may have shown another line before, so `fill` has to set all that differs between
    // lines.
    fill(shown, number);
}

Ref<Object> LongList::lineAt(int number) const {
    auto found = inView.find(number);
    return found == inView.end() ? Ref<Object>() : found->second;
}

int LongList::numberOf(const Object& part) const {
    for (const auto& [number, shown] : inView)
        if (part.isWithin(shown)) return number;
    return -1;
}
