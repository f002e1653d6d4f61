// Sums, differences and products with numbers below zero: (−3) + 5 = □.
#pragma once
#include "games/signs/box_choice_game.h"
#include "questions/sums/sum.h"

class NegativeGame : public BoxChoiceGame {
public:
    std::string tutorialScreen() const override;  // only products need one
    void showSolved(Object& page) const override;
    std::vector<Sum> sums;  // of this round

protected:
    int generate() override;
    RoundRules rules() const override;
    void ask(Why why) override;
    std::string stored(int question) const override;
    void describe(Answer& data) const override;

private:
    const Sum& asked() const { return sums.at(state().question); }
};
