/*
 * Checks how the tiles of the hub, their popups and the stored choices lead into a game, and how
 * the hub keeps its place when tabs, windows and input devices change. Hub drives the running app:
 * it finds an object by name, presses it and waits out the bounce. ButtonSetting works on the
 * choices that Children stores, so a test writes a value, presses a choice and reads the value
 * back. EmptyGames puts bare templates in place of the game screens, and what a press has started
 * is then read from Games. Where a test needs both, EmptyGames comes before Hub, so its templates
 * outlive the app that uses them.
 */
#include "menu/setup/setting.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "game_player.h"
#include "menu/setup/way_in.h"
#include "platform/app/rehearsal.h"
#include "platform/control/button.h"
#include "platform/control/scroll.h"
#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/show/text.h"
#include "platform/template/template.h"
#include "shell/gate.h"
#include "shell/help.h"
#include "shell/topics.h"
#include "store/children.h"
#include "store/ways.h"

namespace {
// A screen of its own in place of each game's: what it is told is all that matters here.
struct EmptyGames {
    EmptyGames() {
        // Ways with the same screen share one name in the set, so its template is added once and
        // forgotten once.
        for (const Way& way : allWays()) screens.insert(way.screen);
        for (const std::string& screen : screens) addTemplate(screen, "<ScreenRoot to='fill'/>");
    }
    // Templates are known to the whole process, so these must go before a later test opens a real
    // game.
    ~EmptyGames() {
        for (const std::string& screen : screens) forgetTemplate(screen);
    }
    std::set<std::string> screens;
};

// Splits at the first slash: "Addition/txt_DualMode" gives the topic Addition and the name
// txt_DualMode. The way must exist, since the result is dereferenced at once.
const Way& wayOf(const std::string& name) {
    auto slash = name.find('/');
    return *wayNamed(name.substr(0, slash), name.substr(slash + 1));
}

// An entry alone doesn't settle which setting is meant: one whose holds() is false for this way is
// passed over. If none is left it throws, which fails the test with the name of the way and the
// entry.
const Setting& settingOf(const Way& way, const std::string& entry) {
    for (const Setting& setting : settingsOf(way.popup))
        if (setting.entry == entry && ButtonSetting(setting, way, {}).holds()) return setting;
    throw std::runtime_error(way.name + " has no " + entry);
}

struct Hub : GamePlayer {
    using GamePlayer::GamePlayer;

    // The value is written before the tab is tapped, so the tab opens with the topic or grade
    // already in place.
    void show(const std::string& tab, const std::string& key, const std::string& value) {
        say("set " + key + " " + value);
        tap(tab);
    }
    // Opens the gate itself instead of waiting for it, so that one tap can follow another without
    // a pause of its own.
    void tap(const std::string& name) {
        Gate::open();
        say("tap " + name);
        wait(0.35);  // as long as a button bounces
    }
    // A tile is found by its topic and slot: slot 2 of Addition is Content_Addition/Grid/Btn_2.
    // The topic is part of the path because a grade shows several topics, and slots repeat among
    // them.
    bool has(const Way& way) { return find("Content_" + way.topic + "/Grid/" + slot(way)); }
    // part names something on the tile, as "/Edit" does for its pencil. Without it the tile itself
    // is pressed.
    void press(const Way& way, const std::string& part = "") {
        submit("Content_" + way.topic + "/Grid/" + slot(way) + part);
    }
    // Goes through the button object and not through a place in the window. The object must exist
    // and have a Button, as neither is checked here.
    void submit(const std::string& name) {
        Gate::open();
        find(name)->get<Button>()->submit();
        wait(0.35);  // as long as a button bounces
    }
    // A way without a popup has no name to search for, so that is ruled out first.
    bool asks(const Way& way) { return !way.popup.empty() && find(way.popup); }
    void play() { submit("Play"); }
    void leaveGame() {
        Games::backToMenu();
        wait(0.02);
    }
    static std::string slot(const Way& way) { return "Btn_" + std::to_string(way.slot); }

