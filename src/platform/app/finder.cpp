/*
 * Walks the tree of objects for those whose path ends in the given name, then picks the one that a
 * touch would meet.
 */
#include "platform/app/finder.h"

#include "platform/world/world.h"

std::string pathOf(const Object* object) {
    std::string path = object->name;
    for (const Object* at = object->parent(); at; at = at->parent()) path = at->name + "/" + path;
    return path;
}

namespace {
void gatherNamed(const Object& from, const std::string& ending, std::vector<Object*>& found) {
    for (Object* child : from.children()) {
        // A hidden object hides everything below it, so the search doesn't go in.
        if (!child->isShown()) continue;
        std::string path = "/" + pathOf(child);
        // The slashes make whole names match: "ans_1" finds "Digit_3/ans_1" but not
        // "Digit_3/bans_1".
        if (path.ends_with("/" + ending)) found.push_back(child);
        gatherNamed(*child, ending, found);
    }
}
}  // namespace

Ref<Object> touchedAt(const Object& object) { return world().scene.topAt(object.toWorld()(object.rect().centre())); }

Ref<Object> findShown(const std::string& name) {
    std::vector<Object*> found;
    gatherNamed(*world().root(), name, found);
    // Goes backwards, from the last one in the tree; if all are covered, that last one is
    // returned.
    for (auto each = found.rbegin(); each != found.rend(); ++each)
        if (auto top = touchedAt(**each); top && top->isWithin(*each)) return *each;
    return found.empty() ? Ref<Object>() : Ref<Object>(found.back());
}
