/*
 * Lays out a graph's cells, numbers and shapes, and crowds of shapes to count. The grid creates
 * its parts in lay and keeps them in lists; arrange derives their sizes and places from the room,
 * and redraws the joining line and the dots from the joined places. Cells are stored column by
 * column from the bottom up, and the translation between cell and place rests on that order. A
 * crowd has no list of its own and works on its object's children.
 */
#include "games/graphs/graph_grid.h"

#include <algorithm>

#include "boards/count.h"
#include "boards/squares.h"
#include "platform/motion/tween.h"
#include "platform/show/text.h"
#include "shell/colours.h"

namespace {
Registered<GraphGrid> grid;
Registered<Crowd> crowd;
Registered<ShapeCrowd> shapeCrowd;
constexpr float gap = 4, numberWidth = 0.6f;  // of a cell's height
constexpr float pointRadius = 24;
constexpr float widest = 3, largest = 120, usedUp = 0.2f;

Object* addShape(Object* to, const ColouredShape& shape) {
    Object* added = Object::make("Shape_" + std::to_string(to->children().size()), to);
    auto image = added->add<Image>();
    image->setSprite(shape.sprite);
    image->setColour(shape.colour);
    // Taps pass the shapes by.
    image->takesTaps = false;
    return added;
}

void clear(Object* object) { destroyChildren(object); }
}  // namespace

void GraphGrid::fields(Fields& f) { f("cell", model); }

void GraphGrid::lay(const std::vector<ColouredShape>& columns, int rowCount) {
    clear(object);
    object->setFixedDirection(true);
    rows = rowCount;
    cells.clear();
    shapes.clear();
    numbers.clear();
    joined.clear();
    for (int row = 1; row <= rows; ++row) {
        numbers.emplace_back(Object::make("Number_" + std::to_string(row), object));
        auto text = numbers.back()->add<Text>();
        text->setStyle({.bold = true, .size = 34, .leastSize = 20, .wraps = false});
        text->set(std::to_string(row));
    }
    for (size_t column = 0; column < columns.size(); ++column) {
        for (int row = 1; row <= rows; ++row) {
            // Names and printed numbers count from 1, places from 0.
            cells.emplace_back(model->copy("Cell_" + std::to_string(column + 1) + "_" + std::to_string(row)));
            cells.back()->setActive(true);
            cells.back()->setParent(object);
        }
        shapes.emplace_back(addShape(object, columns[column]));
    }
    // Clearing destroyed the old dots, so they stay away until showHeights. The line is made last,
    // after the cells it crosses.
    heights = nullptr;
    line = addDrawing("Line", colours::ink);
    sizesNew();
}

void GraphGrid::arrange() {
    if (cells.empty()) return;
    Vec room = object->size();
    const float columns = static_cast<float>(shapes.size());
    // One row more than the cells, for the shapes below them. Cells are at most 120 high, and
    // neither side may exceed three times the other. A room of 700 by 800 with 3 columns and 7
    // rows gives 100 high and about 194 wide.
    float high = std::min(largest, room.y / static_cast<float>(rows + 1));
    float wide = std::min(high * widest, room.x / (columns + numberWidth));
    high = std::min(high, wide * widest);
    // The lower left corner of the cells, so that the graph with its numbers and shapes is
    // centred. With 3 columns 100 wide, the numbers take 60 and the whole is 360: numbers from
    // -180 to -120, cells from -120 to 180.
    const Vec left{-(columns - numberWidth) * wide / 2, -static_cast<float>(rows - 1) * high / 2};
    auto at = [&](int column, int row) {
        return left + Vec{(static_cast<float>(column) + .5f) * wide, (static_cast<float>(row) + .5f) * high};
    };
    auto put = [](Object* part, Vec centre, Vec size) {
        part->setAnchoredPosition(centre);
        part->setSizeDelta(size);
    };
    for (int row = 0; row < rows; ++row)
        put(numbers[row], at(0, row) - Vec{(wide + numberWidth * wide) / 2, 0}, {numberWidth * wide, high});
    for (size_t i = 0; i < cells.size(); ++i) {
        auto [column, row] = placeOf(cells[i]);
        put(cells[i], at(column, row), {wide - gap, high - gap});
    }
    const float side = std::min(wide, high) - 2 * gap;
    // Row -1 is the row below the cells.
    for (size_t i = 0; i < shapes.size(); ++i) put(shapes[i], at(static_cast<int>(i), -1), {side, side});

    Shape drawn;
    std::vector<Vec> points;
    for (Place place : joined) points.push_back(at(place.column, place.row));
    // A single place gives no line; the empty shape then wipes out what was drawn before.
    if (points.size() > 1) drawn.line(points, 10);
    line->setShape(std::move(drawn));
    if (!heights) return;
    Shape dots;
    // From the left edge of the cells to just short of the point, at the point's own height.
    for (Place place : joined)
        dots.dots({at(0, place.row) - Vec{wide / 2, 0}, at(place.column, place.row) - Vec{pointRadius, 0}}, 7, 9);
    heights->setShape(std::move(dots));
}

