/*
 * Runs a round in which the hidden products of a multiplication chart are found by choosing among
 * several answers. generate() picks the chart, fills the question list and hides those cells on
 * the board; each question then marks its cell and deals its answers. An answer comes through
 * show() to answered(), which records it, uncovers the cell if it is right and names the next gap.
 * While a question is open, a press on the board can turn to another gap. The list in
 * QuestionGenerator is shared by all these steps, and a gap's place in it is the number of its
 * question.
 */
#include "modes/chart/chart_mode.h"

#include <algorithm>

#include "platform/data/number.h"
#include "platform/show/text.h"
#include "questions/answer_lines.h"
#include "questions/choices.h"
#include "questions/question_generator.h"
#include "shell/audio.h"
#include "shell/game_controller.h"
#include "shell/gate.h"
#include "store/children.h"

namespace {
Registered<MultiplicationChartGamePlayMode> registered;
constexpr const char* settings = "ChartMode";
constexpr float soon = 2, later = 7, again = 9;  // when the equations draw a look

EquationDetail& gap(int number) { return QuestionGenerator::instance.getCurrentQuestionDetail(number); }
int rowOf(const EquationDetail& gap) { return static_cast<int>(gap.FirstNumber); }
int columnOf(const EquationDetail& gap) { return static_cast<int>(gap.SecondNumber); }

MultiplicationChart chosenChart() {
    std::string stored =
        MultiUserController::GetModeTypeOrQuestionDigits(GameUIController::button().topic, settings, "modeType");
    // Only the first character of the setting is read, and the clamp keeps the result within the
    // known charts.
    int number = readInt(chosen(stored, GameUIController::objGradeModeDetails().MultiSelectValue).substr(0, 1));
    return MultiplicationChart(std::clamp<int>(number, Chart_5x5, Chart_12x12));
}
// Each chart has its own count of levels, stored under its name without the first six characters.
std::string levelKey(MultiplicationChart chart) { return "LevelCount_" + std::string(chartName(chart)).substr(6); }
}  // namespace

void MultiplicationChartGamePlayMode::fields(Fields& f) {
    RoundMode::fields(f);
    f("board", board);
    f("equations", equations);
    f("sparks", sparks);
    f("onBlock", &MultiplicationChartGamePlayMode::onBlock);
}

int MultiplicationChartGamePlayMode::generate() {
    // Has to come first, since the key of the level is made from the chart.
    chart = chosenChart();
    level = readInt(
        MultiUserController::GetModeTypeOrQuestionDigits(GameUIController::button().topic, settings, levelKey(chart)));
    // The new round isn't counted until countLevel() sees its first answer.
    isCounted = false;
    QuestionGenerator::instance.clearAllQuestionList();
    auto& gaps = QuestionGenerator::instance.lstEquations;
    GetGenerateQuestionListForChartMode(gaps, chart, level);
    board->build(sizeOf(chart));
    // The cells can be hidden only once the board has been built in the size of this chart.
    for (const EquationDetail& each : gaps) board->hide(rowOf(each), columnOf(each));
    return static_cast<int>(gaps.size());
}

RoundRules MultiplicationChartGamePlayMode::rules() const {
    RoundRules rules;
    rules.choices = {.retries = Retries::UntilRight, .records = WhenRight};
    rules.wrongSticks = true;
    rules.times.chosenLeaves = 500;
    rules.times.chosenNext = 900;
    return rules;
}

void MultiplicationChartGamePlayMode::setQuestionAndOpion(Why why) {
    if (why == Why::Retry) return;  // the same answers stay
    const EquationDetail& asked = gap(state().question);
    currentRunningAns = general(asked.Ans);
    board->ask(rowOf(asked), columnOf(asked));
    // The question mark holds the place of the product until answered() shows the equations again
    // with the answer.
    showEquations("?");
    // A stored number outside 4 to 6 is brought to the nearer end, so 0 gives four answers.
    int count = std::clamp(MultiUserController::GetCurrentChildValueInt("optionForAnsSelection"), 4, 6);
    options->deal(Generat4AnsOption(asked.Ans, count), currentRunningAns);
    // The look for the previous gap may still be waiting, and pulse() keeps itself going. Without
    // the cancel, several would run side by side.
    cancel(&MultiplicationChartGamePlayMode::pulse);
    after(isNewChart(chart) ? soon : later, &MultiplicationChartGamePlayMode::pulse);
}

void MultiplicationChartGamePlayMode::showEquations(const std::string& product) {
    const EquationDetail& asked = gap(state().question);
    std::string a = general(asked.FirstNumber), b = general(asked.SecondNumber);
    std::string sign = " " + std::string(GameUIController::MultiplicationSign) + " ";
    equations->find("Equation_1/Txt")->get<Text>()->set(a + sign + b + " = " + product);
    equations->find("Equation_2/Txt")->get<Text>()->set(b + sign + a + " = " + product);
}

