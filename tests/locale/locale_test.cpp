#include "locale/locale.h"

#include <gtest/gtest.h>

#include "locale/text_check.h"
#include "platform/data/preferences.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "store/settings.h"

namespace {
struct LanguageTest : testing::Test {
    World game;
    LanguageTest() { game.setScreen({640, 1136}, 1136); }
};
}  // namespace

TEST_F(LanguageTest, ALanguageThatIsNoLongerOfferedBecomesEnglish) {
    Preferences::set(languageFound, true);
    Preferences::set(languageShown, "XX");
    Languages::wake();
    EXPECT_EQ(Languages::now().code, "EN");
    EXPECT_EQ(Preferences::get(languageShown), "EN");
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

TEST_F(LanguageTest, TranslationsKeepWhatTheGamePutsIn) {
    ASSERT_GT(Languages::all().size(), 2u);
    for (const Language& language : Languages::all())
        for (const std::string& fault : textFaults(language)) ADD_FAILURE() << fault;
}
