// Adding and subtracting fractions. With the keypad the child writes how: with a common denominator, on one line,
// worked out.
#pragma once
#include "play/steps/steps_game.h"
#include "questions/forms/fraction.h"

// Holds a round of fraction sums and answers what StepsGame asks about the current one, through
// asked(). Choices and keypad share the same sums and differ in the equation shown and the hint.
// The right answer is worked out from the sum when needed, not stored beside it.
class FractionSumGame : public StepsGame {
public:
    std::string tutorialScreen() const override { return "FractionSumTutorial"; }
    const FractionSum& asked() const { return sums.at(state().question); }

protected:
    int generate() override;
    std::string expression() const override;
    std::vector<StepBox> wanted() const override { return answerBoxes(asked().answer().text()); }
    std::vector<StepRow> working() const override;
    std::string withAnswer(const std::string& answer) const override { return asked().text() + "=" + answer; }
    std::vector<std::string> wrongChoices(int count) const override;
    std::string hintKind() const override;
    bool signsFill() const override;
    std::string stored(int question) const override { return FractionSumForm::write(sums.at(question)); }
    Verdict judge(const AnswerEntry& pressed) override;
    void describe(Answer& data) const override;

private:
    void takeOtherBottom(int factor);
    // An element can be replaced while it is being asked, so a reference from asked() then sees
    // the new sum.
    std::vector<FractionSum> sums;
};
