// Makes geometry questions, and reads those that were stored.
#pragma once
#include <optional>

#include "engines/geometry/question.h"

struct GeometryMaker {
    using Questions = std::vector<GeometryQuestion>;

    // Both add up to so many questions of one level, none like another in the list. Where a child is there for the
    // first time they begin with easy ones.
    static void addLines(Questions& list, int totalQuestion, const std::string& button,
                         const std::string& difficultyDigit, bool isFirstTime);
    static void addFigures(Questions& list, int totalQuestion, bool isFirstTime, const std::string& button,
                           const std::string& difficultyDigit);

    // --- figures ---
    static std::vector<Figure> possibleFigures(const std::string& button, int mergeShapeCount);
    static void makeFigure(Figure& shape);                     // gives a layout its points and its values
    static void layOut(Figure& shape, bool mirrored = false);  // only the points and places

    static std::string solve(Figure& shape);  // writes the steps into the shape and says the answer: "78.50"
    static std::string areaFormula(FigureShape shape, float circlePart);
    static std::string perimeterFormula(FigureShape shape, float circlePart);

    // --- answer records ---
    static std::string storedQuestion(const GeometryQuestion& question);
    static std::optional<GeometryQuestion> readQuestion(const std::string& button,
                                                        const std::string& stored);  // none if it is damaged
    // The same question with what the child picked or turned in place of what was right.
    static GeometryQuestion withAnswer(GeometryQuestion question, const std::string& stored);
};
