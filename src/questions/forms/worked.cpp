// Expressions that are worked out row by row: what isn't kept of them is found again.
#include "questions/forms/worked.h"
#include "engines/algebra/equation_maker.h"
#include "engines/expressions/evaluator.h"
#include "engines/expressions/solution_steps.h"
#include "platform/data/characters.h"
#include "platform/data/contains.h"
#include "platform/data/number.h"
#include "questions/forms/find_x.h"
#include "questions/forms/parts.h"

using namespace forms;

namespace {
std::string withAnswer(const WorkedQuestion& question, const char* separator) {
    return question.equation + separator + question.answer;
}
}  // namespace

std::string MixedForm::write(const WorkedQuestion& question) { return withAnswer(question, "="); }
std::string SimplifyForm::write(const WorkedQuestion& question) { return withAnswer(question, "="); }
std::string EquationForm::write(const WorkedQuestion& question) { return withAnswer(question, ";"); }

std::optional<WorkedQuestion> MixedForm::read(const Answer& answer) {
    // The spaces go first, since the last row of the steps is compared with the answer as text.
    Texts both = parts(replaced(answer.equation, " ", ""), "=", 2);
    // The expression is computed again and must give the kept number; this also refuses answers
    // that are not whole.
    if (both.empty() || !wholeNumber(both[1]) || wholeValue(both[0]) != wholeNumber(both[1])) return {};
    const auto steps = stepsOf(both[0]);
    if (steps.empty() || steps.back().after != both[1]) return {};  // there is no way from one to the other
    return WorkedQuestion{both[0], both[1], steps};
}

std::optional<WorkedQuestion> SimplifyForm::read(const Answer& answer) {
    Texts both = parts(answer.equation, "=", 2);
    // "2(4x+3)=30;3" has one "=" too, but the semicolon behind it shows that it is an equation.
    const bool isEquation = !both.empty() && has(both[1], ";");
    // Only the expression is handed on; the question with its answer comes from the maker.
    return both.empty() || isEquation ? std::nullopt : ExpressionMaker().draw(both[0]);
}

std::optional<WorkedQuestion> EquationForm::read(const Answer& answer) {
    Texts both = parts(answer.equation, ";", 2);
    // The part before the semicolon is the whole equation, "2(4x+3)=30"; the kept solution is not
    // handed on.
    return both.empty() ? std::nullopt : EquationMaker().draw(false, both[0]);
}

ShownAnswer EquationForm::shown(const Answer& answer) {
    ShownAnswer shown = FindXForm::shown(answer);
    // Done last, on the finished row, so that FindXForm gets the text as it was kept. The right
    // answer is left alone.
    shown.question = replaced(shown.question, "÷", "/");
    return shown;
}
