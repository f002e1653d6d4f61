// 3 + 5 = 6 + □. A pair of scales leans to the heavier side until both weigh the same.
#pragma once
#include "games/equations/find_number_game.h"
#include "platform/show/text.h"
#include "questions/forms/balance.h"

Side wayToMissing(const Balance& question);  // 3 − 1, for 7 − 4 = □ + 1

// ask(), show() and writeRight() let the base class go first and weigh afterwards, so that the
// scales follow its new state.
class BalanceGame : public FindNumberGame {
public:
    void fields(Fields& f) override;
    void woken() override;
    std::string tutorialScreen() const override { return "BalanceTutorial"; }
    // Throws if state().question is outside equations, so generate() has to fill them first.
    const Balance& asked() const { return equations.at(state().question); }

protected:
    int generate() override;
    std::string expression() const override;
    std::vector<StepBox> wanted() const override;
    // For □ ÷ 3 the missing number has to be a multiple of 3, which wrongChoices() needs to know;
    // for 8 ÷ □ this is 0.
    int dividedBy() const override { return asked().open().sign == '/' && asked().isFirstOpen ? asked().partner() : 0; }
    std::vector<ColumnSum> workNow() const override;
    std::vector<std::string> workAbout() const override;
    RoundRules rules() const override;
    void ask(Why why) override;
    void show(Do what) override;
    void writeRight() override;
    std::string stored(int question) const override { return BalanceForm::write(equations.at(question)); }
    void describe(Answer& data) const override;

private:
    void weigh(int answer);  // 0: the box weighs nothing yet
    void screenChanged(std::string);
    Ref<Object> beam, equals;
    Ref<Text> left, right;
    std::vector<Balance> equations;  // of this round
};
