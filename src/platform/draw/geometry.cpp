/*
 * Reads colours from text and tests how lines, polygons and boxes meet. Each function works on its
 * arguments alone and keeps no state. Unreadable text and a line outside the box give an empty
 * optional.
 */
#include "platform/draw/geometry.h"

#include <charconv>

std::optional<Colour> Colour::read(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return {};
    std::uint32_t value = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
    // Stopping early is an error too: "#12345g" has the right length but a wrong last digit.
    if (error != std::errc{} || end != text.data() + text.size()) return {};
    // Without alpha it is opaque: "#CEC4DA" becomes CEC4DAFF.
    if (text.size() == 7) value = value << 8 | 255;
    auto byte = [&](int shift) { return static_cast<std::uint8_t>(value >> shift); };
    return Colour{byte(24), byte(16), byte(8), byte(0)};
}

bool cross(const Segment& one, const Segment& other) {
    auto parts = [](const Segment& line, const Segment& ends) {  // one end on each side of the line
        const Vec way = line.to - line.from, a = ends.from - line.from, b = ends.to - line.from;
        // An end on the line itself makes the product 0, so touching isn't crossing.
        return (way.x * a.y - way.y * a.x) * (way.x * b.y - way.y * b.x) < 0;
    };
    return parts(one, other) && parts(other, one);
}

bool isInside(Vec p, const std::vector<Vec>& corners) {
    bool inside = false;
    for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
        const Vec a = corners[i], b = corners[j];
        // Counts edges to the right of the point; an odd number means inside. Level edges fail the
        // first test, which also prevents a division by zero.
        if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return inside;
}

std::optional<std::pair<float, float>> partWithin(const Rect& box, Vec from, Vec to) {
    float first = 0, last = 1;
    auto cut = [&](float start, float way, float low, float high) {
        if (way == 0) return start > low && start < high;
        const float enters = (low - start) / way, leaves = (high - start) / way;
        // From -5 to 15 in a box from 0 to 10 gives .25 and .75; min and max let the line run
        // either way.
        first = std::max(first, std::min(enters, leaves));
        last = std::min(last, std::max(enters, leaves));
        return first < last;
    };
    const Vec way = to - from;
    if (!cut(from.x, way.x, box.min.x, box.max.x) || !cut(from.y, way.y, box.min.y, box.max.y)) return {};
    return {{first, last}};
}
