/*
 * Leads a child through a round of sums on the column board. beginRound reads how the child likes
 * to write, and clearBoard makes the plan and the entry for the sum that is asked. A typed key
 * goes through judge into that entry, and show marks what came of it. settings() turns the habits
 * into what a plan needs, so that the right answer and the entry follow the same rules. show also
 * counts hits and slips, by which adapt changes the questions and wrongChoices the choices.
 */
#include "play/column/written_game.h"

#include <algorithm>

#include "platform/layout/wide.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "questions/digits.h"
#include "questions/draw.h"
#include "questions/forms/forms.h"
#include "questions/forms/sum.h"
#include "questions/sums/follow_up.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
constexpr int easyQuestionCount = 2, hardQuestionCount = 5;
constexpr float clockRoom = 48;

const Way& way() { return Games::way(); }
}  // namespace

ColumnSum columnSum(const Sum& question, int places) {
    ColumnSum sum{.sign = question.sign};
    auto add = [&](Decimal number) {
        // 2.5 with two places becomes 250 and 2. A number with more places of its own keeps them,
        // so no digit is lost.
        const int behind = std::max(places, number.places());
        sum.numbers.push_back({(number * powerOfTen(behind)).whole(), behind});
    };
    add(question.first);
    add(question.second);
    if (question.third) add(*question.third);
    return sum;
}

void WrittenGame::fields(Fields& f) {
    RoundGame::fields(f);
    f("board", board);
    f.may("directionButton", directionButton);
    f.may("carryButton", carryButton);
    f.may("nib", nib);
    f("onDirection", &WrittenGame::onDirection);
    f("onCarries", &WrittenGame::onCarries);
}

void WrittenGame::woken() {
    RoundGame::woken();
    world().onResize.subscribe(this, &WrittenGame::resized);
}

bool WrittenGame::hasRoomForNib() const { return !entry.plan().everyCell && board->leavesFree(nib->place()); }

// If one working is long, all questions stand in the same place.
bool WrittenGame::isLongRound() const {
    constexpr float mostLines = 5;
    const ColumnSettings now = settings();
    return now.finds == Finds::Result && std::ranges::any_of(sums, [&](const Sum& question) {
               return board->linesOf(planFor(columnSum(question), now)) > mostLines;
           });
}

// Beside the buttons only where the sum would lie under them: a long divisor does.
void WrittenGame::seat() {
    takeWholeHeight(Wide::isNow() && isLongRound());
    constexpr float buttonRoom = 88;
    Object::Edges edges = board->object->edges();
    auto lean = [&](float left) {
        edges.left = left;
        board->object->setEdges(edges);
        board->arrange();
    };
    auto isCovering = [&](const Object* button) {
        return button->isActive() && !board->leavesFree(button->worldRect());
    };
    // Starts from the left edge each time: after an earlier lean the buttons would be found free,
    // and one couldn't tell whether this sum needs the room.
    lean(0);
    if (directionButton) {
        const auto& buttons = directionButton->parent()->children();
        if (std::any_of(buttons.begin(), buttons.end(), isCovering)) lean(buttonRoom);
    }
    if (nib) nib->setRoom(hasRoomForNib());
}

int WrittenGame::beginRound(std::vector<Sum> questions) {
    const int count = begin(sums, std::move(questions));
    recentSlips = recentHits = 0;
    hasAdapted = false;
    isInColumns = Children::get(way(), writtenInColumns);
    isFromLeft = Children::get(writtenFromLeft);
    fillsCarries = Children::get(way(), carriesFilled);
    if (Games::isFor(Purpose::Test)) isInColumns = true, fillsCarries = false;  // the same for all
    return count;
}

ColumnSettings WrittenGame::settings() const {
    ColumnSettings settings;
    settings.choices = state().choices;
    settings.fromTens = Children::get(productsFromTens);
    settings.inOneLine = !isInColumns;
    settings.leftToRight = isFromLeft || settings.inOneLine;  // as one writes a number
    settings.longForm = !settings.inOneLine;
    // From the left, carries stay unseen whatever the child has set, and one line is written from
    // the left in any case. Only columns from the right follow fillsCarries.
    settings.carries = settings.leftToRight ? Carries::Unseen : fillsCarries ? Carries::Filled : Carries::Typed;
    return settings;
}

// After some wrong answers comes an easier question, after some right ones a harder one.
void WrittenGame::adapt() {
    if (!state().choices) hasAdapted = false;  // only choices can be made easier instead
    if (state().question == 0 || hasAdapted) return;
    // The counts run since the last change and needn't be in a row. Two slips go before five hits,
    // so a child with both gets the easier question.
    bool easier = recentSlips >= easyQuestionCount;
    if ((!easier && recentHits < hardQuestionCount) || !adapts(!easier)) return;
    addFollowUp(sums, state().question, easier, asksDoubles());
    recentSlips = recentHits = 0;
    // With choices the next change is left to wrongChoices; until it has made one, adapt does
    // nothing.
    hasAdapted = state().choices;
}

