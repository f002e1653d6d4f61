// A game that asks questions and takes answers, by choices or keypad. It obeys a Round; a game derived from it says
// which questions there are and how one is shown, and whatever else is special to it.
#pragma once
#include "boards/answer_options.h"
#include "boards/keypad.h"
#include "platform/effects/page.h"
#include "play/game.h"
#include "play/round_purpose.h"
#include "store/report.h"
#include "store/settings.h"

bool isChallenge();  // a round against the clock

// What the child has chosen for the button of this game, or the grade for it.
std::string choiceOfButton(const StoredText& setting);

struct AnswerEntry {
    std::string value;  // of the option or key, see Keypad
    Ref<Object> pressed;
};

class RoundGame : public Game {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override { newRound(false); }
    void hidden() override;

    void newRound(bool fromResult) override;
    void endPlay() override;
    Ref<Control> firstControl() const override;  // the answers
    bool takesDigits() const override { return !round.choices; }
    Outcome outcome() const override;
    Answer pastAnswer(int question) const;  // as reports keep it

    bool usesChoices() const { return round.choices; }
    bool offersAnswerTypes() const { return canSwitch(round.rules); }  // choices or keypad, as the child likes
    void switchInput();
    bool canReplay() const { return !round.choices && round.rules.canReplay; }
    void askAgain();
    static Ref<RoundGame> live();              // none: another kind of game is played
    static void workedSince(double openedAt);  // a screen closes on which the child worked: its question gets that time

    void answer(const AnswerEntry& entry);
    void onAnswer(Object* pressed, std::string value);
    void onKey(Object* pressed, std::string value);
    void onSkip();
    Sequence onWorkout(Object* pressed);
    const Round& state() const { return round; }

protected:
    // The questions, and how one is asked and judged.
    virtual int generate() = 0;        // makes them, see askedAgainOr, and says how many
    virtual RoundRules rules() const;  // against the clock, as the child has set it
    virtual void ask(Why why) = 0;     // shows one: rightAnswer, board, options
    virtual bool lastBlank() const { return true; }
    virtual Verdict judge(const AnswerEntry& pressed);
    virtual std::string keyMeant(const std::string& sign) const { return sign; }  // by a keyboard's key
    virtual void show(Do what);                                                   // more than the usual mark and sound
    virtual void writeRight() { show(Do::Reveal); }  // by keypad the last try was wrong: the right answer, green
    virtual Object* answerPlace() const { return lastPressed; }  // joy begins there: the button, or the last box

    // For lists and reports, see questions/forms/forms.h.
    virtual std::string stored(int /*question*/) const { return {}; }
    virtual std::string entered() const { return given; }
    virtual std::string slipOnTheWay() const { return {}; }  // to the answer, see rowWithSlip
    virtual void describe(Answer&) const {}                  // given, and special fields of the record

    // What could be done in columns now.
    virtual std::vector<struct ColumnSum> workNow() const;
    virtual std::vector<std::string> workAbout() const { return {}; }  // see openWorkout
    std::vector<ColumnSum> workOffered() const;                        // none in a test
    std::shared_ptr<struct WorkDone> workDone;                         // of them, for this question

    int questionCount() const;                         // 10, or as the child has set it for a round against the clock
    Verdict judgeWritten(const AnswerEntry& pressed);  // for numbers that are typed digit by digit, into `given`
    bool hasClock() const;                             // a round against the clock shows it in the panel
    void look();                                       // lets time pass and does what is due
    void touched();                                    // the child is busy: no hand comes for a while
    bool leaveBlank(const Object& other);              // for one that was tapped, see Round
    void goTo(int question);

    Round round;
    std::string rightAnswer, given;  // by the child
    Ref<AnswerOptions> options;
    Ref<Keypad> keypad;
    Ref<Object> lastPressed;
    int backspaces = 0;

    // Signs between numbers fill themselves, or the child writes them: what it has chosen holds for all games.
    bool signsFillThemselves() const;
    bool signsFillAtFirst = true;       // before it has chosen
    bool switchSigns(Object* pressed);  // whether it was taken
    void showSigns(Object& button) const;

    void takeWholeHeight(bool isLong);  // of a wide screen, for a long working

private:
    bool canSwitch(const RoundRules& rules) const;
    void turn();  // the answered question turns away like a page
    void examTimeUp();
    void leave();
    void obey(Do what);
    void layQuestion();
    void showVerdict(bool isRight);
    void record();
    void showProgress();
    void showClock();
    void onHardwareKey(KeyPress key);
    void onTouch();
    void hurry();
    void typeOn(const std::string& key);
    void onScreenChange(std::string);
    void switchAnswers();  // choices or keypad
    std::unique_ptr<RoundPurpose> purpose = std::make_unique<RoundPurpose>();
    Ref<TurningPage> page;
    Ref<class Text> clock, testClock;
    Ref<Object> timeLeft;  // a pencil that gets shorter
    double lookedAt = 0;
    bool wasOnTop = true, switchesLater = false;
};