// With 7 rows, column 2 and row 3 give index 17; placeOf turns it back by 17 / 7 = 2 and 17 % 7 =
// 3. The place must lie in the grid, as nothing is checked.
Object* GraphGrid::cell(Place place) const { return cells[place.column * rows + place.row]; }

// A cell that isn't in the grid gives the column just past the last, so callers must pass one of
// its own.
GraphGrid::Place GraphGrid::placeOf(const Object* cell) const {
    int index = static_cast<int>(std::find(cells.begin(), cells.end(), cell) - cells.begin());
    return {index / rows, index % rows};
}

void GraphGrid::join(std::vector<Place> places) {
    joined = std::move(places);
    sizesNew();
}

void GraphGrid::showHeights() {
    constexpr Colour sun{0xFF, 0xB8, 0x1C};
    heights = addDrawing("Heights", sun);
    heights->object->setIndex(line->object->index());  // below it
    sizesNew();
}

Ref<Drawing> GraphGrid::addDrawing(const std::string& name, Colour colour) {
    auto drawing = Object::make(name, object)->add<Drawing>();
    drawing->setColour(colour);
    drawing->takesTaps = false;
    return drawing;
}

void ShapeCrowd::show(const std::vector<ColouredShape>& all) {
    clear(object);
    for (const ColouredShape& shape : all) addShape(object, shape);
    sizesNew();
}

// Solves for squares in a room narrowed by the factor, then stretches the result. With wide at 2,
// a room of 400 by 200 is treated as 200 by 200, and a square of 50 centred at x 30 becomes 100 by
// 50 at x 60. Inactive children take no room.
void Crowd::arrange() {
    std::vector<Object*> all = object->children();
    std::erase_if(all, [](Object* child) { return !child->isActive(); });
    if (all.empty()) return;
    const Vec room = object->size();
    Squares squares(static_cast<int>(all.size()), {room.x / wide, room.y}, 8);
    squares.side = std::min(squares.side, largest);
    for (size_t i = 0; i < all.size(); ++i) {
        const Vec middle = squares.at(static_cast<int>(i));
        all[i]->setAnchoredPosition({middle.x * wide, middle.y});
        all[i]->setSizeDelta({squares.side * wide, squares.side});
    }
}

// The index is the position in the list given to show, since children are added in that order.
void ShapeCrowd::useUp(size_t shape) {
    Object* used = object->children()[shape];
    fadeTo(used->get<Image>(), usedUp, 0.2f);
    punchScale(used, {.2f, .2f}, 0.4f, 4, 0.4f);
}

void ShapeCrowd::count() {
    const auto all = object->children();
    auto colourOf = [](const Object* shape) { return shape->get<Image>()->colour(); };
    // Kinds are told apart by colour alone: red, blue, red are numbered 1, 1, 2. Two kinds of one
    // colour would be counted together.
    for (auto shape = all.begin(); shape != all.end(); ++shape)
        Count::show(**shape, 1 + static_cast<int>(std::count_if(all.begin(), shape, [&](const Object* other) {
                                 return colourOf(other) == colourOf(*shape);
                             })));
}
