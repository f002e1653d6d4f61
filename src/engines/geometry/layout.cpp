// Where the corners of a figure lie, and which of its sides show a value.
#include <map>

#include "engines/geometry/geometry_maker.h"
#include "platform/data/number.h"
#include "platform/draw/shape.h"

namespace {
using enum FigureShape;
using Points = std::vector<Vec>;

// A shape that stands alone. layOut closes the corners, so side n runs from corner n to the next
// one: side 1 of the square goes from (-2.5, 2.5) to (-2.5, -2.5). The numbers in both texts are
// these sides and D1 is the height line, as lineAt reads them, so another order of corners changes
// what the texts mean.
struct SingleFigure {
    Points corners, height, across;
    const char* valuePlace;
    const char* places;
};

const std::map<FigureShape, SingleFigure> singleFigures{
    {Square, {{{-2.5, 2.5}, {-2.5, -2.5}, {2.5, -2.5}, {2.5, 2.5}}, {}, {}, "1,2#3,4@", "1,3##2,4"}},
    {Rectangle, {{{-4, 2}, {-4, -2}, {4, -2}, {4, 2}}, {}, {}, "1,2#3,4@", "2,4##1,3"}},
    {Triangle, {{{-3, -2.5}, {0, 2.5}, {3, -2.5}}, {{0, 2.5}, {0, -2.5}}, {}, "1#2@3", "3##D1"}},
    {RightTriangle, {{{-2.5, -2.5}, {-2.5, 2.5}, {2.5, -2.5}}, {}, {}, "1,2,3@", "3##1"}},
    {Trapezoid, {{{-5, -2.5}, {-2.5, 2.5}, {2.5, 2.5}, {5, -2.5}}, {{-2.5, 2.5}, {-2.5, -2.5}}, {}, "@2,4", "2#4#D1"}},
    // Only its bases: as a slanted side it would be no longer than the height.
    {Parallelogram,
     {{{-5, -2.5}, {-2.5, 2.5}, {5, 2.5}, {2.5, -2.5}}, {{-2.5, 2.5}, {-2.5, -2.5}}, {}, "2#4@", "2,4##D1"}},
    {Rhombus, {{{0, 3}, {4, 0}, {0, -3}, {-4, 0}}, {{0, 3}, {0, -3}}, {{4, 0}, {-4, 0}}, "1,3#2,4@", ""}},
};

// Two shapes as they stand with the first one on the left of the side that they share, on x = 0.
struct JoinedFigure {
    FigureShape second;
    Points added;  // to the corners of the first one
    const char* valuePlace;
    const char *places_1, *places_2;
};

// Found by the first shape, then searched for the second, so a pair in the other order isn't found
// and stays without points. A square with a rectangle has its own table below. The numbers count
// the sides of the joined outline, which leaves out the shared side; that one is D2.
const std::multimap<FigureShape, JoinedFigure> joinedFigures{
    {Square, {Triangle, {{6, 0}}, "1,5#1,4#3,5#3,4@2", "2##1,3", "D2##D1"}},
    {Square, {RightTriangle, {{5, -2.5}}, "1,3,4@2", "1##2", "3##D2"}},
    {Square, {Circle, {}, "1#3@2", "2,D2##1,3", ""}},
    {Rectangle, {Triangle, {{5, 0}}, "1,5#1,4#3,5#3,4@2", "2,D2##1,3", "D2##D1"}},
    {Rectangle, {RightTriangle, {{3, -3}}, "1,3,4@2", "2,D2##1", "3##D2"}},
    {Rectangle, {Circle, {}, "1#3@2", "2,D2##1,3", ""}},
    {Triangle, {RightTriangle, {{5, -2.5}}, "1#2@3,4", "D2##D1", "3##D2"}},
    {Triangle, {Circle, {}, "1#2@", "D2##D1", ""}},
    {RightTriangle, {Circle, {}, "1,2@", "D2##1", ""}},
};

// The first shape of two, from the upper end of the shared side to the lower one.
Points firstCorners(FigureShape type, bool mirrored) {
    switch (type) {
        case Square: return {{0, 2.5}, {-5, 2.5}, {-5, -2.5}, {0, -2.5}};
        case Rectangle: return {{0, 3}, {-3, 3}, {-3, -3}, {0, -3}};
        case Triangle: return {{0, 2.5}, {-5, 0}, {0, -2.5}};
        case RightTriangle:
            // Both ways begin at the right angle, so side 1 is the free leg and side 2 the slope,
            // and the place "1" in the table fits either. Mirrored only moves the right angle from
            // y = -2.5 to y = 2.5.
            if (mirrored) return {{0, 2.5}, {-5, 2.5}, {0, -2.5}};
            return {{0, -2.5}, {-5, -2.5}, {0, 2.5}};
        // A new first shape in joinedFigures needs its corners above, since layOutJoined takes
        // front() and back() of the result unasked.
        default: return {};
    }
}

// A square beside a standing rectangle: at its top, its middle or its bottom.
struct SquareAtRectangle {
    Points outline, square, join;
    const char* valuePlace;
    const char* rectanglePlaces;
};
// The rectangle is the same in all three. At an end, a side of the square and a short side of the
// rectangle become one line of 8, which leaves six sides; in the middle there are eight. Hence the
// side numbers differ from entry to entry.
const std::map<ShapeAlignment, SquareAtRectangle> squaresAtRectangle{
    {ShapeAlignment::Top,
     {{{0, 0}, {-4, 0}, {-4, 4}, {4, 4}, {4, -4}, {0, -4}},
      {{0, 0}, {-4, 0}, {-4, 4}, {0, 4}},
      {{0, 0}, {0, 4}},
      "1,3#3,5#1,5@2,4#6,4#2,6",
      "4##5"}},
    {ShapeAlignment::Center,
     {{{0, -2}, {-4, -2}, {-4, 2}, {0, 2}, {0, 4}, {4, 4}, {4, -4}, {0, -4}},
      {{0, -2}, {-4, -2}, {-4, 2}, {0, 2}},
      {{0, -2}, {0, 2}},
      "2,4,6#2,4,8#2,6,8#4,6,8@3,5#1,7#3,7#5,1",
      "6##5,7"}},
    {ShapeAlignment::Bottom,
     {{{-4, -4}, {-4, 0}, {0, 0}, {0, 4}, {4, 4}, {4, -4}},
      {{-4, -4}, {-4, 0}, {0, 0}, {0, -4}},
      {{0, 0}, {0, -4}},
      "1,3#1,5#3,5@2,4#2,6#4,6",
      "5##4"}},
};

Points closed(Points points) {
    // The first point comes again at the end so that the last side also has two points: four
    // corners give five points, and side 4 lies between the last two. An empty list has no front()
    // and stays empty.
    if (!points.empty()) points.push_back(points.front());
    return points;
}

// Puts the first shape on the side where it belongs. `flip` is the way along the shared side when that one lies.
void turn(Figure& shape, float flip) {
    // The tables have the first shape on the left, so Left changes nothing. With flip -1, Top
    // takes (-5, 2.5) to (-2.5, 5). Lengths and the order of points stay, so the side numbers
    // still hold.
    for (auto* points :
         {&shape.outline, &shape.firstOutline, &shape.secondOutline, &shape.heightLine, &shape.borderLine})
        for (Vec& p : *points) switch (shape.firstSide) {
                case ShapeAlignment::Right: p = {-p.x, p.y}; break;
                case ShapeAlignment::Top: p = {flip * p.y, -p.x}; break;
                case ShapeAlignment::Bottom: p = {flip * p.y, p.x}; break;
                default: break;
            }
}

void layOutSquareAtRectangle(Figure& shape) {
    bool stands = shape.firstSide == ShapeAlignment::Left || shape.firstSide == ShapeAlignment::Right;
    ShapeAlignment along = stands ? shape.firstAlongStanding : shape.firstAlongLying;
    if (along == ShapeAlignment::Left) along = ShapeAlignment::Bottom;  // lying, it begins on the left
    if (along == ShapeAlignment::Right) along = ShapeAlignment::Top;
    auto& figure = squaresAtRectangle.at(along);
    shape.outline = closed(figure.outline);
    shape.firstOutline = closed(figure.square);
    shape.secondOutline = closed({{0, 4}, {4, 4}, {4, -4}, {0, -4}});
    shape.borderLine = figure.join;
    shape.valuePlaces = figure.valuePlace;
    shape.firstLetters = along == ShapeAlignment::Center ? "D2##1,2,3" : "D2##1,2";
    shape.secondLetters = figure.rectanglePlaces;
    // With 1 the lower end, y = -4, comes to lie at x = -4. This is what lets Left stand for
    // Bottom above; -1 would swap left and right.
    turn(shape, 1);
}

void layOutJoined(Figure& shape, bool mirrored) {
    if (shape.firstShape == Square && shape.secondShape == Rectangle) return layOutSquareAtRectangle(shape);
    auto [next, end] = joinedFigures.equal_range(shape.firstShape);
    while (next != end && next->second.second != shape.secondShape) ++next;
    if (next == end) return;
    const JoinedFigure& figure = next->second;

    Points corners = firstCorners(shape.firstShape, mirrored);
    Vec from = corners.front(), to = corners.back();
    shape.firstOutline = closed(corners);
    shape.borderLine = {from, to};
    if (shape.secondShape == Circle) {
        // The middle of the shared side is the origin, which arcOf and lineAt take as the centre.
        // A shared side of 5 gives a radius of 2.5.
        shape.circleBlocks = (from - to).length() / 2;
        shape.circlePart = 0.5f;
        static const std::map<ShapeAlignment, int> bulges{{ShapeAlignment::Left, 90},
                                                          {ShapeAlignment::Right, 270},
                                                          {ShapeAlignment::Top, 180},
                                                          {ShapeAlignment::Bottom, 0}};
        shape.arcTurn = bulges.at(shape.firstSide);
        // Left open, because the gap between the last corner and the first is the shared side,
        // where the half circle joins. A square so has the sides 1 to 3 only.
        shape.outline = corners;
    } else {
        // The order matters: lineAt takes the first two points for "3-", the leg of a right
        // triangle alone. Beside a square that leg is 5 long, while side 3 of the outline runs on
        // from (-5, -2.5) to (5, -2.5) and is 10 long.
        shape.secondOutline = closed({to, figure.added[0], from});
        // Beside a square corner the leg of a right triangle goes on in the same line.
        if (shape.secondShape == RightTriangle && shape.firstShape != Triangle) corners.pop_back();
        corners.push_back(figure.added[0]);
        shape.outline = closed(corners);
    }
    if (shape.firstShape == Triangle) shape.heightLine = {corners[1], {0, 0}};
    if (shape.secondShape == Triangle) shape.heightLine = {figure.added[0], {0, 0}};
    shape.valuePlaces = figure.valuePlace;
    shape.firstLetters = figure.places_1;
    shape.secondLetters = figure.places_2;
    bool lies = shape.firstSide == ShapeAlignment::Top || shape.firstSide == ShapeAlignment::Bottom;
    if (lies && shape.secondShape == RightTriangle) shape.secondLetters = "D2##3";  // its base is the side that lies
    // Comes last, since it turns only the points that are already there.
    turn(shape, -1);
}

void layOutPolygon(Figure& shape, int sides) {
    Points corners;
    for (int i = 0; i < sides; ++i) {  // it stands on a side
        // An odd number starts with a corner at 90 degrees, an even one half a step beside it.
        // Five sides give 90, 18, -54, -126 and -198, six give 60, 0, -60 and so on, so two
        // corners always lie evenly about -90.
        const float degrees = 90 - (i + 0.5f - (sides % 2) * 0.5f) * 360 / sides;
        corners.push_back(Vec::towards(degrees) * 2.5f);
        shape.valuePlaces += (i ? "," : "") + std::to_string(i + 1);
    }
    shape.outline = closed(corners);
    shape.valuePlaces += "@";
}

float bulgeOf(const Figure& shape) { return 90.f - static_cast<float>(shape.arcTurn); }  // degrees
}  // namespace

