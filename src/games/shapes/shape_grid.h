// A box of a puzzle: nine cells, some with a coloured shape.
#pragma once
#include "engines/puzzles/shape_boxes.h"
#include "platform/show/graphic.h"
#include "platform/world/layout.h"

class ShapeGrid : public Layout {
public:
    void fields(Fields& f) override;
    void arrange() override;
    void show(const ShapeBox& box);

private:
    void addParts();
    bool hasCard = false;  // else it lies on something
    Ref<Object> card;
    Ref<Drawing> lines;
    std::vector<Ref<Image>> cells;
};
