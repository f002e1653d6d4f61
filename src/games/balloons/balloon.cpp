/*
 * Moves a balloon by its age and tells the game when it is touched. The game calls rise for each
 * frame, until shrink marks the balloon as popped and its animation takes over.
 */
#include "games/balloons/balloon.h"

#include <cmath>

#include "engines/expressions/evaluator.h"
#include "platform/data/characters.h"
#include "platform/show/text.h"

namespace {
Registered<Balloon> registered;
constexpr float riseLasts = 28, lifeLasts = 14;  // it slows down on its way, and is out of sight at half time
constexpr float sway = 4;                        // degrees to each side
constexpr float lowSky = 560, smaller = 0.8f;

// At 14 of 28 seconds this is 1 - 0.5 * 0.5 = 0.75.
float risen(float age) { return 1 - (1 - age / riseLasts) * (1 - age / riseLasts); }
}  // namespace

void Balloon::fields(Fields& f) {
    Control::fields(f);
    f("picture", picture);
    f("number", number);
    f("popped", popped);
}

void Balloon::write(const std::string& sum, Colour colour) {
    worth = wholeValue(sum).value_or(0);
    number->set(replaced(replaced(sum, "*", "×"), "-", "−"));
    picture->get<Image>()->setColour(colour);
}

void Balloon::submit() {
    // Only shrink sets isPopped, so a balloon whose tap the game ignores can be tapped again.
    if (!isPopped) popped(object);
}

void Balloon::rise(float seconds, Vec sky, double time) {
    if (isPopped) return;
    age += seconds;
    object->setScale(sky.y < lowSky ? smaller : 1);
    // Scaled so that lifeLasts brings it from just below the sky to just above: with 600 and a
    // balloon of 100, way is 933, and 0.75 of it is 700, from -350 to 350.
    float high = object->size().y * object->scale().y, way = (sky.y + high) / risen(lifeLasts);
    object->setAnchoredPosition(
        {column * (sky.x - object->size().x * object->scale().x), -(sky.y + high) / 2 + way * risen(age)});
    object->setRotation(sway * std::sin(static_cast<float>(time) * 2 + column * 20));
}

bool Balloon::isAway() const { return !isPopped && age >= lifeLasts; }
bool Balloon::isHalfWay() const { return object->anchoredPosition().y >= 0; }

void Balloon::shrink(float seconds) {
    isPopped = true;
    scaleTo(object, object->scale() * 1.1f, seconds * 0.3f);
    scaleTo(object, 0, seconds * 0.7f).ease(Ease::InBack).delay(seconds * 0.3f);
}

Ref<Object> Balloon::releaseNumber(const std::string& shown, Colour colour, Object* to) {
    number->set(shown);
    number->setColour(colour);
    // Out of the balloon, the number no longer shrinks or goes with it; the caller has to destroy
    // it.
    number->object->setParent(to, Keep::WorldPlace);
    number->object->setRotation(0);
    return number->object;
}
