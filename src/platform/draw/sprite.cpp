/*
 * Finds sprites by name, draws or stretches them to a size in pixels and keeps the results in a
 * cache with a common limit. Each name has one SpriteSource, which holds the SVG text or the plain
 * pixels and its own list of finished pictures. stretched() asks that list first, then makes the
 * picture with fitted() or with stretches() and stretch(), and hands it to keep(), which may drop
 * old ones of any named sprite. Backgrounds take the way through covering(), and drawSoon() can
 * make one beforehand with std::async. The cache and its counters have no lock, so that task only
 * reads the source, and covering() puts its result into the cache.
 */
#include "platform/draw/sprite.h"

#include <algorithm>
#include <cmath>
#include <list>
#include <map>
#include <pugixml.hpp>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/data/number.h"
#include "platform/draw/rows.h"
#include "platform/log.h"
#include "platform/thread.h"

// Must match the lists of finished pictures: keep() adds, makeRoom() and ~SpriteSource() subtract.
// The originals and the whole drawings aren't counted.
static size_t keptPixels = 0;  // in all caches together
static size_t mostPixels = 5'000'000;
// Serves as a clock: it goes up by one whenever a picture is made or found again.
static long long uses = 0;

struct SpriteSource {
    std::string name, svg;                    // svg is empty for plain pixels
    std::shared_ptr<const Picture> original;  // plain pixels
    Vec size;
    Borders borders;

    // A finished picture with what it was asked for. The scale is the one after inSteps(), or 0
    // for a background.
    struct Drawn {
        int width, height;
        float scale;
        Borders borders;
        bool covers;  // see covering()
        std::shared_ptr<const Picture> picture;
        long long used = 0;  // when: the larger, the later

        void use() {
            constexpr long long games = 1'000'000;  // uses: a drawing takes longer to make again than a card
            // A picture without borders counts as used a million uses later than it was: used at
            // 500 it ranks as 1,000,500, so pictures with borders used until then are dropped
            // before it.
            used = ++uses + (borders.any() ? 0 : games);
        }
    };
    std::list<Drawn> stretched;                              // the last used first
    // There is room for one: a drawing at another scale takes its place.
    std::pair<float, std::shared_ptr<const Picture>> whole;  // by its scale
    int widthSoon = 0, heightSoon = 0;                       // of a background
    // Members are destroyed from the last to the first, so this one goes while svg and size are
    // still there.
    std::future<std::shared_ptr<const Picture>> soon;        // the last member: whoever draws it still reads the others

    // Gives the first picture that passes the test, or null. A hit counts as a use and moves to
    // the front, because makeRoom() looks only at the back of each list.
    template <class IsIt>
    std::shared_ptr<const Picture> known(IsIt isIt) {
        auto each = std::ranges::find_if(stretched, isIt);
        if (each == stretched.end()) return nullptr;
        each->use();
        stretched.splice(stretched.begin(), stretched, each);
        return stretched.front().picture;
    }
    std::shared_ptr<const Picture> keep(Drawn drawn);

    // Matters for sprites from Sprite::of(), whose source goes with its last handle: without this
    // their pixels would be counted for ever.
    ~SpriteSource() {
        for (const Drawn& each : stretched) keptPixels -= each.picture->pixels.size();
    }
};

