/*
 * Checks the life of objects and components, their sequences and timed calls, and copying, lookup
 * and placing in the tree. Teller writes each step of its life into the shared string story, and a
 * test compares that string with the order it expects. take() hands out the story and empties it,
 * so calls of it without a check throw away what was told before the part that matters. frames()
 * runs whole frames, a step and its end; some things happen at once when the tree changes, others
 * wait for a frame.
 */
#include "platform/world/world.h"

#include <gtest/gtest.h>

namespace {
std::string story;  // what happened, in order

struct Teller : Component {
    std::string typed;
    Ref<Object> partner;
    Ref<Teller> friendOfMine;
    Handler told;
    std::vector<Ref<Object>> list;
    // Let a test change the tree from inside a step of life, when the world is in the middle of
    // going through it.
    std::function<void()> whenWoken, whenShown, whenHidden;

    // The copy test rests on this list: references and handlers must be turned towards the twin,
    // while typed is taken over as it is.
    void fields(Fields& f) override {
        f.may("partner", partner);
        f.may("friend", friendOfMine);
        f.may("told", told);
        f.may("list", list);
        f.state("typed", typed);
        f("onTell", &Teller::onTell);
    }
    void tell(std::string what) { story += object->name + " " + what + ", "; }
    void woken() override {
        tell("woken");
        if (whenWoken) whenWoken();
    }
    void shown() override {
        tell("shown");
        if (whenShown) whenShown();
    }
    void started() override { tell("started"); }
    void hidden() override {
        tell("hidden");
        if (whenHidden) whenHidden();
    }
    void destroyed() override { tell("destroyed"); }
    void onTell(int number) { tell("told " + std::to_string(number)); }
    void call() { tell("called"); }

    // Tells when the variables of a sequence are destroyed, which shows whether a fault has
    // cleared each of them up and how often.
    struct Guard {
        Teller* whose;
        ~Guard() { whose->tell("guard goes"); }
    };
    Sequence inner(std::string name) {
        tell(name + " begins");
        co_await seconds(0.1f);
        tell(name + " ends");
    }
    Sequence outer() {
        co_await inner("first");
        co_await inner("second");
        tell("all done");
    }
    Sequence fails() {
        // The wait puts the fault into a later frame, so it is met by the world and not by whoever
        // called start().
        co_await seconds(0);
        Guard guard{this};
        // Owns memory, so clearing up the variables of the sequence twice would free it twice.
        std::vector<int> numbers(100);
        // An empty Ref throws when it is used, which is the fault the tests wait for.
        Ref<Object>()->setActive(false);
        tell("never");
    }
    Sequence waitsForOneThatFails() {
        Guard guard{this};
        co_await fails();
        tell("never");
    }
    Sequence destroysItself() {
        co_await seconds(0);
        // The object goes while its own method is still running. The rest up to the next wait must
        // be able to run, and nothing after that.
        destroy(object);
        tell("still talks");
        co_await seconds(0);
        tell("never");
    }
};

class WorldTest : public testing::Test {
protected:
    World game;
    void SetUp() override { story.clear(); }
    Teller& teller(std::string name, Object* parent) {
        Object* object = Object::make(std::move(name));
        Teller& made = *object->add<Teller>();
        // The parent comes last, so the component is already there when the object enters the
        // tree. Without a parent it stays outside the world, and the caller has to place it.
        if (parent) object->setParent(parent);
        return made;
    }
    void frames(int count, double each = 1 / 60.0) {
        while (count-- > 0) {
            game.step(each);
            game.endFrame();
        }
    }
    std::string take() { return std::exchange(story, ""); }
};
}  // namespace