// Each digit of a choice has a place, so that their number doesn't tell which one is right.
void WrittenGame::clearBoard(Why why, Written kept) {
    ColumnSettings now = settings();
    // The order matters: wrongChoices needs the right answer, the longest choice is known only
    // once they are dealt, and the entry is built with its length. A retry keeps the choices dealt
    // before.
    rightAnswer = planFor(sum(), now).answer;
    if (state().choices && why != Why::Retry) options->deal(wrongChoices(), rightAnswer);
    if (state().choices) now.longestChoice = options->longest();
    if (why != Why::Retry) otherWork.clear();
    entry = ColumnEntry(sum(), now, std::move(kept));
    given.clear();
    if (hasClock()) board->object->setEdges({0, 0, 0, clockRoom});
    board->show(entry);
    updateButtons();
    // Comes last because it measures the sum as shown and heeds only buttons that are active.
    seat();
}

void WrittenGame::offerCarries(bool isOffered) {
    carryButton->setActive(isOffered && !entry.sum().isOfDigits());
    carryButton->find("Icon")->get<Image>()->setAlpha(fillsCarries ? 255 : 110);
}

std::vector<std::string> WrittenGame::wrongChoices() {
    NumberChoices choices = likelySlips();
    // After a changed question, hits or slips that have gathered again change the choices instead.
    // The counts aren't reset here, so adapt may use them for the next question.
    if (hasAdapted && recentSlips >= easyQuestionCount)
        choices.level = NumberChoices::Easy;
    else if (hasAdapted && recentHits >= hardQuestionCount)
        choices.level = NumberChoices::Hard;
    if (choices.level != NumberChoices::Usual) hasAdapted = false;
    return wrongDecimals(rightAnswer, choicesWanted(), choices);
}

Verdict WrittenGame::judge(const AnswerEntry& pressed) {
    if (state().choices) {
        given = pressed.value;
        board->showChoice(given);
        return RoundGame::judge(pressed);
    }
    if (pressed.value == Keypad::backspace)
        entry.back();
    else
        entry.type(pressed.value[0]);
    board->show(entry);
    if (!entry.isComplete()) return Verdict::Unfinished;
    given = entry.answer();
    if (entry.isRight()) return Verdict::Right;
    if (entry.plan().everyCell && !entry.plan().remainder.empty()) given += remainderSign + entry.plan().remainder;
    return Verdict::Wrong;
}

void WrittenGame::show(Do what) {
    if (what == Do::Reveal) {
        board->showChoice(rightAnswer);
        board->mark(board->resultCells(), true);
    }
    if (what != Do::Right && what != Do::Wrong) return;
    bool right = what == Do::Right;
    if (nib) nib->answered(right);
    (right ? recentHits : recentSlips)++;
    if (state().choices) return board->mark(board->resultCells(), right);
    board->judge(entry, right);
}

// Only what was wrong changes and turns green.
void WrittenGame::writeRight() {
    // The entry is put right here, so this has to run before the board shows it; the cells
    // returned are the ones to mark.
    const std::vector<int> wrong = entry.correct();
    board->show(entry);
    board->mark(wrong, true);
    if (entry.plan().everyCell) round.lookLonger(1500);
}

void WrittenGame::describe(Answer& data) const {
    data.given = data.status == Answer::Skipped ? "0" : given;
    // −1 says that the button wasn't active, so the setting wasn't the child's to change here.
    data.fillsCarries = carryButton->isActive() ? fillsCarries : -1;
    data.writtenIn = directionButton->isActive() ? (isInColumns ? 1 : 2) : -1;
    data.writtenFrom = isFromLeft;
}

std::string WrittenGame::stored(int question) const { return SumForm::write(sums.at(question)); }

void WrittenGame::onDirection(Object* pressed) {
    if (!press(pressed) || state().state != Round::Open) return;
    isInColumns = !isInColumns;
    if (!Games::isFor(Purpose::Practice))  // that has no place in the hub
        Children::set(way(), writtenInColumns, isInColumns);
    touched();
    // isInColumns is already turned, so the plan is for the other form. The exchange puts the
    // present work aside and hands over what was left there before. Without Retry, clearBoard
    // would empty otherWork and deal new choices.
    clearBoard(Why::Retry, std::exchange(otherWork, entry.written()));
}

void WrittenGame::onCarries(Object* pressed) {
    if (!press(pressed) || state().state != Round::Open) return;
    const char sign = asked().sign;
    firstHelp(sign == '-' ? "BorrowsHelp" : sign == '*' ? "ProductCarriesHelp" : "CarriesHelp");
    fillsCarries = !fillsCarries;
    touched();
    // The entry is kept, unlike in onDirection. settings() reads fillsCarries, which therefore has
    // to be turned first.
    entry.setCarries(settings().carries);
    board->show(entry);
    updateButtons();
}
