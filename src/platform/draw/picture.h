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
    // Rows that are alike are kept once: row y is the one of that number. Most of a card is such a row.
    Picture(int width, std::vector<int> rows);
    static std::shared_ptr<Picture> read(const std::string& bytes);  // PNG and the like; none if it can't be
    static std::shared_ptr<Picture> readSvg(const std::string& svg, int width, int height);  // clear where it can't be

    std::uint32_t* row(int y) { return pixels.data() + offset(y); }
    const std::uint32_t* row(int y) const { return pixels.data() + offset(y); }
    Colour at(int x, int y) const;
    bool save(const Path& file) const;  // as PNG

    int width, height;
    // 0xAARRGGBB, the colours already multiplied by alpha; the first row is the top.
    std::vector<std::uint32_t, UnclearedPixels> pixels;

private:
    size_t offset(int y) const { return static_cast<size_t>(rows.empty() ? y : rows[y]) * width; }
    std::vector<int> rows;
};

std::uint32_t premultiplied(Colour colour);
