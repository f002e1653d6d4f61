/*
 * Looks for the place of a name by trying points of a grid, ring by ring from the middle of its
 * shape, and takes the first that is free. `placeOf` prefers the shape itself, then a place beside
 * the figure with a pointer; `tightPlaceOf` goes down to smaller letters and returns a place in
 * any case. The searches change nothing: a place counts for the next name only after `take`, so
 * take one before seeking the next.
 */
#include "boards/shape_names.h"

#include <span>

#include "platform/draw/text.h"

namespace {
using Points = ShapeNames::Points;

Rect boundsOf(const Points& points) {
    Rect all;
    for (Vec p : points) all = united(all, Rect{p, p}.grownBy(0.01f));
    return all;
}

// Steps away from a point, the nearest first, as far as so many rings around it.
std::span<const Vec> stepsAround(int rings) {
    constexpr int most = 40;
    // Made once for 40 rings, 6561 steps. The rings follow one another, so the first side * side
    // entries are just the inner ones: 8 rings are 17 * 17 = 289 steps.
    static const Points all = [] {
        Points steps;
        for (int ring = 0; ring <= most; ++ring)
            for (int x = -ring; x <= ring; ++x)
                for (int y = -ring; y <= ring; ++y)
                    if (std::max(std::abs(x), std::abs(y)) == ring)
                        steps.push_back({static_cast<float>(x), static_cast<float>(y)});
        return steps;
    }();
    const auto side = static_cast<size_t>(2 * std::min(rings, most) + 1);
    return {all.data(), side * side};
}

Vec sizeOf(const std::string& name, float letters) {
    return sizeOfText(name, {.bold = true, .size = letters, .wraps = false});
}
}  // namespace

std::optional<ShapeNames::Place> ShapeNames::placeOf(size_t shape, const std::string& name) const {
    constexpr float largest = 34, least = 24;
    if (auto place = inside(shape, name, largest, least)) return place;
    return beside(shape, name);
}

void ShapeNames::take(const Place& place) {
    texts.push_back(place.box);
    if (!place.pointer) return;
    pointers.push_back(*place.pointer);
    // Later names must keep off the pointer as they do off the figure's own lines.
    lines.push_back({place.pointer->from, place.pointer->to});
}

ShapeNames::Place ShapeNames::tightPlaceOf(size_t shape, const std::string& name) const {
    constexpr float largest = 24, least = 14;
    if (auto place = inside(shape, name, largest, least)) return *place;
    // With no room even at 14 the name goes there all the same, over whatever it meets.
    return {boxAt(middleOf(shape), sizeOf(name, least)), least, {}};
}

std::optional<ShapeNames::Place> ShapeNames::inside(size_t shape, const std::string& name, float largest,
                                                    float least) const {
    const Rect around = boundsOf(shapes[shape]);
    Points places;
    // Up to 8/18 of the width and height each way. The points don't depend on the letters, so one
    // list serves all sizes.
    for (Vec step : stepsAround(8))
        if (const Vec at = around.centre() + step * around.size() / 18; isInside(at, shapes[shape]))
            places.push_back(at);
    // Size goes before place: 34 far from the centre wins over 32 on it. Only the middle of the
    // box is known to be inside; that its corners are too rests on the outline being among
    // `lines`.
    for (float letters = largest; letters >= least; letters -= 2) {
        const Vec size = sizeOf(name, letters);
        for (Vec at : places)
            if (const Rect box = boxAt(at, size); isFree(box, 1, lineWidth)) return Place{box, letters, {}};
    }
    return {};
}

std::optional<ShapeNames::Place> ShapeNames::beside(size_t shape, const std::string& name) const {
    constexpr float letters = 28, apart = 12;
    constexpr int farthest = 40;
    const Vec target = middleOf(shape), size = sizeOf(name, letters);
    Rect all;
    for (const auto& line : lines) all = united(all, boundsOf(line));
    for (const Rect& text : texts) all = united(all, text);
    const Vec most{std::max(room.x, all.width()), std::max(room.y, all.height())};
    // For a figure from 0 to 300, a room of 400 and a name 100 wide, its middle may lie from -50
    // to 350.
    const Rect where{all.max - most + size / 2, all.min + most - size / 2};  // all of it still fits into the room
    for (Vec step : stepsAround(farthest)) {
        const Vec at = target + step * apart;
        if (at != where.nearest(at)) continue;
        const Rect box = boxAt(at, size);
        const bool isOutside =
            std::none_of(shapes.begin(), shapes.end(), [&](const Points& each) { return isInside(at, each); });
        // The pointer starts half a line's width off the text at its sides.
        const Vec gap{lineWidth / 2, 0}, from = Rect{box.min - gap, box.max + gap}.nearest(target);
        if (isOutside && isFree(box, 18, lineWidth * 2) && isClear(from, target, shape))
            return Place{box, letters, Segment{from, target}};
    }
    return {};
}

// Near its middle, and where nothing stands. Beside the end of another line that leads somewhere, both would read as
// one.
Vec ShapeNames::middleOf(size_t shape) const {
    const Rect around = boundsOf(shapes[shape]);
    // The widest clearance is tried over the whole grid before the next: 9, 6, then 3 for a line
    // width of 6.
    for (float free : {lineWidth * 1.5f, lineWidth, lineWidth / 2})
        for (Vec step : stepsAround(14)) {
            const Vec at = around.centre() + step * around.size() / 30;
            const Rect apart = Rect{at, at}.grownBy(free * 3);
            const bool isAlone = std::none_of(pointers.begin(), pointers.end(), [&](const Segment& pointer) {
                return partWithin(apart, pointer.from, pointer.to).has_value();
            });
            if (isAlone && isInside(at, shapes[shape]) && isFree({at, at}, free, free)) return at;
        }
    return around.centre();
}

bool ShapeNames::isFree(const Rect& box, float toTexts, float toLines) const {
    const Rect withLines = box.grownBy(toLines), withTexts = box.grownBy(toTexts);
    for (const Rect& text : texts)
        if (!intersected(text, withTexts).isEmpty()) return false;
    // Lines aren't closed here: an outline must repeat its first point for its last side to count.
    for (const Points& line : lines)
        for (size_t i = 1; i < line.size(); ++i)
            if (partWithin(withLines, line[i - 1], line[i])) return false;
    return true;
}

// A line to a shape runs neither through a text nor through the other shape, and crosses no other that leads somewhere:
// neither that, nor its dot, nor the gap before its text.
bool ShapeNames::isClear(Vec from, Vec to, size_t shape) const {
    for (const Rect& text : texts)
        if (partWithin(text.grownBy(lineWidth * 0.8f), from, to)) return false;
    for (const Segment& pointer : pointers) {
        // Lengthened by three line widths at both ends, 18 for a width of 6, to take in the dot
        // and the gap.
        const Vec way = pointer.to - pointer.from, more = way * (3 * lineWidth / way.length());
        if (cross({from, to}, {pointer.from - more, pointer.to + more})) return false;
    }
    constexpr int parts = 16;
    for (int i = 0; i < parts; ++i) {
        const Vec p = from + (to - from) * (static_cast<float>(i) / parts);
        for (size_t other = 0; other < shapes.size(); ++other)
            if (other != shape && isInside(p, shapes[other])) return false;
    }
    return true;
}
