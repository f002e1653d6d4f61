// What games on the column board share: how the child likes to write, what it has written, marks, records, and
// questions that follow how well it does. A game derived from it says which sum is asked.
#pragma once
#include "play/column/board.h"
#include "play/nib.h"
#include "play/round_mode.h"
#include "questions/choices.h"
#include "questions/question_generator.h"

// A question as the board takes it. Its numbers get at least so many places: 2.5 is 2.50.
ColumnSum columnSum(const EquationDetail& question, int places = 0);

class ColumnMode : public RoundMode {
public:
    void fields(Fields& f) override;
    void woken() override;
    std::string answerLine(int question) const override;
    std::string tutorialScreen() const override { return "LearnTutorialMainPopup"; }
    const ColumnEntry& work() const { return entry; }  // as the child has written it

    void ChangeQuestionOption(Object* pressed);  // columns or one line
    void carryShowOrNotSet(Object* pressed);     // carries by themselves or not

protected:
    virtual ColumnSum sum() const { return columnSum(asked()); }
    virtual ColumnWays ways() const;
    virtual bool adapts(bool /*harder*/) const { return false; }  // may the next question be harder, or easier?
    virtual std::vector<std::string> wrongChoices();
    virtual void updateButtons() {}
    virtual bool hasRoomForNib() const;
    Verdict judge(const AnswerEntry& pressed) override;
    void describe(SumwiseData& data) const override;
    void show(Do what) override;

    EquationDetail& asked() const { return QuestionGenerator::instance.getCurrentQuestionDetail(state().question); }
    void beginRound(std::vector<EquationDetail> questions);  // as the child likes to write
    void adapt();                                            // before a new question is shown
    void clearBoard();
    void showOptions(Why why);
    NumberChoices choiceSettings();
    int choiceCount() const;  // as the child has set it
    void offerCarries(bool isOffered);

    Ref<ColumnBoard> board;
    Ref<Object> directionButton, carryButton;
    Ref<Nib> nib;
    ColumnEntry entry;
    std::string given;  // the answer as the child gave it
    bool isVerticalQuestionOption = true, isAutoCarry = true, isansTypeLeftToRight = false;

private:
    void seat();
    void makeRoom();
    void resized(Vec) { after(0, &ColumnMode::seat); }  // when the board has its new size
    bool isEasyOrHardQuestionGiven = false;
    int continuasWrongCount = 0, continuasRightCount = 0;
};
