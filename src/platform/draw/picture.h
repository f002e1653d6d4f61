// Pixels in memory: a sprite that was read, the screen, something drawn while the game runs.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/data/files.h"
#include "platform/draw/geometry.h"

// The memory of a new picture, which clears it by itself.
struct UnclearedPixels : std::allocator<std::uint32_t> {
    template <class>
    struct rebind {
        using other = UnclearedPixels;
    };
    void construct(std::uint32_t* pixel) { ::new (pixel) std::uint32_t; }
};

class Picture {
public:
    Picture(int width, int height);
    static std::shared_ptr<Picture> read(const std::string& bytes);  // PNG and the like; none if it can't be
    static std::shared_ptr<Picture> readSvg(const std::string& svg, int width, int height);  // clear where it can't be

    std::uint32_t* row(int y) { return pixels.data() + static_cast<size_t>(y) * width; }
    const std::uint32_t* row(int y) const { return pixels.data() + static_cast<size_t>(y) * width; }
    Colour at(int x, int y) const;
    bool save(const Path& file) const;  // as PNG

    int width, height;
    // 0xAARRGGBB, the colours already multiplied by alpha; the first row is the top.
    std::vector<std::uint32_t, UnclearedPixels> pixels;
};

std::uint32_t premultiplied(Colour colour);
