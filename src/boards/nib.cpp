#include "boards/nib.h"

#include "platform/world/object.h"

static Registered<Nib> registered;

void Nib::fields(Fields& f) {
    f("calm", calm);
    f("glad", glad);
}

void Nib::setRoom(bool thereIs) {
    rest();
    object->setActive(thereIs);
}

void Nib::rest() {
    cancelCalls();
    stopTweens(object);
    object->setRotation(0);
    object->setScale(1);
    object->get<Image>()->setSprite(calm);
}

void Nib::answered(bool right) {
    if (!object->isShown()) return;
    rest();
    if (right) {
        object->get<Image>()->setSprite(glad);
        punchScale(object, {0.12f, 0.16f}, 0.6f, 4, 0.4f);
        after(1.2f, &Nib::rest);
    } else {
        turnTo(object, -12, 0.25f).swings(2);
    }
}
