// What games with equations share.
#pragma once
#include "play/box_game.h"
#include "questions/records.h"

std::string inverseSign(const std::string& sign);  // what takes "+", "-", "*" or "/" back

class FindNumberGame : public BoxGame {
public:
    void drawAnswer(int question, Object& line) const override;
    const EquationQuestion& asked() const { return equations.at(state().question); }
    std::vector<EquationQuestion> equations;  // of this round

protected:
    int begin(std::vector<EquationQuestion> questions);
    std::vector<std::string> wrongChoices(int count) const override;
};
