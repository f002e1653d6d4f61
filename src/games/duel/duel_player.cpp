/*
 * Shows one child's half of the duel and holds what a tap does to it. ask opens a fresh question;
 * a wrong answer locks the half for a while until again frees it, and a right one stays marked.
 * The score is counted by DuelGame and only displayed here.
 */
#include "games/duel/duel_player.h"

#include "boards/answer_box.h"
#include "platform/control/control.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"

namespace {
Registered<DuelPlayer> registered;
constexpr int longestInOneLine = 11;
constexpr float wrongLasts = 2;  // whoever taps one answer after the other is slower than who thinks
}  // namespace

void DuelPlayer::fields(Fields& f) {
    f("row", row);
    f("options", options);
    f("start", start);
    f("counter", counter);
    f("clock", clock);
    f("right", right);
}

void DuelPlayer::wait(const std::string& countdown) {
    cancelCalls();
    row->show("");
    options->dealInOrder({}, "");
    start->set(countdown);
    punchScale(start->object, {0.2f, 0.2f}, 0.4f, 4, 0.4f);
}

void DuelPlayer::ask(const DuelQuestion& question) {
    // A pending again from the last question would wipe the marks of this one.
    cancelCalls();
    hasTried = waits = false;
    start->set("");
    // Eleven signs still stay in one line; from twelve on the row may break.
    row->breaks = signCount(question.expression) > longestInOneLine;
    row->show(question.expression);
    options->dealInOrder(question.choices, question.answer);
    // Comes after the row is shown, because write fills the boxes of the current expression.
    write("");
}

void DuelPlayer::write(const std::string& answer) {
    auto numbers = split(answer, "/");
    // "3/4" fills two boxes; an empty answer clears them all.
    numbers.resize(row->boxes().size());
    for (size_t i = 0; i < numbers.size(); ++i) {
        row->boxes()[i]->find("Txt")->get<Text>()->set(numbers[i]);
        showBox(*row->boxes()[i], answer.empty());
    }
}

void DuelPlayer::answered(Object* option, bool isRight) {
    write(options->valueOf(option));
    for (const auto& box : row->boxes()) markBox(*box, isRight);
    options->mark(option, isRight);
    cancelCalls();
    hasTried = true;
    waits = !isRight;
    if (isRight) return;
    // The tapped option stays usable so that it doesn't turn faint, but isWaiting keeps DuelGame
    // from taking it.
    for (const auto& each : options->all()) each->get<Control>()->setUsable(each == option);
    after(wrongLasts, &DuelPlayer::again);
}

void DuelPlayer::tooLate() {
    if (waits) return;  // they are
    for (const auto& each : options->all()) each->get<Control>()->setUsable(false);
}

// hasTried stays set, so the question still counts as wrong if the other child wins it.
void DuelPlayer::again() {
    waits = false;
    options->unmark();
    for (const auto& each : options->all()) each->get<Control>()->setUsable(true);
    write("");
}

void DuelPlayer::leave() { options->leave(); }

void DuelPlayer::showProgress(const std::string& question, const std::string& secondsLeft) {
    counter->set(question);
    clock->set(secondsLeft);
    right->set(std::to_string(score.right));
}
