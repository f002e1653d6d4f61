// All that can be seen, in one flat list from the back to the front. Read forwards it makes the picture, read backwards
// it finds what a finger touches, so that the two always agree.
#pragma once
#include <vector>

#include "platform/draw/list.h"
#include "platform/world/living.h"

class Object;
class Graphic;

// How an object is seen; its parts may change this for it and for all that is below it.
struct View {
    const Object* object = nullptr;
    Affine toPixels;  // from the object's own units
    Rect box;
    float alpha = 1;
    int clip = -1;
    int order = 0;  // of the layer that it lies on
    bool takesTaps = true;
    class Scene* scene = nullptr;

    DrawItem item(Colour colour) const;         // with its place, faded, and clipped
    void add(DrawItem item, Graphic* graphic);  // the graphic: whom a finger meets there
    void clipTo(const Rect& area);
};

class Scene {
public:
    const DrawList& list();                                                   // made anew when something has changed
    const DrawList& listOf(const Object& tree, const Affine& worldToPixels);  // of one tree, seen from elsewhere
    Ref<Object> topAt(Vec worldPlace);                                        // the topmost that takes taps there

private:
    friend struct View;
    struct Spot {
        int order;
        Ref<Graphic> graphic;  // none: fingers go through
        DrawItem item;
    };
    void collect(const Object& object, View view);
    Affine worldToPixels;
    DrawList drawn;
    long long listed = -1;  // the looks that it shows
    std::vector<Spot> spots;
};
