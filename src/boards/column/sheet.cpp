/*
 * Draws a column plan and what has been written into it. show compares the new plan with the
 * current one: if the layout is the same, it keeps the objects and only fills them again,
 * otherwise it clears, builds and arranges first. cells and rules run parallel to the lists of the
 * plan, so an index means the same in both. measure turns the plan into positions around the
 * middle of the sheet, which placeCell and placeRule then read. The cursor decides what is
 * visible, and -1 stands for a plan that asks nothing.
 */
#include "boards/column/sheet.h"

#include <algorithm>
#include <set>

#include "boards/answer_box.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "questions/answer_lines.h"
#include "questions/digits.h"
#include "shell/colours.h"

namespace {
constexpr float smallRow = 0.62f, smallDigitPart = 0.9f;
constexpr float lineBox = 0.68f, lineDigit = 0.46f, lineSign = 0.76f;  // in one line numbers stand as in a text
constexpr float remainderGap = 0.7f, remainderSize = 0.56f;
constexpr float ruleWidth = 8;
// margin and largestUnit are lengths on the sheet, and the gaps and the pitch are parts of a unit.
// tightest is the least part of a unit that a full row may shrink to.
constexpr float margin = 48, largestUnit = 150, tightest = 0.8f, bracketGap = 0.4f, pointGap = 0.16f,
                decimalPitch = 0.78f;

// Compares what the objects depend on, not what they show. The length of a text counts, because
// each digit may have its own object, and so does whether a cell can be struck out, because the
// strike is built with it. A changed digit alone needs no new objects.
bool sameCells(const ColumnPlan& a, const ColumnPlan& b) {
    auto same = [](const ColumnCell& x, const ColumnCell& y) {
        return x.row == y.row && x.column == y.column && x.kind == y.kind && x.text.size() == y.text.size() &&
               x.asked == y.asked && x.name == y.name && x.room == y.room && (x.struckAt >= 0) == (y.struckAt >= 0);
    };
    return a.rows.size() == b.rows.size() && a.rules.size() == b.rules.size() &&
           std::equal(a.cells.begin(), a.cells.end(), b.cells.begin(), b.cells.end(), same);
}

// From digit to digit. Around points they stand closer: 21.54 must not look like 2 1.5 4.
float pitchOf(const ColumnPlan& plan) {
    if (plan.isInOneLine) return lineBox;
    bool hasPoints = std::any_of(plan.cells.begin(), plan.cells.end(),
                                 [](const ColumnCell& cell) { return cell.kind == CellKind::Point; });
    return hasPoints ? decimalPitch : 1;
}

// Where a row has room for points. The numbers of a product have theirs in different places; a row without any goes by
// the next one, so that carries stay above their digits, and the lines of a long product above their sum.
std::set<int> pointsFor(const ColumnPlan& plan, int row) {
    // Looks at the row itself first, then at those below it, and from the last one goes on at the
    // top. The first row with points decides alone; without any in the plan the set is empty.
    const int rows = static_cast<int>(plan.rows.size());
    std::set<int> points;
    for (int i = 0; i < rows && points.empty(); ++i)
        for (const ColumnCell& cell : plan.cells)
            if (cell.kind == CellKind::Point && cell.row == (row + i) % rows) points.insert(cell.column);
    return points;
}

// How wide a column is, and what room is on its right, in units.
struct ColumnWidth {
    float width = 0, room = 0;
};
// In columns all have the same width. In one line a width comes from the cell that stands there, a
// wide cell sets each column it covers, and a column without a cell takes no room.
std::vector<ColumnWidth> widthsIn(const ColumnPlan& plan, int row) {
    bool isOneLine = plan.isInOneLine;
    float width = isOneLine ? 0 : pitchOf(plan);
    int count = std::max(plan.columns(), 2);
    for (const ColumnRule& rule : plan.rules) count = std::max(count, rule.to);
    std::vector<ColumnWidth> columns(static_cast<size_t>(count), {width});
    auto at = [&](int column) -> ColumnWidth& { return columns[column]; };
    for (const ColumnCell& cell : plan.cells) {
        if (!isOneLine || cell.kind == CellKind::Point) continue;
        const int digits = cell.kind == CellKind::Digits ? static_cast<int>(cell.text.size()) : 1;
        for (int i = 0; i < digits; ++i)
            at(cell.column + i).width = cell.kind == CellKind::Sign ? lineSign : cell.asked >= 0 ? lineBox : lineDigit;
    }
    for (int column : pointsFor(plan, row)) at(column).room = pointGap;
    for (const ColumnRule& rule : plan.rules)
        if (rule.bracket) at(rule.to).room = bracketGap;
    if (plan.remainderRoom > 0) {
        const TextStyle style{.bold = true, .size = 100, .wraps = false};
        // Measured with the largest number that fits: a room of 2 digits gives 99. Dividing by the
        // size of the style makes it a width per unit of size.
        const std::string longest = remainderText(std::to_string(powerOfTen(plan.remainderRoom) - 1));
        columns[0].room = remainderGap + remainderSize * sizeOfText(longest, style).x / style.size;
    }
    // Column numbers run on through all the lines, so a row blanks the columns of the other lines
    // and can still be indexed by the same number.
    for (int column = 0; isOneLine && column < count; ++column)
        if (plan.lineOf(column) != row) at(column) = {};
    return columns;
}
}  // namespace

