// Nib the hedgehog watches from the corner of the panel, where the question leaves room for him. He blinks now and
// then, is glad about a right answer, wonders about a wrong one, and hops when he is tapped.
#pragma once
#include "platform/input/receiver.h"
#include "platform/show/graphic.h"

class Nib : public Receiver {
public:
    void fields(Fields&) override {}
    void clicked(const Touch&) override { hop(); }
    void shown() override { every(6, &Nib::blink); }
    void hidden() override;
    Rect place() const;  // at rest: he may be glad or wonder just now
    void setRoom(bool thereIs);
    void answered(bool right);

private:
    enum Face { Calm, Glad, Puzzled, Blinking };
    void show(Face face);
    void hop();
    void rest();
    void blink();
    Face face = Calm;
};