    // Presses a button with each choice that its popup offers, and looks what the game is told.
    void tryAll(const Way& way, const GameDetails& details) {
        SCOPED_TRACE(way.topic + " " + way.name);
        // Checked in both directions: a game that exists must have its tile, and one that doesn't
        // must have none.
        ASSERT_EQ(has(way), Games::exists(way));
        if (!has(way)) return;  // its screen can't play it yet
        // The first start uses the choices as they are stored, before the loops below change any.
        pressAndLook(way, details);
        for (const Setting& setting : settingsOf(way.popup)) {
            ButtonSetting now(setting, way, details);
            // What is asked depends on the way and the grade. If a grade offers a single choice,
            // for example, there is nothing to press.
            if (!now.isAsked()) continue;
            for (const SettingChoice& choice : now.choices()) {
                SCOPED_TRACE(setting.entry + " " + choice.value);
                // Takes back the other choices first. The last one chosen can't be taken back:
                // with "2" stored and 1 to be tried, the press on 2 changes nothing, and the press
                // on 1 below then gives "21". From "21" the press on 2 leaves 1 alone. A single
                // choice needs none of this, since a press replaces it.
                for (const SettingChoice& other : now.choices())  // alone, as far as that may be
                    if (other.value != choice.value && now.has(other.value) && !now.isSingle()) now.press(other.value);
                // A press on something already chosen would take it back, so only a missing choice
                // is pressed.
                if (!now.has(choice.value)) now.press(choice.value);
                pressAndLook(way, details);
            }
        }
    }

    // Starts the game, through its popup if that opens, compares what Games holds with the way and
    // the details, and leaves again so that the next press finds the hub.
    void pressAndLook(const Way& way, const GameDetails& details) {
        // Kept to show that a grade's offer reaches the game without being written over the
        // child's own choice.
        std::string before = Children::choice(way.topic, way.element, "modeType");
        press(way);
        if (asks(way)) play();
        // Ends this helper if no game came up, since the lines below dereference the screen.
        ASSERT_TRUE(Games::screen());
        EXPECT_EQ(Games::screen()->name, way.screen);
        EXPECT_EQ(Games::way().name, way.name);
        const GameDetails& told = Games::details();
        EXPECT_EQ(told.isCarryFree, details.isCarryFree);
        EXPECT_EQ(told.offered, details.offered);
        EXPECT_EQ(Children::choice(way.topic, way.element, "modeType"), before);
        leaveGame();
    }
};
}  // namespace

TEST(Setup, EveryButtonStartsItsGameWithEveryChoice) {
    EmptyGames games;
    Hub hub;
    // First by topics, where no grade narrows anything: the game must be told the default details.
    for (const Topic& topic : topics()) {
        hub.show("TopicTab", "selectedOperator", topic.name);
        for (const Way& way : allWays())
            if (way.topic == topic.name) hub.tryAll(way, {});
    }
    // Then by grades, from 0 to lastGrade inclusive. Here the game must be told the very offer of
    // that grade.
    for (int grade = 0; grade <= lastGrade; ++grade) {
        SCOPED_TRACE("grade " + std::to_string(grade));
        hub.show("GradeTab", "CurrentSelectedGrade", std::to_string(grade));
        // offerIn gives null for a way that the grade doesn't have, and such a way is passed over.
        for (const Way& way : allWays())
            if (const GradeOffer* offer = way.offerIn(grade))
                hub.tryAll(way, {.isCarryFree = offer->isCarryFree, .offered = offer->choices});
    }
}