void ColumnSheet::woken() {
    object->setFixedDirection(true);
    world().onResize.subscribe(this, &ColumnSheet::resized);
}

// The lists point to the children that are destroyed here, so they must be emptied along with
// them. No cells also tells show to build anew.
void ColumnSheet::clear() {
    destroyChildren(object);
    cells.clear();
    rows.clear();
    rules.clear();
    plan = {};
}

void ColumnSheet::show(ColumnPlan newPlan, const Written& newWritten, int newCursor) {
    // Has to be asked before the old plan is cleared or replaced.
    const bool isSame = !cells.empty() && sameCells(plan, newPlan);
    if (!isSame) clear();
    plan = std::move(newPlan);
    written = newWritten;
    cursor = plan.order.empty() ? -1 : newCursor;
    if (!isSame) {
        build();
        arrange();
    }
    fill();
}

// Rows fill the sheet, so cells of different rows share one system of positions. Cells are pushed
// in the order of the plan, on which the common index rests.
void ColumnSheet::build() {
    for (const ColumnRow& row : plan.rows) {
        rows.emplace_back(Object::make(row.name, object));
        rows.back()->fillParent();
    }
    auto newText = [](const std::string& name, Object* parent) {
        auto text = Object::make(name, parent)->add<Text>();
        text->setStyle({.bold = true, .wraps = false});
        text->takesTaps = false;
        return text;
    };
    for (const ColumnCell& wanted : plan.cells) {
        Cell cell;
        cell.box = Object::make(wanted.name, rows[wanted.row]);
        bool isBox = wanted.asked >= 0 && (wanted.kind != CellKind::Point && wanted.kind != CellKind::Sign);
        if (isBox) cell.box->add<Image>()->takesTaps = false;
        bool holdsDigits = wanted.kind == CellKind::Digits || wanted.kind == CellKind::Borrow;
        if (plan.isInOneLine && plan.order.empty()) holdsDigits = false;  // a chosen number stands in the middle
        // A cell for 7 with room for 3 gets the texts Zero, Zero and Txt; one for 12 without extra
        // room gets Txt and Txt_2. Carries have a single text, whatever their length.
        size_t places = holdsDigits ? std::max(wanted.text.size(), static_cast<size_t>(wanted.room)) : 1;
        const size_t zeros = holdsDigits ? places - wanted.text.size() : 0;
        for (size_t i = 0; i < places; ++i) {
            // Wraps around for the zeros in front, but their name is chosen before it is looked
            // at.
            size_t digit = i - zeros;
            cell.digits.push_back(newText(i < zeros    ? "Zero"
                                          : digit == 0 ? "Txt"
                                                       : "Txt_" + std::to_string(digit + 1),
                                          cell.box));
        }
        if (wanted.struckAt >= 0) {
            cell.strike = Object::make("Strike", cell.box);
            cell.strike->add<Image>()->setSprite(Sprite::named("line"));
            cell.strike->get<Image>()->setColour(colours::helper);
        }
        cells.push_back(cell);
    }
    // A point stands on the edge between two columns, where the boxes beside it could cover it.
    for (size_t i = 0; i < cells.size(); ++i)
        if (plan.cells[i].kind == CellKind::Point) cells[i].box->toFront();
    for (size_t i = 0; i < plan.rules.size(); ++i) {
        rules.emplace_back(Object::make("Sign_Line", object));
        // placeRule fetches the Drawing of a bracket, so both have to make the same distinction.
        if (plan.rules[i].bracket)
            rules.back()->add<Drawing>()->setColour(colours::ink);
        else {
            rules.back()->add<Image>()->setSprite(Sprite::named("line"));
            rules.back()->get<Image>()->setColour(colours::ink);
        }
    }
}

