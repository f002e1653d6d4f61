/*
 * Builds small pages from template text, works them with simulated fingers, keys and wheel, and
 * checks what the controls report and where they come to rest. A test first calls show, which puts
 * its page under a TestDesk or a component of the test's own; input then goes to the world, and
 * frames lets time pass so that it takes effect. Handlers on the desk append to one string, and
 * heard hands that string out and empties it, so a check sees just what came since the one before.
 * Positions of scroll views run from 0 at the start to 1 at the end.
 */
#include <gtest/gtest.h>

#include "platform/control/button.h"
#include "platform/control/drop_down.h"
#include "platform/control/field.h"
#include "platform/control/long_list.h"
#include "platform/control/scroll.h"
#include "platform/control/slider.h"
#include "platform/template/template.h"
#include "platform/world/world.h"

struct TestDesk : Component {  // writes down what the controls tell it
    std::string heard;
    void fields(Fields& f) override {
        // Templates reach the handlers by these names. With "onTell(a)" the value is a; with plain
        // "onTell" the control passes its own, such as true for a toggle.
        f("onTell", &TestDesk::onTell);
        f("onClose", &TestDesk::onClose);
    }
    // The trailing space parts one report from the next, which is why the expected strings end in
    // one.
    void onTell(Object* control, std::string value) { heard += control->name + "=" + value + " "; }
    void onClose() { destroy(object); }
};
// Lets template text use the type as an element; as a static it exists before the first test runs.
static Registered<TestDesk> desk;

namespace {
class ControlTest : public testing::Test {
protected:
    World game;
    // A plain pointer that doesn't notice when the page is destroyed; a test that closes its page
    // must hold a Ref to see that.
    Object* root = nullptr;
    void show(std::string text) {
        // The wrapping element makes the desk a component of root, where heard looks for it.
        addTemplate("Desk", "<TestDesk to=\"fill\">" + text + "</TestDesk>");
        root = fromTemplate("Desk");
        root->setParent(game.root());
        frames(1);
    }
    // The page is 3300 high in a window of 300, which leaves 3000 to travel: a drag of 90 moves
    // the position by 0.03.
    Ref<ScrollView> showLongPage() {  // it can go 3000 units
        show(R"xml(
            <Image name="Window" size="300 300" ScrollView.content="Page" Cut.edge="0">
              <Object name="Page" to="acrossTop" size="0 3300"><Image to="fill" Button.click="onTell(a)"/></Object>
            </Image>)xml");
        return root->findDeep("Window")->get<ScrollView>();
    }
    // Runs whole frames at sixty a second, so frames(30) is half a second.
    void frames(int count) {
        while (count-- > 0) {
            game.step(1 / 60.0);
            game.scene.list();
            game.endFrame();
        }
    }
    Vec pixelOf(std::string name) { return game.toPixels()(root->findDeep(name)->worldPosition()); }
    // Press and release fall into different frames, as with a real finger.
    void tapAt(Vec pixel) {
        game.input.press(0, pixel);
        frames(1);
        game.input.release(0, pixel);
        frames(1);
    }
    void tap(std::string name) { tapAt(pixelOf(name)); }
    // Moves in equal parts, one a frame: 90 in 5 steps goes 18, 36, 54, 72, 90. More steps over
    // the same way make a slower finger, and so less of a throw. A negative y takes a page towards
    // its end.
    void drag(Vec from, Vec by, int steps = 5) {
        game.input.press(0, from);
        frames(1);
        for (int i = 1; i <= steps; ++i) {
            game.input.move(0, from + by * (static_cast<float>(i) / static_cast<float>(steps)));
            frames(1);
        }
        game.input.release(0, from + by);
        frames(1);
    }
    void key(Key key) {
        game.input.keyDown({key});
        frames(1);
    }
    // Empties the string as it reads it, so a second call in a row gives "".
    std::string heard() { return std::exchange(root->get<TestDesk>()->heard, ""); }
};
}  // namespace

