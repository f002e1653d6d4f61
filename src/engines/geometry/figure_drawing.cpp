// Draws a figure with its values. Each label looks for a free place beside its line.
#include <algorithm>
#include <numeric>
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
    Vec from, to;   // in blocks
    Vec outward;    // where it should rather stand
    bool isDotted;  // a dotted line has two sides
    float row = 0;  // 1: below another label, or above it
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
    }

    // A little smaller, most texts stand where nobody takes them for the number of another line.
    GeometryDrawing make() {
        std::optional<GeometryDrawing> free;
        for (textSize = look.textSize;; textSize *= 0.94f) {
            measureTexts();
            const bool isLast = textSize < look.textSize / 3;
            if (free && textSize < look.textSize * 0.7f) return *free;
            for (block = largestBlock(); block > 2;) {
                const Fit fit = placeLabels();
                const Vec size = around.size();
                const float fitting = std::min(look.room.x / size.x, look.room.y / size.y);
                if (fitting < 1) {
                    block *= std::min(fitting, 0.96f);  // the texts don't shrink with it: still less will be needed
                    continue;
                }
                if (fit == Clear || isLast) return drawing();
                if (fit == Free && !free) free = drawing();
                break;  // any smaller, and there is even less room
            }
            if (isLast) return places.empty() ? GeometryDrawing{} : drawing();  // there may be no room at all
        }
    }

