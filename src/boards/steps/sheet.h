// Shows a worked solution as one writes it down: each row is one line as on paper, with powers, roots and fractions.
// What is given besides is "^", which raises the next box, and "÷" where it makes a fraction. All rows have one size,
// so that the longest one fits. With `parts`, two columns, the rows of a first and a second shape stand side by side
// above their sum. Children write on a LinesBoard, films on a LinesFilm.
//
// Boxes have names for scripts: "Step_2/ans_3", with the text "Txt".
#pragma once
#include "boards/expression_row.h"
#include "boards/steps/writing.h"

class LinesSheet : public Component {
public:
    void fields(Fields& f) override;
    void woken() override;

    void clear();
    virtual void arrange();                    // in a room that has changed
    bool fits() const { return free >= 0; }    // with all rows; else it is scrolled
    bool leavesFree(const Rect& place) const;  // in the world: nothing is written there
    void colour(int row, int box, int count, Colour colour);
    Object* cell(int row, int box) const;  // none for a "^"

protected:
    struct Spaces {
        float between, below;  // rows, in parts of the font size; and below all of them
    };
    explicit LinesSheet(Spaces spaces) : spaces(spaces) {}
    void build(const std::vector<StepRow>& newPlan, const std::vector<RowWriting>& longest);
    void write(int row, const RowWriting& writing);
    virtual float leastSize(float forAll) const = 0;  // before rows are scrolled; with `forAll` all can be seen
    virtual void shrink(Vec room);                    // when the rows are laid, some of them in two lines
    void shrinkToShowAll(Vec room);
    void layRows(float newSize, float width);  // below each other

    struct Row {
        Ref<ExpressionRow> line;
        std::vector<int> cells;  // see RowWriting
    };
    static constexpr float tiny = 28, legible = 52;  // font sizes
    const Spaces spaces;
    std::vector<StepRow> plan;
    std::vector<Row> rows;
    Ref<Object> lines;
    float largest = 96, size = 0;  // of the font
    float height = 0;              // of all rows together
    bool fractions = true;         // "÷" makes one

private:
    size_t columnOf(size_t row) const;                // 1, 2; 0: it is as wide as the sheet
    float pairUp(std::vector<float>& heights) const;  // of all rows; returns how high they are together
    void resized(Vec) { arrange(); }
    Ref<Object> parts;
    Vec laidIn;           // the room for which they are laid; none: they are new
    Vec extent;           // of all rows, in parts of the font size
    bool goesOn = false;  // right below a question of its own
    float free = 0;       // height that no row will need
};
