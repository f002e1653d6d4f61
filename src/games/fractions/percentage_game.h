// Percentages: what is 30% of 50, how many percent are 15 of 50, and 30% of what are 15? With the keypad the child
// works it out in rows.
#pragma once
#include "play/steps/steps_game.h"
#include "questions/forms/percentage.h"

class PercentageGame : public StepsGame {
public:
    std::string tutorialScreen() const override { return "PercentageTutorial"; }
    const PercentageQuestion& asked() const { return percentages.at(state().question); }

protected:
    int generate() override;
    std::string expression() const override;
    std::vector<StepBox> wanted() const override { return {{asked().answer}}; }
    std::vector<StepRow> working() const override;
    std::string withAnswer(const std::string& answer) const override;
    std::vector<std::string> wrongChoices(int count) const override;
    std::vector<ColumnSum> workNow() const override;
    std::string hintKind() const override;
    RoundRules rules() const override;
    std::string stored(int question) const override { return PercentageForm::write(percentages.at(question)); }
    void describe(Answer& data) const override;

private:
    std::vector<PercentageQuestion> percentages;
};
