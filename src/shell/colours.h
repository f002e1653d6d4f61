// Colours that mean the same on every screen.
#pragma once
#include "platform/draw/geometry.h"

namespace colours {
inline constexpr Colour chosen{0x7C, 0xCB, 0xFA};    // of several things this one
inline constexpr Colour otherTab{0xD5, 0xE7, 0xF7};  // a tab behind the one that is open
}  // namespace colours
