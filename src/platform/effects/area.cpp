/*
 * Compares its object's rectangle with those of the other shown areas in the world, and calls a
 * handler when an overlap begins or ends, judged by the list kept from the last frame.
 */
#include "platform/effects/area.h"

#include <algorithm>

#include "platform/world/world.h"

static Registered<Area> registered;

void Area::fields(Fields& f) {
    f.may("entered", entered);
    f.may("left", left);
}

// Two turned rectangles are apart when one of their sides has the other wholly beyond it.
bool Area::meets(const Area& other) const {
    auto a = object->worldCorners(), b = other.object->worldCorners();
    for (const auto* corners : {&a, &b})
        for (int side = 0; side < 2; ++side) {
            // Opposite sides are parallel, so two of each rectangle suffice. The length of `along`
            // scales both reaches alike and needs no normalising.
            Vec along = (*corners)[side + 1] - (*corners)[side];
            auto reach = [&](const std::array<Vec, 4>& points) {
                float low = 1e30f, high = -1e30f;
                for (Vec p : points) {
                    float at = p.x * along.x + p.y * along.y;
                    low = std::min(low, at);
                    high = std::max(high, at);
                }
                return std::pair{low, high};
            };
            auto [lowA, highA] = reach(a);
            auto [lowB, highB] = reach(b);
            // Touching counts as apart: reaches 0 to 4 and 4 to 6 don't meet.
            if (highA <= lowB || highB <= lowA) return false;
        }
    return true;
}

void Area::frame() {
    if (!entered && !left) return;
    std::vector<Ref<Area>> now;
    for (Area* other : world().root()->allBelow<Area>())
        if (other != this && other->isShown() && meets(*other)) now.emplace_back(other);
    // Replaced before the handlers run, so one that hides this area doesn't disturb the loops.
    auto before = std::exchange(within, now);
    auto has = [](const auto& list, const Ref<Area>& area) {
        return std::find(list.begin(), list.end(), area) != list.end();
    };
    for (const auto& other : now)
        if (!has(before, other)) entered(other->object);
    for (const auto& other : before)
        if (other && !has(now, other)) left(other->object);
}

// Doesn't call `left`; what overlaps at the next showing is entered anew.
void Area::hidden() { within.clear(); }
