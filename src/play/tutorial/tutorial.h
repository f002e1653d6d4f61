// Explains the question on the board like a film: step by step, with pause, next, previous and a list of steps to jump
// to. On a second page stands the whole working. A tutorial derives from this, builds its screen on "TutorialFrame",
// and says what its steps are; it shows them on a board of its own and never touches the child's.
// Two need less: LinesTutorial (play/tutorial/lines.h) explains a few lines that follow from each other,
// SolutionTutorial (play/steps/tutorial.h) whatever stands on a step board.
//
//     std::vector<TutorialStep> RootTutorial::build() {
//         solved->show("√16=4");
//         return {{"4 × 4 = 16", {{1.5f, [this] { marks->ring(row->place(0)); }}, {1, [this] { write(4); }}}}};
//     }
//     void RootTutorial::setScene(size_t step) { row->show(step == 0 ? "√16=□" : "√16=4"); }
#pragma once
#include <functional>

#include "play/tutorial/marks.h"
#include "shell/screens.h"

struct Beat {           // something happens
    float seconds = 0;  // how long the child looks at it
    std::function<void()> happens;
};

struct TutorialStep {
    std::string caption;
    std::vector<Beat> beats;
    float seconds() const;
};

class TutorialPopup : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override;

    void onPlayButtonClick(Object* pressed);
    void onSkip(Object* pressed);
    void onPreviousButtonClick(Object* pressed);
    void onStepButtonClick(Object* pressed);
    void onPageClick(Object* pressed);

    size_t currentStep() const { return step; }
    bool isPlaying() const { return playing; }

protected:
    // The steps, with the whole working put on the second page. Without steps there is only that page.
    virtual std::vector<TutorialStep> build() = 0;
    virtual void setScene(size_t step) = 0;  // the board as it is before this step; after the last: all done
    Ref<TutorialMarks> marks;

private:
    void showPage(bool isFilm);
    void play(bool on);
    void goTo(size_t step);
    void enter(size_t step);
    void next();  // what is due now
    void wait(float seconds);
    void showStep();
    void showProgress(bool isNewStep);
    void resized(Vec);

    std::vector<TutorialStep> steps;
    std::vector<Ref<Object>> rows;
    Ref<Object> film, solution, filmTab, solutionTab, row, progress, playButton, nextButton, previousButton;
    Ref<class Text> counter;
    bool remembersPage = false;
    bool playing = false, isBetween = false;
    size_t step = 0, beat = 0;
    int passes = 0;
    double due = 0;  // when the next beat comes
    float left = 0;  // until then, while it stands still
};
