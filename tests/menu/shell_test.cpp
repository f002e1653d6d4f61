// The whole game, driven in ways that nobody plans for.
#include <gtest/gtest.h>

#include <map>
#include <numeric>
#include <set>

#include "game_player.h"
#include "games/solving/solving_game.h"
#include "menu/family/grown_up_gate.h"
#include "platform/control/control.h"
#include "platform/data/preferences.h"
#include "platform/data/random.h"
#include "platform/device/device.h"
#include "platform/draw/screen.h"
#include "platform/show/text.h"
#include "platform/sound/sound.h"
#include "platform/template/template.h"
#include "play/game_bar.h"
#include "play/result.h"
#include "shell/audio.h"
#include "shell/book.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "shell/store_link.h"
#include "store/children.h"

namespace {
// Hidden and unusable controls are left out, since the child can't press them. The order is that
// of the tree, which TabGoesRoundAsOneReads takes as the order of reading.
std::vector<Control*> controlsOf(const Object& area) {
    std::vector<Control*> usable;
    for (Control* control : area.allBelow<Control>())
        if (control->isShown() && control->isUsable()) usable.push_back(control);
    return usable;
}

std::string pathOf(const Object* object) {
    std::string path = object->name;
    // Climbs until an object has no parent. That is the root, whose name is left out.
    for (const Object* at = object->parent(); at && at->parent(); at = at->parent()) path = at->name + "/" + path;
    return path;
}

// What openByName opens: the hub, each game or one of each kind, all popups.
std::vector<std::string> places(bool isEachGame = false) {
    std::vector<std::string> all{"MainScreen", "PracticeAgainstClock", "Addition/txt_LineAddition",
                                 "Division/txt_3DigitDiv"};
    // Holds what has been taken already: screens or names of games, and popups. One set serves
    // them all, so the last loop can pass over what the ways have led to.
    std::set<std::string> kinds;
    for (const Way& way : allWays()) {
        std::string name = way.topic + "/" + way.name;
        // Games with the same screen are looked at once, by the first way that has it, unless each
        // game is asked for.
        bool isKind = isEachGame || way.screen == "CountingGame";  // there each has its own board
        if (Games::exists(way) && kinds.insert(isKind ? name : way.screen).second) all.push_back(name);
        // With "/settings" behind the name, the popup of the game is opened and not the game.
        if (Screens::exists(way.popup) && kinds.insert(way.popup).second) all.push_back(name + "/settings");
    }
    for (const std::string& name : templateNames()) {
        if (!std::filesystem::exists(asset("screens/" + name + ".xml")) || kinds.contains(name)) continue;
        Object* screen = fromTemplate(name);
        // A screen that belongs to a running game can't stand alone, so it isn't opened by its
        // name. Neither is one that fills the window: what remains are the popups.
        bool needsGame = screen->get<Game>() || screen->get<ResultScreen>();
        if (!screen->get<ScreenRoot>()->isFullScreen() && !needsGame) all.push_back(name);
        destroy(screen);
    }
    return all;
}

bool isSeen(const char* name) {
    auto screen = world().root()->findDeep(name);
    return screen && screen->isShown();
}
}  // namespace

TEST(Shell, BackAtRandomNeverLosesTheWay) {
    GamePlayer game("start");  // with all that a first start asks
    // A fixed seed gives the same steps in each run, so a failure can be met again.
    Random dice(5);
    std::map<std::string, int> visits;
    int playing = 0;
    for (int step = 0; step < 1000; ++step) {
        auto top = Screens::topScreen();
        ASSERT_TRUE(top);
        SCOPED_TRACE(std::to_string(step) + " " + top->name);
        ++visits[top->name];
        if (top->get<Game>()) ++playing;
        // Three times in four a control of the top screen is taken. Otherwise it may be any in the
        // whole tree, also one that lies under a popup.
        auto controls = controlsOf(dice.below(4) ? *top : *world().root());
        // One step in four goes back, and so does a step that finds nothing to press.
        if (dice.below(4) == 0 || controls.empty()) {
            game.say("back");
        } else {
            Object* target = controls[static_cast<size_t>(dice.below(static_cast<int>(controls.size())))]->object;
            // Input comes in pixels, so the centre of the control goes from its own coordinates
            // through the world into those. What is hit there can also be something that lies
            // above the control.
            Vec pixel = world().toPixels()(target->toWorld()(target->rect().centre()));
            world().input.press(0, pixel);
            game.wait(0.02);
            world().input.release(0, pixel);
            game.say("type a");
        }
        game.wait(dice.below(4) * 0.3);
        Device::wantsToQuit();  // not now
        // Two truths that differ: either the hub or the bar of a game is seen, never both and
        // never neither.
        EXPECT_NE(isSeen("MainScreen"), isSeen("GameBar"));
        // The window changes its shape at step 0 and then at each twentieth step.
        if (step % 20) continue;
        Vec shapes[] = {{640, 1136}, {1136, 640}, {852, 1136}};
        game.stage().resize(shapes[dice.below(3)]);
        // Gives the gate up to 3 seconds to open. If it stayed shut, the child would be stuck.
        for (int i = 0; i < 10 && !Gate::isOpen(); ++i) game.wait(0.3);
        ASSERT_TRUE(Gate::isOpen());
    }
    // Shows that the walk did get into games and through many screens. Without that, the checks
    // above would say little.
    EXPECT_GT(playing, 50);
    EXPECT_GT(visits.size(), 7u);
}

