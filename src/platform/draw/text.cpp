/*
 * Turns a text with tags into glyphs with places, ready to be painted. shape() does what doesn't
 * depend on the size: it takes out the tags, settles directions, picks fonts, measures glyphs for
 * a size of 1 and finds where lines may end. brokenInto() then makes lines for a size and width,
 * fittingSize() repeats that to find a size that fits, and TextLayout::make() puts the glyphs of
 * each line in the order they are seen. Positions in between are UTF-16 units of the text without
 * tags, and the tables of Shaped are indexed by them. The recent texts and the break iterators are
 * shared without a lock.
 */
#include "platform/draw/text.h"

#include <hb.h>
#include <unicode/brkiter.h>
#include <unicode/ubidi.h>
#include <unicode/unistr.h>
#include <unicode/uscript.h>

#include <list>
#include <optional>

#include "platform/data/number.h"

namespace {
constexpr float lineHigh = 1.3f;     // of the size
constexpr float digitHigh = 0.725f;  // a line is centred by the height of its digits

struct Tag {
    std::optional<Colour> colour;
    float size = 0;  // 0: that of the text
};

// A text without its tags, and what they say of each of its UTF-16 units.
struct Marked {
    icu::UnicodeString plain;
    std::vector<std::uint8_t> tagOf;  // index into tags; the first says nothing
    std::vector<Tag> tags{{}};
};

// Keeps a stack of open tags, each with what the outer ones say, so a colour within a size has
// both. A closing tag ends the last one opened, of whichever kind. What isn't a known tag stays in
// the text.
Marked withoutTags(std::string_view text) {
    Marked marked;
    std::vector<int> open{0};
    auto add = [&](std::string_view part) {
        marked.plain += icu::UnicodeString::fromUTF8({part.data(), static_cast<int>(part.size())});
        // The units just added belong to the innermost open tag.
        marked.tagOf.resize(marked.plain.length(), static_cast<std::uint8_t>(open.back()));
    };
    while (!text.empty()) {
        size_t start = text.find('<'), end = text.find('>', start);
        // Also reached when there is no "<" at all; the rest is then added as it is.
        if (end == text.npos) break;
        std::string_view tag = text.substr(start + 1, end - start - 1);
        Tag next = marked.tags[open.back()];
        bool known = true, closes = tag == "/color" || tag == "/size";
        const std::string_view value = tag.substr(tag.find('=') + 1);
        if (tag.starts_with("color=") && Colour::read(value))
            next.colour = Colour::read(value);
        else if (tag.starts_with("size=") && readFloat(value) > 0)
            next.size = readFloat(value);
        else
            known = closes;
        // Of an unknown tag only the "<" is taken, and the search goes on right behind it. So in
        // "a < b <size=20>c" the real tag is still found.
        add(text.substr(0, known ? start : start + 1));
        text.remove_prefix(known ? end + 1 : start + 1);
        if (closes && open.size() > 1)
            open.pop_back();
        else if (known && !closes && marked.tags.size() < 255) {
            // The index has to fit into the eight bits of tagOf, hence the limit above.
            marked.tags.push_back(next);
            open.push_back(static_cast<int>(marked.tags.size()) - 1);
        }
    }
    add(text);
    return marked;
}

// What shape() finds out, the same for any size or colour of the style, so that one can serve many
// layouts. Several holders share it, and it isn't changed once it is made.
struct Shaped {
    struct Glyph {
        Font* font;
        std::uint32_t id;
        float advance;  // for a size of 1
        Vec offset;
        int unit;  // the UTF-16 unit that it begins at
        int tag;
    };
    struct Run {
        int begin, end;  // in units
        bool rightToLeft;
        std::vector<Glyph> glyphs;  // from left to right
    };
    Marked text;
    std::vector<Run> runs;       // in reading order
    std::vector<int> breaks;     // units where a line may end
    std::vector<int> letterOf;   // of each unit
    std::vector<float> widthOf;  // of each unit, for a size of 1
    std::vector<bool> isSoft;    // each unit: a hyphen that is there only at the end of a line
    int letters = 0;
    // ICU keeps pointers to these levels and to the plain text, so both have to stay unchanged as
    // long as order is used.
    std::vector<UBiDiLevel> levels;  // of each unit, where sums stand in a text that reads from the right
    std::unique_ptr<UBiDi, void (*)(UBiDi*)> order{nullptr, ubidi_close};
};

// In a text that reads from the right, a sum is one piece that reads from the left: "2 ÷ 1", "(−15)", "4 / 20".
std::vector<UBiDiLevel> levelsWithSums(const icu::UnicodeString& text) {
    // Each set includes the one before. Those in ends may stand within a sum but aren't counted as
    // its last sign.
    const icu::UnicodeString blanks(u" \u00A0"), ends = blanks + u".,:/-–",
                                                 signs = ends + u"0123456789□+−×÷·=<>≤≥^%°√∛()[]{}²³";
    std::vector<UBiDiLevel> levels(text.length(), 1);
    // False beyond the end of the text, so the tests below may look ahead freely.
    auto isOne = [&](int i, const icu::UnicodeString& of) { return i < text.length() && of.indexOf(text[i]) >= 0; };
    // A stop or a blank with another blank behind it ends a sum, as in "3, 4"; the single blanks
    // of "2 + 3" don't.
    auto endsSum = [&](int i) { return isOne(i + 1, blanks) && (isOne(i, u".,:،") || isOne(i, blanks)); };
    auto leadsToWord = [&](int i) {  // "180° = straight"
        int next = i + 1;
        while (isOne(next, blanks)) ++next;
        return text[i] == u'=' && next < text.length() && u_isalpha(text[next]);
    };
    for (int begin = 0, end = 0; begin < text.length(); begin = std::max(begin + 1, end)) {
        while (isOne(begin, ends)) ++begin;
        int depth = 0;
        // Goes over signs and moves end along only outside brackets and behind a sign that may be
        // last. In "12 + 3." the stop stays out. In "(3 + 4" the bracket never closes, so nothing
        // is found from there, and the next round finds "3 + 4".
        for (int at = end = begin; isOne(at, signs) && (depth > 0 || !endsSum(at)); ++at) {
            depth += isOne(at, u"([{") - isOne(at, u")]}");
            if (depth < 0) break;
            if (depth == 0 && !isOne(at, ends) && !leadsToWord(at)) end = at + 1;
        }
        // An even level reads from the left, and the override makes signs and brackets obey it
        // too, instead of taking their direction from what is around them.
        std::fill(levels.begin() + begin, levels.begin() + end, 2 | UBIDI_LEVEL_OVERRIDE);
        // A list of sums goes on to the left.
        if (endsSum(end)) levels[end] = levels[end + 1] = 1 | UBIDI_LEVEL_OVERRIDE;
        // "14 r 7": marks keep its word in the sum.
        for (int at = end; end > begin && at < text.length() && (isOne(at, blanks) || !isOne(at, signs)); ++at) {
            if (text[at] != u'\u200E') continue;
            // Without the override, so that letters in this part keep their own direction. The
            // search for a mark stops at the next sign that isn't a blank.
            std::fill(levels.begin() + end, levels.begin() + at + 1, 2);
            end = at + 1;
        }
    }
    return levels;
}

// Where l stands for a length it gets a foot, or it would look like a 1.
bool isLoneL(const icu::UnicodeString& text, int at) {
    // An apostrophe counts as part of a word, so the l of "l'eau" is left alone while that of "3
    // l" gets its foot.
    auto isOfWord = [&](int i) {
        return i >= 0 && i < text.length() && (u_isalpha(text[i]) || text[i] == u'\'' || text[i] == u'’');
    };
    return text[at] == u'l' && !isOfWord(at - 1) && !isOfWord(at + 1);
}

void shapeRun(Shaped& shaped, int begin, int end, Font& font, bool rightToLeft, UScriptCode script,
              const std::string& language) {
    hb_buffer_t* buffer = hb_buffer_create();
    auto* units = reinterpret_cast<const std::uint16_t*>(shaped.text.plain.getBuffer());
    // HarfBuzz gets the whole text and the range to shape, so it sees the letters on both sides of
    // the run, which matters where letters join. The clusters it returns are then units of the
    // whole text as well.
    hb_buffer_add_utf16(buffer, units, shaped.text.plain.length(), static_cast<unsigned>(begin), end - begin);
    hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_set_script(buffer, hb_script_from_string(uscript_getShortName(script), 4));
    hb_buffer_set_language(buffer, hb_language_from_string(language.c_str(), -1));
    hb_buffer_guess_segment_properties(buffer);
    std::vector<hb_feature_t> feet;
    // The feature is switched on for this one unit, and the rest of the run keeps its usual forms.
    for (int i = begin; i < end; ++i)
        if (isLoneL(shaped.text.plain, i))
            feet.push_back({HB_TAG('c', 'v', '3', '9'), 1, static_cast<unsigned>(i), static_cast<unsigned>(i) + 1});
    hb_shape(font.shaper(), buffer, feet.data(), static_cast<unsigned>(feet.size()));
    unsigned count = 0;
    const auto* info = hb_buffer_get_glyph_infos(buffer, &count);
    const auto* place = hb_buffer_get_glyph_positions(buffer, &count);
    Shaped::Run run{begin, end, rightToLeft, {}};
    // Brings HarfBuzz's positions to a size of 1; the real size is multiplied in when lines are
    // broken and placed.
    constexpr float unit = 64 * 64;
    for (unsigned i = 0; i < count; ++i) {
        int at = static_cast<int>(info[i].cluster);
        float advance = static_cast<float>(place[i].x_advance) / unit;
        if (units[at] == ' ') advance = std::max(advance, 0.25f);  // Odia's own hardly parts two words
        run.glyphs.push_back(
            {&font,
             info[i].codepoint,
             advance,
             {static_cast<float>(place[i].x_offset) / unit, static_cast<float>(place[i].y_offset) / unit},
             at,
             shaped.text.tagOf[at]});
        // Glyphs of one cluster add up at its first unit, and the others keep 0. A ligature for
        // "fi" has its whole width at the f.
        shaped.widthOf[at] += advance;
    }
    hb_buffer_destroy(buffer);
    shaped.runs.push_back(std::move(run));
}

// Runs of one direction, font, script and tag. Marks and signs without a script of their own stay with what is before.
void shapeAll(Shaped& shaped, const TextStyle& style) {
    const icu::UnicodeString& text = shaped.text.plain;
    int length = text.length(), begin = 0;
    Font* font = nullptr;
    UScriptCode script = USCRIPT_COMMON;
    auto levelAt = [&](int unit) { return ubidi_getLevelAt(shaped.order.get(), unit); };
    for (int at = 0; at < length;) {
        UChar32 letter = text.char32At(at);
        UErrorCode error = U_ZERO_ERROR;
        UScriptCode own = uscript_getScript(letter, &error);
        // Combining marks and the two joiners must have the font of the letter before them, or
        // they couldn't be shaped together with it.
        bool joins = own == USCRIPT_INHERITED || letter == 0x200D || letter == 0x200C;
        Font* wanted = joins && font
                           ? font
                           : &Font::forLetter(style.family, style.language, style.bold, static_cast<char32_t>(letter));
        // A blank or a sign that the script's own font has needn't end its run.
        if (!joins && own == USCRIPT_COMMON && font && script != USCRIPT_COMMON &&
            font->has(static_cast<char32_t>(letter)) && letter <= ' ')
            wanted = font;
        bool otherScript =
            own != USCRIPT_COMMON && own != USCRIPT_INHERITED && script != USCRIPT_COMMON && own != script;
        if (at > begin && (wanted != font || otherScript || levelAt(at) != levelAt(begin) ||
                           shaped.text.tagOf[at] != shaped.text.tagOf[begin])) {
            // Odd levels read from the right.
            shapeRun(shaped, begin, at, *font, levelAt(begin) % 2, script, style.language);
            begin = at;
            script = USCRIPT_COMMON;
        }
        font = wanted;
        if (own != USCRIPT_COMMON && own != USCRIPT_INHERITED) script = own;
        // One or two units: letters beyond U+FFFF take a surrogate pair.
        at += U16_LENGTH(letter);
    }
    // The last run has nothing behind it to end it. An empty text has no runs, and its font is
    // still null.
    if (begin < length) shapeRun(shaped, begin, length, *font, levelAt(begin) % 2, script, style.language);
}

// Gives one of three iterators that are made at the first call and used by all. Each use has to
// set its own text first, and one must be done with before the same one is asked for again.
icu::BreakIterator& breaker(bool lines, bool byPhrase = false) {
    static auto make = [](bool lines, const char* language) {
        UErrorCode error = U_ZERO_ERROR;
        icu::Locale locale = icu::Locale::createFromName(language);
        return std::unique_ptr<icu::BreakIterator>(lines ? icu::BreakIterator::createLineInstance(locale, error)
                                                         : icu::BreakIterator::createCharacterInstance(locale, error));
    };
    static auto forLines = make(true, ""), forPhrases = make(true, "ja@lw=phrase"), forLetters = make(false, "");
    return lines ? byPhrase ? *forPhrases : *forLines : *forLetters;
}

// Below U+0300 there are no combining marks, no surrogates and no letters that read from the
// right, so the slower search for letters can be left out.
bool isPlain(const icu::UnicodeString& text) {  // letters and digits of one unit each, read from the left
    for (int i = 0; i < text.length(); ++i)
        if (text[i] >= 0x300) return false;
    return true;
}

// Gives a text from the recent ones or shapes it anew. The key holds what the result depends on;
// the size, the colour and the alignment are missing on purpose, so that fitting a size doesn't
// shape again. If shaping comes to use another part of the style, that has to go into the key.
std::shared_ptr<const Shaped> shape(std::string_view text, const TextStyle& style) {
    struct Known {
        std::string key;
        std::shared_ptr<const Shaped> shaped;
    };
    static std::list<Known> recent;  // labels ask for their size more often than they change
    std::string key = style.language + ' ' + style.family + (style.bold ? "b" : " ") + (style.rightToLeft ? "r" : " ") +
                      (style.wraps ? "w" : " ") + std::string(text);
    for (auto each = recent.begin(); each != recent.end(); ++each)
        if (each->key == key) {
            // Moved to the front, so that the one dropped at the limit of 300 is the one unused
            // for longest.
            recent.splice(recent.begin(), recent, each);
            return recent.front().shaped;
        }

    auto shaped = std::make_shared<Shaped>();
    shaped->text = withoutTags(text);
    icu::UnicodeString& plain = shaped->text.plain;
    int length = plain.length();
    // One more than there are units, since a line may end at the length of the text and is looked
    // up there.
    shaped->isSoft.resize(length + 1);
    for (int at = 0; (at = plain.indexOf(u'\u00AD', at)) >= 0;) {
        shaped->isSoft[at] = true;
        // It has to become a visible hyphen before shaping, to get a glyph and a width. One unit
        // replaces one, so tagOf still fits.
        plain.setCharAt(at, u'-');
    }
    UErrorCode error = U_ZERO_ERROR;
    // From here on the plain text must not change, since order refers to it.
    shaped->order.reset(ubidi_openSized(length, 0, &error));
    if (style.rightToLeft) shaped->levels = levelsWithSums(plain);
    ubidi_setPara(shaped->order.get(), plain.getBuffer(), length, style.rightToLeft ? 1 : 0,
                  style.rightToLeft && length ? shaped->levels.data() : nullptr, &error);
    shaped->widthOf.resize(length + 1);
    shapeAll(*shaped, style);

    shaped->letterOf.resize(length + 1);
    if (isPlain(plain)) {
        for (int i = 0; i <= length; ++i) shaped->letterOf[i] = i;
        shaped->letters = length;
    } else {
        // A letter here is what a reader takes for one: a base with its marks, or a surrogate
        // pair, shares one number.
        auto& letters = breaker(false);
        letters.setText(plain);
        for (int from = letters.first(), to = letters.next(); to != icu::BreakIterator::DONE;
             from = to, to = letters.next()) {
            for (int i = from; i < to; ++i) shaped->letterOf[i] = shaped->letters;
            ++shaped->letters;
        }
        // Stands for the place behind the last letter.
        shaped->letterOf[length] = shaped->letters;
    }
    // A single plain word can't be broken, so the search for places is spared and its end is the
    // only one.
    const bool hasPlaces = plain.indexOf(u' ') >= 0 || plain.indexOf(u'-') >= 0 || !isPlain(plain);
    if (plain.indexOf(u'\n') >= 0 || (style.wraps && hasPlaces)) {
        auto& lines = breaker(true, style.language == "ja");
        lines.setText(plain);
        // Korean and Japanese words stay whole, and a number stays with what is counted: "5只".
        auto isIn = [&](int i, char16_t first, char16_t last) { return plain[i] >= first && plain[i] <= last; };
        // One or two letters stay with their hyphen: "a-t-il".
        auto areLetters = [&](int i) {
            // Outside the text ICU gives U+FFFF, which is no letter, so indices before the start
            // or past the end simply fail.
            return u_isUAlphabetic(plain[i]) && u_isUAlphabetic(plain[i + 1]) && u_isUAlphabetic(plain[i + 2]);
        };
        // Says whether a place offered by ICU is refused: between two Hangul syllables or two
        // Hiragana, right behind a digit, or behind a hyphen without three letters on both sides.
        // "well-known" may break, "a-t-il" may not. Soft hyphens are exempt, being there for that
        // purpose.
        auto isInside = [&](int at) {
            return (isIn(at - 1, 0xAC00, 0xD7A3) && isIn(at, 0xAC00, 0xD7A3)) ||
                   (isIn(at - 1, 0x3041, 0x309F) && isIn(at, 0x3041, 0x309F)) || isIn(at - 1, '0', '9') ||
                   (plain[at - 1] == '-' && !shaped->isSoft[at - 1] && !(areLetters(at - 4) && areLetters(at)));
        };
        for (int at = lines.first(); at != icu::BreakIterator::DONE; at = lines.next())
            if (at > 0 && (at == length || !isInside(at))) shaped->breaks.push_back(at);
    } else if (length > 0) {
        shaped->breaks.push_back(length);
    }
    if (recent.size() >= 300) recent.pop_back();
    recent.push_front({std::move(key), shaped});
    return shaped;
}

// A tag's size shrinks along with the text: 40 in a style of 20 that was fitted to 15 comes out as
// 30.
float sizeOf(const Shaped& shaped, int unit, const TextStyle& style, float size) {
    float own = shaped.text.tags[shaped.text.tagOf[unit]].size;
    return own > 0 ? own * size / style.size : size;
}

// The end includes blanks and the line feed that close the line, so each line begins where the one
// before it ends.
struct Line {
    int begin, end;
    float width;  // without the blanks at its end
};

// Fills each line with as many pieces as fit. It needs one pass over the breaks, and gives at
// least one line, even for an empty text.
std::vector<Line> brokenInto(const Shaped& shaped, const TextStyle& style, float size, float room) {
    const icu::UnicodeString& text = shaped.text.plain;
    std::vector<Line> lines;
    int begin = 0, last = 0;
    float width = 0, lastWidth = 0;                      // up to the last place where the line may end
    // Adds to full everything but soft hyphens, and returns the width up to the last thing seen. A
    // soft hyphen counts only while nothing follows it, since it shows only at the end of a line.
    auto measure = [&](int from, int to, float& full) {  // the width of what can be seen of it
        float seen = full;
        for (int i = from; i < to; ++i) {
            if (text[i] == u'\n') continue;
            const float own = shaped.widthOf[i] * sizeOf(shaped, i, style, size);
            if (shaped.isSoft[i]) {
                seen = full + own;
                continue;
            }
            full += own;
            if (!u_isUWhiteSpace(text[i])) seen = full;
        }
        return seen;
    };
    for (int at : shaped.breaks) {
        float full = width, seen = measure(last, at, full);
        // A piece that is wider than the room stays whole on a line of its own; last > begin
        // prevents an empty line before it. The hundredth is for rounding errors.
        if (style.wraps && seen > room + 0.01f && last > begin) {
            lines.push_back({begin, last, lastWidth});
            begin = last;
            full = 0;
            // Measured again without what stood before it. With a room of 10 and two words of 6,
            // the first line has a width of 6 and the second starts anew with 6.
            seen = measure(last, at, full);
        }
        width = full;
        lastWidth = seen;
        last = at;
        if (text[at - 1] == u'\n') {
            lines.push_back({begin, at, lastWidth});
            begin = last;
            width = lastWidth = 0;
        }
    }
    // Text that ends in a line feed has one more, empty line after it.
    if (last > begin || lines.empty() || (text.length() > 0 && text[text.length() - 1] == u'\n'))
        lines.push_back({begin, last, lastWidth});
    return lines;
}

Vec extent(const std::vector<Line>& lines, const TextStyle& style, float size) {
    float width = 0;
    for (const Line& line : lines) width = std::max(width, line.width);
    // The first line has its full height and the spacing applies to those after it: 3 lines of
    // size 20 with a spacing of 0.9 are 26 * 2.8 = 72.8 high.
    return {width, size * lineHigh * (1 + static_cast<float>(lines.size() - 1) * style.lineSpacing)};
}

// The largest that fits, to half a unit.
float fittingSize(const Shaped& shaped, const TextStyle& style, Vec room) {
    auto fits = [&](float size) {
        Vec needed = extent(brokenInto(shaped, style, size, room.x), style, size);
        // A single line passes however low the room is; only its width can make it smaller.
        return needed.x <= room.x + 0.5f && needed.y <= std::max(room.y, size * lineHigh) + 0.5f;
    };
    float low = style.leastSize, high = style.size;
    // Without a least size below the style's own the text isn't shrunk at all.
    if (low <= 0 || low >= high || fits(high)) return high;
    // Halves the range: from 10 to 30 it takes six rounds. The low end is a size that fits, or the
    // least size, which is used even when it doesn't.
    while (high - low > 0.5f) {
        float size = (low + high) / 2;
        (fits(size) ? low : high) = size;
    }
    return low;
}
}  // namespace

