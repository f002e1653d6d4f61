// Sparks for a reward: many small pictures that fly up, turn and fall.
#pragma once
#include <vector>

#include "platform/show/graphic.h"

class Sparks : public Graphic {
public:
    void fields(Fields& f) override;
    void frame() override;
    bool needsFrames() const override { return !flying.empty(); }
    void addTo(View& view) override;
    void hidden() override { flying.clear(); }
    bool covers(Vec) const override { return false; }

    void burst(Vec from = {});  // the middle of its object, or another place in its units

private:
    struct Spark {
        Vec at, speed;
        float age, turn, size;
        Colour colour;
    };
    Sprite sprite;
    std::vector<Colour> colours;
    int count = 24;
    float speed = 700, gravity = 1400, life = 1.2f, size = 40;
    std::vector<Spark> flying;
};
