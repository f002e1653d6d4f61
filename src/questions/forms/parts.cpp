/*
 * Cuts kept texts into parts and puts what the child gave into the blanks of a question. A text
 * that doesn't fit gives an empty list, an empty half or none, which the callers have to ask for.
 * Both versions of filled end in the one with a list of blanks, which marks the numbers;
 * asSentence comes after it, because it moves the right answer that filled has found.
 */
#include "questions/forms/parts.h"

#include <algorithm>

#include "locale/locale.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"

namespace forms {
Texts parts(const std::string& text, const char* separator, size_t count) {
    Texts list = split(text, separator);
    bool isWhole = list.size() == count && std::ranges::none_of(list, &std::string::empty);
    return isWhole ? list : Texts{};
}

bool isNumber(const std::string& text) { return decimalNumber(text).has_value(); }

std::optional<Decimal> numberIn(const std::string& text) { return Decimal::read(trimmed(text)); }

bool isFraction(const std::string& text) {
    Texts both = parts(text, "/", 2);
    return !both.empty() && wholeNumber(both[0]) && wholeNumber(both[1]);
}

std::string plainSigns(const std::string& text) { return replaced(replaced(text, "÷", "/"), "×", "*"); }

Halves cutAt(const std::string& text, std::string_view separator) {
    size_t at = text.rfind(separator);
    // Without the separator the whole text is the first half, and the empty second half tells the
    // caller so.
    if (at == text.npos) return {text, ""};
    return {trimmed(text.substr(0, at)), trimmed(text.substr(at + separator.size()))};
}

std::string givenIn(const Answer& answer) {
    const std::string& given = answer.given;
    return answer.status == Answer::Skipped || isOneOf(given, {"0/0", "@", "_"}) ? "" : given;
}

ShownAnswer filled(const Answer& answer, const std::string& question, const std::vector<Blank>& blanks,
                   std::string right) {
    // A right answer of which nothing was kept is filled in with the right numbers. If a part of
    // it was kept, the blanks without a number stay boxes.
    const bool isRight = answer.status == Answer::Right,
               isBegun = std::ranges::any_of(blanks, [](auto& blank) { return !blank.given.empty(); });
    ShownAnswer shown;
    std::string solved;
    size_t at = 0;
    for (const auto& [given, wanted] : blanks) {
        // If the question has fewer "_" than there are blanks, the place is its end: the number is
        // appended, and substr never starts behind the text.
        const size_t place = std::min(question.find('_', at), question.size());
        const std::string before = question.substr(at, place - at),
                          now = isRight && (!isBegun || !given.empty()) ? wanted : given;
        const char* mark = now == wanted ? "right>" : "wrong>";
        shown.question += before + (now.empty() ? "□" : std::string("<") + mark + now + "</" + mark);
        solved += before + wanted;
        at = std::min(place + 1, question.size());
    }
    shown.question += question.substr(at);
    // One blank is corrected by its number, several by the whole row: "1/_=2/_" with 2 and 4 gives
    // "1/2=2/4".
    if (right.empty()) right = blanks.size() == 1 ? blanks[0].right : solved + question.substr(at);
    if (!isRight) shown.right = right;
    return shown;
}

ShownAnswer filled(const Answer& answer, const std::string& question, const std::string& right) {
    const std::string given = withoutZeros(givenIn(answer));  // columns want some: 043
    // If it is right, the slip was on the way there, or nothing was written.
    return filled(answer, question, {{answer.status != Answer::Right && given == right ? "" : given, right}});
}

ShownAnswer asSentence(ShownAnswer shown) {
    if (!Languages::now().rightToLeft || shown.right.empty()) return shown;
    // The right answer is moved, not copied: left in its field it would be shown a second time.
    shown.question.insert(0, "<right>(" + std::exchange(shown.right, "") + ")</right>\u00A0\u00A0");
    return shown;
}
}  // namespace forms
