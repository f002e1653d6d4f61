// Finds room for the names of two joined shapes: in the shape, or beside the figure and joined to it by a line.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/draw/geometry.h"

class ShapeNames {
public:
    using Points = std::vector<Vec>;
    struct Place {
        Rect box;
        float letters;                   // their size
        std::optional<Segment> pointer;  // into the shape, if the name stands beside it
    };
    std::vector<Points> shapes;     // their outlines
    std::vector<Points> lines;      // of the figure: no name lies over one
    std::vector<Rect> texts;        // that stand there
    std::vector<Segment> pointers;  // that lead to texts
    Vec room;
    float lineWidth = 6;

    void take(const Place& place);  // then nothing else stands there
    std::optional<Place> placeOf(size_t shape, const std::string& name) const;
    Place tightPlaceOf(size_t shape, const std::string& name) const;  // where nothing else is left

private:
    std::optional<Place> inside(size_t shape, const std::string& name, float largest, float least) const;
    std::optional<Place> beside(size_t shape, const std::string& name) const;
    Vec middleOf(size_t shape) const;
    bool isFree(const Rect& box, float toTexts, float toLines) const;
    bool isClear(Vec from, Vec to, size_t shape) const;
};
