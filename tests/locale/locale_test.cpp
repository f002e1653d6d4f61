#include "locale/locale.h"

#include <gtest/gtest.h>

#include <pugixml.hpp>

#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/show/text.h"
#include "platform/world/world.h"

namespace {
struct LanguageTest : testing::Test {
    World game;
    LanguageTest() { game.setScreen({640, 1136}, 1136); }
};
}  // namespace

TEST_F(LanguageTest, ALanguageThatIsNoLongerOfferedBecomesEnglish) {
    Preferences::set("isFirstLaunch", 1);
    Preferences::set("currentLocaleCode", "XX");
    Languages::wake();
    EXPECT_EQ(Languages::now().code, "EN");
    EXPECT_EQ(Preferences::text("currentLocaleCode"), "EN");
    EXPECT_FALSE(Languages::choose("XX"));
    EXPECT_NE(Languages::text("txt_Yes"), "");
}

TEST_F(LanguageTest, TextsAndPlacesFollowAndComeBackExactly) {
    Languages::choose("EN");
    Object* row = Object::make("Row", game.root());
    Object* label = Object::make("Label", row);
    label->setAnchors({0, .5f}, {0, .5f});
    label->setAnchoredPosition({40, 7});
    auto text = label->add<Text>();
    text->setId("txt_Yes");
    std::string english = text->text();
    Vec place = label->worldPosition();
    for (int i = 0; i < 10; ++i) {
        ASSERT_TRUE(Languages::choose("AR"));
        EXPECT_NE(text->text(), english);
        EXPECT_FLOAT_EQ(label->worldPosition().x, -place.x);
        ASSERT_TRUE(Languages::choose("HI"));
        EXPECT_EQ(label->worldPosition(), place);
        ASSERT_TRUE(Languages::choose("EN"));
    }
    EXPECT_EQ(text->text(), english);
    EXPECT_EQ(label->worldPosition(), place);
}

TEST_F(LanguageTest, DigitsOfSumsStayLatin) {
    Languages::choose("AR");
    EXPECT_EQ(NumberConvertToArabic("120"), "120");
    EXPECT_EQ(NumberConvertToArabic("120", false), "١٢٠");
    EXPECT_EQ(ConvertArabicNumberToEnglishNumber("١٢٠"), "120");
    Languages::choose("EN");
    EXPECT_EQ(NumberConvertToArabic("120", false), "120");
}

TEST_F(LanguageTest, AllOfThemHaveAllTexts) {
    for (const Path& file : filesIn(asset("texts"))) {
        if (!file.stem().string().ends_with("-EN")) continue;
        pugi::xml_document table;
        ASSERT_TRUE(table.load_file(file.c_str())) << file;
        for (const Language& locale : Languages::locales()) {
            ASSERT_TRUE(Languages::choose(locale.code));
            for (auto text : table.document_element().children("string"))
                EXPECT_NE(Languages::text(text.attribute("name").value()), "")
                    << text.attribute("name").value() << " is missing in " << locale.name;
        }
    }
}
