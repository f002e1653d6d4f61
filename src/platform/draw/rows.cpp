/*
 * Blends rows of premultiplied pixels, with tint, grey, coverage or scaling, and spreads large
 * jobs over threads. What lies below is scaled by the alpha left over and added to what comes on
 * top; this stays within a byte only while no channel exceeds its alpha. Copying and sampling work
 * on four pixels at a time, with shortcuts for clear and opaque groups. inBands cuts rows into
 * bands, which the calling thread and the helpers of Painters take one by one.
 */
#include "platform/draw/rows.h"

#include <algorithm>
#include <cmath>
#include <condition_variable>
#include <cstring>
#include <mutex>
#include <thread>

#pragma clang diagnostic ignored "-Wpsabi"  // these vectors never leave this file

namespace {
// Four pixels at once.
using Bytes = std::uint8_t __attribute__((vector_size(16)));
using Words = std::uint16_t __attribute__((vector_size(32)));

Words widened(Bytes bytes) { return __builtin_convertvector(bytes, Words); }
Bytes narrowed(Words words) { return __builtin_convertvector(words, Bytes); }
Words all(std::uint16_t value) { return Words{} + value; }

Bytes load(const std::uint32_t* from) {
    Bytes bytes;
    std::memcpy(&bytes, from, 16);
    return bytes;
}
void store(std::uint32_t* to, Bytes bytes) { std::memcpy(to, &bytes, 16); }

// Alpha is stretched from 0..255 to 0..256 so that shifting by 8 can stand for dividing: 255
// leaves 0 of what is below, 0 leaves 256, which is all of it, and 128 leaves 127. Bytes 3, 7, 11
// and 15 are the alphas because the pixels lie in memory lowest byte first.
Bytes over(Bytes below, Bytes above) {
    Words alpha =
        widened(__builtin_shufflevector(above, above, 3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15));
    Words left = all(256) - (alpha + (alpha >> 7));
    return above + narrowed((widened(below) * left) >> 8);
}

// For each channel how much stays: the tint, and the alpha in all of them.
struct Factors {
    // A white, opaque tint gives 256 everywhere and changes nothing; pure red at alpha 128 gives
    // 129 for red and alpha and 0 for the rest.
    explicit Factors(Colour tint) {
        std::uint32_t pixel = premultiplied(tint);
        for (int i = 0; i < 16; ++i) {
            std::uint32_t part = pixel >> (i % 4 * 8) & 255;
            words[i] = static_cast<std::uint16_t>(part + (part >> 7));
        }
    }
    Bytes operator()(Bytes bytes) const { return narrowed((widened(bytes) * words) >> 8); }
    Words words;
};

// The weights add up to 256, so the grey can't exceed the largest channel and stays within alpha.
std::uint32_t greyed(std::uint32_t p) {
    std::uint32_t light = ((p >> 16 & 255) * 77 + (p >> 8 & 255) * 151 + (p & 255) * 28) >> 8;
    return (p & 0xff000000) | light << 16 | light << 8 | light;
}

// Whether eight pixels and the eight below them have one colour, as nearly all of a card.
bool isOneColour(const std::uint32_t* upper, const std::uint32_t* lower) {
    std::uint64_t both[8], other = 0;
    std::memcpy(both, upper, 32);
    std::memcpy(both + 4, lower, 32);
    for (std::uint64_t pair : both) other |= pair ^ (std::uint64_t{upper[0]} << 32 | upper[0]);
    return other == 0;
}

// Puts four pixels where there may be room for fewer.
template <class Paint>
void byFours(std::uint32_t* to, int count, Paint paint) {
    int i = 0;
    for (; i + 4 <= count; i += 4) paint(to + i, i);
    if (i == count) return;
    // The last one to three go through a buffer, so that paint can read and write four without
    // touching memory past the row.
    std::uint32_t rest[4] = {};
    std::copy_n(to + i, count - i, rest);
    paint(rest, i);
    std::copy_n(rest, count - i, to + i);
}
}  // namespace

std::uint32_t scaled(std::uint32_t pixel, std::uint32_t part) {
    // Two channels share one multiplication, each with 8 free bits above it. Part 255 becomes 256,
    // which returns the pixel unchanged, while 128 becomes 129 and turns a channel of 200 into
    // 100.
    part += part >> 7;
    return ((pixel & 0xff00ff) * part >> 8 & 0xff00ff) | ((pixel >> 8 & 0xff00ff) * part & 0xff00ff00);
}

void fillRow(std::uint32_t* to, int count, std::uint32_t colour) {
    std::uint32_t left = 255 - (colour >> 24);
    if (left == 0)
        std::fill_n(to, count, colour);
    else
        for (int i = 0; i < count; ++i) to[i] = colour + scaled(to[i], left);
}