namespace {
constexpr float mostDrawn = 2'000'000;  // of one picture; what is larger is stretched, since drawing takes long

// Entries stay for the whole run, also the null ones of names that weren't found. std::less<> lets
// a string_view be looked up without making a string.
auto& sources() {
    static std::map<std::string, std::shared_ptr<SpriteSource>, std::less<>> all;
    return all;
}

size_t count(const Picture& picture) { return picture.pixels.size(); }

// Drops what wasn't used for the longest time.
void makeRoom() {
    // Compares the back of each list and drops the one with the smallest count, until the sum is
    // within the limit. A dropped picture lives on with whoever still holds it.
    while (keptPixels > mostPixels) {
        SpriteSource* oldest = nullptr;
        for (const auto& [name, source] : sources())
            if (source && !source->stretched.empty() &&
                (!oldest || source->stretched.back().used < oldest->stretched.back().used))
                oldest = source.get();
        // Pictures of sprites from Sprite::of() are in the sum but not in this map, so there may
        // be nothing left to drop while the sum is still too large.
        if (!oldest) return;
        keptPixels -= count(*oldest->stretched.back().picture);
        oldest->stretched.pop_back();
    }
}

// Read once, at the first call. Without a readable file no sprite has borders, and an attribute
// that is left out counts as 0.
const std::map<std::string, Borders>& knownBorders() {
    static const auto all = [] {
        std::map<std::string, Borders> borders;
        pugi::xml_document document;
        auto text = readFile(asset("sprites/borders.xml"));
        if (!text || !document.load_string(text->c_str())) return borders;
        for (auto sprite : document.child("borders").children())
            borders[sprite.attribute("name").value()] = {
                sprite.attribute("left").as_float(), sprite.attribute("top").as_float(),
                sprite.attribute("right").as_float(), sprite.attribute("bottom").as_float()};
        return borders;
    }();
    return all;
}

// Takes only the width and height: "0 0 120 80" gives 120 and 80. Anything but four parts with
// blanks between them gives a size of 0, which load() turns down.
Vec viewBox(const std::string& svg) {
    pugi::xml_document document;
    if (!document.load_string(svg.c_str())) return {};
    auto parts = split(document.document_element().attribute("viewBox").value(), " ");
    if (parts.size() != 4) return {};
    return {readFloat(parts[2]), readFloat(parts[3])};
}

// An SVG goes before a PNG of the same name. If the SVG is there but has no usable size the result
// is null, and the PNG isn't tried.
std::shared_ptr<SpriteSource> load(std::string_view name) {
    auto source = std::make_shared<SpriteSource>();
    source->name = name;
    if (auto borders = knownBorders().find(source->name); borders != knownBorders().end())
        source->borders = borders->second;
    Path file = asset("sprites/" + source->name);
    if (auto svg = readFile(file.string() + ".svg")) {
        source->svg = std::move(*svg);
        source->size = viewBox(source->svg);
        if (source->size.x > 0 && source->size.y > 0) return source;
    } else if (auto png = readFile(file.string() + ".png")) {
        source->original = Picture::read(*png);
        if (source->original) {
            source->size = {static_cast<float>(source->original->width), static_cast<float>(source->original->height)};
            return source;
        }
    }
    return nullptr;
}

std::shared_ptr<SpriteSource> sourceNamed(std::string_view name) {
    auto known = sources().find(name);
    // Null is stored too, so the files of a missing sprite are looked for once and not at each
    // call.
    if (known == sources().end()) known = sources().emplace(std::string(name), load(name)).first;
    return known->second;
}

std::shared_ptr<Picture> rasterised(const SpriteSource& source, float scale) {
    // The hundredth keeps a rounding error from adding a pixel: 100.005 becomes 100, while 100.4
    // becomes 101. Even the thinnest side gets one pixel.
    auto pixels = [&](float units) { return std::max(1, static_cast<int>(std::ceil(units * scale - 0.01f))); };
    return Picture::readSvg(source.svg, pixels(source.size.x), pixels(source.size.y));
}

// One stretch of a side: from pixels of the source to pixels of the result.
struct Stretch {
    float from, fromSize;
    int to, toSize;
};

// Cuts a side into corner, middle and corner; the corners keep their size and the middle takes the
// rest. A length of 100 at scale 2 with corners of 20, brought to 300 pixels, gives 0 to 40 as it
// is, 120 pixels from 40 on stretched to 220, and the last 40 from 160 on put at 260.
std::vector<Stretch> stretches(float length, float scale, float first, float last, int pixels) {
    float all = length * scale, begin = std::floor(first * scale), end = std::floor(last * scale);
    if (begin + end > static_cast<float>(pixels)) {  // no room for both corners as they are
        // Both corners shrink alike and the middle is left out: 40 and 40 in 60 pixels become 30
        // and 30. The second takes what remains, so that no pixel is left without a source.
        float shrink = static_cast<float>(pixels) / (begin + end);
        int middle = static_cast<int>(std::round(begin * shrink));
        return {{0, begin, 0, middle}, {all - end, end, middle, pixels - middle}};
    }
    int a = static_cast<int>(begin), b = static_cast<int>(end);
    return {{0, begin, 0, a}, {begin, all - begin - end, a, pixels - a - b}, {all - end, end, pixels - b, b}};
}

// Where each pixel of a side comes from: two neighbours and how much of the second.
struct Source {
    // The part is in 256ths, from 0 to 255; with 0 the second isn't needed.
    int first, second;
    std::uint32_t part;
    bool operator==(const Source&) const = default;
};
std::vector<Source> sourcesOf(const std::vector<Stretch>& stretches, int pixels, int available) {
    std::vector<Source> all(pixels);
    for (const Stretch& s : stretches)
        for (int i = 0; i < s.toSize; ++i) {
            // Goes from the middle of a result pixel to the source. When 4 pixels become 8, the
            // second one lies at 1.5 * 4 / 8 - 0.5 = 0.25, which makes a part of 64.
            float at = s.from + (static_cast<float>(i) + .5f) * s.fromSize / static_cast<float>(s.toSize) - .5f;
            // Keeps to the pixels of this stretch, so that the middle doesn't start from a
            // corner's pixels. The inner max is for stretches shorter than a pixel, where the
            // upper bound would fall below the lower.
            at = std::clamp(at, s.from, std::max(s.from, s.from + s.fromSize - 1));
            int first = std::clamp(static_cast<int>(at), 0, available - 1);
            all[s.to + i] = {first, std::min(first + 1, available - 1),
                             static_cast<std::uint32_t>((at - std::floor(at)) * 256)};
        }
    return all;
}

// Where each row of the result comes from. Rows that look alike come from the same ones.
std::vector<Source> rowsOf(const Picture& from, const std::vector<Stretch>& down, int height) {
    // If rows 5 to 40 are alike, each of them gets 5 here. Only neighbours are compared.
    std::vector<int> first(from.height);  // of those that are alike
    for (int y = 1; y < from.height; ++y)
        first[y] = std::equal(from.row(y), from.row(y) + from.width, from.row(y - 1)) ? first[y - 1] : y;
    std::vector<Source> rows = sourcesOf(down, height, from.height);
    for (Source& row : rows) {
        row.first = first[row.first];
        row.second = first[row.second];
        // A mix of two rows that are alike is just that row. Written the same way each time, such
        // rows compare equal, and stretch() makes them once.
        if (row.part == 0 || row.first == row.second) row = {row.first, row.first, 0};
    }
    return rows;
}

// Each row of the source is stretched across once, then two of them are mixed for each row of the result.
std::shared_ptr<const Picture> stretch(const Picture& from, const std::vector<Stretch>& across,
                                       const std::vector<Stretch>& down, int width, int height) {
    // A source row already stretched across, with its number; -1 means none yet.
    struct Row {
        int source = -1;
        std::vector<std::uint32_t> pixels;
    };
    const std::vector<Source> columns = sourcesOf(across, width, from.width), all = rowsOf(from, down, height);
    std::vector<Source> rows;  // of those that are alike only one
    // For each row of the result, its index in rows. The many like rows in the middle of a button
    // thus share one row of pixels.
    std::vector<int> kept;
    for (const Source& row : all) {
        if (rows.empty() || rows.back() != row) rows.push_back(row);
        kept.push_back(static_cast<int>(rows.size()) - 1);
    }
    auto picture = std::make_shared<Picture>(width, std::move(kept));
    auto fill = [&](Row& row, int source) {
        if (row.source == source) return;
        row.source = source;
        row.pixels.resize(width);
        const std::uint32_t* pixels = from.row(source);
        for (int x = 0; x < width; ++x) {
            const Source& c = columns[x];
            row.pixels[x] = c.part ? mixed(pixels[c.first], pixels[c.second], c.part) : pixels[c.first];
        }
    };
    constexpr int effort = 4;  // of a pixel, beside one that is only painted
    const int count = static_cast<int>(rows.size());
    inBands(0, count, effort * width * count, [&](int top, int bottom) {
        // Each band has rows of its own, so bands share nothing that they write to but the
        // picture, where each fills its own part.
        Row upper, lower;
        for (int i = top; i < bottom; ++i) {
            const Source& row = rows[i];
            // Going down, the lower row often becomes the upper one: after 3 and 4 come 4 and 5,
            // and only 5 has to be stretched. fill() does nothing for a row that is already there.
            if (lower.source == row.first) std::swap(upper, lower);
            fill(upper, row.first);
            std::uint32_t* to = picture->pixels.data() + static_cast<size_t>(i) * width;
            if (row.part == 0) {
                std::copy_n(upper.pixels.data(), width, to);
                continue;
            }
            fill(lower, row.second);
            for (int x = 0; x < width; ++x) to[x] = mixed(upper.pixels[x], lower.pixels[x], row.part);
        }
    });
    return picture;
}

// Drawn for the longer side, so that nothing is blown up but what is very large.
float scaleFor(const SpriteSource& source, int width, int height) {
    // The larger of the two ratios, so neither side has to be blown up. The limit below holds the
    // area to mostDrawn: a sprite of 1000 by 500 units gets a scale of 2 at most.
    float fit = std::max(static_cast<float>(width) / source.size.x, static_cast<float>(height) / source.size.y);
    return std::min(fit, std::sqrt(mostDrawn / (source.size.x * source.size.y)));
}

std::shared_ptr<const Picture> fitted(const SpriteSource& source, int width, int height) {
    const float fit = scaleFor(source, width, height);
    std::shared_ptr<const Picture> picture = rasterised(source, fit);
    if (picture->width == width && picture->height == height) return picture;
    // The exact size, with its fractions of a pixel, and not the rounded one of the picture.
    Vec whole = source.size * fit;
    return stretch(*picture, {{0, whole.x, 0, width}}, {{0, whole.y, 0, height}}, width, height);
}

std::shared_ptr<const Picture> cutToFit(const SpriteSource& source, int width, int height) {
    const float fit = scaleFor(source, width, height) / 2;  // it may be soft: that takes a quarter of the time
    const Vec whole = source.size * fit, box{static_cast<float>(width), static_cast<float>(height)};
    // The largest piece with the shape of the box. From 400 by 300 for a box of 800 by 400 that is
    // 400 by 200; it is centred across, and down the first 100 rows are cut away.
    const Vec seen = box * std::min(whole.x / box.x, whole.y / box.y);
    return stretch(*rasterised(source, fit), {{(whole.x - seen.x) / 2, seen.x, 0, width}},
                   {{whole.y - seen.y, seen.y, 0, height}}, width, height);
}
}  // namespace

