/*
 * Puts a disc with a number on an object: `show` builds the parts, and `arrange` sizes disc and
 * digits from the shorter side of the room they have.
 */
#include "boards/count.h"

#include <algorithm>

#include "platform/show/text.h"
#include "shell/colours.h"

static Registered<Count> registered;

void Count::show(Object& thing, int number) {
    auto count = Object::make("Count", &thing);
    count->fillParent();
    auto disc = Object::make("Disc", count)->add<Image>();
    disc->setSprite(Sprite::named("shape-1"));
    disc->setColour(colours::helper);
    auto text = Object::make("Txt", disc->object)->add<Text>();
    text->object->fillParent();
    text->setColour({});
    text->set(std::to_string(number));
    // Added last, since `arrange` expects the disc and its text as first children.
    count->add<Count>();
}

// On the lower right corner: what is counted stays in view. Large things don't fill theirs.
void Count::arrange() {
    constexpr float part = 0.5f, smallest = 32, largest = 52;
    const float room = std::min(object->size().x, object->size().y);
    Object* disc = object->child(0);
    auto number = disc->child(0)->get<Text>();
    const bool hasTwoDigits = number->text().size() > 1;
    const float side = std::clamp(room * part, smallest, largest) * (hasTwoDigits ? 1.15f : 1);
    // In a room of 200 a disc 52 wide has its middle 40 from both edges; in one of 80 it is 40
    // wide and 16 inside.
    const float inside = std::max(side * 0.35f, room * 0.2f);
    disc->setAnchors({1, 0}, {1, 0});
    disc->setAnchoredPosition({-inside, inside});
    disc->setSizeDelta({side, side});
    number->setStyle({.bold = true, .size = side * (hasTwoDigits ? 0.58f : 0.8f), .wraps = false, .colour = {}});
}
