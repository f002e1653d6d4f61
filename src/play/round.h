// A round of questions: which one is asked, which try it is, what comes next and when. It has no screen and no clock of
// its own; a game tells it what happened and how much time went by, and does what it is told (Do).
//
// Open: the child's turn. Busy: something is planned. All that is planned stands in one list, and every event that
// counts replaces the whole list, so that nothing ever needs to be cancelled. Other events are ignored.
#pragma once
#include <string>
#include <vector>

#include "boards/verdict.h"
#include "store/report.h"

enum class Mark { NotYet, Right, Wrong, Skipped, LeftOut };                        // what has become of a question
enum class Why { NewQuestion, NextBlank, Retry, Replay, OtherBlank, OtherInput };  // why a question is laid out
enum class Do { Nothing, Lay, Record, Right, Wrong, Reveal, Leave, Hint, Result };
enum class Retries { None, OneIfOn, ManyIfOn, One, UntilRight };  // IfOn: if the child's retries are on

// When a record is written. Lost: wrong with no try left.
enum Moment : unsigned {
    WhenRight = 1,
    WhenWrong = 2,
    WhenLost = 4,
    WhenGivenUp = 8,
    WhenTimeUp = 16,
    EachTry = WhenRight | WhenWrong | WhenTimeUp
};

struct InputRules {
    Retries retries = Retries::OneIfOn;
    unsigned records = EachTry;
};

struct RoundTimes {  // milliseconds after the event
    int chosenLeaves = 1000, chosenNext = 1400;
    int typedNextBlank = 700, typedNext = 1000;
    int retry = 1500;
    int reveal = 1200, revealedLeaves = 2400, revealedNext = 2800;
    int shortLeaves = 700, shortNext = 1200;  // in a round against the clock
    int examNext = 1000;
    int chosenResult = 1500, typedResult = 500;
    int idle = 20000;
};

enum class AnswerTypes { AsLiked, ChoicesFirst, Choices, Keypad };  // AsLiked: the child decides once for this way

struct RoundRules {  // all that tells one round from another
    InputRules choices, keypad;
    AnswerTypes answerTypes = AnswerTypes::AsLiked;
    bool canReplay = true;       // what was typed may be wiped
    int answersPerPage = 1;      // then it turns; 0: never
    int answersPerQuestion = 1;  // for the counter: a question may take several of the round
    bool tellsRetries = false;   // all is right in the end: the result tells what took more than one try
    bool wrongSticks = false;    // right on a retry stays wrong
    int secondsPerQuestion = 0, secondsPerRound = 0;
    bool pressRefills = false;  // the countdown begins anew with every digit
    bool exam = false;          // only the first question is asked; neither right nor wrong is shown
    bool isTimed() const { return secondsPerQuestion > 0 || secondsPerRound > 0; }
    RoundTimes times;
};

class Round {
public:
    RoundRules rules;
    enum State { Busy, Open, Over, Closed } state = Closed;
    struct Question {
        Mark mark = Mark::NotYet;
        bool done = false;
        bool typed = false;  // not chosen
        int slips = 0;       // wrong answers
        std::string given;   // by the child. Where a slip counts, that stays
    };

    void load(const RoundRules& rules, int count, bool choices, bool retriesOn, int first = 0);
    void answer(Verdict verdict, bool lastBlank = true, const std::string& given = {});
    void again(Why why);          // Replay, OtherBlank, OtherInput
    bool leaveBlank();            // another one was tapped: whether that counts. Open: it comes now; Busy: it is next
    void goTo(int question);      // there. In puzzles each blank is a question
    void goOnWith(int question);  // puzzles: which one comes after the answer that was just given
    void giveUp();                // the skip button
    void leaveOut();              // the question can't be shown
    void timeIsUp();              // the exam is over
    void close();

    void touched();
    void lookLonger(int ms);              // the answer has a remainder to be read
    void hurry();                         // the child has seen enough: what is planned next comes now
    void typeOn(bool sameKey);            // a blank that can be seen already comes now, or the second try
    void pass(int ms);                    // playing time; not while another screen is on top
    void covered();                       // it is: what is asked can be seen behind it
    void work(int ms) { solving += ms; }  // on a work-out board
    Do take();                            // what is due now, one thing at a time
    int due() const;                      // ms to the next thing; -1: only the child can bring one

    std::vector<Question> questions;         // how it went with each: all counts are counted here
    int question = 0, blank = 0, tries = 0;  // what is on the screen
    int status = Answer::Wrong;              // of the record that is due now: as in Answer
    bool choices = true;
    Why why = Why::NewQuestion;

    int count(Mark mark) const;
    int finished() const;
    int takeSeconds();        // for the answer that is recorded; what is left of one counts with the next answer
    int secondsLeft() const;  // of the countdown; -1: there is none
    float partLeft() const;   // of its time, 1 to 0
    bool isTimed() const { return rules.isTimed(); }
    bool isTooLate() const { return unseen > 0; }  // what is pressed now was meant for what stood there before

private:
    struct Step {
        int at;
        Do what;
        Why why = Why::NewQuestion;
        int question = 0;
    };
    const InputRules& input() const { return choices ? rules.choices : rules.keypad; }
    int triesAllowed() const;
    bool records(Moment moment) const { return (input().records & moment) != 0; }
    void plan(std::vector<Step> steps);
    bool isOnThisPage(const Step& next) const;  // it can be seen already
    void finishQuestion(std::vector<Step> steps, int nextAt, int resultAt);
    int nextQuestion() const;
    void lay(const Step& step);

    std::vector<Step> steps;
    bool retriesOn = true, blankLost = false, hinted = false;
    int solving = 0, idle = 0, left = 0;  // ms
    int unseen = 0;                       // for so long nothing is meant for this question, ms
    int untold = 0;                       // of answers that are recorded, ms
    int looked = 0;                       // at what was done last, ms
};
