// Plain ways to practise: against the clock, with all sizes of numbers, with three numbers, and one table in its
// order, each line until it is right. They keep no records.
#pragma once
#include "play/column/written_game.h"

class PracticeGame : public WrittenGame {
public:
    void fields(Fields& f) override;
    void started() override;
    void newRound(bool fromResult) override;
    bool offersAnswerTypes() const override { return sign != "-" && !isTable(); }
    std::string tutorialScreen() const override { return isTable() || hasClock ? "" : WrittenGame::tutorialScreen(); }

protected:
    int generate() override;
    void ask(Why why) override;
    ColumnSettings settings() const override;
    NumberChoices likelySlips() const override;
    void updateButtons() override;
    RoundRules rules() const override;
    bool startsWithChoices() const override { return true; }

private:
    static bool isTable();
    std::string sign = "+";
    int numbers = 2, timePerQuestion = 0, askedRow = 0;
    bool hasClock = false;   // then the child has chosen how long, how many and how large
    bool isEasyMode = true;  // the result is asked, never another number
};
