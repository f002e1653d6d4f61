#include "boards/geometry_picture.h"

#include "platform/world/object.h"

static Registered<GeometryPicture> registered;
static constexpr Colour lightColour{0xFF, 0xCB, 0x3D};

// A frame around a value leaves the one below it free.
static Rect framed(const Rect& text) { return {text.min - Vec{8, 3}, text.max + Vec{8, 3}}; }

const TweenProperty GeometryPicture::drawn{
    FillFamily, 1, [](Living& p) { return TweenValue{static_cast<GeometryPicture&>(p).partDrawn}; },
    [](Living& p, const TweenValue& v) {
        static_cast<GeometryPicture&>(p).partDrawn = v[0];
        static_cast<GeometryPicture&>(p).renew();
    }};
const TweenProperty GeometryPicture::glow{
    AlphaFamily, 1, [](Living& p) { return TweenValue{static_cast<GeometryPicture&>(p).lightAlpha}; },
    [](Living& p, const TweenValue& v) {
        static_cast<GeometryPicture&>(p).lightAlpha = v[0];
        static_cast<GeometryPicture&>(p).looksNew();
    }};

void GeometryPicture::fields(Fields& f) {
    Graphic::fields(f);
    f.may("textSize", textSize);
    f.may("lineWidth", lineWidth);
}

void GeometryPicture::show(const GeometryQuestion& question, GeometryView as) {
    shown = question;
    view = as;
    values = FigureValues::Asked;
    renew();
}

void GeometryPicture::showFigure(const GeometryQuestion& question, FigureValues which,
                                 std::map<std::string, std::string> named) {
    shown = question;
    values = which;
    letters = std::move(named);
    renew();
}

void GeometryPicture::setProtractor(std::optional<float> next) {
    turn = next;
    renew();
}

void GeometryPicture::light(const std::vector<Vec>& part) {
    if (lit == part) return;
    lit = part;
    renew();
}

void GeometryPicture::nameShapes(std::vector<NamedShape> next) {
    if (names == next) return;
    names = std::move(next);
    renew();
}

std::string GeometryPicture::valueAt(const std::string& place) const {
    fill(object->size());
    for (const Part& part : parts)
        if (part.place == place) {
            size_t number = part.words.rfind("= ");
            number = number == part.words.npos ? 0 : number + 2;
            return part.words.substr(number, part.words.find(' ', number) - number);
        }
    return {};
}

Spot GeometryPicture::spot(const std::string& place) const {
    return [this, place]() -> Place {
        fill(object->size());
        for (const Part& part : parts)
            if (part.place == place) {
                Affine toWorld = object->toWorld() * Affine::translation(object->rect().centre() - middle);
                return {toWorld.boundsOf(framed(part.box)), part.size * object->toWorld().d};
            }
        return {};
    };
}

Spot GeometryPicture::beside(const std::vector<Vec>& side) const {
    return [this, side]() -> Place {
        fill(object->size());
        const Vec at = origin + (side[0] + side[1]) * (block / 2);
        const Part* best = nullptr;
        for (const Part& part : parts)
            if (!part.place.empty() &&
                (!best || (part.box.centre() - at).length() < (best->box.centre() - at).length()))
                best = &part;
        if (!best) return {};
        Affine toWorld = object->toWorld() * Affine::translation(object->rect().centre() - middle);
        return {toWorld.boundsOf(framed(best->box)), best->size * object->toWorld().d};
    };
}

void GeometryPicture::renew() {
    madeFor = {};
    looksNew();
}

GeometryDrawing GeometryPicture::draw(Vec room) const {
    float readable = std::clamp(std::min(room.x, room.y) * .12f, std::min(20.f, textSize), textSize);
    GeometryLook look{.room = room,
                      .textSize = shown.figure && values != FigureValues::Letters ? readable : textSize,
                      .lineWidth = lineWidth,
                      .letters = letters,
                      .protractor = turn,
                      .drawn = partDrawn};
    return shown.figure ? drawFigure(*shown.figure, look, values) : drawGeometry(shown, view, look);
}

