// Finds room for the values of a figure that is drawn in one size: each stands where nobody takes it for the value of
// another line, at its own or joined to it by a thin one.
#pragma once
#include <string>
#include <vector>

#include "engines/geometry/figure.h"

struct FigureValue {
    std::string place, text;  // "3", "D1" ..., see GeometryDrawing
    Vec from, to;             // its line, in blocks
    Vec outward;              // where it should rather stand
    bool isDotted;            // a dotted line has two sides
    float reach = .4f;        // so far from the middle of its line it may stand
    Vec beyond;               // of a whole diameter or diagonal: the end of the figure, where its number stands
    Vec size;                 // of its text

    Rect box;                       // where it stands
    std::vector<Segment> pointers;  // from a text that stands further away to its line
};

class ValuePlaces {
public:
    using Points = std::vector<Vec>;
    ValuePlaces(const Figure& shape, float block, float lineWidth, std::vector<Points> lines);
    float place(std::vector<FigureValue>& values, float most);  // what it costs; above `most` it gives up

    const float block;
    std::vector<Points> lines;  // that no text may touch: those of the figure, and the pointers
    std::vector<Segment> pointers;
    Rect around;  // the figure and its texts

private:
    Rect boxBeside(const FigureValue& value, float part, float side) const;
    bool placeAtLine(FigureValue& value) const;
    bool placeOutside(FigureValue& value) const;
    bool placeBeyond(FigureValue& value) const;
    bool isClear(const FigureValue& value, float side) const;
    bool canPoint(const Rect& box, const Segment& pointer, const FigureValue& value) const;
    bool crossesLine(const Segment& pointer) const;
    bool isApart(const Rect& box) const;
    bool hasOther(const Rect& area, const FigureValue& value, float side) const;
    float gap() const { return lineWidth * 1.5f; }

    const Figure& shape;
    const float lineWidth;
    std::vector<Rect> texts;
};
