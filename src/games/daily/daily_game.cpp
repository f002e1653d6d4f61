/*
 * Runs a timed round of mixed questions, sums, parts of a pie and fraction sums, with four answers
 * to choose from. ask deals the answers for the type of question, layOut picks the display, and
 * shareRoom divides the space between display, options and nib. Sums without negative numbers
 * stand on the column board, the others in the one-line row, with the pie beside it when its part
 * is to be named. judge writes the pressed answer into that same display and show marks it. They
 * all go by asked, which reads mix, so generate has to fill it first.
 */
#include "games/daily/daily_game.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"
#include "questions/choices.h"
#include "shell/gate.h"
#include "shell/help.h"

namespace {
Registered<DailyGame> registered;
constexpr int choices = 4;

bool isBelowZero(const Sum& sum) { return sum.first < 0 || sum.second < 0; }

std::string rowOf(const Sum& q) { return inBrackets(q.first) + q.sign + inBrackets(q.second) + "=□□□"; }
// When the pie is to be found, the row shows the part itself and has no boxes to fill.
std::string rowOf(const PartOfPie& q) { return q.findsPie ? q.part.text() : "□□/□□"; }
std::string rowOf(const FractionSum& q) { return q.text() + "=□□□/□□"; }
}  // namespace

void DailyGame::fields(Fields& f) {
    RoundGame::fields(f);
    f("panel", panel);
    f("directionButton", directionButton);
    f("board", board);
    f("row", row);
    f("pie", pie);
    f("nib", nib);
    f("onDirection", &DailyGame::onDirection);
}

void DailyGame::woken() {
    RoundGame::woken();
    world().onResize.subscribe(this, &DailyGame::resized);
}

void DailyGame::newRound(bool fromResult) {
    RoundGame::newRound(fromResult);
    firstHelp("DailyHelp");  // the minute begins when the child has seen what the pencil is for
}

int DailyGame::generate() {
    mix = dailyMix(DailyChallenge::entries());
    // The mix may be shorter than the prepared number; the smaller count keeps asked within it.
    return std::min(DailyChallenge::preparedQuestions, static_cast<int>(mix.size()));
}

RoundRules DailyGame::rules() const {
    RoundRules rules;
    rules.answerTypes = AnswerTypes::Choices;
    rules.choices = {Retries::None, 0};
    rules.secondsPerRound = DailyChallenge::secondsForAll;
    return rules;
}

// Null for pies, fraction sums and sums with a number below zero. The other methods use it to tell
// which display is in use, so they must agree with layOut here.
const Sum* DailyGame::writtenSum() const {
    const Sum* sum = std::get_if<Sum>(&asked());
    return sum && !isBelowZero(*sum) ? sum : nullptr;
}

bool DailyGame::findsPie() const {
    const auto* ofPie = std::get_if<PartOfPie>(&asked());
    return ofPie && ofPie->findsPie;
}

void DailyGame::ask(Why) {
    // The answers are dealt before the layout, because showSum asks the options for the longest of
    // them.
    std::visit([this](const auto& question) { deal(question); }, asked());
    layOut();
    shareRoom();
}

void DailyGame::layOut() {
    const bool isWritten = writtenSum();
    const auto* ofPie = std::get_if<PartOfPie>(&asked());
    board->object->setActive(isWritten);
    directionButton->setActive(isWritten);
    row->object->setActive(!isWritten);
    pie->object->setActive(ofPie && !ofPie->findsPie);
    // The pie and the row have been switched off above, so nothing of an earlier question stays
    // beside the board.
    if (isWritten) return showSum();
    if (ofPie) pie->show(ofPie->part, state().question);
    row->show(std::visit([](const auto& question) { return rowOf(question); }, asked()));
    for (const auto& box : row->boxes()) showBox(*box, true);
}

void DailyGame::showSum() {
    const Sum& q = *writtenSum();
    // The board gets whole numbers, with no digits behind the point.
    auto number = [](Decimal value) { return ColumnNumber{static_cast<int>(value.whole()), 0}; };
    board->show(planFor({q.sign, {number(q.first), number(q.second)}},
                        {.inOneLine = !isInColumns, .choices = true, .longestChoice = options->longest()}),
                {}, -1);
}

void DailyGame::deal(const Sum& question) {
    rightAnswer = question.answer().text();
    const float right = readFloat(rightAnswer);
    if (isBelowZero(question)) return options->deal(wrongNegatives(right, choices), rightAnswer);
    NumberChoices slips = slipsIn(question);
    // One number above 9 is enough: 9 + 8 keeps the level from slipsIn, 12 + 5 gets the hard one.
    if (question.first > 9 || question.second > 9) slips.level = NumberChoices::Hard;
    options->deal(wrongNumbers(right, choices, slips), rightAnswer);
}

void DailyGame::deal(const PartOfPie& question) {
    rightAnswer = question.part.text();
    options->deal(wrongAnswers(question, choices), rightAnswer);
    // Comes after the deal, since it works on the options just dealt.
    if (question.findsPie) showAnswersAsPies(*options, state().question);
}

void DailyGame::deal(const FractionSum& question) {
    rightAnswer = question.answer().text();
    options->deal(wrongAnswers(question, choices), rightAnswer);
}

void DailyGame::shareRoom() {
    // A resize can come before there are questions, and asked would then read beyond the mix.
    if (state().questions.empty()) return;
    options->shareRoom(*panel, findsPie() ? Vec{300, 230} : Vec{});
    if (writtenSum()) board->arrange();
    // The nib gets room only where the display leaves its place free; beside a visible pie it gets
    // none.
    bool isFree =
        writtenSum() ? board->leavesFree(nib->place()) : !pie->object->isActive() && row->leavesFree(nib->place());
    nib->setRoom(isFree);
}

Verdict DailyGame::judge(const AnswerEntry& pressed) {
    if (writtenSum()) {
        board->showChoice(pressed.value);
    } else {
        auto numbers = split(pressed.value, "/");
        // One part for each box: "3/4" fills two boxes. Missing parts leave a box empty, and a row
        // without boxes gets nothing written.
        numbers.resize(row->boxes().size());
        for (size_t i = 0; i < numbers.size(); ++i)
            row->boxes()[i]->find("Txt")->get<Text>()->set(withMinus(numbers[i]));
    }
    return RoundGame::judge(pressed);
}

void DailyGame::show(Do what) {
    // The day counts as played at the result. Only right and wrong answers go on to the marking
    // below.
    if (what == Do::Result) DailyChallenge::played();
    if (what != Do::Right && what != Do::Wrong) return;
    bool isRight = what == Do::Right;
    nib->answered(isRight);
    if (writtenSum()) return board->mark(board->resultCells(), isRight);
    for (const auto& box : row->boxes()) markBox(*box, isRight);
}

void DailyGame::onDirection(Object* button) {
    if (!press(button) || state().state != Round::Open) return;
    isInColumns = !isInColumns;
    // Only the display is drawn again; the answers stay as dealt. showSum needs a written sum, and
    // layOut shows this button for those alone.
    showSum();
    shareRoom();
}
