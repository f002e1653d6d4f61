#include "locale/locale.h"

#include <gtest/gtest.h>

#include <pugixml.hpp>

#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/show/text.h"
#include "platform/world/world.h"

namespace {
struct Languages : testing::Test {
    World game;
    Languages() { game.setScreen({640, 1136}, 1136); }
};
}  // namespace

TEST_F(Languages, ALanguageThatIsNoLongerOfferedBecomesEnglish) {
    Preferences::set("isFirstLaunch", 1);
    Preferences::set("currentLocaleCode", "XX");
    LocaleManager::wake();
    EXPECT_EQ(LocaleManager::currentLocale().languageLocale, "EN");
    EXPECT_EQ(Preferences::text("currentLocaleCode"), "EN");
    EXPECT_FALSE(LocaleManager::ChangeLocale("XX"));
    EXPECT_NE(LocaleManager::GetTextFromID("txt_Yes"), "");
}

TEST_F(Languages, TextsAndPlacesFollowAndComeBackExactly) {
    LocaleManager::ChangeLocale("EN");
    Object* row = Object::make("Row", game.root());
    Object* label = Object::make("Label", row);
    label->setAnchors({0, .5f}, {0, .5f});
    label->setAnchoredPosition({40, 7});
    auto text = label->add<Text>();
    text->setId("txt_Yes");
    std::string english = text->text();
    Vec place = label->worldPosition();
    for (int i = 0; i < 10; ++i) {
        ASSERT_TRUE(LocaleManager::ChangeLocale("AR"));
        EXPECT_NE(text->text(), english);
        EXPECT_FLOAT_EQ(label->worldPosition().x, -place.x);
        ASSERT_TRUE(LocaleManager::ChangeLocale("HI"));
        EXPECT_EQ(label->worldPosition(), place);
        ASSERT_TRUE(LocaleManager::ChangeLocale("EN"));
    }
    EXPECT_EQ(text->text(), english);
    EXPECT_EQ(label->worldPosition(), place);
}

TEST_F(Languages, DigitsOfSumsStayLatin) {
    LocaleManager::ChangeLocale("AR");
    EXPECT_EQ(NumberConvertToArabic("120"), "120");
    EXPECT_EQ(NumberConvertToArabic("120", false), "١٢٠");
    EXPECT_EQ(ConvertArabicNumberToEnglishNumber("١٢٠"), "120");
    LocaleManager::ChangeLocale("EN");
    EXPECT_EQ(NumberConvertToArabic("120", false), "120");
}

TEST_F(Languages, AllOfThemHaveAllTexts) {
    for (const Path& file : filesIn(asset("texts"))) {
        if (!file.stem().string().ends_with("-EN")) continue;
        pugi::xml_document table;
        ASSERT_TRUE(table.load_file(file.c_str())) << file;
        for (const Locale& locale : LocaleManager::locales()) {
            ASSERT_TRUE(LocaleManager::ChangeLocale(locale.languageLocale));
            for (auto text : table.document_element().children("string"))
                EXPECT_NE(LocaleManager::GetTextFromID(text.attribute("name").value()), "")
                    << text.attribute("name").value() << " is missing in " << locale.languageName;
        }
    }
}
