#include "boards/answer_box.h"

#include <algorithm>

#include "platform/motion/tween.h"
#include "platform/show/graphic.h"
#include "platform/world/object.h"

static void removeMark(Object& box) {
    if (auto mark = box.find("Mark")) destroy(mark);
}

void showBox(Object& box, bool isNext) {
    static const Sprite empty = Sprite::named("cell"), next = Sprite::named("cell-now");
    auto image = box.get<Image>();
    if (!image) return;
    image->setSprite(isNext ? next : empty);
    image->setColour({});
    removeMark(box);
    stopTweens(&*image);
    if (isNext) tween(&*image, Graphic::alphaProperty, {120}, 0.9f).swings(10);  // it breathes: write here
}

void markBox(Object& box, bool right) {
    constexpr Colour green{0, 255, 37, 200}, red{255, 0, 0, 200};
    if (auto image = box.get<Image>()) {
        stopTweens(&*image);
        image->setColour(right ? green : red);
    }
    removeMark(box);
    Object* mark = Object::make("Mark", &box);
    mark->add<Image>()->setSprite(Sprite::named(right ? "check" : "cross"));
    float size = std::clamp(box.size().y * 0.42f, 24.f, 44.f);
    mark->setAnchors({.5f, 0}, {.5f, 0});
    mark->setSizeDelta({size, size});
    mark->setAnchoredPosition({0, 0});
    if (right)
        punchScale(&box, box.scale() * 0.12f, 0.4f, 4, 0.4f);
    else
        shakeRotation(&box, 7, 0.4f, 10, 0);  // its place may change meanwhile: a window can be turned
}