Vec sizeOfText(std::string_view text, const TextStyle& style, float width) {
    return extent(brokenInto(*shape(text, style), style, style.size, width), style, style.size);
}

std::shared_ptr<const TextLayout> TextLayout::make(std::string_view text, const TextStyle& style, Vec room) {
    auto layout = std::make_shared<TextLayout>();
    auto shaped = shape(text, style);
    const float size = fittingSize(*shaped, style, room);
    const auto lines = brokenInto(*shaped, style, size, room.x);

    layout->wanted = style;
    layout->size = size;
    layout->lines = static_cast<int>(lines.size());
    layout->letters = shaped->letters;
    // One more than there are letters, for the place behind the last.
    layout->places.resize(shaped->letters + 1);
    Vec part = alignPart(style.align), needed = extent(lines, style, size);
    float step = size * lineHigh * style.lineSpacing;
    // The first line's baseline: the digits stand in the middle of the line's height.
    float baseline = needed.y + (room.y - needed.y) * part.y - size * (lineHigh + digitHigh) / 2;
    for (const Line& line : lines) {
        float x = (room.x - line.width) * part.x;
        layout->ink =
            united(layout->ink, {{x, baseline - size * .28f}, {x + std::max(line.width, .01f), baseline + size}});
        UErrorCode error = U_ZERO_ERROR;
        std::unique_ptr<UBiDi, void (*)(UBiDi*)> order(ubidi_open(), ubidi_close);
        // Blanks at the end are left out, or in a text that reads from the right they would stand
        // at the left and push the line aside.
        int end = line.end;
        while (end > line.begin && u_isUWhiteSpace(shaped->text.plain[end - 1])) --end;
        if (end > line.begin) ubidi_setLine(shaped->order.get(), line.begin, end, order.get(), &error);
        int pieces = end > line.begin ? ubidi_countRuns(order.get(), &error) : 0;
        for (int piece = 0; piece < pieces; ++piece) {  // from left to right
            int start = 0, length = 0;
            bool backwards = ubidi_getVisualRun(order.get(), piece, &start, &length) == UBIDI_RTL;
            // ICU counts from the start of the line, the glyphs from the start of the text.
            start += line.begin;
            std::vector<const Shaped::Run*> runs;
            for (const auto& run : shaped->runs)
                if (run.begin < start + length && run.end > start) runs.push_back(&run);
            // Runs are stored in reading order, so a piece that reads from the right needs them
            // turned round. The glyphs within a run already go from left to right.
            if (backwards) std::reverse(runs.begin(), runs.end());
            for (const auto* run : runs)
                for (const auto& glyph : run->glyphs) {
                    // A run may go on over several lines and pieces, so only the glyphs of this
                    // one are taken.
                    if (glyph.unit < start || glyph.unit >= start + length) continue;
                    if (shaped->isSoft[glyph.unit] && glyph.unit != line.end - 1) continue;
                    float own = sizeOf(*shaped, glyph.unit, style, size);
                    const Tag& tag = shaped->text.tags[glyph.tag];
                    int letter = shaped->letterOf[glyph.unit];
                    layout->all.push_back({glyph.font, glyph.id, own, Vec{x, baseline} + glyph.offset * own,
                                           tag.colour.has_value(), tag.colour.value_or(Colour{}), letter});
                    Rect place{{x, baseline - own * .28f}, {x + glyph.advance * own, baseline + own}};
                    // A letter with marks has several glyphs, and its place covers them all.
                    layout->places[letter] = united(layout->places[letter], place);
                    layout->ink = united(layout->ink, place);  // a tag can make it taller than its line
                    x += glyph.advance * own;
                }
        }
        // A place without width at the end of the line; for the last line it is the one behind the
        // last letter.
        layout->places[shaped->letterOf[line.end]] = {{x, baseline - size * .28f}, {x, baseline + size}};
        baseline -= step;
    }
    return layout;
}

