// Expressions that are worked out row by row: what isn't kept of them is found again.
#include "engines/algebra/equation_maker.h"
#include "engines/expressions/evaluator.h"
#include "engines/expressions/solution_steps.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/parts.h"
#include "questions/worked_rounds.h"

using namespace forms;

namespace {
std::string withAnswer(const SteppedQuestion& question, const char* separator) {
    return question.firstText + separator + question.answerText;
}

std::optional<SteppedQuestion> record(const std::optional<WorkedQuestion>& question) {
    return question ? std::optional(recordOf(*question)) : std::nullopt;
}
}  // namespace

std::string MixedForm::write(const SteppedQuestion& question) { return withAnswer(question, "="); }
std::string SimplifyForm::write(const SteppedQuestion& question) { return withAnswer(question, "="); }
std::string EquationForm::write(const SteppedQuestion& question) { return withAnswer(question, ";"); }

std::optional<SteppedQuestion> MixedForm::read(const Answer& answer) {
    Texts both = parts(answer.equation, "=", 2);
    if (both.empty() || !wholeNumber(both[1]) || wholeValue(both[0]) != wholeNumber(both[1])) return {};
    return recordOf(WorkedQuestion{both[0], both[1], stepsOf(both[0])});
}

std::optional<SteppedQuestion> SimplifyForm::read(const Answer& answer) {
    Texts both = parts(answer.equation, "=", 2);
    return both.empty() ? std::nullopt : record(ExpressionMaker().draw(both[0]));
}

std::optional<SteppedQuestion> EquationForm::read(const Answer& answer) {
    Texts both = parts(answer.equation, ";", 2);
    return both.empty() ? std::nullopt : record(EquationMaker().draw(false, both[0]));
}

ShownAnswer EquationForm::shown(const Answer& answer) {
    ShownAnswer shown = FindXForm::shown(answer);
    shown.question = replaced(shown.question, "÷", "/");
    return shown;
}
