/*
 * Plays rounds of percentage questions of three types, with choices or with rows of steps to fill
 * in. The type and level pick the questions, which go into a shared list; the current one is
 * looked up there by index for drawing, checking and reporting. Each question brings its
 * calculation steps, and these also supply the column sums offered along the way.
 */
#include "modes/fractions/percentage_mode.h"

#include <algorithm>

#include "modes/fractions/percentage_rows.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/answer_lines.h"
#include "questions/choices.h"
#include "questions/question_generator.h"
#include "shell/game_controller.h"

namespace {
Registered<PercentageGamePlayMode> registered;

// Undoes the shift made in generate, where the button's 1 to 3 become 0 to 2.
std::string numberOf(PercentageModeType type) { return std::to_string(static_cast<int>(type) + 1); }
}  // namespace

int PercentageGamePlayMode::generate() {
    // A missing choice is read as 1, and numbers outside 1 to 3 are pulled to the nearer end.
    int type = std::clamp(readInt(choiceOfButton("modeType"), 1), 1, 3);
    int level = nextLevel("FindPartMode");
    QuestionGenerator::instance.clearAllQuestionList();
    auto& questions = QuestionGenerator::instance.lstOfEquationBODMA;
    questions = percentageRound(level, PercentageModeType(type - 1));
    return static_cast<int>(questions.size());
}

const EquationBODMASDetail& PercentageGamePlayMode::asked() const {
    return QuestionGenerator::instance.getCurrentBODMASQuestionDetail(state().question);
}

std::string PercentageGamePlayMode::expression() const {
    // With choices the box stands in the equation itself; with the keypad "n" holds the place, as
    // the boxes are in the rows below.
    return state().choices ? percentageEquation(asked(), emptyBox(asked().AnsStr), WrittenAs::TwoRows)
                           : percentageEquation(asked(), "n", WrittenAs::Row);
}

std::vector<StepRow> PercentageGamePlayMode::working() const { return percentageRows(asked()); }

std::vector<std::string> PercentageGamePlayMode::wrongChoices(int count) const {
    return Generat4AnsOption(readFloat(currentRunningAns), count);
}

// What gives the number that is to be written next. Divisions by a long number are too much.
std::vector<ColumnSum> PercentageGamePlayMode::workNow() const {
    // The row being filled is used as the index of the step, so the rows and lstSteps have to run
    // in parallel.
    const clsCalculationSteps& step = asked().lstSteps[static_cast<size_t>(entry.row())];
    const auto numbers = split(step.stepExpandEqu, "÷");
    // 1200÷25 is still offered, while 12000÷25 has too long a first number and 1200÷125 too long a
    // second.
    const bool isTooMuch = numbers.size() > 1 && (numbers[0].size() > 4 || numbers[1].size() > 2);
    // Boxes that ask for something other than the result of the step get no sum.
    return isTooMuch || entry.now().text != step.stepAns ? std::vector<ColumnSum>{} : columnWork(step.stepExpandEqu);
}

std::string PercentageGamePlayMode::hintKind() const {
    return state().choices ? "" : numberOf(asked().percentageModeType);
}

// With the keypad a question is told to the report once, when it is over.
RoundRules PercentageGamePlayMode::rules() const {
    RoundRules rules = StepsMode::rules();
    rules.keypad = {Retries::ManyIfOn, WhenRight | WhenLost | WhenGivenUp | WhenTimeUp};
    return rules;
}

void PercentageGamePlayMode::keepAnswer(bool isRight) {
    auto& question = QuestionGenerator::instance.getCurrentBODMASQuestionDetail(state().question);
    question.enterAnsStr = given;
    question.answered(isRight, !isRight, false);
}

void PercentageGamePlayMode::describe(SumwiseData& data) const {
    StepsMode::describe(data);
    const EquationBODMASDetail& q = asked();
    // For 25, 80 and 20 in a question of the first type this reads 25,80,20;1.
    data.Equation = q.perVal + "," + q.wholeVal + "," + q.partVal + ";" + numberOf(q.percentageModeType);
    if (given.empty() && q.isWrongAns) data.CurrentWrongAnswer = q.enterAnsStr;  // given up after a slip
    data.RetryCount = state().choices ? 0 : state().tries;
}

std::string PercentageGamePlayMode::answerLine(int question) const {
    const EquationBODMASDetail& q = QuestionGenerator::instance.getCurrentBODMASQuestionDetail(question);
    return percentageEquation(q, answered(q, q.enterAnsStr, q.AnsStr), WrittenAs::Text);
}
