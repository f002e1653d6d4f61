/*
 * Gathers lines and areas as lists of points and turns them into one mask of coverage with
 * FreeType. The adding methods end in Shape::add(), which stores a part and widens the bounds;
 * curves and arcs become short straight lines on the way. Nothing is rasterised before drawn(),
 * which maps the points to 64ths of a pixel and collects the parts in one Outline. Areas go into
 * it as they are, while lines first go through FreeType's stroker, which turns them into outlines
 * too.
 */
#include "platform/draw/shape.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <cmath>

namespace {
// An outline of straight lines, in 64ths of a pixel.
struct Outline {
    std::vector<FT_Vector> points;
    std::vector<char> tags;
    std::vector<short> ends;

    // Expects at least one point, which Shape::add() sees to. An end is the index of a contour's
    // last point: contours of 4 and 3 points end at 3 and 6.
    void add(const std::vector<Vec>& contour, const Affine& to) {
        for (Vec p : contour) {
            Vec at = to(p);
            points.push_back(
                {static_cast<FT_Pos>(std::lround(at.x * 64)), static_cast<FT_Pos>(std::lround(at.y * 64))});
            tags.push_back(FT_CURVE_TAG_ON);
        }
        ends.push_back(static_cast<short>(points.size() - 1));
    }
    // Points into the vectors instead of copying them, so it holds until one of them grows, and
    // moving the view moves the points.
    FT_Outline view() {
        return {static_cast<short>(ends.size()),
                static_cast<short>(points.size()),
                points.data(),
                tags.data(),
                ends.data(),
                0};
    }
};

void stroke(const std::vector<Vec>& points, float width, bool closed, const Affine& to, Outline& into) {
    FT_Stroker stroker = nullptr;
    if (FT_Stroker_New(freeType(), &stroker)) return;
    FT_Stroker_Set(stroker, static_cast<FT_Fixed>(width * 32), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    auto at = [&](Vec p) {
        Vec pixel = to(p);
        return FT_Vector{static_cast<FT_Pos>(std::lround(pixel.x * 64)),
                         static_cast<FT_Pos>(std::lround(pixel.y * 64))};
    };
    FT_Vector first = at(points[0]);
    FT_Stroker_BeginSubPath(stroker, &first, !closed);
    bool isDot = true;
    for (size_t i = 1; i < points.size(); ++i) {
        FT_Vector next = at(points[i]);
        // Compared after rounding, since points that differ by less than the stroker can see make
        // a dot as well.
        isDot = isDot && next.x == first.x && next.y == first.y;
        FT_Stroker_LineTo(stroker, &next);
    }
    if (isDot) {  // the stroker crashes on a line without length
        FT_Vector dot{first.x + 1, first.y};
        FT_Stroker_LineTo(stroker, &dot);
    }
    FT_Stroker_EndSubPath(stroker);
    FT_UInt count = 0, contours = 0;
    FT_Stroker_GetCounts(stroker, &count, &contours);
    FT_Outline outline;
    if (count > 0 && count < 32000 && !FT_Outline_New(freeType(), count, static_cast<FT_Int>(contours), &outline)) {
        // Export appends behind these counts, and FT_Outline_New has set them to the full numbers.
        outline.n_points = outline.n_contours = 0;
        FT_Stroker_Export(stroker, &outline);
        // The ends count from this outline's own start and must be shifted: with 10 points there
        // already, 3 becomes 13.
        short before = static_cast<short>(into.points.size());
        into.points.insert(into.points.end(), outline.points, outline.points + outline.n_points);
        into.tags.insert(into.tags.end(), outline.tags, outline.tags + outline.n_points);
        for (int i = 0; i < outline.n_contours; ++i)
            into.ends.push_back(static_cast<short>(outline.contours[i] + before));
        FT_Outline_Done(freeType(), &outline);
    }
    FT_Stroker_Done(stroker);
}
}  // namespace

std::vector<Vec> arcPoints(Vec centre, float radius, float from, float to) {
    // A full circle gets as many steps as its radius has units, but at least 12 and at most 90; a
    // quarter of radius 40 gets 10. There is one point more than steps, so a full turn ends where
    // it began.
    int steps = std::max(2, static_cast<int>(std::abs(to - from) / 360 * std::clamp(radius, 12.f, 90.f)));
    std::vector<Vec> points;
    for (int i = 0; i <= steps; ++i) {
        const float part = static_cast<float>(i) / static_cast<float>(steps);
        points.push_back(centre + Vec::towards(from + (to - from) * part) * radius);
    }
    return points;
}

std::vector<Vec> curveThrough(const std::vector<Vec>& points, int steps) {
    if (points.size() < 3) return points;
    std::vector<Vec> curve{points[0]};
    for (size_t i = 0; i + 1 < points.size(); ++i) {  // Catmull-Rom
        // At either end the missing neighbour is replaced by the end point itself.
        Vec a = points[i > 0 ? i - 1 : 0], b = points[i], c = points[i + 1],
            d = points[std::min(i + 2, points.size() - 1)];
        // Begins at 1, since the point for 0 is already there: 4 points with 12 steps give 37.
        for (int step = 1; step <= steps; ++step) {
            float t = static_cast<float>(step) / static_cast<float>(steps);
            curve.push_back(
                (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) *
                .5f);
        }
    }
    return curve;
}

Shape& Shape::add(Part part) {
    if (part.points.empty()) return *this;
    // A line reaches half its width beyond its points; the little more gives even a lone point
    // some area.
    for (Vec p : part.points) around = united(around, Rect{p, p}.grownBy(part.width / 2 + .01f));
    parts.push_back(std::move(part));
    return *this;
}

Shape& Shape::polygon(std::vector<Vec> points) { return add({std::move(points), 0, true}); }
Shape& Shape::line(std::vector<Vec> points, float width, bool closed) {
    return add({std::move(points), width, closed});
}
Shape& Shape::curve(const std::vector<Vec>& points, float width) { return line(curveThrough(points), width); }

// Needs two points or more, the last two apart. The barbs stand at 45 degrees: for a line from (0,
// 0) to (10, 0) and a head of 2 they start at (8, 2) and (8, -2).
Shape& Shape::arrow(const std::vector<Vec>& points, float width, float head) {
    const Vec tip = points.back(), back = points[points.size() - 2] - tip, along = back * (head / back.length());
    const Vec aside{along.y, -along.x};
    return line(points, width).line({tip + along + aside, tip, tip + along - aside}, width);
}

Shape& Shape::dots(const std::vector<Vec>& points, float width, float gap) {
    // Carried round corners: with a width of 2 and a gap of 3, a piece 12 long gets dots at 0, 5
    // and 10, and the next piece has its first at 3.
    float left = 0;  // until the next dot
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        Vec way = points[i + 1] - points[i];
        float length = way.length(), at = left;
        for (; at <= length && length > 0; at += width + gap) disc(points[i] + way * (at / length), width / 2);
        left = at - length;
    }
    return *this;
}

