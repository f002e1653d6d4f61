#include "play/tutorial/lines.h"

#include "platform/show/text.h"
#include "questions/answer_lines.h"

void LinesTutorial::fields(Fields& f) {
    TutorialPopup::fields(f);
    f("model", model);
    f("solvedModel", solvedModel);
}

// All lines share the height that there is.
std::vector<Ref<ExpressionRow>> LinesTutorial::write(const Ref<ExpressionRow>& model) {
    std::vector<Ref<ExpressionRow>> rows;
    Object* place = model->object->parent();
    model->object->setActive(false);
    float share = 1 / static_cast<float>(all.size());
    for (size_t i = 0; i < all.size(); ++i) {
        Object* row = model->object->copy("Line_" + std::to_string(i));
        float top = 1 - share * static_cast<float>(i);
        row->setAnchors({0, top - share}, {1, top});
        row->setEdges({8, 6, 8, 6});
        row->setActive(true);
        row->setParent(place);
        rows.emplace_back(row->get<ExpressionRow>());
        rows.back()->show(all[i].line);
    }
    return rows;
}

Spot LinesTutorial::spots(size_t line, const std::vector<int>& cells) const {
    std::vector<Spot> all;
    for (int cell : cells) all.push_back(spotOf(shown[line]->cells()[static_cast<size_t>(cell)]));
    return [whole = together(all)] {
        Place place = whole();
        place.box = place.box.grownBy(place.letters * 0.1f);
        return place;
    };
}

std::string LinesTutorial::textOf(size_t line, const std::vector<int>& cells) const {
    std::string text;
    for (int cell : cells)
        if (auto part = shown[line]->cells()[static_cast<size_t>(cell)]->getBelow<Text>(true))
            text += (text.empty() ? "" : " ") + part->text();
    return text;
}

std::vector<TutorialStep> LinesTutorial::build() {
    all = lines();
    write(solvedModel);
    shown = write(model);
    auto everyCell = [&](size_t line) {
        std::vector<int> cells;
        for (int i = 0; i < std::ssize(shown[line]->cells()); ++i) cells.push_back(i);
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
        auto isSame = [&](const LineMove& move) { return textOf(i - 1, move.from) == textOf(i, move.to); };
        int count = 0;
        for (const LineMove& move : line.moves)
            if (isSame(move)) same.push_back({spots(i - 1, move.from), spots(i, move.to)}), count = put(move.to);
        if (!same.empty()) told.copy(same, count);
        for (const LineMove& move : line.moves) {
            if (isSame(move)) continue;
            Spot from = spots(i - 1, move.from), to = spots(i, move.to);
            told.look(from).bring(textOf(i - 1, move.from), from, to, put(move.to), textOf(i, move.to));
        }
        const std::vector<int> result = line.to.empty() ? rest : line.to;
        if (!result.empty()) {
            for (int cell : std::vector<int>(rest))
                if (std::find(result.begin(), result.end(), cell) == result.end()) told.write(put({cell}));
            told.look(spots(i - 1, line.from.empty() ? everyCell(i - 1) : line.from))
                .make(put(result), spots(i, result));
        }
        steps.push_back(std::move(told));
    }
    return steps;
}

void LinesTutorial::writeUpTo(int count) {
    for (const auto& line : shown)
        for (Object* cell : line->cells()) cell->setActive(false);
    for (int i = 0; i < std::max(count, 1); ++i)
        for (int cell : written[static_cast<size_t>(i)].cells)
            shown[written[static_cast<size_t>(i)].line]->cells()[static_cast<size_t>(cell)]->setActive(true);
}
