#include "games/solving/rows.h"

#include <algorithm>

#include "engines/expressions/evaluator.h"
#include "engines/expressions/solution_steps.h"
#include "platform/data/characters.h"
#include "shell/colours.h"

namespace {
using Boxes = std::vector<StepBox>;
using Steps = std::vector<const WorkStep*>;

bool isSame(const StepBox& a, const StepBox& b) { return a.text == b.text; }

Steps stepsOfRow(const WorkedQuestion& question, int row) {
    Steps steps;
    for (const WorkStep& step : question.steps)
        if (step.row == row) steps.push_back(&step);
    return steps;
}

// What became a box of a row: boxes of the row before, by a step. None: it is copied down.
struct Source {
    const WorkStep* step = nullptr;
    int from = 0, count = 1;
};

// Equal parts are worked out together, and brackets around a result alone are gone.
class Follower {
public:
    Follower(const WorkStep& step, const std::vector<Source>& sources)
        : step(step),
          old(sources),
          before(solvingBoxes(step.before, Solving::Mixed)),
          part(solvingBoxes(step.part, Solving::Mixed)),
          after(solvingBoxes(step.after, Solving::Mixed)) {}
    std::vector<Source> sources() { return old.size() == before.size() && follow(0) ? now : std::vector<Source>(); }

private:
    bool follow(size_t at) {
        if (at == before.size()) return now.size() == after.size();
        const auto here = before.begin() + static_cast<long>(at);
        const size_t end = at + part.size();
        const std::string next = now.size() < after.size() ? after[now.size()].text : "";
        if (next == step.result && end <= before.size() && std::equal(part.begin(), part.end(), here, isSame) &&
            goesOn({&step, old[at].from, old[end - 1].from + old[end - 1].count - old[at].from}, end))
            return true;
        if (next == here->text && goesOn(old[at], at + 1)) return true;
        return std::string("([{}])").find(here->text) != std::string::npos && follow(at + 1);
    }
    bool goesOn(const Source& source, size_t at) {
        now.push_back(source);
        if (follow(at)) return true;
        now.pop_back();
        return false;
    }

    const WorkStep& step;
    const std::vector<Source>& old;
    const Boxes before, part, after;
    std::vector<Source> now;
};

// Of each box of a row. None: a result can't be found.
std::vector<Source> sourcesOf(const Steps& steps) {
    std::vector<Source> sources;
    if (!steps.empty()) sources.resize(solvingBoxes(steps[0]->before, Solving::Mixed).size());
    for (size_t i = 0; i < sources.size(); ++i) sources[i].from = static_cast<int>(i);
    for (const WorkStep* step : steps) sources = Follower(*step, sources).sources();
    return sources;
}

void markCopied(Boxes& boxes, const std::vector<Source>& sources) {
    for (size_t i = 0; i < sources.size(); ++i)
        if (!sources[i].step && boxes[i].kind == StepBox::Typed) boxes[i].kind = StepBox::Copied;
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
        const int places = kind == Solving::Simplify ? std::max(8, signCount(question.answer) + 3) : 3;
        rows.push_back({{equals, {.text = question.answer, .places = places}}});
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

std::vector<Result> resultsIn(const WorkedQuestion& question, int row) {
    std::vector<Result> results;
    const int equals = row > 1 ? 1 : 0;  // the question has none
    int box = 0;
    for (const auto& [step, from, count] : sourcesOf(stepsOfRow(question, row))) {
        ++box;
        if (step) results.push_back({step, box, from + equals, count});
    }
    return results;
}

std::vector<WorkedQuestion> otherWays(const WorkedQuestion& question, int row, const StepRow& above) {
    std::vector<std::string> texts;
    for (const StepBox& box : above.boxes)
        if (box.text != "=") texts.push_back(box.text == "×" ? "*" : box.text);
    auto signsOf = [](const std::string& expression) {
        std::string signs;
        for (const StepBox& box : solvingBoxes(expression, Solving::Mixed)) signs += box.isNumber() ? "" : box.text;
        return signs;
    };
    const Steps planned = stepsOfRow(question, row);
    const std::string before = joined(texts, "");
    std::vector<WorkedQuestion> ways;
    for (size_t sign = 1; planned.size() == 1 && sign + 1 < texts.size(); ++sign) {
        if (texts[sign] != "+" && texts[sign] != "*") continue;
        WorkStep step{.row = row, .part = texts[sign - 1] + texts[sign] + texts[sign + 1], .before = before};
        const auto value = StepBox{texts[sign - 1]}.isNumber() ? wholeValue(step.part) : std::nullopt;
        if (!value) continue;
        step.result = std::to_string(*value);
        const auto pair = texts.begin() + static_cast<long>(sign) - 1;
        step.after = joined({texts.begin(), pair}, "") + step.result + joined({pair + 3, texts.end()}, "");
        // 9 − 4 + 3 isn't 9 − 7, and 2 × 3 + 4 × 5 is worked out from the left.
        if (wholeValue(step.after) != wholeValue(before) || signsOf(step.after) != signsOf(planned[0]->after)) continue;
        WorkedQuestion way = question;
        std::erase_if(way.steps, [&](const WorkStep& each) { return each.row >= row; });
        way.steps.push_back(step);
        for (WorkStep& next : stepsOf(step.after)) next.row += row, way.steps.push_back(next);
        ways.push_back(way);
    }
    return ways;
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
    const auto sources = sourcesOf(stepsOfRow(question, row));
    const auto place = static_cast<size_t>(box) - 1;  // each row begins with "="
    std::string sum = place < sources.size() && sources[place].step ? sources[place].step->part : "";
    for (const char* sign : {"(", ")", "{", "}", "[", "]"}) sum = replaced(sum, sign, "");
    Boxes boxes = solvingBoxes(sum, Solving::Mixed);
    return boxes.size() == 3 && boxes[1].kind == StepBox::Sign ? sum : "";
}
