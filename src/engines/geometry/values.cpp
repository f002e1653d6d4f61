// Which numbers stand at the sides of a figure.
#include <algorithm>
#include <set>

#include "engines/geometry/geometry_maker.h"
#include "platform/data/characters.h"
#include "platform/data/decimal.h"
#include "platform/data/number.h"
#include "platform/data/random.h"

namespace {
using enum FigureShape;

constexpr double equilateral = 0.8660254;  // the height of a triangle whose sides are 1

float lengthOf(const std::vector<Vec>& line) { return (line[1] - line[0]).length(); }

// Triangles of three equal sides are drawn with two that are longer or shorter than this one.
float baseOf(const Figure& shape) {
    if (shape.secondShape != None) return lengthOf(shape.borderLine);
    return lengthOf({shape.outline[2], shape.outline[3]});
}

// The lengths that the values keep in proportion, in blocks: of the sides, then of what else must become whole.
std::vector<float> lengths(const Figure& shape) {
    // `measuresOf` and `measure` read these by position: the height from the first, the base from
    // the second, and the top of a trapezoid from the fourth.
    if (shape.firstShape == Trapezoid) return {5, 5, 5, 10};
    if (shape.firstShape == Parallelogram) return {5, 7.5f, 5, 7.5f};
    bool triangle = shape.firstShape == Triangle || shape.secondShape == Triangle;
    std::vector<float> all;
    for (size_t i = 1; i < shape.outline.size(); ++i) {
        Vec side = shape.outline[i] - shape.outline[i - 1];
        bool slanted = side.x != 0 && side.y != 0;
        // The slanted sides of a triangle get the length of its base instead of their drawn one,
        // so that all three come out equal.
        all.push_back(triangle && slanted ? baseOf(shape) : side.length());
    }
    if (shape.firstShape == Square && shape.secondShape == Triangle && !shape.isPerimeter)
        all.push_back(lengthOf(shape.heightLine));
    // Must stay the last entry, because `measure` takes the radius from the end of `sideLengths`.
    if (shape.secondShape == Circle) all.push_back(shape.circleBlocks);
    return all;
}

// Picks a value for the longest length and scales the others by it. A trapezoid has the lengths 5
// and 10, so an even value from 6 to 18 fits; with 12 a block is worth 1.2 and the sides become 6,
// 6, 6 and 12.
void giveWholeValues(Figure& shape) {
    std::vector<float> all = lengths(shape);
    std::set<float> different(all.begin(), all.end());
    float longest = *different.rbegin();
    std::vector<int> possible;  // values of the longest side that make all others whole
    for (int value = 5, last = different.size() == 1 ? 10 : different.size() == 2 ? 19 : 24; value <= last; ++value) {
        auto whole = [&](float length) {
            float other = static_cast<float>(value) * length / longest;
            // The quotient of floats may miss a whole number by a little, hence the tolerance here
            // and the rounding when the lengths are stored.
            return std::abs(other - std::round(other)) < 1e-4f;
        };
        if (std::all_of(different.begin(), different.end(), whole)) possible.push_back(value);
    }
    shape.valuePerBlock = static_cast<double>(chance().pick(possible)) / longest;
    for (float length : all) shape.sideLengths.push_back(std::round(length * shape.valuePerBlock));
}

// A right triangle of whole sides: legs `a` and `b`. Where it stands beside another shape, `a` is the shared side.
void giveRightTriangle(Figure& shape) {
    struct Triple {
        int a, b, longest;
    };
    static const std::vector<Triple> triples{{4, 3, 5},    {8, 6, 10},   {12, 5, 13},  {12, 9, 15}, {15, 8, 17},
                                             {16, 12, 20}, {20, 15, 25}, {21, 20, 29}, {24, 7, 25}, {24, 10, 26},
                                             {24, 18, 30}, {28, 21, 35}, {30, 16, 34}};
    Triple t = chance().pick(triples);
    // A rectangle is half as wide as it is long, and both must be whole.
    while (shape.firstShape == Rectangle && t.a % 2) t = chance().pick(triples);
    double a = t.a, b = t.b, longest = t.longest;
    if (shape.firstShape == RightTriangle) {
        shape.sideLengths = {a, longest, b};
        shape.valuePerBlock = a / 5;
        shape.firstBase = b;
        shape.firstHeight = a;
        // The other leg `b` is the diameter here: 4, 3, 5 gives a radius of 1.5. The base and
        // height are complete at this point too, which is why `measure` skips this shape.
        if (shape.secondShape == Circle) shape.radius = b / 2;
        return;
    }
    // The shared side lies inside and is missing from these lists, while a side of the first shape
    // and the leg `b` merge into one. With 4, 3, 5 a square gets 4, 4, 7, 5; with 8, 6, 10 a
    // rectangle gets 4, 8, 10, 10.
    if (shape.firstShape == Square) shape.sideLengths = {a, a, a + b, longest};
    if (shape.firstShape == Rectangle) shape.sideLengths = {a / 2, a, a / 2 + b, longest};
    if (shape.firstShape == Triangle) shape.sideLengths = {a, a, b, longest};
    shape.valuePerBlock = a / lengthOf(shape.borderLine);
    // At the left or right the shared side `a` serves as the height of the triangle, otherwise as
    // its base.
    bool stands = shape.firstSide == ShapeAlignment::Left || shape.firstSide == ShapeAlignment::Right;
    shape.secondBase = stands ? b : a;
    shape.secondHeight = stands ? a : b;
}

// Its sides and both diagonals are whole.
void giveRhombus(Figure& shape) {
    struct Rhomb {
        int upright, across, side;
    };
    // Half the diagonals and the side form a right triangle of whole numbers: 6 and 8 give 3, 4
    // and the side 5.
    const Rhomb r = chance().pick(std::vector<Rhomb>{{6, 8, 5}, {10, 24, 13}, {12, 16, 10}, {16, 30, 17}});
    shape.sideLengths.assign(4, r.side);
    shape.uprightDiagonal = r.upright;
    shape.lyingDiagonal = r.across;
    shape.valuePerBlock = r.side / lengthOf({shape.outline[0], shape.outline[1]});
}

struct BaseAndHeight {  // or length and width
    double base, height;
};
// Needs `valuePerBlock`, and for a trapezoid or parallelogram also `sideLengths`, so the values
// must be given first. Other shapes are measured by the box around their corners, where the longer
// side is the base whichever way the shape is turned.
BaseAndHeight measuresOf(FigureShape type, const std::vector<Vec>& corners, const Figure& shape) {
    if (type == Triangle) {
        double base = std::round(baseOf(shape) * shape.valuePerBlock);
        // Not whole like the base, but rounded to one decimal: a base of 6 gives 5.196 and so 5.2.
        return {base, Decimal::from(base * equilateral).rounded(1).value()};
    }
    if (type == Trapezoid || type == Parallelogram) return {shape.sideLengths[1], shape.sideLengths[0]};
    auto [left, right] = std::minmax_element(corners.begin(), corners.end(), [](Vec p, Vec q) { return p.x < q.x; });
    auto [low, high] = std::minmax_element(corners.begin(), corners.end(), [](Vec p, Vec q) { return p.y < q.y; });
    float width = right->x - left->x, height = high->y - low->y;
    return {std::round(std::max(width, height) * shape.valuePerBlock),
            std::round(std::min(width, height) * shape.valuePerBlock)};
}

void measure(Figure& shape) {
    if (shape.firstShape == RightTriangle) return;
    // With two shapes the outline runs around both, so the first is measured by its own corners.
    auto& corners = shape.secondShape == None ? shape.outline : shape.firstOutline;
    auto [base, height] = measuresOf(shape.firstShape, corners, shape);
    shape.firstBase = base;
    shape.firstHeight = height;
    if (shape.firstShape == Trapezoid) shape.firstTop = shape.sideLengths[3];
    // A right triangle as second shape is left out, since `giveRightTriangle` has already set its
    // base and height.
    if (shape.secondShape == Triangle || shape.secondShape == Rectangle) {
        auto second = measuresOf(shape.secondShape, shape.secondOutline, shape);
        shape.secondBase = second.base;
        shape.secondHeight = second.height;
    }
    if (shape.secondShape == Circle) shape.radius = shape.sideLengths.back();
}

// One alternative of each part, or every side there is where the child adds them up.
void showValues(Figure& shape) {
    if (shape.isPerimeter) {
        for (size_t side = 1; side < shape.outline.size(); ++side)
            shape.labelledSides.push_back(static_cast<int>(side));
        return;
    }
    // "@" separates the parts, "#" the alternatives of a part and "," the sides of an alternative:
    // "1,2#3@4" labels either 1 and 2 or 3, and 4 in both cases. An empty alternative labels
    // nothing.
    for (auto& part : split(shape.valuePlaces, "@"))
        for (auto& side : split(chance().pick(split(part, "#")), ","))
            if (!side.empty()) shape.labelledSides.push_back(readInt(side));
}
}  // namespace

// The layout comes first, because the values are derived from the outline that it fills in. A
// circle, or a figure without an outline, returns before any side is labelled.
void GeometryMaker::makeFigure(Figure& shape) {
    layOut(shape, chance().oneIn(2));
    if (shape.firstShape == Circle) {
        shape.radius = chance().between(2, 9);
        shape.sideLengths = {shape.radius};
        return;
    }
    if (shape.outline.empty()) return;
    if (shape.firstShape == Pentagon || shape.firstShape == Hexagon) {
        // Here `radius` holds the length of a side. The outline has one point more than sides, as
        // it ends where it began.
        shape.radius = chance().between(5, 14);
        shape.sideLengths.assign(shape.outline.size() - 1, shape.radius);
    } else if (shape.firstShape == Rhombus) {
        giveRhombus(shape);
    } else if (shape.firstShape == RightTriangle || shape.secondShape == RightTriangle) {
        giveRightTriangle(shape);
        measure(shape);
    } else {
        giveWholeValues(shape);
        measure(shape);
    }
    showValues(shape);
}
