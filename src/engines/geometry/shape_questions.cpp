// Questions that ask for an area or a perimeter.
#include <algorithm>

#include "engines/geometry/geometry_maker.h"
#include "engines/geometry/units.h"
#include "platform/data/characters.h"
#include "platform/data/random.h"

namespace {
using enum FigureShape;

ShapeAlignment opposite(ShapeAlignment side) {
    switch (side) {
        case ShapeAlignment::Left: return ShapeAlignment::Right;
        case ShapeAlignment::Right: return ShapeAlignment::Left;
        case ShapeAlignment::Top: return ShapeAlignment::Bottom;
        case ShapeAlignment::Bottom: return ShapeAlignment::Top;
        default: return ShapeAlignment::Center;
    }
}

// Goes by the order in the enum, as do the comparisons below.
FigureShape next(FigureShape type) { return static_cast<FigureShape>(static_cast<int>(type) + 1); }

std::vector<Figure> singleShapes(bool isPerimeter) {
    std::vector<Figure> all;
    for (auto type :
         {Square, Rectangle, Triangle, RightTriangle, Circle, Trapezoid, Parallelogram, Rhombus, Pentagon, Hexagon}) {
        // Perimeters leave out the trapezoid, for which perimeterFormula has nothing, and the
        // right triangle. Areas end with the rhombus, the last one solveArea knows.
        if (isPerimeter ? type == RightTriangle || type == Trapezoid : type > Rhombus) continue;
        all.emplace_back().firstShape = type;
    }
    return all;
}

std::vector<Figure> pairsOfShapes(FigureShape last) {
    using enum ShapeAlignment;
    std::vector<Figure> all;
    // The second shape always comes later in the enum than the first, so no pair comes twice with
    // its shapes swapped, and joinedFigures needs only one order.
    for (auto first = Square; first < last; first = next(first))
        for (auto second = next(first); second <= last; second = next(second))
            for (auto side : {Left, Right, Top, Bottom}) {
                Figure shape;
                shape.firstShape = first;
                shape.secondShape = second;
                shape.firstSide = side;
                shape.secondSide = opposite(side);
                all.push_back(shape);
                // A square at a rectangle is added three times for each side, in the place it has
                // by default and at both ends, which makes 12 layouts instead of 4.
                if (first != Square || second != Rectangle) continue;
                bool stands = side == Left || side == Right;  // the square may also sit at its ends
                for (auto end : {stands ? Top : Left, stands ? Bottom : Right}) {
                    (stands ? shape.firstAlongStanding : shape.firstAlongLying) = end;
                    all.push_back(shape);
                }
            }
    return all;
}

// "12.5*10.5" is too much to work out; "12.5*4.5" isn't.
bool isHeavy(const Figure& shape) {
    for (auto& step : shape.steps) {
        const std::string& part = step.part;
        // Up to six characters is easy enough, like "2.5*10". The first longer product with a
        // point in it decides, by digits alone: 12.5 and 10.5 have three each, 4.5 only two.
        if (part.size() <= 6 || part.find('*') == part.npos || part.find('.') == part.npos) continue;
        auto factors = split(part, "*");
        return replaced(factors[0], ".", "").size() >= 3 && replaced(factors[1], ".", "").size() >= 3;
    }
    return false;
}
}  // namespace

std::vector<Figure> GeometryMaker::possibleFigures(bool isPerimeter, int shapes) {
    return shapes == 1 ? singleShapes(isPerimeter) : pairsOfShapes(isPerimeter ? RightTriangle : Circle);
}

void GeometryMaker::addFigures(std::vector<Figure>& list, int count, bool isPerimeter, int shapes, bool isFirstTime) {
    std::vector<Figure> layouts = possibleFigures(isPerimeter, shapes);
    if (shapes == 1 && isFirstTime && !isPerimeter)
        std::erase_if(layouts, [](const Figure& shape) { return shape.firstShape > Circle; });
    // Only single perimeters for a beginner keep their order, which starts with the square.
    if (!isFirstTime || !isPerimeter || shapes > 1) chance().shuffle(layouts);
    std::vector<std::string> units(lengthUnits.begin(), lengthUnits.end());
    chance().shuffle(units);

    size_t wanted = list.size() + static_cast<size_t>(std::max(count, 0));
    // A figure that is turned down still uses up its attempt, so the next one takes another layout
    // and unit. The list may end up shorter than wanted.
    for (size_t attempt = 0; attempt <= 150 && list.size() < wanted; ++attempt) {
        Figure shape;
        auto isNew = [&] { return std::ranges::find(list, shape.answer, &Figure::answer) == list.end(); };
        // Tries up to ten sets of values for an answer that isn't in the list yet; the tenth stays
        // even if its answer is.
        for (int tries = 0; tries == 0 || (tries < 10 && !isNew()); ++tries) {
            // A new copy for each try, so nothing is left of the points, values and steps of the
            // last one.
            shape = layouts[attempt % layouts.size()];
            shape.unit = units[attempt % units.size()] + (isPerimeter ? "" : "²");
            shape.isPerimeter = isPerimeter;
            makeFigure(shape);
            solve(shape);
        }
        auto isSame = [&](const Figure& other) {
            return other.firstShape == shape.firstShape && other.sideLengths == shape.sideLengths;
        };
        // solve must have run, as isHeavy looks at the steps. A beginner may get the same figure
        // again.
        if (isHeavy(shape) || (!isFirstTime && std::any_of(list.begin(), list.end(), isSame))) continue;
        list.push_back(std::move(shape));
    }
}
