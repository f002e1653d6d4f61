/*
 * Brings the game up, keeps it going, and opens screens or stores values by name for scripts.
 * beginGame() puts a canvas under the world's root, hands it to Screens and Games, wakes the
 * stored data and opens the main screen; its steps build on each other, so their order counts.
 * From then on Housekeeper works by events and timers, and Rehearsals, if begun, shows likely
 * screens ahead whenever the child pauses. endGame() sees to it that everything is written.
 */
#include "app/game.h"

#include <algorithm>

#include "app/workshop.h"
#include "games/chart/chart_round.h"
#include "locale/locale.h"
#include "menu/family/first_run.h"
#include "menu/setup/way_in.h"
#include "platform/app/rehearsal.h"
#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/device/device.h"
#include "platform/show/graphic.h"
#include "platform/template/template.h"
#include "platform/world/world.h"
#include "play/game.h"
#include "play/workout/workout.h"
#include "shell/audio.h"
#include "shell/games.h"
#include "shell/gate.h"
#include "shell/keyboard.h"
#include "shell/screens.h"
#include "store/children.h"
#include "store/daily_challenge.h"
#include "store/exam.h"
#include "store/settings.h"

namespace {
// What listens for the whole run: the back key, the clock of the daily challenge, another child.
class Housekeeper : public Component {
public:
    void woken() override {
        world().input.onKey.subscribe(this, &Housekeeper::onKey);
        Children::onChange.subscribe(this, &Housekeeper::childChanged);
        // Another child has other settings, so this is done here for the first child and again in
        // childChanged() for the others.
        followCountry();
        every(1, &Housekeeper::second);
        every(60, &Housekeeper::minute);
    }

private:
    void onKey(KeyPress key) {
        if (key.key == Key::Escape) Screens::backByKey();
        if (key.key == Key::F12 && Screens::topName() == "MainScreen") Screens::open("Workshop");
    }
    void childChanged() {
        Audio::followChild();
        followCountry();
    }
    // In the USA products are worked out from the ones.
    void followCountry() {
        // Writes only while the setting is still on; a second call then finds nothing to change.
        if (Device::country() == "US" && Children::get(productsFromTens)) Children::set(productsFromTens, false);
    }
    void second() {
        // Waits for the main screen, so that a game isn't interrupted: if writing fails during a
        // round, the next second on the main screen tells it. The flag is set before the screen
        // opens and isn't reset, so it is told once in a run.
        if (hasWritingFailed() && !isToldSo && Screens::topName() == "MainScreen") {
            isToldSo = true;
            Screens::open("NothingKept");
        }
        DailyChallenge::secondPassed();
        auto game = Game::live();
        // The exam hears of each second, but also whether a game is in view: without a live game,
        // or with another screen on top of it, this is false.
        Exam::secondPassed(game && Screens::isOnTop(*game));
    }
    void minute() { writeAgain(); }
    bool isToldSo = false;
};

int pixelsWide() { return static_cast<int>(world().pixels().x); }
int pixelsHigh() { return static_cast<int>(world().pixels().y); }

// What a child may open next is shown where nobody sees it, while the child only looks: then it opens at once.
class Rehearsals : public Component {
public:
    void woken() override {
        world().input.onPress.subscribe(this, &Rehearsals::wait);
        world().onResize.subscribe(this, &Rehearsals::beginAnew);
        beginAnew({});
    }

private:
    // What was drawn for the old size is of no use after a resize, so the list starts from its
    // first screen. The new size itself isn't needed here.
    void beginAnew(Vec) {
        shown = 0;
        wait();
    }
    void wait() {
        // Each press takes the running timer away and starts another. Without cancel() the timers
        // would add up, and screens would be drawn while the child is busy.
        cancel(&Rehearsals::next);
        every(0.3f, &Rehearsals::next, 1);
    }
    void next() {
        constexpr const char* screens[] = {"ColumnGame",    "ReportCard",  "Settings",  "ChooseTopic",
                                           "CarrySettings", "ChooseChild", "DailyInfo", "RoundResult"};
        // Nothing is drawn ahead while something moves or a game is open, as it could make that
        // stutter. The timer runs on and tries again 0.3 s later.
        if (world().tweens.areMoving() || Games::screen()) return;
        // After the eighth screen the memory is given back and the timer stops. shown stays at 8,
        // so a later press leads here again and draws no screen twice.
        if (shown == std::size(screens)) {
            Sprite::giveMemoryBack();
            return cancel(&Rehearsals::next);
        }
        if (shown == 0) Sprite::named("back-play").covering(pixelsWide(), pixelsHigh());
        // One screen per turn, so that the work is spread over several frames.
        rehearse(screens[shown++]);
    }
    size_t shown = 0;
};

// The first thing a family sees, for a moment; the menu lies ready behind it.
class LoadingScreen : public Component {
public:
    void fields(Fields&) override {}
    void started() override { start(leave()); }

private:
    // The gate is closed for just as long as the first wait. Then the screen fades for a quarter
    // of a second and goes after 0.75 s in all. destroy() has to be last, as the steps before it
    // still use the object.
    Sequence leave() {
        Gate::closeFor(0.5f);
        co_await seconds(0.5f);
        co_await finished(fadeTo(object->get<Fade>(), 0, 0.25f));
        destroy(object);
    }
};
Registered<LoadingScreen> loadingScreen;
}  // namespace

