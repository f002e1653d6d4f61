// The questions of a geometry round, and the answers to choose from.
#pragma once
#include "engines/geometry/question.h"

std::vector<GeometryEquationDetail> makeGeometryRound();  // as the pressed button and the child's choices want it

enum class AnswerFace {  // how an answer is shown
    Name,                // "Ray"
    Letters,             // "AB" with a little ray over it
    Degrees,
    Protractor,  // an angle that lies on one
    Angle,
    Value  // "24 cm²"
};
AnswerFace faceOf(const GeometryEquationDetail& question);
std::vector<std::string> wrongAnswers(const GeometryEquationDetail& question, int optionCount);

// What an answer shows that is more than a text.
std::string lettersOf(const GeometryEquationDetail& question, const std::string& line);
GeometryEquationDetail drawnAngle(const GeometryEquationDetail& question, const std::string& degrees);
std::string storedAngle(const GeometryEquationDetail& angle);  // so that a report can draw it: "60@-35@-95@1"