void coverRow(std::uint32_t* to, const std::uint8_t* cover, int count, std::uint32_t colour) {
    bool solid = colour >> 24 == 255;
    for (int i = 0; i < count; ++i) {
        if (cover[i] == 0) continue;
        if (cover[i] == 255 && solid) {
            to[i] = colour;
            continue;
        }
        // Coverage thins the colour and its alpha together, so the thinned alpha tells how much of
        // the old pixel stays: an opaque colour at cover 128 has alpha 128 and leaves 127.
        std::uint32_t above = scaled(colour, cover[i]);
        to[i] = above + scaled(to[i], 255 - (above >> 24));
    }
}

void copyRow(std::uint32_t* to, const std::uint32_t* from, int count, Colour tint, bool grey) {
    Factors factors(tint);
    bool plain = tint == Colour{};
    if (grey) {
        for (int i = 0; i < count; ++i) {
            std::uint32_t above = scaled(greyed(from[i]), tint.a);
            to[i] = above + scaled(to[i], 255 - (above >> 24));
        }
        return;
    }
    auto paint = [&](std::uint32_t* pixels, const std::uint32_t* source) {
        Bytes above = load(source);
        store(pixels, over(load(pixels), plain ? above : factors(above)));
    };
    int i = 0;
    for (; i + 4 <= count; i += 4) {
        std::uint32_t alphas = from[i] & from[i + 1] & from[i + 2] & from[i + 3];
        if (alphas >> 24 == 255 && tint.a == 255) {
            if (plain)
                std::memcpy(to + i, from + i, 16);
            else
                store(to + i, factors(load(from + i)));
        } else if ((from[i] | from[i + 1] | from[i + 2] | from[i + 3]) != 0) {
            paint(to + i, from + i);
        }
    }
    if (i == count) return;
    std::uint32_t rest[4] = {}, source[4] = {};
    std::copy_n(to + i, count - i, rest);
    std::copy_n(from + i, count - i, source);
    paint(rest, source);
    std::copy_n(rest, count - i, to + i);
}

// In whole numbers, 65536 for a pixel. Only around the edges it has to be asked which neighbours there are.
void sampleRow(std::uint32_t* to, const Picture& from, Vec at, Vec step, int count, Colour tint, bool grey) {
    constexpr std::int64_t one = 65536;
    auto whole = [](float value) { return static_cast<std::int64_t>(std::lrint(static_cast<double>(value) * one)); };
    // Half a pixel is taken off because a pixel's middle lies at .5. So at.x = 2.75 becomes 2.25,
    // or 147456: column 2, with 64 of 256 parts from column 3.
    const std::int64_t x0 = whole(at.x - .5f), y0 = whole(at.y - .5f), dx = whole(step.x), dy = whole(step.y);
    const std::int64_t mostX = (from.width - 1) * one, mostY = (from.height - 1) * one;
    auto hasNeighbours = [&](int i) {
        std::int64_t x = x0 + dx * i, y = y0 + dy * i;
        return x >= 0 && y >= 0 && x < mostX && y < mostY;
    };
    auto pixel = [&](std::int64_t x, std::int64_t y) -> std::uint32_t {  // around the picture there is nothing
        return x >= 0 && y >= 0 && x < from.width && y < from.height ? from.row(static_cast<int>(y))[x] : 0;
    };
    auto between = [&](std::int64_t x, std::int64_t y, std::uint32_t a, std::uint32_t b, std::uint32_t c,
                       std::uint32_t d) {
        std::uint32_t result = a;
        if (a != b || a != c || a != d)
            result = mixed(mixed(a, b, x >> 8 & 255), mixed(c, d, x >> 8 & 255), y >> 8 & 255);
        return grey ? greyed(result) : result;
    };
    Factors factors(tint);
    bool plain = tint == Colour{};
    auto put = [&](std::uint32_t* pixels, const std::uint32_t* four) {
        if ((four[0] | four[1] | four[2] | four[3]) == 0) return;
        Bytes above = load(four);
        if (plain && (four[0] & four[1] & four[2] & four[3]) >> 24 == 255) return store(pixels, above);
        store(pixels, over(load(pixels), plain ? above : factors(above)));
    };
    std::uint32_t four[4];
    auto edge = [&](int begin, int end) {
        byFours(to + begin, end - begin, [&](std::uint32_t* pixels, int i) {
            for (int k = 0; k < 4; ++k) {
                // Shifting right rounds down, also below zero: x = -0.25 is column -1 with 192
                // parts of column 0, so the picture fades in from nothing at its border.
                std::int64_t x = x0 + dx * (begin + i + k), y = y0 + dy * (begin + i + k), cx = x >> 16, cy = y >> 16;
                four[k] = begin + i + k < end ? between(x, y, pixel(cx, cy), pixel(cx + 1, cy), pixel(cx, cy + 1),
                                                        pixel(cx + 1, cy + 1))
                                              : 0;
            }
            put(pixels, four);
        });
    };

    // Positions move in a straight line, so those with all four neighbours form one run and only
    // its ends need testing. Trimming the run to a multiple of four lets the loop below go without
    // checks; up to three left over go to the last edge.
    int first = 0, last = count;
    while (first < last && !hasNeighbours(first)) ++first;
    while (last > first && !hasNeighbours(last - 1)) --last;
    last -= (last - first) % 4;
    edge(0, first);
    std::int64_t x = x0 + dx * first, y = y0 + dy * first;
    // With steps of at most 1.5, four samples reach less than 5.5 pixels on and use columns up to
    // 6 past the first, so eight pixels of one colour settle them all. The row must not change
    // either, hence dy == 0.
    const bool fitsEight = dy == 0 && dx > 0 && dx <= one * 3 / 2 && !grey;
    for (int i = first; i < last; i += 4) {
        if (const int column = static_cast<int>(x >> 16); fitsEight && column + 8 <= from.width) {
            const int row = static_cast<int>(y >> 16);
            const std::uint32_t *upper = from.row(row) + column, *lower = from.row(row + 1) + column;
            if (isOneColour(upper, lower)) {
                std::fill_n(four, 4, upper[0]);
                put(to + i, four);
                x += 4 * dx;
                continue;
            }
        }
        for (int k = 0; k < 4; ++k, x += dx, y += dy) {
            const int row = static_cast<int>(y >> 16);
            // The lower row is looked up by itself, as equal rows may share memory and needn't
            // follow each other.
            const std::uint32_t *upper = from.row(row) + (x >> 16), *lower = from.row(row + 1) + (x >> 16);
            four[k] = between(x, y, upper[0], upper[1], lower[0], lower[1]);
        }
        put(to + i, four);
    }
    edge(last, count);
}

