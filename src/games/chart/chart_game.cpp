/*
 * Plays a round on a times table with gaps. generate draws the gaps and hides them on the board,
 * ask shows one with its equations and answers, and show hands each answer to answered, which
 * solves the cell or notes the slip. The number of a question is its index in `gaps`, so both must
 * keep the same order. onBlock and nextGap only change which number comes next, and pulse repeats
 * by itself until it is cancelled.
 */
#include "games/chart/chart_game.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/layout/wide.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "questions/choices.h"
#include "shell/games.h"
#include "store/children.h"

namespace {
Registered<ChartGame> registered;
constexpr float soon = 2, later = 7, again = 9;  // when the equations draw a look

// The first factor is the row and the second the column, here and in every call to the board.
int rowOf(const Sum& gap) { return gap.first.whole(); }
int columnOf(const Sum& gap) { return gap.second.whole(); }

MultiplicationChart chosenChart() {
    int number = readInt(choiceOfButton(levelsChosen).substr(0, 1));
    // A number outside the known charts becomes the nearest one.
    return MultiplicationChart(std::clamp<int>(number, Chart_5x5, Chart_12x12));
}
// The key is made from the chart's name, so the rounds are counted for each chart apart.
std::string levelKey(MultiplicationChart chart) { return replaced(chartName(chart), "Chart_", "LevelCount_"); }
}  // namespace

void ChartGame::fields(Fields& f) {
    RoundGame::fields(f);
    f("board", board);
    f("equations", equations);
    f("onBlock", &ChartGame::onBlock);
}

void ChartGame::woken() {
    RoundGame::woken();
    world().onResize.subscribe(this, &ChartGame::resized);
}

// The chart is as wide as its panel; answers get the height that is left.
void ChartGame::shareRoom() {
    constexpr float besideChart = 62;  // more above and below it than at its sides
    Object& panel = *board->object->parent();
    // The first call settles the size of the panel that is read next. Then a panel of 400 by 600
    // is limited to a height of 462, while one of 400 by 430 keeps its own.
    options->shareRoom(panel, {});
    if (const Vec size = panel.size(); !Wide::isNow())
        options->shareRoom(panel, {size.x, std::min(size.y, size.x + besideChart)});
}

int ChartGame::generate() {
    chart = chosenChart();
    level = readInt(Children::choice(Games::way(), StoredText{levelKey(chart).c_str()}));
    isCounted = false;
    gaps.clear();
    addChartRound(gaps, chart, level);
    // build removes all gaps and writes all products, so hiding has to come after it.
    board->build(sizeOf(chart));
    for (const Sum& each : gaps) board->hide(rowOf(each), columnOf(each));
    return static_cast<int>(gaps.size());
}

RoundRules ChartGame::rules() const {
    RoundRules rules;
    rules.choices = {.retries = Retries::UntilRight, .records = WhenRight};
    rules.wrongSticks = rules.tellsRetries = true;
    rules.answerTypes = AnswerTypes::Choices;
    rules.answersPerPage = 0;
    rules.times.chosenLeaves = 500;
    rules.times.chosenNext = 900;
    return rules;
}

void ChartGame::ask(Why why) {
    // The question, its equations and the running wait for pulse stay as well.
    if (why == Why::Retry) return;  // the same answers stay
    rightAnswer = asked().answer().text();
    board->ask(rowOf(asked()), columnOf(asked()));
    showEquations("?");
    shareRoom();
    options->deal(wrongNumbers(readFloat(rightAnswer), choicesWanted(), slipsIn(asked())), rightAnswer);
    // pulse calls itself again, so without this each question would add another chain of them.
    cancel(&ChartGame::pulse);
    after(isNewChart(chart) ? soon : later, &ChartGame::pulse);
}