namespace {
// The greatest difference between two colours.
int difference(const Picture& one, const Picture& other) {
    int most = 0;
    // Both pictures must have the same size, since only the pixels of the first are counted. Each
    // pixel is split into its four bytes, and the widest gap in one of them is kept: 0x10203040
    // and 0x10253040 differ by 5.
    for (size_t i = 0; i < one.pixels.size(); ++i)
        for (int shift = 0; shift < 32; shift += 8)
            most = std::max(most, std::abs(static_cast<int>(one.pixels[i] >> shift & 0xff) -
                                           static_cast<int>(other.pixels[i] >> shift & 0xff)));
    return most;
}
}  // namespace

TEST(Shell, AWindowThatSleepsShowsWhatIsThere) {
    GamePlayer game("start size=710x400 device=pc");
    game.stage().paints = true;
    Random dice(5);
    for (int step = 0; step < 600; ++step) {
        SCOPED_TRACE(std::to_string(step) + " on " + Screens::topName());
        // Enter stands here twice, so it comes twice as often as another key.
        static constexpr const char* keys[] = {"Left", "Right", "Up", "Down", "Tab", "Enter", "Enter", "1", "Escape"};
        Input& input = world().input;
        const auto anywhere = [&] { return world().pixels() * Vec{dice.between(0.f, 1.f), dice.between(0.f, 1.f)}; };
        const Vec touched = anywhere();
        // One of four things: a tap with a slight move in it, a drag that isn't let go, a release
        // with a turn of the wheel, or a key with a letter. A drag may therefore go on through
        // later steps.
        switch (dice.below(4)) {
            case 0: input.press(0, touched), input.move(0, touched + Vec{1, 0}), input.release(0, touched); break;
            case 1: input.press(0, touched), input.move(0, anywhere()); break;
            case 2: input.release(0, touched), input.wheel(touched, {0, dice.between(-3.f, 3.f)}); break;
            default: input.keyDown({*keyNamed(keys[dice.below(9)])}), input.text("a"); break;
        }
        if (dice.below(40) == 0) game.stage().resize(dice.below(2) ? Vec{710, 400} : Vec{400, 710});
        // Between 0.02 and 0.72 seconds, so some pictures are looked at while things still move
        // and others after they have come to rest.
        game.wait(dice.below(8) * 0.1 + 0.02);
        Device::wantsToQuit();
        // If the next frame is due at once, the window isn't asleep, and its last picture needn't
        // be up to date yet.
        if (game.stage().nextDue() <= Stage::frameLength) continue;
        const Picture& shown = game.stage().lastPicture();
        // Paints the same scene on an empty screen. Anything that the stage forgot to paint again
        // shows up as a difference.
        Screen afresh(shown.width, shown.height);
        afresh.paint(world().scene.list());
        ASSERT_LE(difference(shown, afresh.picture()), 1);  // turned pictures round a little differently
    }
}

TEST(Shell, WhatWasSleptCountsAndAStopDoesNot) {
    GamePlayer game("start language=EN");
    Stage& stage = game.stage();
    stage.paints = true;
    game.say("open PracticeAgainstClock");
    game.waitForTurn();
    const Round& round = game.round()->state();
    // Read before any time is slept, so it is the whole time of the round.
    const int wholeTime = round.secondsLeft();
    double slept = 0;
    for (Random dice(5); round.question == 0;) {
        // Each frame comes when it is due or up to a tenth of a second late, and is told the full
        // time that has passed.
        const double sleep = stage.nextDue() + dice.between(0.f, 0.1f);  // others keep the machine busy
        stage.frame(sleep);
        slept += sleep;
    }
    // The sleeps must add up to the time of the question within half a second. If the delays were
    // dropped, the sum would come out too large.
    EXPECT_NEAR(slept, wholeTime, 0.5);
    game.waitForTurn();
    // One frame of a whole hour is a stop and not a sleep. It may take no more than 2 seconds from
    // the next question.
    stage.frame(3600);
    EXPECT_GE(round.secondsLeft(), wholeTime - 2);
}

