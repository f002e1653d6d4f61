/*
 * Works out what can be read from the stored values of a question: how many shapes a figure has,
 * its unit of length, the opposite side, and the answer. A figure brings its answer with it, while
 * a question about lines gives its name or, without one, the degrees between its arms.
 */
#include "engines/geometry/question.h"

#include <cmath>

#include "platform/data/characters.h"
#include "platform/data/number.h"

int Figure::shapeCount() const {
    if (firstShape == FigureShape::None) return 0;
    return secondShape == FigureShape::None ? 1 : 2;
}

// "cm²" becomes "cm"; a unit without the sign stays as it is.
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

std::optional<LineTask> lineTask(bool isAngle, int level) {
    if (level < 1 || level > (isAngle ? 5 : 3)) return {};
    return static_cast<LineTask>(static_cast<int>(isAngle ? LineTask::NameAngle : LineTask::NameLine) + level - 1);
}

int levelOf(LineTask task) {
    return static_cast<int>(task) - static_cast<int>(isOfAngle(task) ? LineTask::NameAngle : LineTask::NameLine) + 1;
}

std::string GeometryQuestion::answer() const {
    if (figure) return figure->answer;
    return name.empty() ? general(std::abs(secondArm - firstArm)) : name;
}
