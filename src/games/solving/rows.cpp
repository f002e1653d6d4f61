#include "games/solving/rows.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "shell/colours.h"

namespace {
using Boxes = std::vector<StepBox>;
using Steps = std::vector<const WorkStep*>;

bool isSame(const StepBox& a, const StepBox& b) { return a.text == b.text; }

int placeOf(const Boxes& part, const Boxes& all, int from = 0) {
    auto place = std::search(all.begin() + from, all.end(), part.begin(), part.end(), isSame);
    return place == all.end() || part.empty() ? -1 : static_cast<int>(place - all.begin());
}

Steps stepsOfRow(const WorkedQuestion& question, int row) {
    Steps steps;
    for (const WorkStep& step : question.steps)
        if (step.row == row) steps.push_back(&step);
    return steps;
}

// Where the result of a step stands in its row. A bracket around it may be gone.
int resultPlace(const WorkStep& step, const Boxes& after) {
    Boxes before = solvingBoxes(step.before, Solving::Mixed), part = solvingBoxes(step.part, Solving::Mixed);
    for (int at = placeOf(part, before); at >= 0; at = placeOf(part, before, at + 1))
        for (int place = at; place >= 0; --place) {
            bool fits = place < static_cast<int>(after.size()) && after[place].text == step.result;
            if (fits && std::equal(before.begin(), before.begin() + place, after.begin(), isSame)) return place;
            if (place == 0 || before[place - 1].kind != StepBox::Given) break;
        }
    return -1;
}

// The step whose result stands in each box of a row; none: it is copied down. Empty: a result can't be found.
Steps sourcesOf(const Steps& steps) {
    Steps sources;
    for (const WorkStep* step : steps) {
        const Boxes after = solvingBoxes(step->after, Solving::Mixed);
        const int result = resultPlace(*step, after);
        if (result < 0) return {};
        sources.resize(solvingBoxes(step->before, Solving::Mixed).size());
        Steps now(after.size());  // what follows the result has moved to the left
        std::copy_n(sources.begin(), result, now.begin());
        std::copy_backward(sources.end() - (std::ssize(after) - result - 1), sources.end(), now.end());
        now[result] = step;
        sources = std::move(now);
    }
    return sources;
}

void markCopied(Boxes& boxes, const Steps& sources) {
    for (size_t i = 0; i < sources.size(); ++i)
        if (!sources[i] && boxes[i].kind == StepBox::Typed) boxes[i].kind = StepBox::Copied;
}
}  // namespace

std::vector<StepBox> solvingBoxes(const std::string& expression, Solving kind) {
    Boxes boxes;
    bool inNumber = false;
    for (char32_t sign : decoded(expression)) {
        bool isDigit = sign >= '0' && sign <= '9';
        if (isDigit && inNumber) {
            boxes.back().text += static_cast<char>(sign);
            continue;
        }
        inNumber = isDigit;
        StepBox box{sign == '*' ? "×" : encoded(std::u32string(1, sign))};
        bool joins = sign == '+' || sign == '-' || (kind == Solving::Mixed && (sign == '*' || sign == U'÷'));
        box.kind = isDigit ? StepBox::Typed : joins ? StepBox::Sign : StepBox::Given;
        boxes.push_back(box);
    }
    return boxes;
}

std::vector<StepRow> solvingRows(const WorkedQuestion& question, Solving kind, bool choices) {
    std::vector<StepRow> rows{{solvingBoxes(question.equation, kind)}};
    for (StepBox& box : rows[0].boxes) box.kind = StepBox::Given;
    const StepBox equals{"=", StepBox::Given};
    if (choices) {
        rows.push_back({{equals, {.text = question.answer, .places = kind == Solving::Simplify ? 8 : 3}}});
        if (kind == Solving::Equation) rows[1].boxes.insert(rows[1].boxes.begin(), {"x", StepBox::Given});
        return rows;
    }
    if (kind == Solving::Simplify) {
        rows.push_back({solvingBoxes("=" + question.answer, kind)});
        return rows;
    }
    for (int row = 1; row <= question.steps.back().row; ++row) {
        const Steps steps = stepsOfRow(question, row);
        if (steps.empty()) continue;
        Boxes boxes = solvingBoxes(steps.back()->after, kind);
        if (kind == Solving::Mixed) {
            markCopied(boxes, sourcesOf(steps));
            boxes.insert(boxes.begin(), equals);
        }
        rows.push_back({boxes});
    }
    return rows;
}

std::vector<SignPart> nextParts(const WorkedQuestion& question, const std::vector<StepRow>& rows, int row) {
    std::vector<SignPart> parts;
    for (const WorkStep* step : stepsOfRow(question, row + 1)) {
        Boxes part = solvingBoxes(step->part, Solving::Mixed);
        int place = placeOf(part, rows[row].boxes);
        if (place >= 0) parts.push_back({place, static_cast<int>(part.size()), signColour(step->part)});
    }
    return parts;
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
    for (const auto& [signs, colour] : all)
        for (const std::string& sign : signs)
            if (operation.find(sign) != operation.npos) return colour;
    return colours::ink;
}

std::string sumOf(const WorkedQuestion& question, int row, int box) {
    const Steps sources = sourcesOf(stepsOfRow(question, row));
    const auto place = static_cast<size_t>(box) - 1;  // each row begins with "="
    std::string sum = place < sources.size() && sources[place] ? sources[place]->part : "";
    for (const char* sign : {"(", ")", "{", "}", "[", "]"}) sum = replaced(sum, sign, "");
    Boxes boxes = solvingBoxes(sum, Solving::Mixed);
    return boxes.size() == 3 && boxes[1].kind == StepBox::Sign ? sum : "";
}
