#include "engines/geometry/question.h"

#include "platform/data/characters.h"

int Figure::shapeCount() const {
    if (firstShape == FigureShape::None) return 0;
    return secondShape == FigureShape::None ? 1 : 2;
}

std::string Figure::lengthUnit() const { return replaced(unit, "²", ""); }

ShapeAlignment opposite(ShapeAlignment side) {
    switch (side) {
        case ShapeAlignment::Left: return ShapeAlignment::Right;
        case ShapeAlignment::Right: return ShapeAlignment::Left;
        case ShapeAlignment::Top: return ShapeAlignment::Bottom;
        case ShapeAlignment::Bottom: return ShapeAlignment::Top;
        default: return ShapeAlignment::Center;
    }
}
