// A family and its children, by finger and by keys.
#include <gtest/gtest.h>

#include "app/game.h"
#include "locale/locale.h"
#include "menu/family/grown_up_gate.h"
#include "platform/app/player.h"
#include "platform/control/button.h"
#include "platform/control/control.h"
#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/data/random.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "shell/games.h"
#include "shell/screens.h"
#include "shell/store_link.h"
#include "store/children.h"

namespace {
using Names = std::vector<std::string>;

// A player that knows how to begin the game, open a screen by name, set a value of the child and
// end the game. The constructor starts at once and waits until loading is over.
struct Family : Player {
    explicit Family(const std::string& start = "start language=EN")
        : Player({beginGame, openByName, setChildValue, endGame}) {
        say(start);
        wait(1.5);
    }
    void tap(const std::string& name) {
        // The quotes keep a name with a space together, as in "Child 1/Toggle".
        say("tap \"" + name + "\"");
        wait(1.2);
    }
    std::string top() { return Screens::topName(); }
    bool isUsable(const std::string& name) { return find(name)->get<Control>()->isUsable(); }
    // Fills in the form and taps Save, but doesn't check that the child was added. A name that is
    // taken leaves the form open, and the test has to look for that.
    void add(const std::string& name, const std::string& face) {
        tap("Add");
        say("type \"" + name + "\"");
        tap(face);
        tap("Save");
    }
    void passGate() {
        // Reads the digits the gate asks for from the screen itself, since they are not known
        // beforehand.
        for (char digit : find("ForParents")->get<GrownUpScreen>()->digits()) say(std::string("key ") + digit);
        wait(1);
    }
};
}  // namespace

TEST(Family, TheFirstStartAsksForLanguageNameAndTopicAndLaterOnesTellOneThingEach) {
    // The device speaks Arabic, so English below can only come from the choice made on the first
    // screen.
    Preferences::set(TextOnDevice{"device.language"}, "ar");
    Preferences::save();
    // Starting with the folder of the test lets each later player find what the one before it
    // saved.
    std::string start = "start data=" + privateFolder().string();
    {
        // The block ends this player before the next one starts on the same folder.
        Family family(start);
        EXPECT_EQ(family.top(), "FirstLanguage");
        family.tap("EN");
        EXPECT_EQ(Languages::now().code, "EN");
        EXPECT_EQ(family.top(), "Welcome");
        family.say("back");
        family.tap("Next");
        family.tap("Close");
        EXPECT_EQ(family.top(), "NameYourChild");
        EXPECT_FALSE(family.isUsable("Save"));
        // The spaces around the name must be dropped: "Mira" alone is expected on the main screen
        // and in the list.
        family.say("type \"  Mira \"");
        family.say("back");  // ends typing
        family.say("back");  // and there is no way around a name
        family.wait(1);
        family.tap("face-3");
        family.tap("Save");
        EXPECT_EQ(family.top(), "ChooseTopic");
        EXPECT_FALSE(family.find("Graph/New"));  // all is, to a new child
        family.tap("Subtraction");
        EXPECT_EQ(family.top(), "MainScreen");
        family.tap("Btn_1");  // first a game, and then what else there is
        family.tap("Home");
        family.tap("Yes");
        EXPECT_EQ(family.top(), "TopicHelp");
        family.wait(0.5);       // first it is read
        family.tap("Chooser");  // what the help is about does its work through it
        EXPECT_EQ(family.top(), "ChooseTopic");
        EXPECT_TRUE(family.find("Graph/New"));
        family.tap("Close");
        EXPECT_EQ(family.top(), "MainScreen");
        EXPECT_EQ(family.textOf("ChildName"), "Mira");
        EXPECT_EQ(Children::get(topicShown), "Subtraction");
    }
    // Each start shows one hint and the next start the one after it. The fourth has nothing left
    // to tell and stays on the main screen.
    for (const char* hint : {"DailyInfo", "GradeTabHelp", "PencilHelp", "MainScreen"}) {
        Family later(start);
        later.wait(2);
        EXPECT_EQ(later.top(), hint);
    }
    Family family(start);
    EXPECT_EQ(Children::allNames(), Names{"Mira"});
    EXPECT_EQ(Children::pictureOf("Mira"), "face-3");
}

