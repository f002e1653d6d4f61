/*
 * Shows a puzzle as copies of one model box and fits them into the room. Everything rests on
 * build, which makes one box for each cell in the order of the cells, so that one index serves
 * cells, boxes and places. It measures in units of a box, and arrange turns these into real sizes.
 * Later changes go through refresh and write, which touch only text, colours and buttons.
 */
#include "games/grids/grid_board.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "boards/answer_box.h"
#include "platform/control/button.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "shell/colours.h"

namespace {
Registered<GridBoard> registered;
constexpr Colour quiet{0xE8, 0xF3, 0xFC}, solved{0xC4, 0xF4, 0xCC}, wrong{0xD0, 0x1F, 0x1F};
constexpr float largestBox = 130, overlap = 3;  // neighbours share a line
constexpr float forSign = 0.6f;                 // a column or row of signs without boxes is narrower

// How wide the columns are, or how high the rows: as wide as the widest in it, and nothing where nothing is.
struct Spaces {
    std::vector<float> sizes;
    void take(int place, float wanted) {
        sizes.resize(std::max(sizes.size(), static_cast<size_t>(place) + 1));
        sizes[place] = std::max(sizes[place], wanted);
    }
    // All sizes before it and half its own: sizes 1, 0.6, 1 have their middles at 0.5, 1.3 and
    // 2.1. The place must have been taken before.
    float middle(int place) const { return std::accumulate(sizes.begin(), sizes.begin() + place, sizes[place] / 2); }
    float all() const { return std::accumulate(sizes.begin(), sizes.end(), 0.f); }
};
}  // namespace

void GridBoard::fields(Fields& f) {
    f("model", model);
    f.may("chosen", chosen);
}

void GridBoard::build(const Puzzle& puzzle) {
    for (const auto& old : boxes) destroy(old);
    boxes.clear();
    Spaces columns, rows;
    const TextStyle style = model->find("Txt")->get<Text>()->style();
    widest = 0;
    for (const PuzzleCell& cell : puzzle.cells) {
        // Measured per unit of font size, so that arrange can scale it: a text 60 wide at size 40
        // counts 1.5.
        widest = std::max(widest, sizeOfText(cell.text, style).x / style.size);
        Object* box = model->copy(std::to_string(cell.row) + "_" + std::to_string(cell.column));
        if (!cell.isBox) {  // a sign between them: it reaches over the boxes, and leaves them their taps
            box->get<Image>()->setAlpha(0);
            for (Graphic* graphic : box->allBelow<Graphic>(true)) graphic->takesTaps = false;
        }
        if (cell.isBlank) box->add<Button>()->click = chosen;
        box->setActive(true);
        box->setParent(object);
        boxes.emplace_back(box);
        // The widest wins, so a column gets the narrow size only if it holds nothing but signs.
        float wanted = cell.isBox || wholeNumber(cell.text) ? 1 : forSign;
        columns.take(cell.column, wanted);
        rows.take(cell.row, wanted);
    }
    places.clear();
    // A second pass, because a later cell can still widen a column and move all that follow.
    for (const PuzzleCell& cell : puzzle.cells) places.emplace_back(columns.middle(cell.column), rows.middle(cell.row));
    all = {columns.all(), rows.all()};
    object->wantsOtherSize();
}

void GridBoard::arrange() {
    Vec room = object->size();
    // The overlap comes off first, since the last box reaches that far beyond its unit. A room 423
    // wide with 4.2 units gives a side of 100.
    float side = std::min({largestBox, (room.x - overlap) / all.x, (room.y - overlap) / all.y});
    constexpr float edges = 8;
    // The widest text decides for all boxes: with side 100 and widest 2 it is the smaller of 60
    // and 46.
    const float textSize = std::floor(std::min(side * 0.6f, (side - edges) / widest));
    for (size_t i = 0; i < boxes.size(); ++i) {
        boxes[i]->setSizeDelta({side + overlap, side + overlap});
        // Places count from the upper left corner downwards, positions from the middle upwards, so
        // y is turned round.
        boxes[i]->setAnchoredPosition({(places[i].x - all.x / 2) * side, (all.y / 2 - places[i].y) * side});
        writeLarge(*boxes[i], textSize);
    }
}

void GridBoard::refresh(const Puzzle& puzzle, int asked, bool wholeLines) {
    std::vector<bool> isGreen(puzzle.cells.size());
    for (size_t i = 0; i < isGreen.size(); ++i) isGreen[i] = !wholeLines && puzzle.cells[i].isSolved;
    // Green is only ever added here, so a cell at a crossing is green as soon as one of its lines
    // is complete.
    for (const auto& line : puzzle.lines)
        if (wholeLines && puzzle.isComplete(line))
            for (int cell : line) isGreen[cell] = true;
    for (size_t i = 0; i < isGreen.size(); ++i) {
        const PuzzleCell& cell = puzzle.cells[i];
        write(static_cast<int>(i), cell.isOpen() ? cell.given : cell.text);
        // Has to follow write, which paints the text in ink. An open cell with something in it
        // shows a slip.
        if (cell.isOpen()) boxes[i]->find("Txt")->get<Text>()->setColour(wrong);
        if (!cell.isBox) continue;
        showBox(*boxes[i], static_cast<int>(i) == asked);
        // A blank that is not green keeps the look showBox gave it.
        if (isGreen[i] || !cell.isBlank) boxes[i]->get<Image>()->setColour(isGreen[i] ? solved : quiet);
        // A blank that is no longer open loses its button and cannot be chosen again.
        if (auto button = boxes[i]->get<Button>(); button && !cell.isOpen()) destroy(button);
    }
}

void GridBoard::write(int cell, const std::string& text, size_t places) {
    writeDigits(*at(cell), text, places, true);
    at(cell)->find("Txt")->get<Text>()->setColour(colours::ink);
}

// For an object that is no box of this board the result is the number of boxes, which at must not
// be given.
int GridBoard::cellOf(const Object* box) const {
    return static_cast<int>(std::ranges::find(boxes, box, [](const auto& each) { return &*each; }) - boxes.begin());
}
