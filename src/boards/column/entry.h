// What a child has written on the board: one text for each asked cell, in the order of entry. Cursor, marks and verdict
// follow from it.
#pragma once
#include "boards/column/plan.h"

class ColumnEntry {
public:
    ColumnEntry() = default;
    ColumnEntry(ColumnSum sum, ColumnSettings settings, Written begun = {});

    void type(char digit);             // into the open cell; then cells fill themselves
    void back();                       // what filled itself last goes, then the last typed digit
    void setCarries(Carries carries);  // typed or by themselves; what is written stays
    void resume(int place);            // all before it stands there as it should, the rest is empty

    std::vector<int> correct();  // writes the right answer; these cells were wrong

    int cursor() const;  // place in the order that takes the next digit
    bool isComplete() const;
    bool isRight() const;
    int firstWrong() const;            // place in the order; -1: none
    std::string answer() const;        // the result as written: this is what records keep
    std::string slipOnTheWay() const;  // where only the answer is right: "3×3=<wrong>8</wrong>", see rowWithSlip

    const ColumnPlan& plan() const { return now; }
    const Written& written() const { return texts; }
    const ColumnSum& sum() const { return question; }
    const ColumnSettings& settings() const { return chosen; }
    const std::string& textOf(int place) const;

private:
    void refresh();
    const ColumnCell& cell(int place) const { return now.cells[now.order[place]]; }
    ColumnSum question;
    ColumnSettings chosen;
    ColumnPlan now;
    Written texts;
};
