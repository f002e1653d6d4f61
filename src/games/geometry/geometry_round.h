// The questions of a geometry round, and the answers to choose from.
#pragma once
#include "engines/geometry/question.h"
#include "platform/draw/shape.h"

enum class GeometryKind { Lines, Angles, Area, Perimeter };  // of the ways to play
constexpr bool asksForFigures(GeometryKind kind) {
    return kind == GeometryKind::Area || kind == GeometryKind::Perimeter;
}

bool takeFirstTimeOfShapes();  // whether the child looks for areas, or for perimeters, for the first time
std::vector<GeometryQuestion> makeGeometryRound(GeometryKind kind, bool isFirstTime);  // as the child has chosen

// A picture of the task: always the same question.
GeometryQuestion sampleQuestion(GeometryKind kind, int level);

enum class AnswerFace {  // how an answer is shown
    Name,                // "Ray"
    Letters,             // "AB" with a little ray over it
    Degrees,
    Protractor,  // an angle that lies on one
    Angle,
    Value  // "24 cm²"
};
AnswerFace faceOf(const GeometryQuestion& question);
bool isAskedByPicture(const GeometryQuestion& question);  // a line, an angle; not "60°" that is to be found
std::vector<std::string> wrongAnswers(const GeometryQuestion& question, int optionCount);

// What an answer shows that is more than a text.
Shape symbolOf(const std::string& line);  // over its letters: AB with arrows, with one, or with two ends
std::string lettersOf(const GeometryQuestion& question, const std::string& line);
GeometryQuestion drawnAngle(const GeometryQuestion& question, const std::string& degrees);