TEST_F(ControlTest, ATapMeetsWhatLiesOnTop) {
    show(R"xml(
        <Image name="A" size="200 100" Button.click="onTell(a)"><Text to="fill" text="A"/></Image>
        <Image name="Lid" at="80 0" size="100 100"/>
        <Image name="B" at="0 200" Button.click="onTell(b)" Button.usable="false"/>
        <Image name="C" at="0 -200" Button.click="onTell(c)" Fade.takesTaps="false"/>
        <Object at="0 300" size="50 50" Cut.edge="0"><Image name="D" at="60 0" Button.click="onTell(d)"/></Object>)xml");
    tap("A");
    EXPECT_EQ(heard(), "A=a ");
    // The lid covers x from 30 to 130 and its middle lies over A too. It has no handler, yet the
    // tap must not fall through to A.
    tap("Lid");
    tap("B");
    tap("C");
    tap("D");
    EXPECT_EQ(heard(), "");
    // D's middle is at 60 while its parent shows just -25 to 25; 40 to the left is 20, which is
    // inside.
    tapAt(pixelOf("D") - Vec{40, 0});  // the part of it that isn't cut off
    EXPECT_EQ(heard(), "D=d ");
    drag(pixelOf("A"), {0, 300});  // let go elsewhere
    EXPECT_EQ(heard(), "");
    // The press that ended elsewhere must not leave the button at a pressed size either.
    EXPECT_EQ(root->find("A")->scale(), (Vec{1, 1}));
}

TEST_F(ControlTest, AButtonTouchedWhileItWobblesComesBackToItsSize) {
    show(R"xml(<Image name="A" Button.click="onTell(a)"/>)xml");
    punchScale(root->find("A"), {.25f, .25f}, 0.8f, 4, 0.5f);
    // The tap has to come while the punch still runs, or the button would be at its normal size
    // already and the test would prove nothing.
    frames(10);
    tap("A");
    frames(60);
    EXPECT_EQ(heard(), "A=a ");
    EXPECT_EQ(root->find("A")->scale(), (Vec{1, 1}));
}

TEST_F(ControlTest, AButtonMayCloseItsOwnScreen) {
    show(R"xml(<Image name="A" Button.click="onClose" Button.held="onTell(held)"/>)xml");
    game.input.press(0, pixelOf("A"));
    frames(50);  // half a second, then ten times a second
    // Fifty frames are 0.83 seconds, so the reports come at about 0.5, 0.6, 0.7 and 0.8: four of
    // them.
    EXPECT_EQ(heard(), "A=held A=held A=held A=held ");
    game.input.release(0, pixelOf("A"));
    frames(1);
    // Letting go after a hold is no click; if it were, onClose would have destroyed the page.
    EXPECT_TRUE(root->isAlive());
    Ref<Object> screen = root;
    game.focus.choose(root->find("A")->get<Control>());
    // Repeats of a held Enter count as holding the button, one report for each, and don't click
    // it.
    for (int i = 0; i < 3; ++i) game.input.keyDown({.key = Key::Enter, .again = true});
    frames(1);
    EXPECT_EQ(heard(), "A=held A=held A=held ");
    tap("A");
    EXPECT_FALSE(screen);
}

TEST_F(ControlTest, OneToggleOfAGroupIsOn) {
    show(R"xml(
        <Object to="fill" ToggleGroup.mayBeNone="false">
          <Image name="A" at="-100 0" Toggle.changed="onTell" Toggle.on="true" Toggle.mark="MarkA"><Object name="MarkA"/></Image>
          <Image name="B" at="100 0" Toggle.changed="onTell" Toggle.mark="MarkB"><Object name="MarkB"/></Image>
        </Object>)xml");
    EXPECT_FALSE(root->findDeep("MarkB")->isActive());
    tap("B");
    // The toggle that goes off reports before the one that comes on.
    EXPECT_EQ(heard(), "A=false B=true ");
    // With mayBeNone false, tapping the toggle that is on leaves it on, and nothing is reported.
    tap("B");
    EXPECT_EQ(heard(), "");
    EXPECT_TRUE(root->findDeep("MarkB")->isActive());
    EXPECT_FALSE(root->findDeep("MarkA")->isActive());
}

