// One font file, opened when its first letter is needed. Shapes in units of its size: every size is a multiplication.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/draw/geometry.h"

struct hb_font_t;
struct FT_FaceRec_;
struct FT_LibraryRec_;

FT_LibraryRec_* freeType();

// How much of each pixel something covers.
struct Mask {
    int left = 0, top = 0;  // of its upper left pixel, from the origin; y goes down
    int width = 0, height = 0;
    std::vector<std::uint8_t> cover;
};

class Font {
public:
    // The font that writes this letter in this language ("ja"): the wanted one, if it has it.
    static Font& forLetter(std::string_view family, std::string_view language, bool bold, char32_t letter);
    static std::string known(const std::string& text);  // without pictures and signs that no font has

    ~Font();
    Font(const Font&) = delete;

    bool has(char32_t letter) const;
    hb_font_t* shaper() const { return shape; }  // scaled so that the size of the font is 64 * 64

    // Kept as long as there is room; `quarter` is where its origin lies within a pixel, `outline` widens it.
    std::shared_ptr<const Mask> glyph(std::uint32_t id, float pixels, int quarter, float outline);
    std::shared_ptr<const Mask> glyph(std::uint32_t id, const Affine& toPixels, float outline);  // turned

private:
    Font(const char* file, bool mayBeMissing, bool isThickened);
    static Font& open(size_t number, bool bold);
    FT_FaceRec_* face = nullptr;
    hb_font_t* shape = nullptr;
    bool thickened = false;  // has no bold letters of its own
};
