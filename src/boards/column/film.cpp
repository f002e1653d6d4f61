/*
 * Shows a column plan as a film does, with cells appearing as the cursor passes them. build() adds
 * an arrows object to the sheet and hangs the numbered discs below it, arrange() gives both their
 * shapes and positions, and fillCell() sets what is visible, pale or struck. A cursor below 0
 * stands for the finished board: then nothing is pale, and arrows and discs come into view
 * together. spot(), digit() and place() return functions that work out a position when they are
 * called, so they follow later changes of the layout.
 */
#include "boards/column/film.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/show/text.h"
#include "platform/world/object.h"
#include "shell/colours.h"

namespace {
Registered<ColumnFilm> registered;

// Both are parts of a unit. A disc in seatCounts() is 0.4 units across and so fits into countRoom.
constexpr float countRoom = 0.42f, digitFoot = 0.31f;
constexpr int pale = 70, paleLine = 110;

// The places behind the points of a product are counted in these rows.
bool countsPlaces(const ColumnPlan& plan, int row) {
    // One Times cell anywhere in the plan makes it a product, but the point has to stand in this
    // very row. The lines between factors and answer have none and get no discs.
    bool isProduct = false, hasPoint = false;
    for (const ColumnCell& cell : plan.cells) {
        isProduct |= cell.why == CellWhy::Times;
        hasPoint |= cell.kind == CellKind::Point && cell.row == row;
    }
    return isProduct && hasPoint;
}

}  // namespace

float ColumnFilm::roomBelow(const ColumnPlan& of, int row) const { return countsPlaces(of, row) ? countRoom : 0; }

void ColumnFilm::build() {
    ColumnSheet::build();
    // The list still refers to the discs of an earlier build.
    counts.clear();
    arrows = Object::make("Arrows", object);
    arrows->add<Drawing>()->setColour(colours::helper.withAlpha(paleLine));
    countPlaces();
    for (const auto& rule : rules) rule->toFront();
}

void ColumnFilm::arrange() {
    // Comes first: the drawing below reads across, middles and unit, which are not set here.
    ColumnSheet::arrange();
    if (cells.empty()) return;
    drawArrows();
    seatCounts();
}

// Those of both factors together, then as many in the product.
void ColumnFilm::countPlaces() {
    // 1.25 × 2.5 = 3.125: the discs read 1 and 2 below the first factor, 3 below the second, and
    // start again with 1 to 3 below the answer. That needs the answer's row to come after those of
    // the factors.
    int number = 0;
    for (int row = 0; row < std::ssize(plan.rows); ++row) {
        if (!countsPlaces(plan, row)) continue;
        const auto point = std::find_if(plan.cells.begin(), plan.cells.end(), [&](const ColumnCell& cell) {
            return cell.kind == CellKind::Point && cell.row == row;
        });
        if (point->row == plan.answerRow) number = 0;
        // Columns count from the right, so these are the digits behind the point, and the last one
        // gets the lowest number.
        for (int column = 0; column < point->column; ++column) {
            Object* disc = Object::make("Count", arrows);
            disc->add<Drawing>()->setColour(colours::helper);
            auto text = Object::make("Txt", disc)->add<Text>();
            text->set(std::to_string(++number));
            text->setColour({255, 255, 255});
            counts.push_back({point->row, column, disc});
        }
    }
}

void ColumnFilm::seatCounts() {
    const float side = 0.4f * unit;
    for (const Count& count : counts) {
        // With a unit of 100, a digit's foot is 31 below the middle of its row and the centre of
        // the disc 51 below it.
        const float foot =  // the answer stands in boxes
            middles[count.row] - (count.row == plan.answerRow ? cellPart / 2 : digitFoot) * unit;
        count.disc->setAnchoredPosition({across[count.row][count.column], foot - side / 2});
        count.disc->get<Drawing>()->setShape(Shape().disc({}, side / 2));
        count.disc->getBelow<Text>()->setStyle({.bold = true, .size = side * 0.85f, .wraps = false});
    }
}

