// A strip of landscape without an end: its pieces follow each other.
#pragma once
#include "platform/world/component.h"
#include "platform/world/object.h"

class LoopBackground : public Component {
public:
    void fields(Fields& f) override;
    void woken() override { roll(0); }
    void roll(float distance);
    float share = 1;  // of the way that the road goes: what is far away goes less
    float drift = 0;  // units a second by itself: clouds

private:
    float gone = 0;
};
