// The same number written in another way, by choices. Each round is a level harder than the one before.
#pragma once
#include "play/box_game.h"
#include "questions/forms/forms.h"

class ConversionGame : public BoxGame {
public:
    bool offersAnswerTypes() const override { return false; }
    std::string tutorialScreen() const override { return "SolvedSolution"; }

protected:
    virtual std::vector<FractionQuestion> makeRound() const = 0;
    int generate() override;
    bool startsWithChoices() const override { return true; }
    std::string expression() const override { return asked().firstText + "=" + emptyBox(asked().answerText); }
    std::vector<StepBox> wanted() const override;
    std::string stored(int question) const override { return ConversionForm::write(fractions.at(question)); }

    const FractionQuestion& asked() const { return fractions.at(state().question); }

private:
    std::vector<FractionQuestion> fractions;
};

// 8/12 is 2/3.
class ReduceGame : public ConversionGame {
public:
    void showSolved(Object& page) const override;

protected:
    std::vector<FractionQuestion> makeRound() const override;
    std::vector<std::string> wrongChoices(int count) const override;
};

// 45/100 is 0.45, or the other way round.
class ConvertGame : public ConversionGame {
public:
    void showSolved(Object& page) const override;

protected:
    std::vector<FractionQuestion> makeRound() const override;
    std::vector<std::string> wrongChoices(int count) const override;
};