namespace {
// "640x1136" gives 640 and 1136: stof stops at the first sign that doesn't belong to the number,
// here the x.
Vec sizeOf(const std::string& shape) { return {std::stof(shape), std::stof(shape.substr(shape.find('x') + 1))}; }

// All that can be seen: where it lies, in pixels, and what it says.
std::map<std::string, std::string> layout() {
    std::map<std::string, std::string> all;
    // A std::function, because it calls itself for the children of each object.
    std::function<void(const Object&, const std::string&)> add = [&](const Object& object, const std::string& path) {
        for (const Object* child : object.children()) {
            // What is hidden is passed over together with all that lies below it.
            if (!child->isShown()) continue;
            std::string name = path + "/" + child->name;
            while (all.contains(name)) name += "'";
            std::string& place = all[name];
            for (Vec corner : child->worldCorners()) {
                // Rounded to whole pixels, so that tiny differences of the arithmetic don't count
                // as another place.
                Vec pixel = world().toPixels()(corner);
                place += std::to_string(std::lround(pixel.x)) + "," + std::to_string(std::lround(pixel.y)) + " ";
            }
            if (auto text = child->get<Text>()) place += text->text() + " ";
            add(*child, name);
        }
    };
    add(*world().root(), "");
    return all;
}

// Goes to a place and back again. enter() remembers what it opened and leave() closes just that,
// so the next place can start from the hub.
struct Tour : GamePlayer {
    using GamePlayer::GamePlayer;
    void enter(const std::string& place, const std::string& turnsTo = "") {
        // The same seed before each visit, so that two visits to a game can be compared.
        chance() = Random(1);
        ASSERT_TRUE(openByName(place));
        // The turn comes before the first wait, when the new screen hasn't had a frame yet.
        if (!turnsTo.empty()) stage().resize(sizeOf(turnsTo));
        top = Screens::topScreen();
        isHub = place == "MainScreen";
        wait(1.5);
    }
    // A game is left by its own way back to the menu, and a popup is closed with whatever lies
    // above it. The hub stays where it is.
    void leave() {
        if (top && top->get<Game>())
            Games::backToMenu();
        else if (!isHub)
            Screens::closeDownTo(top);
    }
    Ref<Object> top;
    bool isHub = false;
};
}  // namespace

TEST(Shell, ATurnedWindowLooksAsIfItHadAlwaysBeenThatWay) {
    // Opens every place in a window of one shape, and looks at it when the window has another one.
    auto tour = [](const std::string& before, const std::string& after) {
        std::map<std::string, std::map<std::string, std::string>> layouts;
        Tour game("start language=EN size=" + before);
        for (const std::string& place : places()) {
            // The last place has left the window in the other shape, so it is turned back before
            // the next one opens.
            game.stage().resize(sizeOf(before));
            game.enter(place);
            game.say("key 1");
            // Called only for what it does to the texts: it has them laid out in the first shape.
            // If such a size were kept, the second layout() would show it.
            layout();  // sizes of before may not stay
            if (after != before) game.stage().resize(sizeOf(after));
            game.wait(1.7);  // between two blinks of a caret
            layouts[place] = layout();
            game.leave();
        }
        return layouts;
    };
    tour("640x1136", "640x1136");  // first rounds have other questions
    using Shapes = std::vector<std::string>;
    // Each shape to be looked at, with the shapes that a window may have had before it.
    for (auto& [after, all] :
         {std::pair{"1136x640", Shapes{"640x1136", "1024x768"}}, {"852x1136", Shapes{"1136x640"}}}) {
        // Without a turn, since before and after are the same. This is what the turned windows
        // must look like.
        auto expected = tour(after, after);
        for (const std::string& before : all) {
            auto turned = tour(before, after);
            for (auto& [place, parts] : expected) {
                SCOPED_TRACE(place + " " + before + " -> " + after);
                // At most three differences are told for each place, so one that has slipped
                // doesn't fill the whole report. A part missing from the turned window counts too,
                // as the lookup gives an empty text for it.
                int faults = 0;
                for (auto& [path, looks] : parts)
                    if (turned[place][path] != looks && ++faults < 4)
                        ADD_FAILURE() << path << " is at " << turned[place][path] << "instead of " << looks;
            }
        }
    }
}

TEST(Shell, AHandPointsWhereItShouldFromItsFirstPictureOn) {
    GamePlayer game("start language=EN");
    openHelp("TopicHelp", game.find("Chooser"));
    // Taken before any time has passed, so a hand that starts elsewhere and only then finds its
    // place is caught.
    const Vec first = game.find("TopicHelp/Hand")->worldPosition();
    game.wait(1);
    const Vec later = game.find("TopicHelp/Hand")->worldPosition();
    EXPECT_LT((later - first).length(), 0.2f) << "it only swings a little";
}

