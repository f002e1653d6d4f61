// Square and cube roots, the game "SquareRootGamePlayMode": √49 = □.
#pragma once
#include "play/box_game.h"
#include "questions/records.h"

class RootGame : public BoxGame {
public:
    bool offersAnswerTypes() const override { return false; }
    std::string answerLine(int question) const override;
    std::string tutorialScreen() const override;
    void showSolved(Object& page) const override;

protected:
    int generate() override;
    bool startsWithChoices() const override { return true; }
    RoundRules rules() const override;
    std::string expression() const override;
    std::vector<StepBox> wanted() const override;
    std::vector<std::string> wrongChoices(int count) const override;
    std::string hintKind() const override;
    void keepAnswer(bool isRight) override;
    void ask(Why why) override;
    void describe(Answer& data) const override;

private:
    SumQuestion& asked() const;
    std::string question(const SumQuestion& asked) const;  // "√49"
    bool isCubeRoot = false;
};