// Backgrounds are asked for first, so that they can be under way while the rest is set up. With a
// language, the first run and the loading screen are left out.
void beginGame(const std::string& language) {
    for (const char* background : {"back-menu", "back-play"})
        Sprite::named(background).drawSoon(pixelsWide(), pixelsHigh());
    Gate::open();
    Object* canvas = Object::make("Screens");
    canvas->fillParent();
    canvas->setParent(world().root());
    Screens::begin(canvas);
    Games::begin(canvas);
    beginRun();
    renewCharts();
    Children::wake();
    // Comes after Children::wake(), since it stores values for the child, and before the languages
    // and the main screen, so that both find a language chosen and the help marked as seen.
    if (!language.empty()) {
        Preferences::set(languageFound, true);
        Preferences::set(languageShown, language);
        Preferences::set(gradeHelpSeen, true);
        Children::set(tableHelpSeen, true);
        takeFirstTimeInRun("OtherTableHelp");
    }
    Languages::wake();
    beginKeyboard();  // before the back key closes a screen, so that the next one begins with a frame
    // Its key handler is subscribed when it wakes, so this line has to stay below beginKeyboard().
    Object::make("Housekeeper", world().root())->add<Housekeeper>();
    Screens::open("MainScreen");
    Audio::playMenuMusic();
    if (!language.empty()) return;
    beginFirstRun();
    // Added to the root last, after the canvas with the menu, so it lies in front.
    fromTemplate("LoadingScreen")->setParent(world().root());
}

void beginRehearsals() { Object::make("Rehearsals", world().root())->add<Rehearsals>(); }

void endGame() {
    // Whatever still has to be written is handed over first; only then does it make sense to wait
    // for the end of writing.
    writeAgain();
    finishWriting();
}

// Tries the meanings of a name in a fixed order: a topic with a button, a practice screen, the
// screen of a way, any other screen, and at last a sum to work out. The first that fits decides,
// even if opening it then fails.
bool openByName(const std::string& name) {
    if (auto slash = name.find('/'); slash != name.npos) {
        // "Addition/txt_2DigitAdd" is the game, "Addition/txt_2DigitAdd/settings" its popup.
        std::string text = name.substr(slash + 1);
        bool isPopup = text.ends_with("/settings");
        // For the popup, text is "txt_2DigitAdd/settings" and is cut at its slash. Without a
        // second slash, find() gives npos and substr() keeps all of it.
        const Way* way = wayNamed(name.substr(0, slash), text.substr(0, text.find('/')));
        if (!way) return false;
        if (isPopup) openSettings(*way, {});
        // A popup counts as opened. A game is played only if it exists, since && stops before
        // play() otherwise.
        return isPopup || (Games::exists(*way) && Games::play(*way));
    }
    if (name.starts_with("Practice")) return Games::play(practiceWay(name), {.purpose = Purpose::Practice});
    for (const Way& way : allWays())
        if (way.screen == name) return Games::play(way);
    if (Screens::exists(name)) return static_cast<bool>(Screens::open(name));
    openWorkout(columnWork(name));  // "12×34"
    return !columnWork(name).empty();
}

bool setChildValue(const std::string& key, const std::string& value) {
    // "Addition/EasyMath/modeType", or a key of the child's preferences.
    auto first = key.find('/'), second = key.find('/', first + 1);
    // Without a slash it is a plain preference. Reading it back tells whether the value was really
    // kept.
    if (first == key.npos) {
        const StoredText setting{key.c_str()};
        Children::set(setting, value);
        return Children::get(setting) == value;
    }
    // In "Addition/EasyMath/modeType" the slashes are at 8 and 17, so the name is the 17 - 8 - 1 =
    // 8 letters from 9 on, and the attribute begins at 18. Such a key needs both slashes.
    std::string topic = key.substr(0, first), name = key.substr(first + 1, second - first - 1),
                attribute = key.substr(second + 1);
    // An attribute that the hub's entry already has is changed there. Any other is stored as a
    // choice for that topic and name, and read back to see whether it was kept.
    if (auto button = Children::hubEntryNamed(topic, name); button.attribute(attribute.c_str())) {
        Children::setHubEntryNamed(topic, name, attribute, value);
        return true;
    }
    Children::setChoice(topic, name, attribute, value);
    return Children::choice(topic, name, attribute) == value;
}
