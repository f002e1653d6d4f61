// Shows what a child has written down of a worked solution, row by row. It scrolls to the row being written. All rows
// have one size, so that the longest one fits.
//
// Boxes have names for scripts: "Step_2/ans_3", with the text "Txt".
#pragma once
#include "boards/steps/entry.h"
#include "platform/show/text.h"

class StepBoard : public Component {
public:
    void fields(Fields& f) override;
    void woken() override;

    void show(const StepEntry& entry);  // rows that aren't begun aren't seen
    void clear();
    void mark(int row, bool right);  // until the next `show`
    Object* cell(int row, int box) const { return rows[static_cast<size_t>(row)].boxes[static_cast<size_t>(box)].cell; }

private:
    struct Box {
        Ref<Object> cell;
        Ref<Text> text;
    };
    struct Row {
        Ref<Object> line;
        std::vector<Box> boxes;
    };
    void build(const StepRow& row, int number);
    void arrange();
    void arrange(const StepRow& wanted, Row& row);
    void fill(const StepEntry& entry);
    void resized(Vec) { arrange(); }
    Ref<Object> lines;
    Ref<Object> sign;  // a tick or a cross
    std::vector<StepRow> plan;
    std::vector<Row> rows;
    float scale = 1;
    int current = 0;  // the box to fill in
};
