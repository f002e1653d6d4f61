#include "shell/games.h"

#include <algorithm>

#include "platform/data/number.h"
#include "platform/log.h"
#include "shell/audio.h"
#include "shell/book.h"
#include "shell/gate.h"
#include "shell/screens.h"
#include "store/children.h"

namespace {
struct State {
    Way way;
    GameDetails details;
    Ref<Object> canvas, bar, screen;
};
State state;
}  // namespace

int nextLevel(const std::string& settings, const char* count) {
    constexpr int mostPlayed = 100'000;  // more stand only in a damaged file
    const std::string& topic = state.way.topic;
    int before = readInt(Children::choice(topic, settings, count));
    int level = before < 0 || before > mostPlayed ? 1 : before + 1;
    if (!Games::isFor(Purpose::Report)) Children::setChoice(topic, settings, count, std::to_string(level));
    return level;
}

NumberRange chosenRange(const Way& way) {
    const Ranges& r = way.ranges;
    if (r.easyTo == 0) return {};
    // A test is the same for all children.
    std::string choice = Games::isFor(Purpose::Test) ? "12" : Children::choice(way.topic, "RangeFrom", way.text);
    bool onlyMedium = choice == "2", onlyEasy = choice == "1";
    int from = onlyMedium ? r.mediumFrom : r.easyFrom;
    return {from, onlyMedium ? r.mediumEnd : r.easyEnd, from, onlyEasy ? r.easyTo : r.mediumTo};
}

void Games::begin(Object* canvas) {
    state = {};
    state.canvas = canvas;
}

const Way& Games::way() { return state.way; }
bool Games::isPlaying(std::string_view kind) { return state.way.is(kind); }
bool Games::isFor(Purpose purpose) { return state.details.purpose == purpose; }
const GameDetails& Games::details() { return state.details; }
Ref<Object> Games::screen() { return state.screen; }

bool Games::exists(const Way& way) { return Screens::exists(way.screen); }

bool Games::play(const Way& way, const GameDetails& details) {
    state.way = way;
    state.details = details;

    Sprite before = wholeScreen();
    Screens::close(state.screen);  // an exam goes from game to game
    try {
        state.bar = Screens::open("GameBar");
        state.screen = Screens::open(way.screen);
        state.screen->setParent(state.bar->findDeep("SafeArea"));
    } catch (const std::exception& missing) {
        logFault("can't play " + way.screen + ": " + missing.what());
        backToMenu();
        return false;
    }
    turnPageFrom(before);
    Gate::closeFor(0.2f);
    Audio::playGameMusic();
    return true;
}

void Games::backToMenu() {
    Screens::close(state.screen);
    Screens::closeDownTo(state.bar);
    state.screen = nullptr;
    state.way.kind = {};
    state.details = {};
    table = 2;
    Audio::playMenuMusic();
}
