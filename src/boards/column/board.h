// Shows a sum in columns and what the child has written so far. It fills its rectangle; places follow from columns and
// rows alone, so digits of one place always stand exactly under each other.
//
// Cells have names, "Digit_3/ans_4" with the text "Txt": scripts and films find some of them by these, all others by
// their index in the plan.
#pragma once
#include "boards/column/entry.h"
#include "boards/spot.h"
#include "platform/show/graphic.h"

class ColumnBoard : public Component {
public:
    void fields(Fields& f) override;
    void woken() override;

    void show(ColumnPlan plan, const Written& written, int cursor);  // -1: nobody is writing
    void show(const ColumnEntry& entry) { show(entry.plan(), entry.written(), entry.cursor()); }
    void clear();
    void mark(const std::vector<int>& cells, bool right);  // green, or red and shaking, until the next `show`
    void showChoice(const std::string& answer);            // where nothing is typed: the chosen number

    void judge(const ColumnEntry& entry, bool right);  // marks the result, and in long forms the line of the first slip
    bool isFree(const Object& other) const;            // nothing of the sum lies where it stands, now or later
    void arrange();                                    // after its size has changed
    float linesOf(const ColumnPlan& other) const;      // that such a working may come to
    const std::vector<int>& resultCells() const { return plan.result; }
    Object* cell(int index) const { return cells[index].box; }

    // --- for films, which show only what is written, and nothing that waits for the child ---
    // A finished division also shows which digits were brought down, and where the remainder comes from; a finished
    // product how many places are behind the points.
    Spot spot(int cell) const;
    Spot digit(int cell, int column) const;  // one of a cell of several
    Spot place(int row, int column) const;   // where a digit would stand

private:
    struct Cell {
        Ref<Object> box, strike;
        std::vector<Ref<class Text>> digits;  // from the left, one for each column it covers
    };
    void resized(Vec) { arrange(); }
    void pointAt(int row);  // an arrow, until the next `show`: here is a slip
    void build();
    void fill();
    void writeDigits(const ColumnCell& wanted, Cell& cell, const std::string& text);
    bool isUsed(int index) const;
    void measure();
    void placeCell(const ColumnCell& wanted, Cell& cell);
    void placeRule(const ColumnRule& rule, Object* line);
    void drawArrows();
    void countPlaces();
    void seatCounts();
    ColumnPlan plan;
    Written written;
    int cursor = -1;
    std::vector<Cell> cells;
    struct Count {  // a numbered disc below a digit
        int row, column;
        Ref<Object> disc;
    };
    std::vector<Count> counts;
    std::vector<Ref<Object>> rows, rules;
    Ref<Object> arrow, arrows;

    float unit = 100, pitch = 100, step = 100;   // of a digit, from column to column, from row to row
    std::vector<float> across, edges;            // of the columns: their middles, and where points stand on their right
    std::vector<float> middles, heights, below;  // of the rows
    bool mayGrow = true;                         // slips can make a division longer
    bool isFilm = false;
};
