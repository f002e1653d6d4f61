/*
 * Finds spots for the numbers of a drawn figure, one after another, and tells what the result
 * costs in thin lines. `place` first tries a number at its own line; failing that, it looks for a
 * spot further off and joins it to the line by pointers. The texts, pointers and lines placed so
 * far are shared state that later values must keep clear of, so the order of `values` matters.
 * Values and the outline are given in blocks and multiplied by `block`, while `lines`, boxes and
 * pointers are already in drawn size.
 */
#include "engines/geometry/value_places.h"

#include <algorithm>
#include <utility>

namespace {
float along(Vec way, Vec p) { return p.x * way.x + p.y * way.y; }

// Of the line in which a number stands.
bool leavesEnough(const Rect& box, Vec from, Vec to) {
    const auto hidden = partWithin(box, from, to).value_or(std::pair{0.f, 1.f});
    return (to - from).length() * (1 - hidden.second + hidden.first) > box.height() * 1.6f;
}
}  // namespace

ValuePlaces::ValuePlaces(const Figure& shape, float block, float lineWidth, std::vector<Points> lines)
    : block(block), lines(std::move(lines)), shape(shape), lineWidth(lineWidth) {
    // Reads the member, because the parameter of the same name has been moved from.
    for (const Points& line : this->lines)
        for (Vec p : line) around = united(around, Rect{p, p}.grownBy(lineWidth));
}

float ValuePlaces::place(std::vector<FigureValue>& values, float most) {
    constexpr float first = .25f, further = .1f;  // what thin lines cost
    float cost = 0, next = first;
    for (FigureValue& value : values) {
        value.pointers.clear();
        if (!placeAtLine(value)) {
            const bool isWhole = value.beyond != Vec{};
            // The first value with a thin line costs .25 and further ones .1, so three cost .45; a
            // whole diameter or diagonal costs .25 every time. The limit is tested before the
            // search, so a break leaves this value and those after it unplaced.
            cost += isWhole ? first : std::exchange(next, further);
            if (cost >= most) break;
            if (!(isWhole ? placeBeyond(value) : placeOutside(value))) value.box = boxBeside(value, .5f, 1), cost += 1;
            for (const Segment& pointer : value.pointers) {
                lines.push_back({pointer.from, pointer.to});
                pointers.push_back(pointer);
            }
        }
        texts.push_back(value.box);
        around = united(around, value.box);
    }
    return cost;
}

// `side`: 1 is outside, 0 in a gap of the dotted line.
Rect ValuePlaces::boxBeside(const FigureValue& value, float part, float side) const {
    const Vec from = value.from * block, to = value.to * block, normal = value.outward * side;
    // Half of what the text measures along the normal, so that it clears a line of any slope by
    // `gap`: 40 by 20 with the normal (.6, .8) gives (24 + 16) / 2 = 20. With `side` 0 the normal
    // vanishes and the text is centred on the line.
    const float half = (std::abs(normal.x) * value.size.x + std::abs(normal.y) * value.size.y) / 2;
    return boxAt(from + (to - from) * part + normal * (half + gap()), value.size);
}

// As near to the middle of its line as there is a clear place.
bool ValuePlaces::placeAtLine(FigureValue& value) const {
    std::vector<std::vector<float>> sides{{1}, {-1}};
    // A solid line is tried along its whole reach on the outer side before the inner one. A dotted
    // line takes either side at the same distance from its middle, and its gap last.
    if (value.isDotted) sides = {{1, -1}, {0}};
    for (const auto& either : sides)
        for (float off = 0; off <= value.reach; off += .03f)
            for (float part : {.5f - off, .5f + off})
                for (float side : either) {
                    value.box = boxBeside(value, part, side);
                    if (isClear(value, side)) return true;
                }
    return false;
}

// Nobody takes it for the value of another line.
bool ValuePlaces::isClear(const FigureValue& value, float side) const {
    const Rect& box = value.box;
    const float letters = box.height(), near = letters * .2f + (side == 0 ? 0 : gap());
    // A line above or below a number claims it from further away than one beside it.
    const Vec tall{-box.width() / 4, letters * .9f};
    // The second area is narrower but taller: for a box of 40 by 20 it is 20 wide and 56 high.
    if (!isApart(box) || hasOther(box.grownBy(near), value, side) ||
        hasOther({box.min - tall, box.max + tall}, value, side))
        return false;
    return side != 0 || leavesEnough(box, value.from * block, value.to * block);
}

