#include "boards/geometry_picture.h"

#include "platform/world/object.h"

static Registered<GeometryPicture> registered;
static constexpr Colour lightColour{0xFF, 0xCB, 0x3D};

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

void GeometryPicture::nameShapes(std::vector<std::pair<std::vector<Vec>, std::string>> next) {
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
                return {toWorld.boundsOf(part.box.grownBy(8)), part.size * object->toWorld().d};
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
        return {toWorld.boundsOf(best->box.grownBy(8)), best->size * object->toWorld().d};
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
                      .protractor = turn};
    return shown.figure ? drawFigure(*shown.figure, look, values) : drawGeometry(shown, view, look);
}

namespace {
constexpr float leastName = 14;

bool isWithin(const Rect& box, const std::vector<Vec>& corners) {
    auto isInside = [&](Vec p) {
        bool inside = false;
        for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
            const Vec a = corners[i], b = corners[j];
            if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
        }
        return inside;
    };
    return isInside(box.min) && isInside(box.max) && isInside({box.min.x, box.max.y}) &&
           isInside({box.max.x, box.min.y});
}
}  // namespace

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
    static constexpr Colour colours[] = {{0xC2, 0x25, 0x5C}, {0x33, 0x51, 0xA5}};
    for (size_t i = 0; i < names.size(); ++i) {
        std::vector<Vec> corners;
        Rect around;
        for (Vec p : names[i].first) {
            corners.push_back(drawing.origin + p * drawing.block);
            around = united(around, Rect{corners.back(), corners.back()}.grownBy(0.01f));
        }
        const std::string& text = names[i].second;
        auto put = [&](Vec at, float letters) {
            TextStyle style{.bold = true, .size = letters, .wraps = false, .colour = colours[i % 2]};
            Vec size = sizeOfText(text, style);
            Rect box{at - size / 2, at + size / 2};
            const bool isFree =
                letters <= leastName ||
                (isWithin(box.grownBy(4), corners) && std::none_of(parts.begin(), parts.end(), [&](const Part& part) {
                     return part.text && !intersected(part.box, box).isEmpty();
                 }));
            if (isFree)
                parts.push_back(
                    {nullptr, TextLayout::make(text, style, size), {}, box, text.substr(0, 2), text, letters});
            return isFree;
        };
        [&] {  // as large as there is room, and near the middle
            for (float letters = 34;; letters -= 4)
                for (int ring = 0; ring <= 8; ++ring)
                    for (int x = -ring; x <= ring; ++x)
                        for (int y = -ring; y <= ring; ++y)
                            if (std::max(std::abs(x), std::abs(y)) == ring &&
                                put(around.centre() + Vec{static_cast<float>(x) * around.width(),
                                                          static_cast<float>(y) * around.height()} /
                                                          18,
                                    letters))
                                return;
        }();
    }
    Rect all;
    for (const Part& part : parts) all = united(all, part.box);
    middle = turn ? Vec{} : all.centre();  // the angle stays while its protractor turns
}

void GeometryPicture::addTo(View& seen) {
    fill(seen.box.size());
    for (const Part& part : parts) {
        DrawItem item = seen.item(part.colour * tint);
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
                if (mask.cover[static_cast<size_t>(y * mask.width + x)] > 0 && place.contains(at)) return false;
            }
    }
    return true;
}
