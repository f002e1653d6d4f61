/*
 * Keeps the tree of objects and takes whole subtrees through being shown, hidden, ended and
 * copied. The inWorld flags change first and the components hear of it afterwards. Since what they
 * run may change the tree, showing and hiding work on Refs gathered beforehand and test each
 * again. What is destroyed is ended first and only then handed to the World's lists.
 */
#include "platform/world/object.h"

#include <algorithm>

#include "platform/world/layout.h"
#include "platform/world/world.h"

Object* Object::make(std::string name, Object* parent) {
    auto* object = new Object(std::move(name));
    if (parent) object->setParent(parent);
    return object;
}

// Deletes everything below, but doesn't take itself off its parent's list: detach() has to come
// first.
Object::~Object() {
    for (Object* child : below) delete child;
}

// --- the tree ---

void Object::detach() {
    if (!above) return;
    std::erase(above->below, this);
    if (!above->layouts.empty()) above->wantsOtherSize();
    ++world().looks;
}

void Object::setParent(Object* parent, Keep keep) {
    if (parent == above) return;
    if (parent && !parent->isAlive()) throw Missing(name + " can't move into " + parent->name + ", which is gone");
    // isWithin() is also true for the object itself, so this rules out every loop in the tree.
    if (parent && parent->isWithin(this)) throw std::logic_error(name + " can't move into itself");
    Affine place;
    Vec oldSize;
    // Has to be read before detach(), while the old parent still counts.
    if (keep == Keep::WorldPlace) {
        place = toWorld();
        oldSize = size();
    }
    bool willBeShown = parent && parent->inWorld && active;
    detach();
    above = parent;
    if (parent) {
        parent->below.push_back(this);
        if (!parent->layouts.empty()) parent->wantsOtherSize();
    }
    placeChanged(false);
    if (keep == Keep::WorldPlace && parent) {
        // What remains of the old place once the new parent's mapping is taken out. The x axis
        // gives width and angle, the determinant divided by the width gives the height: a, b, c, d
        // of 0, 2, -3, 0 mean scale 2 by 3, turned by 90 degrees. Skew can't be kept.
        Affine inside = parent->toWorld().inverse() * place;
        float wide = std::hypot(inside.a, inside.b);
        setScale({wide, wide == 0 ? 0 : (inside.a * inside.d - inside.b * inside.c) / wide});
        setRotation(Vec{inside.a, inside.b}.degrees());
        setSize(oldSize);
        setPosition(inside(Vec{}));
    }
    // inWorld still tells how it was before the move, so going from one shown parent to another
    // calls neither.
    if (inWorld && !willBeShown)
        disappear();
    else if (!inWorld && willBeShown)
        appear();
}

int Object::index() const {
    if (!above) return 0;
    return static_cast<int>(std::find(above->below.begin(), above->below.end(), this) - above->below.begin());
}

// The index counts after the removal: in A B C D, moving A to 2 gives B C A D. Values out of range
// go to the nearest end.
void Object::setIndex(int wanted) {
    if (!above || !isAlive()) return;
    auto& siblings = above->below;
    int from = index(), to = std::clamp(wanted, 0, static_cast<int>(siblings.size()) - 1);
    if (from == to) return;
    siblings.erase(siblings.begin() + from);
    siblings.insert(siblings.begin() + to, this);
    if (!above->layouts.empty()) above->wantsOtherSize();
    ++world().looks;
}

bool Object::isWithin(const Object* other) const {
    for (const Object* at = this; at; at = at->above)
        if (at == other) return true;
    return false;
}

// Takes the path one name at a time. The first child of a name decides, even if only a later
// sibling of the same name has the rest of the path.
Ref<Object> Object::find(std::string_view path) const {
    auto slash = path.find('/');
    std::string_view first = path.substr(0, slash);
    for (Object* child : below)
        if (child->name == first) return slash == path.npos ? Ref<Object>(child) : child->find(path.substr(slash + 1));
    return {};
}

// Goes down level by level, so the nearest match wins; within a level, the earlier object does.
Ref<Object> Object::findDeep(std::string_view path) const {
    std::vector<const Object*> level{this};
    while (!level.empty()) {
        std::vector<const Object*> next;
        for (const Object* at : level) {
            if (auto found = at->find(path)) return found;
            next.insert(next.end(), at->below.begin(), at->below.end());
        }
        level = std::move(next);
    }
    return {};
}

Ref<Object> Object::child(int index) const {
    if (index < 0 || index >= static_cast<int>(below.size())) return {};
    return below[index];
}

// --- showing ---

void Object::setActive(bool on) {
    if (active == on || !isAlive()) return;
    active = on;
    if (above && !above->layouts.empty()) above->wantsOtherSize();
    ++world().looks;
    if (!on && inWorld) disappear();
    // Below a hidden parent only the flag is kept; the parent's own appear() reads it later.
    if (on && !inWorld && above && above->inWorld) appear();
}

void Object::markInWorld(bool on) {
    inWorld = on;
    // Showing stops at inactive children, hiding reaches all of them.
    for (Object* child : below)
        if (child->active || !on) child->markInWorld(on);
}

void Object::listParts(std::vector<Ref<Component>>& list) const {
    for (const auto& component : components) list.emplace_back(component.get());
    for (Object* child : below)
        if (child->active) child->listParts(list);
}