void ColumnSheet::arrange() {
    // measure takes the largest of the row widths, which needs at least one row.
    if (cells.empty()) return;
    measure();
    for (size_t i = 0; i < cells.size(); ++i) placeCell(plan.cells[i], cells[i]);
    for (size_t i = 0; i < rules.size(); ++i) placeRule(plan.rules[i], rules[i]);
}

// Counted in steps, small rows as 0.62. A bracket adds nothing, because it runs along the edge of
// a row. measure spends these same shares from the top down, so a change here needs one there.
ColumnSheet::Height ColumnSheet::heightOf(const ColumnPlan& of) const {
    Height height;
    for (int row = 0; row < std::ssize(of.rows); ++row) {
        height.rows += of.rows[row].isSmall() ? smallRow : 1;
        height.rules += roomBelow(of, row);
    }
    for (const ColumnRule& rule : of.rules) height.rules += rule.bracket ? 0 : ruleRoom;
    return height;
}

// How large a digit can be, and where the rows stand.
void ColumnSheet::measure() {
    Vec room = object->size() - Vec{margin, margin};
    std::vector<std::vector<ColumnWidth>> columns;
    std::vector<float> widths;
    for (int row = 0; row < std::ssize(plan.rows); ++row) {
        columns.push_back(widthsIn(plan, row));
        widths.push_back(0);
        for (const ColumnWidth& column : columns.back()) widths.back() += column.width + column.room;
    }
    const Height height = heightOf(plan);
    const float high = height.rows + height.rules;
    // The widest row and the height limit the unit. For the height, rows may close up to 0.8 of a
    // unit: with a height of 400 for 4 rows and width enough, the unit is 125 and not 100.
    unit = std::min({largestUnit, room.x / std::ranges::max(widths), room.y / (tightest * high)});
    pitch = unit * pitchOf(plan);
    across.assign(columns.size(), {});
    edges.assign(columns.size(), {});
    for (size_t row = 0; row < columns.size(); ++row) {
        // Each row is centred on its own and walked from its right end to the left. edges holds
        // the middle of the room on the right of a column, where a point goes; across holds the
        // middle of the column itself.
        float x = widths[row] * unit / 2;
        for (const ColumnWidth& column : columns[row]) {
            edges[row].push_back(x - column.room * unit / 2);
            x -= (column.room + column.width) * unit;
            across[row].push_back(x + column.width * unit / 2);
        }
    }
    // In that example 400 / 4 gives a step of 100, the least that a unit of 125 allows. With a
    // height of 800 the unit stops at 150, and so does the step, so the rows don't drift apart.
    step = std::clamp(room.y / high, tightest * unit, unit);

    float y = high * step / 2;
    middles.clear();
    heights.clear();
    below.clear();
    for (int row = 0; row < std::ssize(plan.rows); ++row) {
        heights.push_back((plan.rows[row].isSmall() ? smallRow : 1) * step);
        middles.push_back(y - heights.back() / 2);
        y -= heights.back() + roomBelow(plan, row) * step;
        // The middle of the room for a rule. It is noted for rows without one, too, so that the
        // index stays that of the row; a bracket works out its top from it.
        below.push_back(y - ruleRoom * step / 2);
        const bool hasRule =
            std::ranges::any_of(plan.rules, [&](const ColumnRule& rule) { return !rule.bracket && rule.below == row; });
        if (hasRule) y -= ruleRoom * step;
    }
}