TEST_F(WorldTest, AllAreWokenBeforeAnyIsShown) {
    Object* tree = Object::make("Tree");
    teller("A", tree);
    Teller& b = teller("B", tree);
    b.object->setActive(false);
    // The tree is not under the root yet, so nobody has been woken.
    EXPECT_EQ(take(), "");
    tree->setParent(game.root());
    teller("C", tree);
    // B is inactive and is passed over. C joins a tree that is already shown and gets both steps
    // at once.
    EXPECT_EQ(take(), "A woken, A shown, C woken, C shown, ");
    frames(1);
    EXPECT_EQ(take(), "A started, C started, ");
    b.object->setActive(true);
    tree->setActive(false);
    // B was shown and hidden between two frames, so it has not started yet. That is made up for in
    // the next frame, while being woken does not happen again.
    EXPECT_EQ(take(), "B woken, B shown, A hidden, B hidden, C hidden, ");
    tree->setActive(true);
    frames(1);
    EXPECT_EQ(take(), "A shown, B shown, C shown, B started, ");
}

TEST_F(WorldTest, WhatIsNewHasStartedBeforeItHearsOfKeysAndFingers) {
    Teller& a = teller("A", game.root());
    game.input.onKey.subscribe(&a, &Teller::call);
    // The key goes down before the first frame, yet the call has to come after started().
    game.input.keyDown({Key::Enter});
    frames(1);
    EXPECT_EQ(take(), "A woken, A shown, A started, A called, ");
}

TEST_F(WorldTest, TheTreeMayChangeInsideTheStepsOfLife) {
    Object* tree = Object::make("Tree");
    Teller& a = teller("A", tree);
    Teller& b = teller("B", tree);
    a.whenShown = [&] { a.object->setActive(false); };
    b.whenHidden = [&] { b.object->setParent(game.root()); };
    tree->setParent(game.root());
    // Both are woken before A is shown. A then hides itself inside its own shown(), so that its
    // hidden step comes ahead of B's shown.
    EXPECT_EQ(take(), "A woken, B woken, A shown, A hidden, B shown, ");
    destroy(tree);
    // While the tree is being destroyed, B moves out to the root and is thereby saved. A was
    // hidden already and is not told so again.
    EXPECT_EQ(take(), "B hidden, B shown, A destroyed, ");
    EXPECT_TRUE(b.object->isShown());
    EXPECT_FALSE(game.root()->find("Tree"));
    frames(2);
    EXPECT_EQ(game.root()->find("B"), b.object);
}

TEST_F(WorldTest, WhoDestroysItsOwnScreenFinishesItsSentence) {
    Teller& a = teller("A", game.root());
    Ref<Object> object = a.object;
    a.start(a.destroysItself());
    take();
    game.step(0.1);
    EXPECT_FALSE(object);
    // The Ref counts as empty at once, yet the object can still be read until the frame ends,
    // which the sequence needs to finish. Later, as the last line checks, using it throws.
    EXPECT_EQ(object->name, "A");
    Teller& next = teller("A", game.root());
    // The destroyed A has left the tree already, so its name leads to the new one.
    EXPECT_EQ(game.root()->find("A"), next.object);
    game.endFrame();
    frames(2);
    EXPECT_EQ(take(), "A started, A hidden, A destroyed, A still talks, A woken, A shown, A started, ");
    EXPECT_THROW(object->setActive(true), Missing);
}

TEST_F(WorldTest, SequencesNestAndEndWithTheirOwner) {
    Teller& a = teller("A", game.root());
    frames(1);
    take();
    a.start(a.outer());
    // start() runs a sequence at once up to its first wait, without a frame.
    EXPECT_EQ(take(), "A first begins, ");
    frames(1, 0.2);
    // The frame is long enough for two waits of 0.1 seconds, but the second wait begins only when
    // the first has ended, so it needs the next frame.
    EXPECT_EQ(take(), "A first ends, A second begins, ");
    frames(1, 0.2);
    EXPECT_EQ(take(), "A second ends, A all done, ");

    Teller& b = teller("B", game.root());
    b.start(a.outer());  // another one's story
    b.start(b.outer());
    b.stop("outer");
    b.start(a.outer());
    // The sequence was started by B but runs in a method of A, and it must end with A.
    destroy(a.object);
    take();
    frames(3, 0.2);
    EXPECT_EQ(take(), "B started, ");
    b.start(b.outer());
    // Disabling ends the sequence, and enabling does not bring it back. The next one ends as its
    // object is hidden.
    b.setEnabled(false);
    b.setEnabled(true);
    b.start(b.outer());
    b.object->setActive(false);
    b.start(b.outer());  // hidden: nothing happens
    take();
    frames(3, 0.2);
    EXPECT_EQ(take(), "");
    // Nothing is left waiting, so no further frame is asked for.
    EXPECT_EQ(game.nextDue(), std::numeric_limits<double>::infinity());
}

