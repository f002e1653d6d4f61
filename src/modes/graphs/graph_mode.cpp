/*
 * Runs what the graph games share: a round's progress, the hand that shows where to go, the first
 * demonstration and the cross on a wrong place. begin(), next() and put() give it the round, the
 * next open place and the move itself. A first player watches demonstrate(); others get a pointing
 * hand after a while. Both use the same target, so one hand serves for both.
 */
#include "modes/graphs/graph_mode.h"

#include "platform/data/preferences.h"
#include "platform/world/world.h"
#include "shell/audio.h"
#include "shell/gate.h"

void GraphMode::fields(Fields& f) {
    GameMode::fields(f);
    f("hand", hand);
}

void GraphMode::woken() { world().onResize.subscribe(this, &GraphMode::resized); }

void GraphMode::endPlay() {
    cancelCalls();
    stopSequences();
}

void GraphMode::newRound(bool) {
    endPlay();
    // endPlay() may have dropped the call that hides the cross, so it is hidden here directly.
    forgive();
    pointAt(nullptr);
    total = begin();
    startOver();
    isShowing = Preferences::integer(helping.seen) == 0;
    onQuestionShown.raise();
    if (!isShowing) return helpSoon();
    Gate::closeFor(helping.gateClosed);
    start(demonstrate());
}

void GraphMode::startOver() {
    done = 0;
    showProgress(done, done, total);
}

Sequence GraphMode::demonstrate() {
    co_await seconds(helping.startsAfter);
    // next() is asked again after each put(), and the demonstration ends when it has no place
    // left.
    for (auto place = next(); place; place = next()) {
        pointAt(place);
        co_await aLook();
        co_await until([this] { return isOnTop(); });
        put(place);
        pointAt(nullptr);
        co_await seconds(1);
    }
}

bool GraphMode::stopHelp() {
    cancel(&GraphMode::help);
    stopSequences();
    pointAt(nullptr);
    return hasSeenHow();
}

// Only the first call after a demonstration began stores it as seen and returns true. The flag
// changes before the event, so listeners find the new state.
bool GraphMode::hasSeenHow() {
    if (!std::exchange(isShowing, false)) return false;
    Preferences::set(helping.seen, 1);
    onQuestionShown.raise();
    return true;
}

void GraphMode::helpSoon(float more) {
    // Dropping the earlier call keeps a single one waiting, however often this is called.
    cancel(&GraphMode::help);
    if (helping.pointsAfter > 0) after(helping.pointsAfter + more, &GraphMode::help);
}

void GraphMode::help() {
    if (isOnTop())
        pointOut();
    else
        after(1, &GraphMode::help);
}

void GraphMode::pointOut() { pointAt(next()); }

void GraphMode::pointAt(Object* place) {
    // Kept so that resized() can move the hand along with its place.
    target = place;
    hand->setActive(place != nullptr);
    if (place) hand->setPosition(hand->parent()->fromWorld(place->toWorld()(place->rect().centre())));
}

void GraphMode::resized(Vec) {
    if (target) pointAt(target);
}

void GraphMode::placed() {
    Audio::play("right");
    ++done;
    showProgress(done, done, total);
    if (done < total) return;
    hasSeenHow();
    cancel(&GraphMode::help);
    Gate::closeFor(2);
    complete();
}

void GraphMode::refuse(Object* place) {
    // Hides an earlier cross before refused is overwritten, or that one would stay visible.
    forgive();
    Gate::closeFor(1);
    Audio::play("wrong");
    Audio::vibrate();
    refused = place->find("Cross");
    refused->setActive(true);
    after(0.7f, &GraphMode::forgive);
}

void GraphMode::forgive() {
    cancel(&GraphMode::forgive);
    if (refused) refused->setActive(false);
}

Outcome GraphMode::outcome() const { return {.rows = Outcome::RightOnly, .right = done, .total = total}; }