TEST_F(ControlTest, AFieldTakesTextUntilAnotherPlaceIsPressed) {
    show(R"xml(
        <Image name="Name" size="300 60" TextField.label="Label" TextField.limit="3" TextField.changed="onTell" TextField.ended="onTell"
               TextField.refused="onTell(refused)">
          <Text name="Label" to="fill"/></Image>
        <Image name="A" at="0 200" Button.click="onTell(a)"/>)xml");
    tap("Name");
    EXPECT_TRUE(game.input.wantsText());
    game.input.text("नीé");
    frames(1);
    // A letter with its vowel sign counts as one towards the limit of 3, so this is two characters
    // and leaves room for one more.
    EXPECT_EQ(heard(), "Name=नीé ");
    key(Key::Backspace);
    tap("Name");                        // once more doesn't hurt
    // After Backspace one character is left. The x fits, the picture is refused, the y fills the
    // third place and the z is too many. The whole text makes one change and one refusal, though
    // two characters were dropped.
    game.input.text("x👩‍🚀yz");  // no font has the picture
    frames(1);
    EXPECT_EQ(heard(), "Name=नी Name=नीxy Name=refused ");
    root->findDeep("Name")->get<TextField>()->rewrite("नीxy👩‍🚀");
    // Without the picture the text equals what is there already, so a refusal is reported but no
    // change.
    EXPECT_EQ(heard(), "Name=refused ");
    tap("A");
    // Pressing elsewhere ends the field first, and the same press still clicks A.
    EXPECT_EQ(heard(), "Name=नीxy A=a ");
    game.input.text("z");
    frames(1);
    auto field = root->findDeep("Name")->get<TextField>();
    EXPECT_EQ(field->value(), "नीxy");
    // Unlike typing, set isn't held to the limit: all eight letters stay, and the z typed
    // afterwards is not added.
    field->set("Jonathan");  // as an older version has kept it
    tap("Name");
    game.input.text("z");
    frames(1);
    EXPECT_EQ(field->value(), "Jonathan");
}

TEST_F(ControlTest, AFieldTakesWhateverAFontShows) {
    show(R"xml(
        <Image name="Name" size="300 60" TextField.label="Label" TextField.refused="onTell"><Text name="Label" to="fill"/></Image>)xml");
    tap("Name");
    game.input.text("M♪🐈ゔ");
    // The letter and its vowel sign arrive as separate texts and must still join in the value.
    for (const char* key : {"न", "ी"}) game.input.text(key);
    frames(1);
    EXPECT_EQ(root->findDeep("Name")->get<TextField>()->value(), "M♪🐈ゔनी");
    EXPECT_EQ(heard(), "");
    game.input.text("aაბ");
    frames(1);
    // Without an argument in the template the refusal passes on the character itself, here the
    // first of the two Georgian letters.
    EXPECT_EQ(heard(), "Name=ა ");
}

TEST_F(ControlTest, ASignIsKnownByWhatItsKeyWrites) {
    // Digits of other scripts lead to the same key as 7. X is reached by counting back from Z,
    // which needs the letter keys to follow one another. Text of two characters, or none, belongs
    // to no key.
    std::pair<const char*, std::optional<Key>> cases[] = {
        {"+", Key::Plus},   {"*", Key::Times},
        {"×", Key::Times},  {":", Key::Slash},
        {"7", Key::Digit7}, {"٧", Key::Digit7},
        {"७", Key::Digit7}, {"X", static_cast<Key>(static_cast<int>(Key::Z) - 2)},
        {"ع", {}},          {"77", {}},
        {"", {}},
    };
    for (auto [text, wanted] : cases) EXPECT_EQ(keyWriting(text), wanted) << text;
}

