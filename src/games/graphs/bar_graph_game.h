// The child counts the shapes of each kind, and colour as many cells above it.
#pragma once
#include "games/graphs/graph_game.h"
#include "games/graphs/graph_grid.h"

struct BarGraph {
    std::vector<int> heights;            // of each column
    std::vector<ColouredShape> columns;  // their shapes
    std::vector<size_t> crowd;           // the column of each shape to count
    std::vector<ColouredShape> shapes() const;
};

class BarGraphGame : public GraphGame {
public:
    BarGraphGame();
    void fields(Fields& f) override;
    void onCell(Object* cell);
    const BarGraph& round() const { return graph; }
    void showSolved(Object& page) const override;

protected:
    int begin() override;
    void lay() override;
    Ref<Object> next() const override;
    void put(Object* cell) override;

private:
    Ref<ShapeCrowd> crowd;
    Ref<GraphGrid> grid;
    BarGraph graph;
    std::vector<int> filled;  // of each column
};
