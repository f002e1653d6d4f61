/*
 * Sets up two games, one that solves equations and one that simplifies expressions. Each gives
 * SolvingGame its kind, its round, its tutorial and a pair of functions to write and read
 * questions.
 */
#include "games/solving/rounds.h"
#include "games/solving/solving_game.h"
#include "questions/algebra/choices.h"
#include "questions/forms/worked.h"

namespace {
class EquationGame : public SolvingGame {  // 3(x + 1) = 12
public:
    EquationGame()
        : SolvingGame({Solving::Equation, equationRound, "EquationTutorial", EquationForm::write, EquationForm::read}) {
    }
};
Registered<EquationGame> equations;

class SimplifyGame : public SolvingGame {  // 2x + 3y − x
public:
    SimplifyGame()
        : SolvingGame({Solving::Simplify, simplifyRound, "SimplifyTutorial", SimplifyForm::write, SimplifyForm::read}) {
    }

protected:
    // Made from the right expression, so rightAnswer must be set before.
    std::vector<std::string> wrongAnswers() const override { return wrongExpressions(rightAnswer, choicesWanted()); }
};
Registered<SimplifyGame> simplified;
}  // namespace
