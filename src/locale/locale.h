// The languages of the game. A language is one line in assets/texts/Languages.xml and its tables beside it,
// *-EN.xml. All labels with an id follow when it changes.
#pragma once
#include <string>
#include <vector>

#include "platform/world/event.h"

struct Locale {
    std::string languageName;    // "Arabic"
    std::string languageTitle;   // as it calls itself
    std::string languageLocale;  // "AR"
    std::string font;            // empty: that of the templates
    bool rightToLeft = false;    // the text
    bool mirrored = false;       // and the screens
    float languageScaleFactor = 1, languageLineSpacing = 1;
};

struct TextFormation {
    std::string Key, Value;  // "###" in a text becomes the value
};

class LocaleManager {
public:
    static void wake();                           // the language chosen last; at the first start that of the device
    static const std::vector<Locale>& locales();  // those that have a table
    static const Locale& currentLocale();
    static bool ChangeLocale(const std::string& code);  // false: there is none, and nothing changes
    static std::string getSystemLanguageCode();         // "EN" if the game doesn't speak the device's language
    static Event<const Locale&> OnLocaleChangedEvent;

    static std::string GetTextFromID(const std::string& id);  // empty if the table lacks it
    static std::string GetFormattedTextFromID(const std::string& id, const TextFormation& value);
};

bool IsArabicLanguage();  // the screens are mirrored

// Digits of the child's script, in Arabic and Persian. In sums they stay Latin.
std::string NumberConvertToArabic(const std::string& number, bool isInGame = true);
std::string ConvertArabicNumberToEnglishNumber(const std::string& text);
