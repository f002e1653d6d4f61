// The step board: a child writes a worked solution on it, row by row. It scrolls to the row being written.
#pragma once
#include "boards/steps/sheet.h"

class LinesBoard : public LinesSheet {
public:
    LinesBoard() : LinesSheet({.between = 0.25f, .below = 20}) {}  // there is the tick of the last box

    void show(const StepEntry& entry);                            // rows that aren't begun aren't seen
    void mark(int row, bool right);                               // until the next `show`
    void correct(const StepEntry& before, const StepEntry& now);  // what was wrong and the answer are green

protected:
    void fill(const StepEntry& entry);
    float leastSize(float forAll) const override;

private:
    void showEnd();
    std::vector<std::string> open;  // the rows with nothing in their boxes
    int currentRow = 0;
    int current = 0;  // the box to fill in
};

// All of a solution, as if a child had just written it.
class LinesSolution : public LinesBoard {
public:
    void show(const std::vector<StepRow>& solution);
    void note(int row, int place, const std::string& text, Colour colour);  // in the margin on its right

protected:
    float leastSize(float forAll) const override { return 0; }
    void shrink(Vec room) override { shrinkToShowAll(room); }
};
