/*
 * Shows one tile and animates it; which tiles are free or leave is decided by its caller. write()
 * has to come before setFree(), which derives the bright and the dark face from the colour kept
 * there.
 */
#include "games/tiles/tile.h"

#include "platform/control/button.h"
#include "platform/show/text.h"
#include "shell/colours.h"

namespace {
Registered<NumberTile> registered;
constexpr Colour lit{0xFF, 0xFF, 0xFF};

Colour darker(Colour c) {
    auto part = [](std::uint8_t value) { return static_cast<std::uint8_t>(value * 156 / 255); };
    return {part(c.r), part(c.g), part(c.b)};
}
}  // namespace

void NumberTile::fields(Fields& f) {
    f("face", face);
    f("text", text);
    f.state("number", number);
    f.state("colour", colour);
}

void NumberTile::write(int which, int value) {
    number = which;
    text->set(std::to_string(value));
    // The colours begin with the one for 2, so a value below 2 would reach in front of them.
    colour = colours::blocks[value - 2];
    face->setColour(colour);
}

void NumberTile::setFree(bool isFree) {
    Colour wanted = isFree ? colour : darker(colour);
    // Nothing to change, so no new fade is started. Brightening takes a quarter of a second,
    // darkening none.
    if (object->get<Button>()->isEnabled() == isFree && face->colour() == wanted) return;
    object->get<Button>()->setEnabled(isFree);
    colourTo(face, wanted, isFree ? 0.25f : 0);
}

void NumberTile::flyTo(Object* place, Vec at, float scale, float seconds) {
    // Keeps the tile where it is seen while its parent changes; the flight starts from there.
    if (object->parent() != place) object->setParent(place, Keep::WorldPlace);
    moveTo(object, at, seconds).ease(Ease::OutQuad);
    scaleTo(object, scale, seconds).ease(Ease::OutBack);
}

void NumberTile::vanish(float delay) {
    scaleTo(object, object->scale() * 1.2f, 0.1f).delay(delay);
    // Shrinking waits until the growing is over, then the object is destroyed.
    scaleTo(object, 0, 0.15f).ease(Ease::InQuad).delay(delay + 0.1f).then(this, &NumberTile::gone);
}

void NumberTile::gone() { destroy(object); }

void NumberTile::light() {
    colourTo(face, lit, 0.3f);
    scaleTo(object, 1.15f, 0.4f).swings();
}
