#include "questions/percentage_words.h"

#include <algorithm>

#include "locale/locale.h"
#include "platform/data/characters.h"

std::string percentageEquation(const PercentageQuestion& question, const std::string& missing, WrittenAs form) {
    using enum PercentageAsks;
    auto unless = [&](PercentageAsks wanted, const std::string& value) {
        return question.asks == wanted ? missing : value;
    };
    const bool fromRight = Languages::now().rightToLeft, isText = form == WrittenAs::Text;
    const std::string wordEdge = "\u00A0", fromLeft = "\u200E";  // what follows an Arabic word stands right of it
    std::vector<std::string> words = split(Languages::text("txt_PercentOf"), " ");
    for (std::string& word : words)
        word = word == "P%"  ? unless(FindPercent, question.percent) + "%"
               : word == "W" ? unless(FindWhole, question.whole)
               : isText      ? word + fromLeft
                             : wordEdge + word + wordEdge;
    if (fromRight) std::reverse(words.begin(), words.end());
    const std::string phrase = joined(words, isText ? " " : ""), part = unless(FindPart, question.part),
                      equals = isText ? " = " : "=";
    if (form == WrittenAs::TwoRows) return phrase + "\n" + (fromRight ? part + "=" : "=" + part);
    return fromRight ? part + equals + phrase : phrase + equals + part;
}