namespace {
using Corners = std::vector<Vec>;

bool isInside(Vec p, const Corners& corners) {
    bool inside = false;
    for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
        const Vec a = corners[i], b = corners[j];
        if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return inside;
}

// How many of some points of a box lie in a shape.
int pointsInside(const Rect& box, const Corners& corners) {
    int count = 0;
    for (float x : {0.f, .25f, .5f, .75f, 1.f})
        for (float y : {0.f, .5f, 1.f}) count += isInside(box.min + box.size() * Vec{x, y}, corners);
    return count;
}
constexpr int allPoints = 15;

// All places around a point, the nearest first.
Corners placesAround(Vec middle, Vec apart, int rings) {
    Corners places;
    for (int ring = 0; ring <= rings; ++ring)
        for (int x = -ring; x <= ring; ++x)
            for (int y = -ring; y <= ring; ++y)
                if (std::max(std::abs(x), std::abs(y)) == ring)
                    places.push_back(middle + apart * Vec{static_cast<float>(x), static_cast<float>(y)});
    return places;
}
}  // namespace

// As large as there is room in the shape, near its middle. Where it couldn't be read, it stands beside the figure.
void GeometryPicture::writeName(const NamedShape& shape, Colour colour) const {
    constexpr float largest = 34, least = 24, beside = 28, tiny = 14;
    std::vector<Corners> outlines;
    for (const NamedShape& each : names) {
        outlines.emplace_back();
        for (Vec p : each.outline) outlines.back().push_back(origin + p * block);
    }
    const Corners& own = outlines[static_cast<size_t>(&shape - names.data())];
    Rect around, all;
    for (Vec p : own) around = united(around, Rect{p, p}.grownBy(0.01f));
    for (const Part& part : parts) all = united(all, part.box);
    std::string longest = shape.name + " = " + shape.area;
    auto isFree = [&](const Rect& box) {
        return std::none_of(parts.begin(), parts.end(),
                            [&](const Part& part) { return part.text && !intersected(part.box, box).isEmpty(); });
    };
    auto write = [&](Vec at, float letters) {
        const std::string& text = shape.isKnown ? longest : shape.name;
        const TextStyle style{.bold = true, .size = letters, .wraps = false, .colour = colour};
        const Vec size = sizeOfText(text, style);
        parts.push_back({nullptr,
                         TextLayout::make(text, style, size),
                         {},
                         {at - size / 2, at + size / 2},
                         shape.name,
                         text,
                         letters});
    };
    auto boxAt = [&](Vec at, float letters) {
        const Vec size = sizeOfText(longest, {.bold = true, .size = letters, .wraps = false});
        return Rect{at - size / 2, at + size / 2};
    };
    auto writeInside = [&](float from, float upTo) {
        for (float letters = from; letters >= upTo; letters -= 4)
            for (Vec at : placesAround(around.centre(), around.size() / 18, 8)) {
                const Rect box = boxAt(at, letters);
                if (pointsInside(box.grownBy(4), own) == allPoints && isFree(box)) return write(at, letters), true;
            }
        return false;
    };
    auto writeBeside = [&] {
        Vec target = around.centre();  // a free place in the shape, where the line ends
        [&] {
            for (float room : {lineWidth, lineWidth / 2})
                for (Vec at : placesAround(around.centre(), around.size() / 30, 14))
                    if (const Rect dot = Rect{at, at}.grownBy(room); pointsInside(dot, own) == allPoints && isFree(dot))
                        return void(target = at);
        }();
        for (Vec at : placesAround(target, {12, 12}, 40)) {
            const Rect box = boxAt(at, beside), room = united(all, box);
            if (room.width() > std::max(madeFor.x, all.width()) || room.height() > std::max(madeFor.y, all.height()) ||
                !isFree(box.grownBy(10)))
                continue;
            if (std::any_of(outlines.begin(), outlines.end(),
                            [&](const Corners& each) { return pointsInside(box.grownBy(lineWidth * 2), each) > 0; }))
                continue;
            const Vec start{std::clamp(target.x, box.min.x, box.max.x), std::clamp(target.y, box.min.y, box.max.y)};
            bool isClear = true;
            for (int i = 1; i <= 16; ++i) {
                const Vec p = start + (target - start) * (static_cast<float>(i) / 16);
                isClear &= isFree(Rect{p, p}.grownBy(lineWidth / 2));
            }
            if (!isClear) continue;
            auto line = std::make_shared<Shape>();
            line->line({start, target}, lineWidth / 2).disc(target, lineWidth);
            parts.push_back({line, nullptr, colour, line->bounds()});
            return write(at, beside), true;
        }
        return false;
    };
    if (writeInside(largest, least) || writeBeside()) return;
    longest = shape.area;  // its colour says whose it is
    if (!writeInside(largest, tiny)) write(around.centre(), tiny);
}

