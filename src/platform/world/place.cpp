// The places of objects: one state, many views of it, computed when someone looks.

#include "platform/world/layout.h"
#include "platform/world/object.h"
#include "platform/world/world.h"

namespace {
// Works on each axis alone: from 0 to 10 with a part of .25 gives 2.5.
Vec mixed(Vec from, Vec to, Vec part) { return from + (to - from) * part; }
}  // namespace

// Only marks the place as old; it is computed at the next look. The parent's layouts aren't told
// while they or this object's own are at work, since the change is then their own doing.
void Object::placeChanged(bool sizeToo) {
    placeIsOld = true;
    ++world().looks;
    if (sizeToo && above && !above->layouts.empty() && !above->arranging && !arranging) above->wantsOtherSize();
}

void Object::wantsOtherSize() {
    layoutIsOld = true;
    ++world().looks;
    // Ends at the first object above that has no layouts.
    for (Object* at = above; at && !at->layouts.empty(); at = at->above) at->layoutIsOld = true;
}

// Settles from the top down, because a place is computed from the parent's box and mapping. While
// arranging it returns at once, so layouts can read and set places without starting over.
void Object::settle() const {
    if (arranging) return;
    if (above) above->settle();
    settleAfterParent();
}

void Object::settleAfterParent() const {
    if (arranging) return;
    // A parent that was computed anew has another version, so its children notice by themselves
    // and needn't be marked.
    if (placeIsOld || (above && parentVersion != above->version)) computePlace();
    if (layouts.empty()) {
        layoutIsOld = false;
        return;
    }
    // A new size is reason enough to arrange again, even if nobody asked for it.
    if (!layoutIsOld && arrangedSize == box.size()) return;
    arranging = true;
    for (Layout* layout : layouts)
        if (layout->isEnabled()) layout->fit();
    // A fitter may have changed the size, and arrange() needs the new box.
    if (placeIsOld) computePlace();
    for (Layout* layout : layouts)
        if (layout->isEnabled()) layout->arrange();
    arranging = false;
    arrangedSize = box.size();
    // Cleared last, which also drops marks that the layouts set on this object while they worked.
    layoutIsOld = false;
}

// Runs its fitters without looking at the parent, which is arranging right now.
Vec Object::sizeBeforePlacing() const {
    if (layoutIsOld && !layouts.empty() && !arranging) {
        arranging = true;
        if (placeIsOld) computePlace();
        for (Layout* layout : layouts)
            if (layout->isEnabled()) layout->fit();
        arranging = false;
    }
    // A parent 400 wide, anchors from 0 to 1 and a delta of -20 give 380.
    return parentSize() * (placed.anchorMax - placed.anchorMin) + placed.sizeDelta;
}

Vec Object::parentSize() const { return above ? above->box.size() : Vec{}; }

// Swaps the anchors as well as turning them: 0 to .25 becomes .75 to 1. It depends on the parent's
// direction, not on its own.
Placing Object::seenPlacing() const {
    Placing seen = placed;
    if (!above || !above->mirrors) return seen;
    seen.anchorMin.x = 1 - placed.anchorMax.x;
    seen.anchorMax.x = 1 - placed.anchorMin.x;
    seen.pivot.x = 1 - placed.pivot.x;
    seen.anchoredPosition.x = -placed.anchoredPosition.x;
    return seen;
}

Vec Object::anchorPoint() const {
    if (!above) return {};
    Placing seen = seenPlacing();
    return above->box.min + parentSize() * mixed(seen.anchorMin, seen.anchorMax, seen.pivot);
}

void Object::computePlace() const {
    static std::uint64_t lastVersion = 0;
    Placing seen = seenPlacing();
    // A fixed direction holds for what is below; the object itself is still placed in its parent's
    // direction.
    mirrors = (above ? above->mirrors : ::world().isMirrored()) && !fixedDirection;
    Vec size = parentSize() * (seen.anchorMax - seen.anchorMin) + seen.sizeDelta;
    // Puts the pivot at 0: a width of 100 with a pivot of .25 reaches from -25 to 75. Turning and
    // scaling therefore leave the pivot where it is.
    box = Rect{-(size * seen.pivot), size - size * seen.pivot};
    local = anchorPoint() + seen.anchoredPosition;
    Affine own = Affine::translation(local);
    if (placed.rotation != 0) own = own * Affine::rotation(placed.rotation);
    if (placed.scale != Vec{1, 1}) own = own * Affine::scaling(placed.scale);
    mapping = above ? above->mapping * own : own;
    parentVersion = above ? above->version : 0;
    // One count for all objects, so after a move the new parent can't happen to have the old one's
    // number. 0 is left for having no parent.
    version = ++lastVersion;
    placeIsOld = false;
}

