#include "platform/draw/geometry.h"

#include <charconv>

std::optional<Colour> Colour::read(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return {};
    std::uint32_t value = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
    if (error != std::errc{} || end != text.data() + text.size()) return {};
    if (text.size() == 7) value = value << 8 | 255;
    auto byte = [&](int shift) { return static_cast<std::uint8_t>(value >> shift); };
    return Colour{byte(24), byte(16), byte(8), byte(0)};
}
