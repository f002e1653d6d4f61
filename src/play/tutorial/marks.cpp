#include "play/tutorial/marks.h"

#include <cmath>

#include "platform/motion/tween.h"
#include "platform/show/graphic.h"
#include "platform/show/text.h"
#include "shell/audio.h"

namespace {
Registered<TutorialMarks> registered;
constexpr Colour yellow{0xFF, 0xB8, 0x1C}, green{0x1F, 0x9D, 0x55}, blue{0x33, 0x51, 0xA5};
constexpr float frameRoom = 6, flight = 0.8f, growth = 0.5f;
}  // namespace

void TutorialMarks::fields(Fields&) {}

void TutorialMarks::clear() {
    for (Object* mark : std::vector<Object*>(object->children())) destroy(mark);
}

Rect TutorialMarks::placeOf(const Object& thing) const {
    Rect world = thing.toWorld().boundsOf(thing.rect());
    return object->toWorld().inverse().boundsOf(world);
}

Object* TutorialMarks::add(const std::string& name, const char* sprite, Rect place) {
    Object* mark = Object::make(name, object);
    mark->setAnchors(object->placing().pivot, object->placing().pivot);
    mark->setAnchoredPosition(place.centre());
    mark->setSizeDelta(place.size());
    if (sprite) {
        auto image = mark->add<Image>();
        image->setSprite(Sprite::named(sprite));
        image->takesTaps = false;
    }
    return mark;
}

void TutorialMarks::ring(const std::vector<Object*>& around, bool isResult) {
    Rect place;
    for (Object* thing : around) place = place.isEmpty() ? placeOf(*thing) : united(place, placeOf(*thing));
    if (place.isEmpty()) return;
    auto image = add(isResult ? "Result" : "Ring", "ring", place.grownBy(frameRoom))->get<Image>();
    image->setColour(isResult ? green : yellow);
    tween(image, Graphic::alphaProperty, {0.2f}, 0.3f).swings(isResult ? 2 : 4);
    Audio::play(isResult ? "star" : "choose");
}

void TutorialMarks::arrow(Object* from, Object* to) {
    Vec start = placeOf(*from).centre(), way = placeOf(*to).centre() - start;
    float length = way.length();
    Object* arrow = add("Arrow", nullptr, {start, start});
    auto shape = Shape();
    constexpr float width = 8, head = 18;
    shape.line({{0, 0}, {length - head, 0}}, width);
    shape.line({{length - head * 1.6f, head}, {length - head * 0.4f, 0}, {length - head * 1.6f, -head}}, width);
    auto drawing = arrow->add<Drawing>();
    drawing->setShape(shape);
    drawing->setColour(blue);
    drawing->takesTaps = false;
    arrow->setRotation(std::atan2(way.y, way.x) * 180 / static_cast<float>(M_PI));
    arrow->setScale({0.05f, 1});
    scaleXTo(arrow, 1, growth);
}

void TutorialMarks::fly(const std::string& text, Object* from, Object* to) {
    Rect start = placeOf(*from), end = placeOf(*to);
    Object* flying = add("Flying", nullptr, start);
    auto number = flying->add<Text>();
    if (auto like = from->getBelow<Text>()) number->setStyle(like->style());
    number->set(text);
    number->setColour(blue);
    number->takesTaps = false;
    moveTo(flying, end.centre(), flight).ease(Ease::InOutSine);
    float scale = start.size().y > 0 ? end.size().y / start.size().y : 1;
    scaleTo(flying, std::min(scale, 1.5f), flight);
    Audio::play("page");
}