// All components are woken before the first is shown. Any of these steps may change the tree: whoever is hidden or
// gone by then is passed over.
void Object::appear() {
    markInWorld(true);
    std::vector<Ref<Component>> parts;
    listParts(parts);
    // Lower order first. Among equals the sort keeps the order of the tree: an object before its
    // children, components as they were added.
    std::stable_sort(parts.begin(), parts.end(), [](const auto& a, const auto& b) { return a->order() < b->order(); });
    for (const auto& part : parts) {
        if (!part || !part->object->inWorld || part->wasWoken) continue;
        // Stays set for good, so being hidden and shown again doesn't wake it twice. It is set
        // before the call, so a fault in woken() doesn't bring a second try.
        part->wasWoken = true;
        guarded(*part, [&] { part->woken(); });
    }
    for (const auto& part : parts)
        if (part) part->showOrHide();
}

// Whoever is moved to a living place by one of the hidden steps stays shown.
void Object::disappear() {
    std::vector<Ref<Component>> parts;
    listParts(parts);
    markInWorld(false);
    for (const auto& part : parts)
        if (part) part->showOrHide();
}

// --- components ---

Component* Object::add(const ComponentType& type) {
    auto& part = components.emplace_back(type.make());
    part->object = this;
    part->kind = &type;
    if (auto* layout = dynamic_cast<Layout*>(part.get())) layouts.push_back(layout);
    // part refers into the vector, which moves if woken() adds another component; the plain
    // pointer stays good.
    Component* added = part.get();
    wantsOtherSize();
    // Outside the world nothing is woken yet; appear() does that when the object gets there.
    if (inWorld) {
        added->wasWoken = true;
        guarded(*added, [&] { added->woken(); });
        added->showOrHide();
    }
    return added;
}

// --- the end ---

void Object::endAll() {
    for (const auto& part : components) {
        // Ended before destroyed() is called, so Refs to it are already empty in there. A
        // component that was never woken isn't told at all.
        part->end();
        if (part->wasWoken) guarded(*part, [&] { part->destroyed(); });
    }
    for (Object* child : below) child->endAll();
    end();
}

void destroy(Object* object) {
    if (!object || !object->isAlive() || object == world().root()) return;
    // Inactive first, so that a hidden step which moves it to another parent doesn't get it shown
    // again.
    object->active = false;
    if (object->inWorld) object->disappear();
    if (!object->isAlive()) return;  // a hidden step was quicker
    object->detach();
    object->endAll();
    // Only the top of the tree goes on the list, because its destructor deletes what is below.
    world().gone.push_back(object);
}

void destroyChildren(Object* object) {
    // Walks a copy of the list, since each destroy() takes a child out of the original.
    for (Object* child : std::vector(object->children())) destroy(child);
}

void destroy(Component* component) {
    if (!component || !component->isAlive()) return;
    Object& object = *component->object;
    component->setEnabled(false);
    if (!component->isAlive()) return;
    component->stopSequences();
    component->end();
    if (component->wasWoken) guarded(*component, [&] { component->destroyed(); });
    if (auto* layout = dynamic_cast<Layout*>(component)) std::erase(object.layouts, layout);
    object.wantsOtherSize();
    auto& parts = object.components;
    // Looked up only now, because the calls above may have added components and shifted the list.
    auto found = std::find_if(parts.begin(), parts.end(), [&](const auto& part) { return part.get() == component; });
    world().goneParts.push_back(std::move(*found));
    parts.erase(found);
}

// --- copying ---

namespace {
// Takes a function instead of reading copied itself: that field is private to Living, and only a
// lambda written inside Object may use it.
struct CopiedTree : CopyMap {
    Living* (*find)(Living*);
    explicit CopiedTree(Living* (*find)(Living*)) : find(find) {}
    Living* copyOf(Living* original) const override { return find(original); }
};
}  // namespace

// Builds the objects and components and notes in copied what became of each, but leaves the fields
// to copy(): a field may point to something whose twin doesn't exist yet.
Object* Object::copyTree(std::vector<std::pair<Component*, Component*>>& pairs) const {
    auto* twin = new Object(name);
    copied = twin;
    twin->active = active;
    twin->placed = placed;
    twin->ownSize = ownSize;
    twin->fixedDirection = fixedDirection;
    twin->layoutIsOld = true;
    twin->components.reserve(components.size());
    for (const auto& part : components) {
        Component* other = twin->add(part->type());
        other->enabled = part->enabled;
        part->copied = other;
        pairs.emplace_back(part.get(), other);
    }
    twin->below.reserve(below.size());
    for (Object* child : below) {
        Object* other = child->copyTree(pairs);
        other->above = twin;
        twin->below.push_back(other);
    }
    return twin;
}

Object* Object::copy(std::string newName) const {
    // Brings the places up to date first, as copyTree() takes them over as they stand.
    settle();
    std::vector<std::pair<Component*, Component*>> pairs;
    Object* twin = copyTree(pairs);
    // A pointer into the copied tree leads to the twin, one to anything outside it stays as it is.
    CopiedTree map([](Living* original) { return original && original->copied ? original->copied : original; });
    for (auto [from, to] : pairs)
        for (const Field& field : from->type().fieldsOf(*from).all)
            if (field.kind) field.kind->copy(field.in(to), field.in(from), map);
    // Without this, a later copy of another tree that points in here would be led to this old
    // twin.
    auto forget = [](const Object& object, auto& self) -> void {
        object.copied = nullptr;
        for (const auto& part : object.components) part->copied = nullptr;
        for (const Object* child : object.below) self(*child, self);
    };
    forget(*this, forget);
    twin->name = newName.empty() ? name + "(Clone)" : std::move(newName);
    return twin;
}
