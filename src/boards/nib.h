// Nib the hedgehog watches from the corner of the panel, where the question leaves room for him. He is glad about a
// right answer, and only tilts his head at a wrong one.
#pragma once
#include "platform/show/graphic.h"

class Nib : public Component {
public:
    void fields(Fields& f) override;
    void hidden() override { rest(); }
    void setRoom(bool thereIs);
    void answered(bool right);

private:
    void rest();
    Sprite calm, glad;
};
