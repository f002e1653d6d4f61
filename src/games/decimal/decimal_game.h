// Sums of decimal numbers in columns: additions, subtractions, multiplications, and any of them against the clock.
#pragma once
#include "play/column/written_game.h"

class DecimalGame : public WrittenGame {
protected:
    int generate() override;
    void ask(Why why) override;
    ColumnSum sum() const override { return sumOf(asked()); }
    std::string stored(int question) const override;
    bool adapts(bool harder) const override;
    void updateButtons() override;
    RoundRules rules() const override;
    std::string tutorialScreen() const override { return isChallenge() ? "" : WrittenGame::tutorialScreen(); }
    void describe(Answer& data) const override;

private:
    std::vector<Sum> draw(const std::string& sizes, int count) const;
    ColumnSum sumOf(const Sum& question) const;
    char sign = '+';
    int places = 1;  // digits behind the point, in + and -
};
