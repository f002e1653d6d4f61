// Colours that mean the same on every screen.
#pragma once
#include "platform/draw/geometry.h"

namespace colours {
inline constexpr Colour helper{0x33, 0x51, 0xA5};  // what helps to work it out, such as a carry
inline constexpr Colour rightText{0x00, 0x7A, 0x22}, wrongText{0xC8, 0x10, 0x2E};
inline constexpr Colour rightVeil{0, 255, 37, 200}, wrongVeil{255, 0, 0, 200};  // over a box or a tile
inline constexpr Colour chosen{0x7C, 0xCB, 0xFA};                               // of several things this one
inline constexpr Colour otherTab{0xD5, 0xE7, 0xF7};                             // a tab behind the one that is open
// Of blocks that a game is played with, light enough for dark digits.
inline constexpr Colour blocks[] = {{0xFF, 0xB3, 0x8A}, {0xFB, 0xD9, 0x6E}, {0xC9, 0xE8, 0x8B}, {0x8F, 0xE0, 0xB8},
                                    {0x8C, 0xDD, 0xEE}, {0x9F, 0xC9, 0xFB}, {0xD0, 0xB4, 0xF5}, {0xF8, 0xAE, 0xC4}};
}  // namespace colours
