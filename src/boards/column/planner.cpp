/*
 * Builds a column plan step by step: rows and cells are appended and then known by their index. An
 * operation adds a row before the cells that stand in it, and the order in which it asks for cells
 * becomes the order of entry. beginLine comes before the first asked digit of a line, since that
 * digit takes its moment of appearing from there. A sum with hidden digits goes the other way: its
 * answer is laid out complete, then given cells are turned into asked ones. finished names the
 * cells and moves the plan out, so it has to be the last call.
 */
#include "boards/column/planner.h"

#include "questions/answer_lines.h"

// Stops at the point: {250, 2} becomes {25, 1}, while {20, 0} keeps its zero.
static ColumnNumber withoutZeros(ColumnNumber number) {  // behind the point
    for (; number.places > 0 && number.units % 10 == 0; --number.places) number.units /= 10;
    return number;
}

// Scales the numbers to the most places among them: 12.5 and 3.75 become 1250 and 375, with 2
// places and a width of 4. At least one digit stands before the point, so 0.05 is 3 wide.
SameShape::SameShape(const ColumnSum& sum, const ColumnSettings& settings) {
    std::vector<ColumnNumber> all = sum.numbers;
    if (settings.inOneLine) std::ranges::transform(all, all.begin(), withoutZeros);
    for (const ColumnNumber& number : all) places = std::max(places, number.places);
    for (const ColumnNumber& number : all) {
        numbers.push_back(number.units * powerOfTen<long long>(places - number.places));
        width = std::max({width, digitCount(numbers.back()), places + 1});
    }
}

int Planner::row(std::string name, RowRole role) {
    plan.rows.push_back({std::move(name), role});
    return static_cast<int>(plan.rows.size()) - 1;
}

int Planner::number(const std::string& name, long long digits, int length, int places, char sign, int signColumn) {
    int at = row(name, RowRole::Given);
    const ColumnNumber shown = settings.inOneLine ? withoutZeros({digits, places}) : ColumnNumber{digits, places};
    for (int column = length - 1 - places + shown.places; column >= 0; --column)
        given(at, column, std::to_string(digitAt(shown.units, column)));
    if (shown.places > 0) given(at, shown.places, ".", CellKind::Point);
    if (sign) given(at, signColumn, printedSign(sign), CellKind::Sign);
    return at;
}

int Planner::add(ColumnCell cell) {
    plan.cells.push_back(std::move(cell));
    return static_cast<int>(plan.cells.size()) - 1;
}

int Planner::given(int row, int column, std::string text, CellKind kind) {
    return add({.kind = kind, .row = row, .column = column, .text = std::move(text)});
}

// The index goes into the order before the cell exists, so nothing may be added between that and
// add. Digits of one line appear together, from the line's start on; other kinds appear at their
// own turn.
int Planner::ask(ColumnCell cell) {
    cell.asked = static_cast<int>(plan.order.size());
    cell.shownAt = cell.kind == CellKind::Digits ? lineStart() : cell.asked;  // carries don't give themselves away
    plan.order.push_back(static_cast<int>(plan.cells.size()));
    return add(std::move(cell));
}

int Planner::askDigits(int row, int column, std::string text, CellWhy why, std::vector<int> from) {
    return ask({.row = row, .column = column, .text = std::move(text), .why = why, .from = std::move(from)});
}

int Planner::askCarry(int row, int column, int carry, std::vector<int> from) {
    return ask({.kind = CellKind::Carry,
                .row = row,
                .column = column,
                .text = std::to_string(carry),
                .byItself = !carriesAreTyped(),
                .why = CellWhy::Carry,
                .from = std::move(from)});
}

void Planner::point(int row, int column) {
    ask({.kind = CellKind::Point, .row = row, .column = column, .text = ".", .byItself = true, .why = CellWhy::Point});
}

int Planner::cellAt(int row, int column) const {
    for (size_t i = 0; i < plan.cells.size(); ++i)
        if (plan.cells[i].row == row && plan.cells[i].column == column && plan.cells[i].kind == CellKind::Digits)
            return static_cast<int>(i);
    return -1;
}

// A cell of two digits is stored under its right column only. So where a column is empty, a wide
// cell in the column to its right is taken instead.
std::vector<int> Planner::cellsIn(const std::vector<int>& rows, int column) const {
    std::vector<int> cells;
    for (int each : rows) {
        int cell = cellAt(each, column), beside = cellAt(each, column - 1);
        if (cell < 0 && beside >= 0 && plan.cells[beside].text.size() > 1) cell = beside;
        if (cell >= 0) cells.push_back(cell);
    }
    return cells;
}