std::shared_ptr<const Picture> SpriteSource::keep(Drawn drawn) {
    keptPixels += count(*drawn.picture);
    drawn.use();
    stretched.push_front(std::move(drawn));
    // Taken before makeRoom(), which may drop even the picture that was just added.
    std::shared_ptr<const Picture> picture = stretched.front().picture;
    makeRoom();
    return picture;
}

// Sets the new limit only; pictures beyond it are dropped at the next keep(). A screen of 2000 by
// 1200 allows 14.4 million pixels.
void Sprite::makeRoomFor(Vec screen) {
    constexpr float screens = 6;  // with 4 a game is drawn anew when its child comes back to it
    mostPixels = static_cast<size_t>(screens * screen.x * screen.y);
#ifdef __GLIBC__
    // Pictures as large as the screen come and go. Each new one takes 3 ms longer on a large tablet when its memory was
    // given back to the system, so a few are kept. By itself this begins only after the first page has turned.
    int bytes = static_cast<int>(4 * screen.x * screen.y);
    // glibc gives blocks from this threshold on their own mapping, which goes back to the system
    // when they are freed. A picture of four bytes a pixel has to stay below it. The second value
    // lets about two such pictures lie free at the end of the heap.
    mallopt(M_MMAP_THRESHOLD, bytes + 4096);
    mallopt(M_TRIM_THRESHOLD, 2 * bytes);
#endif
}

