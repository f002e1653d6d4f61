// The input gate: closed for a moment after each press, so that a second one can't get in before the first has done its
// work. A later request replaces an earlier one, even if it is shorter.
#pragma once
#include "platform/world/sequence.h"

class Object;

class Gate {
public:
    static bool isOpen();
    static bool hasPress();  // a button was pressed, and its work hasn't begun
    static void open();
    static void closeFor(float seconds);
};

// What every button does first: nothing while the gate is closed, else it closes it, clicks, and bounces. The button's
// own work comes when that has ended: `if (!press(button)) co_return; co_await pressed();`
bool press(Object* button);

// Until that work begins no other press gets in, however long a frame takes.
struct PressedWait : TimedWait {
    PressedWait();
    ~PressedWait();
    PressedWait(const PressedWait&) = delete;
};
inline PressedWait pressed() { return {}; }

// For a choice that changes nothing but its own popup: others can follow as fast as a finger moves.
bool tick(Object* choice);
