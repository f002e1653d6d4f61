/*
 * Builds objects from XML templates and compares the finished trees and the fault messages.
 * TestPopup and TestKey are the components the templates use; their fields() tell which
 * attributes, child records and handlers a template may name. A template can stand over another
 * one, fill its slots and change or remove its parts, and the tests go up to four levels deep.
 * Trees that get no parent are destroyed by the test itself.
 */
#include "platform/template/template.h"

#include <gtest/gtest.h>

#include "platform/layout/groups.h"
#include "platform/world/world.h"

struct TestPopup : Component {
    Ref<Object> title;
    Ref<TestPopup> other;
    std::string typed;
    Colour tint;
    Align align = Align::Centre;
    std::vector<int> numbers;
    struct Screen {
        std::string name;
        Ref<Object> object;
        void fields(Fields& f) {
            f("name", name);
            f("object", object);
        }
    };
    std::vector<Screen> screens;

    void fields(Fields& f) override {
        // A field given to f directly has to be in the template, or the fault is "TestPopup needs
        // title". Those given to may() can be left out.
        f("title", title);
        f.may("other", other);
        f.may("tint", tint);
        f.may("align", align);
        f.may("numbers", numbers);
        // Each screen element inside the popup becomes one entry of the vector, read through
        // Screen::fields.
        f.records("screen", screens);
        // Makes the method known by name, so that click="onKey(8)" in a template can find it.
        f("onKey", &TestPopup::onKey);
    }
    // The pressed object comes from the caller and the digit from the template, so Key_8 with
    // onKey(8) adds "Key_88".
    void onKey(Object* pressed, int digit) { typed += pressed->name + std::to_string(digit); }
};

struct TestKey : Component {
    Handler click;
    void fields(Fields& f) override { f("click", click); }
};

// Built before main runs, so both components are there when the first test reads a template.
static Registered<TestPopup> popup;
static Registered<TestKey> key;

namespace {
class TemplateTest : public testing::Test {
protected:
    World game;
    static std::string faultOf(std::string text) {
        try {
            // The same name is used for each text, so a later one has to take the place of the one
            // before. The fault may come from reading or from building; both calls stand inside
            // the try.
            addTemplate("Wrong.xml", std::move(text));
            fromTemplate("Wrong.xml");
        } catch (const TemplateFault& fault) {
            return fault.what();
        }
        return "";
    }
};
}  // namespace

TEST_F(TemplateTest, PartsSlotsAndRepeatsBecomeOneTree) {
    // Card has two slots: "content", with a child that stands there until something else is filled
    // in, and one without a name inside Buttons.
    addTemplate("Card", R"xml(
        <Object let-colour="#ffffff" size="500 600">
          <Object name="Title" to="top" at="0 -20" size="300 60"/>
          <slot name="content"><Object name="Nothing"/></slot>
          <Row name="Buttons" to="acrossBottom" size="-40 90"><slot/></Row>
        </Object>)xml");
    // The fill goes to the slot of its name, and the loose Home to the nameless one. The repeat
    // makes Key_7, Key_8 and Key_-; the last gets onKey(-), which must not keep the tree from
    // being built.
    addTemplate("Keys", R"xml(
        <TestPopup over="Card" title="Title" tint="#11223344" align="TopRight" numbers="1 2 30">
          <screen name="first" object="Keys"/>
          <fill slot="content">
            <Grid name="Keys" to="fill" edges="10 20 30 40" cell="50" columns="3">
              <repeat each="7 8 -" as="sign"><TestKey name="Key_{sign}" click="onKey({sign})"/></repeat>
            </Grid>
          </fill>
          <Object name="Home"/>
        </TestPopup>)xml");
    // Leave gives no title although TestPopup needs one, because it takes over the one set in
    // Keys. The path Buttons/Home leads to a part that Keys had put into a slot of Card.
    addTemplate("Leave", R"xml(
        <TestPopup over="Keys" size="500 300">
          <change name="Buttons/Home" size="10 11"><Object name="Smoke"/></change>
          <remove name="Key_8"/>
          <Object name="Away"/>
        </TestPopup>)xml");

    Object* keys = fromTemplate("Keys");
    keys->setParent(game.root());
    auto popup = keys->get<TestPopup>();
    EXPECT_EQ(keys->name, "Keys");
    EXPECT_EQ(popup->title, keys->find("Title"));
    EXPECT_EQ(popup->tint, (Colour{0x11, 0x22, 0x33, 0x44}));
    EXPECT_EQ(popup->align, Align::TopRight);
    EXPECT_EQ(popup->numbers, (std::vector{1, 2, 30}));
    ASSERT_EQ(popup->screens.size(), 1u);
    // The root is called Keys as well, but find() looks below it and gives the grid.
    EXPECT_EQ(popup->screens[0].object, keys->find("Keys"));
    EXPECT_EQ(keys->find("Title")->size(), (Vec{300, 60}));
    // The edges take 10 + 30 from the 500 of width and 20 + 40 from the 600 of height.
    EXPECT_EQ(keys->find("Keys")->size(), (Vec{460, 540}));
    EXPECT_FALSE(keys->find("Nothing"));
    EXPECT_TRUE(keys->find("Buttons/Home"));
    auto eight = keys->find("Keys/Key_8");
    eight->get<TestKey>()->click(eight);
    EXPECT_EQ(popup->typed, "Key_88");

    Object* leave = fromTemplate("Leave");
    EXPECT_EQ(leave->size(), (Vec{500, 300}));
    EXPECT_FALSE(leave->find("Keys/Key_8"));
    EXPECT_EQ(leave->find("Buttons/Home")->sizeDelta(), (Vec{10, 11}));
    EXPECT_TRUE(leave->find("Buttons/Home/Smoke"));
    EXPECT_TRUE(leave->find("Buttons/Away"));
    EXPECT_EQ(leave->get<TestPopup>()->title, leave->find("Title"));
    destroy(leave);
}

