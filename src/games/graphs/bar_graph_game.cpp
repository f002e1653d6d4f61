/*
 * Runs a round in which a crowd of mixed shapes is counted into columns of cells. The round is
 * kept as heights and a shuffled crowd, and progress as the number of filled cells in each column.
 * A tap and the demonstrating hand both end in put, which colours the cell, fades one shape and
 * reports the piece to the base class. The grid is laid anew when a demonstration ends, so cells
 * must be looked up again after that.
 */
#include "games/graphs/bar_graph_game.h"

#include <numeric>

#include "games/graphs/graph_rounds.h"
#include "platform/data/preferences.h"
#include "platform/data/random.h"
#include "shell/games.h"

namespace {
Registered<BarGraphGame> registered;
constexpr int rows = 7;

BarGraph nextGraph() {
    const int level = Preferences::get(barGraphLevel);
    BarGraph graph{barHeights(level, takeFirstTime(barGraphsBegun)), shuffledShapes(), {}};
    Preferences::set(barGraphLevel, level + 1);
    graph.columns.resize(graph.heights.size());
    // Heights 2, 1, 3 give the crowd 0, 0, 1, 2, 2, 2 before shuffling. Its size is thus also the
    // number of pieces in the round.
    for (size_t column = 0; column < graph.heights.size(); ++column)
        graph.crowd.insert(graph.crowd.end(), static_cast<size_t>(graph.heights[column]), column);
    chance().shuffle(graph.crowd);
    return graph;
}

void fillCell(Object& cell, Colour colour) { cell.find("Box")->get<Image>()->setColour(colour); }
}  // namespace

std::vector<ColouredShape> BarGraph::shapes() const {
    std::vector<ColouredShape> all;
    for (size_t column : crowd) all.push_back(columns[column]);
    return all;
}

// With pointsAfter at 0, helpSoon starts no wait, so the hand appears just in the demonstration.
BarGraphGame::BarGraphGame() : GraphGame("BarGraphTutorial", {.seen = barGraphHelpSeen, .pointsAfter = 0}) {}

void BarGraphGame::fields(Fields& f) {
    GraphGame::fields(f);
    f("crowd", crowd);
    f("grid", grid);
    f("onCell", &BarGraphGame::onCell);
}

int BarGraphGame::begin() {
    graph = nextGraph();
    lay();
    return static_cast<int>(graph.crowd.size());
}

// Also called after a demonstration, so it must keep the graph and empty only what was filled.
void BarGraphGame::lay() {
    filled.assign(graph.heights.size(), 0);
    grid->lay(graph.columns, rows);
    crowd->show(graph.shapes());
}

Ref<Object> BarGraphGame::next() const {
    for (size_t column = 0; column < filled.size(); ++column)
        if (filled[column] < graph.heights[column]) return grid->cell({static_cast<int>(column), filled[column]});
    return {};
}

void BarGraphGame::onCell(Object* cell) {
    if (!takesTaps()) return;
    // Read before stopHelp, which may lay the grid again and replace its cells. From there on the
    // place stands for the cell, and the filled height is read afresh.
    const auto place = grid->placeOf(cell);
    const bool wasShown = stopHelp();
    auto [column, row] = place;
    const int height = filled[column];
    // Columns grow from the bottom. With 2 of 3 filled, row 2 is right, row 3 is refused, and rows
    // 0 and 1 do nothing.
    if (row == height && height < graph.heights[column])
        put(grid->cell(place));
    else if (row >= height && !wasShown)  // who goes on where the hand was isn't wrong
        refuse(grid->cell(place));
}

// The next shape of this kind is counted.
void BarGraphGame::put(Object* cell) {
    const auto column = static_cast<size_t>(grid->placeOf(cell).column);
    fillCell(*cell, graph.columns[column].colour);
    // Fades the shape whose turn it is among its kind. With one filled before, the first match
    // lowers the count to 0 and the second is used up; after that it is negative and matches no
    // more.
    int before = filled[column]++;
    for (size_t i = 0; i < graph.crowd.size(); ++i)
        if (graph.crowd[i] == column && before-- == 0) crowd->useUp(i);
    placed();
}

void BarGraphGame::showSolved(Object& page) const {
    auto crowd = page.getBelow<ShapeCrowd>();
    crowd->show(graph.shapes());
    crowd->count();
    auto grid = page.getBelow<GraphGrid>();
    grid->lay(graph.columns, rows);
    for (size_t column = 0; column < graph.heights.size(); ++column)
        for (int row = 0; row < graph.heights[column]; ++row)
            fillCell(*grid->cell({static_cast<int>(column), row}), graph.columns[column].colour);
}
