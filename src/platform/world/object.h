// A thing in the game's world: a name, a place among its siblings, a rectangle, and components that make it do
// something. An object without a parent isn't in the world yet: build it, set its fields, then give it a parent.
//
// Lengths are in units, x to the right, y up; a portrait screen is 1136 units high, a landscape one 640, or more if it
// is nearly square. All places are views of one state and may be set in any order; reading one settles the layouts that
// it depends on first.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/draw/geometry.h"
#include "platform/world/component.h"

class CopyMap;
class Layout;

// Where an object stands on its parent: anchors from 0 to 1 of the parent, the pivot from 0 to 1 of itself.
struct Placing {
    Vec anchorMin{.5f, .5f}, anchorMax{.5f, .5f}, pivot{.5f, .5f};
    Vec anchoredPosition, sizeDelta{100, 100}, scale{1, 1};
    float rotation = 0;  // degrees, counter-clockwise
    bool operator==(const Placing&) const = default;
};

enum class Keep { Placing, WorldPlace };

class Object final : public Living {
public:
    static Object* make(std::string name, Object* parent = nullptr);
    std::string name;
    std::string title() const override { return name; }

    // --- the tree ---
    Ref<Object> parent() const { return above; }
    const std::vector<Object*>& children() const { return below; }
    void setParent(Object* parent, Keep keep = Keep::Placing);  // becomes its last child; none: leaves the world
    int index() const;
    void setIndex(int index);
    void toFront() { setIndex(static_cast<int>(above->below.size()) - 1); }
    bool isWithin(const Object* other) const;  // also true for itself

    // What isn't there comes back as an empty Ref: using it all the same ends the handler with a line in the log.
    Ref<Object> find(std::string_view path) const;      // "Board/Digit_3", also hidden ones
    Ref<Object> findDeep(std::string_view path) const;  // the nearest of that name or path anywhere below
    Ref<Object> child(int index) const;

    // --- showing ---
    void setActive(bool on);
    bool isActive() const { return active; }           // its own flag
    bool isShown() const override { return inWorld; }  // and those of all above it, up to the world

    // --- components ---
    template <class T>
    Ref<T> add() {
        return static_cast<T*>(add(componentType<T>()));
    }
    Component* add(const ComponentType& type);
    template <class T>
    Ref<T> get() const {
        for (const auto& component : components)
            if (component->isAlive())
                if (T* wanted = dynamic_cast<T*>(component.get())) return wanted;
        return nullptr;
    }
    template <class T>
    Ref<T> getAbove() const {  // on this object or the nearest above it
        for (const Object* at = this; at; at = at->above)
            if (T* wanted = at->get<T>()) return wanted;
        return nullptr;
    }
    template <class T>
    Ref<T> getBelow(bool hiddenToo = false) const {  // on this object or below it
        if (T* wanted = get<T>()) return wanted;
        for (Object* child : below)
            if (hiddenToo || child->active)
                if (T* wanted = child->getBelow<T>(hiddenToo)) return wanted;
        return nullptr;
    }
    template <class T>
    std::vector<T*> allBelow(bool hiddenToo = false) const {
        std::vector<T*> all;
        gather(all, hiddenToo);
        return all;
    }
    const std::vector<std::unique_ptr<Component>>& parts() const { return components; }

    // --- copying: as it looks now, without what is moving. Not in the world until it gets a parent. ---
    Object* copy(std::string name = "") const;  // "Name(Clone)" unless a name is given

