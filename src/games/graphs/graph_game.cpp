/*
 * Drives a round from its first piece to its end, while derived games supply the graph, the next
 * place and what putting a piece does. If the help was never seen on the device, a sequence plays
 * the whole round by itself, then the graph is emptied for the child. Each piece must be reported
 * through placed, which counts it and completes the round after the last one. Waits and sequences
 * are stopped before a new round begins.
 */
#include "games/graphs/graph_game.h"

#include "platform/data/preferences.h"
#include "platform/world/world.h"
#include "shell/audio.h"
#include "shell/gate.h"

void GraphGame::fields(Fields& f) {
    Game::fields(f);
    f("hand", hand);
}

void GraphGame::woken() { world().onResize.subscribe(this, &GraphGame::resized); }

void GraphGame::endPlay() {
    cancelCalls();
    stopSequences();
}

void GraphGame::newRound(bool) {
    endPlay();
    forgive();
    pointAt(nullptr);
    // begin must come before startOver, which shows progress against the new total.
    total = begin();
    startOver();
    isShowing = !Preferences::get(helping.seen);
    onQuestionShown.raise();
    if (!isShowing) return helpSoon();
    start(demonstrate());
}

void GraphGame::startOver() {
    done = retried = 0;
    hasSlipped = false;
    showProgress(done, done, total);
}

Sequence GraphGame::demonstrate() {
    co_await seconds(1);
    for (auto place = next(); place; place = next()) {
        pointAt(place);
        co_await aLook();
        // The piece waits until the game is on top, so nothing is put while another screen covers
        // it.
        co_await until([this] { return isOnTop(); });
        put(place);
        pointAt(nullptr);
        co_await seconds(1);
    }
    hasSeenHow();  // now it is the child's turn
    helpSoon();
}

// The sequence is stopped before hasSeenHow lays the graph again, else it could go on with a cell
// that is gone.
bool GraphGame::stopHelp() {
    cancel(&GraphGame::help);
    stopSequences();
    pointAt(nullptr);
    return hasSeenHow();
}

bool GraphGame::hasSeenHow() {
    // The exchange lets this happen once per demonstration, whether it ran to its end or a tap
    // broke it off.
    if (!std::exchange(isShowing, false)) return false;
    Preferences::set(helping.seen, true);
    startOver();
    lay();
    onQuestionShown.raise();
    return true;
}

void GraphGame::helpSoon(float more) {
    // Drops the earlier wait, so repeated calls put the help off instead of adding more.
    cancel(&GraphGame::help);
    if (helping.pointsAfter > 0) after(helping.pointsAfter + more, &GraphGame::help);
}

void GraphGame::help() {
    if (isOnTopOrLater(&GraphGame::help)) pointOut();
}

void GraphGame::pointOut() { pointAt(next()); }

void GraphGame::pointAt(Object* place) {
    target = place;
    hand->setActive(place != nullptr);
    // Goes through world coordinates, as hand and place may have different parents.
    if (place) hand->setPosition(hand->parent()->fromWorld(place->toWorld()(place->rect().centre())));
}

void GraphGame::resized(Vec) {
    stopTweens(hand);  // on the way to where its target was
    if (target) pointAt(target);
}

void GraphGame::placed() {
    Audio::play("right");
    ++done;
    // Counts pieces, not slips: three wrong taps before one right piece add 1.
    retried += std::exchange(hasSlipped, false);
    showProgress(done, done, total);
    // A demonstration also reaches the total, but must not complete the round.
    if (done < total || isShowing) return;
    cancel(&GraphGame::help);
    complete();
}

bool GraphGame::takesTaps() const { return Gate::isOpen() && (done < total || isShowing); }

void GraphGame::refuse(Object* place, bool isSlip) {
    constexpr float aMoment = 0.7f;  // as long as the cross stands, no other place answers
    // Hides an earlier cross and cancels its timer, which would otherwise take the new cross away
    // too soon.
    forgive();
    hasSlipped |= isSlip;
    Gate::closeFor(aMoment);
    Audio::play("wrong");
    Audio::vibrate();
    refused = place->find("Cross");
    refused->setActive(true);
    after(aMoment, &GraphGame::forgive);
}

void GraphGame::forgive() {
    cancel(&GraphGame::forgive);
    if (refused) refused->setActive(false);
}

Outcome GraphGame::outcome() const {
    return {.rows = Outcome::RightOnly, .right = done, .total = total, .retried = retried, .guesses = retried};
}
