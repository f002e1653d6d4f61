/*
 * Keeps the shared parts of a geometry game in step: a new question clears what was given and
 * starts the wait for its explanation again, and a resize shares out the room once there are
 * questions.
 */
#include "games/geometry/geometry_game.h"

#include "platform/world/world.h"
#include "shell/games.h"

void GeometryGame::fields(Fields& f) {
    RoundGame::fields(f);
    f("picture", picture);
    f("panel", panel);
    f("nib", nib);
}

void GeometryGame::woken() {
    RoundGame::woken();
    world().onResize.subscribe(this, &GeometryGame::resized);
}

std::string GeometryGame::levels(char last) {
    std::string levels = choiceOfButton(levelsChosen);
    // If no digit from 1 to last remains, "1" stands in, so callers get at least one level.
    std::erase_if(levels, [&](char c) { return c < '1' || c > last; });
    return levels.empty() ? "1" : levels;
}

void GeometryGame::ask(Why) {
    given.clear();
    cancel(&GeometryGame::explain);
    explainSoon();
}

void GeometryGame::explainSoon() {
    if (!isPending(&GeometryGame::explain)) after(1, &GeometryGame::explain);
}

void GeometryGame::explain() {
    // The round may have moved on, or something may cover it, since the wait began.
    if (state().state == Round::Open && isOnTop()) explainNew();
}

void GeometryGame::resized(Vec) {
    if (!state().questions.empty()) shareRoom();
}

void GeometryGame::describe(Answer& data) const {
    data.given = entered();
    data.tries = !state().choices && data.status == Answer::Wrong;
}

void GeometryGame::show(Do what) {
    if (what == Do::Right || what == Do::Wrong) nib->answered(what == Do::Right);
}