// The first player ends inside the game, so the help about topics had no chance to show. It must
// come after a game of the next start, behind that start's own hint.
TEST(Family, AFirstStartThatEndsInItsGameLeavesTheTopicsToTheNext) {
    const std::string start = "start data=" + privateFolder().string();
    {
        Family family(start);
        for (const char* button : {"Next", "Close"}) family.tap(button);
        family.say("type Mira");
        for (const char* button : {"Save", "Addition", "Btn_1"}) family.tap(button);
    }
    Family family(start);
    EXPECT_EQ(family.top(), "DailyInfo");
    for (const char* button : {"Close", "Btn_1", "Home", "Yes"}) family.tap(button);
    EXPECT_EQ(family.top(), "TopicHelp");
}

TEST(Family, TheHintAtTheTopicsComesWhereTheyAreToWhomItIsNews) {
    using Buttons = std::vector<const char*>;
    // The hint is for those who have not yet opened the topics by themselves. Choosing a grade or
    // a topic there leaves nothing to tell; but who goes from the grades back to the topics is
    // still shown it.
    for (const auto& [buttons, hint] : {std::pair{Buttons{"GradeTab", "Chooser", "Grade_1"}, "MainScreen"},
                                        {Buttons{"Chooser", "Subtraction"}, "MainScreen"},
                                        {Buttons{"GradeTab", "Chooser", "Grade_1", "TopicTab"}, "TopicHelp"}}) {
        Family family("start");
        for (const char* button : {"Next", "Close"}) family.tap(button);
        family.say("type Mira");
        for (const char* button : {"Save", "Addition"}) family.tap(button);
        for (const char* button : buttons) family.tap(button);
        for (const char* button : {"Btn_1", "Home", "Yes"}) family.tap(button);
        EXPECT_EQ(family.top(), hint);
    }
}

TEST(Family, WhoHasToldAPopupToStayAwayIsShownThePencilOnce) {
    const std::string start = "start data=" + privateFolder().string();
    Family family(start);
    // Makes the device look as if the game had been used for some starts, so that the pencil's
    // help is the one due. It is saved before the game starts again on the same folder.
    Preferences::set(childNamed, true);
    Preferences::set(launches, 3);
    Preferences::set(tileTapped, "Btn_10");
    Preferences::save();
    Children::set(pencilHelp, 1);  // and then the game was left
    family.say(start);
    family.wait(2);
    EXPECT_EQ(family.top(), "PencilHelp");
    family.say("back");
    family.wait(2);
    EXPECT_EQ(family.top(), "MainScreen");
}

TEST(Family, WhoLeavesBeforeGivingANameIsAskedAgain) {
    const std::string start = "start data=" + privateFolder().string();
    // A mark of the test's own, kept on the device. The first player stops at Welcome, the second
    // sees it again and goes on to the name, and the third must then begin at the name.
    constexpr OnDevice<bool> cutOnce{"CutOnce"};
    for (const char* asked : {"Welcome", "Welcome", "NameYourChild"}) {
        Family family(start);
        EXPECT_EQ(family.top(), asked);
        // Compared as a string, since two plain character pointers would compare their addresses.
        if (asked == std::string("Welcome") && Preferences::get(cutOnce)) {
            family.tap("Next");
            family.tap("Close");
            EXPECT_EQ(family.top(), "NameYourChild");
        }
        Preferences::set(cutOnce, true);
        family.wait(0.1);  // it is kept with the next frame
    }
}

// From another version, which never asked for a name, or from a device that has forgotten that it did.
TEST(Family, WhoStartsDoesNotTakeOverAChildThatIsThere) {
    const std::string start = "start data=" + privateFolder().string();
    // The first round has many starts behind it, the second none but a child with a name of its
    // own. Either is enough not to ask for a name.
    for (int before : {57, 0}) {
        Family family(start);
        if (before == 0) Children::rename("Ben", Children::active());
        Preferences::set(childNamed, false);
        Preferences::set(welcomeSeen, true);
        Preferences::set(launches, before);
        Preferences::save();
        family.say(start);
        family.wait(1.5);
        EXPECT_NE(family.top(), "NameYourChild");
        // The start itself is counted, so 57 becomes 58 and 0 becomes 1.
        EXPECT_EQ(Preferences::get(launches), before + 1);
    }
}