TEST_F(ControlTest, ADropDownIsClosedByAnyPressAndTellsWhatIsNew) {
    show(R"xml(
        <Image name="Level" size="300 60" DropDown.label="Chosen" DropDown.list="List" DropDown.line="Line"
               DropDown.options="Easy,Medium,Hard" DropDown.changed="onTell">
          <Text name="Chosen" to="fill"/>
          <Column name="List" to="acrossBottom" pivot=".5 1" size="0 180"><Image name="Line" size="300 60" Button.click="pick"><Text/></Image></Column>
        </Image>
        <Image name="A" at="0 200" Button.click="onTell(a)"/>)xml");
    auto level = root->findDeep("Level")->get<DropDown>();
    tap("Level");
    EXPECT_TRUE(level->isOpen());
    tap("Option_2");
    EXPECT_FALSE(level->isOpen());
    // Options count from 0, so the value 2 stands for Hard.
    EXPECT_EQ(heard(), "Level=2 ");
    tap("Level");
    tap("Option_2");  // nothing new
    tap("Level");
    // The press that closes the list isn't swallowed: A gets its click as well.
    tap("A");
    EXPECT_FALSE(level->isOpen());
    EXPECT_EQ(heard(), "A=a ");
    tap("Level");
    // Keys start at the option chosen now: one up from 2 is 1, Medium.
    key(Key::Up);
    key(Key::Enter);
    EXPECT_EQ(heard(), "Level=1 ");
    EXPECT_EQ(root->findDeep("Chosen")->get<Text>()->text(), "Medium");
}

TEST_F(ControlTest, AScrollViewFollowsAndAButtonInItStaysUnpressed) {
    show(R"xml(
        <Image name="Window" size="300 300" ScrollView.content="Page" Cut.edge="0">
          <Object name="Page" to="acrossTop" size="0 900">
            <Image name="Wide" to="top" at="0 -50" size="300 100" ScrollView.content="Strip" ScrollView.across="true" ScrollView.down="false">
              <Object name="Strip" to="left" size="600 100"><Image name="A" Button.click="onTell(a)"/></Object>
            </Image>
          </Object>
        </Image>)xml");
    auto page = root->findDeep("Window")->get<ScrollView>(), strip = root->findDeep("Wide")->get<ScrollView>();
    Vec start = pixelOf("Wide");
    drag(start, {-90, 0});
    // The strip is 600 wide in a window of 300, so 90 of the remaining 300 is 0.3.
    EXPECT_NEAR(strip->position().x, 0.3f, 0.08f);
    EXPECT_EQ(page->position().y, 0);
    frames(90);
    drag(start, {0, -90});  // the strip can't use this one
    // The page is 900 high in 300, which leaves 600 to travel, and 90 of that is 0.15.
    EXPECT_NEAR(page->position().y, 0.15f, 0.04f);
    frames(120);
    EXPECT_GT(page->position().y, 0.2f);  // it ran on
    EXPECT_EQ(heard(), "");
    page->setPosition({0, 1});
    drag(pixelOf("Window"), {0, -100});
    // Dragging past the end is allowed while the finger pulls; afterwards the page returns to 1.
    EXPECT_GT(page->position().y, 1);
    frames(120);
    EXPECT_NEAR(page->position().y, 1, 0.001f);
    game.input.wheel(pixelOf("Window"), {0, 1});
    frames(1);
    // One notch of the wheel moves 90 units, back from 1 to 0.85.
    EXPECT_NEAR(page->position().y, 1 - 90 / 600.f, 0.001f);
    page->show(*root->findDeep("Wide"));
    // Wide's upper edge lies 50 below the top of the page, so going back to it from 0.85 stops as
    // soon as that edge is in view.
    EXPECT_NEAR(page->position().y, 50 / 600.f, 0.001f);
    // Once everything rests nothing may be due any more, or the world would go on asking for
    // frames.
    EXPECT_EQ(game.nextDue(), std::numeric_limits<double>::infinity());
}

