#include "platform/draw/font.h"

#include <ft2build.h>
#include <hb-ot.h>
#include <hb.h>
#include <unicode/uchar.h>
#include <unicode/uscript.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <array>
#include <optional>
#include <string>
#include <unordered_map>

#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/log.h"

namespace {
struct Family {
    std::string_view name;  // that a text asks for; empty: for the letters that those lack
    const char* regular;
    const char* bold = nullptr;              // none: the regular letters are made thicker
    std::optional<UScriptCode> script = {};  // what it writes; none: any
    std::string_view language = "";          // only for this one, before all others
};
constexpr Family families[] = {
    {"Andika", "andika/Andika-Regular.ttf", "andika/Andika-Bold.ttf"},
    {"Quicksand", "quicksand/Quicksand-Bold.ttf", "quicksand/Quicksand-Bold.ttf"},
    {"Titles", "Titles.ttf", "Titles.ttf"},  // a web page has one for the names of all languages
    // Titles have only some of these letters, and a word in two fonts looks broken.
    {"", "noto/NotoSans-Regular.ttf", "noto/NotoSans-Bold.ttf", USCRIPT_GREEK, "el"},
    {"", "andika/Andika-Regular.ttf", "andika/Andika-Bold.ttf", USCRIPT_LATIN, "ha"},
    {"", "andika/Andika-Regular.ttf", "andika/Andika-Bold.ttf", USCRIPT_LATIN, "yo"},
    {"", "motoya-l-maruberi/MTLmr3m.ttf", nullptr, USCRIPT_HAN, "ja"},
    {"", "noto/NotoSans-Regular.ttf", "noto/NotoSans-Bold.ttf"},
    {"", "noto/NotoSansArabic-Regular.ttf", "noto/NotoSansArabic-Bold.ttf", USCRIPT_ARABIC},
    {"", "noto/NotoSansHebrew-Regular.ttf", "noto/NotoSansHebrew-Bold.ttf", USCRIPT_HEBREW},
    {"", "noto/NotoSansDevanagari-Regular.ttf", "noto/NotoSansDevanagari-Bold.ttf", USCRIPT_DEVANAGARI},
    {"", "noto/NotoSansBengali-Regular.ttf", "noto/NotoSansBengali-Bold.ttf", USCRIPT_BENGALI},
    {"", "noto/NotoSansGujarati-Regular.ttf", "noto/NotoSansGujarati-Bold.ttf", USCRIPT_GUJARATI},
    {"", "noto/NotoSansGurmukhi-Regular.ttf", "noto/NotoSansGurmukhi-Bold.ttf", USCRIPT_GURMUKHI},
    {"", "noto/NotoSansKannada-Regular.ttf", "noto/NotoSansKannada-Bold.ttf", USCRIPT_KANNADA},
    {"", "noto/NotoSansMalayalam-Regular.ttf", "noto/NotoSansMalayalam-Bold.ttf", USCRIPT_MALAYALAM},
    {"", "noto/NotoSansMyanmar-Regular.ttf", "noto/NotoSansMyanmar-Bold.ttf", USCRIPT_MYANMAR},
    {"", "lohit-oriya/Lohit-Odia.ttf", nullptr, USCRIPT_ORIYA},  // Noto puts vowels beside "ନ୍ତୁ" and "ହିଁ"
    {"", "noto/NotoSansSinhala-Regular.ttf", "noto/NotoSansSinhala-Bold.ttf", USCRIPT_SINHALA},
    {"", "noto/NotoSansTamil-Regular.ttf", "noto/NotoSansTamil-Bold.ttf", USCRIPT_TAMIL},
    {"", "noto/NotoSansTelugu-Regular.ttf", "noto/NotoSansTelugu-Bold.ttf", USCRIPT_TELUGU},
    {"", "tlwg/Loma.ttf", "tlwg/Loma-Bold.ttf", USCRIPT_THAI},
    {"", "wqy/wqy-microhei.ttc", nullptr, USCRIPT_HAN},
    {"", "motoya-l-maruberi/MTLmr3m.ttf", nullptr, USCRIPT_HIRAGANA},
    {"", "motoya-l-maruberi/MTLmr3m.ttf", nullptr, USCRIPT_KATAKANA},
    {"", "wqy/wqy-microhei.ttc", nullptr, USCRIPT_HANGUL},
    {"", "noto/NotoSansMath-Regular.ttf", "noto/NotoSansMath-Regular.ttf"},
    {"", "noto/NotoSansSymbols2-Regular.ttf", "noto/NotoSansSymbols2-Regular.ttf"},
    {"", "wqy/wqy-microhei.ttc", nullptr, USCRIPT_HIRAGANA},
    {"", "wqy/wqy-microhei.ttc", nullptr, USCRIPT_BOPOMOFO},
    {"", "wqy/wqy-microhei.ttc", nullptr, USCRIPT_COMMON},
    // A web page first gets only the letters of the game's own texts: children's names may have others, few have rare
    // ones.
    {"", "wqy-microhei-names.ttc", nullptr, USCRIPT_HAN},
    {"", "wqy-microhei-names.ttc", nullptr, USCRIPT_HANGUL},
    {"", "wqy-microhei-whole.ttc", nullptr, USCRIPT_HAN},
    {"", "wqy-microhei-whole.ttc", nullptr, USCRIPT_HANGUL},
};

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

Font::Font(const char* name, bool mayBeMissing, bool isThickened) : thickened(isThickened) {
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

Font& Font::open(size_t number, bool bold) {
    freeType();  // made first, so that it outlives the fonts
    static std::array<std::unique_ptr<Font>, std::size(families) * 2> fonts;
    auto& font = fonts[number * 2 + bold];
    const Family& family = families[number];
    const bool isThickened = bold && !family.bold, mayBeMissing = number > 1;  // the first two are the game's own
    // What a web page couldn't fetch may come later. Nobody holds it: it had no letter.
    if (font && !font->face && family.name.empty()) font.reset();
    if (!font) font.reset(new Font(bold && family.bold ? family.bold : family.regular, mayBeMissing, isThickened));
    return *font;
}

// That of the language for this script, the wanted one, then any. Only what may have the letter is opened.
Font& Font::forLetter(std::string_view family, std::string_view language, bool bold, char32_t letter) {
    const auto sign = static_cast<UChar32>(letter);
    const bool isWide = letter >= 0xFF00 && letter < 0xFFF0;  // "！" goes with Chinese letters
    const bool isRare = letter >= 0x1F000;  // an emoji or a rare Chinese letter: no font for one script has it
    auto has = [&](size_t i) {
        const auto script = families[i].script;
        return (!script || (isWide && script == USCRIPT_HAN) || (!isRare && uscript_hasScript(sign, *script))) &&
               open(i, bold).has(letter);
    };
    size_t wanted = 0;
    for (size_t i = 0; i < std::size(families); ++i) {
        if (!family.empty() && families[i].name == family) wanted = i;
        if (!families[i].language.empty() && families[i].language == language && has(i)) return open(i, bold);
    }
    // A line break is in no font, and looking for it would open them all.
    const bool isSeen = letter >= ' ' && !u_hasBinaryProperty(sign, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
    if (!isSeen || open(wanted, bold).has(letter)) return open(wanted, bold);
    for (size_t i = 0; i < std::size(families); ++i)
        if (families[i].language.empty() && (i == 0 || families[i].name.empty()) && has(i)) return open(i, bold);
    return open(wanted, bold);
}

std::string Font::known(const std::string& text) {
    std::string result;
    std::optional<bool> isKnown;  // of the last letter; an accent may have a key of its own, and come without one
    for (char32_t sign : decoded(text)) {
        const auto type = U_MASK(u_charType(static_cast<UChar32>(sign)));
        const bool belongsToLast = type & (U_GC_M_MASK | U_GC_CF_MASK);  // an accent, a joiner
        if (!isKnown || !belongsToLast) isKnown = forLetter({}, {}, false, sign).has(sign);
        if (*isKnown) result += encoded(sign);
    }
    return result;
}

bool Font::has(char32_t letter) const { return face && FT_Get_Char_Index(face, letter) != 0; }

std::shared_ptr<const Mask> Font::glyph(std::uint32_t id, float pixels, int quarter, float outline) {
    static std::unordered_map<GlyphKey, std::shared_ptr<const Mask>, HashGlyph> known;
    constexpr float steps = 16;  // in a pixel: sizes within one look alike
    const GlyphKey key{this, id, static_cast<int>(pixels * steps), quarter, static_cast<int>(outline * steps)};
    auto found = known.find(key);
    if (found != known.end()) return found->second;
    if (known.size() > 6000) known.clear();
    const float size = static_cast<float>(key.size) / steps, edge = static_cast<float>(key.outline) / steps;
    return known[key] = render(face, id, size, nullptr, {quarter * 16, 0}, edge, thickened);
}

std::shared_ptr<const Mask> Font::glyph(std::uint32_t id, const Affine& to, float outline) {
    // Drawn at a size of 64, then turned and scaled as a whole; y goes up here and down in pixels.
    auto fixed = [](float value) { return static_cast<FT_Fixed>(value / 64 * 65536); };
    FT_Matrix turn{fixed(to.a), fixed(to.c), fixed(-to.b), fixed(-to.d)};
    return render(face, id, 64, &turn, {0, 0}, outline, thickened);
}
