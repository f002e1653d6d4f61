// The field of a graph: columns of cells, each above the shape that it belongs to, and numbers at its edge.
#pragma once
#include "boards/coloured_shape.h"
#include "platform/show/graphic.h"
#include "platform/world/layout.h"

class GraphGrid : public Layout {
public:
    void fields(Fields& f) override;
    void arrange() override;
    void lay(const std::vector<ColouredShape>& columns, int rows);

    struct Place {
        int column = 0, row = 0;  // the lowest row is 0
        bool operator==(const Place&) const = default;
    };
    Object* cell(Place place) const;
    Place placeOf(const Object* cell) const;
    void join(std::vector<Place> places);  // by a line from cell to cell
    void showHeights();                    // dots lead from the number to each of these cells

private:
    Ref<Drawing> addDrawing(const std::string& name, Colour colour);
    Ref<Object> model;
    Ref<Drawing> line, heights;
    std::vector<Ref<Object>> cells, shapes, numbers;  // cells: column by column
    std::vector<Place> joined;
    int rows = 0;
};

// Any number of things alike, as large as the room allows.
class Crowd : public Layout {
public:
    void fields(Fields& f) override { f.may("wide", wide); }
    void arrange() override;

private:
    float wide = 1;  // each is so much wider than high
};

class ShapeCrowd : public Crowd {
public:
    void show(const std::vector<ColouredShape>& shapes);
    void useUp(size_t shape);  // it fades
    void count();              // each kind by itself
};
