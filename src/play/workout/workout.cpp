#include "play/workout/workout.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/game.h"
#include "play/pause.h"
#include "questions/answer_lines.h"
#include "shell/audio.h"
#include "shell/gate.h"
#include "store/children.h"

namespace {
Registered<WorkoutScreen> registered;
constexpr float againIn = 1.5f, nextIn = 1, closesIn = 5;

bool isDivision(const ColumnSum& sum) { return sum.sign == '/'; }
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
}  // namespace

void openWorkout(const std::vector<ColumnSum>& sums) {
    if (sums.empty()) return;
    Screens::open(!hasPoint(sums[0])    ? "Workout"
                  : isDivision(sums[0]) ? "WorkoutDivision"
                                        : "WorkoutDecimal")
        ->get<WorkoutScreen>()
        ->sums = sums;
}

void WorkoutScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("board", board);
    f("keypad", keypad);
    f("heading", title);
    f("table", table);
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
    cancelCalls();
    auto game = Game::live();
    if (game && Screens::isOnTop(*game)) game->worked(static_cast<float>(world().time() - openedAt));
}

void WorkoutScreen::lay() {
    ColumnWays ways{.fromTens = Children::number("isMulFromTens") == 1};
    entry = ColumnEntry(sums.front(), ways);
    title->set(inWords(sums.front()));
    table->setActive(isDivision(sums.front()));
    keypad->show(true, false);
    isOpen = true;
    board->show(entry);
}

void WorkoutScreen::onHardwareKey(KeyPress key) {
    if (!Screens::isOnTop(*this)) return;
    if (auto digit = key.digit())
        onKey(nullptr, std::to_string(*digit));
    else if (key.key == Key::Backspace)
        onKey(nullptr, "10");
}

void WorkoutScreen::onKey(Object*, std::string value) {
    if (!isOpen) return;
    Audio::choose();
    if (value == "10")
        entry.back();
    else
        entry.type(value[0]);
    board->show(entry);
    int slip = isDivision(sums.front()) && hasPoint(sums.front()) ? entry.firstWrong() : -1;
    if (entry.isComplete() || (slip >= 0 && slip < entry.cursor())) judge();
}

void WorkoutScreen::judge() {
    isOpen = false;
    bool isRight = entry.isRight();
    Audio::play(isRight ? "right" : "wrong");
    if (entry.isComplete())
        board->judge(entry, isRight);
    else
        board->mark({entry.plan().order[static_cast<size_t>(entry.firstWrong())]}, false);
    if (!isRight) {
        Audio::vibrate();
        return after(againIn, &WorkoutScreen::resume);
    }
    if (sums.size() > 1) return after(nextIn, &WorkoutScreen::next);
    tellAnswer();
    after(closesIn, &WorkoutScreen::close);
}

void WorkoutScreen::tellAnswer() {
    const ColumnSum& sum = sums.front();
    Decimal answer = *Decimal::read(entry.plan().answer);
    bool comesOut = !isDivision(sum) || answer * sum.numbers[1].value() == sum.numbers[0].value();
    title->set(inWords(sum) + (comesOut ? " = " : " ≈ ") + answer.text());
}

void WorkoutScreen::resume() {
    entry.resume(entry.firstWrong());
    isOpen = true;
    board->show(entry);
}

void WorkoutScreen::next() {
    sums.erase(sums.begin());
    lay();
}

void WorkoutScreen::close() { Screens::close(object); }

Sequence WorkoutScreen::onReplay(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    if (isPending(&WorkoutScreen::close)) co_return;
    cancelCalls();
    lay();
}

Sequence WorkoutScreen::onTable(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    const ColumnNumber& divisor = sums.front().numbers[1];  // a point is moved away
    Screens::open("TimesTable")->get<TimesTablePopup>()->show(static_cast<int>(divisor.units));
}

Sequence WorkoutScreen::onFill(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    if (isPending(&WorkoutScreen::close)) co_return;
    cancelCalls();
    isOpen = false;
    entry.resume(static_cast<int>(planFor(entry.sum(), entry.settings()).order.size()));
    board->show(entry);
    board->judge(entry, true);
    tellAnswer();
    if (sums.size() > 1) after(closesIn, &WorkoutScreen::next);
}
