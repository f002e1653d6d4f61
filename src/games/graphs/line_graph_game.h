// Each shape has a number. The child marks it above the shape; then a line joins all.
#pragma once
#include "games/graphs/graph_game.h"
#include "games/graphs/graph_grid.h"

struct LineGraph {
    std::vector<int> heights;  // from 1
    std::vector<ColouredShape> shapes;
    std::vector<GraphGrid::Place> points() const;
};

class LineGraphGame : public GraphGame {
public:
    LineGraphGame();
    void fields(Fields& f) override;
    void onDot(Object* cell);
    const LineGraph& round() const { return graph; }
    void showSolved(Object& page) const override;

protected:
    int begin() override;
    void lay() override;
    Ref<Object> next() const override;
    void put(Object* cell) override;
    void pointOut() override;
    void complete() override;

private:
    Sequence blink();
    Sequence drawLine();
    Ref<Object> table, hinted;
    Ref<GraphGrid> grid;
    LineGraph graph;
    std::vector<bool> isMarked;
};
