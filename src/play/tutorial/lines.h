// Explains a solution of a few lines that follow from each other: x + 5 = 12, x = 12 − 5, x = 7. A tutorial derives
// from it and says what the lines are, and what moves from one to the next; its screen builds on "LinesTutorialFrame".
#pragma once
#include "boards/expression_row.h"
#include "play/tutorial/tutorial.h"

struct LineMove {  // cells of one line go to the next: as they are, or to the other side
    std::vector<int> from, to;
    std::string both = "";  // then this is done on both sides: "− 5"
};
struct SolutionLine {
    std::string line;     // as an ExpressionRow takes it; the first line is the question
    std::string caption;  // how one comes to it; empty: the line itself
    std::vector<LineMove> moves;
    std::vector<int> from;  // what is worked out in the line before; none: all
    std::vector<int> to;    // what comes of it; none: all that isn't moved
};

class LinesTutorial : public TutorialPopup {
public:
    void fields(Fields& f) override;

protected:
    virtual std::vector<SolutionLine> lines() = 0;
    std::vector<TutorialStep> build() override;
    void writeUpTo(int count) override;

private:
    struct Part {
        size_t line;
        std::vector<int> cells;
    };
    void show(ExpressionRow& row);
    TutorialStep explain(size_t line);  // how it follows from the one before
    std::vector<int> everyCell(size_t line) const;
    Object* cell(size_t line, int number) const;
    Spot spots(size_t line, const std::vector<int>& cells) const;
    Ref<ExpressionRow> row, solved;  // each with all lines
    std::vector<SolutionLine> all;
    std::vector<size_t> starts;  // the first cell of each line, and the end of the last
    std::vector<Part> written;
};
