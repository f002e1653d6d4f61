// How the area or the perimeter of each shape is found: an example with its figure and the whole way to the answer.
#pragma once
#include <map>

#include "boards/steps/entry.h"
#include "engines/geometry/figure.h"

enum class LessonName {  // children's files keep these
    Square,
    Rectangle,
    Rectangle_V,  // that stands
    Triangle,
    RightTriangle,
    Circle,
    Circle_Half,
    Pentagon,
    Hexagon,
    Trapezoid,
    Parallelogram,
    Rhombus
};

struct ShapeLesson {
    std::string title;  // a text's id
    Figure example;
    std::map<std::string, std::string> letters;  // of the formula, by their places in the figure
    std::vector<StepRow> rows;
    std::string formula;  // "A = l × w"
};
ShapeLesson shapeLesson(LessonName name, bool isPerimeter);
std::vector<LessonName> allLessons(bool isPerimeter);

std::vector<LessonName> lessonsFor(const Figure& shape);  // all, beginning with its own shapes
std::vector<LessonName> ownLessons(const Figure& shape);  // of its one or two shapes
// The letters of a shape's formula, each with the places in the figure where its value may stand.
std::vector<std::pair<std::string, std::vector<std::string>>> formulaLetters(const Figure& shape, int part);
