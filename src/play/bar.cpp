/*
 * Runs the buttons around a game: pause, home, replay, tutorial and the switch of answer type.
 * Each button handler leaves if press refuses, waits for pressed(), and then looks up the game
 * again, since it may have changed during the wait. followGame decides which buttons show, when
 * the bar opens and whenever a question is shown. A replayed answer takes its own path: its
 * tutorial opens after half a second, and the game closes once that tutorial has gone.
 */
#include "play/bar.h"

#include "platform/show/graphic.h"
#include "platform/world/world.h"
#include "play/game_mode.h"
#include "play/replay.h"
#include "shell/game_controller.h"
#include "shell/gate.h"
#include "store/children.h"
#include "store/exam.h"
#include "store/report.h"

namespace {
Registered<GamePlayUI> registered;
// Set when the hand is first shown and never cleared, so later calls swing the button instead,
// unless the hand is forced.
bool isOnceHandShowForTutorialButton = false;  // in this run

Ref<GameMode> gameOnTop() {
    auto game = GameMode::live();
    // A game covered by another screen counts as none, so callers need a single test.
    return game && StackManager::isOnTop(*game) ? game : Ref<GameMode>();
}

// The screen that explains this question; empty: there is none, or the child is to do without.
std::string tutorialOf(const Ref<GameMode>& game) {
    bool isOffered =
        MultiUserController::GetCurrentChildValueInt("isShowTutorialInGame") == 1 && !ExamModeHelper::isExamRunning();
    return game && isOffered ? game->tutorialScreen() : "";
}

void pauseGame() {
    if (auto game = gameOnTop()) game->PauseGame(true);
}

// Since its button was pressed the round may have ended, or another popup may have come.
void openOverGame(const std::string& popup) {
    if (gameOnTop()) StackManager::SpawnUIScreen(popup);
}
}  // namespace

void GamePlayUI::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("tools", tools);
    f("replay", replay);
    f("tutorial", tutorial);
    f("answerType", answerType);
    f("hand", hand);
    f("PauseBtnClick", &GamePlayUI::PauseBtnClick);
    f("HomeBtnClick", &GamePlayUI::HomeBtnClick);
    f("ReplayBtnClick", &GamePlayUI::ReplayBtnClick);
    f("OnTutorialButtonPressed", &GamePlayUI::OnTutorialButtonPressed);
    f("onQuestionTypeClick", &GamePlayUI::onQuestionTypeClick);
}

void GamePlayUI::woken() {
    world().input.onFocus.subscribe(this, &GamePlayUI::focusChanged);
    GameMode::onQuestionShown.subscribe(this, &GamePlayUI::followGame);
    StackManager::OnScreenStatusUpdatedEvent.subscribe(this, &GamePlayUI::topChanged);
}

void GamePlayUI::shown() {
    followGame();
    // A flag left over from an earlier replay would make topChanged close this game at the next
    // change of screens.
    isExplaining = false;
    if (replayedAnswer()) after(0.5f, &GamePlayUI::explainReplay);
}

void GamePlayUI::hidden() {
    ReportCardDataManager::forgetLastQuestion();
    ExamModeHelper::end();
    // The half-second call from shown may still be waiting; it must not open a tutorial for a
    // replay that is over.
    cancel(&GamePlayUI::explainReplay);
    endReplay();
}

void GamePlayUI::explainReplay() {
    std::string screen = tutorialOf(gameOnTop());
    if (screen.empty()) return;  // then the child tries it once more
    StackManager::SpawnUIScreen(screen);
    // Set after the spawn, so a status event raised while the screen opens isn't taken for its
    // end.
    isExplaining = true;
}

// Seen to the end: back to the report.
void GamePlayUI::topChanged(std::string) {
    if (isExplaining && gameOnTop()) GamePlayCloseEventCalled();
}

// A game without a tutorial or a replay has no button for it.
void GamePlayUI::followGame() {
    auto game = GameMode::live();
    // Without a live game the tools stay, while replay, tutorial and answerType go.
    tools->setActive(!game || !game->hasOwnButtons());
    replay->setActive(game && game->hasReplay());
    tutorial->setActive(!tutorialOf(game).empty());
    bool isPlay = !replayedAnswer() && !ExamModeHelper::isExamRunning();  // else it is settled
    answerType->setActive(isPlay && game && game->offersAnswerTypes());
    // The icon shows the other way to answer, not the present one: a game that uses choices gets
    // the keypad.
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
    // Pausing comes before the wait; otherwise the round would go on until the popup is there.
    pauseGame();
    co_await pressed();
    openOverGame("GamePausePopup");
}

Sequence GamePlayUI::HomeBtnClick(Object* button) {
    if (!press(button)) co_return;
    pauseGame();
    co_await pressed();
    if (replayedAnswer())
        GamePlayCloseEventCalled();
    else
        openOverGame("ExitGameConfirmPopup");
}

Sequence GamePlayUI::ReplayBtnClick(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    if (auto game = GameMode::live()) game->retryQuestion();
}

Sequence GamePlayUI::OnTutorialButtonPressed(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    std::string screen = tutorialOf(gameOnTop());
    if (screen.empty()) co_return;
    // Noted only once there is a screen to open, so a tap that leads nowhere leaves nothing in the
    // report.
    ReportCardDataManager::SetTutorialDataForReport();
    StackManager::SpawnUIScreen(screen);
}

void GamePlayUI::GamePlayCloseEventCalled() {
    // The game is told first, while it is still the live one; only then does the menu come back.
    if (auto game = GameMode::live()) game->closeButtonClick();
    GameUIController::backFromGamePlay();
    InputController::DisableInputForDelay(0.5f);  // a second tap isn't meant for the menu
}

void GamePlayUI::focusChanged(bool has) {
    if (has || replayedAnswer()) return;
    pauseGame();
    // Losing the focus twice within 0.02 seconds leaves one waiting call, and so one popup.
    cancel(&GamePlayUI::focusChangePopupShow);
    after(0.02f, &GamePlayUI::focusChangePopupShow);
}

void GamePlayUI::focusChangePopupShow() { openOverGame("GamePausePopup"); }

Ref<GamePlayUI> GamePlayUI::current() {
    auto game = GameMode::live();
    return game ? game->object->getAbove<GamePlayUI>() : Ref<GamePlayUI>();
}

void GamePlayUI::showTutorialBtnAnimtion(bool isHandForcefully) {
    auto bar = current();
    if (!bar || !bar->tutorial->isShown()) return;
    // Hand and swing exclude each other, so whichever is there goes first.
    stopTutorialBtnAnimation();
    if (!isHandForcefully && isOnceHandShowForTutorialButton) {
        turnTo(bar->tutorial, 10, 0.2f).swings().named("learn");
        return;
    }
    isOnceHandShowForTutorialButton = true;
    bar->hand->setParent(bar->tutorial);
    bar->hand->setAnchoredPosition({});
    bar->hand->setActive(true);
}

void GamePlayUI::stopTutorialBtnAnimation() {
    auto bar = current();
    if (!bar) return;
    bar->hand->setActive(false);
    stopTweens("learn");
    // A swing can be cut off halfway, which would leave the button tilted.
    bar->tutorial->setRotation(0);
}