TEST(Family, AFullDiskKeepsNobodyFromPlaying) {
    Family family("start data=" + privateFolder().string());
    family.tap("Next");
    family.tap("Close");
    // Earlier saves must be done first, as they could need the name that is about to be blocked.
    finishWriting();
    // A folder under the name of the new file makes writing it fail, with no need to fill a disk.
    std::filesystem::create_directory(privateFolder() / "UserData.xml.new");  // the list can't be written
    family.say("type Mira");
    family.tap("Save");
    family.wait(1);
    EXPECT_EQ(family.top(), "ChooseTopic");
    // The new name could not be saved, so the child that was there stays, and the game goes on
    // with it.
    EXPECT_EQ(Children::active(), "Child 1");
}

TEST(Family, WithKeysTheFirstStartBeginsWithAnyKey) {
    Family family("start size=1136x640 device=chromebook");
    EXPECT_EQ(family.top(), "KeysHelp");
    for (const char* key : {"Space", "Right", "Enter"}) family.say(std::string("key ") + key), family.wait(1.5);
    family.say("key Right");
    family.say("key Enter");
    family.wait(1.5);
    EXPECT_EQ(family.top(), "NameYourChild");
    // The first Enter ends typing and the second sends the name off.
    for (const char* line : {"type Ali", "key Enter", "key Enter"}) family.say(line);
    family.wait(1.5);
    EXPECT_EQ(family.top(), "ChooseTopic");
    EXPECT_EQ(Children::active(), "Ali");
}

TEST(Family, EnterOpensNothingBehindTheLoadingScreen) {
    // The constructor waits until loading is over. The game is therefore started once more below,
    // where the first Enter comes at once and the second 0.6 seconds later, both while it loads.
    Family family;
    for (const char* line : {"start size=1136x640 device=pc", "key Enter", "wait 0.6", "key Enter", "wait 2"})
        family.say(line);
    EXPECT_EQ(family.top(), "KeysHelp");
}

TEST(Family, TheHintAtTheKeysComesNeitherOverWhatIsOpenAlreadyNorBehindIt) {
    Family family;
    // The game is opened 0.6 seconds after the start, before the help about keys has come. That
    // help must then give way.
    for (const char* line : {"start size=1136x640 device=pc", "wait 0.6", "open Addition/txt_1DigitAdd", "wait 2"})
        family.say(line);
    EXPECT_TRUE(Games::screen()) << family.top();
    // Leaves the game again, after which the first start carries on where it would have been.
    for (const char* line : {"key Escape", "wait 1", "tap Yes", "wait 2"}) family.say(line);
    EXPECT_EQ(family.top(), "Welcome");  // the first start goes on
}

TEST(Family, AfterClicksTooTheSecondEnterSendsANameOff) {
    Family family("start size=1136x640 device=pc");
    // The key closes the help about keys. The next two screens are clicked away, so the name's
    // form opens after a click and not after a key.
    family.say("key Space");
    for (const char* button : {"Next", "Close"}) family.wait(1.5), family.tap(button);
    family.wait(1.5);
    for (const char* line : {"type Ali", "key Enter", "key Enter"}) family.say(line);
    family.wait(1.5);
    EXPECT_EQ(family.top(), "ChooseTopic");
}

