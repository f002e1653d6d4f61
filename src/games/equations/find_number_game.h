// What games with equations share: their questions, and how an answer is kept with them.
#pragma once
#include "play/box_game.h"
#include "questions/records.h"

std::string inverseSign(const std::string& sign);  // what takes "+", "-", "*" or "/" back

class FindNumberGame : public BoxGame {
public:
    void drawAnswer(int question, Object& line) const override;
    EquationQuestion& asked() const;

protected:
    int begin(std::vector<EquationQuestion> questions);
    std::vector<std::string> wrongChoices(int count) const override;
    void keepAnswer(bool isRight) override;
};
