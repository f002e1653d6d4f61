/*
 * Paints a list of items into the screen's pixels, and only where it differs from the list before.
 * Screen::paint first works out the changed areas from the bounds of both lists, then lets
 * Preparation turn the items that meet them into Steps, back to front, and finally clears each
 * area and runs the steps over it in bands. Masks, pictures and clips are made before the bands
 * start, so that these only read the steps and write rows of their own. The list, its bounds and
 * the areas to be sharpened are kept for the next call.
 */
#include "platform/draw/screen.h"

#include <algorithm>
#include <cmath>

#include "platform/draw/rows.h"

namespace {
int floored(float value) { return static_cast<int>(std::floor(value)); }
int rounded(float value) { return static_cast<int>(std::lround(value)); }

PixelRect around(const Rect& r) {
    return {floored(r.min.x), floored(r.min.y), floored(r.max.x) + 1, floored(r.max.y) + 1};
}
// Boxes that share an edge at 10.4 both round it to 10, so there is neither a gap nor an overlap.
PixelRect nearest(const Rect& r) { return {rounded(r.min.x), rounded(r.min.y), rounded(r.max.x), rounded(r.max.y)}; }

// The corners of a turned clip, in pixels.
using Quad = std::array<Vec, 4>;

struct ReadyClip {
    PixelRect box;
    std::vector<Quad> turned;

    // The part of a row that lies inside.
    void narrow(int y, int& left, int& right) const {
        for (const Quad& quad : turned) {
            // Finds where the line through the pixels' middles crosses the sides. A pixel counts
            // if its middle is inside: from 3.2 to 7.5 these are pixels 3 to 6. A row that misses
            // the quad keeps low above high and comes out empty; the clamp keeps such numbers
            // within an int.
            float low = 1e9f, high = -1e9f, line = static_cast<float>(y) + .5f;
            for (int i = 0; i < 4; ++i) {
                Vec a = quad[i], b = quad[(i + 1) % 4];
                if ((a.y > line) == (b.y > line)) continue;
                float x = a.x + (line - a.y) * (b.x - a.x) / (b.y - a.y);
                low = std::min(low, x);
                high = std::max(high, x);
            }
            left = std::max(left, static_cast<int>(std::clamp(std::ceil(low - .5f), -1e6f, 1e6f)));
            right = std::min(right, static_cast<int>(std::clamp(std::ceil(high - .5f), -1e6f, 1e6f)));
        }
    }
};

// The order has to go round the box, since narrow takes each corner and the next as a side.
Quad corners(const Affine& to, const Rect& r) {
    return {to(r.min), to({r.min.x, r.max.y}), to(r.max), to({r.max.x, r.min.y})};
}

// Works on its own copy of the outer clip, whose turned corners are thus inherited. A turned box
// can only be cut roughly by its bounds; its corners are kept for narrow to do the rest row by
// row.
ReadyClip clipped(ReadyClip clip, const Affine& to, const Rect& box) {
    Rect bounds = to.boundsOf(box);
    if (to.isUpright())
        clip.box = intersected(clip.box, nearest(bounds));
    else {
        clip.box = intersected(clip.box, around(bounds));
        clip.turned.push_back(corners(to, box));
    }
    return clip;
}

// One thing to put on the screen, ready so that several bands can be painted at once.
struct Step {
    PixelRect box;
    const ReadyClip* clip;
    std::shared_ptr<const Picture> picture;  // copied to box, or, with `sampled`, turned and scaled
    std::shared_ptr<const Mask> mask;        // filled with the colour
    Affine fromPixels;
    // Trimming box leaves these alone, so that the distance between them tells where in the
    // picture or mask to begin.
    int left = 0, top = 0;  // of the picture or mask on the screen
    Colour colour;
    bool sampled = false, grey = false;
};

const DrawItem nothing;  // stands for what the last list didn't have

class Preparation {
public:
    Preparation(const DrawList& list, const PixelRect& screen) {
        // Steps point into clips, so the memory has to be reserved in full: growing would move
        // them. The screen itself comes first, which shifts the indices by one, so that -1 means
        // no clip; an outer clip must stand before those inside it.
        clips.reserve(list.clips.size() + 1);
        clips.push_back({screen, {}});
        for (const ClipArea& clip : list.clips)
            clips.push_back(clipped(clips[clip.outer + 1], clip.toPixels, clip.box));
    }
    const ReadyClip& clipOf(const DrawItem& item) const { return clips[item.clip + 1]; }

