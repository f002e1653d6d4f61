/*
 * Shows the state of the daily challenge on a button in the hub and leads from there to the game
 * or to a popup with the time left. Button and popup both listen to DailyChallenge::onSecond, and
 * call secondPassed() when they appear so as not to wait for the next tick. The popup starts the
 * game through the button's play(), which keeps wasPlayed right whichever way the child comes.
 */
#include "menu/daily_challenge.h"

#include "platform/data/preferences.h"
#include "platform/show/text.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "store/daily_challenge.h"
#include "store/settings.h"

namespace {
Registered<DailyChallengeButton> button;
Registered<DailyChallengeInfoPopup> popup;
}  // namespace

void DailyChallengeButton::fields(Fields& f) {
    f("caption", caption);
    f("badge", badge);
    f("onDailyChallenge", &DailyChallengeButton::onDailyChallenge);
}

void DailyChallengeButton::woken() { DailyChallenge::onSecond.subscribe(this, &DailyChallengeButton::timePassed); }

void DailyChallengeButton::shown() {
    // The time told last, which is empty at first, until the call below brings the present one.
    showTime(timeLeft);
    DailyChallenge::secondPassed();  // tells the time now
}

void DailyChallengeButton::timePassed(std::string time, bool) { showTime(time); }

void DailyChallengeButton::showTime(const std::string& time) {
    timeLeft = time;
    bool isOpen = DailyChallenge::isOpen();
    if (isOpen)
        caption->setId("txt_Today");
    else
        caption->set(time);
    // No badge until the button has been pressed or the popup seen once, and none after playing in
    // this run.
    badge->setActive(isOpen && !wasPlayed && Preferences::get(dailyInfoSeen));
}

void DailyChallengeButton::play() {
    // The badge goes at the next showTime(), not here.
    wasPlayed = true;
    Games::play(
        {.topic = "FunMath", .slot = -1, .name = "txtDailyChallenge", .picture = "star", .screen = "DailyGame"});
}

Sequence DailyChallengeButton::onDailyChallenge(Object* pressedButton) {
    if (!press(pressedButton)) co_return;
    co_await pressed();
    Preferences::set(dailyInfoSeen, true);
    // Asked after the wait, so it counts what is true when the way parts.
    if (DailyChallenge::isOpen())
        play();
    else
        Screens::open("DailyInfo")->get<DailyChallengeInfoPopup>()->showTime();
}

void DailyChallengeInfoPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("info", info);
    f("timer", timer);
    f("play", playButton);
    f("ok", ok);
    f("time", time);
    f("onPlay", &DailyChallengeInfoPopup::onPlay);
}

void DailyChallengeInfoPopup::woken() {
    DailyChallenge::onSecond.subscribe(this, &DailyChallengeInfoPopup::timePassed);
}

// The info view has the play button and "Close", the time view the timer and its ok button.
void DailyChallengeInfoPopup::showView(bool isInfo) {
    Preferences::set(dailyInfoSeen, true);
    info->setActive(isInfo);
    playButton->setActive(isInfo);
    timer->setActive(!isInfo);
    ok->setActive(!isInfo);  // it closes the popup, like the arrow
    object->findDeep("Close")->setActive(isInfo);
    // Last, because timePassed() learns from the timer which view is on. If the challenge is open
    // by then, the time view closes again at once.
    DailyChallenge::secondPassed();  // tells the time now
}

void DailyChallengeInfoPopup::timePassed(std::string left, bool isOpen) {
    time->set(left);
    // The info view stays, as its play button is of use now.
    if (isOpen && timer->isActive()) Screens::close(object);
}

Sequence DailyChallengeInfoPopup::onPlay(Object* pressedButton) {
    if (!press(pressedButton)) co_return;
    co_await pressed();
    auto hub = object->parent()->getBelow<DailyChallengeButton>();
    // Without a hub button under the same parent, or while the challenge is shut, the popup merely
    // closes.
    if (hub && DailyChallenge::isOpen()) hub->play();
    Screens::close(object);
}
