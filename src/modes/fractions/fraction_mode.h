// Fractions, the game "FractionGamePlayMode": how much of the pie is there, which pie shows 3/4, which of two fractions
// is more, and which number is missing. Against the clock there are sums too.
#pragma once
#include "modes/fractions/fraction_pie.h"
#include "play/expression_row.h"
#include "play/nib.h"
#include "play/round_mode.h"
#include "play/steps/entry.h"
#include "questions/records.h"

struct FractionKind;

class FractionGamePlayModeScript : public RoundMode {
public:
    void fields(Fields& f) override;
    void woken() override;
    bool offersAnswerTypes() const override;
    bool hasReplay() const override;
    std::string answerLine(int question) const override;
    void drawAnswer(int question, Object& line) const override;
    const StepEntry& work() const { return entry; }

protected:
    int generate() override;
    bool startsWithChoices() const override { return !offersAnswerTypes() || RoundMode::startsWithChoices(); }
    RoundRules rules() const override;
    void setQuestionAndOpion(Why why) override;
    Verdict judge(const AnswerEntry& pressed) override;
    bool lastBlank() const override { return state().blank + 1 >= static_cast<int>(answers().size()); }
    void show(Do what) override;
    void describe(SumwiseData& data) const override;

private:
    EquationFractionDetail& asked() const;
    std::vector<std::string> answers() const;  // one for each blank
    std::vector<Ref<Object>> boxes() const;    // of the blank that is asked now
    void layOut();
    void dealOptions();
    void showWork(bool isOpen);
    void shareRoom();
    void resized(Vec) { shareRoom(); }

    const FractionKind* kind = nullptr;
    int timePerQuestion = 0;
    Ref<Object> panel, sign;
    Ref<ExpressionRow> row, left, right;
    Ref<FractionPie> pie, leftPie, rightPie;
    Ref<Nib> nib;
    StepEntry entry;
    std::string given, givenBefore;    // in this blank and in the one before
    std::vector<std::string> entered;  // for the list of answers: what was wrong stays there
};
