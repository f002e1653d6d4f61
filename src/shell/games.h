// Starts games and brings the menu back. What a game is told stands here while it runs: the way to play, what it is
// for, and what its grade leaves open. All else a game reads from the child's settings.
#pragma once
#include <string>

#include "platform/log.h"
#include "platform/world/object.h"
#include "store/settings.h"
#include "store/ways.h"

// Report: a past answer is explained again, which is no new round. Practice: nothing is kept, no button leads there.
enum class Purpose { Round, Test, Report, Practice };

// What comes later than the games that ask it: the grade in which one learns it.
enum class Learned { Carrying = 2, AllSigns = 3, Circles = 5, UnlikeFractions = 6, Powers = 6, CubeRoots = 7 };

struct GameDetails {
    Purpose purpose = Purpose::Round;
    int grade = -1;            // -1: chosen by its topic
    bool isCarryFree = false;  // the grade doesn't carry yet; else as the child has set it
    std::string offered;       // the choices that the grade leaves; empty: as the child has set it

    bool knows(Learned what) const { return grade < 0 || grade >= static_cast<int>(what); }
};

// The numbers that a way asks for, small and large ones or both, as the child has chosen. A first round is easier.
struct NumberRange {
    int firstRoundFrom = 10, firstRoundTo = 99;
    int from = 10, to = 99;
};
NumberRange chosenRange(const Way& way);
std::string rangesChosen(const Way& way);  // "1", "2" or "12"; "-1" where there is no choice

// What the child has chosen for rounds against the clock and duels, of what its grade leaves.
struct TimedSettings {
    int questions = 10;
    int timer = 30;  // seconds for a question; 0: no limit
    std::string questionDigits = "1", difficultyLevel = "1";
    bool hasUnlikeFractions = true;
};
TimedSettings timedSettings(const Way& way);

// Of ways to play that get harder with each round: the level of the one that begins now. The child's document has it.
// A test is no round, and asks all children the same.
int beginLevel(const StoredText& count = roundsPlayed);
int beginLevel(const StoredText& count, const std::string& element);  // where its choices stand elsewhere

// What is met for the first time is easier, and has its help. Each says `true` once for each value, and remembers it,
// but never in a test.
bool takeFirstTime(const Stored<bool>& begun);  // of the child
bool takeFirstTime(const StoredText& begun);    // of the child in the way that is played
bool takeFirstTime(const OnDevice<bool>& begun);
bool takeFirstTimeInRun(const std::string& key);

class Games {
public:
    static void begin(Object* canvas);

    static bool exists(const Way& way);  // a game that isn't there isn't offered
    // A popup that leads here closes afterwards: it lies on the page that turns, or what is below it would flash up.
    static bool play(const Way& way, const GameDetails& details = {});
    static void backToMenu();

    static const Way& way();  // that is played, or was last
    // What it wants of a game that serves several ways: Ways.xml names a value of the game's own enum.
    template <class Kind>
    static Kind kind() {
        auto named = enumNamed<Kind>(way().kind);
        if (!named) logFault("Ways.xml, " + way().topic + " " + way().name + ": " + way().screen + " has no such kind");
        return named.value_or(Kind{});
    }
    static bool isFor(Purpose purpose);
    static const GameDetails& details();
    static Ref<Object> screen();  // of the running game
};
