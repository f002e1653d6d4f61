/*
 * Turns a sum and its settings into the finished plan of cells. planFor() has the planner for the
 * sign lay out the columns, then reshapes them in turn: hidden digits become the answer, places
 * for a choice replace the asked cells, and all may move into one line. Last it lists in result
 * which cells make up the answer, from left to right. Cells refer to one another by index, so the
 * order of these steps matters. The small methods of the plan types answer questions about that
 * layout, such as when a cell is full or which calculation led to it.
 */
#include "boards/column/plan.h"

#include <algorithm>

#include "boards/column/planner.h"
#include "platform/data/number.h"
#include "questions/answer_lines.h"

namespace {
// Erasing shifts the cells behind a sign, so the indices in order and from are renumbered: digit,
// sign, digit gives 0, -1, 1. plan.result isn't followed and has to be filled later.
void removeSigns(ColumnPlan& plan) {
    std::vector<int> moved;  // where each cell stands afterwards
    int kept = 0;
    for (const ColumnCell& cell : plan.cells) moved.push_back(cell.kind == CellKind::Sign ? -1 : kept++);
    std::erase_if(plan.cells, [](const ColumnCell& cell) { return cell.kind == CellKind::Sign; });
    auto follow = [&](std::vector<int>& cells) {
        for (int& cell : cells)
            if (cell >= 0) cell = moved[cell];
    };
    follow(plan.order);
    for (ColumnCell& cell : plan.cells) follow(cell.from);
}

// A chosen number is written from the right, into the answer or instead of the number that is asked. Where that may
// have one digit or two, all stand in one box: two would tell how many there are.
void makePlacesForChoice(ColumnPlan& plan, size_t longest, bool isInOneBox) {
    // Looked up before the order is cleared: a hidden number tells its row through its first asked
    // cell.
    int row = plan.order.empty() ? plan.answerRow : plan.cells[plan.order[0]].row, column = 0;
    // The order stays empty, and by that planFor() knows to collect the result from the new cells,
    // even where a factor is asked.
    plan.order.clear();
    std::erase_if(plan.cells, [](const ColumnCell& cell) { return cell.asked >= 0; });
    size_t point = plan.answer.find('.'), places = point == std::string::npos ? 0 : plan.answer.size() - point - 1;
    longest = std::max(longest, plan.answer.size());
    if (isInOneBox) {
        const size_t digits = longest - (places > 0 ? 1 : 0);
        // The zeros give the width and say nothing about the answer, which stays in plan.answer.
        plan.cells.push_back({.row = row, .text = std::string(digits, '0'), .asked = 0, .name = "ans_1"});
        column = static_cast<int>(digits);
    }
    for (size_t i = 0; i < longest && !isInOneBox; ++i) {
        // 3.25 has 2 places: digits in columns 0 and 1, then the point and the last digit, both
        // with column 2. The point shares its column with the digit to its left.
        bool isPoint = places > 0 && i == places;
        plan.cells.push_back({.kind = isPoint ? CellKind::Point : CellKind::Digits,
                              .row = row,
                              .column = column,
                              .text = isPoint ? "." : "0",
                              .asked = static_cast<int>(i),
                              .name = "ans_" + std::to_string(i + 1)});
        if (!isPoint) ++column;
    }
    for (ColumnCell& cell : plan.cells)  // 7 × □ is chosen from numbers of two digits
        if (cell.kind == CellKind::Sign && cell.row == row) cell.column = std::max(cell.column, column);
}

// Hidden digits are asked from the right.
std::vector<int> readingOrder(const ColumnPlan& plan, const ColumnSettings& settings) {
    std::vector<int> cells = plan.order;
    // The order is that of writing. From right to left it has to be turned round to be read.
    if (settings.finds == Finds::Digits || !settings.leftToRight) std::reverse(cells.begin(), cells.end());
    return cells;
}

// Where digits are hidden, they are the answer.
std::string hiddenNumber(const ColumnPlan& plan, const std::vector<int>& cells) {
    std::string digits;
    for (int index : cells) digits += plan.cells[index].text;
    // Digits that don't read as a number leave the planner's answer in place.
    auto number = Decimal::read(digits);
    return number ? number->text() : plan.answer;
}

// 347 + 586 = ___: the same cells, side by side.
void putInOneLine(ColumnPlan& plan, const ColumnSum& sum) {
    const std::string sign = printedSign(sum.sign);
    std::vector<int> widths(plan.rows.size());
    // A row without digits, such as one for carries, keeps width 0 and takes no room in the line.
    for (const ColumnCell& cell : plan.cells)
        if (cell.kind == CellKind::Digits)
            widths[cell.row] = std::max(widths[cell.row], cell.column + static_cast<int>(cell.text.size()));
    std::vector<int> shift(plan.rows.size());
    int at = 0;
    // From the last row to the first, as column 0 is at the right. 347 + 586 = 933: the answer is
    // shifted by 0, 586 by 4 and 347 by 8, with one column left for the sign after each.
    for (size_t row = plan.rows.size(); row-- > 0;) {
        shift[row] = at;
        if (widths[row] > 0) at += widths[row] + 1;
    }
    // The old signs go before the shift; those pushed below get their columns from it.
    removeSigns(plan);
    for (ColumnCell& cell : plan.cells) {
        cell.column += shift[cell.row];
        cell.row = 0;
    }
    for (size_t row = 0; row + 1 < plan.rows.size(); ++row)
        if (widths[row] > 0)
            plan.cells.push_back({.kind = CellKind::Sign,
                                  .column = shift[row] - 1,
                                  .text = row + 1 == static_cast<size_t>(plan.answerRow) ? "=" : sign,
                                  .name = "sign"});
    plan.rules.clear();
    plan.isInOneLine = true;

    // Large digits in several lines rather than small ones in one. The answer gets one of its own.
    constexpr int mostWithAnswer = 12, mostInLine = 15;
    // 1234 + 5678 = 6912 takes 14 columns, more than 12. The second number still fits, the answer
    // breaks off, and lineEnds becomes 4, 0: columns from 4 up are the first line, with the equals
    // sign at 4.
    int start = at;
    for (size_t row = 1; at - 1 > mostWithAnswer && row < plan.rows.size(); ++row) {
        int end = shift[row - 1] - 1;  // of the numbers before this one, with their sign
        if (widths[row] == 0 || (row != static_cast<size_t>(plan.answerRow) && start - shift[row] < mostInLine))
            continue;
        plan.lineEnds.push_back(end);
        start = end;
    }
    plan.lineEnds.push_back(0);
    // The old rows and answerRow were needed until here. lineOf() below relies on the closing 0 in
    // lineEnds.
    plan.rows.clear();
    for (size_t line = 1; line <= plan.lineEnds.size(); ++line) plan.rows.push_back({"Digit_" + std::to_string(line)});
    plan.answerRow = static_cast<int>(plan.rows.size()) - 1;
    for (ColumnCell& cell : plan.cells) cell.row = plan.lineOf(cell.column);
}
}  // namespace

