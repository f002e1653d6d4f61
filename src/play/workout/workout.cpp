/*
 * Lets the child work out a list of sums in columns, one after the other. lay() starts a fresh
 * entry for the current sum, onKey() fills it, and judge() leads on to resume() after a slip, to
 * next() after a right answer or to close() after the last sum. isOpen tells whether digits are
 * taken, and those three follow as timed calls. How many sums are done is kept in a WorkDone
 * shared with the caller, so a screen opened again can go on from there.
 */
#include "play/workout/workout.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/motion/tween.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/game.h"
#include "play/pause.h"
#include "play/round_game.h"
#include "questions/answer_lines.h"
#include "shell/audio.h"
#include "shell/book.h"
#include "shell/gate.h"
#include "store/children.h"
#include "store/report.h"
#include "store/settings.h"

namespace {
Registered<WorkoutScreen> registered;
constexpr float againIn = 1.5f, nextIn = 1, closesIn = 5;
constexpr double belongsToSlip = 0.4;  // what is typed right after it

bool isDivision(const ColumnSum& sum) { return sum.sign == '/'; }
// 7 ÷ 4 counts as well: both numbers are whole, but the quotient has places.
bool hasPoint(const ColumnSum& sum) {
    return sum.quotientPlaces > 0 ||
           std::any_of(sum.numbers.begin(), sum.numbers.end(), [](auto& number) { return number.places > 0; });
}

std::string inWords(const ColumnSum& sum) {
    std::string text = sum.text();
    if (size_t power = text.find('^'); power != text.npos)
        return text.substr(0, power) + superscript(text.substr(power + 1));
    return spaced(replaced(text, "/", "÷"));
}

std::string answerOf(const ColumnSum& sum) { return Decimal::read(planFor(sum, {}).answer)->text(); }

std::string solved(const ColumnSum& sum) {
    const std::string answer = answerOf(sum);
    // Multiplies back to see whether the quotient is exact. If 1 ÷ 8 is answered with 0.12, that
    // gives 0.96 and not 1, so dots follow.
    bool comesOut = !isDivision(sum) || *Decimal::read(answer) * sum.numbers[1].value() == sum.numbers[0].value();
    return inWords(sum) + " = " + answer + (comesOut ? "" : "...");
}

std::string found(const std::string& text) { return coloured("<right>" + text + "</right>"); }
}  // namespace

void offerWorkout(Object& button, bool isOffered) {
    // Just the change from hidden to shown is animated, so offering it again and again doesn't
    // make it shake each time.
    const bool comes = isOffered && !button.isActive();
    button.setActive(isOffered);
    if (comes) punchScale(&button, {.25f, .25f}, 0.8f, 4, 0.5f);
}

void openWorkout(const std::vector<ColumnSum>& sums, const std::vector<std::string>& about,
                 std::shared_ptr<WorkDone> done) {
    // After this the shared record belongs to these sums: its count stays if they are the same as
    // last time and falls to 0 if not.
    if (sums.empty()) return;
    *done = {sums, done->of(sums)};
    // The first sum picks the layout for all: 12 × 34 takes the plain one, 7 ÷ 4 the one for
    // division and 1.5 × 2 the one for decimals.
    auto screen = Screens::open(!hasPoint(sums[0])    ? "Workout"
                                : isDivision(sums[0]) ? "WorkoutDivision"
                                                      : "WorkoutDecimal")
                      ->get<WorkoutScreen>();
    screen->sums = sums;
    screen->about = about;
    // If all were done the last one is shown again: with 3 of 3 done, now is 2.
    screen->now = std::min(done->count, sums.size() - 1);
    screen->finished = std::move(done);
}

void WorkoutScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("board", board);
    f("keypad", keypad);
    f("heading", title);
    f("table", table);
    f("done", done);
    f("onKey", &WorkoutScreen::onKey);
    f("onReplay", &WorkoutScreen::onReplay);
    f("onTable", &WorkoutScreen::onTable);
    f("onFill", &WorkoutScreen::onFill);
}

void WorkoutScreen::woken() {
    world().input.onKey.subscribe(this, &WorkoutScreen::onHardwareKey);
    openedAt = world().time();
}

void WorkoutScreen::hidden() {
    // No resume, page turn or closing may come once the screen is gone.
    cancelCalls();
    RoundGame::workedSince(openedAt);
}

// Starts the current sum from nothing; the first start, the next sum and a replay all come through
// here.
void WorkoutScreen::lay() {
    ColumnSettings settings{.fromTens = Children::get(productsFromTens)};
    entry = ColumnEntry(sum(), settings);
    std::string before;
    for (size_t i = 0; i < now; ++i) before += (i > 0 ? "\n" : "") + solved(sums[i]);
    // The text about this sum goes first; without one the solved sums stand there, one to a line.
    done->set(now < about.size() ? about[now] : found(before));
    title->set(inWords(sum()));
    table->setActive(isDivision(sum()));
    keypad->show(true, false);
    isOpen = true;
    showBoard();
}