void Sprite::giveMemoryBack() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

Sprite Sprite::named(std::string_view name) {
    Sprite sprite;
    sprite.source = sourceNamed(name);
    // The fault is logged at each call, though the files are looked for only once.
    if (!sprite) logFault("no sprite " + std::string(name));
    return sprite;
}

bool Sprite::exists(std::string_view name) { return sourceNamed(name) != nullptr; }

// The new source has no name or borders and isn't put into sources(), so two sprites of the same
// picture are not equal, and their stretched pictures aren't shared.
Sprite Sprite::of(std::shared_ptr<const Picture> picture, float pixelsPerUnit) {
    Sprite sprite;
    sprite.source = std::make_shared<SpriteSource>();
    // Has to come before the picture is moved away.
    sprite.source->size = Vec{static_cast<float>(picture->width), static_cast<float>(picture->height)} / pixelsPerUnit;
    sprite.source->original = std::move(picture);
    return sprite;
}

Vec Sprite::size() const { return source ? source->size : Vec{}; }
const Borders& Sprite::borders() const {
    static const Borders none;
    return source ? source->borders : none;
}
// The view points into the source and holds as long as a handle keeps that.
std::string_view Sprite::name() const { return source ? std::string_view(source->name) : ""; }

void Sprite::drawSoon(int width, int height) const {
    if (!source || source->svg.empty()) return;
    source->widthSoon = width;
    source->heightSoon = height;
    // The task gets the source by reference, not a copy. It may read svg and size, which nothing
    // changes after load(), but it must not touch the cache.
    source->soon = std::async(besideTheGame, cutToFit, std::cref(*source), width, height);
}

