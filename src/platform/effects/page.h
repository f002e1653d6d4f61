// A page that turns away: it lies over its rectangle, shows a snapshot, and curls up from its lower right corner until
// what is below can be seen; in a language that reads from the right, from the left one.
#pragma once
#include "platform/show/graphic.h"

class TurningPage : public Graphic {
public:
    void addTo(View& view) override;
    bool covers(Vec) const override { return false; }

    void show(const Sprite& page);  // lies flat
    void setTurned(float part);     // 0: flat, 1: gone
    static const TweenProperty turnedProperty;

private:
    Sprite page;
    Vec size;  // that it had: what is below may be higher or wider by now
    float turned = 0;
};

TweenHandle turnPage(TurningPage* page, float seconds);
