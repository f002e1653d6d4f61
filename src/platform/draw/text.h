// Text as it is drawn. It stays in reading order everywhere in the game; here it is split by script and direction,
// shaped, wrapped by the rules of its script and put in lines.
//
// Inside a text, <color=#ff0000>..</color> and <size=40>..</size> change a part of it.
#pragma once
#include <limits>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/draw/font.h"

struct TextStyle {
    std::string family = "Andika";
    bool bold = false;
    float size = 32;
    float leastSize = 0;  // what doesn't fit shrinks down to this; 0: it keeps its size
    Align align = Align::Centre;
    bool wraps = true;
    std::string language = "en";  // for the forms of letters, and where lines may end
    bool rightToLeft = false;     // the direction of the language: where lines begin
    float lineSpacing = 1;
    Colour colour = colours::ink;
    Colour outline{0, 0, 0, 0}, shadow{0, 0, 0, 0};  // none while their alpha is 0
    float outlineWidth = 2;
    Vec shadowOffset{0, -3};
    bool operator==(const TextStyle&) const = default;
};

class TextLayout {
public:
    struct Glyph {
        Font* font;
        std::uint32_t id;
        float size;     // of its font, in units
        Vec at;         // its origin, from the lower left corner of the room
        bool coloured;  // by a tag, in place of the style's colour
        Colour colour;
        int letter;  // which one it stands for, as a person counts them
    };

    // `room` is the rectangle that the text is put into.
    static std::shared_ptr<const TextLayout> make(std::string_view text, const TextStyle& style, Vec room);

    const TextStyle& style() const { return wanted; }
    const std::vector<Glyph>& glyphs() const { return all; }
    float fontSize() const { return size; }
    int lineCount() const { return lines; }
    Rect bounds() const { return ink; }  // of the lines, from the lower left corner of the room
    int letterCount() const { return letters; }
    Rect letter(int number) const;  // where it stands; the last one is the end of the text

private:
    TextStyle wanted;
    std::vector<Glyph> all;
    std::vector<Rect> places;
    Rect ink;
    float size = 0;
    int lines = 0, letters = 0;
};

// How much room a text wants, wrapped at `width`. Cheap: the letters are shaped once.
Vec sizeOfText(std::string_view text, const TextStyle& style, float width = std::numeric_limits<float>::infinity());

int letterCount(std::string_view text);                      // as a person counts them, without the tags
bool beginsOnRight(std::string_view text);                   // its first letter is Arabic or Hebrew
std::string firstLetters(std::string_view text, int count);  // of a text without tags
