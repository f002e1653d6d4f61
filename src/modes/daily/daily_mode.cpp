/*
 * Plays a daily mix of sums in columns, negative numbers, fractions and pies against one clock for
 * the round. Each question passes through layOut, dealOptions and shareRoom: its kind first picks
 * the board, the row or the pie, then the sort of wrong answers, and last the room left for the
 * options and the nib. judge writes the choice into the question and show marks it; at the end the
 * counts go to DailyChallengeController.
 */
#include "modes/daily/daily_mode.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/answer_box.h"
#include "questions/answer_lines.h"
#include "questions/choices.h"
#include "questions/daily_mix.h"
#include "questions/fractions/fractions.h"
#include "shell/gate.h"
#include "shell/help.h"

namespace {
Registered<DailyChallengeGameplay> registered;
constexpr int choices = 4;
constexpr float helpAfter = 1.5f;

// The kinds of questions, by their names in the mix.
constexpr const char *partsOfPie = "Learning", *pies = "Learning1", *negative = "negative";

// Keeps a minus apart from the operator before it: 3 and -5 with a minus between them read 3-(-5).
std::string inBrackets(const std::string& number) { return number[0] == '-' ? "(" + number + ")" : number; }

ColumnNumber whole(const std::string& number) { return {readInt(number), 0}; }
}  // namespace

void DailyChallengeGameplay::fields(Fields& f) {
    RoundMode::fields(f);
    f("panel", panel);
    f("directionButton", directionButton);
    f("board", board);
    f("row", row);
    f("pie", pie);
    f("nib", nib);
    f("ChangeQuestionOption", &DailyChallengeGameplay::ChangeQuestionOption);
}

void DailyChallengeGameplay::woken() {
    RoundMode::woken();
    world().onResize.subscribe(this, &DailyChallengeGameplay::resized);
    StackManager::OnScreenStatusUpdatedEvent.subscribe(this, &DailyChallengeGameplay::topChanged);
}

void DailyChallengeGameplay::resetCall(bool fromResult) {
    RoundMode::resetCall(fromResult);
    // Waits a moment after the reset; showHelp then checks that this screen is still on top.
    after(helpAfter, &DailyChallengeGameplay::showHelp);
}

int DailyChallengeGameplay::generate() {
    mix = dailyMix(DailyChallengeController::lstDailyChallengeDetails());
    for (EquationFractionDetail& question : mix)
        if (question.AnsStr.empty()) question.AnsStr = question.FirstNumberStr;
    // A short mix shortens the round, so no question beyond its end is asked for.
    return std::min(DailyChallengeController::storeQuestion, static_cast<int>(mix.size()));
}

RoundRules DailyChallengeGameplay::rules() const {
    RoundRules rules;
    rules.choices = {Retries::None, 0};
    rules.secondsPerRound = DailyChallengeController::DisplayTimerForQuestion;
    return rules;
}

// The minute begins when the child has seen what the pencil is for.
void DailyChallengeGameplay::showHelp() {
    if (StackManager::isOnTop(*this)) isCurrentDisplayHelp = firstHelp("Help_DailyChallenge");
}

void DailyChallengeGameplay::topChanged(std::string) {
    // Passes once per help, when this screen is on top again. Clearing the flag first keeps later
    // screen changes from filling the clock up again.
    if (!isCurrentDisplayHelp || !StackManager::isOnTop(*this)) return;
    isCurrentDisplayHelp = false;
    round.refill();
    look();
}

void DailyChallengeGameplay::setQuestionAndOpion(Why) {
    currentRunningAns = asked().AnsStr;
    // The order counts: shareRoom looks at which parts are showing and at the options, so it comes
    // after both.
    layOut();
    dealOptions();
    shareRoom();
}