    void add(const DrawItem& item, const DrawItem* before, const PixelRect& bounds);
    std::vector<Step> steps;
    std::vector<PixelRect> blurred;

private:
    void addSprite(const DrawItem& item, const DrawItem* before, const PixelRect& bounds);
    void addText(const DrawItem& item);
    void addGlyphs(const DrawItem& item, Vec shift, Colour colour, float outline, bool tagged);
    void push(Step step) {
        step.box = intersected(step.box, step.clip->box);
        if (!step.box.isEmpty()) steps.push_back(std::move(step));
    }
    std::vector<ReadyClip> clips;
    // Held by pointer because steps refer to them while more are added.
    std::vector<std::unique_ptr<ReadyClip>> ownClips;  // of sprites that are filled in part
};

void Preparation::add(const DrawItem& item, const DrawItem* before, const PixelRect& bounds) {
    if (item.colour.a == 0) return;
    if (item.sprite) return addSprite(item, before, bounds);
    if (item.text) return addText(item);
    if (!item.shape && item.toPixels.isUpright())  // a plain area
        return push({.box = nearest(item.toPixels.boundsOf(item.box)), .clip = &clipOf(item), .colour = item.colour});
    // A turned area becomes a polygon and goes round once more; having a shape now, it ends in the
    // mask below.
    if (!item.shape) {
        DrawItem turned = item;
        Rect b = item.box;
        turned.shape = std::make_shared<Shape>(Shape().polygon({b.min, {b.min.x, b.max.y}, b.max, {b.max.x, b.min.y}}));
        return add(turned, before, bounds);
    }
    auto mask = std::make_shared<Mask>(item.shape->drawn(item.toPixels));
    push({.box = {mask->left, mask->top, mask->left + mask->width, mask->top + mask->height},
          .clip = &clipOf(item),
          .mask = mask,
          .left = mask->left,
          .top = mask->top,
          .colour = item.colour});
}

std::shared_ptr<const Picture> tiled(const Sprite& sprite, int width, int height, float scale) {
    auto tile = sprite.drawn(scale);
    auto picture = std::make_shared<Picture>(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) picture->row(y)[x] = tile->row(y % tile->height)[x % tile->width];
    return picture;
}

// Here y grows upwards, unlike in pixels. Of a box from x = 10 to 50, an amount of .25 from the
// left keeps 10 to 20. The round fills fall through and keep the whole box.
Rect partOf(const Rect& box, const SpriteLook& look) {
    Rect part = box;
    Vec size = box.size() * std::clamp(look.amount, 0.f, 1.f);
    if (look.fill == SpriteLook::FromLeft) part.max.x = box.min.x + size.x;
    if (look.fill == SpriteLook::FromRight) part.min.x = box.max.x - size.x;
    if (look.fill == SpriteLook::FromBottom) part.max.y = box.min.y + size.y;
    if (look.fill == SpriteLook::FromTop) part.min.y = box.max.y - size.y;
    return part;
}

// A slice of the picture, round from the top.
std::shared_ptr<const Picture> sliceOf(const Picture& whole, const SpriteLook& look) {
    // The radius, width plus height, reaches past the corners, so only the two straight sides cut.
    // -90 degrees is the top: a quarter runs from -90 to 0 clockwise and from -180 to -90 the
    // other way.
    float turn = 360 * std::clamp(look.amount, 0.f, 1.f), size = static_cast<float>(whole.width + whole.height);
    Vec middle{static_cast<float>(whole.width) / 2, static_cast<float>(whole.height) / 2};
    // In pixels y goes down, so angles grow clockwise there.
    Mask mask = Shape()
                    .sector(middle, size, look.fill == SpriteLook::Clockwise ? -90 : -90 - turn,
                            look.fill == SpriteLook::Clockwise ? -90 + turn : -90)
                    .drawn({});
    auto slice = std::make_shared<Picture>(whole.width, whole.height);
    for (int y = std::max(0, mask.top); y < std::min(whole.height, mask.top + mask.height); ++y)
        for (int x = std::max(0, mask.left); x < std::min(whole.width, mask.left + mask.width); ++x)
            slice->row(y)[x] = scaled(whole.row(y)[x], mask.cover[(y - mask.top) * mask.width + x - mask.left]);
    return slice;
}

void Preparation::addSprite(const DrawItem& item, const DrawItem* before, const PixelRect& bounds) {
    const Affine& to = item.toPixels;
    Vec side = Vec{std::hypot(to.a, to.b), std::hypot(to.c, to.d)} * item.box.size();
    int width = rounded(side.x), height = rounded(side.y);
    if (width <= 0 || height <= 0) return;
    float scale = std::hypot(to.c, to.d);
    const ReadyClip* clip = &clipOf(item);
    bool round = item.look.fill == SpriteLook::Clockwise || item.look.fill == SpriteLook::CounterClockwise;
    if (item.look.fill != SpriteLook::Full && !round)
        clip =
            ownClips.emplace_back(std::make_unique<ReadyClip>(clipped(*clip, to, partOf(item.box, item.look)))).get();

    // Items are matched by their place in the list, so the one before counts only with the same
    // sprite and box size. When everything is painted anew, before is null and nothing counts as
    // growing.
    const bool isThere = before && before->sprite == item.sprite && before->box.size() == item.box.size();
    const bool hasNewScale = isThere && std::abs(std::hypot(before->toPixels.c, before->toPixels.d) - scale) > 1e-4f;
    std::shared_ptr<const Picture> picture;
    if (item.look.mode == SpriteLook::Tiled) {
        picture = tiled(item.sprite, width, height, scale);
    } else if (item.look.mode == SpriteLook::Cover) {
        picture = hasNewScale ? item.sprite.alike(width, height, scale, {}) : nullptr;
        if (picture) blurred.push_back(bounds);
        if (!picture) picture = item.sprite.covering(width, height);
    } else {
        Borders borders = item.look.mode == SpriteLook::Sliced ? item.sprite.borders() : Borders{};
        picture = item.sprite.known(width, height, scale, borders);
        // While it grows, a picture of another scale is good enough, and much quicker. What comes on top often will.
        constexpr int large = 20'000;  // pixels
        const bool grows = hasNewScale || (before == &nothing && width * height > large);
        if (!picture && grows) {
            // The bounds go into blurred so that the next paint draws them again, with a picture
            // of the right scale once the scale has stopped changing.
            picture = item.sprite.alike(width, height, scale, borders);
            if (picture) blurred.push_back(bounds);
        }
        if (!picture) picture = item.sprite.stretched(width, height, scale, borders);
    }
    if (round) picture = sliceOf(*picture, item.look);

    Step step{.clip = clip, .picture = picture, .colour = item.colour, .grey = item.grey};
    bool plain = to.isUpright() && to.a > 0 && to.d < 0;
    Rect place = to.boundsOf(item.box);
    if (plain && picture->width == width && picture->height == height) {
        step.left = rounded(place.min.x);
        step.top = rounded(place.min.y);
        step.box = {step.left, step.top, step.left + width, step.top + height};
    } else {
        Vec pixels{static_cast<float>(picture->width), static_cast<float>(picture->height)};
        // Leads from the screen back through the item's box into the picture. With a box from (10,
        // 20) to (30, 60) and a picture of 40 by 80, unit is (2, -2), so the box's top left (10,
        // 60) lands on (0, 0) and (30, 20) on (40, 80).
        Vec unit = pixels / item.box.size() * Vec{1, -1};
        Affine toPicture = Affine::scaling(unit) * Affine::translation({-item.box.min.x, -item.box.max.y});
        step.fromPixels = toPicture * to.inverse();
        step.sampled = true;
        step.box = around(place.grownBy(1));
    }
    push(std::move(step));
}

void Preparation::addGlyphs(const DrawItem& item, Vec shift, Colour colour, float outline, bool tagged) {
    const Affine& to = item.toPixels;
    bool plain = to.isUpright() && to.a > 0 && std::abs(to.a + to.d) < 1e-3f * to.a;
    for (const auto& glyph : item.text->glyphs()) {
        Vec at = to(item.box.min + glyph.at + shift);
        std::shared_ptr<const Mask> mask;
        int x = 0, y = 0;
        if (plain) {
            // Sideways, letters may start at quarters of a pixel: at.x = 12.6 gives x = 12 and
            // quarter 2. Up and down they snap to whole pixels.
            int quarter = floored((at.x - std::floor(at.x)) * 4);
            mask = glyph.font->glyph(glyph.id, glyph.size * to.a, quarter, outline * to.a);
            x = floored(at.x);
            y = rounded(at.y);
        } else {
            Affine turn{to.a * glyph.size, to.b * glyph.size, to.c * glyph.size, to.d * glyph.size, 0, 0};
            mask = glyph.font->glyph(glyph.id, turn, outline * 64 / glyph.size);
            x = rounded(at.x);
            y = rounded(at.y);
        }
        if (mask->width == 0) continue;
        Colour own = tagged && glyph.coloured ? glyph.colour.withAlpha(glyph.colour.a * item.colour.a / 255) : colour;
        int left = x + mask->left, top = y + mask->top;
        // Braces are evaluated in order, so mask may be moved away after box has read it.
        push({.box = {left, top, left + mask->width, top + mask->height},
              .clip = &clipOf(item),
              .mask = std::move(mask),
              .left = left,
              .top = top,
              .colour = own});
    }
}

void Preparation::addText(const DrawItem& item) {
    const TextStyle& style = item.text->style();
    auto faded = [&](Colour colour) { return colour.withAlpha(colour.a * item.colour.a / 255); };
    // Steps are painted in the order they are added, so shadow and outline have to come before the
    // letters. With an outline, the shadow is widened by it too.
    if (style.shadow.a > 0)
        addGlyphs(item, style.shadowOffset, faded(style.shadow), style.outline.a > 0 ? style.outlineWidth : 0, false);
    if (style.outline.a > 0) addGlyphs(item, {}, faded(style.outline), style.outlineWidth, false);
    addGlyphs(item, {}, faded(style.colour), 0, true);
}

// What an item can touch: its box, and for letters a little around it.
PixelRect boundsOf(const DrawItem& item, const ReadyClip& clip) {
    Rect box = item.box;
    if (item.text)
        box = Rect{item.text->bounds().min + item.box.min, item.text->bounds().max + item.box.min}.grownBy(
            item.text->fontSize() * .4f + 4);
    if (item.shape) box = item.shape->bounds();
    // Screen::paint repaints only what these bounds tell it to, so they have to be generous: what
    // a step paints outside them could stay behind when the item goes.
    return intersected(around(item.toPixels.boundsOf(box).grownBy(2)), clip.box);
}

// Runs for several bands at once, so it may change nothing but the rows of its area. Masks and
// copied pictures are at least as large as the box, so offsets start inside them: a mask at 100
// whose box was trimmed to 103 begins at its column 3.
void paintStep(const Step& step, Picture& into, const PixelRect& area) {
    PixelRect box = intersected(step.box, area);
    std::uint32_t colour = premultiplied(step.colour);
    for (int y = box.top; y < box.bottom; ++y) {
        int left = box.left, right = box.right;
        if (!step.clip->turned.empty()) step.clip->narrow(y, left, right);
        if (right <= left) continue;
        std::uint32_t* to = into.row(y) + left;
        int count = right - left;
        if (!step.mask && !step.picture)
            fillRow(to, count, colour);
        else if (step.mask)
            coverRow(to,
                     step.mask->cover.data() + static_cast<size_t>(y - step.top) * step.mask->width + left - step.left,
                     count, colour);
        else if (step.sampled)
            sampleRow(to, *step.picture, step.fromPixels({static_cast<float>(left) + .5f, static_cast<float>(y) + .5f}),
                      {step.fromPixels.a, step.fromPixels.b}, count, step.colour, step.grey);
        else
            copyRow(to, step.picture->row(y - step.top) + left - step.left, count, step.colour, step.grey);
    }
}

void merge(std::vector<PixelRect>& areas, PixelRect next) {
    if (next.isEmpty()) return;
    for (size_t i = 0; i < areas.size();) {
        PixelRect both = united(areas[i], next);
        // One larger area is taken if it adds fewer than 4000 pixels: two squares of 100 with a
        // gap of 10 are joined (21000 against 24000), with a gap of 50 they stay apart (25000).
        // The joined one may now meet areas already passed, so the search starts again.
        if (areas[i].meets(next) || both.area() < areas[i].area() + next.area() + 4000) {
            next = both;
            areas.erase(areas.begin() + static_cast<std::ptrdiff_t>(i));
            i = 0;
        } else {
            ++i;
        }
    }
    areas.push_back(next);
}
}  // namespace