// Like the other methods for the painter, this needs a sprite that isn't empty. Plain pixels come
// in their own size whatever the scale is.
std::shared_ptr<const Picture> Sprite::drawn(float scale) const {
    if (source->svg.empty()) return source->original;
    auto& [known, picture] = source->whole;
    if (!picture || known != scale) {
        picture = rasterised(*source, scale);
        known = scale;
    }
    return picture;
}

// A card that grows is drawn in steps, so that it looks the same whenever it is drawn.
static float inSteps(float scale) { return std::max(1.f, std::round(scale * 1000)) / 1000; }

std::shared_ptr<const Picture> Sprite::known(int width, int height, float scale, const Borders& borders) const {
    return source->known([&](const SpriteSource::Drawn& each) {
        // A picture cut to cover is kept out, since it doesn't show the whole sprite. Without
        // borders the scale doesn't matter: the size says it all.
        return each.width == width && each.height == height && each.borders == borders && !each.covers &&
               (!borders.any() || each.scale == inSteps(scale));  // corners are as large as the scale says
    });
}

std::shared_ptr<const Picture> Sprite::alike(int width, int height, float scale, const Borders& borders) const {
    return source->known([&](const SpriteSource::Drawn& each) {
        auto isAsLong = [&](int known, int wanted) {  // but for a pixel on each side
            // Compares lengths in units, multiplied out to avoid dividing. 200 pixels at scale 2
            // and 151 at 1.5 differ by 2, within the 3.5 allowed, so they are the same box.
            return std::abs(static_cast<float>(known) * scale - static_cast<float>(wanted) * each.scale) <=
                   scale + each.scale;
        };
        // Two thirds of the size will do: a picture 200 pixels wide serves up to 300.
        const bool isSharp = 3 * each.width >= 2 * width && 3 * each.height >= 2 * height;  // enough, while it moves
        const bool hasShape =
            !borders.any() || (each.borders == borders && isAsLong(each.width, width) && isAsLong(each.height, height));
        return isSharp && hasShape;
    });
}

