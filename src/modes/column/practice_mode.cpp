/*
 * Draws a fixed number of questions from the values bound in fields and plays each on the column
 * board, by choices or by keypad. setQuestionAndOpion turns a question into entry, whose plan
 * supplies the expected answer; judge feeds key presses into that same entry until it is complete,
 * and show marks the cells.
 */
#include "modes/column/practice_mode.h"

#include "modes/column/column_round.h"
#include "platform/data/random.h"
#include "questions/answer_lines.h"
#include "questions/choices.h"
#include "questions/sums/sums.h"

namespace {
Registered<PracticeMode> registered;
constexpr int totalQuestions = 30;
}  // namespace

void PracticeMode::fields(Fields& f) {
    RoundMode::fields(f);
    f("board", board);
    f.may("OperatorType", OperatorType);
    f.may("startFrom", startFrom);
    f.may("endTo", endTo);
    f.may("numbers", numbers);
    f.may("timePerQuestion", timePerQuestion);
    f.may("isEasyMode", isEasyMode);
}

int PracticeMode::generate() {
    questions.clear();
    GeneratQuestions(questions, totalQuestions,
                     {.operatorType = OperatorType, .startFrom = startFrom, .endTo = endTo, .numbers = numbers});
    return static_cast<int>(questions.size());
}

RoundRules PracticeMode::rules() const {
    RoundRules rules;
    rules.choices = rules.keypad = {.retries = Retries::None, .records = 0};
    rules.secondsPerQuestion = timePerQuestion;
    return rules;
}

void PracticeMode::setQuestionAndOpion(Why why) {
    const EquationDetail& question = questions[static_cast<size_t>(round.question)];
    ColumnWays ways{.carries = Carries::None, .choices = round.choices};
    // Only typed answers can have another row asked for. With choices the result stays the
    // question, which keeps currentRunningAns in step with the options made from question.Ans.
    if (!isEasyMode && !round.choices) ways.ask = Ask::Row, ways.askedRow = chance().between(0, numbers);
    entry = ColumnEntry(columnSum(question), ways);
    currentRunningAns = entry.plan().answer;
    board->show(entry);
    // A replay keeps the options already dealt.
    if (round.choices && why != Why::Replay) options->deal(Generat4AnsOption(question.Ans, 4), currentRunningAns);
}

Verdict PracticeMode::judge(const AnswerEntry& pressed) {
    if (round.choices) {
        board->showChoice(pressed.value);
        return RoundMode::judge(pressed);
    }
    // The value 10 is the key that takes a digit back; any other press counts by its first
    // character, so it must not be empty.
    if (pressed.value == "10")
        entry.back();
    else
        entry.type(pressed.value[0]);
    board->show(entry);
    return !entry.isComplete() ? Verdict::Unfinished : entry.isRight() ? Verdict::Right : Verdict::Wrong;
}

void PracticeMode::show(Do what) {
    if (what == Do::Right || what == Do::Wrong)
        board->mark(round.choices ? board->resultCells() : entry.plan().order, what == Do::Right);
}

std::string PracticeMode::answerLine(int question) const {
    return ::answerLine(questions[static_cast<size_t>(question)]);
}
