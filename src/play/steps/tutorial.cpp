/*
 * Turns a worked solution into a tutorial that writes it box by box. build() must fill `rows`
 * before it explains the steps, because positions are counted through all rows: before() turns a
 * row into such a count, and writeUpTo() turns a count back into a row and the boxes written in
 * it.
 */
#include "play/steps/tutorial.h"

void SolutionTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    // These two may be absent from a screen, so build() tests them before use.
    f.may("question", question);
    f.may("solvedQuestion", solvedQuestion);
    f("board", board);
    f("solved", solved);
}

std::vector<TutorialStep> SolutionTutorial::build() {
    for (const auto& row : {question, solvedQuestion})
        if (row) row->show(expression());
    rows = solution();
    board->show(rows);
    solved->show(rows);
    std::vector<TutorialStep> steps;
    for (const SolutionStep& step : solutionSteps(rows)) steps.push_back(explain(step));
    return steps;
}

int SolutionTutorial::before(int row) const {
    size_t boxes = 0;
    for (int i = 0; i < row; ++i) boxes += rows[i].boxes.size();
    return static_cast<int>(boxes);
}

void SolutionTutorial::writeUpTo(int count) {
    // With rows of 3 and 5 boxes, a count of 3 is the full first row and 4 is one box of the
    // second. The strict comparison keeps a finished row current until the next has a box.
    int row = 0;
    while (row + 1 < static_cast<int>(rows.size()) && before(row + 1) < count) ++row;
    board->writeUpTo(row, count - before(row));
    lookAt(row, count - before(row));
}

// A new beginning takes each letter and number from where it is known. Otherwise a part of the row above is worked out,
// and all else stays.
TutorialStep SolutionTutorial::explain(const SolutionStep& step) {
    TutorialStep told(step.caption);
    const int start = before(step.row), end = before(step.row + 1);
    std::vector<std::pair<int, Spot>> brought;
    for (int box = 0; box < end - start; ++box)
        if (Spot source = sourceOf(step.row, box)) brought.emplace_back(box, source);
    // What stands before the first brought box, such as "A =", is written at once.
    if (!brought.empty()) told.write(start + brought[0].first);
    for (size_t i = 0; i < brought.size(); ++i) {
        const auto& [box, source] = brought[i];
        // Boxes without a source appear together with the brought one before them.
        const int upTo = i + 1 < brought.size() ? start + brought[i + 1].first : end;  // A = 7 would be wrong: it is 7²
        told.look(source);
        bring(told, step.row, box, upTo);
    }
    if (brought.empty() && step.from.empty()) {
        told.write(end);
    } else if (brought.empty()) {
        // `from` is filled only for a row that goes on from another, so there is a row above to
        // look at.
        told.write(start + step.to.front()).look(board->spots(step.row - 1, step.from));
        told.make(end, board->spots(step.row, step.to));
    }
    closePart(told, step.row);
    return told;
}

void SolutionTutorial::bring(TutorialStep& told, int row, int box, int upTo) {
    told.bring(rows[row].boxes[box].text, sourceOf(row, box), board->spot(row, box), upTo);
}