TEST(Setup, APressAddsAChoiceOrTakesItBack) {
    // stored is the value before the press, press the choice that is pressed, and now the value
    // expected afterwards. An entry with @ is a stored key of its own. Any other is an attribute
    // of the way's element or, with a slash, of the element named before it.
    struct Case {
        std::string button, entry, stored, press, now;
    };
    const std::string all = "Addition,Subtraction,Multiplication,Division";
    // Values have several forms. Digits stand side by side, so "21" means that 2 and 1 are chosen.
    // For a carry, 0 and 1 mean that choice alone and 2 means both: from 0 a press on 1 gives 2,
    // and from 2 a press on 0 leaves 1. Lists keep the order of the choices, so 4 pressed after 7
    // gives "4,7". Some choices hang together: Bracket_Square brings the small and the curly
    // brackets with it.
    const std::vector<Case> cases = {
        {"Addition/txt_ChallengeMode", "questionDigits", "2", "1", "21"},
        {"Addition/txt_ChallengeMode", "questionDigits", "21", "2", "1"},
        {"Addition/txt_ChallengeMode", "questionDigits", "1", "1", "1"},  // the last one stays
        {"Addition/txt_DualMode", "questionDigits", "2", "1", "1"},       // only one there
        {"Addition/txt_ChallengeMode", "numberOfQuestion", "10", "30", "30"},
        {"Division/txt_ChallengeMode", "questionDigits", "1", "3", "24"},  // 1 isn't offered, so all three were chosen
        {"BODMAS/txt_Compare", "selectedOps", "M", "A", "AM"},             // in the order of the choices
        {"Addition/txt_2DigitAdd", "@[carry]SettingVal", "0", "1", "2"},
        {"Addition/txt_2DigitAdd", "@[carry]SettingVal", "2", "0", "1"},
        {"Division/txt_2DigitDiv", "@[carry]SettingVal", "1", "1", "1"},
        {"Addition/txt_2DigitAdd", "RangeFrom/[text]", "12", "2", "1"},
        {"FunMath/txt_CrossMath", "Operators", "Addition,Division", "Addition", "Addition,Division"},
        {"FunMath/txt_CrossMath", "Operators", "Addition,Division", "Division", "Addition"},
        {"BODMAS/txt_MixOperation", "Operators", "Addition,Division,Exponent", "Division",
         "Addition,Division,Exponent"},
        {"BODMAS/txt_MixOperation", "Operators", "Addition,Division", "Bracket_Square",
         "Addition,Division,Bracket_Square,Bracket_Small,Bracket_Curly"},
        {"BODMAS/txt_MixOperation", "Operators", "Addition,Division,Bracket_Small,Bracket_Curly", "Bracket_Small",
         "Addition,Division,Bracket_Small,Bracket_Curly"},
        {"Subtraction/txt_Sequential", "enableNumber", "", "4", "1,2,3,5,6,7,8,9,10"},
        {"Subtraction/txt_Sequential", "enableNumber", "7", "4", "4,7"},
        {"Exponentiation/txt_Decimal", "modeType", "24", "3", "234"},  // x⁴ is chosen for other powers
    };
    Hub hub;
    for (const Case& c : cases) {
        SCOPED_TRACE(c.button + " " + c.entry + " " + c.stored + ", press " + c.press);
        const Way& way = wayOf(c.button);
        // [text] stands for the name of the way. For txt_2DigitAdd, "RangeFrom/[text]" becomes
        // "RangeFrom/txt_2DigitAdd", and the split below makes RangeFrom the element and
        // txt_2DigitAdd the attribute.
        auto key = replaced(c.entry, "[text]", way.name);
        bool isDivision = way.topic == "Division";
        if (key[0] == '@') {
            // Drops the @ and fills in the word: "@[carry]SettingVal" becomes CarrySettingVal, or
            // RemainderSettingVal for Division.
            key = replaced(key.substr(1), "[carry]", isDivision ? "Remainder" : "Carry");
            Children::set(StoredText{key.c_str()}, c.stored);
            // The setting is looked up by the entry as the table has it, with its placeholder.
            // Only the stored key has the word filled in.
            ButtonSetting(settingOf(way, c.entry), way, {}).press(c.press);
            EXPECT_EQ(Children::get(StoredText{key.c_str()}), c.now);
            continue;
        }
        // Without a slash the whole key is the attribute, and the element is the way's own.
        auto slash = key.find('/');
        std::string element = slash == key.npos ? way.element : key.substr(0, slash),
                    attribute = key.substr(slash == key.npos ? 0 : slash + 1);
        Children::setChoice(way.topic, element, attribute, c.stored);
        // The ButtonSetting is gone after this line, so the press must have stored its result by
        // then for the next line to read it.
        ButtonSetting(settingOf(way, c.entry), way, {}).press(c.press);
        EXPECT_EQ(Children::choice(way.topic, element, attribute), c.now);
    }
}

TEST(Setup, AGradeLeavesOnlySomeChoices) {
    Hub hub;
    const Way& threeNumbers = wayOf("Addition/txt_3NumberAddition");
    const Setting& digits = settingOf(threeNumbers, "modeType");
    // With 3 and 4 on offer there is still something to ask. With 3 alone, as further below, there
    // isn't.
    ButtonSetting two(digits, threeNumbers, {.offered = "34"});
    EXPECT_TRUE(two.isAsked());
    EXPECT_EQ(two.chosen(), (std::vector<std::string>{"3", "4"}));  // the child has chosen 1, which isn't there
    EXPECT_FALSE(ButtonSetting(digits, threeNumbers, {.offered = "3"}).isAsked());
    const Way& twoDigits = wayOf("Addition/txt_2DigitAdd");
    // An offer without carries has already settled this question, so it isn't put to the child.
    EXPECT_FALSE(ButtonSetting(settingOf(twoDigits, "@[carry]SettingVal"), twoDigits, {.isCarryFree = true}).isAsked());

    const Way& balloons = wayOf("FunMath/txt_BalloonPop");
    // Neither of these two is among the operators of the grade set below, so chosen() can't simply
    // hand back what is stored.
    Children::setChoice(balloons, operatorsChosen, "Multiplication,Division");
    Children::set(tabShown, 2);
    Children::set(gradeShown, 2);  // it has only + and −, and the game then asks +
    EXPECT_EQ(ButtonSetting(settingOf(balloons, "Operators"), balloons, {}).chosen(),
              std::vector<std::string>{"Addition"});
}

