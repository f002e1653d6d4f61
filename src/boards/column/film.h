// The column board of films: only what is written stands there, and nothing waits for the child. Carries that have been
// added are pale, and so is what a division has taken from. A finished division also shows which digits were brought
// down, and where the remainder comes from; a finished product how many places are behind the points.
#pragma once
#include "boards/column/sheet.h"
#include "boards/spot.h"

class ColumnFilm : public ColumnSheet {
public:
    void arrange() override;
    Spot spot(int cell) const;
    Spot digit(int cell, int column) const;  // one of a cell of several
    Spot place(int row, int column) const;   // where a digit would stand

protected:
    void build() override;
    void fillCell(int cell) override;
    float roomBelow(const ColumnPlan& of, int row) const override;

private:
    bool isUsed(int cell) const;
    void drawArrows();
    void countPlaces();
    void seatCounts();
    struct Count {  // a numbered disc below a digit
        int row, column;
        Ref<Object> disc;
    };
    std::vector<Count> counts;
    Ref<Object> arrows;
};
