// Find x, the game "AlgebraGamePlayMode": x + 5 = 12. With the keypad the child writes how: x = 12 − 5, x = 7.
#pragma once
#include "modes/equations/equation_mode.h"
#include "platform/show/text.h"

class AlgebraGamePlayModeScript : public EquationMode {
public:
    void fields(Fields& f) override;
    void onSignTypeClick(Object* pressed);  // signs by themselves or not
    std::string answerLine(int question) const override;
    std::string tutorialScreen() const override { return "LearnTutorialAlgebraPopup"; }

protected:
    int generate() override;
    std::string expression() const override;
    std::vector<StepBox> boxes() const override;
    std::vector<ColumnSum> workNow() const override;
    std::string hintKind() const override;
    void setQuestionAndOpion(Why why) override;
    void show(Do what) override;
    void describe(SumwiseData& data) const override;

private:
    void showSignButton();
    void helpWithSigns();
    Ref<Object> signs;
    Ref<Text> title;
};
