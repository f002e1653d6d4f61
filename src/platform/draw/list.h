// What can be seen, from the back to the front: one flat list, made anew whenever something has changed.
#pragma once
#include <memory>
#include <vector>

#include "platform/draw/shape.h"
#include "platform/draw/sprite.h"
#include "platform/draw/text.h"

struct SpriteLook {
    enum Mode : int {
        Whole,   // stretched to the box
        Sliced,  // the same, but its corners keep their shape
        Tiled,
        Cover,  // keeps its shape and fills the box; what is over is cut at the top and at both sides
    } mode = Whole;
    enum Fill : int {
        Full,
        FromLeft,
        FromRight,
        FromBottom,
        FromTop,
        Clockwise,
        CounterClockwise
    } fill = Full;     // round from the top
    float amount = 1;  // of the fill
    bool operator==(const SpriteLook&) const = default;
};

struct DrawItem {
    Affine toPixels;  // from its own units, y up, to pixels from the upper left corner
    Rect box;
    Colour colour;  // tints a sprite; a text's alpha
    int clip = -1;  // in the list's clips; -1: the whole screen
    bool grey = false;

    // One of these; without any it is a plain area:
    Sprite sprite;
    SpriteLook look;
    std::shared_ptr<const TextLayout> text;
    std::shared_ptr<const Shape> shape;

    bool operator==(const DrawItem&) const = default;
};

struct ClipArea {
    Affine toPixels;
    Rect box;
    int outer = -1;  // it lies within this one
    bool operator==(const ClipArea&) const = default;
};

struct DrawList {
    std::vector<DrawItem> items;
    std::vector<ClipArea> clips;
    void clear() {
        items.clear();
        clips.clear();
    }
};
