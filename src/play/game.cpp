/*
 * Does what games have in common: finding the one being played, showing how far it has come, and
 * handling the ways out of it. Progress goes to a counter and a pencil, either of which a screen
 * may lack. A game closes through the leave popup or, for a report, at once; its end leads to the
 * result screen, which is opened once.
 */
#include "play/game.h"

#include "platform/data/characters.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "play/game_bar.h"
#include "shell/book.h"
#include "shell/games.h"
#include "shell/gate.h"

namespace {
constexpr float shortestPencil = 88;
}  // namespace

std::string coloured(std::string line) {
    for (auto [tag, colour] :
         {std::pair{"<right>", "<color=#007A22>"}, {"<wrong>", "<color=#C8102E>"}, {"□", "<color=#ED4427>□</color>"}})
        line = replaced(line, tag, colour);
    return replaced(replaced(line, "</right>", "</color>"), "</wrong>", "</color>");
}

Event<> Game::onQuestionShown;

void Game::fields(Fields& f) {
    ScreenRoot::fields(f);
    f.may("counter", counter);
    f.may("progress", progress);
    f.may("hasOwnButtons", hasOwnButtons);
    f.may("resultScreen", resultScreen);
}

Ref<Game> Game::live() {
    auto screen = Games::screen();
    return screen ? screen->get<Game>() : Ref<Game>();
}

bool Game::isOver() {
    auto game = live();
    return game && Screens::topName() == game->resultScreen;
}

// False in both cases: the screen isn't closed by the caller, but by leaveGame, here or after the
// popup.
bool Game::mayClose() {
    if (Games::isFor(Purpose::Report)) {
        GameBar::leaveGame();
        return false;
    }
    Gate::closeFor(0.5f);
    paused();
    Screens::open("LeaveGamePopup");
    return false;
}

void Game::showProgress(int number, int done, int total) {
    if (counter) counter->set(std::to_string(number) + " / " + std::to_string(total));
    showDone(done, total);
}

void Game::showDone(int done, int total) {
    if (progress && total > 0) measure(progress, static_cast<float>(done) / static_cast<float>(total));
}

void Game::measure(Object* pencil, float part) {
    float now = pencil->size().x;
    // The new anchors alone would make the pencil jump, so the size delta first takes back what
    // they add. In a track of 400, half way with a pencil of 88, it is 88 - 200 = -112. It then
    // grows to 44, which makes the pencil 244 long; at the end it fills all 400.
    pencil->setAnchors({0, 0}, {part, 1});
    pencil->setSizeDelta({now - part * pencil->parent()->size().x, 0});
    resizeTo(pencil, {shortestPencil * (1 - part), 0}, 0.4f);
}

void Game::endSoon(float seconds) { after(seconds, &Game::end); }

void Game::end() {
    if (!isOver() && isOnTopOrLater(&Game::end)) showResult();
}

void Game::showResult() {
    if (isOver()) return;
    Gate::closeFor(1);  // half of that the page turns; who still answers presses nothing here
    // Taken before the result opens, as the page that turns away must still show the game.
    Sprite game = wholeScreen();
    Screens::open(resultScreen);
    turnPageFrom(game);
}
