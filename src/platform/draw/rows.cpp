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

Bytes over(Bytes below, Bytes above) {
    Words alpha =
        widened(__builtin_shufflevector(above, above, 3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15));
    Words left = all(256) - (alpha + (alpha >> 7));
    return above + narrowed((widened(below) * left) >> 8);
}

// For each channel how much stays: the tint, and the alpha in all of them.
struct Factors {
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

std::uint32_t greyed(std::uint32_t p) {
    std::uint32_t light = ((p >> 16 & 255) * 77 + (p >> 8 & 255) * 151 + (p & 255) * 28) >> 8;
    return (p & 0xff000000) | light << 16 | light << 8 | light;
}

// Puts four pixels where there may be room for fewer.
template <class Paint>
void byFours(std::uint32_t* to, int count, Paint paint) {
    int i = 0;
    for (; i + 4 <= count; i += 4) paint(to + i, i);
    if (i == count) return;
    std::uint32_t rest[4] = {};
    std::copy_n(to + i, count - i, rest);
    paint(rest, i);
    std::copy_n(rest, count - i, to + i);
}
}  // namespace

std::uint32_t scaled(std::uint32_t pixel, std::uint32_t part) {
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

void sampleRow(std::uint32_t* to, const Picture& from, Vec at, Vec step, int count, Colour tint, bool grey) {
    auto pixel = [&](int x, int y) -> std::uint32_t {  // around the picture there is nothing
        return x >= 0 && y >= 0 && x < from.width && y < from.height ? from.row(y)[x] : 0;
    };
    auto mix = [](std::uint32_t a, std::uint32_t b, std::uint32_t part) {
        std::uint32_t rb = ((a & 0xff00ff) * (256 - part) + (b & 0xff00ff) * part) >> 8 & 0xff00ff;
        return rb | (((a >> 8 & 0xff00ff) * (256 - part) + (b >> 8 & 0xff00ff) * part) & 0xff00ff00);
    };
    Factors factors(tint);
    bool plain = tint == Colour{};
    std::uint32_t four[4];
    auto sampled = [&](int i) -> std::uint32_t {
        float x = at.x + step.x * static_cast<float>(i) - .5f, y = at.y + step.y * static_cast<float>(i) - .5f;
        float column = std::floor(x), line = std::floor(y);
        if (column < -1 || line < -1 || column >= static_cast<float>(from.width) ||
            line >= static_cast<float>(from.height))
            return 0;
        int cx = static_cast<int>(column), cy = static_cast<int>(line);
        auto px = static_cast<std::uint32_t>((x - column) * 256), py = static_cast<std::uint32_t>((y - line) * 256);
        std::uint32_t result =
            mix(mix(pixel(cx, cy), pixel(cx + 1, cy), px), mix(pixel(cx, cy + 1), pixel(cx + 1, cy + 1), px), py);
        return grey ? greyed(result) : result;
    };
    byFours(to, count, [&](std::uint32_t* pixels, int i) {
        for (int k = 0; k < 4; ++k) four[k] = i + k < count ? sampled(i + k) : 0;
        if ((four[0] | four[1] | four[2] | four[3]) == 0) return;
        Bytes above = load(four);
        store(pixels, over(load(pixels), plain ? above : factors(above)));
    });
}

namespace {
// Helpers that sleep until there is a large picture to paint.
class Painters {
public:
    Painters() {
        int count = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, 8) - 1;
        for (int i = 0; i < count; ++i) threads.emplace_back([this](std::stop_token stop) { work(stop); });
    }
    ~Painters() {
        for (auto& thread : threads) thread.request_stop();
        wake.notify_all();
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
    void work(const std::stop_token& stop) {
        while (!stop.stop_requested()) {
            if (takeOne()) continue;
            std::unique_lock lock(mutex);
            wake.wait(lock, stop, [&] { return job && next < parts; });
        }
    }
    std::mutex mutex;
    std::condition_variable_any wake, done;
    const std::function<void(int)>* job = nullptr;
    int next = 0, parts = 0, left = 0;
    std::vector<std::jthread> threads;
};
}  // namespace

void inBands(int top, int bottom, int pixels, const std::function<void(int, int)>& paint) {
    constexpr int worthIt = 300'000;
    if (pixels < worthIt || bottom - top < 16) return paint(top, bottom);
    static Painters painters;
    int count = std::min(painters.size() * 2, (bottom - top) / 8);
    painters.paint(count, [&](int part) {
        paint(top + (bottom - top) * part / count, top + (bottom - top) * (part + 1) / count);
    });
}
