/*
 * Runs the popups over a game mode: pause with its switches, the way home, and a times table.
 * Hiding a play popup lets the game go on, unless the child has chosen to leave. The switches show
 * the stored settings at the start and write each change at once. The table measures how long it
 * was open and gives that time to the game below it.
 */
#include "play/popups.h"

#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/bar.h"
#include "play/game_mode.h"
#include "shell/audio.h"
#include "shell/gate.h"
#include "shell/keyboard.h"
#include "store/children.h"
#include "store/exam.h"

namespace {
Registered<PlayPopup> popup;
Registered<GamePlayPauseScreen> pause;
Registered<TableDisplayPopup> table;
}  // namespace

void PlayPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("onHomeButtonClick", &PlayPopup::onHomeButtonClick);
}

Sequence PlayPopup::onHomeButtonClick(Object* button) {
    if (!press(button)) co_return;
    // Set before the wait, and so before the popup closes: hidden() reads it and would otherwise
    // start the game again just as it is being left.
    leaves = true;
    co_await pressed();
    StackManager::close(object);
    GamePlayUI::GamePlayCloseEventCalled();
}

// A second tap on the back key would ask at once whether to leave.
bool PlayPopup::OnBackButton() {
    InputController::DisableInputForDelay(0.3f);
    return true;
}

// Every way of closing ends here, the back key too, so the resuming needs no other place. Without
// a running game there is nothing to resume.
void PlayPopup::hidden() {
    if (auto game = GameMode::live(); game && !leaves) game->PauseGame(false);
}

void GamePlayPauseScreen::fields(Fields& f) {
    PlayPopup::fields(f);
    f("music", music);
    f("sound", sound);
    f("vibration", vibration);
    f("onMusic", &GamePlayPauseScreen::onMusic);
    f("onSound", &GamePlayPauseScreen::onSound);
    f("onVibration", &GamePlayPauseScreen::onVibration);
}

void GamePlayPauseScreen::started() {
    music->set(AudioManager::MusicStatus(), false);
    sound->set(AudioManager::SoundStatus(), false);
    vibration->set(MultiUserController::GetCurrentChildValueInt("isShowVibrationInGame") == 1, false);
    // Vibration is offered only without keyboard navigation and outside an exam. Otherwise its
    // switch is hidden and the frame loses that height.
    if (!isKeyBoardNavigation() && !ExamModeHelper::isExamRunning()) return;
    vibration->object->setActive(false);
    auto frame = object->findDeep("Frame");
    frame->setSize(frame->size() - Vec{0, vibration->object->size().y});
}

void GamePlayPauseScreen::onMusic(bool on) {
    AudioManager::PlayButtonClickSound();
    AudioManager::SetMusicStatus(on);
}
void GamePlayPauseScreen::onSound(bool on) {
    AudioManager::PlayButtonClickSound();
    AudioManager::SetSoundStatus(on);
}
void GamePlayPauseScreen::onVibration(bool on) {
    AudioManager::PlayButtonClickSound();
    // Kept for the current child as "1" or "0"; started() takes only 1 as on.
    MultiUserController::SetCurrentChildValue("isShowVibrationInGame", on ? "1" : "0");
}

void TableDisplayPopup::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("row", row);
}

void TableDisplayPopup::started() { openedAt = world().time(); }

void TableDisplayPopup::hidden() {
    auto game = GameMode::live();  // a work-out board counts for itself
    // Seconds between start and hiding, counted only if the game is on top again by then.
    if (game && StackManager::isOnTop(*game)) game->worked(static_cast<float>(world().time() - openedAt));
}

// Fills ten copies of the model row, for 6 from 6, 1, 6 to 6, 10, 60; the last has no line beneath
// it. To be called once per popup, since earlier copies aren't removed.
void TableDisplayPopup::SetTableDetails(int number) {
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
