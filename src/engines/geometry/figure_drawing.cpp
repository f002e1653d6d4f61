// Draws a figure with its values, both as large as their room allows.
#include <algorithm>
#include <set>

#include "engines/geometry/drawing.h"
#include "engines/geometry/value_places.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/draw/text.h"

namespace {
using Points = std::vector<Vec>;

std::string textOf(double number) { return general(static_cast<float>(number)); }

// The unit vector to the left of the way from one point to the other. They must differ, or this
// divides by 0.
Vec normalOf(Vec from, Vec to) {
    Vec way = to - from;
    return Vec{-way.y, way.x} / way.length();
}

bool isClockwise(const Points& points) {
    // Sums up twice the signed area, positive when counter-clockwise: the square 0,0 1,0 1,1 0,1
    // gives 2. The remainder joins the last point to the first, so an open outline works too.
    float area = 0;
    for (size_t i = 0; i < points.size(); ++i) {
        Vec p = points[i], q = points[(i + 1) % points.size()];
        area += p.x * q.y - q.x * p.y;
    }
    return area < 0;
}

std::set<int> sidesWithValue(const Figure& shape, FigureValues values) {
    std::set<int> sides(shape.labelledSides.begin(), shape.labelledSides.end());
    auto add = [&](std::string places) {
        // The separators become commas, so every alternative is taken: "1,2#3,4@5" adds 1 to 5. A
        // 0 is passed over, as sides count from 1, and the set keeps a side from being labelled
        // twice.
        for (const char* separator : {"@", "#"}) places = replaced(places, separator, ",");
        for (auto& place : split(places, ","))
            if (int side = readInt(place)) sides.insert(side);
    };
    if (values == FigureValues::All && !shape.isPerimeter) add(shape.valuePlaces);
    // Otherwise the length of a rectangle beside a square would have to be found from other sides.
    if (shape.secondShape == FigureShape::Rectangle) add(shape.secondLetters);
    // What a square in the middle leaves of the rectangle's side belongs to neither.
    if (shape.isT() && !shape.isPerimeter) sides.erase(4), sides.erase(8);
    return sides;
}

// Collects the values on construction, searches for sizes at which all of them find a place in
// make(), and turns the best attempt into shapes and labels in drawing(). The same values serve
// every attempt, so they hold the boxes and pointers of the latest one. Figure and look are kept
// as references and must outlive it.
class FigureDrawing {
public:
    FigureDrawing(const Figure& shape, const GeometryLook& look, FigureValues show)
        : shape(shape), look(look), show(show) {
        for (int side : sidesWithValue(shape, show)) addSide(static_cast<size_t>(side));
        if (!shape.isPerimeter) addDottedLines();
        if (shape.circleBlocks > 0) add("R", textOf(shape.radius), true);
        auto room = [](const FigureValue& value) { return (value.to - value.from).length() * value.reach; };
        // Sorted only now, because the methods above reach for the values they have just added at
        // the end of the list.
        std::ranges::stable_sort(values, {}, room);  // who has the fewest places chooses first
    }

