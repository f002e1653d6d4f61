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
    if (at == text.npos) return {text, ""};
    return {trimmed(text.substr(0, at)), trimmed(text.substr(at + separator.size()))};
}

std::string givenIn(const Answer& answer) {
    const std::string& given = answer.given;
    return answer.status == Answer::Skipped || isOneOf(given, {"0/0", "@", "_"}) ? "" : given;
}

std::string marked(const std::string& given, bool isRight) {
    if (given.empty()) return "□";
    return isRight ? "<right>" + given + "</right>" : "<wrong>" + given + "</wrong>";
}

ShownAnswer filled(const Answer& answer, std::string question, std::string_view blank, const std::string& right) {
    bool isRight = answer.status == Answer::Right;
    std::string given = isRight ? right : givenIn(answer);
    if (!isRight && given == right) given.clear();  // the slip was on the way there, or nothing was written
    if (size_t at = question.find(blank); at != question.npos)
        question.replace(at, blank.size(), marked(given, isRight));
    return {question, isRight ? "" : right};
}

ShownAnswer asSentence(ShownAnswer shown) {
    if (!Languages::now().rightToLeft || shown.right.empty()) return shown;
    const size_t given = std::min(shown.question.find("<wrong>"), shown.question.find("□"));
    shown.question.insert(given, "<right>(" + std::exchange(shown.right, "") + ")</right>\u00A0\u00A0");
    return shown;
}
}  // namespace forms