void ColumnFilm::drawArrows() {
    constexpr float width = 4;
    const float half = digitPart * unit * 0.45f, head = unit * 0.1f;
    Shape shape;
    float lowest = 0;  // of the units: there stands what is left
    for (const ColumnCell& cell : plan.cells) {
        const float x = across[cell.row][cell.column], y = middles[cell.row];
        // The last number in the units column is the rest, or a digit brought down that the
        // divisor didn't fit into. Given cells don't count.
        if (cell.column == 0 && cell.why != CellWhy::Given) lowest = std::min(lowest, y);
        if (cell.why != CellWhy::BringDown) continue;
        // from[0] must be the digit of the task that is brought down; bringDown() of the division
        // sets it so.
        const int above = plan.cells[cell.from[0]].row;
        shape.arrow({{x, middles[above] - half}, {x, y + half}}, width, head);
    }
    for (const ColumnCell& cell : plan.cells) {
        if (cell.kind != CellKind::Remainder) continue;
        const float x = edges[cell.row][cell.column];
        // Starts to the right of the rest, runs level until it is below the remainder, then goes
        // up to it.
        shape.arrow({{across[cell.row][0] + half, lowest}, {x, lowest}, {x, middles[cell.row] - half}}, width, head);
    }
    arrows->get<Drawing>()->setShape(shape);
}

void ColumnFilm::fillCell(int index) {
    const ColumnCell& wanted = plan.cells[index];
    const Cell& cell = cells[index];
    const bool isFinished = cursor < 0;
    const int since = wanted.asked >= 0 ? wanted.asked : wanted.shownAt;  // a sign comes with its number
    // The cell at the cursor itself is still hidden. Cells that aren't asked and have shownAt 0
    // are there from the start, even with the cursor at 0.
    cell.box->setActive(isFinished || since < cursor || (wanted.asked < 0 && since == 0));
    const std::string text = textOf(wanted);
    write(index, text, text.size());
    const bool isPale = isUsed(index);
    for (const auto& digit : cell.digits)
        if (isPale) digit->setColour(digit->colour().withAlpha(pale));
    if (isFinished && wanted.why == CellWhy::BringDown) cell.digits[0]->setColour(colours::helper);
    showBox(*cell.box, false);
    if (auto image = cell.box->get<Image>()) image->setAlpha(0);  // here each frame means something
    if (cell.strike) {
        cell.strike->setActive(isFinished || wanted.struckAt < cursor);
        cell.strike->get<Image>()->setAlpha(isPale ? paleLine : 255);
    }
    // The discs hang below this object and are switched with it.
    arrows->setActive(isFinished);
}

// A carry that has been added. In a division: what stands above a difference, for that is all that is left of it.
bool ColumnFilm::isUsed(int index) const {
    const ColumnCell& used = plan.cells[index];
    const bool isCarry = used.kind == CellKind::Carry;
    if (cursor < 0 || (!isCarry && used.kind != CellKind::Digits)) return false;
    return std::any_of(plan.cells.begin(), plan.cells.end(), [&](const ColumnCell& cell) {
        if (cell.asked < 0 || cell.asked >= cursor) return false;
        if (isCarry) return std::find(cell.from.begin(), cell.from.end(), index) != cell.from.end();
        // 84 ÷ 4: once the first difference stands in column 1, the 8 and the product below it
        // turn pale. The 4 in column 0 stays until there is a difference in its own column.
        return cell.why == CellWhy::Subtract && used.column >= cell.column && used.row < cell.row &&
               used.row != plan.answerRow && !used.isDivisor;
    });
}

Spot ColumnFilm::spot(int cell) const {
    return [this, cell] {
        Place place = spotOf(this->cell(cell))();
        if (plan.cells[cell].kind != CellKind::Point) return place;
        // The dot sits low in its cell: with letters of 100 the box is 44 wide and centred 30
        // below the middle.
        Vec dot = place.box.centre() - Vec{0, place.letters * 0.3f}, half = Vec{1, 1} * (place.letters * 0.22f);
        return Place{{dot - half, dot + half}, place.letters};
    };
}

Spot ColumnFilm::digit(int cell, int column) const {
    return [this, cell, column]() -> Place {
        const ColumnCell& wanted = plan.cells[cell];
        // A cell's column is that of its last digit: for "27" in column 0, column 1 means the 2. A
        // column outside the number, or a cell of one digit, gives the whole cell.
        int fromRight = column - wanted.column, digits = static_cast<int>(wanted.text.size());
        if (digits < 2 || fromRight < 0 || fromRight >= digits) return spotOf(this->cell(cell))();
        return place(wanted.row, column)();
    };
}

Spot ColumnFilm::place(int row, int column) const {
    return [this, row, column]() -> Place {
        // As an unsigned number a negative column becomes huge, so the one check below covers both
        // ends and gives an empty place.
        const auto at = static_cast<size_t>(column);
        if (at >= across[row].size()) return {};
        float side = std::min(heights[row], unit) * cellPart;
        Vec middle{across[row][at], middles[row]}, half{std::min(side, pitch - boxGap * unit) / 2, side / 2};
        return {object->toWorld().boundsOf({middle - half, middle + half}), digitPart * unit * object->toWorld().d};
    };
}
