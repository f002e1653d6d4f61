// Boxes hold shapes of one colour each. The child takes a colour and gives it as many slices of the pie.
#pragma once
#include "boards/coloured_shape.h"
#include "games/graphs/graph_game.h"
#include "games/graphs/graph_rounds.h"
#include "games/graphs/pie_board.h"

struct PieChart {
    std::vector<int> shares;
    std::vector<ColouredShape> shapes;  // of each share
};

class PieChartGame : public GraphGame {
public:
    PieChartGame();
    void fields(Fields& f) override;
    void onColour(Object* box);
    void onPiece(Object* slice);
    const PieChart& chart() const { return pie; }
    void showSolved(Object& page) const override;
    const PieRound& round() const { return work; }

protected:
    int begin() override;
    void lay() override;
    Ref<Object> next() const override;
    Sequence demonstrate() override;

private:
    void showChosen();
    Ref<Object> boxes;
    Ref<PieBoard> board;
    PieChart pie;
    PieRound work;
};