std::string ColumnNumber::digits() const { return std::to_string(units); }
// Units 125 with one place are 12.5.
Decimal ColumnNumber::value() const {
    Decimal number = *Decimal::read(std::to_string(units));
    for (int i = 0; i < places; ++i) number = number / 10;
    return number;
}

std::string ColumnSum::text() const {
    std::string text;
    for (const ColumnNumber& number : numbers)
        text += (text.empty() ? "" : std::string(1, sign)) + number.value().text();
    return text;
}

bool ColumnSum::isOfDigits() const {
    return std::ranges::all_of(numbers, [](const ColumnNumber& n) { return n.units < 10 && n.places == 0; });
}

// Zeros written in front count as extra only up to the cell's room: for "3" with room 2, "03" has
// one, and in "003" it is still one. A wanted number that starts with 0 has none.
size_t ColumnCell::leadingZeros(const std::string& written) const {
    size_t zeros = 0;
    if (text[0] != '0')
        while (zeros < written.size() && written[zeros] == '0' && static_cast<int>(text.size() + zeros) < room) ++zeros;
    return zeros;
}

// For "3" with room 2, "3" is full, "0" is not yet, and "03" is.
bool ColumnCell::isFull(const std::string& written) const {
    return written.size() >= text.size() + leadingZeros(written);
}

int ColumnPlan::lineOf(int column) const {
    int line = 0;
    while (line + 1 < static_cast<int>(lineEnds.size()) && column < lineEnds[line]) ++line;
    return line;
}