// Plans its own next run, so it repeats every 9 seconds until a new question or the result cancels
// it.
void MultiplicationChartGamePlayMode::pulse() {
    for (Object* each : equations->children()) {
        scaleTo(each, 1.05f, 0.5f).swings(4);
        colourTo(each->get<Image>(), {0xFF, 0xE0, 0x8A}, 0.5f).swings(4);
    }
    after(again, &MultiplicationChartGamePlayMode::pulse);
}

void MultiplicationChartGamePlayMode::onBlock(Object* pressed) {
    // After an answer the round is no longer open, and a press mustn't turn away from the gap that
    // is being dealt with.
    if (!InputController::canInput() || state().state != Round::Open) return;
    AudioManager::PlayButtonClickSound();
    const auto& gaps = QuestionGenerator::instance.lstEquations;
    auto isPressed = [&](const EquationDetail& each) { return board->at(rowOf(each), columnOf(each)) == pressed; };
    // The distance from the start of the list is the question's number, which the round needs for
    // turning to it.
    auto wanted = static_cast<int>(std::find_if(gaps.begin(), gaps.end(), isPressed) - gaps.begin());
    if (wanted == state().question) return;
    round.turnTo(wanted);
    look();
}

// On to the next one without a slip. From the end it begins anew with all that are left.
int MultiplicationChartGamePlayMode::nextGap() const {
    const auto& asked = state().asked;
    // Looks only behind the current gap and passes over those with a slip. At gap 2 of 0 to 4,
    // with 3 done and 4 untouched, the next is 4.
    for (size_t i = static_cast<size_t>(state().question) + 1; i < asked.size(); ++i)
        if (!asked[i].done && asked[i].slips == 0) return static_cast<int>(i);
    // This search starts at the front and ignores slips, so gaps passed over before get their
    // turn. If all are done, it gives the number of gaps, one past the last.
    return static_cast<int>(std::ranges::find(asked, false, &Round::Asked::done) - asked.begin());
}

void MultiplicationChartGamePlayMode::show(Do what) {
    if (what == Do::Right || what == Do::Wrong) answered(what == Do::Right);
    if (what != Do::Result) return;
    cancel(&MultiplicationChartGamePlayMode::pulse);
    // One gap with a wrong answer in the round is enough to keep the chart from being remembered
    // as all correct.
    if (state().count(Round::Asked::Wrong) == 0) rememberAllCorrect(chart);
}

void MultiplicationChartGamePlayMode::answered(bool right) {
    EquationDetail& asked = gap(state().question);
    asked.enterAns = readFloat(options->valueOf(lastPressed));
    ++asked.CompleteCount;
    asked.stepAnswered(right, !right, false);
    // Comes before the mistake is written below, so that the mistake carries the level already
    // raised for this round.
    countLevel();
    if (right) {
        board->solve(rowOf(asked), columnOf(asked));
        sparks->burst(sparks->object->fromWorld(board->at(rowOf(asked), columnOf(asked))->worldPosition()));
        showEquations(currentRunningAns);
        round.goOnWith(nextGap());
        return;
    }
    std::string equation = general(asked.FirstNumber) + "*" + general(asked.SecondNumber);
    // The same mistake several times in a row is written once. After a slip at another gap it is
    // written again: 3*4, 3*4, 5*6, 3*4 makes three entries.
    if (equation != std::exchange(lastMistake, equation))
        OnWriteDifficultiesData(asked, chart, level, static_cast<int>(state().asked.size()));
}

// A round counts from its first answer on.
void MultiplicationChartGamePlayMode::countLevel() {
    // The exchange lets only the first answer through, right or wrong; generate() resets it. A
    // round left without an answer thus doesn't raise the level.
    if (std::exchange(isCounted, true)) return;
    beginChart(chart);
    // Raises the member and stores the same value: level 4 becomes 5 in both, and generate() reads
    // it for the next round.
    MultiUserController::SetGameplayDetailsFromSubOperatorSetting(GameUIController::button().topic, settings,
                                                                  levelKey(chart), std::to_string(++level));
}

void MultiplicationChartGamePlayMode::describe(SumwiseData& data) const {
    const EquationDetail& asked = gap(state().question);
    data.Equation = general(asked.FirstNumber) + "*" + general(asked.SecondNumber) + "=" + currentRunningAns;
    data.CurrentWrongAnswer = currentRunningAns;
    data.BackspaceCount = 0;
}

Outcome MultiplicationChartGamePlayMode::outcome() const {
    Outcome outcome = RoundMode::outcome();
    outcome.rows = Outcome::RightRetried;
    return outcome;
}

std::string MultiplicationChartGamePlayMode::answerLine(int question) const {
    // Works on a copy, so the gap in the list keeps its mark of a wrong answer while the line is
    // written as solved.
    EquationDetail solved = gap(question);
    solved.isWrongAns = false;
    return ::answerLine(solved);
}

int MultiplicationChartGamePlayMode::retries(int question) const {
    // A gap with slips counts one more than its slips, so 1 becomes 2 and 2 becomes 3, while 0
    // stays 0.
    int slips = RoundMode::retries(question);
    return slips > 0 ? slips + 1 : 0;
}
