// The answers about a line or an angle to choose from.
#pragma once
#include "engines/geometry/line_question.h"
#include "platform/draw/shape.h"

enum class AnswerFace {  // how one is shown
    Name,                // "Ray"
    Letters,             // "AB" with a little ray over it
    Degrees,
    Angle
};
AnswerFace faceOf(LineTask task);
std::vector<std::string> wrongAnswers(const LineQuestion& question, int optionCount);

// What an answer shows that is more than a text.
Shape symbolOf(LineName line);  // over its letters: AB with arrows, with one, or with two ends
std::string lettersOf(const LineQuestion& question, LineName line);
LineQuestion drawnAngle(const LineQuestion& question, const std::string& degrees);
