// A balloon with a sum on it. It rises and sways; a finger on it pops it at once.
#pragma once
#include "platform/control/control.h"
#include "platform/world/object.h"

class Balloon : public Control {
public:
    void fields(Fields& f) override;
    void write(const std::string& sum, Colour colour);
    void pressed(const Touch&) override { submit(); }  // it doesn't wait for the finger to go
    void clicked(const Touch&) override {}
    void submit() override;

    void rise(float seconds, Vec sky, double time);  // the time is for swaying
    bool isAway() const;                             // above the sky, unpopped
    bool isHalfWay() const;
    void shrink(float seconds);  // popped: grows a little, then it is gone
    Ref<Object> releaseNumber(const std::string& shown, Colour colour, Object* to);  // it goes its own way

    int worth = 0;     // what its sum is worth
    float column = 0;  // where it rises: -0.5 is at the left edge of the sky, 0.5 at the right one
    bool isPopped = false;

private:
    Ref<Object> picture;
    Ref<class Text> number;
    Handler popped;
    float age = 0;
};