TEST_F(ControlTest, AFingerStopsAListThatRunsAndPressesNothing) {
    auto page = showLongPage();
    const Vec middle = pixelOf("Window");
    drag(middle, {0, -90});
    // Few enough frames that the list still runs when the finger comes down; that tap stops it,
    // and the next one clicks.
    frames(6);
    tapAt(middle);
    EXPECT_EQ(heard(), "");
    const float stopped = page->position().y;
    frames(30);
    EXPECT_EQ(page->position().y, stopped);
    tapAt(middle);
    EXPECT_NE(heard(), "");

    page->setPosition({0, 1});
    drag(middle, {0, -90});
    frames(2);
    tapAt(middle);  // beyond its end
    // A tap during the way back neither jumps to the end nor leaves the list stuck there: a second
    // later it rests at exactly 1.
    EXPECT_GT(page->position().y, 1);
    frames(60);
    EXPECT_EQ(page->position().y, 1);
}

TEST_F(ControlTest, LongFramesThrowNoList) {
    auto page = showLongPage();
    const Vec middle = pixelOf("Window");
    // The finger makes the same twelve moves in 0.2 seconds of game time whatever slower is; just
    // the frames get longer. With 4 there are three frames of 4/60 seconds. Values of slower must
    // divide 12, or the last moves would get no frame before the release.
    auto flick = [&](float way, int slower) {
        page->setPosition({0, 0});
        game.input.press(0, middle);
        for (int i = 1; i <= 12; ++i) {
            game.input.move(0, middle + Vec{0, way / 12 * static_cast<float>(i)});
            if (i % slower == 0) game.step(slower / 60.0);
        }
        game.input.release(0, middle + Vec{0, way});
        for (int i = 0; i < 120; ++i) game.step(slower / 60.0);
        return page->position().y;
    };
    const float far = flick(-120, 1);
    // The throw has to depend on the finger's speed in time and not on the number of frames, give
    // or take a quarter.
    EXPECT_NEAR(flick(-120, 4), far, far / 4);
    EXPECT_EQ(flick(200, 6), 0);  // beyond its end, and back
}

TEST_F(ControlTest, SeveralFingersMoveAListAsOneDoes) {
    auto page = showLongPage();
    const Vec middle = pixelOf("Window"), outside{1, 1};
    auto flick = [&](std::vector<Vec> fingers) {
        page->setPosition({0, 0});
        auto each = [&](auto act) {
            for (int i = 0; i < static_cast<int>(fingers.size()); ++i) act(i, fingers[i]);
        };
        each([&](int finger, Vec at) { game.input.press(finger, at); });
        for (float way = 10; way <= 120; way += 10) {
            // Each finger moves twice a frame, by 5 and 5, and the fingers take turns, so their
            // moves arrive mixed. Adding them all up would carry the list twice as far with two
            // fingers.
            each([&](int finger, Vec at) { game.input.move(finger, at - Vec{0, way - 5}); });
            each([&](int finger, Vec at) { game.input.move(finger, at - Vec{0, way}); });
            game.step(1 / 60.0);
        }
        each([&](int finger, Vec at) { game.input.release(finger, at - Vec{0, 120}); });
        for (int i = 0; i < 120; ++i) game.step(1 / 60.0);
        return page->position().y;
    };
    const float far = flick({middle});
    EXPECT_NEAR(flick({middle, middle + Vec{20, 0}}), far, far / 4);
    // Here finger 0 starts outside the list, so the second one has to move it.
    EXPECT_NEAR(flick({outside, middle}), far, far / 4);

    // Finger 2 is never released: it stays down through the whole flick that follows.
    game.input.press(2, middle);
    game.input.move(2, middle + Vec{0, 30});
    frames(1);
    EXPECT_NEAR(flick({middle}), far, far / 4);  // while a thumb rests on it
}

