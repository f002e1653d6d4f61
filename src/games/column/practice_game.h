// Plain ways to practise: against the clock, with all sizes of numbers, and with three numbers. They keep no records.
#pragma once
#include "play/column/written_game.h"

class PracticeGame : public WrittenGame {
public:
    void fields(Fields& f) override;
    void started() override;
    std::string tutorialScreen() const override { return hasClock ? "" : WrittenGame::tutorialScreen(); }

protected:
    int generate() override;
    void ask(Why why) override;
    ColumnSettings settings() const override;
    void updateButtons() override;
    RoundRules rules() const override;

private:
    char sign = '+';
    int numbers = 2, timePerQuestion = 0, askedRow = 0;
    bool hasClock = false;   // then the child has chosen how long, how many and how large
    bool isEasyMode = true;  // the result is asked, never another number
};