    // Small texts have more places at their lines than large ones, but the smaller, the more they cost. So do lines
    // that lead to a text, and a small figure.
    GeometryDrawing make() {
        GeometryDrawing best;
        float least = 1e9f;
        // The measure for all attempts: the block at which the bare figure fills the room.
        const float largest = largestBlock();
        // Measured once at full size; each attempt takes a share of it.
        std::vector<Vec> sizes;
        for (const FigureValue& value : values)
            sizes.push_back({sizeOfText(value.text, {.bold = true, .size = look.textSize}).x, look.textSize});
        for (float part = 1; part > .3f; part *= .94f) {
            for (size_t i = 0; i < values.size(); ++i) values[i].size = sizes[i] * part;
            for (float block = largest; block > 2;) {
                // Small text costs far more than a small figure: half the text size costs 1.5,
                // half the block .15. At full size both are 0.
                float cost = 6 * (1 - part) * (1 - part) + (1 - block / largest) * .3f;
                // The sizes alone already cost as much as the best attempt, and a smaller block
                // would only add to it.
                if (cost >= least) break;
                ValuePlaces places(shape, block, look.lineWidth, lines(block));
                // Given what is left to spend, so that a search which can no longer win may end
                // early.
                cost += places.place(values, least - cost);
                if (cost >= least) break;
                const Vec size = places.around.size();
                const float fitting = std::min(look.room.x / size.x, look.room.y / size.y);
                if (fitting < 1) {
                    // Shrinks by at least 4 % each time, or a figure that almost fits would hardly
                    // get any smaller from one attempt to the next.
                    block *= std::min(fitting, .96f);  // the texts don't shrink with it: still less will be needed
                    continue;
                }
                // Has to be built before the next attempt, which gives the values new boxes.
                best = drawing(places);
                least = cost;
                break;
            }
        }
        // Still empty if the texts found no place at any size, or if the room allows no block
        // above 2.
        return best;
    }

private:
    void add(const std::string& place, const std::string& value, bool isDotted) {
        const auto letter = look.letters.find(place);
        std::string text = value + " " + shape.lengthUnit();
        // With a letter "h" for its place, a 5 is shown as "h = 5 cm", or as "h" alone if only
        // letters are wanted. A place without a letter shows its value even then.
        if (letter != look.letters.end())
            text = show == FigureValues::Letters ? letter->second : letter->second + " = " + text;
        const Points line = lineAt(shape, place);
        values.push_back({place, text, line[0], line[1], normalOf(line[0], line[1]), isDotted});
    }

    void addSide(size_t side) {
        const Points& outline = shape.outline;
        // Side k ends at point k, so that point has to exist, and so must its length. A negative
        // number has become huge in the cast and is refused here too.
        if (side >= outline.size() || side > shape.sideLengths.size()) return;
        add(std::to_string(side), textOf(shape.sideLengths[side - 1]), false);
        FigureValue& value = values.back();
        // The normal points to the left of the way, which is inside when the outline runs
        // counter-clockwise.
        if (!isClockwise(outline)) value.outward = -value.outward;
        // Where two shapes meet within a side, only a number in its middle means all of it.
        for (Vec end : shape.borderLine)
            if (end != value.from && end != value.to && isOn(end, value.from, value.to)) value.reach = .06f;

        const bool hasLeg =
            shape.secondShape == FigureShape::RightTriangle && shape.firstShape != FigureShape::Triangle;
        // The direction is passed by value, because adding the leg may move the list and leave
        // `value` dangling. Nothing may use `value` after this.
        if (show == FigureValues::Worked && !shape.isPerimeter && side == 3 && hasLeg) addLeg(value.outward);
    }

    // Of a joined triangle, as a part of the side that it lies in: "8 − 5 = 3 cm".
    void addLeg(Vec outward) {
        // Side 3 is the whole length and side 1 the part that the first shape takes up.
        const double whole = shape.sideLengths[2], first = shape.sideLengths[0];
        add("3-", textOf(whole) + " − " + textOf(first) + " = " + textOf(whole - first), false);
        values.back().outward = outward;
    }

    void addDottedLines() {
        const bool isRhombus = shape.firstShape == FigureShape::Rhombus;
        // With a triangle on top, the dotted height is that of the triangle, not of the shape
        // below it.
        const double height = shape.secondShape == FigureShape::Triangle ? shape.secondHeight : shape.firstHeight;
        if (!shape.heightLine.empty()) add("D1", textOf(isRhombus ? shape.uprightDiagonal : height), true);
        if (!shape.borderLine.empty()) add("D2", textOf(isRhombus ? shape.lyingDiagonal : shape.firstBase), true);
        // Another line ends in the middle of these: at one half, a number would seem to belong to that half.
        auto keepWhole = [](FigureValue& value, Vec beyond) { value.reach = .06f, value.beyond = beyond; };
        if (isRhombus) {
            // Counts on both diagonals having been added just before, so a rhombus needs its
            // height line as well as its border line.
            keepWhole(values.end()[-2], lineAt(shape, "D2")[1]);
            keepWhole(values.end()[-1], lineAt(shape, "D1")[0]);
        } else if (!shape.borderLine.empty() && shape.circleBlocks > 0) {
            keepWhole(values.back(), lineAt(shape, "R")[1]);
        }
    }