TEST(Shell, NothingBlinksWhenAPopupComes) {
    GamePlayer game("start language=EN size=320x568");
    // The mean of the lowest byte of all pixels, from 0 for dark to 255.
    auto light = [&] {
        const auto& pixels = game.stage().picture().pixels;
        return std::accumulate(pixels.begin(), pixels.end(), 0.0, [](double sum, auto p) { return sum + (p & 255); }) /
               static_cast<double>(pixels.size());
    };
    // Tells how much darker than the end the darkest of 60 frames was. If the picture ends at 120
    // but falls to 70 on the way, that gives 50, which is more than the 40 allowed. A picture that
    // only darkens to its end gives 0.
    auto darkestAfter = [&](const std::string& tap) {
        game.say(tap);
        double least = 255;
        for (int i = 0; i < 60; ++i) game.wait(Stage::frameLength), least = std::min(least, light());
        return light() - least;
    };
    game.say("tap Settings");
    game.wait(1);
    EXPECT_LT(darkestAfter("tap ReportCard"), 40) << "over another popup";
    game.say("open Addition/txt_3DigitAdd");
    game.wait(2);
    EXPECT_LT(darkestAfter("tap Tutorial"), 40) << "over a game";
}

TEST(Shell, WhereOnePopupGivesWayToAnotherItStaysDark) {
    using Lines = std::vector<std::string>;
    // Each row has the options of the start, what leads to the first popup, and the press that
    // replaces it by the second.
    for (const auto& [start, before, press] :
         {std::tuple{"language=EN", Lines{"tap GradeTab", "tap Settings"}, "tap ReportCard"},
          {"language=EN", Lines{"tap GradeTab", "tap Chooser"}, "tap Exam"},
          {"device=phone", Lines{"tap Next"}, "tap Close"},
          {"device=chromebook", Lines{}, "key Space"}}) {
        GamePlayer game(std::string("start size=320x568 ") + start);
        // The left edge at half the height of 568, where the card of a popup doesn't reach and the
        // darkened page is seen.
        auto besideTheCard = [&] { return game.stage().picture().at(0, 284).g; };
        game.wait(1.5);
        for (const std::string& line : before) game.say(line), game.wait(1);
        const int dark = besideTheCard();
        game.say(press);
        // Looks at every frame on the way, since a flash may last only for one of them.
        for (int i = 0; i < 60; ++i) {
            game.wait(Stage::frameLength);
            ASSERT_LT(besideTheCard(), dark + 40) << press;
        }
    }
}

TEST(Shell, APopupThatLeadsToAGameOrOutOfItTurnsAwayWithThePage) {
    GamePlayer game("start language=EN size=320x568");
    auto besideTheCard = [&] { return game.stage().picture().at(0, 284).g; };
    // The order matters: the second row goes back out of the game that the first one has opened.
    for (const auto& [opens, leads] : {std::pair{"open Addition/txt_2DigitAdd/settings", "tap Play"},
                                       {"back", "tap Yes"},
                                       {"open DailyInfo", "tap Play"}}) {
        game.say(opens);
        game.wait(1);
        const int dark = besideTheCard();
        game.say(leads);
        // Looked at while the page is still turning. The 2 seconds afterwards let it finish before
        // the next row.
        game.wait(0.4);
        EXPECT_LT(besideTheCard(), dark + 40) << "what lies below flashes up after: " << leads;
        game.wait(2);
    }
}

TEST(Shell, TheWindowMayTurnBeforeTheFirstFrame) {
    Tour game("start language=EN size=1136x640");
    for (const std::string& place : places()) {
        SCOPED_TRACE(place);
        // The place opens in the wide window, which turns before the first frame. There is nothing
        // to compare here: the place only has to open and come through the turn.
        game.enter(place, "640x1136");
        game.leave();
        game.stage().resize(sizeOf("1136x640"));
    }
}

namespace {
std::string textsOf(const Object& area) {
    std::string all;
    for (const Text* text : area.allBelow<Text>())
        if (text->isShown()) all += text->text() + " ";
    return all;
}
}  // namespace