namespace {
// Helpers that sleep until there is a large picture to paint.
class Painters {
public:
    Painters() {
        // One painter is the calling thread, so at most seven are started; hardware_concurrency
        // may answer 0, which counts as one core.
        int count = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, 8) - 1;
        for (int i = 0; i < count; ++i) threads.emplace_back(&Painters::work, this);
    }
    void paint(int count, const std::function<void(int)>& part) {
        {
            std::lock_guard lock(mutex);
            job = &part;
            next = 0;
            parts = left = count;
        }
        wake.notify_all();
        while (takeOne()) {
        }
        // Running out of parts isn't the end, since helpers may still be painting theirs. The job
        // belongs to the caller and has to outlive them, so this waits until left is 0.
        std::unique_lock lock(mutex);
        done.wait(lock, [&] { return left == 0; });
        job = nullptr;
    }
    int size() const { return static_cast<int>(threads.size()) + 1; }

private:
    bool takeOne() {
        const std::function<void(int)>* current;
        int mine;
        {
            std::lock_guard lock(mutex);
            if (!job || next >= parts) return false;
            current = job;
            mine = next++;
        }
        (*current)(mine);
        std::lock_guard lock(mutex);
        if (--left == 0) done.notify_all();
        return true;
    }
    void work() {
        for (;;) {
            if (takeOne()) continue;
            std::unique_lock lock(mutex);
            wake.wait(lock, [&] { return job && next < parts; });
        }
    }
    std::mutex mutex;
    std::condition_variable wake, done;
    const std::function<void(int)>* job = nullptr;
    int next = 0, parts = 0, left = 0;
    std::vector<std::thread> threads;
};
}  // namespace

void inBands(int top, int bottom, int pixels, const std::function<void(int, int)>& paint) {
    constexpr int worthIt = 300'000;
    static std::mutex busy;  // a background may be drawn beside the game
    std::unique_lock mine(busy, std::try_to_lock);
    // When another thread holds the painters, or the work is small, the caller paints it all by
    // itself instead of waiting.
    if (!mine || pixels < worthIt || bottom - top < 16) return paint(top, bottom);
    static Painters& painters = *new Painters;  // for good: a background may still be drawn while the game ends
    // Bands have at least eight rows and get their borders from the same division, so they meet
    // exactly: 100 rows in 12 bands split at 8, 16, 25 and so on.
    int count = std::min(painters.size() * 2, (bottom - top) / 8);
    painters.paint(count, [&](int part) {
        paint(top + (bottom - top) * part / count, top + (bottom - top) * (part + 1) / count);
    });
}
