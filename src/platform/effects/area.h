// Areas that notice each other: a car and a gate, a balloon and the upper edge.
#pragma once
#include <vector>

#include "platform/world/component.h"

class Area : public Component {
public:
    void fields(Fields& f) override;
    void frame() override;
    void hidden() override;

    bool meets(const Area& other) const;  // their rectangles, also turned and scaled ones
    Handler entered, left;                // with the other one's object

private:
    std::vector<Ref<Area>> within;
};