TEST(Shell, KeysReachEveryControlAndTheFrameShowsWhere) {
    Tour game("start language=EN size=1136x640 device=chromebook");
    for (const std::string& place : places(true)) {
        SCOPED_TRACE(place);
        // Left here as well, because a continue further down skips the leave at the end of the
        // loop.
        game.leave();
        game.enter(place);
        game.say("key Down");
        game.wait(0.1);
        auto top = Screens::topScreen();  // a game may have opened its help
        // A screen can lie within another one, as a help does in its game. Then the controls of
        // the outer screen count too.
        auto around = top->parent()->getAbove<ScreenRoot>();
        const Object& area = around ? *around->object : *top;
        // Follows the neighbours from the framed control in all four directions until no new one
        // turns up. What is then missing from reached can't be got at by arrow keys.
        std::set<Control*> reached;
        std::vector<Ref<Control>> next{world().focus.chosen()};
        while (!next.empty()) {
            Ref<Control> control = next.back();
            next.pop_back();
            // The insert comes last, so that only controls of this area get into the set. It also
            // ends the search in circles, as a control met before isn't followed again.
            if (!control || !control->object->isWithin(&area) || !reached.insert(control).second) continue;
            for (Direction way : {Direction::Left, Direction::Right, Direction::Up, Direction::Down}) {
                world().focus.choose(control);
                // The frame is hung into the control that is chosen, so it must be found below it.
                EXPECT_TRUE(control->object->find("KeyFrame"));
                next.push_back(control->neighbour(way));
            }
        }
        for (Control* control : controlsOf(area))
            EXPECT_TRUE(reached.contains(control)) << "no way to " << pathOf(control->object);

        // Keys don't reach what lies under a popup, and after it the frame is where it was.
        if (top->get<HelpScreen>() || top->name == "PausePopup") continue;
        auto before = world().focus.chosen();
        // The texts show whether a key got through to the screen under the popup: a digit typed
        // there would change them.
        std::string looks = textsOf(*top);
        Screens::open("PausePopup");
        for (const char* key : {"7", "+", "Backspace", "Left", "a"}) game.say("key " + std::string(key));
        game.wait(0.5);
        EXPECT_EQ(textsOf(*top), looks);
        while (!Gate::isOpen()) game.wait(0.5);
        game.say("back");
        game.wait(0.1);
        // The control may have gone or been hidden in the meantime, and then the frame can't
        // return to it.
        if (before && before->isShown()) EXPECT_EQ(world().focus.chosen(), before);
        game.leave();
    }
}

TEST(Shell, ByKeysAloneTheFrameIsNeverLost) {
    GamePlayer game("start size=1136x640 device=chromebook");
    Random dice(5);
    std::map<std::string, int> visits;
    for (int step = 0; step < 600; ++step) {
        static constexpr const char* keys[] = {"Left",  "Right", "Up",    "Down", "Tab",
                                               "Enter", "Enter", "Enter", "1",    "Escape"};
        std::string key = keys[dice.below(10)];
        auto top = Screens::topScreen();
        SCOPED_TRACE(std::to_string(step) + " " + key + " on " + top->name);
        ++visits[top->name];
        game.say("key " + key);
        game.say("type a");
        game.wait(0.7);
        Device::wantsToQuit();
        // Only keys that move the frame are followed by a look at it. The "1" falls out by its
        // length, and Enter and Escape may just have changed the screen.
        if (key.size() < 2 || key == "Enter" || key == "Escape") continue;
        // Asked for again, since the key may have brought another screen to the top.
        top = Screens::topScreen();
        if (controlsOf(*top).empty()) continue;
        auto frame = world().root()->findDeep("KeyFrame");
        ASSERT_TRUE(frame && frame->isShown());
        // It isn't enough that the frame is shown: its middle must also lie inside the window.
        Vec middle = world().toPixels()(frame->toWorld()(frame->rect().centre()));
        EXPECT_TRUE(Rect({}, world().pixels()).contains(middle));
    }
    EXPECT_GT(visits.size(), 7u);
}

TEST(Shell, TheFrameIsAsLargeAsItsControlInATurnedWindow) {
    GamePlayer game("start language=EN size=1136x640 device=pc");
    game.say("open Addition/txt_1DigitAdd");
    game.wait(2);
    game.say("key Down");
    game.say("resize 640 1136");
    // A copy of the pixels, with the frame that was there when the window turned.
    const auto turned = game.stage().picture().pixels;
    const Ref<Control> framed = world().focus.chosen();
    // Without the frame the picture must differ, which proves that the frame was in it. Chosen
    // anew, it is drawn for the present shape, and this must give the very picture that was there
    // after the turn.
    world().focus.choose(nullptr);
    EXPECT_NE(game.stage().picture().pixels, turned);
    world().focus.choose(framed);
    EXPECT_EQ(game.stage().picture().pixels, turned);
}

TEST(Shell, APageThatTurnsLiesOverTheFrameOfTheNextOne) {
    GamePlayer game("start language=EN size=1136x640 device=chromebook");
    game.say("key Down");
    const Ref<Control> framed = world().focus.chosen();
    // The frame is taken away before the page is painted, so the page that turns doesn't carry it.
    world().focus.choose(nullptr);
    game.stage().picture();  // only a page that was seen turns
    turnPageFrom(wholeScreen());
    const auto page = game.stage().picture().pixels;
    world().focus.choose(framed);
    // The frame is back, but on the screen below the page, so nothing of it may be seen yet.
    EXPECT_EQ(game.stage().picture().pixels, page);
    EXPECT_TRUE(game.find("Leaf"));
    game.say("resize 1136 560");  // as the first touch does in a browser
    EXPECT_FALSE(game.find("Leaf"));
}

