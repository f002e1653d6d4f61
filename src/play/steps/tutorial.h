// Explains a worked solution row by row on a step board. A tutorial derives from it and says what the rows are.
#pragma once
#include "boards/steps/lines_board.h"
#include "play/steps/lesson.h"
#include "play/tutorial/tutorial.h"

class SolutionTutorial : public TutorialPopup {
public:
    void fields(Fields& f) override;

protected:
    virtual std::vector<StepRow> solution() = 0;
    virtual void lookAt(const StepRow& row, const StepBox* box) {}  // what it is about; no box: the whole row
    std::vector<TutorialStep> build() override;
    void setScene(size_t step) override;

private:
    TutorialStep explain(const SolutionStep& step);
    void write(int row, size_t boxes);  // the work up to there
    void ring(int row, const std::vector<int>& boxes, bool isResult);

    Ref<LinesBoard> board, solved;
    std::vector<StepRow> rows;
};
