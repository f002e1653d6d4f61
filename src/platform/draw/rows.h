// The innermost loops of the painter: one row of pixels at a time. They decide how fast the game is.
#pragma once
#include <functional>

#include "platform/draw/picture.h"

std::uint32_t scaled(std::uint32_t pixel, std::uint32_t part);                      // part: 0 to 255
inline std::uint32_t mixed(std::uint32_t a, std::uint32_t b, std::uint32_t part) {  // part of b: 0 to 256
    std::uint32_t rb = ((a & 0xff00ff) * (256 - part) + (b & 0xff00ff) * part) >> 8 & 0xff00ff;
    return rb | (((a >> 8 & 0xff00ff) * (256 - part) + (b >> 8 & 0xff00ff) * part) & 0xff00ff00);
}

void fillRow(std::uint32_t* to, int count, std::uint32_t colour);
void coverRow(std::uint32_t* to, const std::uint8_t* cover, int count, std::uint32_t colour);
void copyRow(std::uint32_t* to, const std::uint32_t* from, int count, Colour tint, bool grey);
// Pixels between pixels: `at` is where the first one lies in the picture, `step` the way to the next.
void sampleRow(std::uint32_t* to, const Picture& from, Vec at, Vec step, int count, Colour tint, bool grey);

// Paints rows on several cores when there is enough to do.
void inBands(int top, int bottom, int pixels, const std::function<void(int top, int bottom)>& paint);
