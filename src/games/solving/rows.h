// What a child writes down to solve an expression: a row for each step, with what belongs in each of its boxes.
#pragma once
#include <optional>

#include "boards/steps/entry.h"
#include "engines/expressions/worked_question.h"
#include "platform/draw/geometry.h"

enum class Solving { Mixed, Equation, Simplify };  // 2+3×4, 3x+5=20, 2x+3y-x

std::vector<StepBox> solvingBoxes(const std::string& expression, Solving kind);  // numbers are one box each

// The first row is the question. With choices there is only the answer below it.
std::vector<StepRow> solvingRows(const WorkedQuestion& question, Solving kind, bool choices);

// In mixed signs any two terms or factors may be worked out first: 13 + 4 + 3 is 13 + 7 as well as 17 + 3, or 7 + 13.
// The next rows go on from there.
std::vector<StepRow> otherWays(std::vector<StepRow> rows, int row, const RowBegins& isRight);

// Whatever follows from the row above counts in equations, too. They go on from the child's own row.
std::vector<StepRow> otherEquations(std::vector<StepRow> rows, int row, const RowBegins& isRight);
std::optional<std::vector<WorkStep>> equationSteps(const std::vector<StepRow>& rows);  // but for the child's own rows

Colour signColour(const std::string& operation);

std::string sumOf(const StepBox& box);  // of two numbers, that gives it: "12÷4"; empty for powers and roots
