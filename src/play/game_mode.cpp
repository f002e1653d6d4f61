#include "play/game_mode.h"

#include "shell/game_controller.h"
#include "shell/gate.h"

namespace {
constexpr const char* resultScreen = "DigitAdditionResultScreen";
}

Event<> GameMode::onQuestionShown;

Ref<GameMode> GameMode::live() {
    auto screen = GameUIController::modeScreen();
    return screen ? screen->get<GameMode>() : Ref<GameMode>();
}

bool GameMode::isOver() { return StackManager::GetPeekScreenName() == resultScreen; }

bool GameMode::OnBackButton() {
    InputController::DisableInputForDelay(0.5f);
    PauseGame(true);
    StackManager::SpawnUIScreen("ExitGameConfirmPopup");
    return false;
}

void GameMode::ShowResultScreen() {
    if (isOver()) return;
    InputController::DisableInputForDelay(0.5f);
    StackManager::SpawnUIScreen(resultScreen);
}
