/*
 * Compares a language's translations with the English texts and reports what a program can
 * recognise as broken: lost parts, unbalanced brackets, foreign digits and letters that no font
 * has. Both public functions go through the English list and look up each id in a map of the
 * language's own texts, so an id that English lacks is not looked at. The files are read anew at
 * each call.
 */
#include "locale/text_check.h"

#include <unicode/uchar.h>

#include <algorithm>
#include <map>

#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/draw/font.h"

namespace {
Path fileOf(const Language& language) { return asset("texts/" + language.code + ".po"); }

std::vector<Translation> english() { return readTranslations(asset("texts/texts.pot")); }

std::map<std::string, Translation> translationsOf(const Language& language) {
    std::map<std::string, Translation> all;
    // If an id stands twice in the file, the later one wins.
    for (const Translation& text : readTranslations(fileOf(language))) all[text.id] = text;
    return all;
}

bool isInEnglishOnly(const Translation& text) { return text.note.starts_with("Only in English"); }

// What a translation must keep: numbers and names that the game puts in, tags, arrows.
std::string fixedParts(const std::string& text) {
    // Collected in this fixed order and once each, so a translation may move or repeat a part:
    // "<b>###</b>" gives "###<>".
    std::string parts;
    for (const char* part : {"###", "@@@", "<", ">", "↑"})
        if (text.find(part) != text.npos) parts += part;
    const auto words = split(text, " ");
    // "P% of W" gives "P% W", and so does a translation with "%P". With no W, or with two, it is
    // "P%".
    if (std::ranges::any_of(words, isPercentage)) parts += std::ranges::count(words, "W") == 1 ? "P% W" : "P%";
    return parts;
}

bool isClosed(const std::string& text, char open, char close) {
    return std::count(text.begin(), text.end(), open) == std::count(text.begin(), text.end(), close);
}
}  // namespace

std::vector<std::string> textFaults(const Language& language) {
    std::vector<std::string> faults;
    auto own = translationsOf(language);
    for (const Translation& wanted : english()) {
        auto found = own.find(wanted.id);
        if (found == own.end() || found->second.text.empty()) continue;
        const std::string& text = found->second.text;
        auto tell = [&](const std::string& what) {
            faults.push_back(language.code + " " + wanted.id + ": " + what + ": " + text);
        };
        // Measured against the English in texts.pot now, not the English that the translation was
        // made from.
        if (fixedParts(text) != fixedParts(wanted.english)) tell("lost a part of \"" + wanted.english + "\"");
        if (!isClosed(text, '{', '}') || !isClosed(text, '[', ']')) tell("has an open bracket");
        bool hasDigits = false;
        std::u32string missing;
        for (char32_t letter : decoded(text)) {
            auto sign = static_cast<UChar32>(letter);
            // 0 to 9 lie below 0x7F and pass; the Arabic three, U+0663, doesn't.
            if (letter > 0x7F && u_isdigit(sign)) hasDigits = true;
            // Spaces, control characters and ignorable ones such as the zero-width joiner need no
            // picture in a font.
            if (letter > ' ' && !u_hasBinaryProperty(sign, UCHAR_DEFAULT_IGNORABLE_CODE_POINT) &&
                !Font::forLetter("Andika", language.tag, false, letter).has(letter))
                missing += letter;
        }
        if (hasDigits) tell("has other digits than 0 to 9");
        if (!missing.empty()) tell("no font has " + encoded(missing));
    }
    return faults;
}

std::vector<std::string> missingTexts(const Language& language) {
    std::vector<std::string> missing;
    auto own = translationsOf(language);
    // The lookup adds an empty entry for an unknown id, so absent and empty count alike.
    for (const Translation& wanted : english())
        if (!isInEnglishOnly(wanted) && own[wanted.id].text.empty()) missing.push_back(wanted.id);
    return missing;
}