    // --- its place. In a language that reads from the right, everything below the canvas is mirrored: left anchors and
    // positions count from the right, rows run backwards. What must stay as it is (sums, clocks, keypads) is fixed. ---
    void setFixedDirection(bool fixed);
    bool hasFixedDirection() const;                        // it, or something around it
    bool isMirrored() const { return settle(), mirrors; }  // whether its children are
    const Placing& placing() const { return placed; }
    void setPlacing(const Placing& placing);
    void setAnchors(Vec min, Vec max);
    void setPivot(Vec pivot);
    void setAnchoredPosition(Vec position);
    void setSizeDelta(Vec delta);
    void fillParent();  // it has the parent's size from now on
    void setScale(Vec scale);
    void setScale(float scale) { setScale({scale, scale}); }
    void setRotation(float degrees);
    Vec anchoredPosition() const { return settle(), placed.anchoredPosition; }
    Vec sizeDelta() const { return settle(), placed.sizeDelta; }
    Vec scale() const { return placed.scale; }
    float rotation() const { return placed.rotation; }

    Vec size() const { return rect().size(); }
    void setSize(Vec size);
    Rect rect() const { return settle(), box; }       // in its own space, where the pivot is at 0, 0
    Vec position() const { return settle(), local; }  // of its pivot, seen from the parent's pivot
    void setPosition(Vec position);
    struct Edges {
        float left = 0, bottom = 0, right = 0, top = 0;
    };
    Edges edges() const;  // how far it stays inside its anchors
    void setEdges(Edges edges);

    Affine toWorld() const { return settle(), mapping; }
    Vec worldPosition() const { return toWorld()(Vec{}); }
    void setWorldPosition(Vec position);
    Vec fromWorld(Vec position) const { return toWorld().inverse()(position); }
    Rect worldRect() const { return toWorld().boundsOf(rect()); }
    std::array<Vec, 4> worldCorners() const;  // lower left, upper left, upper right, lower right

    // --- for layouts ---
    Vec sizeBeforePlacing() const;  // the size it will have, where its group decides only the place
    float preferredWidth() const;   // what the last of its components that cares wants, else its own size
    float preferredHeight(float width) const;
    void placeInGroup(const Placing& placing);  // which leaves it its own size for the next time
    void wantsOtherSize();                      // its layout and those above it arrange anew before the next look
    void settleAfterParent() const;             // when the parent is settled; then these hold:
    const Affine& toWorldNow() const { return mapping; }
    const Rect& rectNow() const { return box; }

private:
    friend class World;
    friend class Component;
    friend void destroy(Object* object);
    friend void destroy(Component* component);
    explicit Object(std::string name) : name(std::move(name)) {}
    ~Object() override;

    template <class T>
    void gather(std::vector<T*>& all, bool hiddenToo) const {
        for (const auto& component : components)
            if (component->isAlive())
                if (T* wanted = dynamic_cast<T*>(component.get())) all.push_back(wanted);
        for (Object* child : below)
            if (hiddenToo || child->active) child->gather(all, hiddenToo);
    }
    void detach();
    void appear();
    void disappear();
    void markInWorld(bool on);
    void listParts(std::vector<Ref<Component>>& list) const;
    void endAll();
    Object* copyTree(std::vector<std::pair<Component*, Component*>>& copied) const;
    void placeChanged(bool sizeToo);
    void settle() const;
    void computePlace() const;
    Placing seenPlacing() const;  // mirrored if need be
    Vec anchorPoint() const;      // where its anchored position counts from, seen from the parent's pivot
    Vec parentSize() const;

    Object* above = nullptr;
    std::vector<Object*> below;
    std::vector<std::unique_ptr<Component>> components;
    std::vector<Layout*> layouts;
    bool active = true, inWorld = false, fixedDirection = false;

    mutable Placing placed;
    Vec ownSize = placed.sizeDelta;  // as it was before a group placed it
    mutable Rect box;
    mutable Vec local;
    mutable Affine mapping;
    mutable Vec arrangedSize;
    mutable std::uint64_t version = 0, parentVersion = 0;
    mutable bool mirrors = false, placeIsOld = true, layoutIsOld = false, arranging = false;
};

// Gone at once for everyone who looks; the memory stays until the end of the frame.
void destroy(Object* object);
void destroy(Component* component);
void destroyChildren(Object* object);

template <class T>
T* componentOn(Object& object) {
    return object.get<T>();
}
