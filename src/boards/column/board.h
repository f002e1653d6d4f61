// The column board: a child writes a sum on it, digit by digit, or sees there what it has chosen.
#pragma once
#include "boards/column/entry.h"
#include "boards/column/sheet.h"

class ColumnBoard : public ColumnSheet {
public:
    void fields(Fields& f) override { f.may("mayGrow", mayGrow); }

    void show(const ColumnPlan& plan, const Written& written, int cursor);  // -1: nobody is writing
    void show(const ColumnEntry& entry) { show(entry.plan(), entry.written(), entry.cursor()); }
    void showChoice(const std::string& answer);        // where nothing is typed: the chosen number
    void judge(const ColumnEntry& entry, bool right);  // marks the result, and in long forms the line of the first slip

    bool leavesFree(const Rect& place) const;  // in the world: nothing of the sum lies there, now or later
    float linesOf(const ColumnPlan& other) const { return heightOf(other).rows; }  // that such a working may come to
    const std::vector<int>& resultCells() const { return plan.result; }
    void arrange() override;

protected:
    void fillCell(int cell) override;
    Height heightOf(const ColumnPlan& of) const override;

private:
    void pointAt(int row);  // an arrow, until the next `show`: here is a slip
    Ref<Object> arrow;
    int slip = 0;         // its row
    bool mayGrow = true;  // slips can make a division longer
};
