/*
 * Draws one object's tree into a picture of its own, with as many pixels to a unit as on the
 * screen.
 */
#include "platform/show/snapshot.h"

#include "platform/draw/screen.h"
#include "platform/world/world.h"

Sprite snapshotOf(Object& object) {
    Vec size = object.size();
    Affine there = world().toPixels() * object.toWorld();
    float scale = std::hypot(there.a, there.b);
    auto pixels = [&](float length) { return static_cast<int>(std::lround(length * scale)); };
    int width = pixels(size.x), height = pixels(size.y);
    if (width <= 0 || height <= 0 || width > 8000 || height > 8000) return {};
    // Its upper left corner comes to 0, 0.
    Affine toPicture =
        Affine::scaling({scale, -scale}) * Affine::translation({-object.rect().min.x, -object.rect().max.y});
    Screen picture(width, height, {0, 0, 0, 0});
    // The inverse takes away the object's place in the world; toPicture then works in its own
    // units and turns y downwards.
    picture.paint(Scene().listOf(object, toPicture * object.toWorld().inverse()));
    return Sprite::of(std::make_shared<Picture>(picture.takePicture()), scale);
}