TEST_F(ControlTest, AListThatSlowsDownFollowsTheNextFinger) {
    auto page = showLongPage();
    const Vec middle = pixelOf("Window");
    drag(middle, {0, -90});
    while (page->isRunning()) frames(1);
    // The list no longer counts as running but still wants frames: this is the late phase in which
    // the next finger has to take hold at once.
    ASSERT_TRUE(page->needsFrames());
    const float before = page->position().y;
    game.input.press(0, middle);
    for (int i = 1; i <= 10; ++i) game.input.move(0, middle + Vec{0, -9.f * i}), frames(1);
    // Ten moves of 9 make 90 of 3000, so 0.03, measured with the finger still down. Any rest of
    // the old motion would show up here.
    EXPECT_NEAR(page->position().y - before, 90 / 3000.f, 0.003f);
}

TEST_F(ControlTest, WholeRowsAreNeverCutAtTheTop) {
    show(R"xml(
        <Image name="Window" size="300 300" ScrollView.content="Rows" Cut.edge="0">
          <Column name="Rows" to="acrossTop" size="0 630"><repeat count="9" as="n"><Image name="Row_{n}" size="300 70"/></repeat></Column>
        </Image>)xml");
    auto window = root->findDeep("Window")->get<ScrollView>();
    window->wholeRows = true;
    // Reads the row from where Row_1 has gone. At the start its middle is 115 above the window's
    // middle; 70 higher gives 2, and 105 higher gives 2.5.
    auto first = [&] {  // the row at the top; 2.5 is cut in half
        constexpr float middleOfFirst = 150 - 35;
        return 1 + (window->object->fromWorld(root->findDeep("Row_1")->worldPosition()).y - middleOfFirst) / 70;
    };
    window->show(*root->findDeep("Row_6"));
    // Four rows of 70 fit into 300, so row 6 comes into view at the bottom with row 3 at the top.
    EXPECT_NEAR(first(), 3, 0.01f);
    window->setPosition({0, 1});
    // The plain end would be at 330, which is 5.7 and cuts a row; it moves on to 350, where rows 6
    // to 9 fill 280 and leave 20 free.
    EXPECT_NEAR(first(), 6, 0.01f);  // with room below the last one
    drag(pixelOf("Window"), {0, 100});
    frames(120);
    EXPECT_NEAR(first(), std::round(first()), 0.01f);
    EXPECT_LT(first(), 5.5f);
    game.input.wheel(pixelOf("Window"), {0, 1});
    EXPECT_NEAR(first(), std::round(first()), 0.01f);
    window->setPosition({0, 0});
    // One unit a frame is too slow for a throw, and 20 of 70 is less than half a row, so the list
    // heads back to row 1. The wheel must count from there and end on row 2.
    drag(pixelOf("Window"), {0, -20}, 20);
    game.input.wheel(pixelOf("Window"), {0, -1});
    frames(120);
    EXPECT_NEAR(first(), 2, 0.01f);  // turned while the list came back to its first row
}

TEST_F(ControlTest, ASliderGoesWhereItIsPressed) {
    show(R"xml(<Image name="Bar" size="400 40" Slider.most="10" Slider.step="1" Slider.changed="onTell"/>)xml");
    tapAt(pixelOf("Bar") + Vec{80, 0});
    // The bar is 400 wide and the press lies 280 from its left end: 0.7 of 10 is 7.
    EXPECT_EQ(heard(), "Bar=7 ");
    game.setMirrored(true);
    tapAt(pixelOf("Bar") + Vec{80, 0});
    // Mirrored, the bar counts from its right end, which is 120 away: 0.3 of 10 is 3.
    EXPECT_EQ(heard(), "Bar=3 ");
}