TEST(Family, NoHintComesBetweenAPressAndItsWork) {
    const std::string start = "start data=" + privateFolder().string();
    Family family(start);
    // With a name on record the questions of the first start are skipped, and this start has a
    // hint to show.
    Preferences::set(childNamed, true);
    StoreLink::follow("https://x.example/?event=unknown");
    Preferences::save();
    family.say(start);  // the second start has something to tell, but a link comes first
    family.wait(1.5);
    family.tap("GradeTab");
    family.tap("Chooser");  // through the help about it
    EXPECT_EQ(family.top(), "ChooseTopic");
    family.tap("Grade_8");
    // The hint that was due has waited until the grade was chosen, instead of covering the list in
    // between.
    EXPECT_EQ(family.top(), "DailyInfo");
    // The escape takes exactly four digits, 00A0, a no-break space. The 8 after it is the grade.
    EXPECT_EQ(family.textOf("Choice"), "Grade\u00A08");
}

TEST(Family, KeysAlwaysActSomewhereOneCanSee) {
    Family family("start size=1136x640 device=chromebook language=EN");
    // Gives an empty name when nothing has the focus, so that a failed check shows a text and
    // doesn't crash.
    auto chosen = [] { return world().focus.chosen() ? world().focus.chosen()->object->name : ""; };
    family.say("key Right");
    ASSERT_EQ(chosen(), "Btn_17");  // the first game
    // Sets the focus directly; from here on Enter alone opens the list and then the form.
    world().focus.choose(family.find("Child")->get<Control>());
    family.say("key Enter");
    family.wait(1);
    EXPECT_EQ(chosen(), "Add");
    family.say("key Enter");
    family.wait(1);
    EXPECT_EQ(chosen(), "InputField");
    for (const char* line : {"type Zoe", "key Enter", "key Enter"}) family.say(line);
    family.wait(1);
    EXPECT_EQ(Children::active(), "Zoe");
    EXPECT_EQ(chosen(), "Add");
    family.say("back");
    family.wait(1);
    // Closing the list gives the focus back to the button that had opened it.
    EXPECT_EQ(chosen(), "Child");
    // Zoe is the newest child, so making the other one active tells whether the list opens at the
    // active child or at the last one.
    Children::activate("Child 1");
    family.say("key Enter");
    family.wait(1);
    // The focus is on a control inside a row, and the row bears the name of the child.
    EXPECT_EQ(world().focus.chosen()->object->parent()->name, "Child 1") << "not at the newest child";
}

TEST(Family, ChildrenAreAddedChosenRenamedAndDeleted) {
    Family family;
    family.tap("Child");  // nobody else to choose: the list in which one can be added
    EXPECT_EQ(family.top(), "Children");
    // The only child can't be deleted. The same must hold again at the end of this test, when one
    // is left.
    EXPECT_FALSE(family.isUsable("DeleteChild"));

    family.add("Anna", "face-6");
    EXPECT_EQ(Children::active(), "Anna");
    // Capital letters make no new name: "ANNA" is refused beside "Anna".
    family.add("ANNA", "face-2");  // taken: it says so, and waits for another name
    EXPECT_EQ(family.top(), "NewChild");
    EXPECT_FALSE(family.isUsable("Save"));
    family.say("back");  // ends typing
    family.say("back");
    family.wait(1);
    EXPECT_EQ(Children::allNames(), (Names{"Child 1", "Anna"}));

    // Set for Anna while she is active, to see below that renaming keeps her settings and her
    // face.
    Children::set(answerChoices, 6);
    family.tap("Anna/RenameChild");
    EXPECT_EQ(family.textOf("InputField"), "Anna");
    family.tap("InputField");
    // The field begins with the old name, and what is typed is added to it, which gives
    // "Anna-Lea".
    family.say("type -Lea");
    family.tap("Save");
    EXPECT_EQ(Children::allNames(), (Names{"Child 1", "Anna-Lea"}));
    EXPECT_EQ(Children::get(answerChoices), 6);
    EXPECT_EQ(Children::pictureOf("Anna-Lea"), "face-6");

    family.tap("Child 1/Toggle");
    EXPECT_EQ(Children::active(), "Child 1");
    // The other child still has 4 choices, so Anna's 6 was not shared.
    EXPECT_EQ(Children::get(answerChoices), 4);

    family.tap("Child 1/DeleteChild");
    family.tap("Yes");
    EXPECT_EQ(family.top(), "ForParents");
    // Going back from the gate returns to the question before it, where No ends the matter. Both
    // children must still be there.
    family.say("back");  // no grown-up there
    family.wait(1);
    family.tap("No");
    EXPECT_EQ(Children::count(), 2);
    family.tap("Child 1/DeleteChild");
    family.tap("Yes");
    family.passGate();
    EXPECT_EQ(family.top(), "Children");
    EXPECT_EQ(Children::allNames(), Names{"Anna-Lea"});
    // The deleted child was the active one, so the remaining one takes its place.
    EXPECT_EQ(Children::active(), "Anna-Lea");
    EXPECT_FALSE(family.isUsable("DeleteChild"));
}

