// A game as everybody else knows it: the bar, the result screen, the pause popup, exams and reports talk to this, and
// none of them knows which games there are.
#pragma once
#include <string>
#include <vector>

#include "play/round.h"
#include "shell/screens.h"

struct PastAnswer {  // in the lists behind a result
    Mark mark;
    int retries = 0;  // for its badge
    Answer answer;    // as reports keep it
};

struct Outcome {  // all that a result screen knows
    enum Rows { RightWrong, RightWrongSkipped, RightRetried, RightOnly, Picture } rows = RightWrong;
    int right = 0, wrong = 0, skipped = 0, total = 0;
    int retried = 0;                  // of the right ones: each took more than one try
    int guesses = 0;                  // each takes half an answer from the praise
    bool hasTitle = true;             // "5 / 6"
    std::string name;                 // empty: that of the game
    std::vector<PastAnswer> answers;  // empty: there are no lists
};

std::string coloured(std::string answer);  // for a Text: <right> is green, <wrong> red

class Game : public ScreenRoot {
public:
    void fields(Fields& f) override;
    static Ref<Game> live();  // the one being played, whatever lies on top

    virtual void newRound(bool fromResult = false) = 0;
    virtual void endPlay() {}                          // asked to go: stop everything
    virtual bool canBePaused() const { return true; }  // false: there is nothing that the child could miss
    virtual void paused() {}
    virtual std::string tutorialScreen() const { return {}; }  // empty: it has none
    virtual void showSolved(Object& page) const {}             // the question with its whole working, for a tutorial
    virtual Outcome outcome() const = 0;
    bool hasOwnButtons = false;  // to pause and to leave; then the bar's aren't there

    bool mayClose() override;  // asks before it goes
    void showResult();

    static Event<> onQuestionShown;  // the bar looks what it can offer now
    static bool isOver();            // the result is shown: nothing pauses any more

protected:
    void showProgress(int number, int done, int total);  // "3 / 10", and the pencil in the track
    void showDone(int done, int total);                  // the pencil alone
    void endSoon(float seconds);                         // the result, but never over another screen
    static void measure(Object* pencil, float part);     // as long as that part of its track

private:
    void end();
    std::string resultScreen = "RoundResult";
    Ref<class Text> counter;
    Ref<Object> progress;
};
