/*
 * Walks a tree of objects depth first and flattens it into draw items, an object's own before its
 * children's. Each object gets its own copy of the view, so what a part changes there reaches that
 * object and its children but not its siblings. The same walk fills the spots, which the finger
 * test goes through from the end.
 */
#include "platform/show/scene.h"

#include <algorithm>

#include "platform/show/graphic.h"
#include "platform/world/world.h"

DrawItem View::item(Colour colour) const {
    DrawItem item;
    item.toPixels = toPixels;
    item.box = box;
    // Rounds to the nearest: 255 at an alpha of .5 gives 127.5, and with the added half 128.
    item.colour = colour.withAlpha(static_cast<int>(static_cast<float>(colour.a) * alpha + .5f));
    item.clip = clip;
    return item;
}

void View::add(DrawItem item, Graphic* graphic) {
    scene->spots.push_back({order, takesTaps ? graphic : nullptr, std::move(item)});
}

void View::clipTo(const Rect& area) {
    scene->drawn.clips.push_back({toPixels, area, clip});
    clip = static_cast<int>(scene->drawn.clips.size()) - 1;
}

void Scene::collect(const Object& object, View view) {
    object.settleAfterParent();
    view.object = &object;
    view.toPixels = worldToPixels * object.toWorldNow();
    view.box = object.rectNow();
    // The parts change the view before the first of them draws, so their order on the object
    // doesn't matter for fading or clipping.
    for (const auto& part : object.parts())
        if (part->isShown()) part->frameView(view);
    if (view.alpha <= 0 && !view.takesTaps) return;
    for (const auto& part : object.parts())
        if (part->isShown()) part->addTo(view);
    for (const Object* child : object.children())
        if (child->isShown()) collect(*child, view);
}

const DrawList& Scene::list() {
    if (listed != world().looks) listOf(*world().root(), world().toPixels());
    listed = world().looks;
    return drawn;
}

const DrawList& Scene::listOf(const Object& tree, const Affine& toPixels) {
    worldToPixels = toPixels;
    drawn.clear();
    spots.clear();
    View view;
    view.scene = this;
    collect(tree, view);
    auto lower = [](const Spot& a, const Spot& b) { return a.order < b.order; };
    // Has to be stable: within one order the tree's own sequence stays, and children remain in
    // front of their parent.
    if (!std::is_sorted(spots.begin(), spots.end(), lower)) std::stable_sort(spots.begin(), spots.end(), lower);
    drawn.items.reserve(spots.size());
    for (const Spot& spot : spots) drawn.items.push_back(spot.item);
    return drawn;
}

Ref<Object> Scene::topAt(Vec place) {
    list();
    Vec pixel = world().toPixels()(place);
    auto inside = [&](const Affine& to, const Rect& box) {
        bool hasSize = to.a * to.d != to.b * to.c;  // what has shrunk to nothing can't be touched
        return hasSize && box.contains(to.inverse()(pixel));
    };
    for (auto spot = spots.rbegin(); spot != spots.rend(); ++spot) {
        if (!spot->graphic || !spot->graphic->takesTaps || !inside(spot->item.toPixels, spot->item.box)) continue;
        bool seen = true;
        // Each clip has its own transform, so the pixel is turned back into that clip's units
        // before the test.
        for (int clip = spot->item.clip; clip >= 0 && seen; clip = drawn.clips[clip].outer)
            seen = inside(drawn.clips[clip].toPixels, drawn.clips[clip].box);
        if (seen && spot->graphic->covers(spot->item.toPixels.inverse()(pixel))) return spot->graphic->object;
    }
    return {};
}
