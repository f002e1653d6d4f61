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

void GeometryPicture::fill(Vec room) const {
    if (room == madeFor) return;
    madeFor = room;
    parts.clear();
    GeometryDrawing drawing = draw(room);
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
        parts.push_back({nullptr, TextLayout::make(label.text, style, label.size), {}, box});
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
