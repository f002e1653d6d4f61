// Pixels in memory: a sprite that was read, the screen, something drawn while the game runs.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/data/files.h"
#include "platform/draw/geometry.h"

class Picture {
public:
    Picture(int width, int height) : width(width), height(height), pixels(static_cast<size_t>(width) * height) {}
    static std::shared_ptr<Picture> read(const std::string& bytes);  // PNG and the like; none if it can't be
    static std::shared_ptr<Picture> readSvg(const std::string& svg, int width, int height);  // clear where it can't be

    std::uint32_t* row(int y) { return pixels.data() + static_cast<size_t>(y) * width; }
    const std::uint32_t* row(int y) const { return pixels.data() + static_cast<size_t>(y) * width; }
    Colour at(int x, int y) const;
    bool save(const Path& file) const;  // as PNG

    int width, height;
    std::vector<std::uint32_t> pixels;  // 0xAARRGGBB, the colours already multiplied by alpha; the first row is the top
};

std::uint32_t premultiplied(Colour colour);