TEST_F(ControlTest, KeysLeadFromControlToControl) {
    show(R"xml(
        <Image name="A" at="-100 0" Button.click="onTell(a)"/>
        <Image name="B" at="100 20" Button.click="onTell(b)"/>
        <Image name="C" at="0 -200" Button.click="onTell(c)" Button.up="B" Button.left="B"/>)xml");
    auto control = [&](const char* name) { return root->find(name)->get<Control>(); };
    game.focus.choose(control("A"));
    EXPECT_EQ(game.focus.chosen()->neighbour(Direction::Right), control("B"));
    EXPECT_EQ(control("B")->neighbour(Direction::Down), control("C"));
    EXPECT_EQ(control("C")->neighbour(Direction::Up), control("B"));
    EXPECT_EQ(control("C")->neighbour(Direction::Left), control("B"));
    game.setMirrored(true);
    // The neighbour named for the left changes sides with the mirrored screen, so Right now leads
    // to B.
    EXPECT_EQ(control("C")->neighbour(Direction::Right), control("B"));
    // Chosen but scaled to nothing, A must ignore the submit; it isn't put off either, as the
    // single report further down shows.
    root->find("A")->setScale(0);
    game.focus.submit();  // nobody sees it yet
    EXPECT_EQ(heard(), "");
    root->find("A")->setScale(1);
    game.focus.submit();
    EXPECT_EQ(heard(), "A=a ");
    destroy(root->find("A"));
    // The focus must let go of a destroyed control by itself.
    EXPECT_FALSE(game.focus.chosen());
}

TEST_F(ControlTest, KeysGoThroughAListRowByRowAndOutOfIt) {
    show(R"xml(
        <Image name="Window" size="300 200" ScrollView.content="Rows" Cut.edge="0">
          <Object name="Rows" to="fill">
            <Image name="One" to="top" at="0 0" size="300 60" Button.click="onTell(a)"><Image name="Play" to="right" size="50 50" Button.click="onTell(b)"/></Image>
            <Image name="Two" to="top" at="0 -70" size="300 60" Button.click="onTell(c)"/>
            <Image name="Short" to="topLeft" at="0 -140" size="60 50" Button.click="onTell(d)"/>
          </Object>
        </Image>
        <Image name="Switch" at="0 -140" size="300 40" Button.click="onTell(e)"/>
        <Image name="Back" at="-110 -200" size="60 60" Button.click="onTell(f)"/>
        <Image name="Go" at="60 -200" size="200 60" Button.click="onTell(g)"/>)xml");
    // An empty name means that there is no neighbour that way.
    auto to = [&](const char* from, Direction way) {
        auto next = root->findDeep(from)->get<Control>()->neighbour(way);
        return next ? next->object->name : "";
    };
    EXPECT_EQ(to("One", Direction::Right), "Play");
    EXPECT_EQ(to("Two", Direction::Right), "") << "that belongs to the line above";
    EXPECT_EQ(to("Two", Direction::Down), "Short");
    // Short is the last line in the window, so Down leaves the list for the control below it.
    EXPECT_EQ(to("Short", Direction::Down), "Switch");
    EXPECT_EQ(to("Go", Direction::Up), "Switch");
    // Short lies far to the left of Switch's middle, but the way back in still leads to the line
    // next to it.
    EXPECT_EQ(to("Switch", Direction::Up), "Short");
    EXPECT_EQ(to("Two", Direction::Up), "One");
}

TEST_F(ControlTest, AKeyHeldDownTypesOnce) {
    show("");
    struct Listener : Component {
        // Subscribes once the component is awake in a world; being added in code, the type needs
        // no registration.
        void woken() override { world().input.onKey.subscribe(this, &Listener::onKey); }
        void onKey(KeyPress) { ++heard; }
        int heard = 0;
    };
    auto listener = root->add<Listener>();
    // Digits and Enter count for the first press alone, while Left and Backspace also count for
    // both repeats.
    for (auto [held, times] : {std::pair{Key::Digit7, 1}, {Key::Enter, 1}, {Key::Left, 3}, {Key::Backspace, 3}}) {
        listener->heard = 0;
        for (bool again : {false, true, true}) game.input.keyDown({.key = held, .again = again});
        frames(1);
        EXPECT_EQ(listener->heard, times);
    }
}

