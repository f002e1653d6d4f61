// Draws a figure with its values. Each stands where nobody takes it for the value of another line.
#include <algorithm>
#include <optional>
#include <set>

#include "engines/geometry/drawing.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/draw/text.h"

namespace {
using Points = std::vector<Vec>;

struct Value {  // to be written at a line
    std::string place, text;
    Vec from, to;       // in blocks
    Vec outward;        // where it should rather stand
    bool isDotted;      // a dotted line has two sides
    float reach = .4f;  // so far from the middle of its line it may stand

    // The try at hand:
    Vec size;
    Rect box;
    std::optional<Segment> pointer;  // from a text that stands further away to its line
};

Vec normalOf(Vec from, Vec to) {
    Vec way = to - from;
    return Vec{-way.y, way.x} / way.length();
}

bool isClockwise(const Points& points) {
    float area = 0;
    for (size_t i = 0; i < points.size(); ++i) {
        Vec p = points[i], q = points[(i + 1) % points.size()];
        area += p.x * q.y - q.x * p.y;
    }
    return area < 0;
}

float along(Vec way, Vec p) { return p.x * way.x + p.y * way.y; }

bool isOn(Vec p, Vec from, Vec to) { return (p - from).length() + (to - p).length() < (to - from).length() + .001f; }

std::set<int> sidesWithValue(const Figure& shape, FigureValues values) {
    std::set<int> sides(shape.labelledSides.begin(), shape.labelledSides.end());
    auto add = [&](std::string places) {
        for (const char* separator : {"@", "#"}) places = replaced(places, separator, ",");
        for (auto& place : split(places, ","))
            if (int side = readInt(place)) sides.insert(side);
    };
    if (values == FigureValues::All && !shape.isPerimeter) add(shape.valuePlaces);
    // Otherwise the length of a rectangle beside a square would have to be found from other sides.
    if (shape.secondShape == FigureShape::Rectangle) add(shape.secondLetters);
    // What a square in the middle leaves of the rectangle's side belongs to neither.
    const bool isInMiddle = shape.secondShape == FigureShape::Rectangle && shape.outline.size() == 9;
    if (isInMiddle && !shape.isPerimeter) sides.erase(4), sides.erase(8);
    return sides;
}

class FigureDrawing {
public:
    FigureDrawing(const Figure& shape, const GeometryLook& look, FigureValues show)
        : shape(shape), look(look), show(show) {
        for (int side : sidesWithValue(shape, show)) addSide(static_cast<size_t>(side));
        if (!shape.isPerimeter) addDottedLines();
        if (shape.circleBlocks > 0) {
            bulge = 90.f - static_cast<float>(shape.arcTurn);
            radius = arcPoints({}, shape.circleBlocks, bulge, bulge + 1)[0];
            add("R", shape.radius, {}, radius, true);
        }
        auto room = [](const Value& value) { return (value.to - value.from).length() * value.reach; };
        std::ranges::stable_sort(values, {}, room);  // who has the fewest places chooses first
    }

    // Small texts have more places at their lines than large ones, but the smaller, the more they cost. So do lines
    // that lead to a text, and a small figure.
    GeometryDrawing make() {
        GeometryDrawing best;
        float least = 1e9f;
        const float largest = largestBlock();
        std::vector<Vec> sizes;
        for (const Value& value : values)
            sizes.push_back({sizeOfText(value.text, {.bold = true, .size = look.textSize}).x, look.textSize});
        for (float part = 1; part > .3f; part *= .94f) {
            for (size_t i = 0; i < values.size(); ++i) values[i].size = sizes[i] * part;
            for (block = largest; block > 2;) {
                float cost = 3 * (1 - part) * (1 - part) + (1 - block / largest) * .3f;
                if (cost < least) cost += placeTexts(least - cost);
                if (cost >= least) break;
                const Vec size = around.size();
                const float fitting = std::min(look.room.x / size.x, look.room.y / size.y);
                if (fitting < 1) {
                    block *= std::min(fitting, .96f);  // the texts don't shrink with it: still less will be needed
                    continue;
                }
                best = drawing();
                least = cost;
                break;
            }
        }
        return best;
    }

private:
    void add(const std::string& place, double value, Vec from, Vec to, bool isDotted) {
        auto letter = look.letters.find(place);
        std::string text = general(static_cast<float>(value)) + " " + shape.lengthUnit();
        if (letter != look.letters.end())
            text = show == FigureValues::Letters ? letter->second : letter->second + " = " + text;
        values.push_back({place, text, from, to, normalOf(from, to), isDotted});
    }

