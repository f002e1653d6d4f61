// What a child writes down to solve an expression: a row for each step, with what belongs in each of its boxes.
#pragma once
#include "boards/steps/entry.h"
#include "engines/expressions/worked_question.h"
#include "platform/draw/geometry.h"

enum class Solving { Mixed, Equation, Simplify };  // 2+3×4, 3x+5=20, 2x+3y-x

std::vector<StepBox> solvingBoxes(const std::string& expression, Solving kind);  // numbers are one box each

// The first row is the question. With choices there is only the answer below it.
std::vector<StepRow> solvingRows(const WorkedQuestion& question, Solving kind, bool choices);

// The parts of a row that the next step works out, in the colours of their signs.
struct SignPart {
    int box, count;
    Colour colour;
};
std::vector<SignPart> nextParts(const WorkedQuestion& question, const std::vector<StepRow>& rows, int row);
Colour signColour(const std::string& operation);

// The sum whose result is new in a box, "12÷4"; empty for powers and roots.
std::string sumOf(const WorkedQuestion& question, int row, int box);
