/*
 * Translates between keys and text in both directions. A name leads to a key directly; a written
 * character is first brought to a common form and then looked up as a name. The arithmetic on
 * digits and letters relies on their standing in unbroken runs in the enum.
 */
#include "platform/input/keys.h"

#include <utility>

#include "platform/data/characters.h"

std::optional<Key> keyNamed(std::string_view name) {
    static constexpr std::pair<std::string_view, Key> names[] = {
        {"PadEnter", Key::PadEnter},
        {"PadPoint", Key::PadPoint},
        {"PadPlus", Key::PadPlus},
        {"PadMinus", Key::PadMinus},
        {"PadTimes", Key::PadTimes},
        {"PadDivide", Key::PadDivide},
        {"Enter", Key::Enter},
        {"Space", Key::Space},
        {"Escape", Key::Escape},
        {"F12", Key::F12},
        {"Backspace", Key::Backspace},
        {"Delete", Key::Delete},
        {"Tab", Key::Tab},
        {"Left", Key::Left},
        {"Right", Key::Right},
        {"Up", Key::Up},
        {"Down", Key::Down},
        {".", Key::Point},
        {",", Key::Comma},
        {"+", Key::Plus},
        {"-", Key::Minus},
        {"*", Key::Times},
        {"/", Key::Slash},
        {"=", Key::Equals},
    };
    // "Pad7" has four characters and ends in the digit, which is added to Pad0; a lone "7" is
    // added to Digit0. "PadEnter" is too long and goes to the table.
    bool pad = name.starts_with("Pad") && name.size() == 4;
    char digit = name.size() == 1 || pad ? name.back() : ' ';
    if (digit >= '0' && digit <= '9')
        return static_cast<Key>(static_cast<int>(pad ? Key::Pad0 : Key::Digit0) + digit - '0');
    if (name.size() == 1 && name[0] >= 'a' && name[0] <= 'z')
        return static_cast<Key>(static_cast<int>(Key::A) + name[0] - 'a');
    for (const auto& [known, key] : names)
        if (known == name) return key;
    return {};
}

std::optional<Key> keyWriting(std::string_view sign) {
    std::u32string signs = decoded(sign);
    // Exactly one character: a word such as "Enter" is a name, not something written, and gives
    // nothing.
    if (signs.size() != 1) return {};
    // Each script has its ten digits in a row, so '٣' lies 3 after its zero and gives Digit3.
    for (char32_t zero : {U'٠', U'۰', U'०'})  // Arabic, Persian and Hindi
        if (signs[0] >= zero && signs[0] <= zero + 9)
            return static_cast<Key>(static_cast<int>(Key::Digit0) + static_cast<int>(signs[0] - zero));
    if (signs[0] == U'×') return Key::Times;
    if (signs[0] == U'÷' || signs[0] == U':') return Key::Slash;
    // Names of letters are small ones, so "A" must lose its case to be found.
    return keyNamed(withoutCase(sign));
}

// Digits give an empty string here; `digit` tells them.
std::string KeyPress::sign() const {
    if (key >= Key::A && key <= Key::Z)
        return std::string(1, static_cast<char>('a' + static_cast<int>(key) - static_cast<int>(Key::A)));
    switch (key) {
        case Key::Plus:
        case Key::PadPlus: return "+";
        case Key::Minus:
        case Key::PadMinus: return "-";
        case Key::Times:
        case Key::PadTimes: return "×";
        case Key::Slash:
        case Key::PadDivide: return "÷";
        case Key::Point:
        case Key::Comma:
        case Key::PadPoint: return ".";
        default: return "";
    }
}