TEST(Setup, PopupsOpenByThemselvesAsOftenAsTheyShould) {
    EmptyGames games;
    // first tells whether the popup is due before any press, again whether it still is after one,
    // and otherAfter whether the popup of the other button is due then. ticked tells whether it is
    // due in a new run after it was told to stay away.
    struct Case {
        std::string button, other;
        bool first, again, otherAfter, ticked;  // whether it asks
    };
    const std::vector<Case> cases = {
        {"Addition/txt_1DigitAdd", "Addition/txt_LineAddition", false, false, false, false},
        {"Addition/txt_Sequential", "Addition/txt_LineAddition", false, false, false, false},
        {"Addition/txt_2DigitAdd", "Addition/txt_3DigitAdd", true, false, false, false},      // once for the topic
        {"Addition/txt_ChallengeMode", "Addition/txt_MemoryMatch", true, true, true, false},  // each time
        {"Algebra/txt_Addition", "Algebra/txt_Subtraction", true, false, true, false},        // once
        {"Counting/txt_NumberSequence", "Counting/txt_BeforeAfterBetween", true, false, true, false},
        {"Multiplication/txt_3Into2", "Multiplication/txt_2Mul2Digit", true, false, false, false},
        {"Multiplication/txt_4DigitMul", "Multiplication/txt_2Mul2Digit", true, false, true, false},
        {"Decimal/txt_Multiplication", "Decimal/txt_Addition", true, false, true, false},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.button);
        // A hub for each row, because the answers depend on which popups have been opened before.
        Hub hub;
        const Way &way = wayOf(c.button), &other = wayOf(c.other);
        EXPECT_EQ(due(way, {}), c.first);
        pressButton(way, {});
        EXPECT_EQ(due(way, {}), c.again);
        EXPECT_EQ(due(other, {}), c.otherAfter);
        // The rest concerns only popups that can be told to stay away.
        if (!mayStayAway(way) || way.popup.empty()) continue;
        EXPECT_FALSE(staysAway(way));
        beginRun();
        setStaysAway(way, true);
        EXPECT_EQ(due(way, {}), c.ticked);
        // The tick also leaves a mark for the hint at the pencil.
        // WhoTellsAPopupToStayAwayLearnsWhereItIs looks at the hint itself.
        EXPECT_EQ(Children::get(pencilHelp), 1);
    }
    // In this wide window of a Chromebook the tick doesn't hold: the popup is due all the same. An
    // offer without carries still keeps it away, and a way that never asked doesn't begin to.
    Hub keys("start language=EN device=chromebook size=1136x640");
    const Way& way = wayOf("Addition/txt_2DigitAdd");
    setStaysAway(way, true);
    EXPECT_TRUE(due(way, {}));
    EXPECT_FALSE(due(way, {.isCarryFree = true}));
    EXPECT_FALSE(due(wayOf("Addition/txt_Sequential"), {}));
}

TEST(Setup, ChoicesHoldAtOnceAndTheButtonShowsThem) {
    EmptyGames games;
    Hub hub;
    const Way& memory = wayOf("Addition/txt_MemoryMatch");
    std::string choice = "Btn_4/Choice";
    EXPECT_EQ(hub.textOf(choice), "Easy");
    // The pencil opens the popup without starting the game.
    hub.press(memory, "/Edit");
    ASSERT_TRUE(hub.asks(memory));
    // Choice 3 is stored as "3" and shown on the tile as Hard. Both must be so after Close,
    // without Play.
    hub.tap("Choices/3");
    hub.tap("Close");  // what was chosen stays
    EXPECT_EQ(hub.textOf(choice), "Hard");
    EXPECT_EQ(Children::choice("Addition", "MemoryMatch", "modeType"), "3");

    // The popup still opens here. DontShow counts from the press after this round on, which must
    // lead straight into the game.
    hub.press(memory);
    hub.tap("DontShow");
    hub.tap("Play");
    EXPECT_EQ(Games::way().name, "txt_MemoryMatch");
    hub.leaveGame();
    hub.press(memory);
    EXPECT_FALSE(hub.asks(memory));
    EXPECT_TRUE(Games::screen());
}

