/*
 * Runs a round in which the players race for the same question, and the first right answer closes
 * it. A round goes from resetCall through a countdown to ask and finishQuestion, in turn until the
 * questions run out. One tick a second serves both the countdown and the time limit; startsIn and
 * isOpen tell which of them is on. A right answer and the end of the time both lead to
 * finishQuestion, which stops the clock and moves question on.
 */
#include "modes/duel/duel_mode.h"

#include <algorithm>

#include "platform/show/text.h"
#include "play/bar.h"
#include "shell/audio.h"
#include "shell/game_controller.h"
#include "shell/gate.h"
#include "store/children.h"

namespace {
Registered<DuelModeScript> mode;
constexpr float nextIn = 1.2f, leavesIn = 0.5f, resultIn = 0.5f;
}  // namespace

void DuelModeScript::fields(Fields& f) {
    GameMode::fields(f);
    f("players", players);
    f("timeLeft", timeLeft);
    f("OnAnsOptionClcik", &DuelModeScript::OnAnsOptionClcik);
    f("onPause", &DuelModeScript::onPause);
    f("onHome", &DuelModeScript::onHome);
}

void DuelModeScript::woken() {
    StackManager::OnScreenStatusUpdatedEvent.subscribe(this, &DuelModeScript::onScreenChange);
}

Sequence DuelModeScript::onPause(Object* button) { co_await object->getAbove<GamePlayUI>()->PauseBtnClick(button); }
Sequence DuelModeScript::onHome(Object* button) { co_await object->getAbove<GamePlayUI>()->HomeBtnClick(button); }

void DuelModeScript::resetCall(bool) {
    // Calls still waiting from an earlier round, such as ask or leave, would otherwise act on the
    // new questions.
    cancelCalls();
    const std::string& topic = GameUIController::button().topic;
    TimedSettings settings = timedSettings(topic, "DualMode");
    int choices = std::clamp(MultiUserController::GetCurrentChildValueInt("optionForAnsSelection"), 4, 6);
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
void DuelModeScript::runClock() {
    cancel(&DuelModeScript::tick);
    if ((isOpen || startsIn > 0) && StackManager::isOnTop(*this)) every(1, &DuelModeScript::tick);
}

void DuelModeScript::tick() {
    if (startsIn > 0) {
        // Counts 3, 2, 1, 0 after the start at 4: the first tick leaves the text alone, the next
        // two show "2" and "1", and the fourth asks the first question.
        if (--startsIn == 0) return ask();
        if (startsIn == 3) return;
        for (const auto& player : players) player->wait(std::to_string(startsIn));
        return;
    }
    if (secondsPerQuestion == 0) return;
    --secondsLeft;
    showProgress();
    if (secondsLeft > 0) return;
    for (const auto& player : players) ++player->score.skipped;
    finishQuestion();
    // finishQuestion has already moved question on and stopped the clock; ask starts it again.
    if (question < questions.size()) ask();
}

void DuelModeScript::ask() {
    isOpen = true;
    secondsLeft = secondsPerQuestion;
    for (const auto& player : players) player->ask(questions[question]);
    showProgress();
    runClock();
}

void DuelModeScript::OnAnsOptionClcik(Object* option, std::string answer) {
    if (!InputController::canInput() || !isOpen) return;
    AudioManager::PlayGameplayClickSound();
    auto player = option->getAbove<DuelPlayer>();
    bool isRight = answer == questions[question].answer;
    AudioManager::play(isRight ? "right" : "wrong");
    player->answered(option, isRight);
    if (!isRight) return AudioManager::Vibrate();
    // A wrong tap is not counted when it happens. Once somebody is right, that player gains a
    // right, those who had tried gain a wrong and the others a skipped.
    for (const auto& each : players) {
        int& count = each == player ? each->score.right : each->hasTried ? each->score.wrong : each->score.skipped;
        ++count;
    }
    InputController::DisableInputForDelay(1);
    finishQuestion();
    after(leavesIn, &DuelModeScript::leave);
    // The old question leaves after 0.5 seconds and the next comes after 1.2, when the one second
    // without input is over.
    if (question < questions.size()) after(nextIn, &DuelModeScript::ask);
}

void DuelModeScript::leave() {
    for (const auto& player : players) player->leave();
}

void DuelModeScript::finishQuestion() {
    isOpen = false;
    runClock();
    if (++question == questions.size()) endSoon(resultIn);
}

void DuelModeScript::showProgress() {
    // Once the last of 10 questions is finished, question is 10, and without the cap this would
    // read 11 / 10.
    size_t number = std::min(question + 1, questions.size());
    std::string counter = std::to_string(number) + " / " + std::to_string(questions.size());
    for (const auto& player : players)
        player->showProgress(counter, secondsPerQuestion == 0 ? "∞" : std::to_string(secondsLeft));
    timeLeft->parent()->setActive(secondsPerQuestion > 0);
    if (secondsPerQuestion > 0)
        measure(timeLeft, static_cast<float>(secondsLeft) / static_cast<float>(secondsPerQuestion));
}
