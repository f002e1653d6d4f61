// Square and cube roots: √49 = □.
#pragma once
#include "play/box_game.h"
#include "questions/forms/root.h"

// One round of roots; the texts and boxes are made anew from asked() each time, so nothing but the
// list has to be kept.
class RootGame : public BoxGame {
public:
    std::string tutorialScreen() const override;
    void showSolved(Object& page) const override;

protected:
    int generate() override;
    RoundRules rules() const override;
    std::string expression() const override;
    std::vector<StepBox> wanted() const override;
    std::vector<std::string> wrongChoices(int count) const override;
    std::string hintKind() const override;
    void ask(Why why) override;
    // Must write what RootForm::read understands, as generate() reads questions with it.
    std::string stored(int question) const override { return RootForm::write(roots.at(question)); }
    void describe(Answer& data) const override;

private:
    std::vector<Root> draw() const;
    const Root& asked() const { return roots.at(state().question); }
    std::string question() const;  // "√49"
    // Empty before the first round; afterwards draw() needs the old list.
    std::vector<Root> roots;
};