// Outside of the figure, and a thin line leads from there to its own.
bool ValuePlaces::placeOutside(FigureValue& value) const {
    const float letters = value.size.y;
    float least = 1e9f;
    for (float part : {.5f, .4f, .6f, .3f, .7f}) {
        const Vec to = (value.from + (value.to - value.from) * part) * block;
        if (hasOther(boxAt(to, {letters, letters}), value, 0)) continue;
        for (float turn = 0; turn < 360; turn += 30) {
            const Vec way = Vec::towards(turn);
            const float half = (std::abs(way.x) * value.size.x + std::abs(way.y) * value.size.y) / 2;
            for (float away = letters; away < letters * 6; away += letters / 2) {
                const Rect box = boxAt(to + way * (away + half), value.size);
                const Segment pointer{box.grownBy(lineWidth / 2).nearest(to), to};
                // Prefers a spot near its line and near the origin, so that the drawing grows
                // little.
                const float cost = away + box.centre().length();
                if (cost >= least || !canPoint(box, pointer, value)) continue;
                least = cost;
                value.box = box;
                value.pointers = {pointer};
            }
        }
    }
    // `place` has emptied the pointers before, so one that is there now means that a spot was
    // found.
    return !value.pointers.empty();
}

// Thin lines lead from there as far as its own line does.
bool ValuePlaces::placeBeyond(FigureValue& value) const {
    const Vec way = value.beyond / value.beyond.length();
    const float half = (std::abs(way.x) * value.size.x + std::abs(way.y) * value.size.y) / 2;
    const Vec middle = value.beyond * block + way * (value.size.y * .6f + half);
    // Both ends are shifted by the same `middle`, so the thin lines run parallel to the value's
    // own line and end as far apart as its ends.
    const Vec ends[] = {middle + value.from * block, middle + value.to * block};
    value.box = boxAt(middle, value.size);
    for (Vec end : ends) value.pointers.push_back({value.box.grownBy(lineWidth).nearest(end), end});
    return isApart(value.box) && leavesEnough(value.box, ends[0], ends[1]);
}

bool ValuePlaces::canPoint(const Rect& box, const Segment& pointer, const FigureValue& value) const {
    const Vec middle = box.centre(), way = pointer.to - pointer.from;
    const float letters = box.height();
    if (std::abs(along(value.outward, way)) <= way.length() * .45f) return false;  // it would run along its line
    // The last 5% is left out, or the line that it leads to would itself count as crossed.
    if (!value.isDotted && crossesLine({pointer.from, pointer.to - way * .05f})) return false;  // from outside only
    auto isCrossed = [&](const Rect& text) {
        return partWithin(text.grownBy(letters * .2f), pointer.from, pointer.to).has_value();
    };
    const bool isOutside = middle.length() > shape.circleBlocks * block && !isInside(middle / block, shape.outline);
    return isOutside && isApart(box) && std::ranges::none_of(texts, isCrossed) &&
           std::ranges::none_of(pointers, [&](const Segment& other) { return cross(pointer, other); }) &&
           !hasOther(box.grownBy(letters * .5f), value, 0);
}

bool ValuePlaces::crossesLine(const Segment& pointer) const {
    for (const Points& line : lines)
        for (size_t i = 1; i < line.size(); ++i)
            if (cross(pointer, {line[i - 1], line[i]})) return true;
    return false;
}

bool ValuePlaces::isApart(const Rect& box) const {  // two numbers in a row must not read as one
    const Vec edge = Vec{1.1f, .15f} * box.height();
    return std::ranges::none_of(texts, [&](const Rect& text) {
        return !intersected({box.min - edge, box.max + edge}, text).isEmpty();
    });
}

// Whether a line runs there that the number could be meant for: not its own, nor one behind that.
bool ValuePlaces::hasOther(const Rect& area, const FigureValue& value, float side) const {
    const Vec from = value.from * block, to = value.to * block;
    auto isBehind = [&](Vec p) { return along(value.outward * side, p - from) < lineWidth; };
    for (const Points& line : lines)
        for (size_t i = 1; i < line.size(); ++i) {
            const Vec start = line[i - 1], end = line[i];
            // For a number above a level line, a line that runs wholly below is passed over, even
            // if the area touches it; one with a single end above still counts. With `side` 0
            // nothing is passed over.
            if (!partWithin(area, start, end) || (side != 0 && isBehind(start) && isBehind(end))) continue;
            // A segment is its own only if both ends of the value's line lie on it, so a longer
            // segment that contains that line is accepted too.
            if (!isOn(from, start, end) || !isOn(to, start, end)) return true;
        }
    return false;
}