TEST(Setup, NewGamesHaveADotUntilTheyArePlayed) {
    EmptyGames games;
    Hub hub;
    hub.show("TopicTab", "selectedOperator", "Counting");
    EXPECT_TRUE(hub.find("Btn_7/New"));
    hub.press(wayOf("Counting/txt_Ascending"));
    hub.leaveGame();
    EXPECT_FALSE(hub.find("Btn_7/New"));
    EXPECT_TRUE(hub.find("Btn_8/New"));  // they share a value, each with its own mark
    EXPECT_EQ(Children::get(StoredText{"CountingPhase2BadgeStatus"}), "5");

    // Builds the chooser ahead of its use. If that counted as a look, the dots would already be
    // gone in the first pass below.
    rehearse("ChooseTopic");  // nobody has seen it then
    // Goes to the chooser twice: these dots are there at the first look and gone at the second.
    // The dot of TimeClock doesn't follow that rule and goes only after a game was played.
    for (const bool isFirstLook : {true, false}) {
        hub.tap("Chooser");
        for (const char* dot : {"NewExam", "Percentage/New", "Factor/New", "Graph/New"})
            EXPECT_EQ(static_cast<bool>(hub.find(dot)), isFirstLook) << dot;
        EXPECT_TRUE(hub.find("TimeClock/New"));  // until a clock was played
        EXPECT_FALSE(hub.find("Addition/New"));
        hub.tap("TimeClock");
    }
    hub.press(wayOf("TimeClock/txt_AnalogClock"));
    hub.leaveGame();
    hub.say("set PieChartBadgeStatus 0");  // the child knows graphs from a version without them
    hub.tap("Chooser");
    EXPECT_FALSE(hub.find("TimeClock/New"));
    EXPECT_TRUE(hub.find("Graph/New"));
}

TEST(Setup, AGradeComesBackToWhatWasPlayedLast) {
    EmptyGames games;
    Hub hub;
    hub.show("GradeTab", "CurrentSelectedGrade", "3");
    const Way &last = wayOf("FunMath/txt_ShapeAddAndSub"), &closed = wayOf("Multiplication/txt_ChallengeMode");
    hub.press(last);
    hub.play();
    hub.leaveGame();
    // A popup that is opened and closed again must not replace the game last played.
    hub.press(closed);  // only looked at
    hub.tap("Close");
    EXPECT_EQ(Children::get(buttonPlayedInGrade), last.name);
    // Leaves the grade and comes back to it, so that the list has to find its place again from the
    // stored name.
    hub.tap("TopicTab");
    hub.tap("GradeTab");
    hub.tap("Content_FunMath/Grid/Btn_15");  // far down, and in sight
}

TEST(Setup, EverythingCanBeChosenWithKeys) {
    Hub hub("start language=EN device=chromebook size=1136x640");
    hub.press(wayOf("Addition/txt_ChallengeMode"));
    // Gives the popup time to come in, and each key below time to take effect before the next one.
    hub.wait(0.6);
    for (const char* key :
         {"Up", "Up", "Left", "Left", "Enter"}) {  // from Play to the questions, and there another number
        hub.say(std::string("key ") + key);
        hub.wait(0.6);
    }
    EXPECT_EQ(Children::choice("Addition", "ChallengeMode", "numberOfQuestion"), "20");
    hub.play();
    EXPECT_TRUE(Games::way().isTimed());
}

TEST(Setup, WhoTellsAPopupToStayAwayLearnsWhereItIs) {
    Hub hub;
    const Way& missing = wayOf("Addition/txt_FindMissingNumber");
    hub.press(missing);
    hub.tap("DontShow");
    hub.tap("Close");
    // The hint comes only a while after the popup has closed.
    hub.wait(1.2);
    ASSERT_TRUE(hub.find("PencilHelp"));
    hub.tap("Btn_16/Edit");  // what it points at works at once
    EXPECT_FALSE(hub.find("PencilHelp"));
    EXPECT_TRUE(hub.asks(missing));
    // The same popup closes a second time, and now no hint may follow.
    hub.tap("Close");
    hub.wait(1.2);
    EXPECT_FALSE(hub.find("PencilHelp"));
}

TEST(Setup, FewGamesHaveLargeTilesAndAllAreSeen) {
    for (const char* size : {"640x1136", "540x1200", "768x1024", "1024x768", "1136x640"}) {
        SCOPED_TRACE(size);
        Hub hub(std::string("start language=EN size=") + size);
        auto widthOf = [&](const std::string& name) {
            auto tile = hub.find(name);
            return tile->worldRect().width();
        };
        // Measured in the topic that the hub starts with, where there are many tiles. Those of
        // Geometry must be more than a fifth wider.
        float ofMany = widthOf("Btn_17");
        hub.show("TopicTab", "selectedOperator", "Geometry");
        EXPECT_GT(widthOf("Btn_0"), ofMany * 1.2f);
        auto window = hub.find("Panel/Window"), last = hub.find("Btn_4");
        // Takes the corners of the last tile through the world into the window's own coordinates,
        // where both rectangles can be compared. y grows upwards, so min.y is the lower edge.
        Rect box = (window->toWorld().inverse() * last->toWorld()).boundsOf(last->rect());
        EXPECT_GE(box.min.y, window->rect().min.y);
        EXPECT_LE(box.max.x, window->rect().max.x);
        EXPECT_NEAR(last->worldPosition().y, hub.find("Btn_3")->worldPosition().y, 1) << "one of four stands alone";
    }
}

