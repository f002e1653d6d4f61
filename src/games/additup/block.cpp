/*
 * Holds a block's number and marks and plays its movements. The marks isChosen and isCleared
 * change at once while colour and size follow over time, so the game can go by them without
 * waiting for an animation.
 */
#include "games/additup/block.h"

#include "platform/data/random.h"
#include "platform/show/text.h"

namespace {
Registered<AddUpBlock> registered;
constexpr Colour wrongColour{255, 0, 0};
constexpr float hop = 10;
}  // namespace

void AddUpBlock::fields(Fields& f) {
    f("circle", circle);
    f("face", face);
    f("number", number);
    f.state("value", value);
    f.state("chosen", isChosen);
    f.state("cleared", isCleared);
}

void AddUpBlock::write(int number, Colour colour) {
    value = number;
    this->colour = colour;
    this->number->set(std::to_string(number));
    face->setColour(colour);
}

void AddUpBlock::enter() {
    // The random delay keeps the blocks from all appearing at the same moment.
    float delay = dice().between(0.25f, 0.5f);
    object->setScale(0);
    scaleTo(object, 1.05f, 0.15f).ease(Ease::OutBack).delay(delay);
    scaleTo(object, 0.95f, 0.15f).ease(Ease::InBack).delay(delay + 0.15f);
    scaleTo(object, 1, 0.15f).ease(Ease::OutBack).delay(delay + 0.3f);
}

void AddUpBlock::choose(bool on) {
    isChosen = on;
    circle->setActive(on);
    object->setScale(1);
    if (on) punchScale(object, {0.12f, 0.12f}, 0.35f, 6, 0.5f);
}

void AddUpBlock::refuse() {
    isChosen = false;
    // The circle stays on until then, so the child still sees which blocks were too much.
    after(0.5f, &AddUpBlock::flash);
}

void AddUpBlock::flash() {
    circle->setActive(isChosen);  // it may have been chosen anew
    colourTo(face, wrongColour, 0.25f);
    colourTo(face, colour, 0.5f).delay(0.4f);
    shakePosition(object, {10, 10}, 0.5f);
}

void AddUpBlock::vanish() {
    isCleared = true;
    scaleTo(object, 1.2f, 0.12f);
    scaleTo(object, 0, 0.2f).ease(Ease::InBack).delay(0.12f);
}

void AddUpBlock::fallTo(Object* to) {
    object->setParent(to, Keep::WorldPlace);
    // Measured from the new parent, this is how far the block has to fall. It hops a little higher
    // first, then drops to the slot's origin.
    float height = object->anchoredPosition().y;
    moveTo(object, {0, height + hop}, 0.1f);
    moveTo(object, {}, 0.3f).ease(Ease::OutBack).delay(0.1f);
}
