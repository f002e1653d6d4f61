/*
 * Runs a round in which one point is marked in each column at the height that a table gives.
 * Columns may be done in any order, while the hand takes the first unmarked one. Marking a point
 * dims its line in the table, and after the last one the points are joined step by step before the
 * round ends. A hint blinks a dot in the right cell, which must be removed before a tap is judged.
 */
#include "games/graphs/line_graph_game.h"

#include <algorithm>

#include "boards/expression_row.h"
#include "games/graphs/graph_rounds.h"
#include "platform/motion/tween.h"

namespace {
Registered<LineGraphGame> registered;
constexpr float eachPoint = 0.5f, looksAtLine = 3;
constexpr int rows = 6;

void showTable(Object& table, const LineGraph& graph) {
    for (size_t i = 0; i < table.children().size(); ++i) {
        Object* line = table.children()[i];
        line->setActive(i < graph.heights.size());
        if (!line->isActive()) continue;
        // Undoes the dimming by put, for a new round or after a demonstration.
        line->get<Fade>()->setAlpha(1);
        auto text = line->getBelow<ExpressionRow>();
        text->shapes["x"] = graph.shapes[i];
        text->show("x=" + std::to_string(graph.heights[i]));
    }
}

void markPoint(Object& cell, bool isThere) {
    auto point = cell.find("Dot");
    point->setActive(isThere);
    if (isThere) punchScale(point, {.5f, .5f}, 0.4f, 3, 0.3f);
}
}  // namespace

std::vector<GraphGrid::Place> LineGraph::points() const {
    std::vector<GraphGrid::Place> all;
    // Heights count from 1 and rows from 0, so height 6 is row 5, the top one.
    for (size_t i = 0; i < heights.size(); ++i) all.push_back({static_cast<int>(i), heights[i] - 1});
    return all;
}

LineGraphGame::LineGraphGame() : GraphGame("LineGraphTutorial", {.seen = lineGraphHelpSeen}) {}

void LineGraphGame::fields(Fields& f) {
    GraphGame::fields(f);
    f("table", table);
    f("grid", grid);
    f("onDot", &LineGraphGame::onDot);
}

int LineGraphGame::begin() {
    graph = {pointHeights(), shuffledShapes()};
    graph.shapes.resize(graph.heights.size());
    lay();
    return static_cast<int>(graph.heights.size());
}

void LineGraphGame::lay() {
    isMarked.assign(graph.heights.size(), false);
    // The grid is about to replace the hinted cell.
    hinted = nullptr;
    grid->lay(graph.shapes, rows);
    showTable(*table, graph);
}

Ref<Object> LineGraphGame::next() const {
    auto place = std::find(isMarked.begin(), isMarked.end(), false) - isMarked.begin();
    if (place == std::ssize(isMarked)) return {};
    return grid->cell(graph.points()[place]);
}

void LineGraphGame::onDot(Object* cell) {
    if (!takesTaps()) return;
    // Taken before stopHelp, which may lay new cells; later steps use the place.
    const auto place = grid->placeOf(cell);
    const bool wasShown = stopHelp();
    // stopHelp has ended the blinking, perhaps with the dot visible. It goes before put, so a
    // right tap on the hinted cell keeps its mark.
    if (hinted) markPoint(*std::exchange(hinted, nullptr), false);
    // Must precede put: for the last piece, placed cancels this wait again.
    helpSoon(0.5f);
    const auto column = static_cast<size_t>(place.column);
    // A second tap in a marked column is refused, even on the right cell.
    if (!isMarked[column] && graph.points()[column] == place)
        put(grid->cell(place));
    else if (!wasShown)
        refuse(grid->cell(place));
}

void LineGraphGame::put(Object* cell) {
    const auto column = static_cast<size_t>(grid->placeOf(cell).column);
    isMarked[column] = true;
    markPoint(*cell, true);
    fadeTo(table->children()[column]->get<Fade>(), 0.5f, 0.1f);
    placed();
}

void LineGraphGame::pointOut() {
    hinted = next();
    start(blink());
}

Sequence LineGraphGame::blink() {
    pointAt(hinted);
    // Has no end of its own; stopHelp or endPlay stops it.
    for (;;) {
        co_await aLook();
        markPoint(*hinted, true);
        co_await seconds(1);
        markPoint(*hinted, false);
    }
}

void LineGraphGame::complete() { start(drawLine()); }

Sequence LineGraphGame::drawLine() {
    auto points = graph.points();
    // Each step hands over one more point, so the line appears from the second on. Four points
    // take two seconds, then the finished line stays for three.
    for (size_t count = 1; count <= points.size(); ++count) {
        co_await seconds(eachPoint);
        grid->join({points.begin(), points.begin() + static_cast<std::ptrdiff_t>(count)});
    }
    endSoon(looksAtLine);
}

void LineGraphGame::showSolved(Object& page) const {
    showTable(*page.findDeep("Table"), graph);
    auto grid = page.getBelow<GraphGrid>();
    grid->lay(graph.shapes, rows);
    for (auto place : graph.points()) markPoint(*grid->cell(place), true);
    grid->join(graph.points());
    grid->showHeights();
}
