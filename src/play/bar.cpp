#include "play/bar.h"

#include "platform/show/graphic.h"
#include "platform/world/world.h"
#include "play/game_mode.h"
#include "shell/game_controller.h"
#include "shell/gate.h"
#include "store/exam.h"
#include "store/report.h"

static Registered<GamePlayUI> registered;

void GamePlayUI::fields(Fields& f) {
    ScreenRoot::fields(f);
    f.may("replay", replay);
    f.may("tutorial", tutorial);
    f.may("answerType", answerType);
    f("PauseBtnClick", &GamePlayUI::PauseBtnClick);
    f("HomeBtnClick", &GamePlayUI::HomeBtnClick);
    f("ReplayBtnClick", &GamePlayUI::ReplayBtnClick);
    f("OnTutorialButtonPressed", &GamePlayUI::OnTutorialButtonPressed);
    f("onQuestionTypeClick", &GamePlayUI::onQuestionTypeClick);
}

void GamePlayUI::woken() {
    world().input.onFocus.subscribe(this, &GamePlayUI::focusChanged);
    GameMode::onQuestionShown.subscribe(this, &GamePlayUI::followGame);
}

void GamePlayUI::shown() { followGame(); }

void GamePlayUI::hidden() {
    ReportCardDataManager::forgetLastQuestion();
    ExamModeHelper::end();
}

// A game without a tutorial or a replay has no button for it.
void GamePlayUI::followGame() {
    auto game = GameMode::live();
    if (replay) replay->setActive(game && game->hasReplay());
    if (tutorial) tutorial->setActive(game && !game->tutorialScreen().empty());
    if (!answerType) return;
    answerType->setActive(game && game->offersAnswerTypes());
    if (game)
        answerType->find("Icon")->get<Image>()->setSprite(Sprite::named(game->usesChoices() ? "keypad" : "choices"));
}

Sequence GamePlayUI::onQuestionTypeClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    if (auto game = GameMode::live()) game->onQuestionTypeClick();
}

Sequence GamePlayUI::PauseBtnClick(Object* button) {
    if (!press(button)) co_return;
    if (auto game = GameMode::live()) game->PauseGame(true);
    co_await pressed();
    StackManager::SpawnUIScreen("GamePausePopup");
}

Sequence GamePlayUI::HomeBtnClick(Object* button) {
    if (!press(button)) co_return;
    if (auto game = GameMode::live()) game->PauseGame(true);
    co_await pressed();
    StackManager::SpawnUIScreen("ExitGameConfirmPopup");
}

Sequence GamePlayUI::ReplayBtnClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    if (auto game = GameMode::live()) game->retryQuestion();
}

Sequence GamePlayUI::OnTutorialButtonPressed(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    auto game = GameMode::live();
    if (!game || game->tutorialScreen().empty()) co_return;
    ReportCardDataManager::SetTutorialDataForReport();
    StackManager::SpawnUIScreen(game->tutorialScreen());
}

void GamePlayUI::GamePlayCloseEventCalled() {
    if (auto game = GameMode::live()) game->closeButtonClick();
    GameUIController::backFromGamePlay();
}

void GamePlayUI::focusChanged(bool has) {
    auto game = GameMode::live();
    if (has || !game || !StackManager::isOnTop(*game)) return;
    game->PauseGame(true);
    cancel(&GamePlayUI::focusChangePopupShow);
    after(0.02f, &GamePlayUI::focusChangePopupShow);
}

void GamePlayUI::focusChangePopupShow() {
    if (auto game = GameMode::live(); game && StackManager::isOnTop(*game))
        StackManager::SpawnUIScreen("GamePausePopup");
}
