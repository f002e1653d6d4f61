#include "shell/gate.h"

#include "platform/motion/tween.h"
#include "platform/world/world.h"
#include "shell/audio.h"

namespace {
double opensAt = 0;
int waiting = 0;  // presses whose work hasn't begun
constexpr float bounceLength = 0.3f;

// The size of every button is 1, whatever it is in this moment: it may still wobble.
void bounce(Object* button) {
    Audio::press();
    scaleTo(button, 0.94f, 0.08f);
    scaleTo(button, 1.03f, 0.12f).delay(0.08f);
    scaleTo(button, 1, 0.1f).delay(0.2f);
}
}  // namespace

bool Gate::hasPress() { return waiting > 0; }
bool Gate::isOpen() { return !hasPress() && world().time() >= opensAt; }
void Gate::open() { opensAt = 0; }
void Gate::closeFor(float seconds) { opensAt = world().time() + seconds; }

bool press(Object* button) {
    if (!Gate::isOpen()) return false;
    Gate::closeFor(0.5f);
    bounce(button);
    return true;
}

bool tick(Object* choice) {
    if (!Gate::isOpen()) return false;
    bounce(choice);
    return true;
}

PressedWait::PressedWait() : TimedWait(seconds(bounceLength)) { ++waiting; }
PressedWait::~PressedWait() { --waiting; }