TEST(Setup, AnotherTableCanBeChosenWhilePlaying) {
    Hub hub("start");
    // Only the tables of 4 and 6 are chosen, so the game begins with 4.
    Children::setChoice("Multiplication", "Sequential", "enableNumber", "4,6");
    ASSERT_TRUE(openByName("Multiplication/txt_Sequential"));
    hub.wait(2);
    EXPECT_EQ(hub.textOf("Table_0/Digit_1"), "4");
    EXPECT_FALSE(hub.find("OtherTableHelp"));
    hub.answer(true);
    hub.wait(3);
    EXPECT_TRUE(hub.find("OtherTableHelp"));
    hub.tap("Table");
    // 5 isn't among the stored tables, but it can be taken for now. The new round then goes on
    // with 6, from the stored ones.
    hub.tap("Item_5");
    EXPECT_EQ(hub.textOf("Table_0/Digit_1"), "5");
    hub.round()->newRound(true);  // play again
    EXPECT_EQ(hub.textOf("Table_0/Digit_1"), "6");
}

TEST(Setup, EachRunPointsOnceAtTheOtherTables) {
    // Both runs get the same folder, so the second is a later start with the data of the first.
    const std::string start = "start data=" + privateFolder().string();
    for (int run = 0; run < 2; ++run) {
        Hub hub(start);
        ASSERT_TRUE(openByName("Multiplication/txt_Sequential"));
        for (const bool isFirst : {true, false}) {
            hub.answer(true);
            hub.wait(3);
            EXPECT_EQ(static_cast<bool>(hub.find("OtherTableHelp")), isFirst);
            // Closes the hint, so that the second answer can be given.
            if (isFirst) hub.say("back");
            // With the stored mark gone, only what the run itself remembers can keep the hint away
            // the second time. The next run has no such memory and must show it again.
            Children::set(otherTableHelpSeen, false);  // as if another child went on
        }
    }
}

TEST(Setup, AHintIsThereBeforeTheChildAnswersAndTakesNoPressThatWasOnItsWay) {
    for (const char* press : {"key Enter", "key 4", "tap Table", "tap Bubble", "back"}) {
        SCOPED_TRACE(press);
        Hub hub("start");
        ASSERT_TRUE(openByName("Multiplication/txt_Sequential"));
        hub.answer(true);
        hub.wait(0.1);
        hub.waitForTurn();
        EXPECT_EQ(Screens::topName(), "OtherTableHelp");
        // This press comes just after the hint has opened and must not close it. The same press
        // 0.6 seconds later must.
        hub.say(press);
        hub.wait(0.6);
        EXPECT_EQ(Screens::topName(), "OtherTableHelp");
        hub.say(press);
        hub.wait(0.6);
        EXPECT_FALSE(hub.find("OtherTableHelp"));
    }
}

TEST(Setup, WhoHasOpenedATableNeedsNoHintAtItsButton) {
    for (const char* game : {"Multiplication/txt_Sequential", "Division/txt_2DigitDiv"}) {
        Hub hub("start");
        hub.say("set Division/txt_2DigitDiv/isAnsType4Option 1");
        ASSERT_TRUE(openByName(game));
        hub.wait(1);
        // Opening the table by its button shows that the child knows it, so the answer below must
        // bring no hint.
        hub.tap("Table");
        hub.wait(0.5);
        hub.say("back");
        hub.answer(true);
        hub.wait(3);
        // Questions count from 0, so one answer has led to the second question, with nothing lying
        // over the round.
        EXPECT_EQ(hub.round()->state().question, 1);
        EXPECT_TRUE(Screens::isOnTop(*hub.round())) << Screens::topName();
    }
}

TEST(Setup, NibStaysWhenTheHubIsTurnedThereAndBack) {
    Hub hub;
    hub.say("set selectedOperator Factor");
    hub.tap("TopicTab");
    // The width must be the same after both turns, so nothing of the wide layout may stay behind.
    const float wide = hub.find("Friend")->size().x;
    for (const char* turn : {"resize 1136 640", "resize 640 1136"}) hub.say(turn), hub.wait(0.1);
    ASSERT_TRUE(hub.find("Friend"));
    EXPECT_EQ(hub.find("Friend")->size().x, wide);
}

