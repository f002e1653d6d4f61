// Screens open, cover each other, close, and may say no.
#include "shell/screens.h"

#include <gtest/gtest.h>

#include "platform/template/template.h"
#include "platform/world/world.h"
#include "shell/gate.h"

namespace {
// Opens another screen as soon as it can be seen again.
class Impatient : public ScreenRoot {
public:
    // The name is compared so that Report isn't opened while some other screen is on top.
    void shown() override {
        if (Screens::topName() == object->name) Screens::open("Report");
    }
};
class Stubborn : public ScreenRoot {
public:
    bool mayClose() override { return false; }
};
Registered<Impatient> impatient;
Registered<Stubborn> stubborn;

struct ScreenTest : testing::Test {
    World game;
    std::vector<std::string> announced;

    class Listener : public Component {
    public:
        void note(std::string top) { test->announced.push_back(top); }
        ScreenTest* test = nullptr;
    };

    // Hub, Game, Report and Impatient are full screens, while Popup and Stubborn lie over what is
    // below and leave it visible. Hub is opened last, so a test begins with it alone.
    ScreenTest() {
        for (const char* full : {"Hub", "Game", "Report"})
            addTemplate(full, "<ScreenRoot fullScreen='true' to='fill'/>");
        addTemplate("Popup", "<ScreenRoot to='fill'/>");
        addTemplate("Impatient", "<Impatient fullScreen='true' to='fill'/>");
        addTemplate("Stubborn", "<Stubborn to='fill'/>");
        Screens::begin(game.root());
        Gate::open();
        open("Hub");
    }
    Ref<Object> open(const char* name) { return Screens::open(name); }
    // Names come in the order of the root's children, each followed by a space, which is why the
    // expected texts end with one.
    std::string seen() const {
        std::string names;
        for (const Object* screen : game.root()->children())
            if (screen->isShown()) names += screen->name + " ";
        return names;
    }
    void back() { Screens::back(); }
};
}  // namespace

TEST_F(ScreenTest, AFullScreenHidesAllBelowAndGivesItBack) {
    open("Popup");
    open("Popup");
    EXPECT_EQ(seen(), "Hub Popup Popup ");
    // Game hides the three below it without closing them, so the last two calls of back, for Popup
    // and then Game, show them again.
    open("Game");
    EXPECT_EQ(seen(), "Game ");
    open("Popup");
    open("Report");
    EXPECT_EQ(seen(), "Report ");
    back();
    EXPECT_EQ(seen(), "Game Popup ");
    back();
    back();
    EXPECT_EQ(seen(), "Hub Popup Popup ");
    EXPECT_EQ(Screens::topName(), "Popup");
}

TEST_F(ScreenTest, WhatIsOpenStaysWhereItIs) {
    auto hub = open("Hub");
    open("Popup");
    EXPECT_EQ(open("Hub"), hub);
    EXPECT_EQ(Screens::topName(), "Popup");
    EXPECT_EQ(seen(), "Hub Popup ");  // drawn in this order
}

TEST_F(ScreenTest, AScreenThatOpensAnotherAtOnceIsCoveredByIt) {
    open("Impatient");
    open("Game");
    back();
    EXPECT_EQ(seen(), "Report ");
    EXPECT_EQ(Screens::topName(), "Report");
}

TEST_F(ScreenTest, BackClosesOnlyWhatAllowsIt) {
    open("Stubborn");
    back();
    EXPECT_EQ(seen(), "Hub Stubborn ");
    open("Popup");
    // The gate stops the key but not back() itself, which closes the Popup right after, while the
    // gate is still shut.
    Gate::closeFor(1);
    Screens::backByKey();
    EXPECT_EQ(seen(), "Hub Stubborn Popup ");
    back();
    EXPECT_EQ(seen(), "Hub Stubborn ");
}

TEST_F(ScreenTest, WhatIsNotThereChangesNothing) {
    EXPECT_THROW(open("Nowhere"), std::exception);
    EXPECT_EQ(seen(), "Hub ");
    EXPECT_EQ(Screens::topName(), "Hub");
}

TEST_F(ScreenTest, ClosingOneBelowLeavesTheTopAlone) {
    auto lower = open("Popup");
    open("Stubborn");
    auto listener = game.root()->add<Listener>();
    listener->test = this;
    Screens::onTopChange.subscribe(listener.get(), &Listener::note);
    Screens::close(lower);
    EXPECT_EQ(seen(), "Hub Stubborn ");
    EXPECT_TRUE(announced.empty());
    // Opening the new Popup announces it, and closeDownTo closes that one too, so Stubborn is
    // announced as the top again.
    Screens::closeDownTo(open("Popup"));
    EXPECT_EQ(announced, (std::vector<std::string>{"Popup", "Stubborn"}));
}

TEST(Gate, ALaterRequestReplacesAnEarlierOne) {
    World game;
    struct {
        std::vector<float> requests;
        double opensAfter;
    } cases[] = {{{0.5f}, 0.5}, {{1.2f, 0.2f}, 0.2}, {{0.2f, 1.2f}, 1.2}, {{0}, 0}};
    // 1.2 followed by 0.2 opens after 0.2, so the later request counts even when it is shorter.
    // Steps of 0.1 explain the tolerance of 0.11, and the limit of 9 ends the loop if the gate
    // stays shut.
    for (auto& c : cases) {
        for (float request : c.requests) Gate::closeFor(request);
        double waited = 0;
        for (; !Gate::isOpen() && waited < 9; waited += 0.1) game.step(0.1);
        EXPECT_NEAR(waited, c.opensAfter, 0.11);
    }
}

TEST(Gate, APressLeavesAButtonThatStillWobblesAtItsOwnSize) {
    World game;
    Gate::open();
    auto button = Object::make("Button", game.root());
    // The wobble lasts 0.8 seconds and the press comes after the third step, at 0.3. Taking the
    // size of that moment for the button's own would leave it wrong at the end.
    punchScale(button, {.25f, .25f}, 0.8f);
    for (int i = 0; i < 10; ++i) {
        game.step(0.1);
        if (i == 2) press(button);
    }
    EXPECT_EQ(button->scale(), (Vec{1, 1}));
}

TEST(Gate, StaysShutUntilTheWorkBeginsHoweverSlowAFrameIs) {
    struct Button : Component {
        void frame() override { couldPress = Gate::isOpen(); }  // before the sequences of this frame
        Sequence work() {
            press(object);
            co_await pressed();
            isDone = true;
        }
        bool couldPress = true, isDone = false;
    };
    World game;
    Gate::open();
    auto button = Object::make("Button", game.root())->add<Button>();
    button->start(button->work());
    game.step(0.1);
    // This frame of two seconds is longer than the wait, yet frame() runs before the sequence goes
    // on. So couldPress must still be false when the work is done, and turns true in the next
    // frame.
    game.step(2);
    EXPECT_FALSE(button->couldPress);
    EXPECT_TRUE(button->isDone);
    game.step(0.1);
    EXPECT_TRUE(button->couldPress);
    button->start(button->work());
    button->object->setActive(false);  // its work never comes
    game.step(0.6);
    EXPECT_TRUE(Gate::isOpen());
}
