#include "platform/draw/font.h"

#include <ft2build.h>
#include <hb-ot.h>
#include <hb.h>
#include <unicode/uscript.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <array>
#include <string>
#include <unordered_map>

#include "platform/data/files.h"
#include "platform/log.h"

namespace {
struct FontFile {
    std::string_view family;  // empty: for the letters of a script that the game's own fonts lack
    bool bold;
    const char* file;
    UScriptCode script = USCRIPT_COMMON;
    std::string_view language = "";  // where two share a script
    bool thickened = false;          // has no bold letters of its own
};
constexpr FontFile files[] = {
    {"Andika", false, "andika/Andika-Regular.ttf"},
    {"Andika", true, "andika/Andika-Bold.ttf"},
    {"Quicksand", true, "quicksand/Quicksand-Bold.ttf"},
    {"", false, "noto/NotoSans-Regular.ttf"},
    {"", true, "noto/NotoSans-Bold.ttf"},
    {"", false, "noto/NotoSansArabic-Regular.ttf", USCRIPT_ARABIC},
    {"", true, "noto/NotoSansArabic-Bold.ttf", USCRIPT_ARABIC},
    {"", false, "noto/NotoSansHebrew-Regular.ttf", USCRIPT_HEBREW},
    {"", true, "noto/NotoSansHebrew-Bold.ttf", USCRIPT_HEBREW},
    {"", false, "noto/NotoSansDevanagari-Regular.ttf", USCRIPT_DEVANAGARI},
    {"", true, "noto/NotoSansDevanagari-Bold.ttf", USCRIPT_DEVANAGARI},
    {"", false, "noto/NotoSansBengali-Regular.ttf", USCRIPT_BENGALI},
    {"", true, "noto/NotoSansBengali-Bold.ttf", USCRIPT_BENGALI},
    {"", false, "noto/NotoSansGujarati-Regular.ttf", USCRIPT_GUJARATI},
    {"", true, "noto/NotoSansGujarati-Bold.ttf", USCRIPT_GUJARATI},
    {"", false, "noto/NotoSansGurmukhi-Regular.ttf", USCRIPT_GURMUKHI},
    {"", true, "noto/NotoSansGurmukhi-Bold.ttf", USCRIPT_GURMUKHI},
    {"", false, "noto/NotoSansKannada-Regular.ttf", USCRIPT_KANNADA},
    {"", true, "noto/NotoSansKannada-Bold.ttf", USCRIPT_KANNADA},
    {"", false, "noto/NotoSansMalayalam-Regular.ttf", USCRIPT_MALAYALAM},
    {"", true, "noto/NotoSansMalayalam-Bold.ttf", USCRIPT_MALAYALAM},
    {"", false, "noto/NotoSansMyanmar-Regular.ttf", USCRIPT_MYANMAR},
    {"", true, "noto/NotoSansMyanmar-Bold.ttf", USCRIPT_MYANMAR},
    {"", false, "noto/NotoSansOriya-Regular.ttf", USCRIPT_ORIYA},
    {"", true, "noto/NotoSansOriya-Bold.ttf", USCRIPT_ORIYA},
    {"", false, "noto/NotoSansSinhala-Regular.ttf", USCRIPT_SINHALA},
    {"", true, "noto/NotoSansSinhala-Bold.ttf", USCRIPT_SINHALA},
    {"", false, "noto/NotoSansTamil-Regular.ttf", USCRIPT_TAMIL},
    {"", true, "noto/NotoSansTamil-Bold.ttf", USCRIPT_TAMIL},
    {"", false, "noto/NotoSansTelugu-Regular.ttf", USCRIPT_TELUGU},
    {"", true, "noto/NotoSansTelugu-Bold.ttf", USCRIPT_TELUGU},
    {"", false, "tlwg/Loma.ttf", USCRIPT_THAI},
    {"", true, "tlwg/Loma-Bold.ttf", USCRIPT_THAI},
    {"", false, "motoya-l-maruberi/MTLmr3m.ttf", USCRIPT_HIRAGANA},
    {"", true, "motoya-l-maruberi/MTLmr3m.ttf", USCRIPT_HIRAGANA, "", true},
    {"", false, "motoya-l-maruberi/MTLmr3m.ttf", USCRIPT_KATAKANA},
    {"", true, "motoya-l-maruberi/MTLmr3m.ttf", USCRIPT_KATAKANA, "", true},
    {"", false, "motoya-l-maruberi/MTLmr3m.ttf", USCRIPT_HAN, "ja"},
    {"", true, "motoya-l-maruberi/MTLmr3m.ttf", USCRIPT_HAN, "ja", true},
    {"", false, "wqy/wqy-microhei.ttc", USCRIPT_HAN},
    {"", true, "wqy/wqy-microhei.ttc", USCRIPT_HAN, "", true},
    {"", false, "wqy/wqy-microhei.ttc", USCRIPT_HANGUL},
    {"", true, "wqy/wqy-microhei.ttc", USCRIPT_HANGUL, "", true},
    // LanguageTest of which the titles' font has only some letters.
    {"", false, "noto/NotoSans-Regular.ttf", USCRIPT_GREEK, "el"},
    {"", true, "noto/NotoSans-Bold.ttf", USCRIPT_GREEK, "el"},
    {"", true, "andika/Andika-Bold.ttf", USCRIPT_LATIN, "ha"},
    {"", true, "andika/Andika-Bold.ttf", USCRIPT_LATIN, "yo"},
    {"", false, "noto/NotoSansMath-Regular.ttf"},
    {"", false, "noto/NotoSansSymbols2-Regular.ttf"},
    {"", false, "wqy/wqy-microhei.ttc"},
};
constexpr size_t fileCount = std::size(files);

std::shared_ptr<const Mask> render(FT_Face face, std::uint32_t id, float size, FT_Matrix* turn, FT_Vector shift,
                                   float outline, bool thickened) {
    auto mask = std::make_shared<Mask>();
    if (!face || FT_Set_Char_Size(face, 0, static_cast<FT_F26Dot6>(std::max(1.f, size) * 64), 72, 72)) return mask;
    if (FT_Load_Glyph(face, id, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return mask;
    if (thickened) FT_Outline_Embolden(&face->glyph->outline, static_cast<FT_Pos>(size * 64 / 28));
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph)) return mask;
    if (FT_Stroker stroker = nullptr; outline > 0 && !FT_Stroker_New(freeType(), &stroker)) {
        FT_Stroker_Set(stroker, static_cast<FT_Fixed>(outline * 64), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    FT_Glyph_Transform(glyph, turn, &shift);
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
        auto* bitmap = reinterpret_cast<FT_BitmapGlyph>(glyph);
        mask->left = bitmap->left;
        mask->top = -bitmap->top;
        mask->width = static_cast<int>(bitmap->bitmap.width);
        mask->height = static_cast<int>(bitmap->bitmap.rows);
        mask->cover.resize(static_cast<size_t>(mask->width) * mask->height);
        for (int y = 0; y < mask->height; ++y)
            std::copy_n(bitmap->bitmap.buffer + y * bitmap->bitmap.pitch, mask->width,
                        mask->cover.data() + y * mask->width);
    }
    FT_Done_Glyph(glyph);
    return mask;
}

struct GlyphKey {
    const Font* font;
    std::uint32_t id;
    int size, quarter, outline;
    bool operator==(const GlyphKey&) const = default;
};
struct HashGlyph {
    size_t operator()(const GlyphKey& k) const {
        size_t hash = reinterpret_cast<size_t>(k.font) >> 4;
        for (size_t part : {size_t(k.id), size_t(k.size), size_t(k.quarter), size_t(k.outline)})
            hash = hash * 0x9e3779b97f4a7c15u + part;
        return hash ^ hash >> 29;
    }
};
}  // namespace

FT_Library freeType() {
    struct Library {
        FT_Library library = nullptr;
        Library() { FT_Init_FreeType(&library); }
        ~Library() { FT_Done_FreeType(library); }
    };
    static Library instance;
    return instance.library;
}

Font::Font(const char* name, bool mayBeMissing) {
    Path file = Path("/usr/share/fonts/truetype") / name;
    if (Path own = asset("fonts/" + Path(name).filename().string()); std::filesystem::exists(own)) file = own;
    if (FT_New_Face(freeType(), file.c_str(), 0, &face)) {
        face = nullptr;
        if (!mayBeMissing) logFault("no font " + file.string());
    }
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    hb_face_t* shapes = hb_face_create(blob, 0);
    shape = hb_font_create(shapes);
    hb_font_set_scale(shape, 64 * 64, 64 * 64);
    hb_face_destroy(shapes);
    hb_blob_destroy(blob);
}

Font::~Font() {
    hb_font_destroy(shape);
    if (face) FT_Done_Face(face);
}

Font* Font::open(size_t number) {
    freeType();  // made first, so that it outlives the fonts
    static std::array<std::unique_ptr<Font>, fileCount> fonts;
    auto& font = fonts[number];
    if (!font) font.reset(new Font(files[number].file, files[number].family.empty()));
    font->thickened = files[number].thickened;
    return font.get();
}

Font& Font::wanted(std::string_view family, bool bold) {
    for (size_t i = 0; i < fileCount; ++i)
        if (files[i].family == family && files[i].bold == bold) return *open(i);
    for (size_t i = 0; i < fileCount; ++i)
        if (files[i].family == family && !family.empty()) return *open(i);
    return *open(bold ? 1 : 0);
}

// The one that the language has for this script, the wanted one, then any. Only what may have the letter is opened.
Font& Font::forLetter(std::string_view family, std::string_view language, bool bold, char32_t letter) {
    auto find = [&](bool ofLanguage, bool weightCounts) -> Font* {
        for (size_t i = 0; i < fileCount; ++i) {
            const FontFile& file = files[i];
            bool speaks =
                ofLanguage ? !file.language.empty() && language.starts_with(file.language) : file.language.empty();
            bool writes = file.script == USCRIPT_COMMON || uscript_hasScript(static_cast<UChar32>(letter), file.script);
            if (speaks && writes && file.family != "Quicksand" && (file.bold == bold || !weightCounts) &&
                open(i)->has(letter))
                return open(i);
        }
        return nullptr;
    };
    if (Font* own = letter < 0x80 && language != "ha" && language != "yo" ? nullptr : find(true, true)) return *own;
    Font& first = wanted(family, bold);
    if (first.has(letter)) return first;
    for (bool weightCounts : {true, false})
        if (Font* other = find(false, weightCounts)) return *other;
    return first;
}

bool Font::has(char32_t letter) const { return face && FT_Get_Char_Index(face, letter) != 0; }

std::shared_ptr<const Mask> Font::glyph(std::uint32_t id, float pixels, int quarter, float outline) {
    static std::unordered_map<GlyphKey, std::shared_ptr<const Mask>, HashGlyph> known;
    GlyphKey key{this, id, static_cast<int>(pixels * 16), quarter, static_cast<int>(outline * 16)};
    auto found = known.find(key);
    if (found != known.end()) return found->second;
    if (known.size() > 6000) known.clear();
    return known[key] = render(face, id, pixels, nullptr, {quarter * 16, 0}, outline, thickened);
}

std::shared_ptr<const Mask> Font::glyph(std::uint32_t id, const Affine& to, float outline) {
    // Drawn at a size of 64, then turned and scaled as a whole; y goes up here and down in pixels.
    auto fixed = [](float value) { return static_cast<FT_Fixed>(value / 64 * 65536); };
    FT_Matrix turn{fixed(to.a), fixed(to.c), fixed(-to.b), fixed(-to.d)};
    return render(face, id, 64, &turn, {0, 0}, outline, thickened);
}
