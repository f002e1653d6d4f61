// What a child writes down to solve an expression: a row for each step, with what belongs in each of its boxes.
#pragma once
#include "boards/steps/entry.h"
#include "engines/expressions/worked_question.h"
#include "platform/draw/geometry.h"

enum class Solving { Mixed, Equation, Simplify };  // 2+3×4, 3x+5=20, 2x+3y-x

std::vector<StepBox> solvingBoxes(const std::string& expression, Solving kind);  // numbers are one box each

// The first row is the question. With choices there is only the answer below it.
std::vector<StepRow> solvingRows(const WorkedQuestion& question, Solving kind, bool choices);

// Where only + or only × stand side by side, any two neighbours may be worked out first: from the row above on, 13 + 4
// + 3 is 13 + 7 as well as 17 + 3, and the next rows go on from there.
std::vector<WorkedQuestion> otherWays(const WorkedQuestion& question, int row, const StepRow& above);

// What a step of mixed signs has worked out in a row: a box of it, from some of the row before.
struct Result {
    const WorkStep* step;
    int box, from, count;
};
std::vector<Result> resultsIn(const WorkedQuestion& question, int row);
Colour signColour(const std::string& operation);

// The sum whose result is new in a box, "12÷4"; empty for powers and roots.
std::string sumOf(const WorkedQuestion& question, int row, int box);