// The last column is written whole: 12, and not 2 and 1.
void Planner::sumOfColumns(const std::vector<long long>& numbers, const std::vector<int>& rows, int width, int places,
                           int carryRow) {
    // 347 + 586: column 0 gives 13, so 3 is asked. The carry 1 is asked before the next digit, as
    // that digit is worked out from it: 1 + 4 + 8 = 13, again 3 and carry 1, then 1 + 3 + 5 = 9.
    int carry = 0;
    for (int column = 0; column < width; ++column) {
        int total = carry;
        for (long long number : numbers) total += digitAt(number, column);
        auto from = cellsIn(rows, column);
        if (carry > 0 && carryRow >= 0)
            from.insert(from.begin(), askCarry(carryRow, column, carry, cellsIn(rows, column - 1)));
        if (places > 0 && column == places) point(plan.answerRow, places);
        // With a single column, as in 7 + 8, the 5 is asked first and the 1 after it in a cell of
        // its own.
        const bool isLast = column == width - 1, isWhole = isLast && width > 1;
        askDigits(plan.answerRow, column, std::to_string(isWhole ? total : total % 10), CellWhy::Add, from);
        if (isLast && !isWhole && total >= 10)
            askDigits(plan.answerRow, column + 1, std::to_string(total / 10), CellWhy::Add, from);
        carry = total / 10;
    }
}

// The point takes its turn between the digits beside it. 5.65 is asked as 5, point, 6, 5 from the
// left, and as 5, 6, point, 5 from the right. Columns beyond the answer's digits, up to
// leastDigits, ask for 0.
void Planner::answerAtOnce(const ColumnNumber& answer, CellWhy why, int leastDigits) {
    const bool fromLeft = settings.leftToRight;
    const int length = std::max(digitCount(answer), leastDigits), places = answer.places;
    for (int i = 0; i < length; ++i) {
        int column = fromLeft ? length - 1 - i : i;
        if (places > 0 && (fromLeft ? column == places - 1 : column == places)) point(plan.answerRow, places);
        askDigits(plan.answerRow, column, std::to_string(digitAt(answer.units, column)), why);
    }
}

void Planner::hideInRows(const ColumnNumber& answer, const std::vector<int>& rows, int carryRow,
                         const std::vector<Help>& helps) {
    for (int column = digitCount(answer) - 1; column >= 0; --column)
        given(plan.answerRow, column, std::to_string(digitAt(answer.units, column)));
    if (answer.places > 0) given(plan.answerRow, answer.places, ".", CellKind::Point);
    // The answer comes last, so an askedRow equal to the number of rows means the answer. A column
    // that has no digit in the chosen row asks nothing.
    auto all = rows;
    all.push_back(plan.answerRow);
    bool fromLeft = settings.finds == Finds::Row && settings.leftToRight;
    for (int i = 0, columns = plan.columns(); i < columns; ++i) {  // a difference is shorter than its numbers
        int column = fromLeft ? columns - 1 - i : i;
        int hidden = settings.askedRow;
        if (settings.finds == Finds::Digits)
            hidden = column < std::ssize(settings.hidden) ? settings.hidden[column] : -1;
        const int cell = hidden < 0 || hidden >= std::ssize(all) ? -1 : cellAt(all[hidden], column);
        if (cell < 0) continue;
        ColumnCell& asked = plan.cells[cell];
        asked.asked = static_cast<int>(plan.order.size());
        asked.why = CellWhy::Add;
        plan.order.push_back(cell);
        for (Help help : helps)  // once its digit is asked
            if (carryRow >= 0 && help.column == column && !settings.allCarries) showHelp(help, carryRow, cell);
    }
    for (Help help : helps)
        if (carryRow >= 0 && settings.allCarries) showHelp(help, carryRow, -1);
}

// Without a hidden cell the help is there from the start, otherwise once the cursor reaches that
// cell. A borrow also strikes out the digit it replaces, unless that is the hidden one: when a
// hidden 5 has lent, its 4 is shown, but the 5 isn't struck.
void Planner::showHelp(Help help, int carryRow, int hidden) {
    int asked = hidden < 0 ? 0 : plan.cells[hidden].asked;
    bool isBorrow = help.replaced >= 0;
    if (help.replaced == hidden && help.value >= 10) return;  // 13 would give the 3 away
    int above = given(carryRow, help.column, std::to_string(help.value), isBorrow ? CellKind::Borrow : CellKind::Carry);
    plan.cells[above].shownAt = asked;
    if (isBorrow && help.replaced != hidden) plan.cells[help.replaced].struckAt = asked;
}

ColumnPlan Planner::finished(const ColumnNumber& answer) {
    plan.answer = answer.value().text(answer.places);
    nameCells();
    return std::move(plan);
}

// For scripts: "ans_4" is the last digit of most rows, counted from the left.
void Planner::nameCells() {
    int digits = 0;
    for (const ColumnNumber& number : sum.numbers) digits = std::max(digits, digitCount(number.units));
    // For 347 + 586 this is 3: column 0 is ans_3 in the numbers and ans_4 in the answer, whose
    // leading digit is ans_2. Long forms count from the right instead, beginning with ans_1.
    int last = digits <= 1 ? 2 : digits <= 3 ? 3 : digits == 4 ? 4 : 6;
    for (ColumnCell& cell : plan.cells) {
        if (!cell.name.empty()) continue;
        if (plan.rows[cell.row].isSmall())
            cell.name = "carry_" + std::to_string(cell.column + 1);
        else if (plan.everyCell)
            cell.name = "ans_" + std::to_string(cell.column + 1);
        else
            cell.name =
                "ans_" + std::to_string((cell.row == plan.answerRow ? std::max(4, last + 1) : last) - cell.column);
        if (cell.kind == CellKind::Point) cell.name = "point";
        if (cell.kind == CellKind::Sign) cell.name = "sign";
    }
}
