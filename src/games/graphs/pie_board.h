// A pie cut into equal slices. Each of them can be pressed.
#pragma once
#include "platform/show/graphic.h"
#include "platform/world/layout.h"

class PieBoard : public Layout {
public:
    void fields(Fields& f) override;
    void arrange() override;
    void cut(int slices);
    void colour(int slice, Colour colour);
    Object* slice(int number) const { return slices[number]; }
    Object* middleOf(int number) const { return slice(number)->find("Cross"); }
    int numberOf(const Object* slice) const;

private:
    Ref<Object> model;
    Ref<Drawing> cuts;
    std::vector<Ref<Object>> slices;
};

class PieSlice : public Drawing {
public:
    bool covers(Vec place) const override;
    void setShape(Vec newCentre, float newRadius, float newFrom, float newTo);

private:
    Vec centre;  // of the pie, seen from the middle of this slice
    float radius = 0, from = 0, to = 0;
};
