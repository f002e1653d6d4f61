/*
 * Keeps which game is being played and moves between the menu and the games. `begin` starts with a
 * fresh state, `play` sets the way and details and opens the bar and the screen, and `backToMenu`
 * closes them again. The other functions read that state together with the child's stored choices,
 * so levels, first times and ranges depend on the current game and its purpose. Tests get fixed
 * values and leave no trace in what is stored here.
 */
#include "shell/games.h"

#include <algorithm>
#include <set>

#include "platform/data/number.h"
#include "platform/data/preferences.h"
#include "platform/log.h"
#include "shell/audio.h"
#include "shell/book.h"
#include "shell/gate.h"
#include "shell/screens.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
// One state for all games, replaced as a whole by `begin`, which also forgets `begun`; `play`
// keeps that set.
struct State {
    Way way;
    GameDetails details;
    Ref<Object> canvas, bar, screen;
    std::set<std::string> begun;  // kinds of rounds, in this run
};
State state;
}  // namespace

int beginLevel(const StoredText& count) { return beginLevel(count, state.way.element); }

int beginLevel(const StoredText& count, const std::string& element) {
    constexpr int levelOfTests = 3, mostPlayed = 100'000;  // more stand only in a damaged file
    if (Games::isFor(Purpose::Test)) return levelOfTests;
    const std::string& topic = state.way.topic;
    int before = readInt(Children::choice(topic, element, count.key));
    // A stored 4 gives level 5. A negative count or one above the limit starts again at 1.
    int level = before < 0 || before > mostPlayed ? 1 : before + 1;
    // A report gets the same level as the next round would, but doesn't use it up.
    if (!Games::isFor(Purpose::Report)) Children::setChoice(topic, element, count.key, std::to_string(level));
    return level;
}

// True just once, as asking also marks it. In a test the answer is false and nothing is marked, so
// the child still gets the first time later.
bool takeFirstTime(const Stored<bool>& begun) {
    if (Games::isFor(Purpose::Test) || Children::get(begun)) return false;
    Children::set(begun, true);
    return true;
}

bool takeFirstTime(const StoredText& begun) {
    // Anything but "0" counts as begun.
    if (Games::isFor(Purpose::Test) || Children::choice(state.way, begun) != "0") return false;
    Children::setChoice(state.way, begun, "1");
    return true;
}

bool takeFirstTime(const OnDevice<bool>& begun) {
    if (Games::isFor(Purpose::Test) || Preferences::get(begun)) return false;
    Preferences::set(begun, true);
    return true;
}

bool takeFirstTimeInRun(const std::string& key) {
    // `insert` reports whether the key was new. In a test it isn't reached, so the key stays
    // unused.
    return !Games::isFor(Purpose::Test) && state.begun.insert(key).second;
}

std::string rangesChosen(const Way& way) { return Children::choice(way.topic, "RangeFrom", way.name); }

NumberRange chosenRange(const Way& way) {
    if (way.ranges.empty()) return {};
    // A test is the same for all children.
    std::string choice = Games::isFor(Purpose::Test) ? "12" : rangesChosen(way);
    // "1" is the first range alone, "2" the second alone, and anything else reaches from the start
    // of the first to the end of the second. Unless "1" is chosen there must be two ranges, or
    // `at` throws.
    const Range &first = way.ranges.at(choice == "2" ? 1 : 0), &last = way.ranges.at(choice == "1" ? 0 : 1);
    return {first.from, first.firstTo, first.from, last.to};
}

TimedSettings timedSettings(const Way& way) {
    auto stored = [&](const StoredText& setting) {
        std::string value = Children::choice(way, setting);
        // What isn't a number, or is negative, becomes "1".
        return readInt(value, -1) < 0 ? "1" : value;
    };
    return {Children::choice(way, questionsAsked).value_or(10), Children::choice(way, secondsPerQuestion).value_or(30),
            chosen(stored(sizesChosen), state.details.offered), stored(difficultyChosen),
            state.details.knows(Learned::UnlikeFractions)};
}

void Games::begin(Object* canvas) {
    state = {};
    state.canvas = canvas;
}

const Way& Games::way() { return state.way; }
bool Games::isFor(Purpose purpose) { return state.details.purpose == purpose; }
const GameDetails& Games::details() { return state.details; }
Ref<Object> Games::screen() { return state.screen; }

bool Games::exists(const Way& way) { return Screens::exists(way.screen); }

bool Games::play(const Way& way, const GameDetails& details) {
    // Set before the screens open, so that code running while they do already finds the new game.
    state.way = way;
    state.details = details;

    // The picture must be taken before anything closes, or the page would show the wrong screen.
    Sprite before = wholeScreen();
    Screens::close(state.screen);  // an exam goes from game to game
    try {
        state.bar = Screens::open("GameBar");
        state.screen = Screens::open(way.screen);
        state.screen->setParent(state.bar->findDeep("SafeArea"));
    } catch (const std::exception& missing) {
        // What was opened by then is closed through `backToMenu`. No page turns and the caller
        // learns of it by false.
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
    // Only the kind is cleared; the rest of the way still tells which game was played last.
    state.way.kind = {};
    state.details = {};
    Audio::playMenuMusic();
}