// A cell of two digits reaches from the middle of its own column to that of the next on the left,
// plus the width of one box. Points and remainders are centred on the right edge instead.
void ColumnSheet::placeCell(const ColumnCell& wanted, const Cell& cell) {
    bool isSmall = plan.rows[wanted.row].isSmall();
    const size_t wide = wanted.kind == CellKind::Digits ? wanted.text.size() : 1;
    float height = std::min(heights[wanted.row], unit);
    float side = height * (isSmall ? 0.96f : cellPart), width = std::min(side, pitch - boxGap * unit);
    // Two small digits need a wider box, but it must not reach into the next column.
    if (isSmall && wanted.text.size() > 1) width = std::min(side * 1.6f, pitch - boxGap * unit);
    const auto column = static_cast<size_t>(wanted.column);
    const float edge = edges[wanted.row][column], right = across[wanted.row][column],
                left = across[wanted.row][column + wide - 1];
    const bool isOnEdge = wanted.kind == CellKind::Point || wanted.kind == CellKind::Remainder;
    const float middle = isOnEdge ? edge : (left + right) / 2;
    cell.box->setAnchoredPosition({middle, middles[wanted.row]});
    cell.box->setSizeDelta({right - left + width, side});
    seatBox(*cell.box);

    float size = isSmall ? side * smallDigitPart : digitPart * unit;
    if (wanted.kind == CellKind::Remainder) size = remainderSize * unit;
    const size_t last = cell.digits.size() - 1;
    // Small digits stand close together around the middle: two of them at -0.35 and +0.35 of their
    // size. Others go by column, where last also counts the leading zeros, so these stand to the
    // left of the box.
    for (size_t d = 0; d <= last; ++d) {
        float x = 0;
        if (isSmall)
            x = (static_cast<float>(d) - static_cast<float>(last) / 2) * size * 0.7f;
        else if (last > 0)  // each in its column
            x = across[wanted.row][column + last - d] - middle;
        cell.digits[d]->object->setAnchoredPosition({x, 0});
        cell.digits[d]->object->setSizeDelta({unit, unit});
        cell.digits[d]->setSize(wanted.kind == CellKind::Sign ? size * 1.1f : size);
        seatPlace(*cell.digits[d]->object);
    }
    if (wanted.kind == CellKind::Remainder) {  // after a slip it can be longer than any right one
        constexpr float gap = 0.2f, least = 0.4f;
        // Twice the way from the edge to the column's border, less a gap on both sides: all the
        // room that widthsIn has kept. A longer text shrinks, down to 0.4 of its size.
        const float room = 2 * (edge - right - gap * unit) - pitch;
        cell.digits[0]->object->setSizeDelta({room, unit});
        cell.digits[0]->setStyle({.bold = true, .size = size, .leastSize = size * least, .wraps = false});
    }
    if (!cell.strike) return;
    cell.strike->setSizeDelta({side * 0.9f, std::max(1.5f, side * 0.08f)});
    cell.strike->setRotation(35);
}