PixelRect united(const PixelRect& a, const PixelRect& b) {
    if (a.isEmpty()) return b;
    if (b.isEmpty()) return a;
    return {std::min(a.left, b.left), std::min(a.top, b.top), std::max(a.right, b.right), std::max(a.bottom, b.bottom)};
}
PixelRect intersected(const PixelRect& a, const PixelRect& b) {
    return {std::max(a.left, b.left), std::max(a.top, b.top), std::min(a.right, b.right), std::min(a.bottom, b.bottom)};
}

Screen::Screen(int width, int height, Colour background) : pixels(width, height), background(background) {}

std::vector<PixelRect> Screen::paint(const DrawList& list) {
    PixelRect screen{0, 0, pixels.width, pixels.height};
    Preparation ready(list, screen);
    std::vector<PixelRect> bounds;
    bounds.reserve(list.items.size());
    for (const DrawItem& item : list.items) bounds.push_back(boundsOf(item, ready.clipOf(item)));

    std::vector<PixelRect> areas;
    for (const PixelRect& area : std::exchange(blurred, {})) merge(areas, area);
    // The comparison below sees only the items, so other clips mean painting everything.
    if (whole || list.clips != last.clips) {
        areas = {screen};
    } else {
        // What is alike at both ends of the lists has stayed; between them something came, went or changed.
        size_t now = list.items.size(), then = last.items.size(), first = 0, same = 0;
        while (first < std::min(now, then) && list.items[first] == last.items[first]) ++first;
        while (same < std::min(now, then) - first && list.items[now - 1 - same] == last.items[then - 1 - same]) ++same;
        // With an item put in at index 2 of four, first and same are both 2, so only i = 2 is
        // visited and only its new bounds are added, not those of the items that moved up. An item
        // that changed in place needs both its old and its new bounds painted.
        for (size_t i = first; i < std::max(now, then) - same; ++i) {
            bool isNow = i < now - same, wasThen = i < then - same;
            if (now == then && list.items[i] == last.items[i]) continue;
            if (isNow) merge(areas, bounds[i]);
            if (wasThen) merge(areas, lastBounds[i]);
        }
    }

    for (size_t i = 0; i < list.items.size(); ++i)
        if (std::any_of(areas.begin(), areas.end(), [&](const PixelRect& area) { return area.meets(bounds[i]); }))
            ready.add(list.items[i], whole ? nullptr : i < last.items.size() ? &last.items[i] : &nothing, bounds[i]);
    std::uint32_t ground = premultiplied(background);
    for (const PixelRect& area : areas)
        inBands(area.top, area.bottom, area.area(), [&](int top, int bottom) {
            // Each band is laid with the background first, since steps blend onto what is there.
            PixelRect band{area.left, top, area.right, bottom};
            for (int y = top; y < bottom; ++y) std::fill_n(pixels.row(y) + area.left, area.right - area.left, ground);
            for (const Step& step : ready.steps)
                if (step.box.meets(band)) paintStep(step, pixels, band);
        });
    // Kept only now, as all of the above compares with the previous list.
    blurred = std::move(ready.blurred);
    last = list;
    lastBounds = std::move(bounds);
    whole = false;
    return areas;
}
