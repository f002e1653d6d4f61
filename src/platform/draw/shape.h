// Lines, arcs and areas in one colour, in units with y going up. All lines have round ends and corners.
#pragma once
#include <vector>

#include "platform/draw/font.h"

class Shape {
public:
    Shape& polygon(std::vector<Vec> points);
    Shape& line(std::vector<Vec> points, float width, bool closed = false);
    Shape& dots(const std::vector<Vec>& points, float width, float gap);  // along the line through the points
    Shape& curve(const std::vector<Vec>& points, float width);            // smoothly through them
    Shape& arrow(const std::vector<Vec>& points, float width, float head);
    Shape& disc(Vec centre, float radius) { return sector(centre, radius, 0, 360); }
    Shape& ring(Vec centre, float radius, float width) { return arc(centre, radius, 0, 360, width); }
    Shape& sector(Vec centre, float radius, float from, float to);  // degrees, counter-clockwise from the right
    Shape& arc(Vec centre, float radius, float from, float to, float width);

    Rect bounds() const { return around; }
    bool operator==(const Shape&) const = default;
    Mask drawn(const Affine& toPixels) const;

private:
    struct Part {
        std::vector<Vec> points;
        float width;  // 0: an area
        bool closed;
        bool operator==(const Part&) const = default;
    };
    Shape& add(Part part);
    std::vector<Part> parts;
    Rect around;
};

std::vector<Vec> curveThrough(const std::vector<Vec>& points, int steps = 12);  // between two of them
std::vector<Vec> arcPoints(Vec centre, float radius, float from, float to);
