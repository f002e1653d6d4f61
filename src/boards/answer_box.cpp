#include "boards/answer_box.h"

#include "platform/motion/tween.h"
#include "platform/show/graphic.h"
#include "platform/world/object.h"

void showBox(Object& box, bool isNext) {
    static const Sprite empty = Sprite::named("cell"), next = Sprite::named("cell-now");
    auto image = box.get<Image>();
    if (!image) return;
    image->setSprite(isNext ? next : empty);
    image->setColour({});
}

void markBox(Object& box, bool right) {
    constexpr Colour green{0, 255, 37, 200}, red{255, 0, 0, 200};
    if (auto image = box.get<Image>()) image->setColour(right ? green : red);
    if (right)
        punchScale(&box, box.scale() * 0.12f, 0.4f, 4, 0.4f);
    else
        shakeRotation(&box, 7, 0.4f, 10, 0);  // its place may change meanwhile: a window can be turned
}
