/*
 * Gives board games their help and their waiting times. helpAfter starts a countdown that ends
 * with the hand on nextMove, while BoardHint shows a copy of the board on which the game marks a
 * move. Both waiting times are points on the world clock: restsUntil holds back taps, and
 * movesUntil tells the hint how long the board will still change.
 */
#include "play/board_game.h"

#include <algorithm>

#include "platform/control/control.h"
#include "platform/motion/tween.h"
#include "platform/world/world.h"
#include "shell/gate.h"

namespace {
Registered<PointingHand> hand;
Registered<BoardHint> hint;
constexpr float looksFirst = 0.6f;  // the child sees the board as it is, and then the move
}  // namespace

void PointingHand::frame() {
    if (!target || !target->isShown()) return away();
    Vec place = target->toWorld()(target->rect().centre());
    // The target may move or scroll, so the place is worked out in each frame but set only when it
    // differs.
    if (object->worldPosition() != place) object->setWorldPosition(place);
}

void PointingHand::pointAt(Object* where) {
    target = where;
    object->setActive(true);
    // Without this the hand could be seen at its old place until the next frame.
    frame();
}

void PointingHand::press() { stopTweens(object->child(0)); }
void PointingHand::away() { object->setActive(false); }

void BoardGame::fields(Fields& f) {
    Game::fields(f);
    f("play", play);
    f("hand", hand);
    f.may("hintScreen", hintScreen);
}

void BoardGame::helpAfter(float seconds) {
    // Drops the countdown that is running, so the seconds count from the latest call.
    noHelp();
    after(seconds, &BoardGame::help);
}

void BoardGame::noHelp() {
    cancel(&BoardGame::help);
    hand->away();
}

void BoardGame::help() {
    if (isOnTopOrLater(&BoardGame::help)) showHelp();
}

void BoardGame::showHelp() {
    if (auto move = nextMove()) hand->pointAt(move);
}

void BoardGame::setFirstTime(bool isFirst) {
    isFirstTime = isFirst;
    // tutorialScreen depends on isFirstTime, so the flag is set before listeners ask for it again.
    onQuestionShown.raise();
}

void BoardGame::rest(float seconds) {
    restsUntil = world().time() + seconds;
    movesOn(seconds);
}

// This time only moves later: 3 seconds asked at 10 give 13, and 1 second asked at 11 leaves it at
// 13. restsUntil is simply replaced.
void BoardGame::movesOn(float seconds) { movesUntil = std::max(movesUntil, world().time() + seconds); }
float BoardGame::movesFor() const { return static_cast<float>(std::max(0., movesUntil - world().time())); }
bool BoardGame::takesTaps() const { return Gate::isOpen() && world().time() >= restsUntil; }

void BoardGame::moveFocus(const Object& from) {
    auto control = from.get<Control>();
    // Only the control that holds the focus hands it on; for a child who plays by touch nothing
    // changes.
    if (!control || world().focus.chosen() != control) return;
    for (Direction way : {Direction::Right, Direction::Left, Direction::Down, Direction::Up})
        if (auto next = control->neighbour(way); next && next->object->isWithin(play))
            return world().focus.choose(next);
    world().focus.choose(firstControl());
}

void BoardHint::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("room", room);
}

void BoardHint::woken() { world().onResize.subscribe(this, &BoardHint::resized); }

void BoardHint::started() {
    auto game = Game::live() ? Game::live()->object->get<BoardGame>() : Ref<BoardGame>();
    if (!game) return;
    const float moves = game->movesFor();
    // With 2 seconds of movement left the board is copied now and again at 2, and the move is
    // marked at 2.6.
    show();
    if (moves > 0) after(moves, &BoardHint::show);
    after(moves + looksFirst, &BoardHint::mark);
}

void BoardHint::show() {
    auto game = Game::live()->object->get<BoardGame>();
    Vec size = game->play->size(), space = room->size();
    if (copy) destroy(copy);
    copy = game->play->copy("Play");
    for (Control* control : copy->allBelow<Control>(true)) control->setEnabled(false);
    copy->setParent(room);
    copy->setAnchors({.5f, .5f}, {.5f, .5f});
    copy->setPivot({.5f, .5f});
    copy->setSizeDelta(size);
    copy->setAnchoredPosition({});
    // Shrinks to fit but never enlarges: a board of 800 by 600 in a room of 400 by 450 gets min(1,
    // 0.5, 0.75) = 0.5.
    copy->setScale(std::min({1.f, space.x / size.x, space.y / size.y}));
}

void BoardHint::mark() {
    if (auto game = Game::live()) game->object->get<BoardGame>()->markMove(*copy);
}

// The game has laid its board anew.
void BoardHint::resized(Vec) {
    // Calls still waiting from the first start would otherwise copy and mark alongside the new
    // ones.
    cancelCalls();
    started();
}
