// Explains a solution of a few lines that follow from each other: x + 5 = 12, x = 12 − 5, x = 7. A tutorial derives
// from it and says what the lines are; its screen builds on "LinesTutorialFrame".
#pragma once
#include "boards/expression_row.h"
#include "play/tutorial/tutorial.h"

struct SolutionLine {
    std::string line;       // as an ExpressionRow takes it; the first line is the question
    std::string caption;    // how one comes to it; empty: the line itself
    std::vector<int> from;  // the cells of the line before that it comes from; none: all
    std::vector<int> to;    // the new cells; none: all
};

class LinesTutorial : public TutorialPopup {
public:
    void fields(Fields& f) override;

protected:
    virtual std::vector<SolutionLine> lines() = 0;
    std::vector<TutorialStep> build() override;
    void setScene(size_t step) override;

private:
    std::vector<Ref<ExpressionRow>> write(const Ref<ExpressionRow>& model);
    void ring(size_t line, const std::vector<int>& cells, bool isResult);
    Ref<ExpressionRow> model, solvedModel;  // for all lines
    std::vector<SolutionLine> all;
    std::vector<Ref<ExpressionRow>> shown;
};