// Needs a figure that has been laid out. Sides count from 1, and at() throws for a number beyond
// the outline. "R" is a radius from the origin through the middle of the arc.
Points lineAt(const Figure& shape, const std::string& place) {
    if (place == "D1") return shape.heightLine;
    if (place == "D2") return shape.borderLine;
    if (place == "R") return {{}, Vec::towards(bulgeOf(shape)) * shape.circleBlocks};
    if (place == "3-") return {shape.secondOutline[0], shape.secondOutline[1]};
    const int side = readInt(place);
    return {shape.outline.at(side - 1), shape.outline.at(side)};
}

Points arcOf(const Figure& shape, float radius) {
    // Half the arc to each side of its middle: 180 degrees for a full circle, 90 for a half one.
    const float half = 180 * shape.circlePart;
    return arcPoints({}, radius, bulgeOf(shape) - half, bulgeOf(shape) + half);
}

void GeometryMaker::layOut(Figure& shape, bool mirrored) {
    // Pairs go first, or the lookup below would find their first shape and lay out that one alone.
    if (shape.shapeCount() == 2) return layOutJoined(shape, mirrored);
    if (shape.firstShape == Pentagon) return layOutPolygon(shape, 5);
    if (shape.firstShape == Hexagon) return layOutPolygon(shape, 6);
    if (shape.firstShape == Circle) {
        shape.circleBlocks = 3;
        return;
    }
    auto found = singleFigures.find(shape.firstShape);
    if (found == singleFigures.end()) return;
    const SingleFigure& figure = found->second;
    shape.outline = closed(figure.corners);
    if (mirrored && shape.firstShape == RightTriangle)
        for (Vec& p : shape.outline) p.x = -p.x;
    shape.heightLine = figure.height;
    shape.borderLine = figure.across;
    shape.valuePlaces = figure.valuePlace;
    shape.firstLetters = figure.places;
}