TEST_F(TemplateTest, ASlotWithinASlotIsFilledOnce) {
    addTemplate("Outer", R"(<Object><Object name="Panel"><slot/></Object></Object>)");
    // Middle fills the slot of Outer and opens a new one between its own two children.
    addTemplate("Middle", R"(<Object over="Outer"><Object name="Below"/><slot/><Object name="Above"/></Object>)");
    addTemplate("Inner", R"(<Object over="Middle"><Object name="Board"/></Object>)");
    addTemplate("Screen", R"(<Object over="Inner"><Object name="Hint"/></Object>)");
    Object* screen = fromTemplate("Screen");
    std::string names;
    for (const Object* child : screen->find("Panel")->children()) names += child->name + " ";
    // Inner and Screen have no slot of their own, so Hint goes where Board went and stands after
    // it, still ahead of Above.
    EXPECT_EQ(names, "Below Board Hint Above ");
    destroy(screen);
}

TEST_F(TemplateTest, MistakesAreNamedWithFileAndLine) {
    // The line is that of the element at fault, not of the root. Cases about other attributes give
    // a title, so that a missing one is not what gets reported. The last text breaks off in the
    // middle of a tag, and the XML parser's own words follow the file and line.
    const std::pair<std::string, std::string> cases[] = {
        {"<TestPopup>\n</TestPopup>", "Wrong.xml:1: TestPopup needs title"},
        {"<Object>\n<Nothing/></Object>", "Wrong.xml:2: no component or template Nothing"},
        {"<Object>\n<TestKey click=\"onHoem\"/></Object>", "Wrong.xml:2: click: no handler onHoem"},
        {"<TestPopup title=\"Titel\"/>", "Wrong.xml:1: title: nothing named Titel"},
        {"<TestPopup title=\"TestPopup\" colour=\"red\"/>", "Wrong.xml:1: TestPopup has no field colour"},
        {"<TestPopup title=\"TestPopup\" tint=\"red\"/>", "Wrong.xml:1: tint: \"red\" is not a colour such as #CEC4DA"},
        {"<TestPopup title=\"TestPopup\" align=\"\"/>", "Wrong.xml:1: align: \"\" is not Align"},
        {"<Object to=\"above\"/>", "Wrong.xml:1: no side above"},
        {"<Object name=\"{who}\"/>", "Wrong.xml:1: no value for {who}"},
        {"<Object>\n\n<Object", "Wrong.xml:3: Error parsing start element tag"},
    };
    for (const auto& [text, fault] : cases) EXPECT_EQ(faultOf(text), fault);
}