void DailyChallengeGameplay::layOut() {
    const EquationFractionDetail& q = asked();
    const std::string& kind = q.subModeName;
    board->object->setActive(isSum());
    directionButton->setActive(isSum());
    row->object->setActive(!isSum());
    pie->object->setActive(kind == partsOfPie);
    if (isSum()) return showSum();
    if (kind == partsOfPie) {
        pie->show(Fraction::read(q.FirstNumberStr), state().question);
        row->show("□□/□□");
    } else if (kind == pies) {
        row->show(q.FirstNumberStr);
    } else if (kind == negative) {
        row->show(inBrackets(q.FirstNumberStr) + q.operatorType + inBrackets(q.SecondNumberStr) + "=□□□");
    } else {
        std::string sum = q.FirstNumberStr + q.operatorType + q.SecondNumberStr;
        // A third number repeats the same operator, as in 1/2+1/3+1/4; without one the sum ends
        // after the second.
        if (!q.ThirdNumberStr.empty()) sum += q.operatorType + q.ThirdNumberStr;
        row->show(sum + "=□□□/□□");
    }
    for (const auto& box : row->boxes()) showBox(*box, true);
}

void DailyChallengeGameplay::showSum() {
    const EquationFractionDetail& q = asked();
    ColumnSum sum{q.operatorType[0], {whole(q.FirstNumberStr), whole(q.SecondNumberStr)}};
    // The same sum is planned again for either direction, always for choices, as this game has no
    // typed answers.
    board->show(planFor(sum, {.inOneLine = !isVerticalQuestionOption, .choices = true}), {}, -1);
}

void DailyChallengeGameplay::dealOptions() {
    const EquationFractionDetail& q = asked();
    const std::string& kind = q.subModeName;
    if (isSum()) {
        // Two numbers of one character each, such as 7 and 8, get the usual wrong answers; 12 and
        // 5 get the hard ones.
        bool isSmall = q.FirstNumberStr.size() == 1 && q.SecondNumberStr.size() == 1;
        NumberChoices settings{.level = isSmall ? NumberChoices::Usual : NumberChoices::Hard};
        return options->deal(Generat4AnsOption(readFloat(q.AnsStr), choices, settings), q.AnsStr);
    }
    if (kind == negative) return options->deal(Generat4AnsOptionforNegative(readFloat(q.AnsStr), choices), q.AnsStr);
    options->deal(Generat4AnsOptionForFraction(q.AnsStr, choices, kind), q.AnsStr);
    // Works on options that have been dealt, so it follows the deal.
    if (kind == pies) showAnswersAsPies(*options, state().question);
}

void DailyChallengeGameplay::shareRoom() {
    // Until a question has been asked there is no kind to share the room by.
    if (state().asked.empty()) return;
    options->shareRoom(*panel, asked().subModeName == pies ? Vec{300, 230} : Vec{});
    // A sum leaves the decision to the board. Elsewhere a visible pie rules the nib out, and
    // without one the row must leave its place free.
    bool isFree = isSum() ? board->isFree(*nib->object) : !pie->object->isActive() && row->leavesFree(*nib->object);
    nib->setRoom(isFree);
}

Verdict DailyChallengeGameplay::judge(const AnswerEntry& pressed) {
    if (isSum()) {
        board->showChoice(pressed.value);
    } else {
        auto numbers = split(pressed.value, "/");
        // Fits the parts to the boxes, so the loop stays within both lists: 3/4 fills two boxes,
        // while a whole 2 fills the first and empties the second.
        numbers.resize(row->boxes().size());
        for (size_t i = 0; i < numbers.size(); ++i)
            row->boxes()[i]->find("Txt")->get<Text>()->set(withMinus(numbers[i]));
    }
    return RoundMode::judge(pressed);
}

void DailyChallengeGameplay::show(Do what) {
    if (what == Do::Result) {
        // Both counts are handed over before the timer starts.
        DailyChallengeController::CorrectCount = outcome().right;
        DailyChallengeController::WrongCount = outcome().wrong;
        DailyChallengeController::StartTimer();
    }
    if (what != Do::Right && what != Do::Wrong) return;
    bool isRight = what == Do::Right;
    nib->answered(isRight);
    // A sum has its result on the board and not in the row, so it is marked there and returns.
    if (isSum()) return board->mark(board->resultCells(), isRight);
    for (const auto& box : row->boxes()) markBox(*box, isRight);
}

void DailyChallengeGameplay::ChangeQuestionOption(Object* button) {
    // The direction can change only while the question is open. The redraw leaves the options as
    // dealt, but the nib's room has to be worked out anew.
    if (!press(button) || state().state != Round::Open) return;
    isVerticalQuestionOption = !isVerticalQuestionOption;
    showSum();
    shareRoom();
}
