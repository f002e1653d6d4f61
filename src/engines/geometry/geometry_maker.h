// Makes geometry questions.
#pragma once
#include "engines/geometry/figure.h"
#include "engines/geometry/line_question.h"

struct GeometryMaker {
    // Both add up to so many questions, none like another in the list. Where a child is there for the first time they
    // begin with easy ones.
    static void addLines(std::vector<LineQuestion>& list, int count, LineTask task, bool isFirstTime);
    static void addFigures(std::vector<Figure>& list, int count, bool isPerimeter, int shapes, bool isFirstTime);

    // --- figures ---
    static std::vector<Figure> possibleFigures(bool isPerimeter, int shapes);
    static void makeFigure(Figure& shape);                     // gives a layout its points and its values
    static void layOut(Figure& shape, bool mirrored = false);  // only the points and places

    static void solve(Figure& shape);  // writes the steps and the answer into it
};