TEST_F(WorldTest, AFaultEndsOneHandlerAndTheGameGoesOn) {
    std::vector<std::string> faults;
    FaultListener listen([&](std::string_view line) { faults.emplace_back(line); });
    Teller& a = teller("A", game.root());
    a.start(a.fails());
    a.after(0, &Teller::call);
    frames(2);
    // The call planned for the same moment still comes although the sequence fails, and the
    // variables of the failed one are cleared up.
    EXPECT_EQ(take(), "A woken, A shown, A started, A called, A guard goes, ");
    ASSERT_EQ(faults.size(), 1u);
    EXPECT_EQ(faults[0], "Teller on A: no Object there");
    a.start(a.waitsForOneThatFails());
    frames(2);
    EXPECT_EQ(take(), "A guard goes, A guard goes, ");  // each variable goes once
    // The fault passes through both nested sequences but is reported once, which makes two with
    // the earlier one.
    EXPECT_EQ(faults.size(), 2u);
}

TEST_F(WorldTest, CallsComeInTheirTimeAlsoWhileHidden) {
    Teller& a = teller("A", game.root());
    frames(1);
    take();
    a.after(0.5f, &Teller::call);
    a.after(0.5f, &Teller::call);
    a.object->setActive(false);
    take();
    EXPECT_TRUE(a.isPending(&Teller::call));
    frames(1, 0.6);
    // Planning the same method twice gives two calls; the second does not replace the first.
    EXPECT_EQ(take(), "A called, A called, ");
    // The first call is due at once. Later ones are counted from the planned time and not from the
    // frame that made the call: counted from 0.5, the next would come at 1.5 and there would be
    // just two.
    a.every(1, &Teller::call, 0.0f);
    frames(4, 0.5);  // at 0.5, 1 and 2
    EXPECT_EQ(take(), "A called, A called, A called, ");
    a.cancel(&Teller::call);
    a.after(1, &Teller::call);
    destroy(a.object);
    frames(2, 1);
    // The planned call goes with its object. There is no hidden step, since A was hidden long
    // before.
    EXPECT_EQ(take(), "A destroyed, ");
}

TEST_F(WorldTest, ACopyPointsIntoItself) {
    Object* tree = Object::make("Tree");
    Teller& a = teller("A", tree);
    Teller& b = teller("B", tree);
    Teller& outside = teller("Outside", game.root());
    a.partner = b.object;
    a.friendOfMine = &b;
    a.told = Handler(&b, &Teller::onTell, "7");
    a.typed = "12";
    // One entry lies outside the tree and must stay the same in the copy; the other is the root of
    // the tree and must become the twin.
    a.list = {outside.object, tree};
    b.object->setActive(false);
    Object* twin = tree->copy();
    twin->setParent(game.root());
    tree->setParent(game.root());
    take();
    EXPECT_EQ(twin->name, "Tree(Clone)");
    Ref<Teller> copied = twin->find("A")->get<Teller>();
    Ref<Object> copiedB = twin->find("B");
    EXPECT_FALSE(copiedB->isActive());
    EXPECT_EQ(copied->partner, copiedB);
    EXPECT_EQ(copied->friendOfMine, copiedB->get<Teller>());
    EXPECT_EQ(copied->typed, "12");
    EXPECT_EQ(copied->list[0], outside.object);
    EXPECT_EQ(copied->list[1], twin);
    // Renamed so that the story shows which B was reached: the handler has to call the copy, with
    // the argument it was given.
    copiedB->name = "Twin";
    copied->told(nullptr);
    EXPECT_EQ(take(), "Twin told 7, ");
}

