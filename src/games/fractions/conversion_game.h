// The same number written in another way, by choices. Each round is a level harder than the one before.
#pragma once
#include "play/box_game.h"
#include "questions/forms/conversion.h"

class ConversionGame : public BoxGame {
public:
    std::string tutorialScreen() const override { return "SolvedSolution"; }

protected:
    virtual std::vector<Conversion> makeRound() const = 0;
    int generate() override;
    RoundRules rules() const override;
    std::string expression() const override { return asked().question() + "=" + emptyBox(asked().answer()); }
    std::vector<StepBox> wanted() const override { return answerBoxes(asked().answer()); }
    std::vector<std::string> wrongChoices(int count) const override;
    std::string stored(int question) const override { return ConversionForm::write(conversions.at(question)); }

    const Conversion& asked() const { return conversions.at(state().question); }

private:
    std::vector<Conversion> conversions;
};

// 8/12 is 2/3.
class ReduceGame : public ConversionGame {
public:
    void showSolved(Object& page) const override;

protected:
    std::vector<Conversion> makeRound() const override;
};

// 45/100 is 0.45, or the other way round.
class ConvertGame : public ConversionGame {
public:
    void showSolved(Object& page) const override;

protected:
    std::vector<Conversion> makeRound() const override;
};