TEST(Shell, TabGoesRoundAsOneReads) {
    for (const char* language : {"EN", "AR"}) {
        GamePlayer game("start size=1136x640 device=chromebook language=" + std::string(language));
        auto all = controlsOf(*Screens::topScreen());
        // The first Enter only brings up the frame and presses nothing.
        game.say("key Enter");
        auto begin = world().focus.chosen();
        std::vector<Control*> visited;
        // Ends when Tab is back at the beginning, or after as many steps as there are controls, so
        // a frame that goes astray can't keep the loop running.
        do {
            visited.push_back(world().focus.chosen());
            game.say("key Tab");
        } while (world().focus.chosen() != begin && visited.size() < all.size());
        // The frame needn't begin at the first control, so the expected order is turned to start
        // with the same one: with c framed, a b c d becomes c d a b.
        std::ranges::rotate(all, std::ranges::find(all, begin.get()));
        EXPECT_EQ(visited, all);
    }
}

TEST(Shell, AnyKeyBringsBackTheFrameThatAFingerSentAway) {
    GamePlayer game("start language=EN size=1136x640 device=chromebook");
    game.say("open TimesTable");  // it has one button
    game.wait(1);
    // With a single button there is nowhere for the frame to go, so it must come back even though
    // the key can't move it.
    for (const std::string key : {"Tab", "Down", "Tab", "Enter"}) {
        game.say("touch 500 20");
        EXPECT_FALSE(world().root()->findDeep("KeyFrame")->isShown());
        game.say("key " + key);
        EXPECT_TRUE(world().root()->findDeep("KeyFrame")->isShown()) << key;
    }
}

TEST(Shell, AfterEscOneEnterStays) {
    GamePlayer game("start language=EN size=1136x640 device=chromebook");
    game.say("key Escape");
    game.wait(0.7);
    EXPECT_EQ(Screens::topName(), "QuitPopup");
    // The frame must already stand on the answer that keeps the child in the app, so a hasty Enter
    // doesn't quit.
    game.say("key Enter");
    game.wait(0.7);
    EXPECT_EQ(Screens::topName(), "MainScreen");
}

TEST(Shell, WhoTypesDigitsPressesNothingWithEnter) {
    GamePlayer game("start language=EN size=1136x640 device=chromebook");
    // Gives the name of the control that the frame lies on, or nothing while the frame is hidden.
    auto framed = [] {
        auto frame = world().root()->findDeep("KeyFrame");
        return frame->isShown() ? frame->parent()->name : "";
    };
    auto key = [&](const char* name) {
        game.say(std::string("key ") + name);
        game.wait(0.1);
        return framed();
    };
    EXPECT_NE(key("Enter"), "");  // the first one only shows where it would press
    EXPECT_EQ(Screens::topName(), "MainScreen");
    world().input.wheel(world().pixels() * 0.5f, {0, -1});
    game.wait(0.1);
    EXPECT_EQ(framed(), "") << "it would leave the list";
    key("Right");
    game.say("open Addition/txt_3DigitAdd");
    game.wait(1);
    EXPECT_EQ(framed(), "Key_1");
    // A typed digit hides the frame, and Enter then has nothing to press. So ans_4 holds the 3,
    // and ans_3 is still empty.
    EXPECT_EQ(key("3"), "");
    EXPECT_EQ(key("Enter"), "");
    EXPECT_EQ(game.textOf("Digit_3/ans_4"), "3");
    EXPECT_EQ(game.textOf("Digit_3/ans_3"), "");
    // The first arrow only shows the frame again where it was. Now that it can be seen, Enter
    // presses Key_1 and writes a 1 into ans_3.
    EXPECT_EQ(key("Down"), "Key_1");
    EXPECT_EQ(key("Enter"), "Key_1");
    EXPECT_EQ(game.textOf("Digit_3/ans_3"), "1");
    game.say("open Addition/txt_1DigitAdd");  // there choices wait for Enter
    game.wait(1);
    EXPECT_EQ(key("3"), "Option_1");
}

TEST(Shell, TheMusicFollowsWhereTheChildIs) {
    GamePlayer game;
    EXPECT_EQ(Speaker::music(), "music-menu");
    game.say("open Addition/txt_1DigitAdd");
    EXPECT_EQ(Speaker::music(), "music-play");
    game.wait(0.3);  // left before the one has faded into the other
    game.say("back");
    game.wait(0.6);
    game.say("tap Yes");
    game.wait(0.5);
    EXPECT_EQ(Speaker::music(), "music-menu");
    Audio::setMusic(false);
    EXPECT_EQ(Speaker::music(), "");
    // Another place has its own music, but while music is off, going there must not start it.
    game.say("open Addition/txt_1DigitAdd");
    EXPECT_EQ(Speaker::music(), "");
    Audio::setMusic(true);
    // Switched on again, it must be the music of the game that is open now, not that of the menu
    // where it was switched off.
    EXPECT_EQ(Speaker::music(), "music-play");
}