// to is not covered itself: from 0 to 3 the line runs below columns 0, 1 and 2, and reaches half a
// pitch beyond the outer middles.
void ColumnSheet::placeRule(const ColumnRule& rule, Object* line) {
    const std::vector<float>& columns = across[rule.below];
    float left = columns[rule.to - 1] - pitch / 2, end = columns[rule.from] + pitch / 2;
    float at = below[rule.below];
    if (!rule.bracket) {
        line->setAnchoredPosition({(left + end) / 2, at});
        line->setSizeDelta({end - left, ruleWidth});
        return;
    }
    // Over the dividend, with a bow on its left.
    float gap = bracketGap * unit, top = at + ruleRoom * step / 2, bottom = top - step, edge = left - gap * 0.3f;
    // The top lies on the lower edge of the row that the rule names, and the bow goes down one
    // step beside the next row. The points are already measured from the middle of the sheet, so
    // the object gets no position.
    Shape shape;
    shape.line({{end, top}, {edge, top}}, ruleWidth);
    shape.curve({{edge, top}, {left - gap * 0.05f, (top + bottom) / 2}, {edge, bottom}}, ruleWidth);
    line->get<Drawing>()->setShape(shape);
    line->setSizeDelta({1, 1});
}

void ColumnSheet::fill() {
    for (int i = 0; i < std::ssize(cells); ++i) fillCell(i);
    for (size_t i = 0; i < rules.size(); ++i) rules[i]->setActive(cursor < 0 || plan.rules[i].shownAt <= cursor);
}

// An asked cell shows only what has been written, never the right text from the plan, and is empty
// while its turn hasn't come.
std::string ColumnSheet::textOf(const ColumnCell& cell) const {
    if (cell.asked >= 0) return cell.asked < std::ssize(written) ? written[cell.asked] : "";
    const bool isArabic = cell.kind == CellKind::Remainder && beginsOnRight(cell.text);
    return (isArabic ? "\u200E" : "") + cell.text;  // that word stands beside the quotient, too
}

// Each digit stands in its own column, wrong ones and leading zeros too.
void ColumnSheet::write(int index, const std::string& text, size_t places) {
    const ColumnCell& wanted = plan.cells[index];
    const auto& digits = cells[index].digits;
    const bool isHelp = wanted.kind == CellKind::Carry || wanted.kind == CellKind::Borrow;
    // Texts are lined up by places from the right: with 3 digits, 7 in one place goes into the
    // last, and 007 in three places fills all. Within its places a text begins on the left, so the
    // 1 of a 12 stands in the tens. The limit keeps the subtraction from going below zero.
    const size_t first = digits.size() - std::min(places, digits.size());
    for (size_t d = 0; d < digits.size(); ++d) {
        const bool isHere = d >= first && d - first < text.size();
        // A single text takes everything that is written, even if it is longer than expected.
        digits[d]->set(digits.size() == 1 ? text : isHere ? text.substr(d - first, 1) : "");
        digits[d]->setColour(isHelp ? colours::helper : colours::ink);
    }
}

void ColumnSheet::mark(const std::vector<int>& marked, bool right) {
    auto cell = [&](int index) -> const ColumnCell& { return plan.cells[index]; };
    for (int index : marked) {
        // Within each row only the rightmost marked cell counts as the last. Inactive boxes are
        // passed over, otherwise a hidden cell could take that part from a visible one.
        bool isLast = std::none_of(marked.begin(), marked.end(), [&](int other) {
            return cells[other].box->isActive() && cell(other).row == cell(index).row &&
                   cell(other).column < cell(index).column;
        });
        markBox(*cells[index].box, right, isLast);
    }
    // After a wrong answer the remainder keeps its colour.
    for (size_t i = 0; i < cells.size() && right; ++i)  // it completes the answer
        if (plan.cells[i].kind == CellKind::Remainder) cells[i].digits[0]->setColour(colours::rightText);
}
