// A picture by its name, "button-wide": assets/sprites/button-wide.svg or .png. Drawings (SVG) are sharp at any size.
// A Sprite is a handle: cheap to keep, copy and compare.
#pragma once
#include <memory>
#include <string_view>

#include "platform/draw/picture.h"

// How far the corners reach that keep their shape when a sprite is stretched, in its own units.
struct Borders {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool any() const { return left > 0 || top > 0 || right > 0 || bottom > 0; }
    bool operator==(const Borders&) const = default;
};

struct SpriteSource;

class Sprite {
public:
    Sprite() = default;
    static Sprite named(std::string_view name);  // one that isn't there is a fault, and empty
    static bool exists(std::string_view name);
    static void makeRoomFor(Vec screen);  // its size in pixels: so large are the pictures that are kept
    static void giveMemoryBack();         // to the system, of pictures that are gone: it takes a few ms
    static Sprite of(std::shared_ptr<const Picture> picture, float pixelsPerUnit = 1);

    explicit operator bool() const { return static_cast<bool>(source); }
    bool operator==(const Sprite&) const = default;
    Vec size() const;  // its natural size in units
    const Borders& borders() const;
    std::string_view name() const;

    void drawSoon(int width, int height) const;  // a background, beside the game, before anyone sees it

    // For the painter. The whole sprite, drawn for a scale of so many pixels a unit.
    std::shared_ptr<const Picture> drawn(float scale) const;
    // Stretched to this many pixels, corners keeping their shape; from the cache, or made now.
    std::shared_ptr<const Picture> stretched(int width, int height, float scale, const Borders& borders) const;
    std::shared_ptr<const Picture> known(int width, int height, float scale,
                                         const Borders& borders) const;    // from the cache, or none
    std::shared_ptr<const Picture> covering(int width, int height) const;  // a background: in its own shape, cut to fit
    // For what moves: one of the same box at another scale, from the cache, or none if it would be blurred. Without
    // corners one of any box will do.
    std::shared_ptr<const Picture> alike(int width, int height, float scale, const Borders& borders) const;

private:
    std::shared_ptr<SpriteSource> source;
};

// What the game's renderer would draw wrongly in an SVG; empty when all is well.
std::string faultInDrawing(std::string_view svg);