void GeometryPicture::fill(Vec room) const {
    if (room == madeFor) return;
    madeFor = room;
    parts.clear();
    GeometryDrawing drawing = draw(room);
    origin = drawing.origin;
    block = drawing.block;
    if (!lit.empty()) {
        std::vector<Vec> points;
        for (Vec p : lit) points.push_back(drawing.origin + p * drawing.block);
        drawing.parts.insert(drawing.parts.begin(), {Shape().line(points, lineWidth * 3), lightColour});
    }
    for (auto& part : drawing.parts)
        parts.push_back({std::make_shared<Shape>(part.shape), nullptr, part.colour, part.shape.bounds()});
    for (auto& label : drawing.labels) {
        Rect box{label.at - label.size / 2, label.at + label.size / 2};
        TextStyle style{.bold = true, .size = label.textSize, .wraps = false};
        parts.push_back({nullptr,
                         TextLayout::make(label.text, style, label.size),
                         {},
                         box,
                         label.place,
                         label.text,
                         label.textSize});
    }
    for (size_t i = 0; i < names.size(); ++i) writeName(names[i], shapeColours[i]);
    Rect all;
    for (const Part& part : parts) all = united(all, part.box);
    // An angle stays while its protractor turns, a line while it is drawn.
    middle = turn || shown.kind == "txt_IdentifyLines" ? Vec{} : all.centre();
}

void GeometryPicture::addTo(View& seen) {
    fill(seen.box.size());
    for (const Part& part : parts) {
        const bool isLight = !lit.empty() && &part == parts.data();
        DrawItem item =
            seen.item((isLight ? part.colour.withAlpha(static_cast<int>(255 * lightAlpha)) : part.colour) * tint);
        item.toPixels = item.toPixels * Affine::translation(seen.box.centre() - middle);
        item.box = part.box;
        item.shape = part.shape;
        item.text = part.text;
        seen.add(std::move(item), this);
    }
}

bool GeometryPicture::leavesFree(const Object& other) const {
    fill(object->size());
    Affine toMiddle =
        Affine::translation(middle - object->rect().centre()) * object->toWorld().inverse() * other.toWorld();
    Rect place = toMiddle.boundsOf(other.rect());
    constexpr float pixel = 8;  // exact enough
    for (const Part& part : parts) {
        if (intersected(part.box, place).isEmpty()) continue;
        if (part.text) return false;
        Mask mask = part.shape->drawn(Affine::scaling({1 / pixel, -1 / pixel}));
        for (int y = 0; y < mask.height; ++y)
            for (int x = 0; x < mask.width; ++x) {
                Vec at{(static_cast<float>(mask.left + x) + .5f) * pixel,
                       -(static_cast<float>(mask.top + y) + .5f) * pixel};
                if (mask.cover[y * mask.width + x] > 0 && place.contains(at)) return false;
            }
    }
    return true;
}
