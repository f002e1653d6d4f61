/*
 * Builds a times table out of copied cells and shows which gap is asked. build fills in all
 * products, hide turns some into gaps, ask leads two strips to one of them, and solve closes it. A
 * Button on a cell marks it as an open gap, and rest goes by that when it repaints the cell asked
 * before. build comes first, since the others look up their cells in what it made.
 */
#include "games/chart/chart_board.h"

#include "boards/answer_box.h"
#include "platform/control/button.h"
#include "platform/show/text.h"

namespace {
Registered<ChartBoard> registered;
constexpr Colour corner{0xFF, 0xB3, 0xA3}, heading{0xB9, 0xDC, 0xF8}, product{0xE8, 0xF3, 0xFC}, gap{0xFF, 0xE8, 0xA3},
    found{0xB5, 0xF2, 0xBF};
constexpr float between = 3;

void paint(Object& cell, Colour colour) {
    auto image = cell.get<Image>();
    stopTweens(image);  // nobody writes here any more
    image->setSprite({});
    image->setColour(colour);
}

void letBlink(Object* strip) {
    auto image = strip->get<Image>();
    stopTweens(image);
    image->setAlpha(100);
    fadeTo(image, 0.08f, 0.5f).swings();
}
}  // namespace

void ChartBoard::fields(Fields& f) {
    f("cell", cell);
    f("across", across);
    f("down", down);
    f("chosen", chosen);
}

// Row 0 and column 0 hold the headings, so a row is one longer than `numbers`: with 5, row 2 and
// column 3 give cell 15.
Object* ChartBoard::at(int row, int column) const { return cells[row * (numbers + 1) + column]; }

void ChartBoard::build(int count) {
    numbers = count;
    while (cells.size() < static_cast<size_t>((count + 1) * (count + 1))) {
        cells.emplace_back(cell->copy());
        cells.back()->setActive(true);
        cells.back()->setParent(object);
    }
    for (int row = 0; row <= count; ++row)
        for (int column = 0; column <= count; ++column) {
            Object* each = at(row, column);
            each->name = "Block_" + std::to_string(row) + "_" + std::to_string(column);
            // A button left from an earlier round would still make this cell a gap.
            if (auto button = each->get<Button>()) destroy(button);
            // Behind the first test the row or the column is 0, so both are equal only in the
            // corner.
            paint(*each, row > 0 && column > 0 ? product : row == column ? corner : heading);
            // Taking 0 as 1 gives the headings their own numbers: row 0, column 7 shows 7, while
            // row 3, column 4 shows 12.
            write(row, column, row == 0 && column == 0 ? "×" : std::to_string(std::max(row, 1) * std::max(column, 1)));
        }
    rest();
    object->wantsOtherSize();
}

void ChartBoard::write(int row, int column, const std::string& text) {
    auto label = at(row, column)->find("Txt")->get<Text>();
    label->set(text);
    // The size is a share of the cell's side, so text has to be written again whenever the side
    // changes. Charts from 10 on have three-digit products, which need smaller letters.
    label->setSize(side * (text == "?" ? .7f : numbers < 10 ? .58f : row == 0 || column == 0 ? .56f : .44f));
}

void ChartBoard::arrange() {
    if (cells.empty()) return;
    Vec room = object->size();
    // The side includes the space to the next cell, and the last cell needs none. With 333 of room
    // and 5 numbers it is 336 / 6 = 56, so cells are 53 wide.
    side = (std::min(room.x, room.y) + between) / static_cast<float>(numbers + 1);
    // Measured from the middle: with 5 numbers, column 0 lies 2.5 sides to the left and column 5
    // as far to the right. Rows are negated to put row 0 on top.
    auto centre = [&](float number) { return side * (number - static_cast<float>(numbers) / 2); };
    auto place = [&](Object* part, float column, float row, Vec size) {
        part->setAnchoredPosition({centre(column), -centre(row)});
        part->setSizeDelta(size);
    };
    for (int row = 0; row <= numbers; ++row)
        for (int column = 0; column <= numbers; ++column) {
            place(at(row, column), static_cast<float>(column), static_cast<float>(row),
                  {side - between, side - between});
            // The text stays; only its size follows the new side.
            write(row, column, at(row, column)->find("Txt")->get<Text>()->text());
        }
    auto row = static_cast<float>(askedRow), column = static_cast<float>(askedColumn);
    // The strip ends just before the asked cell: for column 4 it covers columns 0 to 3 around 1.5.
    // With none asked it has no length.
    place(across, (column - 1) / 2, row, {side * column, side});
    place(down, column, (row - 1) / 2, {side, side * row});
}

void ChartBoard::hide(int row, int column) {
    at(row, column)->add<Button>()->click = chosen;
    paint(*at(row, column), gap);
    write(row, column, "?");
}

void ChartBoard::rest() {
    for (const auto& strip : {across, down}) strip->setActive(false);
    // Left without being solved, the gap loses its asked look again. A solved one has no button
    // and keeps its colour.
    if (askedRow > 0 && at(askedRow, askedColumn)->get<Button>()) paint(*at(askedRow, askedColumn), gap);
    askedRow = askedColumn = 0;
}

void ChartBoard::ask(int row, int column) {
    // Has to see the old row and column, so it comes before they are replaced.
    rest();
    askedRow = row, askedColumn = column;
    showBox(*at(row, column), true);
    for (const auto& strip : {across, down}) {
        strip->setActive(true);
        strip->toFront();
        letBlink(strip);
    }
    // The cell goes above the strips that were just brought forward. This changes the order of the
    // children, so cells are found through `cells` instead.
    at(row, column)->toFront();
    object->wantsOtherSize();
}

void ChartBoard::solve(int row, int column) {
    Object* solved = at(row, column);
    // The button goes before rest, which would take the cell for an open gap.
    if (auto button = solved->get<Button>()) destroy(button);
    rest();
    paint(*solved, found);
    write(row, column, std::to_string(row * column));
    punchScale(solved, {.3f, .3f}, 0.5f, 4, 0.4f);
}
