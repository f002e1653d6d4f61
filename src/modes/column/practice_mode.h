// Three plain ways to practise: against the clock, with all sizes of numbers, with three numbers. They keep no records.
#pragma once
#include "play/column/board.h"
#include "play/round_mode.h"
#include "questions/records.h"

class PracticeMode : public RoundMode {
public:
    void fields(Fields& f) override;
    std::string answerLine(int question) const override;

protected:
    int generate() override;
    void setQuestionAndOpion(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    RoundRules rules() const override;
    bool startsWithChoices() const override { return true; }
    void show(Do what) override;

private:
    Ref<ColumnBoard> board;
    std::string OperatorType = "+";
    int startFrom = 1, endTo = 9, numbers = 2, timePerQuestion = 0;
    bool isEasyMode = true;  // the result is asked, never another number

    std::vector<EquationDetail> questions;
    ColumnEntry entry;
};
