/*
 * Runs the popups that lie over a round. Leaving waits for the button's press to play out and then
 * hands over to the bar, which stops the game and brings the menu back. The pause switches are
 * filled from what is stored when the popup starts, and each change is written at once, so closing
 * has nothing to save. The times table notes when it started and reports that moment to the round
 * when it is hidden.
 */
#include "play/pause.h"

#include "platform/device/device.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/game_bar.h"
#include "play/round_game.h"
#include "shell/audio.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<PlayPopup> popup;
Registered<PausePopup> pause;
Registered<TimesTablePopup> table;
}  // namespace

void PlayPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("onHome", &PlayPopup::onHome);
}

Sequence PlayPopup::onHome(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    GameBar::leaveGame();
}

// A second tap on the back key would ask at once whether to leave.
bool PlayPopup::mayClose() {
    Gate::closeFor(0.3f);
    return true;
}

void PausePopup::fields(Fields& f) {
    PlayPopup::fields(f);
    f("music", music);
    f("sound", sound);
    f("vibration", vibration);
    f("onMusic", &PausePopup::onMusic);
    f("onSound", &PausePopup::onSound);
    f("onVibration", &PausePopup::onVibration);
}

void PausePopup::started() {
    music->set(Audio::hasMusic(), false);
    sound->set(Audio::hasSound(), false);
    vibration->set(Children::get(vibrationOn), false);
    // The vibration switch goes if the device can't vibrate, and in a test in any case. The frame
    // gets lower by the height of the switch, so that no hole is left.
    if (Device::canVibrate() && !Games::isFor(Purpose::Test)) return;
    vibration->object->setActive(false);
    auto frame = object->findDeep("Frame");
    frame->setSize(frame->size() - Vec{0, vibration->object->size().y});
}

void PausePopup::onMusic(bool on) {
    Audio::press();
    Audio::setMusic(on);
}
void PausePopup::onSound(bool on) {
    Audio::press();
    Audio::setSound(on);
}
void PausePopup::onVibration(bool on) {
    Audio::press();
    Children::set(vibrationOn, on);
}

void TimesTablePopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("row", row);
}

void TimesTablePopup::started() { openedAt = world().time(); }

// Passes on the starting moment, not the length; openedAt must therefore be set before the popup
// is hidden.
void TimesTablePopup::hidden() { RoundGame::workedSince(openedAt); }

void TimesTablePopup::show(int number) {
    // Each line is a copy of the model row, filled before it is shown: for 7 the third reads 7, 3,
    // 21. The model is hidden at the end but the copies stay, so a second call would add ten more
    // lines.
    for (int i = 1; i <= 10; ++i) {
        Object* line = row->copy("Table_" + std::to_string(number) + "_" + std::to_string(i));
        line->find("First")->get<Text>()->set(std::to_string(number));
        line->find("Second")->get<Text>()->set(std::to_string(i));
        line->find("Answer")->get<Text>()->set(std::to_string(number * i));
        if (i == 10) line->find("Line")->setActive(false);
        line->setActive(true);
        line->setParent(row->parent());
    }
    row->setActive(false);
}
