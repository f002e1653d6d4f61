// Find x: x + 5 = 12. With the keypad the child writes how: x = 12 − 5, x = 7.
#pragma once
#include "games/equations/find_number_game.h"
#include "questions/forms/find_x.h"

std::string expressionOf(const FindX& question);  // "5x=20"

class FindXGame : public FindNumberGame {
public:
    std::string tutorialScreen() const override { return "FindXTutorial"; }
    const FindX& asked() const { return equations.at(state().question); }
    bool isTurned() const;  // the child has written x = 5 + 18 for 18 + 5

protected:
    int generate() override;
    std::string expression() const override;
    std::vector<StepBox> wanted() const override;
    std::vector<ColumnSum> workNow() const override;
    std::string hintKind() const override;
    int dividedBy() const override { return asked().sign == '/' ? asked().other : 0; }
    std::string stored(int question) const override { return FindXForm::write(equations.at(question)); }

private:
    std::vector<FindX> equations;  // of this round
};
