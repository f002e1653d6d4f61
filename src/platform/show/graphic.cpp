/*
 * Holds what can be seen and what changes the view around it. Images and drawings turn their state
 * into a DrawItem and add it to the View, while Fade, Cut and Layer alter the View itself in
 * frameView. Setters announce changes through looksNew or sizesNew, and the tween properties go
 * through these setters, so animated changes are announced the same way.
 */
#include "platform/show/graphic.h"

#include "platform/world/object.h"

namespace {
Registered<Image> image;
Registered<Drawing> drawing;
Registered<Fade> fade;
Registered<Cut> cut;
Registered<Layer> layer;

float part(std::uint8_t byte) { return static_cast<float>(byte) / 255; }
// Clamped because Back eases go beyond their ends, and a value outside 0 to 255 doesn't fit the
// byte. The half rounds to the nearest: 0.5 gives 128.
std::uint8_t byte(float part) { return static_cast<std::uint8_t>(std::clamp(part, 0.f, 1.f) * 255 + .5f); }
}  // namespace

// --- all that can be seen ---

void Graphic::fields(Fields& f) {
    f.may("colour", tint);
    f.may("grey", grey);
    f.may("takesTaps", takesTaps);
}

void Graphic::setColour(Colour colour) {
    if (tint == colour) return;
    tint = colour;
    looksNew();
}
void Graphic::setGrey(bool now) {
    if (grey == now) return;
    grey = now;
    looksNew();
}

// 15 stands for all four channels, and alphaProperty has bit 8 of the same family. A colour tween
// and a fade on one graphic therefore end each other when they begin.
const TweenProperty Graphic::colourProperty{
    ColourFamily, 15,
    [](Living& g) {
        Colour c = static_cast<Graphic&>(g).colour();
        return TweenValue{part(c.r), part(c.g), part(c.b), part(c.a)};
    },
    [](Living& g, const TweenValue& v) {
        static_cast<Graphic&>(g).setColour({byte(v[0]), byte(v[1]), byte(v[2]), byte(v[3])});
    }};
const TweenProperty Graphic::alphaProperty{
    ColourFamily, 8, [](Living& g) { return TweenValue{part(static_cast<Graphic&>(g).colour().a)}; },
    [](Living& g, const TweenValue& v) { static_cast<Graphic&>(g).setAlpha(byte(v[0])); }};

// --- pictures ---

void Image::fields(Fields& f) {
    Graphic::fields(f);
    f.may("sprite", shape);
    f.may("mode", manner.mode);
    f.may("fill", manner.fill);
    f.may("amount", manner.amount);
    f.may("flips", flips);
}

void Image::addTo(View& view) {
    DrawItem item = view.item(tint);
    item.grey = grey;
    item.sprite = shape;
    item.look = manner;
    // Only the copy in the item changes; `manner` keeps what was set, so a later sprite without
    // borders is drawn whole again.
    if (shape && manner.mode == SpriteLook::Whole && shape.borders().any()) item.look.mode = SpriteLook::Sliced;
    if (object->parent() && object->parent()->isMirrored()) {
        auto& fill = item.look.fill;  // what grows begins where reading does
        // The flip maps x to min + max - x, so the picture stays in its box: from 10 to 30, the
        // edge at 10 lands on 30. Without a flip only the side from which it fills is swapped.
        if (flips)
            item.toPixels = item.toPixels * Affine{-1, 0, 0, 1, item.box.min.x + item.box.max.x, 0};
        else if (fill == SpriteLook::FromLeft || fill == SpriteLook::FromRight)
            fill = fill == SpriteLook::FromLeft ? SpriteLook::FromRight : SpriteLook::FromLeft;
    }
    view.add(std::move(item), this);
}

float Image::preferredWidth() const { return shape ? shape.size().x : -1; }
float Image::preferredHeight(float) const { return shape ? shape.size().y : -1; }

void Image::setSprite(const Sprite& sprite) {
    if (shape == sprite) return;
    shape = sprite;
    // The preferred width and height come from the sprite, so new looks alone wouldn't be enough.
    sizesNew();
}
void Image::setLook(const SpriteLook& look) {
    if (manner == look) return;
    manner = look;
    looksNew();
}
void Image::setFill(float amount) {
    // Goes through a copy and setLook, so that the comparison and the announcement happen there.
    SpriteLook look = manner;
    look.amount = amount;
    setLook(look);
}

const TweenProperty Image::fillProperty{FillFamily, 1,
                                        [](Living& i) { return TweenValue{static_cast<Image&>(i).look().amount}; },
                                        [](Living& i, const TweenValue& v) { static_cast<Image&>(i).setFill(v[0]); }};

void Drawing::addTo(View& view) {
    DrawItem item = view.item(tint);
    item.shape = shape;
    view.add(std::move(item), this);
}
void Drawing::setShape(Shape next) {
    if (shape && *shape == next) return;
    // A new Shape instead of a change to the old one, which items already handed to a view may
    // still share.
    shape = std::make_shared<Shape>(std::move(next));
    looksNew();
}

// --- what changes the rest ---

void Fade::fields(Fields& f) {
    f.may("alpha", part);
    f.may("takesTaps", takesTaps);
}
void Fade::frameView(View& view) {
    // Multiplies, so fades add up: a view that comes with 0.5 leaves a part of 0.5 with 0.25. Taps
    // can only be switched off here, never on again.
    view.alpha *= part;
    view.takesTaps = view.takesTaps && takesTaps;
}
void Fade::setAlpha(float alpha) {
    if (part == alpha) return;
    part = alpha;
    looksNew();
}
void Fade::setTakesTaps(bool takes) {
    takesTaps = takes;
    looksNew();
}
const TweenProperty Fade::alphaProperty{AlphaFamily, 1,
                                        [](Living& f) { return TweenValue{static_cast<Fade&>(f).alpha()}; },
                                        [](Living& f, const TweenValue& v) { static_cast<Fade&>(f).setAlpha(v[0]); }};

void Cut::fields(Fields& f) {
    f.may("edge", edge);
    f.may("side", side);
}
void Cut::frameView(View& view) {
    Rect seen = view.box.grownBy(edge);
    // `side` widens only left and right, on top of `edge`. With no edge and a side of 10, 0 to 100
    // becomes -10 to 110.
    seen.min.x -= side;
    seen.max.x += side;
    view.clipTo(seen);
}

void Layer::fields(Fields& f) { f.may("height", order); }
void Layer::frameView(View& view) {
    // Order and clip are replaced, not combined with those that the view brings along.
    view.order = order;
    view.clip = -1;
}
void Layer::setHeight(int height) {
    if (order == height) return;
    order = height;
    looksNew();
}

// An alpha from 0 to 1, though it moves in steps of 1/255 because the colour keeps bytes.
TweenHandle fadeTo(Graphic* graphic, float alpha, float seconds) {
    return tween(graphic, Graphic::alphaProperty, {alpha}, seconds);
}
TweenHandle fadeTo(Fade* group, float alpha, float seconds) {
    return tween(group, Fade::alphaProperty, {alpha}, seconds);
}
TweenHandle colourTo(Graphic* graphic, Colour c, float seconds) {
    return tween(graphic, Graphic::colourProperty, {part(c.r), part(c.g), part(c.b), part(c.a)}, seconds);
}
TweenHandle fillTo(Image* image, float amount, float seconds) {
    return tween(image, Image::fillProperty, {amount}, seconds);
}
