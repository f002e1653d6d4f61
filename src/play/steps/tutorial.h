// Explains a worked solution row by row on a step board. A tutorial derives from it and says what the rows are.
#pragma once
#include "boards/expression_row.h"
#include "boards/steps/board.h"
#include "boards/steps/film.h"
#include "play/steps/lesson.h"
#include "play/tutorial/tutorial.h"

class SolutionTutorial : public TutorialPopup {
public:
    void fields(Fields& f) override;

protected:
    virtual std::vector<StepRow> solution() = 0;
    virtual std::string expression() { return {}; }         // the question above them; none: a figure asks it
    virtual Spot sourceOf(int row, int box) { return {}; }  // where a letter or a number comes from; none: it is known
    virtual void bring(TutorialStep& told, int row, int box, int upTo);  // from there into its box
    virtual void lookAt(int row, int box) {}                             // what is written next is about this
    virtual TutorialStep explain(const SolutionStep& step);
    virtual void closePart(TutorialStep& told, int row) {}  // after the last row of a shape
    std::vector<TutorialStep> build() override;
    void writeUpTo(int count) override;
    int before(int row) const;  // how many boxes all rows before it have
    Ref<ExpressionRow> question, solvedQuestion;
    Ref<LinesFilm> board;
    Ref<LinesSolution> solved;
    std::vector<StepRow> rows;
};
