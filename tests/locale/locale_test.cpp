/*
 * Tests how the chosen language reaches what is shown. The fixture sets up a world with a screen,
 * so that texts and places can be measured while the language changes to and fro. Dates depend on
 * the language and on the country of the device. The reader of translation files is tested on a
 * small file of its own, and the real translations of all languages are then checked for faults.
 */
#include "locale/locale.h"

#include <gtest/gtest.h>

#include "locale/dates.h"
#include "locale/text_check.h"
#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "store/settings.h"

namespace {
struct LanguageTest : testing::Test {
    World game;
    // The screen needs a size before places on it mean anything, and the tests of places compare
    // positions across languages.
    LanguageTest() { game.setScreen({640, 1136}, 1136); }
};
}  // namespace

TEST_F(LanguageTest, ALanguageThatIsNoLongerOfferedBecomesEnglish) {
    Preferences::set(languageFound, true);
    // The saved code names no language, so waking must fall back to English and also save that.
    // Choosing such a code later is refused.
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
    // Tied to the left edge, 40 units in. Arabic runs from right to left, so the label must then
    // stand as far from the middle on the other side, and its x changes sign.
    label->setAnchors({0, .5f}, {0, .5f});
    label->setAnchoredPosition({40, 7});
    auto text = label->add<Text>();
    text->setId("txt_Yes");
    std::string english = text->text();
    Vec place = label->worldPosition();
    // Repeated ten times, so that a small error in each mirroring would add up and show in the
    // exact comparison at the end.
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

TEST_F(LanguageTest, DatesAreWrittenAsTheCountryDoes) {
    struct {
        const char *language, *country, *date, *withTime;
    } cases[] = {{"EN", "US", "Feb 3, 2026", "Feb 3, 2026, 3:30 PM"},
                 {"EN", "IN", "3 Feb 2026", "3 Feb 2026, 3:30 pm"},
                 {"DE", "", "3. Feb. 2026", "3. Feb. 2026, 15:30"},
                 {"JA", "JP", "2026年2月3日", "2026年2月3日 15:30"},
                 {"AR", "EG", "3 فبراير 2026", "3 فبراير 2026، 3:30 م"}};
    // Months count from 0 and years from 1900, so 1 and 126 mean February 2026. With -1, mktime
    // finds out by itself whether summer time holds.
    std::tm time{.tm_min = 30, .tm_hour = 15, .tm_mday = 3, .tm_mon = 1, .tm_year = 126, .tm_isdst = -1};
    const std::int64_t then = std::mktime(&time);
    for (auto& c : cases) {
        Preferences::set(TextOnDevice{"device.country"}, c.country);
        Languages::choose(c.language);
        EXPECT_EQ(dateText(then), c.date);
        // The time may have a narrow no-break space before PM. It is made a plain one, so that the
        // table above stays readable.
        EXPECT_EQ(replaced(dateAndTimeText(then), "\u202F", " "), c.withTime);
    }
    Languages::choose("EN");
}

// A changed text keeps its translation; a new one gets none that was made for another text.
TEST(Translations, GuessesOfATranslatorsToolAreNotShown) {
    const Path file = temporaryFolder() / "guesses.po";
    // "txt_Go" is marked fuzzy, but its earlier id is its own, so it keeps its text. "txt_GoHome"
    // got its guess from "txt_Go" and comes out empty. The entry behind "#~" isn't read at all.
    writeFile(file, R"(msgid ""
msgstr "Language: de\n"

# Anna: short, please
#, fuzzy
#| msgctxt "txt_Go"
#| msgid "Go on"
msgctxt "txt_Go"
msgid "Go on!"
msgstr ""
"Weiter\n"
"geht's"

#, fuzzy
#| msgctxt "txt_Go"
#| msgid "Go on"
msgctxt "txt_GoHome"
msgid "Go home"
msgstr "Weiter"

msgctxt "txt_Yes"
msgid "Yes"
msgstr "Ja"

#~ msgctxt "txt_Gone"
#~ msgstr "Weg"
)");
    std::string texts;
    for (const Translation& each : readTranslations(file)) texts += each.id + "=" + each.text + ";";
    EXPECT_EQ(texts, "txt_Go=Weiter\ngeht's;txt_GoHome=;txt_Yes=Ja;");
}

TEST_F(LanguageTest, ARangeOfNumbersBelowZeroIsNoSubtraction) {
    for (const Language& language : Languages::all()) {
        Languages::choose(language.code);
        const std::string range = Languages::text("txt_RangeNumber");
        // Looks for the dash, the minus sign and the hyphen, since between two negative numbers
        // any of them would read as "minus".
        for (const char* minus : {"–", "−", "-"}) EXPECT_EQ(range.find(minus), range.npos) << language.code;
    }
}

TEST_F(LanguageTest, TranslationsKeepWhatTheGamePutsIn) {
    // With no languages loaded, the loop below would find no faults and pass.
    ASSERT_GT(Languages::all().size(), 2u);
    for (const Language& language : Languages::all())
        for (const std::string& fault : textFaults(language)) ADD_FAILURE() << fault;
}
