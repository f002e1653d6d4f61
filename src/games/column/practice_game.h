// Three plain ways to practise: against the clock, with all sizes of numbers, with three numbers. They keep no records.
#pragma once
#include "play/column/written_game.h"

class PracticeGame : public WrittenGame {
public:
    void fields(Fields& f) override;
    bool offersAnswerTypes() const override { return OperatorType != "-"; }

protected:
    int generate() override;
    void ask(Why why) override;
    ColumnWays ways() const override;
    std::vector<std::string> wrongChoices() override;
    RoundRules rules() const override;
    bool startsWithChoices() const override { return true; }

private:
    std::string OperatorType = "+";
    int startFrom = 1, endTo = 9, numbers = 2, timePerQuestion = 0;
    bool isEasyMode = true;  // the result is asked, never another number
    int askedRow = 0;
};