    float largestBlock() const {  // if there were no labels
        Rect all;
        for (const Points& line : lines(1))
            for (Vec p : line) all = united(all, Rect{p, p}.grownBy(.01f));
        return std::min(look.room.x / all.width(), look.room.y / all.height());
    }

    // All that no label may touch.
    std::vector<Points> lines(float block) const {
        std::vector<Points> all;
        auto add = [&](const Points& points) {
            if (!points.empty()) all.push_back(scaled(points, block));
        };
        add(shape.outline);
        // For a perimeter these aren't drawn, so texts may lie there.
        if (!shape.isPerimeter) {
            add(shape.heightLine);
            add(shape.borderLine);
        }
        if (shape.circleBlocks > 0) {
            add(lineAt(shape, "R"));
            all.push_back(arcOf(shape, shape.circleBlocks * block));
        }
        return all;
    }
    static Points scaled(Points points, float block) {
        for (Vec& p : points) p = p * block;
        return points;
    }

    // Leaves a gap where its text stands in the line.
    void addDots(Shape& dots, const FigureValue& value, Vec origin, float block) const {
        Vec from = value.from * block, to = value.to * block;
        // The share of the line that the text covers. From .4 to .6, dots run from 0 to .4 and
        // from .6 to 1; if the text lies elsewhere, 1 and 1 leave the first stretch whole and the
        // second empty.
        auto hidden = partWithin(value.box.grownBy(look.lineWidth), from, to).value_or(std::pair{1.f, 1.f});
        auto add = [&](float first, float last) {
            Vec way = to - from, start = origin + from;
            if (first < last)
                dots.dots({start + way * first, start + way * last}, look.lineWidth * .75f, look.lineWidth);
        };
        add(0, hidden.first);
        add(hidden.second, 1);
    }

    static Vec nearLine(const FigureValue& value, float block) {
        // Without a pointer a shorter text moves to the middle of the line, with one to where that
        // begins; with more it stays in its place.
        if (value.pointers.empty()) return (value.from + value.to) / 2 * block;
        return value.pointers.size() == 1 ? value.pointers[0].from : value.box.centre();
    }

    GeometryDrawing drawing(const ValuePlaces& places) const {
        GeometryDrawing made;
        made.block = places.block;
        // Puts the middle of figure and texts together at 0, 0. Whatever goes into the drawing has
        // to be moved by this, or it would come apart.
        made.origin = -places.around.centre();
        auto moved = [&](Points points) {
            for (Vec& p : points) p += made.origin;
            return points;
        };
        Shape full, dotted, thin;
        if (shape.circleBlocks > 0) full.line(moved(arcOf(shape, shape.circleBlocks * made.block)), look.lineWidth);
        if (!shape.outline.empty()) full.line(moved(scaled(shape.outline, made.block)), look.lineWidth);
        for (const FigureValue& value : values) {
            if (value.isDotted) addDots(dotted, value, made.origin, made.block);
            made.labels.push_back({value.place, value.text, value.box.centre() + made.origin, value.size, value.size.y,
                                   nearLine(value, made.block) + made.origin});
        }
        for (auto [from, to] : places.pointers) {
            from += made.origin, to += made.origin;
            thin.line({from, to}, look.lineWidth / 3).disc(to, look.lineWidth * .8f);
            made.pointers.push_back({from, to});
        }
        // Dotted lines lie at the back, so the outline covers their ends.
        made.parts = {{dotted, look.ink}, {full, look.ink}, {thin, look.ink}};
        for (const Points& line : places.lines) made.lines.push_back(moved(line));
        return made;
    }

    const Figure& shape;
    const GeometryLook& look;
    FigureValues show;
    std::vector<FigureValue> values;
};
}  // namespace

GeometryDrawing drawFigure(const Figure& shape, const GeometryLook& look, FigureValues values) {
    // Without an outline or circle there is nothing to measure, and largestBlock() relies on at
    // least one line.
    if (shape.outline.empty() && shape.circleBlocks <= 0) return {};
    return FigureDrawing(shape, look, values).make();
}
