// Find x, the game "AlgebraGamePlayMode": x + 5 = 12. With the keypad the child writes how: x = 12 − 5, x = 7.
#pragma once
#include <map>

#include "games/equations/find_number_game.h"
#include "platform/show/text.h"
#include "questions/forms/forms.h"

class FindXGame : public FindNumberGame {
public:
    void fields(Fields& f) override;
    std::string answerLine(int question) const override;
    std::string tutorialScreen() const override { return "FindXTutorial"; }

protected:
    int generate() override;
    std::string expression() const override;
    std::vector<StepBox> wanted() const override;
    std::vector<ColumnSum> workNow() const override;
    std::string hintKind() const override;
    void keepAnswer(bool isRight) override;
    std::string stored(int question) const override { return FindXForm::write(equations.at(question)); }

private:
    Ref<Text> title;
    std::map<int, std::string> ways;  // to x, as the child has written them
};