    void addSide(size_t side) {
        const Points& outline = shape.outline;
        if (side >= outline.size() || side > shape.sideLengths.size()) return;
        add(std::to_string(side), shape.sideLengths[side - 1], outline[side - 1], outline[side], false);
        Value& value = values.back();
        if (!isClockwise(outline)) value.outward = -value.outward;
        // Where two shapes meet within a side, only a number in its middle means all of it.
        for (Vec end : shape.borderLine)
            if (end != value.from && end != value.to && isOn(end, value.from, value.to)) value.reach = .06f;

        bool hasLeg = shape.secondShape == FigureShape::RightTriangle && shape.firstShape != FigureShape::Triangle;
        if (show != FigureValues::Worked || shape.isPerimeter || side != 3 || !hasLeg) return;
        double whole = shape.sideLengths[2], first = shape.sideLengths[0];
        Value leg = value;
        leg.place = "3-";
        leg.from = shape.secondOutline[0];
        leg.to = shape.secondOutline[1];
        leg.reach = Value{}.reach;
        auto letter = look.letters.find(leg.place);
        leg.text = (letter == look.letters.end() ? "" : letter->second + " = ") + general(static_cast<float>(whole)) +
                   " − " + general(static_cast<float>(first)) + " = " + general(static_cast<float>(whole - first)) +
                   " " + shape.lengthUnit();
        values.push_back(leg);
    }

    void addDottedLines() {
        using enum FigureShape;
        const Points &first = shape.heightLine, &second = shape.borderLine;
        bool ofSecond = shape.secondShape == Triangle;
        double height = shape.firstShape == Rhombus ? shape.uprightDiagonal
                        : ofSecond                  ? shape.secondHeight
                                                    : shape.firstHeight;
        if (!first.empty()) add("D1", height, first[0], first[1], true);
        double across = shape.firstShape == Rhombus ? shape.lyingDiagonal : shape.firstBase;
        if (!second.empty()) add("D2", across, second[0], second[1], true);
    }

    Points arc() const {
        return arcPoints({}, shape.circleBlocks * block, bulge - 180 * shape.circlePart,
                         bulge + 180 * shape.circlePart);
    }

    float largestBlock() {  // if there were no labels
        block = 1;
        Rect all;
        for (auto& line : lines())
            for (Vec p : line) all = united(all, Rect{p, p}.grownBy(.01f));
        return std::min({look.room.x / all.width(), look.room.y / all.height(), look.largestBlock});
    }

    // All that no label may touch.
    std::vector<Points> lines() const {
        std::vector<Points> all;
        auto add = [&](const Points& points) {
            if (!points.empty()) all.push_back(scaled(points));
        };
        add(shape.outline);
        if (!shape.isPerimeter) {
            add(shape.heightLine);
            add(shape.borderLine);
        }
        if (shape.circleBlocks > 0) {
            add({{}, radius});
            all.push_back(arc());
        }
        return all;
    }
    Points scaled(Points points) const {
        for (Vec& p : points) p = p * block;
        return points;
    }

    float placeTexts(float most) {  // says what it costs; if that is more than `most`, not all are placed
        taken = lines();
        around = {};
        for (auto& line : taken)
            for (Vec p : line) around = united(around, Rect{p, p}.grownBy(look.lineWidth));
        texts.clear();
        float cost = 0;
        pointers.clear();
        for (Value& value : values) {
            value.pointer.reset();
            if (!placeAtLine(value)) {
                cost += cost == 0 ? .25f : .1f;
                if (cost >= most) break;
                if (!placeOutside(value)) value.box = boxBeside(value, .5f, 1), cost += 1;
                if (value.pointer) {
                    taken.push_back({value.pointer->from, value.pointer->to});
                    pointers.push_back(*value.pointer);
                }
            }
            texts.push_back(value.box);
            around = united(around, value.box);
        }
        return cost;
    }

    // `side`: 1 is outside, 0 in a gap of the dotted line.
    Rect boxBeside(const Value& value, float part, float side) const {
        const Vec from = value.from * block, to = value.to * block, normal = value.outward * side;
        const float half = (std::abs(normal.x) * value.size.x + std::abs(normal.y) * value.size.y) / 2;
        return boxAt(from + (to - from) * part + normal * (half + gap()), value.size);
    }
    float gap() const { return look.lineWidth * 1.5f; }

