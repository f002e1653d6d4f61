#include "play/steps/tutorial.h"

namespace {
constexpr float aLook = 1.6f, aBox = 0.8f, aResult = 1.6f, takenOver = 0.7f;
}

void SolutionTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("board", board);
    f("solved", solved);
}

std::vector<TutorialStep> SolutionTutorial::build() {
    rows = solution();
    StepEntry all(rows);
    all.writeUpTo(static_cast<int>(rows.size()) - 1, static_cast<int>(rows.back().boxes.size()));
    solved->show(all);
    solved->mark(static_cast<int>(rows.size()) - 1, true);
    std::vector<TutorialStep> steps;
    for (const SolutionStep& step : solutionSteps(rows)) steps.push_back(explain(step));
    return steps;
}

void SolutionTutorial::setScene(size_t step) {
    bool isDone = step == rows.size();
    int row = static_cast<int>(isDone ? step - 1 : step);
    write(row, isDone ? rows.back().boxes.size() : 0);
    if (isDone) board->mark(row, true);
    lookAt(rows[static_cast<size_t>(row)], nullptr);
}

void SolutionTutorial::write(int row, size_t boxes) {
    StepEntry entry(rows);
    entry.writeUpTo(row, static_cast<int>(boxes));
    board->show(entry);
}

void SolutionTutorial::ring(int row, const std::vector<int>& boxes, bool isResult) {
    std::vector<Object*> around;
    for (int box : boxes) around.push_back(board->cell(row, box));
    marks->ring(around, isResult);
}

// What is worked out, what stays, and what comes of it, box by box.
TutorialStep SolutionTutorial::explain(const SolutionStep& step) {
    TutorialStep explained{step.caption};
    const StepRow& row = rows[static_cast<size_t>(step.row)];
    if (!step.from.empty()) explained.beats.push_back({aLook, [=, this] { ring(step.row - 1, step.from, false); }});
    size_t first = step.to.empty() ? row.boxes.size() : static_cast<size_t>(step.to.front());
    if (first > 2) explained.beats.push_back({takenOver, [=, this] { write(step.row, first); }});
    for (int index : step.to) {
        auto box = static_cast<size_t>(index);
        if (row.boxes[box].kind == StepBox::Given) continue;
        explained.beats.push_back({aBox, [=, this] {
                                       write(step.row, box + 1);
                                       const StepRow& now = rows[static_cast<size_t>(step.row)];
                                       lookAt(now, &now.boxes[box]);
                                   }});
    }
    explained.beats.push_back({aResult, [=, this] {
                                   write(step.row, rows[static_cast<size_t>(step.row)].boxes.size());
                                   if (!step.from.empty()) ring(step.row, step.to, true);
                               }});
    return explained;
}