private:
    enum Fit { Taken, Free, Clear };  // clear: well away from all other lines and texts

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
        if (!isClockwise(outline)) values.back().outward = -values.back().outward;

        bool hasLeg = shape.secondShape == FigureShape::RightTriangle && shape.firstShape != FigureShape::Triangle;
        if (show != FigureValues::Worked || shape.isPerimeter || side != 3 || !hasLeg) return;
        double whole = shape.sideLengths[2], first = shape.sideLengths[0];
        Value leg = values.back();
        leg.place = "3-";
        leg.row = 1;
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

    void measureTexts() {
        sizes.clear();
        for (auto& value : values)
            sizes.push_back({sizeOfText(value.text, {.bold = true, .size = textSize}).x, textSize});
        shortestFirst.resize(values.size());
        std::iota(shortestFirst.begin(), shortestFirst.end(), 0);
        std::ranges::stable_sort(shortestFirst, {}, [&](size_t i) { return (values[i].to - values[i].from).length(); });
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
        return std::min(look.room.x / all.width(), look.room.y / all.height());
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

    Fit placeLabels() {
        std::vector<Points> obstacles = lines();
        around = {};
        for (auto& line : obstacles)
            for (Vec p : line) around = united(around, Rect{p, p}.grownBy(look.lineWidth));
        places.assign(values.size(), {});
        Fit worst = Clear;
        for (size_t i : shortestFirst) {
            auto [place, fit] = bestPlace(values[i], sizes[i], obstacles);
            // Before all texts become small, only those within the figure shrink.
            const bool mayShrink = values[i].isDotted && textSize < look.textSize * .85f;
            for (float part = .9f; fit != Clear && mayShrink && part > .75f; part -= .1f)
                if (auto smaller = bestPlace(values[i], sizes[i] * part, obstacles); smaller.second > fit)
                    std::tie(place, fit) = smaller;
            worst = std::min(worst, fit);
            places[i] = place;
            around = united(around, place);
        }
        return worst;
    }

    // As near to the middle of its line as it can be.
    std::pair<Rect, Fit> bestPlace(const Value& value, Vec size, const std::vector<Points>& obstacles) const {
        Vec from = value.from * block, to = value.to * block;
        auto at = [&](float along, float side) {  // side 0: in a gap of the dotted line
            Vec normal = value.outward * side;
            float wide = std::abs(normal.x) * size.x, high = std::abs(normal.y) * size.y;
            float away = (wide + high) / 2 + value.row * high + look.lineWidth * 1.5f;
            Vec middle = from + (to - from) * along + normal * away;
            return Rect{middle - size / 2, middle + size / 2};
        };
        std::vector<std::vector<float>> sides{{1}};
        if (value.isDotted) sides = {{1, -1}, {0}};
        if (shape.isPerimeter) sides.push_back({-1});  // inside there is nothing else
        std::vector<float> offsets;
        for (float off = 0; off <= .42f; off += .03f) offsets.push_back(off);
        if (value.place == "D2" && shape.secondShape == FigureShape::Circle)  // the radius begins in its middle
            std::ranges::sort(offsets, {}, [](float off) { return std::abs(off - .27f); });
        std::optional<Rect> free;
        for (float apart : shape.isPerimeter ? std::vector{.9f, .4f} : std::vector{.4f})
            for (const auto& either : sides)
                for (float off : offsets)
                    for (float along : {.5f - off, .5f + off})
                        for (float side : either) {
                            const Rect place = at(along, side);
                            const Fit fit = fitOf(place, value, side == 0, obstacles, apart);
                            if (fit == Clear) return {place, Clear};
                            if (fit == Free && !free) free = place;
                        }
        if (free) return {*free, Free};
        if (shape.firstShape == FigureShape::Rhombus && value.isDotted)  // behind the end of the diagonal
            for (auto [end, other] : {std::pair{to, from}, {from, to}}) {
                const Vec way = (end - other) / (end - other).length();
                const float length = std::abs(way.x) * size.x + std::abs(way.y) * size.y;
                const Vec middle = end + way * (length / 2 + look.lineWidth * 2);
                const Rect place{middle - size / 2, middle + size / 2};
                if (fitOf(place, value, false, obstacles) > Taken) return {place, Free};
            }
        return {at(.5f, 1), Taken};
    }

    Fit fitOf(const Rect& place, const Value& value, bool isInLine, const std::vector<Points>& obstacles,
              float apart = 0) const {
        const float margin = place.height() * apart;
        const Rect near = place.grownBy(look.lineWidth / 2), wide = place.grownBy(margin);
        const Vec from = value.from * block, to = value.to * block;
        Fit fit = Clear;
        for (const Rect& other : places) {
            if (!intersected(place, other).isEmpty()) return Taken;
            if (!intersected(wide, other).isEmpty()) fit = Free;
        }
        for (const Points& line : obstacles)
            for (size_t i = 1; i < line.size(); ++i) {
                const bool isOwn = line[i - 1] == from && line[i] == to;
                if (!(isOwn && isInLine) && partWithin(near, line[i - 1], line[i])) return Taken;
                const auto beside = partWithin(wide, line[i - 1], line[i]).value_or(std::pair{0.f, 0.f});
                const float length = (beside.second - beside.first) * (line[i] - line[i - 1]).length();
                if (!isOwn && length > margin) fit = Free;  // one that only ends there can't be meant
            }
        return fit;
    }

    // Leaves a gap where its label stands in the line.
    void addDots(Shape& dots, const Value& value, const Rect& label, Vec origin) const {
        Vec from = value.from * block, to = value.to * block;
        auto gap = partWithin(label.grownBy(look.lineWidth), from, to).value_or(std::pair{1.f, 1.f});
        auto add = [&](float first, float last) {
            Vec way = to - from, start = origin + from;
            if (first < last)
                dots.dots({start + way * first, start + way * last}, look.lineWidth * .75f, look.lineWidth);
        };
        add(0, gap.first);
        add(gap.second, 1);
    }

    GeometryDrawing drawing() const {
        GeometryDrawing made;
        made.block = block;
        made.origin = -around.centre();
        auto moved = [&](Points points) {
            for (Vec& p : points) p += made.origin;
            return points;
        };
        Shape full, dotted;
        for (size_t i = 0; i < values.size(); ++i)
            if (values[i].isDotted) addDots(dotted, values[i], places[i], made.origin);
        if (shape.circleBlocks > 0) full.line(moved(arc()), look.lineWidth);
        if (!shape.outline.empty()) full.line(moved(scaled(shape.outline)), look.lineWidth);
        made.parts = {{dotted, look.ink}, {full, look.ink}};
        for (Points& line : lines()) made.lines.push_back(moved(line));
        for (size_t i = 0; i < values.size(); ++i)
            made.labels.push_back({values[i].place, values[i].text, places[i].centre() + made.origin, places[i].size(),
                                   places[i].height()});
        return made;
    }

    const Figure& shape;
    const GeometryLook& look;
    FigureValues show;
    std::vector<Value> values;
    Vec radius;  // the end of the dotted radius, in blocks
    float bulge = 0;

    // The try at hand:
    float textSize = 0, block = 0;
    std::vector<Vec> sizes;
    std::vector<size_t> shortestFirst;  // long lines have more places for their number
    std::vector<Rect> places;
    Rect around;
};
}  // namespace

GeometryDrawing drawFigure(const Figure& shape, const GeometryLook& look, FigureValues values) {
    if (shape.outline.empty() && shape.circleBlocks <= 0) return {};
    return FigureDrawing(shape, look, values).make();
}
