/*
 * Turns encoded pictures into premultiplied pixels and back again. Both readers let SDL_image
 * decode into a surface and then go through copy, which multiplies the colours by alpha. On the
 * way out, at and save divide them by it again in plain, so what leaves there has straight
 * colours.
 */
#include "platform/draw/picture.h"

#include <SDL_image.h>

#include "platform/draw/rows.h"

namespace {
struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// Undoes premultiplied by dividing with rounding: alpha 128 and a channel of 64 give (64 * 255 +
// 64) / 128 = 128. Alpha 0 has to leave early, as it would divide by zero, and the cap at 255
// keeps a channel larger than its alpha from spilling into its neighbour.
std::uint32_t plain(std::uint32_t pixel) {  // as PNG wants it
    std::uint32_t a = pixel >> 24;
    if (a == 0 || a == 255) return pixel;
    auto channel = [&](int shift) { return std::min(255u, ((pixel >> shift & 255) * 255 + a / 2) / a) << shift; };
    return a << 24 | channel(16) | channel(8) | channel(0);
}

void copy(SDL_Surface& from, Picture& to) {                              // as far as both reach
    const bool isReady = from.format->format == SDL_PIXELFORMAT_RGBA32;  // so are drawings and most pictures
    Surface converted(isReady ? nullptr : SDL_ConvertSurfaceFormat(&from, SDL_PIXELFORMAT_RGBA32, 0));
    const SDL_Surface* surface = isReady ? &from : converted.get();
    for (int y = 0; surface && y < std::min(surface->h, to.height); ++y) {
        auto* pixel = static_cast<const std::uint8_t*>(surface->pixels) + static_cast<ptrdiff_t>(y) * surface->pitch;
        for (int x = 0; x < std::min(surface->w, to.width); ++x, pixel += 4)
            to.row(y)[x] = premultiplied({pixel[0], pixel[1], pixel[2], pixel[3]});
    }
}
}  // namespace

std::uint32_t premultiplied(Colour c) {
    auto part = [&](std::uint32_t value) { return (value * c.a + 127) / 255; };
    return static_cast<std::uint32_t>(c.a) << 24 | part(c.r) << 16 | part(c.g) << 8 | part(c.b);
}

// Cleared on several cores: the first touch of so much memory takes longer than all else.
Picture::Picture(int width, int height) : width(width), height(height), pixels(static_cast<size_t>(width) * height) {
    inBands(0, height, width * height, [&](int top, int bottom) { std::fill(row(top), row(bottom), 0); });
}

// The last entry of rows has to be the largest, as it alone sets the memory: {0, 1, 1, 2} is four
// rows high and stores three. Rows can't be empty, and nothing is cleared here, so whoever builds
// such a picture has to fill it.
Picture::Picture(int width, std::vector<int> rows)
    : width(width),
      height(static_cast<int>(rows.size())),
      pixels(static_cast<size_t>(rows.back() + 1) * width),
      rows(std::move(rows)) {}

std::shared_ptr<Picture> Picture::read(const std::string& bytes) {
    // The 1 makes IMG_Load_RW close the stream, also when it fails.
    Surface loaded(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
    if (!loaded) return nullptr;
    auto picture = std::make_shared<Picture>(loaded->w, loaded->h);
    copy(*loaded, *picture);
    return picture;
}

std::shared_ptr<Picture> Picture::readSvg(const std::string& svg, int width, int height) {
    SDL_RWops* bytes = SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size()));
    Surface drawn(IMG_LoadSizedSVG_RW(bytes, width, height));
    SDL_RWclose(bytes);  // it doesn't do so itself
    auto picture = std::make_shared<Picture>(width, height);
    if (drawn) copy(*drawn, *picture);
    return picture;
}

Colour Picture::at(int x, int y) const {
    std::uint32_t p = plain(row(y)[x]);
    auto byte = [&](int shift) { return static_cast<std::uint8_t>(p >> shift); };
    return {byte(16), byte(8), byte(0), byte(24)};
}

bool Picture::save(const Path& file) const {
    Surface surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
    if (!surface) return false;
    for (int y = 0; y < height; ++y) {
        // The surface's rows may be padded, so each is found by its pitch.
        auto* to = reinterpret_cast<std::uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch);
        for (int x = 0; x < width; ++x) to[x] = plain(row(y)[x]);
    }
    std::error_code ignored;
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), ignored);
    return IMG_SavePNG(surface.get(), file.c_str()) == 0;
}
