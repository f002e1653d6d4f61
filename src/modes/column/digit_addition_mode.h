// Sums in columns, the game "123DigitAddition": all four operations, by keypad or choices, and everything that is made
// of them (against the clock, three numbers, doubles, tables, missing digits, easy maths, the number line).
#pragma once
#include "modes/column/column_round.h"
#include "modes/column/counting_aids.h"
#include "play/column/board.h"
#include "play/nib.h"
#include "play/round_mode.h"
#include "questions/question_generator.h"

class DigitAdditionMode : public RoundMode {
public:
    void fields(Fields& f) override;

    void ChangeQuestionOption(Object* pressed);  // columns or one line
    void carryShowOrNotSet(Object* pressed);     // carries by themselves or not
    void onTableButtonClick(Object* pressed);
    std::string answerLine(int question) const override;
    bool offersAnswerTypes() const override;
    const ColumnEntry& work() const { return entry; }  // as the child has written it

protected:
    int generate() override;
    void setQuestionAndOpion(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    RoundRules rules() const override;
    bool startsWithChoices() const override;
    void describe(SumwiseData& data) const override;
    void show(Do what) override;
    bool turnsPages() const override { return !GameUIController::launch().isSequentialMode; }

private:
    EquationDetail& asked() const { return QuestionGenerator::instance.getCurrentQuestionDetail(state().question); }
    ColumnWays ways() const;
    bool isLong() const { return entry.plan().everyCell; }
    bool asksDigits() const;
    int wrongLine() const;
    void adapt();
    void showAids();
    void dealOptions();
    void updateButtons();
    std::string equation() const;

    Ref<ColumnBoard> board;
    Ref<Object> directionButton, carryButton, tableButton;
    Ref<Text> remainder;
    Ref<Nib> nib;
    Ref<TableLines> table;
    Ref<NumberLine> numberLine;
    ColumnRound setUp;
    ColumnEntry entry;
    std::vector<int> hidden;
    std::string given;  // the answer as the child gave it
    int hiddenRow = 0;
    bool isVerticalQuestionOption = true, isAutoCarry = true, isansTypeLeftToRight = false,
         isEasyOrHardQuestionGiven = false;
    int continuasWrongCount = 0, continuasRightCount = 0, TimeTableOpenCount = 0;
};
