#include "platform/control/long_list.h"

#include "platform/control/scroll.h"
#include "platform/world/world.h"

namespace {
Registered<LongList> registered;
}

void LongList::fields(Fields& f) { f("line", line); }

void LongList::woken() {
    line->setActive(false);
    window = object->getAbove<ScrollView>();
    window->moved = Handler(this, &LongList::look);
    world().onResize.subscribe(this, &LongList::resized);
}

void LongList::show(std::vector<float> heights, Fill with) {
    fill = with;
    tops = {0};
    for (float height : heights) tops.push_back(tops.back() + height);
    for (const auto& [number, shown] : inView) {
        shown->setActive(false);
        spare.push_back(shown);
    }
    inView.clear();
    object->setSizeDelta({object->sizeDelta().x, tops.back()});
    window->setPosition({0, 0});
    look();
}

// One more at each end, so that the keys find a neighbour there.
void LongList::look() {
    float top = object->rect().max.y - object->fromWorld(window->object->worldCorners()[1]).y;
    float bottom = top + window->object->size().y;
    int count = static_cast<int>(tops.size()) - 1;
    auto lineAtHeight = [&](float y) {
        return static_cast<int>(std::upper_bound(tops.begin(), tops.end(), y) - tops.begin()) - 1;
    };
    int first = std::max(0, lineAtHeight(top) - 1), end = std::min(count, lineAtHeight(bottom) + 2);
    for (auto each = inView.begin(); each != inView.end();) {
        if (each->first >= first && each->first < end) {
            ++each;
            continue;
        }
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
    auto place = static_cast<size_t>(number);
    next->name = "obj_" + std::to_string(number);
    next->setAnchoredPosition({line->anchoredPosition().x, -tops[place]});
    next->setSizeDelta({line->sizeDelta().x, tops[place + 1] - tops[place]});
    inView[number] = next;
    fill(next, number);
    next->setActive(true);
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
