// A second place for the same thing, on screens that are wider than high:
//
//     <Object to="acrossBottom" size="-48 360" Wide.to="downRight" Wide.size="420 -48" Wide.at="-24 0">
#pragma once
#include "platform/world/component.h"
#include "platform/world/object.h"

class Wide : public Component {
public:
    void fields(Fields& f) override;
    void woken() override;
    void shown() override { follow(); }
    int order() const override { return -100; }  // before those that arrange what is in it
    static bool isNow();
    void follow();  // back to the place that the template gives

private:
    void resized(Vec) { follow(); }
    std::string to = "centre", edges;
    Vec at, size;
    float scale = 1;
    bool isHidden = false;  // it isn't there at all
    Placing upright;
    bool known = false;
};

// Shrinks its object until it fits its parent, with some room around it: a popup on a low or narrow screen.
class FitsIn : public Component {
public:
    void fields(Fields& f) override;
    void woken() override;
    void shown() override { follow(); }

private:
    void follow();
    void resized(Vec) { follow(); }
    float above = 0, below = 0, aside = 0;  // what sticks out of it, in its own units
};
