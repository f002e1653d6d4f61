/*
 * Holds what the game modes share: finding the running one, asking before it is left, colouring
 * its answer lines and opening the result. Whether a round is over is told by the screen on top
 * alone, so no flag has to be kept in step with it.
 */
#include "play/game_mode.h"

#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "shell/game_controller.h"
#include "shell/gate.h"

namespace {
constexpr const char* resultScreen = "DigitAdditionResultScreen";

std::string coloured(std::string line) {
    for (auto [tag, colour] :
         {std::pair{"<right>", "<color=#007A22>"}, {"<wrong>", "<color=#C8102E>"}, {"□", "<color=#ED4427>□</color>"}})
        line = replaced(line, tag, colour);
    return replaced(replaced(line, "</right>", "</color>"), "</wrong>", "</color>");
}
}  // namespace

Event<> GameMode::onQuestionShown;

Ref<GameMode> GameMode::live() {
    auto screen = GameUIController::modeScreen();
    return screen ? screen->get<GameMode>() : Ref<GameMode>();
}

bool GameMode::isOver() { return StackManager::GetPeekScreenName() == resultScreen; }

// Pauses first, so that the game stands still behind the question; false leaves the closing to the
// popup.
bool GameMode::OnBackButton() {
    InputController::DisableInputForDelay(0.5f);
    PauseGame(true);
    StackManager::SpawnUIScreen("ExitGameConfirmPopup");
    return false;
}

void GameMode::drawAnswer(int question, Object& line) const {
    line.getBelow<Text>(true)->set(coloured(answerLine(question)));
}

void GameMode::ShowResultScreen() {
    // A second call finds the result on top and doesn't open another.
    if (isOver()) return;
    InputController::DisableInputForDelay(0.5f);
    StackManager::SpawnUIScreen(resultScreen);
}
