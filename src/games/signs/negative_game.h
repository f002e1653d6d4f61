// The game "NegativeGamePlayMode": (−3) + 5 = □. Sums, differences and products with numbers below zero.
#pragma once
#include "games/signs/box_choice_game.h"
#include "questions/records.h"

class NegativeGame : public BoxChoiceGame {
public:
    std::string answerLine(int question) const override;
    std::string tutorialScreen() const override;  // only products need one
    void showSolved(Object& page) const override;

protected:
    int generate() override;
    RoundRules rules() const override;
    void ask(Why why) override;
    void show(Do what) override;
    void describe(Answer& data) const override;

private:
    SumQuestion& asked() const;
    std::vector<std::string> wrongAnswers() const;
};
