/*
 * Turns expressions into the rows of boxes that a child fills in, and replans them when the child
 * goes another way. solvingBoxes() cuts a text into boxes, and solvingRows() builds the planned
 * rows from the question. otherWays() and otherEquations() look for another row that fits, and
 * then work out the rows behind it anew. An empty result from them means that there is no such
 * row.
 */
#include "games/solving/rows.h"

#include <algorithm>

#include "boards/steps/order.h"
#include "engines/algebra/solution.h"
#include "engines/expressions/solution_steps.h"
#include "games/solving/own_row.h"
#include "platform/data/characters.h"
#include "shell/colours.h"

namespace {
using Boxes = std::vector<StepBox>;

std::string textOf(const StepRow& row) {
    std::string text;
    // Undoes the change of sign that solvingBoxes() makes for display.
    for (const StepBox& box : row.boxes) text += box.text == "×" ? "*" : box.text;
    return text;
}

// A row for each step that follows from the last one.
void addRows(std::vector<StepRow>& rows) {
    const std::string last = textOf(rows.back());
    // Rows below the question begin with "=", which isn't part of the expression.
    const std::vector<WorkStep> steps = stepsOf(last.starts_with('=') ? last.substr(1) : last, true);
    for (size_t i = 0; i < steps.size(); ++i) {
        // Several steps can share a row; the text after the last of them is what the row says.
        if (i + 1 < steps.size() && steps[i + 1].row == steps[i].row) continue;
        const Boxes places = solvingBoxes("=" + steps[i].after, Solving::Mixed);
        const Boxes row = workedOut(rows.back().boxes, places, beginningOf(places));
        // If workedOut() finds nothing, the plain boxes are taken.
        rows.push_back({row.empty() ? places : row});
    }
}
}  // namespace

std::vector<StepBox> solvingBoxes(const std::string& expression, Solving kind) {
    Boxes boxes;
    bool inNumber = false;
    for (char32_t sign : decoded(expression)) {
        bool isDigit = sign >= '0' && sign <= '9';
        // A digit right behind a digit goes into the same box, so "12÷4" becomes "12", "÷" and
        // "4".
        if (isDigit && inNumber) {
            boxes.back().text += static_cast<char>(sign);
            continue;
        }
        inNumber = isDigit;
        StepBox box{sign == '*' ? "×" : encoded(std::u32string(1, sign))};
        // Times and divided by are signs to be entered only in mixed expressions. In the other
        // kinds they are given, like brackets and letters.
        bool joins = sign == '+' || sign == '-' || (kind == Solving::Mixed && (sign == '*' || sign == U'÷'));
        box.kind = isDigit ? StepBox::Typed : joins ? StepBox::Sign : StepBox::Given;
        boxes.push_back(box);
    }
    return boxes;
}

std::vector<StepRow> solvingRows(const WorkedQuestion& question, Solving kind, bool choices) {
    std::vector<StepRow> rows{{solvingBoxes(question.equation, kind)}};
    // solvingBoxes() marks numbers as typed, but nobody fills in the question.
    for (StepBox& box : rows[0].boxes) box.kind = StepBox::Given;
    const StepBox equals{"=", StepBox::Given};
    if (choices) {
        // The whole answer is one box here, so it needs room for more than a digit: at least 8
        // places for a simplified expression.
        const int places = kind == Solving::Simplify ? std::max(8, signCount(question.answer) + 3) : 3;
        rows.push_back({{equals, {.text = question.answer, .places = places}}});
        if (kind == Solving::Equation) rows[1].boxes.insert(rows[1].boxes.begin(), {"x", StepBox::Given});
        return rows;
    }
    if (kind == Solving::Simplify) {
        rows.push_back({solvingBoxes("=" + question.answer, kind)});
        return rows;
    }
    if (kind == Solving::Mixed) {
        addRows(rows);
        return rows;
    }
    for (const WorkStep& step : question.steps) {  // the last one of each row
        // This also cuts rows off, so the steps have to come in the order of their rows. A later
        // step of the same row replaces the earlier one.
        rows.resize(static_cast<size_t>(step.row) + 1);
        rows[step.row].boxes = solvingBoxes(step.after, kind);
    }
    return rows;
}

