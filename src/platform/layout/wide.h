#pragma once
#include "platform/world/component.h"
#include "platform/world/object.h"

// Another place for the same thing.
class OtherPlace : public Component {
public:
    void fields(Fields& f) override;

protected:
    Placing placing() const;

private:
    std::string to = "centre", edges;
    Vec at, size;
    float scale = 1;
    bool isHidden = false;  // it isn't there at all
};

// On screens that are wider than high:
//
//     <Object to="acrossBottom" size="-48 360" Wide.to="downRight" Wide.size="420 -48" Wide.at="-24 0">
class Wide : public OtherPlace {
public:
    void woken() override;
    void shown() override { follow(); }
    int order() const override { return -100; }  // before those that arrange what is in it
    static bool isNow();
    void follow();  // back to the place that the template gives

private:
    void resized(Vec) { follow(); }
    Placing upright;
    bool known = false;
};

// On wide screens, while something long needs their whole height.
class Long : public OtherPlace {
public:
    static void arrange(const Object& screen, bool isLong);  // all that have such a place
};

// Shrinks its object until it fits its parent, with some room around it: a popup on a low or narrow screen. One that
// grows then takes all the room that is left on an upright screen.
class FitsIn : public Component {
public:
    void fields(Fields& f) override;
    void woken() override;
    void shown() override { follow(); }

private:
    void follow();
    void resized(Vec) { follow(); }
    float above = 0, below = 0, aside = 0;  // what sticks out of it, in its own units
    bool grows = false;
};