// A division with points is judged cell by cell.
bool WorkoutScreen::judgesEachCell() const { return isDivision(sum()) && hasPoint(sum()); }

// Then a slip doesn't change the working, nor its size.
void WorkoutScreen::showBoard() {
    if (!judgesEachCell()) return board->show(entry);
    int slip = entry.firstWrong();  // or the next one, if there is none
    board->show(planFor(entry.sum(), entry.settings()), entry.written(), slip < 0 ? entry.cursor() : slip);
}

void WorkoutScreen::onHardwareKey(KeyPress key) {
    // Keys typed while another screen lies on top are not meant for this one.
    if (!isOnTop()) return;
    if (auto digit = key.digit())
        onKey(nullptr, std::to_string(*digit));
    else if (key.key == Key::Backspace)
        onKey(nullptr, Keypad::backspace);
}

void WorkoutScreen::onKey(Object*, std::string value) {
    // A slip blocks typing until resume() comes. A key within 0.4 seconds is dropped as part of
    // the slip; a later one ends the wait early. A digit then goes on below into the freed cell,
    // while a backspace has done its work already. After a right answer no resume() is pending, so
    // keys are ignored.
    if (!isOpen && isPending(&WorkoutScreen::resume) && world().time() - judgedAt > belongsToSlip) {
        cancel(&WorkoutScreen::resume);
        resume();
        if (value == Keypad::backspace) return;  // the slip is gone
    }
    if (!isOpen) return;
    Audio::choose();
    if (value == Keypad::backspace)
        entry.back();
    else
        entry.type(value[0]);
    showBoard();
    int slip = judgesEachCell() ? entry.firstWrong() : -1;
    // The slip counts once the cursor has passed it. Where cells aren't judged one by one, slip
    // stays -1 and the judgement waits for the last cell.
    if (entry.isComplete() || (slip >= 0 && slip < entry.cursor())) judge();
}

void WorkoutScreen::judge() {
    // Closed first, so that no key changes the entry while its judgement is shown.
    isOpen = false;
    judgedAt = world().time();
    bool isRight = entry.isRight();
    Audio::play(isRight ? "right" : "wrong");
    // An unfinished entry gets here just because of a slip, so firstWrong() has a cell to mark.
    if (entry.isComplete())
        board->judge(entry, isRight);
    else
        board->mark({entry.plan().order[entry.firstWrong()]}, false);
    if (!isRight) {
        Audio::vibrate();
        return after(againIn, &WorkoutScreen::resume);
    }
    if (now + 1 < sums.size()) return after(nextIn, &WorkoutScreen::next);
    // Noted now and not in close(), so the work counts as done even if the child leaves during the
    // last seconds.
    finished->count = sums.size();
    tellAnswer();
    after(closesIn, &WorkoutScreen::close);
}

// The last sum finds what is missing above.
void WorkoutScreen::tellAnswer() {
    title->set(solved(sum()));
    // Sums before the last give partial results, which don't belong in the gap.
    if (now + 1 < about.size() || about.empty()) return;
    done->set(replaced(about[now], "□", found(answerOf(sum()))));
}

void WorkoutScreen::resume() {
    entry.resume(entry.firstWrong());
    isOpen = true;
    showBoard();
}

void WorkoutScreen::next() {
    // The picture must be taken before lay() changes the screen, for the old page to be the one
    // that turns.
    const Sprite before = wholeScreen();
    // Of three sums, finishing the first sets both now and the count to 1.
    finished->count = ++now;
    lay();
    turnPageFrom(before);
}

void WorkoutScreen::close() {
    if (isOnTopOrLater(&WorkoutScreen::close)) Screens::close(object);
}

void WorkoutScreen::onReplay(Object* button) {
    // While the closing is pending the work is finished, and there is nothing to replay.
    if (!press(button) || isPending(&WorkoutScreen::close)) return;
    // A pending resume() or next() would otherwise hit the fresh entry.
    cancelCalls();
    lay();
}

Sequence WorkoutScreen::onTable(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    // For 2.5 the units are 25, so the table of 25 opens.
    const ColumnNumber& divisor = sum().numbers[1];  // a point is moved away
    Screens::open("TimesTable")->get<TimesTablePopup>()->show(static_cast<int>(divisor.units));
}

Sequence WorkoutScreen::onFill(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    // Asked after the wait, because the last answer may have been judged in the meantime.
    if (isPending(&WorkoutScreen::close)) co_return;
    cancelCalls();
    isOpen = false;
    AnswerReport::tutorialOpened();  // it tells as much
    // The length of the order is the position behind the last cell, so nothing is left to type.
    entry.resume(static_cast<int>(planFor(entry.sum(), entry.settings()).order.size()));
    board->show(entry);
    board->judge(entry, true);
    tellAnswer();
    // No closing is scheduled here: the working stays up to be read, and onReplay() can still
    // start the sum over.
    finished->count = now + 1;  // the next press goes on from there
}
