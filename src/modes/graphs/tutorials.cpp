// Each graph as it has to become, on one page.
#include "modes/graphs/bar_graph_mode.h"
#include "modes/graphs/line_graph_mode.h"
#include "modes/graphs/pie_chart_mode.h"
#include "play/tutorial/tutorial.h"

namespace {
// Needs a live mode of exactly this kind or one derived from it; with another the cast throws
// std::bad_cast. So each page belongs over its own game.
template <class Mode>
Mode& game() {
    return dynamic_cast<Mode&>(*GameMode::live());
}

// A tutorial without steps: build() draws the finished graph at once through show() and returns an
// empty list, which leaves setScene() nothing to do.
class GraphTutorial : public TutorialPopup {
    std::vector<TutorialStep> build() final {
        show();
        return {};
    }
    void setScene(size_t) final {}
    virtual void show() = 0;
};

class LearnTutorialGraph1Mode : public GraphTutorial {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("crowd", crowd);
        f("grid", grid);
    }

private:
    void show() override {
        const BarGraph& graph = game<Graph1GamPlayMode>().round();
        crowd->show(graph.shapes());
        grid->lay(graph.columns, barRows);
        // Fills each column from row 0 upwards, so a height of 3 colours rows 0, 1 and 2. Heights
        // and columns share their index.
        for (size_t column = 0; column < graph.heights.size(); ++column)
            for (int row = 0; row < graph.heights[column]; ++row)
                fillCell(*grid->cell({static_cast<int>(column), row}), graph.columns[column].colour);
    }
    Ref<ShapeCrowd> crowd;
    Ref<GraphGrid> grid;
};
Registered<LearnTutorialGraph1Mode> bars;

class LearnTutorialLineGraphPopup : public GraphTutorial {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("table", table);
        f("grid", grid);
    }

private:
    void show() override {
        const LineGraph& graph = game<LineGraphGamePlayMode>().round();
        showTable(*table, graph);
        // The grid is laid before its cells are looked up, marked and joined, since its size comes
        // from this graph.
        grid->lay(graph.shapes, pointRows);
        for (auto place : graph.points()) markPoint(*grid->cell(place), true);
        grid->join(graph.points());
    }
    Ref<Object> table;
    Ref<GraphGrid> grid;
};
Registered<LearnTutorialLineGraphPopup> points;

class LearnTutorialPieGraphPopup : public GraphTutorial {
public:
    void fields(Fields& f) override {
        TutorialPopup::fields(f);
        f("boxes", boxes);
        f("board", board);
    }

private:
    void show() override {
        const PieChart& chart = game<PieChartGamePlayMode>().chart();
        showBoxes(*boxes, chart);
        // One colour for each slice: shares of 2, 1 and 3 become six entries, two of the first
        // colour, one of the second and three of the third. The board is cut into that many slices
        // before they are coloured, so both numbers agree.
        std::vector<Colour> slices;
        for (size_t i = 0; i < chart.shares.size(); ++i)
            slices.insert(slices.end(), static_cast<size_t>(chart.shares[i]), chart.shapes[i].colour);
        board->cut(static_cast<int>(slices.size()));
        for (size_t i = 0; i < slices.size(); ++i) board->colour(static_cast<int>(i), slices[i]);
    }
    Ref<Object> boxes;
    Ref<PieBoard> board;
};
Registered<LearnTutorialPieGraphPopup> pies;
}  // namespace
