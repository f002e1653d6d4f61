// Writes a sum in columns. It fills its rectangle; places follow from columns and rows alone, so digits of one place
// always stand exactly under each other. Children write on a ColumnBoard, films on a ColumnFilm.
#pragma once
#include "boards/column/plan.h"
#include "platform/show/graphic.h"

class ColumnSheet : public Component {
public:
    void woken() override;
    void show(ColumnPlan plan, const Written& written, int cursor);  // -1: nobody is writing
    void clear();
    void mark(const std::vector<int>& cells, bool right);  // green, or red and shaking, until the next `show`
    virtual void arrange();                                // after its size has changed
    Object* cell(int index) const { return cells[index].box; }

protected:
    struct Cell {
        Ref<Object> box, strike;
        std::vector<Ref<class Text>> digits;  // from the left, one for each column it covers
    };
    struct Height {  // in rows
        float rows = 0, rules = 0;
    };
    virtual void build();                 // what a new plan needs
    virtual void fillCell(int cell) = 0;  // with what stands there now
    virtual Height heightOf(const ColumnPlan& of) const;
    virtual float roomBelow(const ColumnPlan& /*of*/, int /*row*/) const { return 0; }
    void fill();
    std::string textOf(const ColumnCell& cell) const;              // given or written
    void write(int cell, const std::string& text, size_t places);  // of its places those on the right

    static constexpr float cellPart = 0.9f, digitPart = 0.72f, boxGap = 0.08f, ruleRoom = 0.16f;  // of a unit
    ColumnPlan plan;
    Written written;
    int cursor = -1;
    std::vector<Cell> cells;
    std::vector<Ref<Object>> rules;
    float unit = 100, pitch = 100, step = 100;      // of a digit, from column to column, from row to row
    std::vector<std::vector<float>> across, edges;  // of the columns in each row: their middles, and where points stand
    std::vector<float> middles, heights;            // of the rows

private:
    void resized(Vec) { arrange(); }
    void measure();
    void placeCell(const ColumnCell& wanted, const Cell& cell);
    void placeRule(const ColumnRule& rule, Object* line);
    std::vector<Ref<Object>> rows;
    std::vector<float> below;  // where rules stand
};
