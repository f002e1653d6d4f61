// Explains the sum that is on the column board: "LearnTutorialMainPopup".
#pragma once
#include "boards/column/board.h"
#include "play/column/lesson.h"
#include "play/tutorial/tutorial.h"

class ColumnTutorial : public TutorialPopup {
public:
    void fields(Fields& f) override;

protected:
    std::vector<TutorialStep> build() override;
    void setScene(size_t step) override;

private:
    void write(int upTo);  // the work as it stands before this place in the order
    TutorialStep explain(const ColumnStep& step);
    TutorialStep explainPoint(const ColumnSum& sum);
    int cellAt(int place) const { return plan.order[static_cast<size_t>(place)]; }
    void ring(int cell, bool isResult = false) { marks->ring(board->cell(cell), isResult); }

    Ref<ColumnBoard> board, solved;
    ColumnPlan plan;
    Written work;
    std::vector<ColumnStep> lesson;
};
