// Powers: 3⁴, 2³ × 2¹, 8³ ÷ 2³, and powers of decimals and of numbers below zero.
// With the keypad the child writes how: 3⁴ = 3 × 3 × 3 × 3 = 81.
#pragma once
#include "games/equations/find_number_game.h"
#include "questions/forms/power.h"

class PowersGame : public FindNumberGame {
public:
    std::string tutorialScreen() const override;
    void showSolved(Object& page) const override;
    const PowerQuestion& asked() const { return equations.at(state().question); }

protected:
    int generate() override;
    RoundRules rules() const override;
    std::string expression() const override;
    std::vector<StepBox> wanted() const override;
    std::vector<std::string> wrongChoices(int count) const override;
    std::string hintKind() const override;
    std::string stored(int question) const override { return PowerForm::write(equations.at(question)); }

private:
    bool showsWay() const;     // not only the answer is written
    PowerQuestions equations;  // of this round
};