TEST(Setup, TheHubIsWholeAfterAWindowWithoutSize) {  // that of a page in the background
    Hub hub;
    const auto list = Screens::topScreen()->getBelow<ScrollView>();
    const Vec place = hub.find("Content_Addition")->worldPosition();
    // Whatever is worked out from a size of nothing must not last when the window gets a real size
    // again: neither the place of the topic nor that of the list may have moved.
    hub.stage().resize({0, 0}), hub.wait(0.3);
    hub.say("resize 640 1136"), hub.wait(0.3);
    EXPECT_EQ(hub.find("Content_Addition")->worldPosition(), place);
    EXPECT_EQ(list->position(), Vec());
}

TEST(Setup, ASquareWindowOfAPcHasThePencilsOfAnUprightOne) {
    Hub hub("start language=EN device=pc size=800x800");
    // The hub was first laid out as a square. The pencils must be there once it is upright.
    hub.say("resize 640 1136");
    EXPECT_TRUE(hub.find("Btn_2/Edit"));
}

TEST(Setup, TheFrameOfTheKeysStaysWhereItWasWhenTheWindowTurns) {
    Hub hub("start language=EN device=pc size=1136x640");
    for (const char* key : {"Down", "Right", "Right"}) hub.say(std::string("key ") + key), hub.wait(0.1);
    const std::string framed = world().focus.chosen()->object->name;
    // Makes sure that the keys did reach a tile. The name is compared later and not the object, so
    // the test also holds if the tile is built anew.
    ASSERT_TRUE(framed.starts_with("Btn_"));
    for (const char* size : {"640 1136", "1136 640"}) {
        hub.say(std::string("resize ") + size), hub.wait(0.3);
        EXPECT_EQ(world().focus.chosen()->object->name, framed);
    }
}

TEST(Setup, WhatIsSeenOfALongListStaysWhenTheWindowTurns) {
    Hub hub("start language=EN device=pc size=1136x640");
    hub.tap("GradeTab");
    for (const char* screen : {"MainScreen", "ChangeLanguage", "Settings", "AreaFormulas"}) {
        // MainScreen is already open. The others are opened when their turn comes.
        if (screen != Screens::topName()) openByName(screen), hub.wait(0.1);
        auto list = Screens::topScreen()->getBelow<ScrollView>();
        for (const float place : {0.6f, 1.f}) {
            list->setPosition({0, place});
            for (const char* size : {"640 1136", "1136 640"}) {
                hub.say(std::string("resize ") + size), hub.wait(0.3);
                // The position is a share of the way through the list, so 0.6 stays 0.6 although
                // the lengths change. A list that is seen whole can't be scrolled and stands at 0.
                EXPECT_NEAR(list->position().y, list->partSeen() < 1 ? place : 0, 0.01f) << screen << " " << size;
            }
        }
    }
}

TEST(Setup, TheTileOfAGameThatTurnedTheScreenIsWholeAfterIt) {
    Hub hub("start language=EN size=1080x2400");
    hub.show("GradeTab", "CurrentSelectedGrade", "2");
    const Way& race = wayOf("FunMath/txt_DinoMode");
    hub.press(race), hub.play(), hub.wait(1);
    // The window began upright. Unless the game really made it wide, the checks below would prove
    // nothing.
    ASSERT_GT(world().pixels().x, world().pixels().y);
    hub.leaveGame(), hub.wait(0.3);
    const Rect list = hub.find("Panel/Window")->worldRect();
    const Rect tile = hub.find("Content_FunMath/Grid/" + Hub::slot(race))->worldRect();
    EXPECT_GE(tile.min.y, list.min.y);
    EXPECT_LE(tile.max.y, list.max.y);
}

TEST(Setup, CaptionsOfTilesAreAsLargeWhereverTheListStandsWhenTheWindowChanges) {
    Hub hub;
    auto list = hub.find("MainScreen")->getBelow<ScrollView>();
    // The font sizes that the captions have been laid out with. Their order is that of the tree,
    // so two lists can be compared as they are.
    auto sizes = [&] {
        std::vector<float> all;
        for (const Text* text : list->object->allBelow<Text>())
            if (text->object->name == "Caption") all.push_back(text->layout()->fontSize());
        return all;
    };
    const auto atStart = sizes();
    // Captions out of sight must be fitted just like those in sight, so the sizes can't depend on
    // where the list stands.
    for (const float place : {0.3f, 0.6f, 1.f}) {
        list->setPosition({0, place});
        hub.say("resize 640 1136"), hub.wait(0.1);
        EXPECT_EQ(sizes(), atStart) << place;
    }
}