TEST(Family, WhatANameCantHaveIsNamed) {
    Family family;
    family.tap("Child");
    family.tap("Add");
    // A letter of a script that can't be used is reported by the name of its script, a single sign
    // such as "/" by itself.
    for (const auto& [typed, named] : {std::pair{"😀", "Emoji"}, {"ანა", "Georgian"}, {"/", "/"}}) {
        family.say(std::string("type ") + typed);
        EXPECT_EQ(family.textOf("AlreadyAddText"), std::string("A name can't have this: ") + named);
    }
}

TEST(Family, TheWidestNameStaysInsideWhateverShowsIt) {
    for (const char* size : {"640x1136", "720x1600", "1136x640"}) {
        Family family(std::string("start language=EN size=") + size);
        // Sixteen of the widest letter. That it is accepted below proves that a name may be this
        // long.
        const std::string widest(16, 'W');
        ASSERT_EQ(Children::add(widest, true), NameProblem::None);
        for (const char* screen : {"MainScreen", "Children", "ChooseChild", "Settings", "ReportCard", "AllAnswers"}) {
            SCOPED_TRACE(std::string(screen) + " at " + size);
            // Opens the screen only if it isn't on top already, as the main screen is.
            if (family.top() != screen) Screens::open(screen);
            family.wait(1);
            int shown = 0;
            for (const Text* text : Screens::topScreen()->allBelow<Text>()) {
                if (text->text() != widest) continue;
                ++shown;
                // The text must fit its own box in width, and the box must lie inside its parent,
                // with one unit to spare for rounding.
                const Rect room = text->object->parent()->worldRect(), place = text->object->worldRect();
                EXPECT_LE(text->layout()->bounds().width(), text->object->size().x + 1);
                EXPECT_GE(place.min.x, room.min.x - 1);
                EXPECT_LE(place.max.x, room.max.x + 1);
            }
            // Exactly one text shows the name. With none found the loop would have checked
            // nothing.
            EXPECT_EQ(shown, 1);
            if (family.top() != "MainScreen") Screens::close(Screens::topScreen());
        }
    }
}

TEST(Family, TheGateOpensOnlyForItsDigits) {
    Family family;
    Children::add("Ben", true);
    ASSERT_TRUE(openByName("DeleteChild"));
    family.wait(1);
    family.tap("Yes");
    std::string wanted = family.find("ForParents")->get<GrownUpScreen>()->digits();
    ASSERT_EQ(wanted.size(), 4u);
    // Surely differs from the fourth digit: "1" if that is a 0, otherwise "0".
    std::string other = wanted[3] == '0' ? "1" : "0";
    auto type = [&](const std::string& digits) {
        for (char digit : digits) family.say(std::string("tap Btn_") + digit);
    };
    // Three right digits and a wrong one empty the input after a moment, and the gate stays.
    type(wanted.substr(0, 3) + other);
    family.wait(1);
    EXPECT_EQ(family.textOf("InputText"), "");
    // The right digits open the gate only after a short while. A Backspace in that time stops it,
    // and the input is empty afterwards.
    type(wanted);
    family.say("key Backspace");  // just in time: it doesn't count
    family.wait(1);
    EXPECT_EQ(family.top(), "ForParents");
    EXPECT_EQ(family.textOf("InputText"), "");
    type(wanted.substr(0, 3) + other);
    // Takes away the wrong fourth digit only. The right one follows at once, before the input
    // would be emptied, and completes the number.
    family.say("tap Erase");
    type(wanted.substr(3));
    family.wait(1);
    EXPECT_EQ(family.top(), "MainScreen");
}

