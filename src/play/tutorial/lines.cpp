#include "play/tutorial/lines.h"

#include "platform/show/text.h"
#include "questions/answer_lines.h"

namespace {
constexpr Colour blue{0x33, 0x51, 0xA5}, green{0x00, 0x8A, 0x4E};  // has changed sides; came of it
}

void LinesTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("lines", row);
    f("solved", solved);
}

void LinesTutorial::show(ExpressionRow& row) {
    std::string text;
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

std::vector<TutorialStep> LinesTutorial::build() {
    all = lines();
    show(*solved);
    show(*row);
    auto everyCell = [&](size_t line) {
        std::vector<int> cells;
        for (int i = 0; i < static_cast<int>(starts[line + 1] - starts[line]); ++i) cells.push_back(i);
        return cells;
    };
    written.push_back({0, everyCell(0)});
    std::vector<TutorialStep> steps;
    for (size_t i = 1; i < all.size(); ++i) {
        const SolutionLine& line = all[i];
        TutorialStep told(spaced(line.caption.empty() ? line.line : line.caption));
        std::vector<int> rest = everyCell(i);
        auto put = [&](const std::vector<int>& cells) {
            for (int cell : cells) std::erase(rest, cell);
            written.push_back({i, cells});
            return static_cast<int>(written.size());
        };
        std::vector<std::pair<Spot, Spot>> same;
        int count = 0;
        for (const LineMove& move : line.moves) {
            const Spot from = spots(i - 1, move.from), to = spots(i, move.to);
            count = put(move.to);
            if (move.both.empty()) {
                same.push_back({from, to});
                continue;
            }
            for (auto [place, cells] : {std::pair{i - 1, &move.from}, {i, &move.to}})
                for (int moved : *cells) solved->setColour(blue, starts[place] + static_cast<size_t>(moved), 1);
            const int last = static_cast<int>(starts[i] - starts[i - 1]) - 1;
            told.look(from).both(move.both, from, spots(i - 1, {last}), to);
        }
        if (!same.empty()) told.copy(same, count);
        const std::vector<int> result = line.to.empty() ? rest : line.to;
        if (!result.empty()) {
            for (int cell : std::vector<int>(rest))
                if (std::find(result.begin(), result.end(), cell) == result.end()) told.write(put({cell}));
            told.look(spots(i - 1, line.from.empty() ? everyCell(i - 1) : line.from))
                .make(put(result), spots(i, result));
        }
        steps.push_back(std::move(told));
    }
    solved->setColour(green, starts.back() - 1);
    const size_t last = all.size() - 1;
    steps.push_back(TutorialStep(spaced(all[last].line))
                        .make(static_cast<int>(written.size()), spots(last, {everyCell(last).back()})));
    return steps;
}

void LinesTutorial::writeUpTo(int count) {
    for (Object* each : row->cells()) each->setActive(false);
    for (int i = 0; i < std::max(count, 1); ++i)
        for (int each : written[i].cells) cell(written[i].line, each)->setActive(true);
}
