#include "games/daily/daily_game.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"
#include "questions/choices.h"
#include "questions/daily_mix.h"
#include "questions/fractions/fractions.h"
#include "shell/gate.h"
#include "shell/help.h"

namespace {
Registered<DailyGame> registered;
constexpr int choices = 4;
constexpr float helpAfter = 1.5f;

// The kinds of questions, by their names in the mix.
constexpr const char *partsOfPie = "Learning", *pies = "Learning1", *negative = "negative";

std::string inBrackets(const std::string& number) { return number[0] == '-' ? "(" + number + ")" : number; }

ColumnNumber whole(const std::string& number) { return {readInt(number), 0}; }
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
    Screens::onTopChange.subscribe(this, &DailyGame::topChanged);
}

void DailyGame::newRound(bool fromResult) {
    RoundGame::newRound(fromResult);
    after(helpAfter, &DailyGame::showHelp);
}

int DailyGame::generate() {
    mix = dailyMix(DailyChallenge::entries());
    for (FractionQuestion& question : mix)
        if (question.answerText.empty()) question.answerText = question.firstText;
    return std::min(DailyChallenge::preparedQuestions, static_cast<int>(mix.size()));
}

RoundRules DailyGame::rules() const {
    RoundRules rules;
    rules.choices = {Retries::None, 0};
    rules.secondsPerRound = DailyChallenge::secondsForAll;
    return rules;
}

// The minute begins when the child has seen what the pencil is for.
void DailyGame::showHelp() {
    if (Screens::isOnTop(*this)) isHelping = firstHelp("DailyHelp");
}

void DailyGame::topChanged(std::string) {
    if (!isHelping || !Screens::isOnTop(*this)) return;
    isHelping = false;
    round.refill();
    look();
}

void DailyGame::ask(Why) {
    rightAnswer = asked().answerText;
    dealOptions();
    layOut();
    shareRoom();
}

void DailyGame::layOut() {
    const FractionQuestion& q = asked();
    const std::string& kind = q.kind;
    board->object->setActive(isSum());
    directionButton->setActive(isSum());
    row->object->setActive(!isSum());
    pie->object->setActive(kind == partsOfPie);
    if (isSum()) return showSum();
    if (kind == partsOfPie) {
        pie->show(Fraction::read(q.firstText), state().question);
        row->show("□□/□□");
    } else if (kind == pies) {
        row->show(q.firstText);
    } else if (kind == negative) {
        row->show(inBrackets(q.firstText) + q.sign + inBrackets(q.secondText) + "=□□□");
    } else {
        std::string sum = q.firstText + q.sign + q.secondText;
        if (!q.thirdText.empty()) sum += q.sign + q.thirdText;
        row->show(sum + "=□□□/□□");
    }
    for (const auto& box : row->boxes()) showBox(*box, true);
}

void DailyGame::showSum() {
    const FractionQuestion& q = asked();
    ColumnSum sum{q.sign[0], {whole(q.firstText), whole(q.secondText)}};
    board->show(planFor(sum, {.inOneLine = !isInColumns, .choices = true, .longestChoice = options->longest()}), {},
                -1);
}

void DailyGame::dealOptions() {
    const FractionQuestion& q = asked();
    const std::string& kind = q.kind;
    if (isSum()) {
        bool isSmall = q.firstText.size() == 1 && q.secondText.size() == 1;
        NumberChoices slips = slipsIn({readInt(q.firstText), q.sign[0], readInt(q.secondText)});
        if (!isSmall) slips.level = NumberChoices::Hard;
        return options->deal(wrongNumbers(readFloat(q.answerText), choices, slips), q.answerText);
    }
    if (kind == negative) return options->deal(wrongNegatives(readFloat(q.answerText), choices), q.answerText);
    options->deal(wrongFractions(q.answerText, choices, kind, workedApart(q)), q.answerText);
    if (kind == pies) showAnswersAsPies(*options, state().question);
}

void DailyGame::shareRoom() {
    if (state().asked.empty()) return;
    options->shareRoom(*panel, asked().kind == pies ? Vec{300, 230} : Vec{});
    bool isFree = isSum() ? board->isFree(*nib->object) : !pie->object->isActive() && row->leavesFree(*nib->object);
    nib->setRoom(isFree);
}

Verdict DailyGame::judge(const AnswerEntry& pressed) {
    if (isSum()) {
        board->showChoice(pressed.value);
    } else {
        auto numbers = split(pressed.value, "/");
        numbers.resize(row->boxes().size());
        for (size_t i = 0; i < numbers.size(); ++i)
            row->boxes()[i]->find("Txt")->get<Text>()->set(withMinus(numbers[i]));
    }
    return RoundGame::judge(pressed);
}

void DailyGame::show(Do what) {
    if (what == Do::Result) {
        DailyChallenge::rightCount = outcome().right;
        DailyChallenge::wrongCount = outcome().wrong;
        DailyChallenge::played();
    }
    if (what != Do::Right && what != Do::Wrong) return;
    bool isRight = what == Do::Right;
    nib->answered(isRight);
    if (isSum()) return board->mark(board->resultCells(), isRight);
    for (const auto& box : row->boxes()) markBox(*box, isRight);
}

void DailyGame::onDirection(Object* button) {
    if (!press(button) || state().state != Round::Open) return;
    isInColumns = !isInColumns;
    showSum();
    shareRoom();
}
