// Explains the question on the board like a film: step by step, with pause, next, previous and a list of steps to jump
// to. On a second page stands the whole working. A tutorial derives from this, builds its screen on "TutorialFrame",
// and says what its steps are; it shows them on a board of its own and never touches the child's.
// Two need less: LinesTutorial (play/tutorial/lines.h) explains a few lines that follow from each other,
// SolutionTutorial (play/steps/tutorial.h) whatever stands on a step board.
//
//     std::vector<TutorialStep> SumFilm::build() {
//         return {TutorialStep("7 + 2 = 9").look(seven).look(two, "+").make(1, nine)};
//     }
//     void SumFilm::writeUpTo(int count) { board->show(plan, first(count)); }  // so much of the work stands there
#pragma once
#include <functional>

#include "play/tutorial/marks.h"
#include "play/tutorial/step.h"
#include "shell/screens.h"

class TutorialPopup : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override;

    void onPlay(Object* pressed);
    void onNext(Object* pressed);
    void onPrevious(Object* pressed);
    void onStep(Object* pressed);
    void onTab(Object* pressed);

    size_t currentStep() const { return step; }
    bool isPlaying() const { return playing; }

protected:
    // The steps, with the whole working put on the second page. Without steps there is only that page.
    virtual std::vector<TutorialStep> build() = 0;
    virtual void writeUpTo(int count) {}  // so much of the work stands on the board
    Ref<TutorialMarks> marks;

private:
    // One line of a long sum is watched by itself until the child turns to the next. Else the whole film plays.
    enum class Page { Film, Lines, Solution };
    int before(size_t step) const;
    size_t lineOf(size_t step) const;
    bool isOpen(size_t line) const;  // the list shows its steps
    size_t first() const { return page == Page::Lines ? lines[line] : 0; }
    size_t end() const { return page == Page::Lines && line + 1 < lines.size() ? lines[line + 1] : steps.size(); }
    void turnLine(int by);
    Object* addRow(const std::string& name, const std::string& text);
    void showPage(Page page);
    void play(bool on);
    bool runs() const;
    void goTo(size_t step);
    void enter(size_t step);
    void next();  // what is due now
    void wait(float seconds);
    void showStep();
    void glideInList();
    void showProgress(bool isNewStep);
    void resized(Vec);

    std::vector<TutorialStep> steps;
    std::vector<size_t> lines;  // their first steps
    std::vector<Ref<Object>> rows, headings;
    Ref<Object> film, solution, filmTab, linesTab, solutionTab, row, progress, playButton, nextButton, previousButton;
    Ref<class Text> counter;
    bool remembersPage = false;
    bool playing = false, isBetween = false;
    Page page = Page::Film;
    size_t step = 0, beat = 0, line = 0;
    int passes = 0;
    double due = 0;  // when the next beat comes
    float left = 0;  // until then, while it stands still
};
