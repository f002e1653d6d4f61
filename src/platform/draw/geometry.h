// Points, rectangles, mappings between spaces, and colours.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

struct Vec {
    float x = 0, y = 0;

    Vec operator-() const { return {-x, -y}; }
    friend Vec operator+(Vec a, Vec b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec operator-(Vec a, Vec b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec operator*(Vec a, Vec b) { return {a.x * b.x, a.y * b.y}; }
    friend Vec operator*(Vec a, float factor) { return {a.x * factor, a.y * factor}; }
    friend Vec operator/(Vec a, Vec b) { return {a.x / b.x, a.y / b.y}; }
    friend Vec operator/(Vec a, float divisor) { return {a.x / divisor, a.y / divisor}; }
    Vec& operator+=(Vec b) { return *this = *this + b; }
    Vec& operator-=(Vec b) { return *this = *this - b; }
    bool operator==(const Vec&) const = default;
    float length() const { return std::sqrt(x * x + y * y); }

    // To the right is 0°, up is 90°.
    static Vec towards(float degrees) {
        const float angle = degrees * std::numbers::pi_v<float> / 180;
        return {std::cos(angle), std::sin(angle)};
    }
    float degrees() const { return std::atan2(y, x) * 180 / std::numbers::pi_v<float>; }
};

struct Rect {
    Vec min, max;

    Vec size() const { return max - min; }
    float width() const { return max.x - min.x; }
    float height() const { return max.y - min.y; }
    Vec centre() const { return (min + max) / 2; }
    bool isEmpty() const { return max.x <= min.x || max.y <= min.y; }
    bool contains(Vec p) const { return p.x >= min.x && p.x < max.x && p.y >= min.y && p.y < max.y; }
    Vec nearest(Vec p) const { return {std::clamp(p.x, min.x, max.x), std::clamp(p.y, min.y, max.y)}; }  // point in it
    Rect grownBy(float edge) const { return {min - Vec{edge, edge}, max + Vec{edge, edge}}; }
    bool operator==(const Rect&) const = default;
};

inline Rect boxAt(Vec middle, Vec size) { return {middle - size / 2, middle + size / 2}; }
inline Rect united(const Rect& a, const Rect& b) {  // an empty one adds nothing
    if (a.isEmpty()) return b;
    if (b.isEmpty()) return a;
    return {{std::min(a.min.x, b.min.x), std::min(a.min.y, b.min.y)},
            {std::max(a.max.x, b.max.x), std::max(a.max.y, b.max.y)}};
}
inline Rect intersected(const Rect& a, const Rect& b) {
    return {{std::max(a.min.x, b.min.x), std::max(a.min.y, b.min.y)},
            {std::min(a.max.x, b.max.x), std::min(a.max.y, b.max.y)}};
}

// From where to where a line lies in a box: 0 is its beginning, 1 its end.
std::optional<std::pair<float, float>> partWithin(const Rect& box, Vec from, Vec to);

struct Segment {
    Vec from, to;
};
bool cross(const Segment& one, const Segment& other);  // lines that only touch don't
inline bool isOn(Vec p, Vec from, Vec to) {            // a line
    return (p - from).length() + (to - p).length() < (to - from).length() + .001f;
}
bool isInside(Vec p, const std::vector<Vec>& corners);

// Maps a point to (a x + c y + e, b x + d y + f). `outer * inner` does the inner one first.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, e = 0, f = 0;

    static Affine translation(Vec by) { return {1, 0, 0, 1, by.x, by.y}; }
    static Affine scaling(Vec by) { return {by.x, 0, 0, by.y, 0, 0}; }
    static Affine rotation(float degrees) {  // counter-clockwise where y goes up
        const Vec right = Vec::towards(degrees);
        return {right.x, right.y, -right.y, right.x, 0, 0};
    }

    Vec operator()(Vec p) const { return {a * p.x + c * p.y + e, b * p.x + d * p.y + f}; }
    friend Affine operator*(const Affine& o, const Affine& i) {
        return {o.a * i.a + o.c * i.b, o.b * i.a + o.d * i.b,       o.a * i.c + o.c * i.d,
                o.b * i.c + o.d * i.d, o.a * i.e + o.c * i.f + o.e, o.b * i.e + o.d * i.f + o.f};
    }
    Affine inverse() const {  // all zero when there is none
        float area = a * d - b * c;
        if (area == 0) return {0, 0, 0, 0, 0, 0};
        return {d / area, -b / area, -c / area, a / area, (c * f - d * e) / area, (b * e - a * f) / area};
    }
    Rect boundsOf(const Rect& r) const {
        Vec p = (*this)(r.min), q = (*this)(r.max), s = (*this)({r.min.x, r.max.y}), t = (*this)({r.max.x, r.min.y});
        return {{std::min({p.x, q.x, s.x, t.x}), std::min({p.y, q.y, s.y, t.y})},
                {std::max({p.x, q.x, s.x, t.x}), std::max({p.y, q.y, s.y, t.y})}};
    }
    bool isUpright() const { return b == 0 && c == 0; }  // neither turned nor skewed
    bool operator==(const Affine&) const = default;
};

// Where something lies in a larger rectangle.
enum class Align { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };
constexpr Vec alignPart(Align align) {  // 0, 0 is the lower left, 1, 1 the upper right
    int place = static_cast<int>(align);
    return {(place % 3) / 2.f, (2 - place / 3) / 2.f};
}

struct Colour {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    static std::optional<Colour> read(std::string_view text);  // "#CEC4DA", "#111b3a96"
    Colour withAlpha(int alpha) const { return {r, g, b, static_cast<std::uint8_t>(alpha)}; }
    friend Colour operator*(Colour one, Colour other) {  // tints
        auto times = [](int p, int q) { return static_cast<std::uint8_t>((p * q + 127) / 255); };
        return {times(one.r, other.r), times(one.g, other.g), times(one.b, other.b), times(one.a, other.a)};
    }
    bool operator==(const Colour&) const = default;
};

namespace colours {
inline constexpr Colour ink{0x11, 0x1B, 0x3A};  // what is written and drawn
}