void Object::setPlacing(const Placing& placing) {
    ownSize = placing.sizeDelta;
    if (placed == placing) return;
    placed = placing;
    placeChanged(true);
}
void Object::placeInGroup(const Placing& placing) {
    // setPlacing() overwrites ownSize. If the group's size stayed there, preferredWidth() would
    // report it as the object's own wish next time.
    const Vec own = ownSize;
    setPlacing(placing);
    ownSize = own;
}
void Object::setAnchors(Vec min, Vec max) {
    if (placed.anchorMin == min && placed.anchorMax == max) return;
    placed.anchorMin = min;
    placed.anchorMax = max;
    placeChanged(true);
}
void Object::setPivot(Vec pivot) {
    if (placed.pivot == pivot) return;
    placed.pivot = pivot;
    placeChanged(false);
}
void Object::setAnchoredPosition(Vec position) {
    settle();  // or a group that is yet to arrange would take it back
    if (placed.anchoredPosition == position) return;
    placed.anchoredPosition = position;
    placeChanged(false);
}
void Object::setSizeDelta(Vec delta) {
    ownSize = delta;
    if (placed.sizeDelta == delta) return;
    placed.sizeDelta = delta;
    placeChanged(true);
}
void Object::fillParent() {
    setAnchors({0, 0}, {1, 1});
    setSizeDelta({});
}
void Object::setScale(Vec scale) {
    if (placed.scale == scale) return;
    placed.scale = scale;
    placeChanged(false);
}
bool Object::hasFixedDirection() const { return fixedDirection || (above && above->hasFixedDirection()); }

void Object::setFixedDirection(bool fixed) {
    if (fixedDirection == fixed) return;
    fixedDirection = fixed;
    placeChanged(false);
}
void Object::setRotation(float degrees) {
    if (placed.rotation == degrees) return;
    placed.rotation = degrees;
    placeChanged(false);
}

void Object::setSize(Vec size) {
    settle();
    // To be 300 wide in a parent of 400 with anchors from 0 to 1, the delta becomes -100.
    setSizeDelta(size - parentSize() * (placed.anchorMax - placed.anchorMin));
}

void Object::setPosition(Vec position) {
    settle();
    Vec anchored = position - anchorPoint();
    // seenPlacing() turns x around again: with the anchor point at 50, a wanted 20 is stored as
    // 30.
    if (above && above->mirrors) anchored.x = -anchored.x;
    setAnchoredPosition(anchored);
}

Object::Edges Object::edges() const {
    settle();
    Vec low = placed.anchoredPosition - placed.sizeDelta * placed.pivot;
    Vec high = low + placed.sizeDelta;
    // Right and top are negated so that a positive number means inside on every side: a delta of
    // -20, centred, gives 10 all round.
    return {low.x, low.y, -high.x, -high.y};
}

// The reverse of edges(): left 10 and right 30 give a delta of -40 and, with the pivot at .5, a
// position of -10.
void Object::setEdges(Edges edges) {
    Vec low{edges.left, edges.bottom}, high{-edges.right, -edges.top};
    setSizeDelta(high - low);
    setAnchoredPosition(mixed(low, high, placed.pivot));
}

void Object::setWorldPosition(Vec position) { setPosition(above ? above->fromWorld(position) : position); }

std::array<Vec, 4> Object::worldCorners() const {
    // Also settles the object, so box is up to date in the next line.
    Affine at = toWorld();
    return {at(box.min), at({box.min.x, box.max.y}), at(box.max), at({box.max.x, box.min.y})};
}

float Object::preferredWidth() const {
    // Below 0 means no wish, while 0 is one. Wishes of 80, -1 and 120 give 120.
    float wanted = -1;
    for (const auto& part : components)
        if (part->isEnabled() && part->preferredWidth() >= 0) wanted = part->preferredWidth();
    return wanted >= 0 ? wanted : ownSize.x;
}

float Object::preferredHeight(float width) const {
    float wanted = -1;
    for (const auto& part : components)
        if (part->isEnabled() && part->preferredHeight(width) >= 0) wanted = part->preferredHeight(width);
    return wanted >= 0 ? wanted : ownSize.y;
}
