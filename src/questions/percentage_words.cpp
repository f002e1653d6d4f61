/*
 * Writes a percentage question as an equation, following the word order of the language's phrase.
 * The phrase is split into words, its placeholders are filled in, and the part goes on the other
 * side of the equals sign. Whichever value is asked for gives way to `missing`.
 */
#include "questions/percentage_words.h"

#include <algorithm>

#include "locale/locale.h"
#include "platform/data/characters.h"

std::string asPercent(const std::string& number) {
    return Languages::text("txt_PercentOf").find("%P") == std::string::npos ? number + "%" : "%" + number;
}

std::string percentageEquation(const PercentageQuestion& question, const std::string& missing, WrittenAs form) {
    using enum PercentageAsks;
    auto unless = [&](PercentageAsks wanted, const std::string& value) {
        return question.asks == wanted ? missing : value;
    };
    const bool fromRight = Languages::now().rightToLeft, isText = form == WrittenAs::Text;
    const std::string wordEdge = "\u00A0",
                      edge = fromRight ? "\u200F" : "";  // in a text, what follows stands left of it
    std::vector<std::string> words = split(Languages::text("txt_PercentOf"), " ");
    // An asked percentage keeps its sign: n becomes n% or %n.
    for (std::string& word : words)
        word = isPercentage(word) ? asPercent(unless(FindPercent, question.percent))
               : word == "W"      ? unless(FindWhole, question.whole)
               : isText           ? word
                                  : wordEdge + word + wordEdge;
    // Rows are laid out from the left, so right-to-left words are turned round here; a text stays
    // in reading order.
    if (fromRight && !isText) std::reverse(words.begin(), words.end());
    const std::string phrase = joined(words, isText ? " " : ""), part = unless(FindPart, question.part);
    if (form == WrittenAs::TwoRows) return phrase + "\n" + (fromRight ? part + "=" : "=" + part);
    if (isText) return phrase + edge + " = " + edge + part;
    return fromRight ? part + "=" + phrase : phrase + "=" + part;
}
