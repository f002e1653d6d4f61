/*
 * Converts between UTF-8 and single signs, and brings texts into forms that can be compared, cut
 * up or joined. `asSeen` combines several of these steps: it folds with ICU, walks the decoded
 * signs and trims the result.
 */
#include "platform/data/characters.h"

#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>
#include <unicode/utf8.h>

std::u32string decoded(std::string_view text) {
    std::u32string signs;
    // A sign takes at least one byte, so this is room enough.
    signs.reserve(text.size());
    int at = 0, size = static_cast<int>(text.size());
    while (at < size) {
        UChar32 sign;
        U8_NEXT_OR_FFFD(text.data(), at, size, sign);
        signs += static_cast<char32_t>(sign);
    }
    return signs;
}

std::string encoded(std::u32string_view signs) {
    std::string text;
    for (char32_t sign : signs) text += encoded(sign);
    return text;
}

std::string encoded(char32_t sign) {
    char bytes[4];
    int length = 0;
    bool damaged = false;
    U8_APPEND(bytes, length, 4, sign, damaged);
    // Surrogates and numbers above U+10FFFF have no UTF-8 form; they become the three bytes of
    // U+FFFD.
    return damaged ? "\xEF\xBF\xBD" : std::string(bytes, length);
}

int signCount(std::string_view text) { return static_cast<int>(decoded(text).size()); }

std::string withoutCase(std::string_view text) {
    std::string folded;
    icu::UnicodeString::fromUTF8({text.data(), static_cast<int>(text.size())}).foldCase().toUTF8String(folded);
    return folded;
}

std::string asSeen(std::string_view text) {
    UErrorCode error = U_ZERO_ERROR;
    const auto* form = icu::Normalizer2::getNFKCCasefoldInstance(error);  // also drops what can't be seen
    // Without ICU's form, case is still ignored, but look-alikes stay different.
    if (U_FAILURE(error)) return withoutCase(text);
    std::string seen;
    form->normalize(icu::UnicodeString::fromUTF8({text.data(), static_cast<int>(text.size())}), error)
        .toUTF8String(seen);
    std::string alike;  // every gap is one blank
    for (char32_t sign : decoded(seen)) {
        const bool isBlank = u_isUWhiteSpace(static_cast<UChar32>(sign)) || sign == U'\u2800';  // Braille without dots
        if (!isBlank)
            alike += encoded(sign);
        else if (!alike.empty() && alike.back() != ' ')
            alike += ' ';
    }
    // A gap at the start was not added, but one at the end leaves its blank: " A  b " is "a b " up
    // to here.
    return trimmed(alike);
}

std::string trimmed(std::string_view text) {
    auto first = text.find_first_not_of(" \t\r\n");
    // Also makes sure that the search from the end finds something.
    if (first == text.npos) return {};
    return std::string(text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1));
}

std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    // An empty separator would be found at 0 forever, so the text then stays one part.
    for (size_t end; !separator.empty() && (end = text.find(separator)) != text.npos;) {
        parts.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    // What is left is a part even when it is empty: "a," gives "a" and "".
    parts.emplace_back(text);
    return parts;
}

std::string joined(const std::vector<std::string>& parts, std::string_view separator) {
    std::string text;
    for (size_t i = 0; i < parts.size(); ++i) {
        if (i) text += separator;
        text += parts[i];
    }
    return text;
}

std::string replaced(std::string text, std::string_view what, std::string_view with) {
    if (what.empty()) return text;
    // Goes on behind what was put in, so that replacing "a" with "aa" comes to an end.
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += with.size()) text.replace(at, what.size(), with);
    return text;
}

std::string superscript(std::string_view number) {
    static constexpr const char* digits[] = {"⁰", "¹", "²", "³", "⁴", "⁵", "⁶", "⁷", "⁸", "⁹"};
    std::string text;
    for (char c : number) text += c >= '0' && c <= '9' ? digits[c - '0'] : std::string(1, c);
    return text;
}
