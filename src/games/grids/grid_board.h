// A puzzle as the child sees it. The boxes fill the room there is.
#pragma once
#include "games/grids/puzzle.h"
#include "platform/world/layout.h"

class GridBoard : public Layout {
public:
    void fields(Fields& f) override;
    void arrange() override;

    void build(const Puzzle& puzzle);
    void refresh(const Puzzle& puzzle, int asked, bool wholeLines);    // green when solved, or when a whole line is
    void write(int cell, const std::string& text, size_t places = 0);  // with a line for each digit that is missing
    Object* at(int cell) const { return boxes[cell]; }
    int cellOf(const Object* box) const;

private:
    Ref<Object> model;
    Handler chosen;  // an open blank was pressed
    std::vector<Ref<Object>> boxes;
    std::vector<Vec> places;  // the middle of each, in boxes from the upper left corner
    Vec all;
    float widest = 0;  // text, in parts of its font size: all have one size
};
