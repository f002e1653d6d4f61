// The languages of the game: a row in assets/texts/Languages.xml and a file of translations each, DE.po. All English
// texts, with notes for who translates them, stand in texts.pot. Labels with an id follow when the language changes.
#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

#include "platform/world/event.h"

struct Language {
    std::string name;          // "Arabic"
    std::string title;         // as it calls itself
    std::string code;          // "AR"
    std::string tag;           // "ar": for letters and lines
    std::string device;        // codes of devices that lead to it: "no nb nn"
    bool rightToLeft = false;  // the text
    bool mirrored = false;     // and the screens
    float lineSpacing = 1;
};

// A text of a PO file: its id, the English that it was translated from, and what it says in the language.
struct Translation {
    std::string id, english, text;
    std::string note;    // for who translates it
    bool isOld = false;  // the English has changed since
};
std::vector<Translation> readTranslations(const std::filesystem::path& file);

class Languages {
public:
    static void wake();                         // the language chosen last; at the first start that of the device
    static const std::vector<Language>& all();  // those that have a file, English first
    static const Language& now();
    static bool choose(const std::string& code);  // false: there is none, and nothing changes
    static std::string codeOfDevice();            // "EN" if the game doesn't speak the device's language
    static Event<const Language&> onChange;

    static std::string text(const std::string& id);  // in English where the language lacks it; empty: nobody has it
    static std::string textWith(const std::string& id, const std::string& value);  // which "###" in it becomes
};

bool readsFromRight();  // the screens are mirrored

// A word of "P% of W" that stands for the percentage; some languages write "%P".
inline bool isPercentage(std::string_view word) { return word == "P%" || word == "%P"; }
