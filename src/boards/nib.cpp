/*
 * Shows a face, often with a small movement, and goes back to the calm one: blinking, hopping and
 * a wrong answer each leave a timed call to `rest`, which clears face, tween and timer alike.
 */
#include "boards/nib.h"

#include "platform/world/object.h"

static Registered<Nib> registered;

void Nib::show(Face wanted) {
    // In the order of `Face`, which is the index.
    static const Sprite faces[] = {Sprite::named("nib-hello"), Sprite::named("nib-cheer"), Sprite::named("nib-think"),
                                   Sprite::named("nib-blink")};
    face = wanted;
    object->get<Image>()->setSprite(faces[wanted]);
}

void Nib::hidden() {
    cancelCalls();
    rest();
}

Rect Nib::place() const {
    // His own turn and scale are left out, since the tweens change them.
    return (object->parent()->toWorld() * Affine::translation(object->position())).boundsOf(object->rect());
}

void Nib::setRoom(bool thereIs) {
    rest();
    object->setActive(thereIs);
}

void Nib::rest() {
    // Else the timer of a hop would end a puzzled face that came a second later after only 0.2
    // seconds.
    cancel(&Nib::rest);
    stopTweens(object);
    object->setRotation(0);
    object->setScale(1);
    show(Calm);
}

void Nib::answered(bool right) {
    if (!object->isShown()) return;
    if (right) return hop();
    rest();
    show(Puzzled);
    turnTo(object, -6, 0.25f).swings(2);
    after(1.4f, &Nib::rest);
}

void Nib::hop() {
    rest();
    show(Glad);
    punchScale(object, {0.06f, -0.16f}, 0.6f, 4, 0.4f);  // he crouches first: there is often a rule above him
    after(1.2f, &Nib::rest);
}

void Nib::blink() {
    if (face != Calm) return;
    show(Blinking);
    after(0.14f, &Nib::rest);
}