// Numbers below 0 give the first place, and those beyond the end give the one behind the last
// letter.
Rect TextLayout::letter(int number) const { return places[std::clamp(number, 0, letters)]; }

// Tags aren't counted, since shape() takes them out.
int letterCount(std::string_view text) { return shape(text, {})->letters; }

// The first letter with a direction decides. Digits, signs and bytes that aren't valid UTF-8 are
// passed over, and without such a letter the answer is false.
bool beginsOnRight(std::string_view text) {
    const int end = static_cast<int>(text.size());
    for (int at = 0, letter = 0; at < end;) {
        // Skips whatever stands between "<" and ">", whether it is a known tag or not; a "<" that
        // is never closed is read as a sign.
        if (const size_t tag = text[at] == '<' ? text.find('>', at) : text.npos; tag != text.npos) {
            at = static_cast<int>(tag) + 1;
            continue;
        }
        U8_NEXT(text.data(), at, end, letter);
        const UCharDirection direction = letter > 0 ? u_charDirection(letter) : U_OTHER_NEUTRAL;
        if (direction == U_LEFT_TO_RIGHT) return false;
        if (direction == U_RIGHT_TO_LEFT || direction == U_RIGHT_TO_LEFT_ARABIC) return true;
    }
    return false;
}

// Counts letters as a reader does, so a base isn't parted from its marks. Tags aren't taken out
// here and count like other text. A count of 0 or less gives an empty string, one too large the
// whole text.
std::string firstLetters(std::string_view text, int count) {
    icu::UnicodeString all = icu::UnicodeString::fromUTF8({text.data(), static_cast<int>(text.size())});
    auto& letters = breaker(false);
    letters.setText(all);
    int end = letters.first();
    while (count-- > 0 && end != icu::BreakIterator::DONE && end < all.length()) end = letters.next();
    std::string result;
    all.tempSubString(0, std::max(0, end)).toUTF8String(result);
    return result;
}
