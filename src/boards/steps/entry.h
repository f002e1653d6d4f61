// A worked solution that a child writes down: rows of boxes, filled one after the other. Each row is checked when it is
// full, or with a later one; the next one opens when it is right. No screen in here.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "boards/steps/order.h"
#include "boards/verdict.h"

struct StepBox {
    std::string text;  // what belongs in it: "15", "×", "cm²"
    // Signs can be left to the game, and numbers that are only copied from the row before. Given always fills itself.
    enum Kind : unsigned { Typed = 0, Sign = 1, Copied = 2, Given = 4 } kind = Typed;
    enum Place { Line, Power, Above, Below } place = Line;  // Above and Below: of a fraction
    int side = 0;                                           // of a figure, that it is about
    int places = 0;                                         // the width of its box, where the answer's would tell
    std::string alternative;                                // as right: a result rounded, not cut; a for an equal side
    std::string work;                                       // that gives it, "12÷4"; empty: it is copied, or given
    std::vector<int> from;                                  // boxes of the row before, that this one comes from

    bool isNumber() const;
    size_t digits() const;  // that are typed one by one
};

struct StepRow {
    std::vector<StepBox> boxes;
    int part = 0;           // of two shapes, the one that is worked out here
    bool isChecked = true;  // when it is full
    bool isFixed = false;   // nothing may change places: 30% of 50 isn't 50% of 30
};

class StepEntry {
public:
    StepEntry() = default;
    explicit StepEntry(std::vector<StepRow> rows, unsigned filled = 0,  // kinds that fill themselves
                       OtherRows others = inAnyOrder);

    Verdict type(const std::string& sign);   // Wrong: the row. Right: all of them
    Verdict write(const std::string& text);  // all of a box: an answer that was chosen
    void back();
    void resume();                      // from the first wrong box on
    void writeUpTo(int row, int box);   // all before this box stands there as it should; no later row is begun
    void correct();                     // all rows that are begun, as they should be; the slip stays at hand
    void writeAll();                    // as it should be
    Verdict setFilled(unsigned kinds);  // may complete a row, as `type` does
    void setSignsFill(bool on) { setFilled(on ? StepBox::Sign : 0); }

    const std::vector<StepRow>& rows() const { return all; }
    int row() const { return cells.empty() ? 0 : cells[cursor()].row; }
    int box() const { return cells.empty() ? 0 : cells[cursor()].box; }
    const StepBox& now() const { return boxAt(static_cast<size_t>(cursor())); }  // the one to fill in
    // For the next box. A number may be longer in another true row, or end sooner: then there are keys for both.
    std::vector<std::string> keys(std::vector<std::string> digits, std::vector<std::string> signs) const;
    bool fillsItself(const StepBox& box) const { return (box.kind & (filled | StepBox::Given)) != 0; }
    const std::string& textOf(int row, int box) const;
    std::string written(int row) const;
    std::string answer() const;  // as written in the last row; empty on the way there
    int rowsBegun() const;

private:
    struct Cell {
        int row, box;
        std::string text;
    };
    const StepBox& boxAt(size_t cell) const;
    int cursor() const;
    Verdict goOn();  // over all that fills itself, to the next box to write in, or back to a slip
    size_t firstSlip() const;
    void clearFrom(size_t cell);
    void takeAlternative(const Cell& cell);
    std::string typed(int row) const;
    std::vector<StepRow> otherRows(const std::function<bool(const std::string&, bool isWhole)>& mayBegin) const;
    std::set<std::string> ways() const;
    void takeOtherRow(const std::string& key);
    void takePlannedRow(const std::string& key);
    void addCells(int fromRow);
    std::vector<StepRow> all, planned;  // before the child began a row of its own, `plannedRow`
    int plannedRow = -1;
    std::vector<Cell> cells;  // of all rows
    size_t next = 0;
    unsigned filled = 0;
    OtherRows others = inAnyOrder;
};

std::string emptyBox(const std::string& answer);  // in an expression, with a place for each digit
std::string withEvenBoxes(const std::string& expression, size_t places);  // all with so many, or as the longest
std::vector<StepBox> answerBoxes(const std::string& answer);              // "12", or the two numbers of "3/4"
