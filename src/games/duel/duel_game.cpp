/*
 * Runs a duel: a countdown, then question after question, each ended by a right answer or by the
 * clock. One tick serves both phases: startsIn above zero means the countdown, isOpen a question
 * that can be answered. runClock starts or stops that tick, so it has to be called when isOpen or
 * the top screen changes. finishQuestion closes a question and moves on the index, which is why
 * the callers compare it with the size before they ask again.
 */
#include "games/duel/duel_game.h"

#include <algorithm>

#include "play/game_bar.h"
#include "shell/audio.h"
#include "shell/games.h"
#include "shell/gate.h"

namespace {
Registered<DuelGame> registered;
// In seconds. The options leave before the next question comes.
constexpr float nextIn = 1.2f, leavesIn = 0.5f, resultIn = 0.5f;
}  // namespace

void DuelGame::fields(Fields& f) {
    Game::fields(f);
    f("players", players);
    f("timeLeft", timeLeft);
    f("onAnswer", &DuelGame::onAnswer);
    f("onPause", &DuelGame::onPause);
    f("onHome", &DuelGame::onHome);
}

void DuelGame::woken() { Screens::onTopChange.subscribe(this, &DuelGame::onScreenChange); }

Sequence DuelGame::onPause(Object* button) { co_await object->getAbove<GameBar>()->onPause(button); }
Sequence DuelGame::onHome(Object* button) { co_await object->getAbove<GameBar>()->onHome(button); }

void DuelGame::newRound(bool) {
    // An ask or leave still pending from the round before would otherwise run into this one.
    cancelCalls();
    const std::string& topic = Games::way().topic;
    TimedSettings settings = timedSettings(Games::way());
    int choices = choicesWanted();
    questions = duelRound(topic, settings, choices);
    question = 0;
    secondsPerQuestion = secondsLeft = settings.timer;
    startsIn = 4;  // "3" stands for two seconds
    isOpen = false;
    for (const auto& player : players) {
        player->score = {.rows = Outcome::RightWrongSkipped, .total = static_cast<int>(questions.size())};
        player->wait("3");
    }
    showProgress();
    runClock();
    onQuestionShown.raise();
}

// It stands still while another screen is on top.
void DuelGame::runClock() {
    // Cancelling first means that repeated calls never leave two ticks running.
    cancel(&DuelGame::tick);
    if ((isOpen || startsIn > 0) && isOnTop()) every(1, &DuelGame::tick);
}

void DuelGame::tick() {
    if (startsIn > 0) {
        // Four ticks in all: at 3 the "3" already stands there, then "2" and "1" are written, and
        // at 0 the first question comes.
        if (--startsIn == 0) return ask();
        if (startsIn == 3) return;
        for (const auto& player : players) player->wait(std::to_string(startsIn));
        return;
    }
    // Zero seconds mean no limit: the question waits for a right answer.
    if (secondsPerQuestion == 0) return;
    --secondsLeft;
    showProgress();
    if (secondsLeft > 0) return;
    // When time runs out it counts as skipped for both, even for a child who has tried.
    for (const auto& player : players) ++player->score.skipped;
    finishQuestion();
    if (question < questions.size()) ask();
}

void DuelGame::ask() {
    isOpen = true;
    Gate::closeFor(0.5f);  // before, nobody has seen the answers: a tap was meant for the last question
    secondsLeft = secondsPerQuestion;
    for (const auto& player : players) player->ask(questions[question]);
    showProgress();
    runClock();
}

void DuelGame::onAnswer(Object* option, std::string answer) {
    auto player = option->getAbove<DuelPlayer>();
    // Taps are dropped while the gate is closed, between questions, and while this child waits
    // after a wrong answer.
    if (!Gate::isOpen() || !isOpen || player->isWaiting()) return;
    Audio::choose();
    bool isRight = answer == questions[question].answer;
    Audio::play(isRight ? "right" : "wrong");
    player->answered(option, isRight);
    // The question stays open, and nothing is counted yet: that is decided when it ends.
    if (!isRight) return Audio::vibrate();
    for (const auto& each : players) {
        // Picks the one counter to raise: right for the winner; for the other, wrong after a vain
        // try and skipped without one.
        int& count = each == player ? each->score.right : each->hasTried ? each->score.wrong : each->score.skipped;
        ++count;
        if (each != player) each->tooLate();
    }
    // Must come before finishQuestion moves the index, so the counter still shows the number of
    // this question.
    showProgress();
    Gate::closeFor(1);
    finishQuestion();
    after(leavesIn, &DuelGame::leave);
    if (question < questions.size()) after(nextIn, &DuelGame::ask);
}

void DuelGame::leave() {
    for (const auto& player : players) player->leave();
}

void DuelGame::finishQuestion() {
    isOpen = false;
    runClock();
    if (++question == questions.size()) endSoon(resultIn);
}

void DuelGame::showProgress() {
    // Without questions this gives "0 / 0" instead of "1 / 0".
    size_t number = std::min(question + 1, questions.size());
    std::string counter = std::to_string(number) + " / " + std::to_string(questions.size());
    for (const auto& player : players)
        player->showProgress(counter, secondsPerQuestion == 0 ? "∞" : std::to_string(secondsLeft));
    timeLeft->parent()->setActive(secondsPerQuestion > 0);
    // Without a limit there is nothing to measure, and the division would be by zero.
    if (secondsPerQuestion > 0)
        measure(timeLeft, static_cast<float>(secondsLeft) / static_cast<float>(secondsPerQuestion));
}
