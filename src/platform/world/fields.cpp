/*
 * Reads the values that need more than a line of template code, and throws a sentence naming the
 * text and what was wanted when one can't be read.
 */
#include "platform/world/fields.h"

#include "platform/world/component.h"

Fields::Fields(Component& of) : component(&of), start(reinterpret_cast<char*>(&of)) {}

void notReadable(std::string_view text, std::string_view wanted) {
    throw std::runtime_error("\"" + std::string(text) + "\" is not " + std::string(wanted));
}

Vec FieldAs<Vec>::read(const std::string& text, FieldReader&) {
    auto blank = text.find(' ');
    auto x = decimalNumber(text.substr(0, blank));
    // "12 8" gives 12 and 8; "12" has no blank, so y takes over x. "12 " fails, as nothing follows
    // the blank.
    auto y = blank == text.npos ? x : decimalNumber(text.substr(blank + 1));
    if (!x || !y) notReadable(text, "one or two numbers");
    return {static_cast<float>(*x), static_cast<float>(*y)};
}

Colour FieldAs<Colour>::read(const std::string& text, FieldReader&) {
    auto colour = Colour::read(text);
    if (!colour) notReadable(text, "a colour such as #CEC4DA");
    return *colour;
}

Sprite FieldAs<Sprite>::read(const std::string& text, FieldReader&) {
    if (!text.empty() && !Sprite::exists(text)) notReadable(text, "a sprite");
    return text.empty() ? Sprite() : Sprite::named(text);
}
