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
    if (shape.Shape_2 != None) return lengthOf(shape.borderLine);
    return lengthOf({shape.outline[2], shape.outline[3]});
}

// The lengths that the values keep in proportion, in blocks: of the sides, then of what else must become whole.
std::vector<float> lengths(const Figure& shape) {
    if (shape.Shape_1 == Trapezoid) return {5, 5, 5, 10};
    if (shape.Shape_1 == Parallelogram) return {5, 5, 5, 5};
    bool triangle = shape.Shape_1 == Triangle || shape.Shape_2 == Triangle;
    std::vector<float> all;
    for (size_t i = 1; i < shape.outline.size(); ++i) {
        Vec side = shape.outline[i] - shape.outline[i - 1];
        bool slanted = side.x != 0 && side.y != 0;
        all.push_back(triangle && slanted ? baseOf(shape) : side.length());
    }
    if (shape.Shape_1 == Square && shape.Shape_2 == Triangle && !shape.isPerimeter())
        all.push_back(lengthOf(shape.heightLine));
    if (shape.Shape_2 == Circle) all.push_back(shape.circleBlocks);
    return all;
}

void giveWholeValues(Figure& shape) {
    std::vector<float> all = lengths(shape);
    std::set<float> different(all.begin(), all.end());
    float longest = *different.rbegin();
    std::vector<int> possible;  // values of the longest side that make all others whole
    for (int value = 5, last = different.size() == 1 ? 10 : different.size() == 2 ? 19 : 24; value <= last; ++value) {
        auto whole = [&](float length) {
            float other = static_cast<float>(value) * length / longest;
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
    while (shape.Shape_1 == Rectangle && t.a % 2) t = chance().pick(triples);
    double a = t.a, b = t.b, longest = t.longest;
    if (shape.Shape_1 == RightTriangle) {
        shape.sideLengths = {a, longest, b};
        shape.valuePerBlock = a / 5;
        shape.S1_lengthBase1 = b;
        shape.S1_widthHeight = a;
        if (shape.Shape_2 == Circle) shape.Radius = b / 2;
        return;
    }
    if (shape.Shape_1 == Square) shape.sideLengths = {a, a, a + b, longest};
    if (shape.Shape_1 == Rectangle) shape.sideLengths = {a / 2, a, a / 2 + b, longest};
    if (shape.Shape_1 == Triangle) shape.sideLengths = {a, a, b, longest};
    shape.valuePerBlock = a / lengthOf(shape.borderLine);
    bool stands = shape.AlignShape_1 == ShapeAlignment::Left || shape.AlignShape_1 == ShapeAlignment::Right;
    shape.S2_lengthBase1 = stands ? b : a;
    shape.S2_widthHeight = stands ? a : b;
}

// Its sides and both diagonals are whole.
void giveRhombus(Figure& shape) {
    struct Rhomb {
        int upright, across, side;
    };
    const Rhomb r = chance().pick(std::vector<Rhomb>{{6, 8, 5}, {10, 24, 13}, {12, 16, 10}, {16, 30, 17}});
    shape.sideLengths.assign(4, r.side);
    shape.Diagonal1 = r.upright;
    shape.Diagonal2 = r.across;
    shape.valuePerBlock = r.side / lengthOf({shape.outline[0], shape.outline[1]});
}

struct BaseAndHeight {  // or length and width
    double base, height;
};
BaseAndHeight measuresOf(FigureShape type, const std::vector<Vec>& corners, const Figure& shape) {
    if (type == Triangle) {
        double base = std::round(baseOf(shape) * shape.valuePerBlock);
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
    if (shape.Shape_1 == RightTriangle) return;
    auto& corners = shape.Shape_2 == None ? shape.outline : shape.firstOutline;
    auto [base, height] = measuresOf(shape.Shape_1, corners, shape);
    shape.S1_lengthBase1 = base;
    shape.S1_widthHeight = height;
    if (shape.Shape_1 == Trapezoid) shape.S1_lengthBase2 = shape.sideLengths[3];
    if (shape.Shape_2 == Triangle || shape.Shape_2 == Rectangle) {
        auto second = measuresOf(shape.Shape_2, shape.secondOutline, shape);
        shape.S2_lengthBase1 = second.base;
        shape.S2_widthHeight = second.height;
    }
    if (shape.Shape_2 == Circle) shape.Radius = shape.sideLengths.back();
}

// One alternative of each part, or every side there is where the child adds them up.
void showValues(Figure& shape) {
    if (shape.isPerimeter()) {
        for (size_t side = 1; side < shape.outline.size(); ++side)
            shape.labelledSides.push_back(static_cast<int>(side));
        return;
    }
    for (auto& part : split(shape.strValuePlace, "@"))
        for (auto& side : split(chance().pick(split(part, "#")), ","))
            if (!side.empty()) shape.labelledSides.push_back(readInt(side));
}
}  // namespace

void GeometryMaker::makeFigure(Figure& shape) {
    layOut(shape, chance().oneIn(2));
    if (shape.Shape_1 == Circle) {
        shape.Radius = chance().between(2, 9);
        shape.sideLengths = {shape.Radius};
        return;
    }
    if (shape.outline.empty()) return;
    if (shape.Shape_1 == Pentagon || shape.Shape_1 == Hexagon) {
        shape.Radius = chance().between(5, 14);
        shape.sideLengths.assign(shape.outline.size() - 1, shape.Radius);
    } else if (shape.Shape_1 == Rhombus) {
        giveRhombus(shape);
    } else if (shape.Shape_1 == RightTriangle || shape.Shape_2 == RightTriangle) {
        giveRightTriangle(shape);
        measure(shape);
    } else {
        giveWholeValues(shape);
        measure(shape);
    }
    showValues(shape);
}