void ChartGame::showEquations(const std::string& product) {
    std::string a = asked().first.text(), b = asked().second.text();
    equations->find("Equation_1/Txt")->get<Text>()->set(a + " × " + b + " = " + product);
    equations->find("Equation_2/Txt")->get<Text>()->set(b + " × " + a + " = " + product);
    // For 4 × 4 both orders read the same, so one is enough.
    equations->find("Equation_2")->setActive(a != b);
}

void ChartGame::pulse() {
    for (Object* each : equations->children()) {
        scaleTo(each, 1.05f, 0.5f).swings(4);
        colourTo(each->get<Image>(), {0xFF, 0xE0, 0x8A}, 0.5f).swings(4);
    }
    after(again, &ChartGame::pulse);
}

void ChartGame::onBlock(Object* pressed) {
    auto isPressed = [&](const Sum& each) { return board->at(rowOf(each), columnOf(each)) == pressed; };
    // Only open gaps have a button, so the pressed cell is among them and its index is the
    // question's number.
    auto wanted = static_cast<int>(std::find_if(gaps.begin(), gaps.end(), isPressed) - gaps.begin());
    if (leaveBlank(*pressed) && wanted != state().question) goTo(wanted);
}

// On to the next one without a slip. From the end it begins anew with all that are left.
int ChartGame::nextGap() const {
    const auto& all = state().questions;
    // Questions with a slip are passed over here, and so are those before the current one.
    for (size_t i = static_cast<size_t>(state().question) + 1; i < all.size(); ++i)
        if (!all[i].done && all[i].slips == 0) return static_cast<int>(i);
    // Starts from the front and takes the first that isn't done, with or without slips. If all are
    // done, this is the number of questions, one past the last.
    return static_cast<int>(std::ranges::find(all, false, &Round::Question::done) - all.begin());
}

void ChartGame::show(Do what) {
    if (what == Do::Right || what == Do::Wrong) answered(what == Do::Right);
    if (what != Do::Result) return;
    cancel(&ChartGame::pulse);
    // Runs with the result only, when the marks of the whole round are there.
    if (state().count(Mark::Wrong) == 0) rememberAllCorrect(chart);
}

void ChartGame::answered(bool right) {
    const Sum& sum = asked();
    // Comes before the slip is noted, so that a slip in the first answer already carries the new
    // level.
    countLevel();
    if (right) {
        board->solve(rowOf(sum), columnOf(sum));
        showEquations(rightAnswer);
        round.goOnWith(nextGap());
        return;
    }
    std::string equation = sum.first.text() + "*" + sum.second.text();
    // exchange stores this slip and returns the one before. 3*4 twice in a row is noted once; with
    // 3*5 in between, 3*4 is noted again. A new round doesn't clear it.
    if (equation != std::exchange(lastMistake, equation))
        rememberMistake(sum, options->valueOf(lastPressed), chart, level, static_cast<int>(state().questions.size()));
}

// A round counts from its first answer on.
void ChartGame::countLevel() {
    // Only the first call in a round gets past this, as exchange sets the flag and returns what it
    // was.
    if (std::exchange(isCounted, true)) return;
    beginChart(chart);
    // Level 4 becomes 5 both here and in the store. A round that is left without an answer keeps
    // the old count.
    Children::setChoice(Games::way(), StoredText{levelKey(chart).c_str()}, std::to_string(++level));
}

// Each gap is solved in the end; the list behind the result shows its slip.
std::string ChartGame::entered() const {
    const Round::Question& now = state().questions[state().question];
    // Once the right answer follows a slip, the question's own entry is given; otherwise it is the
    // current one.
    return now.slips > 0 && given == rightAnswer ? now.given : given;
}

void ChartGame::describe(Answer& data) const { data.given = rightAnswer; }

Outcome ChartGame::outcome() const {
    Outcome outcome = RoundGame::outcome();
    // The comparison adds 1 only where there was a retry: 0 stays 0, 1 becomes 2 and 2 becomes 3.
    for (PastAnswer& each : outcome.answers) each.retries += each.retries > 0;  // all its tries
    return outcome;
}
