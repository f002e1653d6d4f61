// Explains a question by its whole working, on one page. The game puts it there: Game::showSolved. The screen is
// "SolvedSolution" for all; only where a graph or a puzzle is to be seen it is one of its own.
#pragma once
#include "play/tutorial/tutorial.h"

class SolvedPage : public TutorialPopup {
public:
    void fields(Fields& f) override;

protected:
    std::vector<TutorialStep> build() override;

private:
    Ref<Object> page;
};

// What was asked is green: all between <right> and </right>, else what comes last. The rule that leads there is amber:
// <rule>2×2=4</rule>.
std::string withAnswer(std::string working);
void showWorking(Object& page, const std::string& lines);  // line by line, "3^2\n=3×3\n=9"
