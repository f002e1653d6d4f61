#include "play/workout/workout.h"

#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/game_mode.h"
#include "play/popups.h"
#include "questions/answer_lines.h"
#include "questions/digits.h"
#include "shell/audio.h"
#include "shell/gate.h"
#include "store/children.h"

namespace {
Registered<SubGameplayOfOperators> registered;
constexpr float retryAfter = 1.5f, nextAfter = 1.5f, closesAfter = 5;

std::optional<ColumnNumber> columnNumber(const std::string& text) {
    auto value = Decimal::read(text);
    if (!value || *value < Decimal(0) || value->places() > 4) return {};
    int places = value->places();
    return ColumnNumber{static_cast<long long>((*value * powerOfTen(places)).value()), places};
}
}  // namespace

std::vector<ColumnSum> columnWork(const std::string& expression) {
    std::string plain = expression;
    for (auto [shown, sign] : {std::pair{"×", "*"}, {"÷", "/"}, {"−", "-"}, {" ", ""}, {"(", ""}, {")", ""}})
        plain = replaced(plain, shown, sign);
    if (plain.starts_with("-")) {  // -3 + 7 is worked out as 7 - 3, -3 - 7 as 3 + 7
        size_t sign = plain.find_first_of("+-", 1);
        if (sign == plain.npos) return {};
        std::string first = plain.substr(1, sign - 1), second = plain.substr(sign + 1);
        plain = plain[sign] == '+' ? second + "-" + first : first + "+" + second;
    }
    size_t at = plain.find_first_of("+-*/^");
    if (at == plain.npos) return {};
    std::string before = plain.substr(0, at);
    std::vector<ColumnSum> sums;
    while (at != plain.npos) {
        size_t end = std::min(plain.find_first_of("+-*/^", at + 1), plain.size());
        auto first = columnNumber(before), second = columnNumber(plain.substr(at + 1, end - at - 1));
        if (!first || !second) return {};
        ColumnSum sum{plain[at], {*first, *second}};
        if (sum.sign == '-' && first->value() < second->value()) std::swap(sum.numbers[0], sum.numbers[1]);
        if (sum.sign == '/' && second->units == 0) return {};
        if (sum.sign == '/') sum.quotientPlaces = std::min(2, (first->value() / second->value()).places());
        bool isPower = sum.sign == '^';
        if (isPower && (first->places + second->places > 0 || second->units < 2 || second->units > 6)) return {};
        before = planFor(sum, {.choices = !isPower}).answer;
        sums.push_back(sum);
        at = end < plain.size() ? end : plain.npos;
    }
    return sums;
}

void openWorkout(const std::vector<ColumnSum>& sums) {
    if (!sums.empty())
        StackManager::SpawnUIScreen("SubGameplayOfOperators")->get<SubGameplayOfOperators>()->setSums(sums);
}

void SubGameplayOfOperators::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("board", board);
    f("keypad", keypad);
    f("question", question);
    f("table", table);
    f("onKey", &SubGameplayOfOperators::onKey);
    f("onReplayButtonClick", &SubGameplayOfOperators::onReplayButtonClick);
    f("onFillButtonClick", &SubGameplayOfOperators::onFillButtonClick);
    f("onTableButtonClick", &SubGameplayOfOperators::onTableButtonClick);
}

void SubGameplayOfOperators::woken() { world().input.onKey.subscribe(this, &SubGameplayOfOperators::onHardwareKey); }

void SubGameplayOfOperators::started() {
    openedAt = world().time();
    keypad->show(true, false);
}

void SubGameplayOfOperators::hidden() {
    cancelCalls();
    if (auto game = GameMode::live()) game->worked(static_cast<float>(world().time() - openedAt));
}

void SubGameplayOfOperators::setSums(std::vector<ColumnSum> all) {
    sums = std::move(all);
    current = 0;
    lay();
}

void SubGameplayOfOperators::lay() {
    const ColumnSum& sum = sums[current];
    bool fromTens = MultiUserController::GetCurrentChildValueInt("isMulFromTens") == 1;
    entry = ColumnEntry(sum, {.carries = Carries::Typed, .fromTens = fromTens});
    std::string text =
        sum.numbers[0].value().text() + shownSign(std::string(1, sum.sign)) + sum.numbers[1].value().text();
    question->set(sum.sign == '^' ? replaced(text, " ^ ", "^") : text);
    table->setActive(sum.sign == '*' || sum.sign == '/');
    board->show(entry);
    isOpen = true;
}

void SubGameplayOfOperators::onHardwareKey(KeyPress key) {
    if (!StackManager::isOnTop(*this)) return;
    if (auto digit = key.digit())
        onKey(nullptr, std::to_string(*digit));
    else if (key.key == Key::Backspace)
        onKey(nullptr, "10");
}

void SubGameplayOfOperators::onKey(Object*, std::string value) {
    if (!isOpen) return;
    AudioManager::PlayGameplayClickSound();
    if (value == "10")
        entry.back();
    else
        entry.type(value[0]);
    board->show(entry);
    if (entry.isComplete()) judge();
}

void SubGameplayOfOperators::judge() {
    isOpen = false;
    bool right = entry.isRight();
    board->mark(entry.plan().result, right);
    AudioManager::play(right ? "right" : "wrong");
    if (!right)
        after(retryAfter, &SubGameplayOfOperators::again);
    else
        after(current + 1 < sums.size() ? nextAfter : closesAfter, &SubGameplayOfOperators::next);
}

void SubGameplayOfOperators::again() {
    entry.resume(std::max(0, entry.firstWrong()));
    board->show(entry);
    isOpen = true;
}

void SubGameplayOfOperators::next() {
    if (++current < sums.size())
        lay();
    else
        StackManager::close(object);
}

void SubGameplayOfOperators::onReplayButtonClick(Object* button) {
    if (!press(button)) return;
    cancelCalls();
    lay();
}

void SubGameplayOfOperators::onFillButtonClick(Object* button) {
    if (!press(button)) return;
    cancelCalls();
    isOpen = false;
    entry.resume(static_cast<int>(entry.plan().order.size()));
    board->show(entry.plan(), entry.written(), -1);
    board->mark(entry.plan().result, true);
}

Sequence SubGameplayOfOperators::onTableButtonClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    const ColumnNumber& second = sums[current].numbers[1];
    StackManager::SpawnUIScreen("TableDisplayPopup")
        ->get<TableDisplayPopup>()
        ->SetTableDetails(static_cast<int>(second.units));
}
