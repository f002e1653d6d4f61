// Keys of a keyboard. The digits of the main row and of the keypad are told apart.
#pragma once
#include <optional>
#include <string>
#include <string_view>

enum class Key : unsigned char {
    None,
    Digit0,
    Digit1,
    Digit2,
    Digit3,
    Digit4,
    Digit5,
    Digit6,
    Digit7,
    Digit8,
    Digit9,
    Pad0,
    Pad1,
    Pad2,
    Pad3,
    Pad4,
    Pad5,
    Pad6,
    Pad7,
    Pad8,
    Pad9,
    PadEnter,
    PadPoint,
    PadPlus,
    PadMinus,
    PadTimes,
    PadDivide,
    Enter,
    Space,
    Escape,
    F12,
    Backspace,
    Delete,
    Tab,
    Left,
    Right,
    Up,
    Down,
    Point,
    Comma,
    Plus,
    Minus,
    Times,
    Slash,
    Equals,
    A,  // to Z
    Z = A + 25,
    Other,
};

struct KeyPress {
    Key key = Key::None;
    bool shift = false;
    bool again = false;  // held down: the keyboard repeats it

    std::optional<int> digit() const {  // of either row
        if (key >= Key::Digit0 && key <= Key::Digit9) return static_cast<int>(key) - static_cast<int>(Key::Digit0);
        if (key >= Key::Pad0 && key <= Key::Pad9) return static_cast<int>(key) - static_cast<int>(Key::Pad0);
        return {};
    }
    std::string sign() const;  // "+", "×", "÷", "." or a small letter; otherwise empty
    bool submits() const { return key == Key::Enter || key == Key::PadEnter || key == Key::Space; }
};

std::optional<Key> keyNamed(std::string_view name);    // "7", "Pad7", "Enter", "+"
std::optional<Key> keyWriting(std::string_view sign);  // "7", in any script, "+", "A"
