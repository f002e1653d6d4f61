/*
 * Turns a sideways drag into a page turn, once the finger is lifted.
 */
#include "platform/control/swipe.h"

#include "platform/world/object.h"

namespace {
Registered<Swipe> registered;
constexpr float shortest = 30;
}  // namespace

bool Swipe::wantsDrag(const Touch&, Vec way) { return std::abs(way.x) > std::abs(way.y); }

void Swipe::dragEnded(const Touch& touch) {
    float way = object->fromWorld(touch.at).x - object->fromWorld(touch.began).x;
    // A stroke to the left means next, unless the object is mirrored.
    if (std::abs(way) > shortest) turned(object, (way < 0) != object->isMirrored() ? "1" : "-1");
}
