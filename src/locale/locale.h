// The languages of the game. A language is one line in assets/texts/LanguageTest.xml and its tables beside it,
// *-EN.xml. All labels with an id follow when it changes.
#pragma once
#include <filesystem>
#include <string>
#include <vector>

#include "platform/world/event.h"

struct Language {
    std::string name;          // "Arabic"
    std::string title;         // as it calls itself
    std::string code;          // "AR"
    std::string tag;           // "ar": for letters and lines, and what the device calls it
    std::string device;        // codes that lead to it
    bool rightToLeft = false;  // the text
    bool mirrored = false;     // and the screens
    float scale = 1, lineSpacing = 1;
};

// A text of a PO file: its id, the English that it was translated from, and what it says in the language.
struct Wording_ {
    std::string id, english, translation;
    bool isOld = false;  // the English has changed since
};
std::vector<Wording_> readTexts(const std::filesystem::path& file);

struct TextValue {
    std::string Key, Value;  // "###" in a text becomes the value
};

class Languages {
public:
    static void wake();                             // the language chosen last; at the first start that of the device
    static const std::vector<Language>& locales();  // those that have a table
    static const Language& now();
    static bool choose(const std::string& code);  // false: there is none, and nothing changes
    static std::string codeOfDevice();            // "EN" if the game doesn't speak the device's language
    static Event<const Language&> onChange;

    static std::string text(const std::string& id);  // empty if the table lacks it
    static std::string textWith(const std::string& id, const TextValue& value);
};

bool IsArabicLanguage();  // the screens are mirrored

// Digits of the child's script, in Arabic and Persian. In sums they stay Latin.
std::string NumberConvertToArabic(const std::string& number, bool isInGame = true);
std::string ConvertArabicNumberToEnglishNumber(const std::string& text);