TEST(Family, SettingsBelongToTheChildWhoPlays) {
    Family family;
    family.tap("Settings");
    for (auto [row, setting] : {std::pair{"Music", musicOn},
                                {"Sound", soundOn},
                                {"SecondTries", secondTries},
                                {"Vibration", vibrationOn},
                                {"FromLeft", writtenFromLeft},
                                {"Tables", tablesOffered}}) {
        SCOPED_TRACE(row);
        bool wasOn = Children::get(setting);
        EXPECT_EQ(family.find(row)->get<Toggle>()->isOn(), wasOn);
        // Flips the switch from whatever it stood at, so the test needn't know which settings are
        // on at first.
        family.find(row)->get<Toggle>()->submit();
        EXPECT_EQ(Children::get(setting), !wasOn);
    }
    family.find("Answers/6")->get<Toggle>()->submit();
    EXPECT_EQ(Children::get(answerChoices), 6);
    // The new child becomes the active one while the settings are open. They must show its own
    // values at once: music on and 4 choices, although both were just changed for the other child.
    Children::add("Ben", true);
    EXPECT_TRUE(family.find("Music")->get<Toggle>()->isOn());
    EXPECT_TRUE(family.find("Answers/4")->get<Toggle>()->isOn());
    EXPECT_EQ(Children::get(answerChoices), 4);

    family.tap("Languages");
    family.tap("AR");
    family.tap("Close");
    // The languages were opened over the settings, which must have changed to Arabic by the time
    // they are seen again.
    EXPECT_EQ(family.top(), "Settings");
    EXPECT_EQ(family.textOf("SettingsTab"), "الإعدادات");
}

TEST(Family, AnyButtonInAnyOrderLeavesAFamilyThatCanPlay) {
    Family family;
    // The fixed seed makes the same thousand steps in every run, so a failure can be repeated. The
    // trace tells at which step it came.
    Random dice(3);
    // Names that differ only in case, a blank, signs that mean something in a path, a file name of
    // the game's own, other scripts, and an emoji of several characters.
    const char* typed[] = {"Mia", "mia", " ", "a/b", "..", "UserData", "दिया", "سلمى", "👧🏽", "Mia_Report"};
    size_t most = 0;
    for (int i = 0; i < 1000; ++i) {
        SCOPED_TRACE(i);
        std::vector<Control*> controls;
        for (Control* control : Screens::topScreen()->allBelow<Control>())
            if (control->isUsable()) controls.push_back(control);
        // A number from 0 to 9. One step in ten goes back; the others type, pass the gate or press
        // something, depending on the screen.
        int choice = dice.below(10);
        // The question whether to quit is answered with "back", so that a random press can't end
        // the game.
        if (family.top() == "QuitPopup" || choice == 0)
            family.say("back");
        else if (choice < 4 && family.top().ends_with("Child"))
            family.say(std::string("type \"") + typed[dice.below(std::size(typed))] + "\"");
        else if (family.top() == "ForParents" && choice == 1)
            family.passGate();
        else if (family.top() == "MainScreen")
            family.say(choice < 6 ? "tap Child" : "tap Settings");
        else if (!controls.empty())
            controls[static_cast<size_t>(dice.below(static_cast<int>(controls.size())))]->submit();
        // Between 0 and 0.8 seconds, so some presses come while a screen is still opening or
        // closing.
        family.wait(dice.between(0, 8) * 0.1);
        most = std::max(most, Children::allNames().size());
    }
    EXPECT_GE(most, 2u);  // it got somewhere
    // Closes whatever is still open. Twelve times must be enough to get back to the main screen.
    for (int i = 0; i < 12 && family.top() != "MainScreen"; ++i) family.say("back"), family.wait(1);
    EXPECT_EQ(family.top(), "MainScreen");
    // Makes each child active once. A fault the game reports in doing so fails the test as well.
    for (const std::string& name : Children::allNames()) Children::activate(name);
    EXPECT_GE(Children::count(), 1);
}
