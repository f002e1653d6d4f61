// Fractions: how much of the pie is there, which pie shows 3/4, which of two fractions is more, and which number is
// missing? Against the clock there are sums too.
#pragma once
#include "boards/fraction_pie.h"
#include "platform/data/characters.h"
#include "play/box_game.h"
#include "questions/forms/fraction.h"

enum class FractionTask { ReadPie, FindPie, Add, Subtract, Compare, FindMissing, Clock };  // the clock asks one of them

class FractionGame : public BoxGame {
public:
    void fields(Fields& f) override;
    std::string tutorialScreen() const override;  // for missing numbers
    void showSolved(Object& page) const override;

protected:
    int generate() override;
    RoundRules rules() const override;
    void layOut() override;
    std::vector<StepBox> wanted() const override;
    std::vector<Ref<Object>> boxes() const override;  // of the blank that is asked now
    std::vector<std::string> wrongChoices(int count) const override;
    void dealOptions() override;
    void shareRoom() override;
    void ask(Why why) override;
    void showWork(bool isOpen) override;
    bool lastBlank() const override { return state().blank + 1 >= static_cast<int>(answers().size()); }
    std::string entered() const override { return joined(withGiven(), "_"); }
    void show(Do what) override;
    void writeRight() override;
    std::string stored(int question) const override { return FractionForm::write(fractions.at(question)); }
    void describe(Answer& data) const override;

private:
    std::vector<FractionQuestion> draw() const;
    std::vector<std::string> withGiven() const;
    const FractionQuestion& asked() const { return fractions.at(state().question); }
    std::vector<std::string> answers() const;  // one for each blank
    void lay(const PartOfPie& question);
    void lay(const FractionSum& question);
    void lay(const FractionPair& question);
    void lay(const EqualFractions& question);

    FractionTask task = FractionTask::FindPie;
    Ref<Object> panel, sign;
    Ref<ExpressionRow> left, right;
    Ref<FractionPie> pie, leftPie, rightPie;
    std::vector<FractionQuestion> fractions;
    std::vector<std::string> kept;  // for lists and reports: what was wrong stays there
};