std::shared_ptr<const Picture> Sprite::stretched(int width, int height, float scale, const Borders& borders) const {
    if (auto picture = known(width, height, scale, borders)) return picture;
    if (auto plain = source->original; plain && plain->width == width && plain->height == height) return plain;
    scale = inSteps(scale);
    // Kept from before the scale is fitted below, because known() compares with the scale asked
    // for and not the one drawn with.
    const float wanted = scale;
    std::shared_ptr<const Picture> picture;
    bool isSvg = !source->svg.empty();
    if (!borders.any() && isSvg) {
        picture = fitted(*source, width, height);
    } else {
        // What is cut only sideways is drawn for its height, so that its ends stay round, or to fit its width.
        float across = static_cast<float>(width), down = static_cast<float>(height);
        // A sprite of 100 by 50 with ends of 20, wanted at 400 by 100, is drawn at min(100 / 50,
        // 400 / 40) = 2. The second ratio is the scale at which the ends alone fill the width.
        if (borders.top + borders.bottom == 0)
            scale = std::min(down / source->size.y, across / (borders.left + borders.right));
        else if (borders.left + borders.right == 0)
            scale = std::min(across / source->size.x, down / (borders.top + borders.bottom));
        auto whole = drawn(scale);
        // How many pixels a unit has in the picture at hand; for plain pixels the scale has no say
        // in that.
        float step = isSvg ? scale : static_cast<float>(whole->width) / source->size.x;
        picture = stretch(*whole, stretches(source->size.x, step, borders.left, borders.right, width),
                          stretches(source->size.y, step, borders.top, borders.bottom, height), width, height);
    }
    return source->keep({width, height, wanted, borders, false, picture});
}

std::shared_ptr<const Picture> Sprite::covering(int width, int height) const {
    if (auto picture = source->known([&](const SpriteSource::Drawn& each) {
            return each.width == width && each.height == height && each.covers;
        }))
        return picture;
    const bool isReady = source->soon.valid() && width == source->widthSoon && height == source->heightSoon;
    // get() waits if the task isn't done, and leaves the future empty, so the picture is taken
    // from it once and found in the cache later. For another size it is made here and now.
    auto picture = isReady ? source->soon.get() : cutToFit(*source, width, height);
    return source->keep({width, height, 0, {}, true, picture});
}

std::string faultInDrawing(std::string_view svg) {
    pugi::xml_document document;
    if (auto read = document.load_buffer(svg.data(), svg.size()); !read) return read.description();
    // viewBox() reads only the width and height, so a drawing that starts elsewhere would be
    // placed wrongly.
    auto root = document.document_element();
    if (!std::string_view(root.attribute("viewBox").value()).starts_with("0 0 "))
        return "its viewBox doesn't start at 0 0";
    std::string fault;
    struct Walker : pugi::xml_tree_walker {
        std::string& fault;
        explicit Walker(std::string& fault) : fault(fault) {}
        bool for_each(pugi::xml_node& node) override {
            std::string_view name = node.name();
            for (std::string_view unknown : {"use", "text", "clipPath", "mask", "filter", "image", "style", "pattern"})
                if (name == unknown) fault = "<" + std::string(name) + "> isn't drawn";
            if (name == "g" && node.attribute("opacity")) fault = "opacity on a group is drawn wrongly";
            if (name.ends_with("Gradient") &&
                std::string_view(node.attribute("gradientUnits").value()) != "userSpaceOnUse")
                fault = "gradients need userSpaceOnUse";
            // False ends the walk, so the fault comes from the first element that has one.
            return fault.empty();
        }
    } walker(fault);
    root.traverse(walker);
    return fault;
}