struct TestLines : Component {
    // The attribute list="Content" in the template fills this reference with the LongList on that
    // object.
    void fields(Fields& f) override { f("list", list); }
    void fill(Object* line, int number) { line->get<Text>()->set(std::to_string(number)); }
    Ref<LongList> list;
};
static Registered<TestLines> testLines;

TEST_F(ControlTest, ALongListMakesOnlyTheLinesInView) {
    show(R"(
        <TestLines name="Lines" to="fill" list="Content">
          <Image name="Window" size="300 300" ScrollView.content="Content" Cut.edge="0">
            <Object name="Content" to="acrossTop" size="0 100" LongList.line="Line"><Text name="Line" to="acrossTop" size="0 50" Control.usable="true"/></Object>
          </Image>
        </TestLines>)");
    auto lines = root->findDeep("Lines")->get<TestLines>();
    auto window = root->findDeep("Window")->get<ScrollView>();
    auto shown = [&] {
        std::string all;
        for (Text* text : lines->list->object->allBelow<Text>()) all += text->text() + " ";
        return all;
    };
    LongList::Fill fill(lines.get(), &TestLines::fill);
    float height = 50;
    // Holds height by reference, so a new value changes the first 2500 lines as soon as the list
    // measures again; the others stay at 50.
    auto heightOf = [&](int number) { return number < 2500 ? height : 50; };
    lines->list->show(5000, heightOf, fill);
    frames(1);
    // Six lines of 50 fill the window of 300; two more are ready below it.
    EXPECT_EQ(shown(), "0 1 2 3 4 5 6 7 ");
    window->setPosition({0, 1});
    EXPECT_TRUE(lines->list->lineAt(4999));
    EXPECT_FALSE(lines->list->lineAt(0));
    EXPECT_EQ(lines->list->numberOf(*lines->list->lineAt(4998)), 4998);
    for (int i = 0; i <= 1000; ++i) window->setPosition({0, static_cast<float>(i) / 1000});
    // Passing over all 5000 lines must not pile up objects: lines that leave the view have to go
    // or be used again.
    EXPECT_LE(lines->list->object->children().size(), 12u);
    EXPECT_NEAR(lines->list->object->size().y, 250000, 1);

    window->setPosition({0, 0.5});
    ASSERT_TRUE(lines->list->lineAt(2499));
    height = 100;  // in a narrower window
    game.onResize.raise({200, 300});
    frames(2);
    // 2500 lines of 100 and 2500 of 50 make 375000.
    EXPECT_EQ(lines->list->object->size().y, 375000);
    EXPECT_TRUE(lines->list->lineAt(2499)) << "the same lines stay";
    game.focus.choose(&*lines->list->lineAt(2499)->get<Control>());
    window->setPosition({0, 0});
    // The chosen line is now thousands of lines out of view, and the way down from it must still
    // lead to the one that follows.
    EXPECT_EQ(game.focus.chosen()->neighbour(Direction::Down)->object, lines->list->lineAt(2500));

    lines->list->show(9, heightOf, fill);
    window->setPosition({0, 0.7f});
    // Nine lines of 30 make 270 and fit into 300, so the position drops to 0. At 100 they make
    // 900, and the earlier place of 0.7 has to come back.
    for (const auto& [turned, place] : {std::pair{30.f, 0.f}, {100.f, 0.7f}}) {  // all fit, and then no more
        height = turned;
        game.onResize.raise({300, 200});
        frames(2);
        EXPECT_NEAR(window->position().y, place, 0.001f);
    }

    window->setPosition({0, 1});
    // Two lines of 100 fit, so the position is 0 for now. When they grow to 400 in all, the place
    // remembered from the nine lines must not return.
    lines->list->show(2, heightOf, fill);
    EXPECT_EQ(lines->list->object->allBelow<Text>().size(), 2u);
    height = 200;  // they don't fit any more
    game.onResize.raise({100, 300});
    frames(2);
    EXPECT_EQ(window->position().y, 0) << "another list begins at its start";
    lines->list->show(0, heightOf, fill);
    EXPECT_EQ(shown(), "");
}
