// 12 □ 5 □ 3 = 14: the child finds both signs, in any order.
#pragma once
#include "games/signs/box_choice_game.h"
#include "questions/algebra/signs.h"

class FindSignGame : public BoxChoiceGame {
public:
    std::string tutorialScreen() const override { return "SolvedSolution"; }
    void showSolved(Object& page) const override;
    void onBox(Object* pressed);  // this one first
    std::vector<MissingSigns> equations;

protected:
    int generate() override;
    RoundRules rules() const override;
    void ask(Why why) override;
    bool lastBlank() const override { return state().blank == 1; }

private:
    const MissingSigns& asked() const { return equations.at(state().question); }
    size_t place = 0;  // of the sign that is asked
    int level = 1;     // one more with each round
};