TEST(Shell, AnotherChildPlaysByItsOwnSettings) {
    GamePlayer game;
    game.say("set optionForAnsSelection 6");
    // These settings belong to the first child. The one added below must begin without them and
    // then gets others.
    game.say("set isShowVibrationInGame 1");
    Audio::setMusic(false);
    ASSERT_EQ(Children::add("Mira", true), NameProblem::None);
    // The new child is active at once: the music that the first one had switched off plays again.
    EXPECT_EQ(Speaker::music(), "music-menu");
    game.say("set optionForAnsSelection 4");
    game.say("set isShowVibrationInGame 0");
    for (auto [child, answers, shakes] : {std::tuple{"Mira", 4u, 0}, {"Child 1", 6u, 1}}) {
        Children::activate(child);
        ASSERT_TRUE(openByName("Addition/txt_1DigitAdd"));
        game.waitForTurn();
        EXPECT_EQ(game.find("Options")->get<AnswerOptions>()->all().size(), answers);
        // The count runs on through the whole test, so only the difference tells what this one
        // wrong answer did.
        int before = Device::vibrations();
        game.answer(false);
        EXPECT_EQ(Device::vibrations() - before, shakes);
        GameBar::leaveGame();
    }
}

TEST(Shell, InTheUsaProductsBeginWithTheOnes) {
    for (const char* country : {"us", "GB"}) {
        Preferences::set(TextOnDevice{"device.country"}, country);
        // The country must be saved before the app starts and before the child is added, as the
        // new child's order of products depends on it.
        Preferences::save();
        GamePlayer game("start language=EN data=" + privateFolder().string());
        Children::add(country, true);
        EXPECT_EQ(Children::get(productsFromTens), std::string(country) != "us");
    }
}

TEST(Shell, AGameThatCannotBeOpenedLeadsBackToTheHub) {
    // A template with a part that nobody knows, so that building the screen fails.
    addTemplate("Broken", "<ScreenRoot><Nothing/></ScreenRoot>");
    GamePlayer game;
    int faults = 0;
    {
        // Listens only within this block. The one fault of the game must be told here, and once.
        FaultListener counts([&](std::string_view) { ++faults; });
        EXPECT_FALSE(Games::play({.topic = "Addition", .name = "txt_1DigitAdd", .screen = "Broken"}));
    }
    EXPECT_EQ(faults, 1);
    // After the failure all must be as if the game had never been asked for: the hub on top, its
    // music, no bar of a game and an open gate.
    game.wait(1);
    EXPECT_EQ(Screens::topName(), "MainScreen");
    EXPECT_TRUE(isSeen("MainScreen"));
    EXPECT_FALSE(isSeen("GameBar"));
    EXPECT_EQ(Speaker::music(), "music-menu");
    EXPECT_TRUE(Gate::isOpen());
}

TEST(Shell, LinksOfAStoreLeadToWhatIsNew) {
    // launch is the number of the start. topic and top are what must be shown once the link has
    // been dealt with: at the first start it leads nowhere, and later on to the new topic, to the
    // chooser or, if nothing is known by its name, to no other place.
    struct {
        int launch;
        const char *link, *topic, *top;
    } cases[] = {
        {1, "https://shop.example/?event=perimetermode", "Addition", "MainScreen"},
        {2, "https://shop.example/?event=perimetermode", "Geometry", "MainScreen"},
        {2, "https://shop.example/?event=perimetermode=x", "Geometry", "MainScreen"},
        {2, "https://shop.example/?event=factortreemode", "Addition", "ChooseTopic"},
        {2, "https://shop.example/?event=exammode", "Addition", "ChooseTopic"},
        {2, "https://shop.example/?event=nothing", "Addition", "Settings"},
        {2, "https://shop.example/", "Addition", "Settings"},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.link);
        GamePlayer game;
        // A link dealt with in one case must not count as known in the next.
        StoreLink::forget();
        Preferences::set(launches, c.launch);
        game.say("set PerimeterBadgeStatus 01");
        // Settings lies on top beforehand, so it can be seen whether the link has led away from
        // it.
        if (c.launch > 1) game.say("open Settings");
        Device::onLink.raise(c.link);
        game.wait(2);
        EXPECT_EQ(Children::get(topicShown), c.topic);
        EXPECT_EQ(Screens::topName(), c.top);
        bool isNew = std::string(c.topic) == "Geometry";
        // The value changes only where the link leads to Geometry. In the other cases it stays as
        // it was set above.
        EXPECT_EQ(Children::get(StoredText{"PerimeterBadgeStatus"}), isNew ? "0" : "01");
    }
}

