#include "platform/draw/font.h"

#include <ft2build.h>
#include <hb-ot.h>
#include <hb.h>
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
    std::string_view family;
    bool bold;
    const char* file;
};
// The game's own fonts first, then one for each script, in the order in which they are asked for a letter.
constexpr FontFile files[] = {
    {"Andika", false, "andika/Andika-Regular.ttf"},
    {"Andika", true, "andika/Andika-Bold.ttf"},
    {"Quicksand", true, "quicksand/Quicksand-Bold.ttf"},
    {"", false, "noto/NotoSans-Regular.ttf"},
    {"", true, "noto/NotoSans-Bold.ttf"},
    {"", false, "noto/NotoSansArabic-Regular.ttf"},
    {"", true, "noto/NotoSansArabic-Bold.ttf"},
    {"", false, "noto/NotoSansHebrew-Regular.ttf"},
    {"", true, "noto/NotoSansHebrew-Bold.ttf"},
    {"", false, "noto/NotoSansDevanagari-Regular.ttf"},
    {"", true, "noto/NotoSansDevanagari-Bold.ttf"},
    {"", false, "noto/NotoSansThai-Regular.ttf"},
    {"", true, "noto/NotoSansThai-Bold.ttf"},
    {"", false, "noto/NotoSansMath-Regular.ttf"},
    {"", false, "noto/NotoSansSymbols2-Regular.ttf"},
};
constexpr size_t fileCount = std::size(files);

std::shared_ptr<const Mask> render(FT_Face face, std::uint32_t id, float size, FT_Matrix* turn, FT_Vector shift,
                                   float outline) {
    auto mask = std::make_shared<Mask>();
    if (!face || FT_Set_Char_Size(face, 0, static_cast<FT_F26Dot6>(std::max(1.f, size) * 64), 72, 72)) return mask;
    if (FT_Load_Glyph(face, id, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return mask;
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
    return font.get();
}

Font& Font::wanted(std::string_view family, bool bold) {
    for (size_t i = 0; i < fileCount; ++i)
        if (files[i].family == family && files[i].bold == bold) return *open(i);
    for (size_t i = 0; i < fileCount; ++i)
        if (files[i].family == family && !family.empty()) return *open(i);
    return *open(bold ? 1 : 0);
}

Font& Font::forLetter(std::string_view family, bool bold, char32_t letter) {
    Font& first = wanted(family, bold);
    if (first.has(letter)) return first;
    for (bool weightCounts : {true, false})
        for (size_t i = 0; i < fileCount; ++i)
            if ((files[i].bold == bold || !weightCounts) && files[i].family != "Quicksand" && open(i)->has(letter))
                return *open(i);
    return first;
}

bool Font::has(char32_t letter) const { return face && FT_Get_Char_Index(face, letter) != 0; }

std::shared_ptr<const Mask> Font::glyph(std::uint32_t id, float pixels, int quarter, float outline) {
    static std::unordered_map<GlyphKey, std::shared_ptr<const Mask>, HashGlyph> known;
    GlyphKey key{this, id, static_cast<int>(pixels * 16), quarter, static_cast<int>(outline * 16)};
    auto found = known.find(key);
    if (found != known.end()) return found->second;
    if (known.size() > 6000) known.clear();
    return known[key] = render(face, id, pixels, nullptr, {quarter * 16, 0}, outline);
}

std::shared_ptr<const Mask> Font::glyph(std::uint32_t id, const Affine& to, float outline) {
    // Drawn at a size of 64, then turned and scaled as a whole; y goes up here and down in pixels.
    auto fixed = [](float value) { return static_cast<FT_Fixed>(value / 64 * 65536); };
    FT_Matrix turn{fixed(to.a), fixed(to.c), fixed(-to.b), fixed(-to.d)};
    return render(face, id, 64, &turn, {0, 0}, outline);
}