TEST(Setup, LaterStartsPointAtPencilsAndFormulas) {
    std::string again = "start device=pc data=" + privateFolder().string();
    Hub hub(again);
    // Makes the folder look like that of a child with a name and a few starts behind it. It is
    // saved before the app is told to start again from the same folder.
    Preferences::set(childNamed, true);
    Preferences::set(launches, 3);
    Preferences::save();
    hub.say(again);
    hub.wait(1);
    EXPECT_TRUE(hub.find("PencilHelp"));
    hub.say("resize 1136 640");
    hub.wait(1);
    EXPECT_FALSE(hub.find("PencilHelp")) << "its pencil has gone";
    // With Geometry shown, the next start points at the formulas. The start after that must not do
    // so again.
    hub.say("set selectedOperator Geometry");
    hub.say(again);
    hub.wait(1);
    EXPECT_TRUE(hub.find("QuestionMarkHelp"));
    hub.say(again);
    hub.wait(1);
    EXPECT_FALSE(hub.find("QuestionMarkHelp"));
}

TEST(Setup, APhoneMayBeTurnedWhileAHandPointsAtAPencil) {
    Hub hub;
    openHelp("PencilHelp", hub.find("Btn_2/Edit"));
    // The test before this one loses its hint when a window of a PC becomes wide. Here the hint
    // must survive the turn.
    hub.say("resize 1136 640"), hub.wait(0.3);
    EXPECT_TRUE(hub.find("PencilHelp"));
}

TEST(Setup, TopicsWithFewGamesStandSideBySideInTheirGrade) {
    Hub hub("start language=EN size=1366x768");
    hub.show("GradeTab", "CurrentSelectedGrade", "6");
    for (const char* size : {"1366 768", "540 1260", "640 1136"}) {
        SCOPED_TRACE(size);
        hub.say(std::string("resize ") + size);
        hub.wait(0.1);
        auto placeOf = [&](const char* name) { return hub.find(name)->worldPosition(); };
        EXPECT_FLOAT_EQ(placeOf("Content_Addition").y, placeOf("Content_Subtraction").y);
        EXPECT_LT(placeOf("Content_Addition").x, placeOf("Content_Subtraction").x);
        auto window = hub.find("Panel/Window");
        // Parts named Shared hold the topics that stand side by side, and each of these must end
        // within the window. The other parts of the list aren't looked at.
        for (const Object* part : window->find("List")->children()) {
            if (part->name != "Shared") continue;
            for (const Object* topic : part->children()) {
                Rect box = (window->toWorld().inverse() * topic->toWorld()).boundsOf(topic->rect());
                EXPECT_LE(box.max.x, window->rect().max.x) << topic->name;
            }
        }
    }
}

TEST(Setup, UpAndDownLeadToTheNextRowOfAGradeHoweverShortItIs) {
    Hub hub("start language=EN device=pc size=1366x768");
    for (int grade = 0; grade <= 8; ++grade) {
        SCOPED_TRACE(grade);
        hub.show("GradeTab", "CurrentSelectedGrade", std::to_string(grade));
        // Tiles are gathered into rows by their height, in rounded tenths, so that tiny
        // differences don't split a row. The minus puts the highest row first: heights 3.0 and 1.5
        // give the keys -30 and -15.
        std::map<long, std::vector<Control*>> rows;
        for (Control* tile : hub.find("Panel/Window")->allBelow<Control>())
            if (tile->object->name.starts_with("Btn_"))
                rows[std::lround(-tile->object->worldPosition().y * 10)].push_back(tile);
        auto look = [](const std::vector<Control*>& row, const std::vector<Control*>& next, Direction way) {
            for (const Control* tile : row) {
                auto aside = [&](const Control* other) {
                    return std::abs(other->object->worldPosition().x - tile->object->worldPosition().x);
                };
                // The next control may be the tile's own pencil, and then one more step is needed.
                // It may also be a part of another tile, and the loop climbs from there to the
                // tile.
                Ref<Control> there = tile->neighbour(way);
                if (there && there->object->isWithin(tile->object)) there = there->neighbour(way);  // its own pencil
                while (there && !there->object->name.starts_with("Btn_"))
                    there = there->object->parent()->getAbove<Control>();
                const auto found = std::ranges::find(next, there.get());
                ASSERT_NE(found, next.end());
                // Compares distances and not tiles, since two can be equally near: from x 5 both 4
                // and 6 are right.
                EXPECT_NEAR(aside(*found), aside(std::ranges::min(next, {}, aside)), 0.01f);
            }
        };
        // next starts at the first row and moves on in the condition, before it is used, so the
        // pairs are first and second, second and third, and so on. With a single row the body
        // isn't run.
        for (auto row = rows.begin(), next = row; ++next != rows.end(); row = next) {
            look(row->second, next->second, Direction::Down);
            look(next->second, row->second, Direction::Up);
        }
    }
}