TEST(Shell, TheWorkshopOpensFromTheHubAloneAndItsEquationIsAskedUntilItOpensAgain) {
    GamePlayer game;
    game.say("open Addition/txt_1DigitAdd");
    game.wait(1);
    game.say("key F12");
    game.wait(1);
    // Inside a game the key must do nothing. The same key is pressed again once the hub is back.
    EXPECT_FALSE(game.find("Workshop"));
    game.leave();
    game.say("key F12");
    game.wait(1);
    game.say("tap Equation");
    for (char sign : std::string("2x+3=9")) game.say(std::string("key ") + sign);
    // In the first pass the game must ask the equation that was typed. The pass ends by opening
    // the workshop again, which lets go of it, so in the second pass the game must ask another.
    for (bool isFixed : {true, false}) {
        game.say("open Algebra/txt_Medium");
        game.wait(1);
        auto solving = Games::screen()->get<SolvingGame>();
        EXPECT_EQ(solving->asked().equation == "2x+3=9", isFixed) << solving->asked().equation;
        game.leave();
        game.say("open Workshop");
        game.wait(1);
    }
}

TEST(Shell, ASharedPictureIsAmongTheUsersOwn) {
    GamePlayer game;
    // The folder for pictures is taken from the device's own settings, so the test looks where the
    // app is told to save.
    const Path folder = Preferences::get(TextOnDevice{"device.pictures"});
    game.say("open Settings");
    game.wait(1);
    game.say("tap OurStory");
    game.wait(0.5);
    game.say("tap Share");
    game.wait(1);
    EXPECT_TRUE(game.find("Notice"));
    EXPECT_FALSE(game.find("Words"));  // without a window nothing can be pasted
    // A file that isn't there is read as an empty text, which is no picture, so the check below
    // reports it.
    auto saved = Picture::read(readFile(folder / "Sumwise.png").value_or(""));
    ASSERT_TRUE(saved);
    EXPECT_GE(saved->width, 400);
}

TEST(Shell, OnlyGrownUpsAreLedToTheStore) {
    for (const char* page : {"", "https://shop.example/sumwise"}) {
        GamePlayer game;
        Preferences::set(TextOnDevice{"device.storePage"}, page);
        game.say("open Settings");
        game.wait(1);
        // The button may be there only if there is a page for it to open.
        ASSERT_EQ(static_cast<bool>(game.find("RateUs")), *page != 0);
        if (!*page) continue;
        game.say("tap RateUs");
        game.wait(1);
        EXPECT_EQ(Screens::topName(), "ForParents");
        // The tap alone must not have opened the page: first the screen for grown-ups has to be
        // passed.
        EXPECT_FALSE(Preferences::get(storePageOpened));
        // Asks the screen for the digits it wants and types them, as they aren't known beforehand.
        for (char digit : game.find("ForParents")->get<GrownUpScreen>()->digits())
            game.say(std::string("key ") + digit);
        game.wait(1);
        EXPECT_EQ(Screens::topName(), "Settings");
        EXPECT_TRUE(Preferences::get(storePageOpened));
    }
}

TEST(Shell, ANewChildGetsIntoARoundAndBackByKeysAlone) {
    GamePlayer game("start size=1136x640 device=chromebook");
    // Waits long enough for a popup or a page to settle, then tells which screen is on top, so one
    // line can press and check.
    auto key = [&](const char* name) {
        game.say(std::string("key ") + name);
        game.wait(1.2);
        return Screens::topName();
    };
    // The whole path, because the name alone wouldn't tell where in the hub the frame is.
    auto framed = [&] { return pathOf(world().root()->findDeep("KeyFrame")->parent()); };
    game.wait(1.2);
    key("Escape");  // closes what tells about the keys
    key("Enter");
    EXPECT_EQ(key("Enter"), "NameYourChild");
    game.say("type Mira");
    key("Enter");
    EXPECT_EQ(key("Enter"), "ChooseTopic");
    key("Right");
    EXPECT_EQ(key("Enter"), "MainScreen");
    key("Right");
    key("Right");
    std::string button = framed();
    // Enter on the next line starts a game only if the two steps to the right have come to a tile.
    EXPECT_TRUE(button.find("/Btn_") != button.npos) << button;
    EXPECT_EQ(key("Enter"), "ColumnGame");
    key("Down");
    key("Enter");
    game.wait(2);
    EXPECT_EQ(key("Escape"), "LeaveGamePopup");
    // The frame doesn't begin on the answer that leaves the game, so it has to be moved there
    // first.
    key("Left");
    EXPECT_EQ(key("Enter"), "TopicHelp");
    game.wait(0.5);  // first it is read
    EXPECT_EQ(key("Down"), "MainScreen");
}