// Dividend and divisor share a row, so isDivisor keeps them apart. The highest column comes first,
// which is the reading order.
std::vector<int> ColumnPlan::numberWith(int cell) const {
    std::vector<int> digits;
    for (int i = 0; i < std::ssize(cells); ++i)
        if (cells[i].kind == CellKind::Digits && cells[i].row == cells[cell].row &&
            cells[i].isDivisor == cells[cell].isDivisor)
            digits.push_back(i);
    std::ranges::stable_sort(digits, std::greater(), [&](int i) { return cells[i].column; });
    return digits;
}

std::string ColumnPlan::workOf(const ColumnCell& cell) const {
    auto numberWith = [&](int part) {
        std::string number;
        for (int digit : this->numberWith(part)) number += cells[digit].text;
        return number;
    };
    if (cell.from.empty()) return "";
    const ColumnCell& first = cells[cell.from[0]];
    // 347 × 26, second line: the 2 stands in column 1 and gets one zero, so the work is "347×20=".
    if (cell.why == CellWhy::Times && cell.from.size() > 1)
        return numberWith(cell.from[1]) + "×" + first.text + std::string(static_cast<size_t>(first.column), '0') + "=";
    if (cell.why == CellWhy::Multiply) return first.text + "×" + numberWith(cell.from[1]) + "=";
    // The number above isn't kept as one cell, so it is put together again: a rest of 2 and a
    // product of 12 give "14−12=".
    if (cell.why == CellWhy::Subtract)
        return std::to_string(readInt(cell.text) + readInt(first.text)) + "−" + first.text + "=";
    return "";
}

// Cells of several digits reach to the left of their column, so their length counts too.
int ColumnPlan::columns() const {
    int most = 0;
    for (const ColumnCell& cell : cells)
        most = std::max(most, cell.column + (cell.kind == CellKind::Digits ? static_cast<int>(cell.text.size())
                                             : cell.kind == CellKind::Sign ? 1
                                                                           : 0));
    return most;
}

// A division alone depends on what has been written. A sign that isn't listed here is planned as a
// power.
static ColumnPlan planOf(const ColumnSum& sum, const ColumnSettings& settings, const Written& soFar) {
    switch (sum.sign) {
        case '+': return planAddition(sum, settings);
        case '-': return planSubtraction(sum, settings);
        case '*': return planMultiplication(sum, settings);
        case '/': return planDivision(sum, settings, soFar);
        default: return planPower(sum, settings);
    }
}

ColumnPlan planFor(const ColumnSum& sum, const ColumnSettings& settings, const Written& soFar) {
    ColumnPlan plan = planOf(sum, settings, soFar);
    // Must precede the choice, which erases the hidden cells and measures its places by
    // plan.answer.
    if (settings.finds != Finds::Result && !plan.order.empty())
        plan.answer = hiddenNumber(plan, readingOrder(plan, settings));
    if (settings.choices) {
        const bool hasPoint = std::ranges::any_of(sum.numbers, [](const ColumnNumber& n) { return n.places > 0; });
        makePlacesForChoice(plan, settings.longestChoice, sum.isOfDigits() || (settings.inOneLine && hasPoint));
    }
    for (ColumnRule& rule : plan.rules)  // a product can be longer than its factors
        if (rule.below + 1 == plan.answerRow) rule.to = std::max(rule.to, plan.columns());
    // Comes after the rules, which it clears, and before the result, which holds indices that it
    // would shift. Plans with steps stay in columns.
    if (settings.inOneLine && !plan.everyCell) putInOneLine(plan, sum);
    if (settings.finds != Finds::Result && !plan.order.empty()) {
        plan.result = readingOrder(plan, settings);
        return plan;
    }
    for (size_t i = 0; i < plan.cells.size(); ++i)
        if (plan.cells[i].asked >= 0 && (settings.choices || plan.cells[i].row == plan.answerRow) &&
            (plan.cells[i].kind == CellKind::Digits || plan.cells[i].kind == CellKind::Point))
            plan.result.push_back(static_cast<int>(i));
    std::stable_sort(plan.result.begin(), plan.result.end(), [&](int a, int b) {
        const ColumnCell &x = plan.cells[a], &y = plan.cells[b];
        // Columns are doubled to make room for the point: in 3.25 the keys are 4 for the 3, 3 for
        // the point, 2 and 0 for the rest.
        int left = x.column * 2 - (x.kind == CellKind::Point), right = y.column * 2 - (y.kind == CellKind::Point);
        return left > right;
    });
    return plan;
}