std::vector<StepRow> otherWays(std::vector<StepRow> rows, int row, const RowBegins& isRight) {
    // The rows behind this one followed from the old plan, so they are dropped before new ones are
    // added.
    rows.resize(static_cast<size_t>(row) + 1);
    rows = inAnyWay(std::move(rows), row, isRight);
    if (!rows.empty()) addRows(rows);
    return rows;
}

std::vector<StepRow> otherEquations(std::vector<StepRow> rows, int row, const RowBegins& isRight) {
    // Another order of the planned row is tried first, and only then a row that follows in some
    // other way. The row needs one above it.
    if (auto turned = inAnyOrder(rows, row, isRight); !turned.empty())
        rows = std::move(turned);
    else
        rows[row].boxes = otherEquation(rows[row - 1], rows[row], isRight);
    if (rows[row].boxes.empty()) return {};
    const auto written = rows.begin() + row + 1;
    const auto steps = equationSteps({rows.begin(), written});
    // Without a way to go on, a row of the child's own is refused, while one that is only in
    // another order keeps the planned rows behind it.
    if (!steps) return isOwn(rows[row]) ? std::vector<StepRow>() : rows;
    auto all = solvingRows({.steps = *steps}, Solving::Equation, false);
    all.resize(std::max(all.size(), static_cast<size_t>(row) + 1));
    // The new plan supplies only what comes later: rows already written are laid over its
    // beginning, with their sources.
    std::move(rows.begin(), written, all.begin());
    return all;
}

// With a row of the child's own a new question begins.
std::optional<std::vector<WorkStep>> equationSteps(const std::vector<StepRow>& rows) {
    std::vector<WorkStep> all;
    // Cuts the rows into stretches that begin at the question or at an own row, and solves each by
    // itself. One that can't be solved makes the whole result empty.
    for (size_t first = 0, end = 0; first < rows.size(); first = end) {
        std::vector<std::string> written;
        // The first row is taken without a test, otherwise an own row would end its own stretch at
        // once.
        do written.push_back(textOf(rows[end++]));
        while (end < rows.size() && !isOwn(rows[end]));
        const auto question = solved(written);
        if (!question) return {};
        for (WorkStep step : question->steps) {
            // Steps count from the start of their stretch. If row 2 is an own row, its step for
            // row 1 lands in row 3, and the first stretch's steps from row 2 on are left out.
            step.row += static_cast<int>(first);
            if (end == rows.size() || step.row < static_cast<int>(end)) all.push_back(step);
        }
    }
    return all;
}

Colour signColour(const std::string& operation) {
    static const struct {
        std::vector<std::string> signs;
        Colour colour;
    } all[] = {{{"(", "{", "["}, {165, 34, 213}},
               {{"^", "√", "∛"}, {0, 112, 216}},
               {{"÷"}, {94, 152, 6}},
               {{"*", "×"}, {0, 128, 155}},
               {{"+"}, {202, 0, 0}},
               {{"-"}, {235, 87, 0}}};
    // The order of the table decides when there are several signs: "(2+3)*4" gets the colour of
    // the bracket, and "3*-2" that of the "*".
    for (const auto& [signs, colour] : all)
        for (const std::string& sign : signs)
            if (operation.find(sign) != operation.npos) return colour;
    return colours::ink;
}

std::string sumOf(const StepBox& box) {
    std::string sum = box.work;
    for (const char* sign : {"(", ")", "{", "}", "[", "]"}) sum = replaced(sum, sign, "");
    Boxes boxes = solvingBoxes(sum, Solving::Mixed);
    // "(12÷4)" leaves three boxes with a sign in the middle and counts. "3^2" has three as well,
    // but its "^" isn't a sign box, and "2+3+4" has five.
    return boxes.size() == 3 && boxes[1].kind == StepBox::Sign ? sum : "";
}