    // As near to the middle of its line as there is a clear place.
    bool placeAtLine(Value& value) const {
        std::vector<std::vector<float>> sides{{1}, {-1}};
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

    bool isClear(const Value& value, float side) const {  // nobody takes it for the value of another line
        const Rect& box = value.box;
        const float letters = box.height(), near = letters * .2f + (side == 0 ? 0 : gap());
        // A line above or below a number claims it from further away than one beside it.
        const Vec tall{-box.width() / 4, letters * .9f};
        if (!isApart(box) || hasOther(box.grownBy(near), value, side) ||
            hasOther({box.min - tall, box.max + tall}, value, side))
            return false;
        if (side != 0) return true;
        const Vec from = value.from * block, to = value.to * block;
        const auto hidden = partWithin(box, from, to).value_or(std::pair{0.f, 1.f});
        return (to - from).length() * (1 - hidden.second + hidden.first) > letters * 1.6f;
    }

    // Outside of the figure, and a thin line leads from there to its own.
    bool placeOutside(Value& value) const {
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
                    const Segment pointer{box.grownBy(look.lineWidth / 2).nearest(to), to};
                    const float cost = away + box.centre().length();
                    if (cost >= least || !canPoint(box, pointer, value)) continue;
                    least = cost;
                    value.box = box;
                    value.pointer = pointer;
                }
            }
        }
        return value.pointer.has_value();
    }

    bool canPoint(const Rect& box, const Segment& pointer, const Value& value) const {
        const Vec middle = box.centre(), way = pointer.to - pointer.from;
        const float letters = box.height();
        if (std::abs(along(value.outward, way)) <= way.length() * .45f) return false;  // it would run along its line
        auto isCrossed = [&](const Rect& text) {
            return partWithin(text.grownBy(letters * .2f), pointer.from, pointer.to).has_value();
        };
        const bool isOutside = middle.length() > shape.circleBlocks * block && !isInside(middle / block, shape.outline);
        return isOutside && isApart(box) && std::ranges::none_of(texts, isCrossed) &&
               std::ranges::none_of(pointers, [&](const Segment& other) { return cross(pointer, other); }) &&
               !hasOther(box.grownBy(letters * .5f), value, 0);
    }

    bool isApart(const Rect& box) const {  // two numbers in a row must not read as one
        const Vec edge = Vec{1.1f, .15f} * box.height();
        return std::ranges::none_of(texts, [&](const Rect& text) {
            return !intersected({box.min - edge, box.max + edge}, text).isEmpty();
        });
    }

    // Whether a line runs there that the number could be meant for: not its own, nor one behind that.
    bool hasOther(const Rect& area, const Value& value, float side) const {
        const Vec from = value.from * block, to = value.to * block;
        auto isBehind = [&](Vec p) { return along(value.outward * side, p - from) < look.lineWidth; };
        for (const Points& line : taken)
            for (size_t i = 1; i < line.size(); ++i) {
                const Vec start = line[i - 1], end = line[i];
                if (!partWithin(area, start, end) || (side != 0 && isBehind(start) && isBehind(end))) continue;
                if (!isOn(from, start, end) || !isOn(to, start, end)) return true;
            }
        return false;
    }

    // Leaves a gap where its text stands in the line.
    void addDots(Shape& dots, const Value& value, Vec origin) const {
        Vec from = value.from * block, to = value.to * block;
        auto hidden = partWithin(value.box.grownBy(look.lineWidth), from, to).value_or(std::pair{1.f, 1.f});
        auto add = [&](float first, float last) {
            Vec way = to - from, start = origin + from;
            if (first < last)
                dots.dots({start + way * first, start + way * last}, look.lineWidth * .75f, look.lineWidth);
        };
        add(0, hidden.first);
        add(hidden.second, 1);
    }

    GeometryDrawing drawing() const {
        GeometryDrawing made;
        made.block = block;
        made.origin = -around.centre();
        auto moved = [&](Points points) {
            for (Vec& p : points) p += made.origin;
            return points;
        };
        Shape full, dotted, thin;
        if (shape.circleBlocks > 0) full.line(moved(arc()), look.lineWidth);
        if (!shape.outline.empty()) full.line(moved(scaled(shape.outline)), look.lineWidth);
        for (const Value& value : values) {
            if (value.isDotted) addDots(dotted, value, made.origin);
            made.labels.push_back(
                {value.place, value.text, value.box.centre() + made.origin, value.size, value.size.y});
        }
        for (auto [from, to] : pointers) {
            from += made.origin, to += made.origin;
            thin.line({from, to}, look.lineWidth / 3).disc(to, look.lineWidth * .8f);
            made.pointers.push_back({from, to});
        }
        made.parts = {{dotted, look.ink}, {full, look.ink}, {thin, look.ink}};
        for (const Points& line : taken) made.lines.push_back(moved(line));
        return made;
    }

    const Figure& shape;
    const GeometryLook& look;
    FigureValues show;
    std::vector<Value> values;
    Vec radius;  // the end of the dotted radius, in blocks
    float bulge = 0;

    // The try at hand:
    float block = 0;
    std::vector<Points> taken;  // lines that no text may touch
    std::vector<Rect> texts;
    std::vector<Segment> pointers;
    Rect around;
};
}  // namespace

bool isInside(Vec p, const Points& corners) {
    bool inside = false;
    for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
        const Vec a = corners[i], b = corners[j];
        if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return inside;
}

GeometryDrawing drawFigure(const Figure& shape, const GeometryLook& look, FigureValues values) {
    if (shape.outline.empty() && shape.circleBlocks <= 0) return {};
    return FigureDrawing(shape, look, values).make();
}
