// A value that a finger or the arrows move.
#pragma once
#include "platform/control/control.h"
#include "platform/show/graphic.h"

class Slider : public Control {
public:
    void fields(Fields& f) override;
    void started() override;
    void pressed(const Touch& touch) override;
    bool wantsDrag(const Touch& touch, Vec way) override;
    void dragged(const Touch& touch) override;
    bool editsWith(const KeyPress& press) override;  // the arrows move it

    float value() const { return now; }
    void set(float value, bool tells = false);
    Handler changed;  // with the new value

private:
    void follow(const Touch& touch);
    Ref<Object> knob;
    Ref<Image> bar;  // filled up to the value
    float least = 0, most = 1, step = 0, now = 0;
};
