/*
 * Turns solution lines into film steps and shows on the board just the cells written so far.
 * build() lays all lines out in both rows, then explain() adds an entry to `written` whenever
 * cells appear. A step names a state of the board by the length of that list, and writeUpTo()
 * replays the list up to it. Cells are found through `starts`, so show() has to run before a cell
 * or a spot is asked for.
 */
#include "play/tutorial/lines.h"

#include <algorithm>
#include <numeric>

#include "platform/show/text.h"
#include "questions/answer_lines.h"
#include "shell/colours.h"

namespace {
constexpr Colour green{0x00, 0x8A, 0x4E};  // what came of it
}

void LinesTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("lines", row);
    f("solved", solved);
}

void LinesTutorial::show(ExpressionRow& row) {
    std::string text;
    // Each line is shown alone just to count its cells, then all are shown together. Lines of 5
    // and 3 cells give {0, 5, 8}, so cell 1 of the second is 5 + 1 = 6.
    starts = {0};
    for (const SolutionLine& line : all) {
        row.show(line.line);
        starts.push_back(starts.back() + row.cells().size());
        text += (text.empty() ? "" : "\n") + line.line;
    }
    row.show(text);
}

Object* LinesTutorial::cell(size_t line, int number) const { return row->cells()[starts[line] + number]; }

Spot LinesTutorial::spots(size_t line, const std::vector<int>& cells) const {
    std::vector<Spot> all;
    for (int cell : cells) all.push_back(spotOf(this->cell(line, cell)));
    return withRoom(together(all));
}

std::vector<int> LinesTutorial::everyCell(size_t line) const {
    std::vector<int> cells(starts[line + 1] - starts[line]);
    std::iota(cells.begin(), cells.end(), 0);
    return cells;
}

std::vector<TutorialStep> LinesTutorial::build() {
    all = lines();
    show(*solved);
    show(*row);
    written.push_back({0, everyCell(0)});
    std::vector<TutorialStep> steps;
    for (size_t line = 1; line < all.size(); ++line) steps.push_back(explain(line));
    solved->setColour(green, starts.back() - 1);
    const size_t last = all.size() - 1;
    steps.push_back(TutorialStep(spaced(all[last].line))
                        .make(static_cast<int>(written.size()), spots(last, {everyCell(last).back()})));
    return steps;
}

// First what moves, then what is worked out.
TutorialStep LinesTutorial::explain(size_t number) {
    const SolutionLine& line = all[number];
    TutorialStep told(spaced(line.caption.empty() ? line.line : line.caption));
    // put() takes away what it writes, so in the end this holds the result if the line names none.
    std::vector<int> rest = everyCell(number);
    auto put = [&](const std::vector<int>& cells) {
        for (int cell : cells) std::erase(rest, cell);
        written.push_back({number, cells});
        return static_cast<int>(written.size());
    };
    std::vector<std::pair<Spot, Spot>> same;
    int count = 0;
    for (const LineMove& move : line.moves) {
        const Spot from = spots(number - 1, move.from), to = spots(number, move.to);
        count = put(move.to);
        // Plain moves wait for one common copy(). Its count is that of the last move of either
        // sort, so a term done on both sides is written with them.
        if (move.both.empty()) {
            same.push_back({from, to});
            continue;
        }
        for (auto [place, cells] : {std::pair{number - 1, &move.from}, {number, &move.to}})
            for (int moved : *cells) solved->setColour(colours::helper, starts[place] + static_cast<size_t>(moved), 1);
        told.look(from).both(move.both, from, spots(number - 1, {everyCell(number - 1).back()}), to, to);
    }
    if (!same.empty()) told.copy(same, count);
    const std::vector<int> result = line.to.empty() ? rest : line.to;
    if (result.empty()) return told;
    // Over a copy, as put() erases from rest itself.
    for (int cell : std::vector<int>(rest))
        if (std::ranges::find(result, cell) == result.end()) told.write(put({cell}));
    told.look(spots(number - 1, line.from.empty() ? everyCell(number - 1) : line.from));
    return told.make(put(result), spots(number, result));
}

void LinesTutorial::writeUpTo(int count) {
    for (Object* each : row->cells()) each->setActive(false);
    // The question is entry 0 and stays even for a count of 0.
    for (int i = 0; i < std::max(count, 1); ++i)
        for (int each : written[i].cells) cell(written[i].line, each)->setActive(true);
}
