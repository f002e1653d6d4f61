#include "games/fractions/percentage_game.h"

#include <algorithm>

#include "games/fractions/percentage_rows.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/answer_lines.h"
#include "questions/choices.h"
#include "questions/question_generator.h"
#include "shell/games.h"

namespace {
Registered<PercentageGame> registered;

std::string numberOf(PercentageModeType type) { return std::to_string(static_cast<int>(type) + 1); }
}  // namespace

int PercentageGame::generate() {
    int type = std::clamp(readInt(choiceOfButton("modeType"), 1), 1, 3);
    int level = nextLevel("FindPartMode");
    RoundQuestions::instance.clear();
    auto& questions = RoundQuestions::instance.stepped;
    questions = percentageRound(level, PercentageModeType(type - 1));
    return static_cast<int>(questions.size());
}

const SteppedQuestion& PercentageGame::asked() const { return RoundQuestions::instance.steppedAt(state().question); }

std::string PercentageGame::expression() const {
    return state().choices ? percentageEquation(asked(), emptyBox(asked().answerText), WrittenAs::TwoRows)
                           : percentageEquation(asked(), "n", WrittenAs::Row);
}

std::vector<StepRow> PercentageGame::working() const { return percentageRows(asked()); }

std::vector<std::string> PercentageGame::wrongChoices(int count) const {
    return wrongNumbers(readFloat(rightAnswer), count);
}

// What gives the number that is to be written next. Divisions by a long number are too much.
std::vector<ColumnSum> PercentageGame::workNow() const {
    const WorkStep& step = asked().steps[static_cast<size_t>(entry.row())];
    const auto numbers = split(step.part, "÷");
    const bool isTooMuch = numbers.size() > 1 && (numbers[0].size() > 4 || numbers[1].size() > 2);
    return isTooMuch || entry.now().text != step.result ? std::vector<ColumnSum>{} : columnWork(step.part);
}

std::string PercentageGame::hintKind() const { return state().choices ? "" : numberOf(asked().percentageModeType); }

// With the keypad a question is told to the report once, when it is over.
RoundRules PercentageGame::rules() const {
    RoundRules rules = StepsGame::rules();
    rules.keypad = {Retries::ManyIfOn, WhenRight | WhenLost | WhenGivenUp | WhenTimeUp};
    return rules;
}

void PercentageGame::keepAnswer(bool isRight) {
    auto& question = RoundQuestions::instance.steppedAt(state().question);
    question.givenText = given;
    question.answered(isRight, !isRight, false);
}

void PercentageGame::describe(Answer& data) const {
    StepsGame::describe(data);
    const SteppedQuestion& q = asked();
    data.Equation = q.perVal + "," + q.wholeVal + "," + q.partVal + ";" + numberOf(q.percentageModeType);
    if (given.empty() && q.isWrongAns) data.given = q.givenText;  // given up after a slip
    data.tries = state().choices ? 0 : state().tries;
}

std::string PercentageGame::answerLine(int question) const {
    const SteppedQuestion& q = RoundQuestions::instance.steppedAt(question);
    return percentageEquation(q, answered(q, q.givenText, q.answerText), WrittenAs::Text);
}
