#include "menu/daily_challenge.h"

#include "platform/data/preferences.h"
#include "platform/show/text.h"
#include "shell/game_controller.h"
#include "shell/gate.h"
#include "store/daily_challenge.h"

namespace {
Registered<DailyChallengeButton> button;
Registered<DailyChallengeInfoPopup> popup;
constexpr const char* wasShown = "isShowDailyChallengeMode";
}  // namespace

void DailyChallengeButton::fields(Fields& f) {
    f("caption", caption);
    f("badge", badge);
    f("onDailyChallenge", &DailyChallengeButton::onDailyChallenge);
}

void DailyChallengeButton::woken() {
    DailyChallengeController::OnTimerUpdateEvent.subscribe(this, &DailyChallengeButton::timePassed);
}

void DailyChallengeButton::timePassed(std::string time, bool, bool) { showTime(time); }

void DailyChallengeButton::showTime(const std::string& time) {
    timeLeft = time;
    bool isOpen = DailyChallengeController::isDailyChallengeTimerClose();
    if (isOpen)
        caption->setId("txt_Today");
    else
        caption->set(time);
    badge->setActive(isOpen && !wasPlayed && Preferences::integer(wasShown) == 1);
}

void DailyChallengeButton::play() {
    wasPlayed = true;
    GameUIController::play({.topic = "FunMath",
                            .slot = -1,
                            .text = "txtDailyChallenge",
                            .picture = "star",
                            .screen = "DailyChallengeMode",
                            .launch = {}});
}

Sequence DailyChallengeButton::onDailyChallenge(Object* pressedButton) {
    if (!press(pressedButton)) co_return;
    co_await pressed();
    Preferences::set(wasShown, 1);
    if (DailyChallengeController::isDailyChallengeTimerClose())
        play();
    else
        StackManager::SpawnUIScreen("DailyChallengeInfoPopup")->get<DailyChallengeInfoPopup>()->onTimePopupCalled();
}

void DailyChallengeInfoPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("info", info);
    f("timer", timer);
    f("play", playButton);
    f("ok", ok);
    f("time", time);
    f("onPlayButtonClick", &DailyChallengeInfoPopup::onPlayButtonClick);
}

void DailyChallengeInfoPopup::woken() {
    Preferences::set(wasShown, 1);
    DailyChallengeController::OnTimerUpdateEvent.subscribe(this, &DailyChallengeInfoPopup::timePassed);
}

void DailyChallengeInfoPopup::showView(bool isInfo) {
    info->setActive(isInfo);
    playButton->setActive(isInfo);
    timer->setActive(!isInfo);
    ok->setActive(!isInfo);
    DailyChallengeController::secondPassed();  // tells the time now
}

void DailyChallengeInfoPopup::timePassed(std::string left, bool isOpen, bool) {
    time->set(left);
    if (isOpen && timer->isActive()) StackManager::close(object);
}

Sequence DailyChallengeInfoPopup::onPlayButtonClick(Object* pressedButton) {
    if (!press(pressedButton)) co_return;
    co_await pressed();
    StackManager::close(object);
    if (!DailyChallengeController::isDailyChallengeTimerClose()) co_return;
    if (auto hub = StackManager::PeekScreen()->getBelow<DailyChallengeButton>()) hub->play();
}
