// A worked solution as a child writes it down: each row is one line as on paper, with powers, roots and fractions, and
// boxes where the child writes. What is given besides is "^", which raises the next box, and "÷" where it makes a
// fraction. All rows have one size, so that the longest one fits; it scrolls to the row being written. With `parts`,
// two columns, the rows of a first and a second shape stand side by side above their sum.
//
// Boxes have names for scripts: "Step_2/ans_3", with the text "Txt".
#pragma once
#include "boards/expression_row.h"
#include "boards/spot.h"
#include "boards/steps/entry.h"

std::string slipOnTheWay(const StepEntry& entry);  // the row where it is, see rowWithSlip; none in the last row

class LinesBoard : public Component {
public:
    void fields(Fields& f) override;
    void woken() override;

    void show(const StepEntry& entry);  // rows that aren't begun aren't seen
    // Nothing waits for a child: of the row at hand only these boxes are written, or so many.
    void film(const std::vector<StepRow>& rows, int now, const std::vector<bool>& written);
    void film(const std::vector<StepRow>& rows, int now, int count);
    Spot spot(int row, int box) const;
    void showSolved(const std::vector<StepRow>& rows);  // all of it, from its beginning on
    void clear();
    void arrange();                                               // in a room that has changed
    void mark(int row, bool right);                               // until the next `show`
    void correct(const StepEntry& before, const StepEntry& now);  // what was wrong and the answer are green
    void colour(int row, int box, int count, Colour colour);
    void note(int row, int place, const std::string& text, Colour colour);  // in the margin on its right
    bool fits() const { return free >= 0; }                                 // with all rows; else it is scrolled
    bool leavesFree(const Object& other) const;                             // nothing is written there
    Object* cell(int row, int box) const;                                   // none for a "^"

private:
    struct Row {
        Ref<ExpressionRow> line;
        std::vector<int> cells;  // of its boxes; -1: none
    };
    const Row& row(int number) const { return rows[number]; }
    int formulaOf(int row) const;  // that it began with: the question, or that of its shape
    void build();
    void showEnd();
    void showLines(int row);                          // of its fractions
    float between() const;                            // rows, in parts of the font size
    size_t columnOf(size_t row) const;                // 1, 2; 0: it is as wide as the board
    float pairUp(std::vector<float>& heights) const;  // of all rows; returns how high they are together
    void resized(Vec) { arrange(); }
    float heightInView(int now, int first) const;
    float layRows(float size, float width);  // below each other; returns how high they are together
    Ref<Object> lines, parts;
    Ref<class Drawing> dots;  // of a film, where rows are left out
    std::vector<StepRow> plan;
    std::vector<Row> rows;
    std::vector<std::string> open;  // the rows with nothing in their boxes
    Vec extent;                     // of all of them, in parts of the font size
    float largest = 96;             // font size
    bool fractions = true;          // "÷" makes one
    bool goesOn = false;            // right below a question of its own
    bool isFilm = false, isSolved = false;
    int current = 0;  // the box to fill in
    float free = 0;   // height that no row will need
};