TEST_F(WorldTest, LooksUpHiddenOnesAndPaths) {
    Object* tree = Object::make("Tree", game.root());
    Object* deep = Object::make("B", Object::make("A", tree));
    deep->setActive(false);
    Object::make("Btn_5", tree);
    EXPECT_EQ(tree->find("A/B"), deep);
    // find() goes down from the direct children, so a grandchild needs its whole path. findDeep()
    // also finds a path that begins further down.
    EXPECT_FALSE(tree->find("B"));
    EXPECT_EQ(game.root()->findDeep("A/B"), deep);
    EXPECT_FALSE(tree->find("A/C/D"));
    tree->child(1)->setIndex(0);
    EXPECT_EQ(tree->children()[0]->name, "Btn_5");
    // An object can't be put below its own descendant, as that would close the tree into a ring.
    EXPECT_THROW(tree->setParent(deep), std::logic_error);
}

TEST_F(WorldTest, PlacesAreViewsOfOneState) {
    Object* panel = Object::make("Panel", game.root());
    panel->setAnchors({0, 0}, {1, 1});
    panel->setEdges({20, 36, 20, 100});
    // The root is 640 by 1136. The edges take 20 + 20 from the width and 36 + 100 from the height.
    EXPECT_EQ(panel->size(), (Vec{600, 1000}));
    Object* cell = Object::make("Cell", panel);
    cell->setAnchors({0, 1}, {0, 1});
    cell->setPivot({0, 1});
    cell->setSize({50, 40});
    // The position is measured from the pivot in the middle of the panel, whose upper left corner
    // is at -300, 500. So the cell hangs 10 below that corner, where it is anchored.
    cell->setPosition({-300, 500 - 10});
    EXPECT_EQ(cell->anchoredPosition(), (Vec{0, -10}));
    EXPECT_EQ(cell->rect(), (Rect{{0, -40}, {50, 0}}));

    // The top left corner of the screen is at -320, 568; in the world it is 10 high.
    Vec expected = Vec{-300, 568 - 100 - 10} * (10 / 1136.f);
    EXPECT_NEAR(cell->worldPosition().x, expected.x, 1e-4);
    EXPECT_NEAR(cell->worldPosition().y, expected.y, 1e-4);
    // The panel keeps 20 from both sides, so its middle is at x = 0 and mirroring just changes the
    // sign.
    panel->setScale({-1, 1});  // mirrored
    EXPECT_NEAR(cell->worldPosition().x, -expected.x, 1e-4);

    // 2130 pixels for a height of 1136 make 1.875 pixels a unit, so 1200 pixels are again 640 wide
    // and the panel keeps its size. The mirrored cell is 20 units, or 37.5 pixels, from the right
    // edge.
    game.setScreen({1200, 2130}, 1136);
    EXPECT_NEAR(panel->size().x, 600, 0.01);
    EXPECT_NEAR(game.toPixels()(cell->worldPosition()).x, 1200 - 20 * 2130 / 1136.f, 0.1);
}

TEST_F(WorldTest, MovingToAnotherParentCanKeepThePlaceOnScreen) {
    Object* turned = Object::make("Turned", game.root());
    turned->setRotation(90);
    turned->setScale(2);
    turned->setAnchoredPosition({100, 50});
    Object* cell = Object::make("Cell", game.root());
    cell->setAnchoredPosition({-30, 70});
    cell->setRotation(10);
    auto before = cell->worldCorners();
    cell->setParent(turned, Keep::WorldPlace);
    auto after = cell->worldCorners();
    for (int i = 0; i < 4; ++i) EXPECT_NEAR((before[i] - after[i]).length(), 0, 1e-4);
    // The parent is turned by 90, so the cell needs 10 - 90 to look as before.
    EXPECT_NEAR(cell->rotation(), -80, 1e-3);
}