Shape& Shape::sector(Vec centre, float radius, float from, float to) {
    auto points = arcPoints(centre, radius, from, to);
    if (to - from < 360) points.push_back(centre);
    return polygon(std::move(points));
}

Shape& Shape::arc(Vec centre, float radius, float from, float to, float width) {
    auto points = arcPoints(centre, radius, from, to);
    bool whole = to - from >= 360;
    // The last point repeats the first; closing the line joins them without it.
    if (whole) points.pop_back();
    return line(std::move(points), width, whole);
}

Mask Shape::drawn(const Affine& to) const {
    Outline all;
    // The root of the change in area, so uneven scaling gives a mean: 4 across and 1 down make a
    // line twice as wide.
    float scale = std::sqrt(std::abs(to.a * to.d - to.b * to.c));
    for (const Part& part : parts) {
        if (part.width > 0)
            stroke(part.points, part.width * scale, part.closed, to, all);
        else
            all.add(part.points, to);
    }
    Mask mask;
    // Counts and indices are shorts, so a figure with too many points gives an empty mask.
    if (all.points.empty() || all.points.size() > 32000) return mask;
    FT_Outline outline = all.view();
    FT_BBox box;
    FT_Outline_Get_CBox(&outline, &box);
    // Rounded outwards, to keep pixels that are covered in part: -10 64ths begin at pixel -1.
    mask.left = static_cast<int>(std::floor(static_cast<float>(box.xMin) / 64));
    mask.top = static_cast<int>(std::floor(static_cast<float>(box.yMin) / 64));
    mask.width = static_cast<int>(std::ceil(static_cast<float>(box.xMax) / 64)) - mask.left;
    mask.height = static_cast<int>(std::ceil(static_cast<float>(box.yMax) / 64)) - mask.top;
    if (mask.width <= 0 || mask.height <= 0 || mask.width > 8000 || mask.height > 8000) return {};
    mask.cover.resize(static_cast<size_t>(mask.width) * mask.height);
    // Moves the points in all, so that their box begins at 0, 0 like the bitmap.
    FT_Outline_Translate(&outline, -mask.left * 64, -mask.top * 64);
    FT_Bitmap bitmap{};
    bitmap.width = static_cast<unsigned>(mask.width);
    bitmap.rows = static_cast<unsigned>(mask.height);
    bitmap.pitch = -mask.width;  // its first row is the lowest y, as in pixels
    bitmap.buffer = mask.cover.data();
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    bitmap.num_grays = 256;
    FT_Outline_Get_Bitmap(freeType(), &outline, &bitmap);
    return mask;
}
