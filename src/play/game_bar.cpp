#include "play/game_bar.h"

#include "locale/locale.h"
#include "platform/show/graphic.h"
#include "platform/world/world.h"
#include "play/replay.h"
#include "play/round_game.h"
#include "shell/book.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "store/children.h"
#include "store/exam.h"
#include "store/report.h"
#include "store/settings.h"

namespace {
Registered<GameBar> registered;
bool hasPointed = false;   // in this run
bool isExplained = false;  // the question on the screen

Ref<Game> gameOnTop() {
    auto game = Game::live();
    return game && Screens::isOnTop(*game) ? game : Ref<Game>();
}

// The screen that explains this question; empty: there is none, or the child is to do without. The report explains in
// any case.
std::string tutorialOf(const Ref<Game>& game) {
    const bool isOffered =
        Games::isFor(Purpose::Report) || (Children::get(tutorialsOffered) && !Games::isFor(Purpose::Test));
    return game && isOffered ? game->tutorialScreen() : "";
}

void pauseGame() {
    if (auto game = gameOnTop()) game->paused();
}

// Since its button was pressed the round may have ended, another popup may have come, or a test may have gone on to
// its next game.
void openOver(const Ref<Game>& game, const std::string& popup) {
    if (game && game == gameOnTop()) Screens::open(popup);
}
}  // namespace

void GameBar::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("tools", tools);
    f("replay", replay);
    f("tutorial", tutorial);
    f("answerType", answerType);
    f("hand", hand);
    f("onPause", &GameBar::onPause);
    f("onHome", &GameBar::onHome);
    f("onReplay", &GameBar::onReplay);
    f("onTutorial", &GameBar::onTutorial);
    f("switchInput", &GameBar::switchInput);
}

void GameBar::woken() {
    world().input.onFocus.subscribe(this, &GameBar::focusChanged);
    Game::onQuestionShown.subscribe(this, &GameBar::followGame);
    Screens::onTopChange.subscribe(this, &GameBar::topChanged);
}

void GameBar::shown() {
    followGame();
    isExplaining = false;
    if (Games::isFor(Purpose::Report)) after(0.5f, &GameBar::explainReplay);
}

void GameBar::hidden() {
    AnswerReport::beginQuestion();
    Exam::end();
    cancel(&GameBar::explainReplay);
    endReplay();
}

void GameBar::explainReplay() {
    std::string screen = tutorialOf(gameOnTop());
    if (screen.empty()) return;  // then the child tries it once more
    Screens::open(screen);
    isExplaining = true;
}

// Seen to the end: back to the report.
void GameBar::topChanged(std::string) {
    if (isExplaining && gameOnTop()) leaveGame();
}

// A game without a tutorial or a replay has no button for it.
void GameBar::followGame() {
    auto game = Game::live();
    auto round = RoundGame::live();
    tools->setActive(!game || !game->hasOwnButtons);
    replay->setActive(round && round->canReplay());
    tutorial->setActive(!tutorialOf(game).empty());
    bool isPlay = !Games::isFor(Purpose::Report) && !Games::isFor(Purpose::Test);  // else it is settled
    answerType->setActive(isPlay && round && round->offersAnswerTypes());
    if (round)
        answerType->find("Icon")->get<Image>()->setSprite(Sprite::named(round->usesChoices() ? "keypad" : "choices"));
    focusChanged(world().input.isInFront());  // who has left since the press that began it
}

Sequence GameBar::switchInput(Object* button) {
    if (!press(button)) co_return;
    auto round = RoundGame::live();
    co_await pressed();
    if (round) round->switchInput();
}

Sequence GameBar::onPause(Object* button) {
    if (!press(button)) co_return;
    auto game = gameOnTop();
    pauseGame();
    co_await pressed();
    openOver(game, "PausePopup");
}

Sequence GameBar::onHome(Object* button) {
    if (!press(button)) co_return;
    auto game = gameOnTop();
    pauseGame();
    co_await pressed();
    if (Games::isFor(Purpose::Report))
        leaveGame();
    else
        openOver(game, "LeaveGamePopup");
}

// At once: who types on while the button bounces writes the new answer.
void GameBar::onReplay(Object* button) {
    if (!press(button)) return;
    if (auto round = RoundGame::live()) round->askAgain();
}

Sequence GameBar::onTutorial(Object* button) {
    if (!press(button)) co_return;
    auto game = gameOnTop();
    co_await pressed();
    const std::string screen = game == gameOnTop() ? tutorialOf(game) : "";
    if (screen.empty()) co_return;
    AnswerReport::tutorialOpened();
    isExplained = true;
    Screens::open(screen);
}

void GameBar::leaveGame() {
    stopPointing();  // or the hand would be there in the next game
    if (auto game = Game::live()) game->endPlay();
    Sprite game = wholeScreen();
    Games::backToMenu();
    turnPageFrom(game);
    Gate::closeFor(0.5f);  // a second tap isn't meant for the menu
}

void GameBar::focusChanged(bool has) {
    if (has || Games::isFor(Purpose::Report)) return;
    pauseGame();
    cancel(&GameBar::showPause);
    after(0.02f, &GameBar::showPause);
}

void GameBar::showPause() {
    if (auto game = gameOnTop(); game && game->canBePaused()) Screens::open("PausePopup");
}

Ref<GameBar> GameBar::current() {
    auto game = Game::live();
    return game ? game->object->getAbove<GameBar>() : Ref<GameBar>();
}

void GameBar::beginQuestion() { isExplained = false; }

void GameBar::pointAtTutorial(bool always) {
    auto bar = current();
    if (!bar || !bar->tutorial->isShown() || (isExplained && !always)) return;
    stopPointing();
    if (!always && hasPointed) {
        turnTo(bar->tutorial, 10, 0.2f).swings(16).named("learn");
        return;
    }
    hasPointed = true;
    bar->hand->setParent(bar->tutorial);
    bar->hand->setRotation(readsFromRight() ? -140 : 140);
    bar->hand->setAnchoredPosition({});
    bar->hand->setActive(true);
}

void GameBar::stopPointing() {
    auto bar = current();
    if (!bar) return;
    bar->hand->setActive(false);
    stopTweens("learn");
    bar->tutorial->setRotation(0);
}
