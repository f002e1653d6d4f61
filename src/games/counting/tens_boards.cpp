// Numbers seen as tens and ones: counters in frames of ten, and blocks, of which ten make a bar.
#include <algorithm>

#include "boards/coloured_shape.h"
#include "games/counting/counting_board.h"

namespace {
class FramesBoard : public CountingBoard {
protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;

private:
    std::vector<Ref<Object>> places;
    // Moves on with each build, so the next question asks shapeColour for another index.
    size_t next = 0;
};

class BlocksBoard : public CountingBoard {
protected:
    void build(const CountingQuestion& question) override;
    void layOut(Vec room) override;

private:
    std::vector<Ref<Object>> bars, ones;
};

Registered<FramesBoard> frames;
Registered<BlocksBoard> blocks;

void FramesBoard::build(const CountingQuestion& question) {
    const int number = std::get<HowMany>(question).number;
    expected = {std::to_string(number)};
    places.clear();
    // Ten still fits one frame; 11 opens the second, with nine cells left empty.
    for (int i = 0; i < (number > 10 ? 20 : 10); ++i) {
        Object* place = picture("cell");
        if (i < number) {
            Object* counter = picture("shape-1", shapeColour(next));
            // With no size of its own, the counter follows its cell and covers 84 percent of it
            // each way, whatever side layOut picks.
            counter->setAnchors({.08f, .08f}, {.92f, .92f});
            counter->setSizeDelta({});
            counter->setParent(place);
        }
        places.emplace_back(add(place));
        if (i < number) comeIn(place->child(0), places.size());
    }
    ++next;
}

void FramesBoard::layOut(Vec room) {
    const bool areTwo = places.size() > 10;
    const float between = areTwo ? 28 : 0;
    // The space between the frames comes off the height first, so moving them apart stays within
    // the room. Five columns put ten cells into two full rows, and the split falls between rows.
    Squares squares(static_cast<int>(places.size()), room - Vec{0, between}, -4, 5);  // cells share their lines
    for (size_t i = 0; i < places.size(); ++i) {
        float apart = !areTwo ? 0 : i < 10 ? between / 2 : -between / 2;
        place(places[i], squares.at(static_cast<int>(i)) + Vec{0, apart}, {squares.side, squares.side});
    }
}

void BlocksBoard::build(const CountingQuestion& question) {
    const int number = std::get<HowMany>(question).number;
    expected = {std::to_string(number)};
    bars.clear();
    ones.clear();
    for (int i = 0; i < number / 10; ++i) bars.emplace_back(add(picture("block-ten")));
    for (int i = 0; i < number % 10; ++i) ones.emplace_back(add(picture("block-one")));
}

// A bar is exactly as long as ten blocks.
void BlocksBoard::layOut(Vec room) {
    constexpr float gap = 8;
    const auto rows = static_cast<float>(bars.size() + (ones.empty() ? 0 : 1));
    // Ten blocks must fit the width, and the rows with their spaces the height: 292 high with
    // three rows gives 300 / 3 - 8 = 92. At least one row is assumed, as the number 0 would divide
    // by zero.
    const float side = std::min(room.x / 10, (room.y + gap) / std::max(1.f, rows) - gap);
    // The middle of the top row. Once the bars are placed, y has moved on to the row of the ones.
    float y = (rows * (side + gap) - gap) / 2 - side / 2;
    for (const auto& bar : bars) {
        place(bar, {0, y}, {side * 10, side});
        y -= side + gap;
    }
    // Block 0 has its middle 4.5 sides left of centre, so its edge is flush with the left end of
    // the bars.
    for (size_t i = 0; i < ones.size(); ++i) place(ones[i], {side * (static_cast<float>(i) - 4.5f), y}, {side, side});
}
}  // namespace
