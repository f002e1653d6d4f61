#include "boards/column/plan.h"

#include <algorithm>

#include "platform/data/number.h"
#include "questions/answer_lines.h"
#include "questions/digits.h"

namespace {
using ::digitCount;
constexpr auto tenTo = powerOfTen<long long>;
int digitAt(long long number, int column) { return static_cast<int>(number / tenTo(column) % 10); }
int digitCount(const ColumnNumber& number) { return std::max(digitCount(number.units), number.places + 1); }  // 0.45: 3

class Planner {
public:
    Planner(const ColumnSum& sum, const ColumnSettings& settings, const Written& soFar)
        : sum(sum), settings(settings), soFar(soFar) {}
    ColumnPlan plan;

    void addition();
    void subtraction();
    void multiplication();
    void division();
    void power();

private:
    struct Help {  // above a column whose digit is hidden: a carry, or what a borrow has made of its upper digit
        int column, value, replaced = -1;
    };
    enum class Overflow {  // where the tens of the last column stand
        Whole,             // in its cell
        Apart,             // in one of their own
        Later              // not written here
    };

    // --- cells ---
    int row(std::string name, bool small = false) {
        plan.rows.push_back({std::move(name), small});
        return static_cast<int>(plan.rows.size()) - 1;
    }
    int add(ColumnCell cell) {
        plan.cells.push_back(std::move(cell));
        return static_cast<int>(plan.cells.size()) - 1;
    }
    int given(int row, int column, std::string text, CellKind kind = CellKind::Digits) {
        return add({.kind = kind, .row = row, .column = column, .text = std::move(text)});
    }
    int ask(ColumnCell cell) {
        cell.asked = static_cast<int>(plan.order.size());
        cell.shownAt = cell.kind == CellKind::Digits ? lineStart() : cell.asked;  // carries don't give themselves away
        plan.order.push_back(static_cast<int>(plan.cells.size()));
        return add(std::move(cell));
    }
    int askDigits(int row, int column, std::string text, CellWhy why, std::vector<int> from = {}) {
        return ask({.row = row, .column = column, .text = std::move(text), .why = why, .from = std::move(from)});
    }
    void point(int row, int column) {
        ask({.kind = CellKind::Point,
             .row = row,
             .column = column,
             .text = ".",
             .byItself = true,
             .why = CellWhy::Point});
    }
    int lineStart() const { return plan.lines.empty() ? 0 : plan.lines.back(); }
    void beginLine() { plan.lines.push_back(static_cast<int>(plan.order.size())); }
    bool carriesAreTyped() const { return settings.carries == Carries::Typed; }
    std::string writtenAt(int place) const { return place < static_cast<int>(soFar.size()) ? soFar[place] : ""; }

    // --- rows ---
    int number(const std::string& name, long long digits, int length, int places, char sign = 0, int signColumn = 0) {
        int at = row(name);
        for (; settings.inOneLine && places > 0 && digits % 10 == 0; --places, --length) digits /= 10;  // 3.40 is 3.4
        for (int column = length - 1; column >= 0; --column) given(at, column, std::to_string(digitAt(digits, column)));
        if (places > 0) given(at, places, ".", CellKind::Point);
        if (sign) given(at, signColumn, printedSign(sign), CellKind::Sign);
        return at;
    }
    int cellAt(int row, int column) const {
        for (size_t i = 0; i < plan.cells.size(); ++i)
            if (plan.cells[i].row == row && plan.cells[i].column == column && plan.cells[i].kind == CellKind::Digits)
                return static_cast<int>(i);
        return -1;
    }
    std::vector<int> cellsIn(const std::vector<int>& rows, int column) const {
        std::vector<int> cells;
        for (int each : rows) {
            int cell = cellAt(each, column), beside = cellAt(each, column - 1);
            if (cell < 0 && beside >= 0 && plan.cells[beside].text.size() > 1) cell = beside;
            if (cell >= 0) cells.push_back(cell);
        }
        return cells;
    }

    // The answer row of a sum of columns: a digit for each, and the carry that goes into the next one before that one.
    void sumOfColumns(const std::vector<long long>& numbers, const std::vector<int>& rows, int width, int places,
                      int carryRow, int answerRow, Overflow overflow);
    void answerAtOnce(long long answer, int length, int places, int answerRow, CellWhy why);
    void hideInRows(long long answer, int length, int places, const std::vector<int>& rows, int answerRow, int carryRow,
                    const std::vector<Help>& helps);
    void showHelp(Help help, int carryRow, int hidden);
    std::vector<Help> borrowsOf(long long top, long long bottom, int width, int upperRow) const;
    static std::vector<Help> carriesOf(long long number, long long digit);  // of a product

    struct Factors {  // the longer one stands above
        ColumnNumber upper, lower;
        int top = 0, bottom = 0;  // their rows
    };
    void timesDigit(const Factors& factors, int place, int answerRow, int carryRow, int pointAt);
    void longProduct(const Factors& factors, const std::vector<int>& carryRows);

    // Of a long product: each line, the longest of them, and the row for the carries of their sum.
    struct Lines {
        std::vector<long long> products;
        std::vector<int> rows;
        int longest = 0, carryRow = -1;
    };
    void addLines(long long x, long long by, int places, const Lines& lines);
    void quotientAtOnce(ColumnNumber dividend, long long divisor, long long quotient, int places);
    int divisionRow(ColumnNumber dividend, long long divisor, int zeros);
    long long asWritten(int place, long long otherwise) const;
    void remainder(long long left, long long divisor);
    void nameCells();
    void finish(long long answer, int places);

    const ColumnSum& sum;
    const ColumnSettings& settings;
    const Written& soFar;
};

void Planner::finish(long long answer, int places) {
    plan.answer = ColumnNumber{answer, places}.value().text(places);
    nameCells();
}

// Names for scripts and tutorials: "ans_4" is the last digit of most rows, counted from the left.
void Planner::nameCells() {
    int digits = 0;
    for (const ColumnNumber& number : sum.numbers) digits = std::max(digits, digitCount(number.units));
    int last = digits <= 1 ? 2 : digits <= 3 ? 3 : digits == 4 ? 4 : 6;
    for (ColumnCell& cell : plan.cells) {
        if (!cell.name.empty()) continue;
        const ColumnRow& row = plan.rows[cell.row];
        if (row.small)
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

void Planner::answerAtOnce(long long answer, int length, int places, int answerRow, CellWhy why) {
    bool fromLeft = settings.leftToRight;
    for (int i = 0; i < length; ++i) {
        int column = fromLeft ? length - 1 - i : i;
        if (places > 0 && (fromLeft ? column == places - 1 : column == places)) point(answerRow, places);
        askDigits(answerRow, column, std::to_string(digitAt(answer, column)), why);
    }
}

void Planner::sumOfColumns(const std::vector<long long>& numbers, const std::vector<int>& rows, int width, int places,
                           int carryRow, int answerRow, Overflow overflow) {
    int carry = 0, carryCell = -1;
    for (int column = 0; column < width; ++column) {
        int total = carry;
        for (long long number : numbers) total += digitAt(number, column);
        auto from = cellsIn(rows, column);
        if (carry > 0 && carryRow >= 0) {
            carryCell = ask({.kind = CellKind::Carry,
                             .row = carryRow,
                             .column = column,
                             .text = std::to_string(carry),
                             .byItself = !carriesAreTyped(),
                             .why = CellWhy::Carry,
                             .from = cellsIn(rows, column - 1)});
            from.insert(from.begin(), carryCell);
        }
        if (places > 0 && column == places) point(answerRow, places);
        bool isLast = column == width - 1;
        if (isLast && total >= 10 && overflow == Overflow::Whole) {
            askDigits(answerRow, column, std::to_string(total), CellWhy::Add, from);
        } else {
            askDigits(answerRow, column, std::to_string(total % 10), CellWhy::Add, from);
            if (isLast && total >= 10 && overflow == Overflow::Apart)
                askDigits(answerRow, column + 1, std::to_string(total / 10), CellWhy::Add, from);
        }
        carry = total / 10;
    }
}

void Planner::hideInRows(long long answer, int length, int places, const std::vector<int>& rows, int answerRow,
                         int carryRow, const std::vector<Help>& helps) {
    for (int column = length - 1; column >= 0; --column)
        given(answerRow, column, std::to_string(digitAt(answer, column)));
    if (places > 0) given(answerRow, places, ".", CellKind::Point);
    auto all = rows;
    all.push_back(answerRow);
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

void Planner::showHelp(Help help, int carryRow, int hidden) {
    int asked = hidden < 0 ? 0 : plan.cells[hidden].asked;
    bool isBorrow = help.replaced >= 0;
    if (help.replaced == hidden && help.value >= 10) return;  // 13 would give the 3 away
    int above = given(carryRow, help.column, std::to_string(help.value), isBorrow ? CellKind::Borrow : CellKind::Carry);
    plan.cells[above].shownAt = asked;
    if (isBorrow && help.replaced != hidden) plan.cells[help.replaced].struckAt = asked;
}

// What each upper digit has become when its column's turn comes.
std::vector<Planner::Help> Planner::borrowsOf(long long top, long long bottom, int width, int upperRow) const {
    std::vector<Help> helps;
    int lent = 0;
    for (int column = 0; column < width; ++column) {
        int digit = digitAt(top, column), now = digit - lent;
        lent = now < digitAt(bottom, column) ? 1 : 0;
        now += 10 * lent;
        if (now != digit) helps.push_back({column, now, cellAt(upperRow, column)});
    }
    return helps;
}

std::vector<Planner::Help> Planner::carriesOf(long long number, long long digit) {
    std::vector<Help> helps;
    int carry = 0;
    for (int column = 0; column < digitCount(number); ++column) {
        if (carry > 0) helps.push_back({column, carry});
        carry = (digitAt(number, column) * static_cast<int>(digit) + carry) / 10;
    }
    return helps;
}

// Both numbers of a sum with points get the same shape: 12.50 + 03.75.
struct Shape {
    std::vector<long long> numbers;
    int places = 0, width = 0;
};
Shape sameShape(const ColumnSum& sum) {
    Shape shape;
    for (const ColumnNumber& number : sum.numbers) shape.places = std::max(shape.places, number.places);
    for (const ColumnNumber& number : sum.numbers) {
        shape.numbers.push_back(number.units * tenTo(shape.places - number.places));
        shape.width = std::max({shape.width, digitCount(shape.numbers.back()), shape.places + 1});
    }
    return shape;
}

void Planner::addition() {
    Shape shape = sameShape(sum);
    long long answer = 0;
    for (long long number : shape.numbers) answer += number;
    int length = std::max(digitCount(answer), shape.places + 1);
    bool hasCarries = settings.carries != Carries::None && !settings.choices;
    int carryRow = hasCarries && settings.carries != Carries::Unseen ? row("CarryContainer", true) : -1;
    std::vector<int> rows;
    for (size_t i = 0; i < shape.numbers.size(); ++i)
        rows.push_back(number("Digit_" + std::to_string(i + 1), shape.numbers[i],
                              shape.places > 0 ? shape.width : digitCount(shape.numbers[i]), shape.places,
                              i + 1 == shape.numbers.size() ? '+' : 0, shape.width));
    plan.rules.push_back({rows.back(), 0, shape.width + 1});
    plan.answerRow = row("Digit_" + std::to_string(shape.numbers.size() + 1));
    std::vector<Help> carries;
    int carry = 0;
    for (int column = 0; column < shape.width; ++column) {
        if (carry > 0) carries.push_back({column, carry});
        for (long long number : shape.numbers) carry += digitAt(number, column);
        carry /= 10;
    }
    if (settings.finds != Finds::Result) {
        hideInRows(answer, length, shape.places, rows, plan.answerRow, carryRow, carries);
    } else if (!settings.choices && (settings.leftToRight || !hasCarries)) {
        if (carryRow >= 0)
            for (Help c : carries) given(carryRow, c.column, std::to_string(c.value), CellKind::Carry);
        answerAtOnce(answer, length, shape.places, plan.answerRow, CellWhy::Add);
    } else if (!settings.choices) {
        sumOfColumns(shape.numbers, rows, shape.width, shape.places, carryRow, plan.answerRow,
                     shape.width > 1 ? Overflow::Whole : Overflow::Apart);
    }
    finish(answer, shape.places);
}

void Planner::subtraction() {
    Shape shape = sameShape(sum);
    long long top = shape.numbers[0], bottom = shape.numbers[1], answer = top - bottom;
    int width = std::max(digitCount(top), shape.places + 1);
    bool hasBorrows = settings.carries != Carries::None && !settings.choices;
    bool seen = hasBorrows && settings.carries != Carries::Unseen;
    int upper = seen && settings.finds == Finds::Result ? row("CarryContainer_1", true) : -1,
        lower = seen ? row("CarryContainer", true) : -1;
    int first = number("Digit_1", top, shape.places > 0 ? width : digitCount(top), shape.places);
    int second = number("Digit_2", bottom, shape.places > 0 ? width : digitCount(bottom), shape.places, '-', width);
    plan.rules.push_back({second, 0, width + 1});
    plan.answerRow = row("Digit_3");
    if (settings.finds != Finds::Result) {
        hideInRows(answer, std::max(digitCount(answer), shape.places + 1), shape.places, {first, second},
                   plan.answerRow, lower, borrowsOf(top, bottom, width, first));
        return finish(answer, shape.places);
    }
    if (settings.choices) return finish(answer, shape.places);
    if (!hasBorrows || settings.leftToRight) {
        answerAtOnce(answer, settings.leftToRight ? std::max(digitCount(answer), shape.places + 1) : width,
                     shape.places, plan.answerRow, CellWhy::Take);
        return finish(answer, shape.places);
    }

    std::vector<int> now, changed(static_cast<size_t>(width)), holder(static_cast<size_t>(width));
    for (int column = 0; column < width; ++column) {
        now.push_back(digitAt(top, column));
        holder[column] = cellAt(first, column);
    }
    // A column's new digit strikes out the old one; the second change stands above the first.
    auto change = [&](int column, int value, CellWhy why, int lender) {
        auto at = static_cast<size_t>(column);
        now[at] = value;
        if (!seen) return;
        int old = holder[at];
        std::vector<int> from{old};
        if (lender >= 0) from.insert(from.begin(), lender);
        holder[at] = ask({.kind = CellKind::Borrow,
                          .row = changed[at]++ == 0 ? lower : upper,
                          .column = column,
                          .text = std::to_string(value),
                          .byItself = !carriesAreTyped(),
                          .why = why,
                          .from = from});
        if (old >= 0) plan.cells[old].struckAt = plan.cells[holder[at]].asked;
    };
    for (int column = 0; column < width; ++column) {
        auto at = static_cast<size_t>(column);
        int take = digitAt(bottom, column);
        if (now[at] < take) {
            int lender = column + 1;
            while (now[lender] == 0) ++lender;
            change(lender, now[lender] - 1, CellWhy::Lend, -1);
            int from = holder[lender];
            for (int between = lender - 1; between > column; --between) change(between, 9, CellWhy::Nine, from);
            change(column, now[at] + 10, CellWhy::Borrow, from);
        }
        if (shape.places > 0 && column == shape.places) point(plan.answerRow, shape.places);
        std::vector<int> from{holder[at]};
        if (int below = cellAt(second, column); below >= 0) from.push_back(below);
        askDigits(plan.answerRow, column, std::to_string(now[at] - take), CellWhy::Take, from);
    }
    finish(answer, shape.places);
}

void Planner::multiplication() {
    Factors factors{sum.numbers[0], sum.numbers[1]};
    ColumnNumber &a = factors.upper, &b = factors.lower;
    if (digitCount(b) > digitCount(a)) std::swap(a, b);
    const int wide = digitCount(a), high = digitCount(b.units), places = a.places + b.places;
    const long long answer = a.units * b.units;
    const bool isLong = high > 1 && settings.longForm && !settings.choices && settings.finds == Finds::Result;
    const bool hasCarries = settings.carries != Carries::None && !settings.choices && (isLong || high == 1);
    std::vector<int> carryRows(static_cast<size_t>(high), -1);
    if (hasCarries && settings.carries != Carries::Unseen)
        for (int i = (isLong ? high : 1) - 1; i >= 0; --i)
            carryRows[i] = row(i == 0 ? "CarryContainer" : "CarryContainer_" + std::to_string(i), true);
    factors.top = number("Digit_1", a.units, wide, a.places);
    factors.bottom = number("Digit_2", b.units, std::max(high, b.places + 1), b.places, '*', std::max(wide, high));
    plan.rules.push_back({factors.bottom, 0, std::max(wide, high) + 1});
    if (isLong) {
        longProduct(factors, carryRows);
        return finish(answer, places);
    }

    plan.answerRow = row("Digit_3");
    const int length = std::max(digitCount(answer), places + 1);
    if (settings.finds != Finds::Result)
        hideInRows(answer, length, places, {factors.top, factors.bottom}, plan.answerRow, carryRows[0],
                   carriesOf(a.units, b.units));
    else if (!settings.choices && (high > 1 || !hasCarries || settings.leftToRight))
        answerAtOnce(answer, length, places, plan.answerRow, CellWhy::Times);
    else if (!settings.choices)
        timesDigit(factors, 0, plan.answerRow, carryRows[0], places);
    finish(answer, places);
}

// One line: the upper number times one digit of the lower one. Its carries are added before the next digit is written.
// A zero that leads the upper number gives a digit only where a point or a carry wants one.
void Planner::timesDigit(const Factors& factors, int place, int answerRow, int carryRow, int pointAt) {
    const long long upper = factors.upper.units;
    const int wide = digitCount(factors.upper), digit = digitAt(factors.lower.units, place);
    const int columns = pointAt > 0 ? std::max(wide, pointAt + 1) : std::min(wide, digitCount(upper * digit));
    const bool isWhole = wide > 1 && settings.carries != Carries::None;  // the last total stands in one cell
    int carry = 0;
    std::vector<int> carries;
    for (int column = 0; column < columns; ++column) {
        const int total = digitAt(upper, column) * digit + carry;
        std::vector<int> from{cellAt(factors.bottom, place)};
        if (int above = cellAt(factors.top, column); above >= 0) from.push_back(above);
        if (carry > 0 && carryRow >= 0) {
            carries.push_back(ask({.kind = CellKind::Carry,
                                   .row = carryRow,
                                   .column = column,
                                   .text = std::to_string(carry),
                                   .byItself = !carriesAreTyped(),
                                   .why = CellWhy::Carry}));
            from.push_back(carries.back());
        }
        if (pointAt > 0 && column == pointAt) point(answerRow, pointAt);
        const bool isLast = column == columns - 1;
        askDigits(answerRow, column + place, std::to_string(isLast && isWhole ? total : total % 10), CellWhy::Times,
                  from);
        if (isLast && !isWhole && total >= 10)
            askDigits(answerRow, column + place + 1, std::to_string(total / 10), CellWhy::Times, from);
        carry = total / 10;
    }
    if (plan.everyCell)  // the next line has its own
        for (int used : carries) plan.cells[used].struckAt = static_cast<int>(plan.order.size());
}

// A line for each digit of the lower number, and their sum.
void Planner::longProduct(const Factors& factors, const std::vector<int>& carryRows) {
    const ColumnNumber &a = factors.upper, &b = factors.lower;
    const int wide = digitCount(a), high = digitCount(b.units), places = a.places + b.places;
    const int length = std::max(digitCount(a.units * b.units), places + 1);
    plan.everyCell = true;
    Lines lines;
    for (int i = 0; i < high; ++i) lines.rows.push_back(row("Digit_" + std::to_string(i + 3)));
    if (carryRows[0] >= 0) {  // above the first line, where the sum begins
        ColumnRow carries{"Carry2", true};
        lines.carryRow = lines.rows[0];
        plan.rows.insert(plan.rows.begin() + lines.rows[0], carries);
        for (int& each : lines.rows) ++each;
    }
    for (int i = 0; i < high; ++i) {
        const int place = settings.fromTens ? high - 1 - i : i, digit = digitAt(b.units, place), at = lines.rows[i];
        beginLine();
        for (int zero = 0; zero < place; ++zero) askDigits(at, zero, "0", CellWhy::Zero);
        if (digit == 0)
            for (int column = 0; column < wide; ++column)
                askDigits(at, column + place, "0", CellWhy::Times,
                          {cellAt(factors.bottom, place), cellAt(factors.top, column)});
        else
            timesDigit(factors, place, at, carryRows[i], 0);
        lines.products.push_back(a.units * digit * tenTo(place));
        lines.longest = std::max(lines.longest, digit == 0 ? wide + place : digitCount(lines.products.back()));
    }
    int sign = given(lines.rows.back(), lines.longest, "+", CellKind::Sign);
    plan.cells[sign].shownAt = plan.lines.back();
    plan.rules.push_back(
        {lines.rows.back(), 0, std::max(lines.longest, length) + 1, static_cast<int>(plan.order.size())});
    plan.answerRow = row("Digit_" + std::to_string(high + 3));
    beginLine();
    addLines(a.units, b.units, places, lines);
}

// Whether the two leading digits of the sum are one cell: for whole numbers it depends on their sizes.
void Planner::addLines(long long x, long long by, int places, const Lines& lines) {
    const long long answer = x * by, units = digitAt(by, 0), tens = digitAt(by, 1), hundreds = digitAt(by, 2);
    const int wide = digitCount(x), high = digitCount(by), digits = std::max(digitCount(answer), places + 1);
    bool isLonger = digits > lines.longest && places < lines.longest;  // no point stands inside a cell
    bool together = isLonger && places > 0;
    if (places == 0 && wide == 2 && high == 2) together = digits == 4 && x * (settings.fromTens ? tens : units) < 100;
    if (places == 0 && wide == 3 && high == 3) together = digits == 6 && x * tens >= 1000 && x * hundreds < 1000;
    if (places == 0 && wide == 4 && high == 2) together = digits == 6 && x * tens < 10000 && x * units >= 10000;
    int width = isLonger ? digits - 1 : digits;
    if (together && !isLonger) {  // 25 × 40: 0, 0, 10
        long long below = 0;
        for (long long product : lines.products) below += product % tenTo(digits - 1);
        bool carryGoesIn = below >= tenTo(digits - 1);
        if (!carryGoesIn) {
            sumOfColumns(lines.products, lines.rows, digits - 2, 0, lines.carryRow, plan.answerRow, Overflow::Later);
            long long carried = 0;
            for (long long product : lines.products) carried += product % tenTo(digits - 2);
            if (carried >= tenTo(digits - 2) && lines.carryRow >= 0)
                ask({.kind = CellKind::Carry,
                     .row = lines.carryRow,
                     .column = digits - 2,
                     .text = std::to_string(carried / tenTo(digits - 2)),
                     .byItself = !carriesAreTyped(),
                     .why = CellWhy::Carry});
            askDigits(plan.answerRow, digits - 2, std::to_string(answer / tenTo(digits - 2)), CellWhy::Add,
                      cellsIn(lines.rows, digits - 2));
            return;
        }
    }
    sumOfColumns(lines.products, lines.rows, width, places, lines.carryRow, plan.answerRow,
                 together ? Overflow::Whole : Overflow::Apart);
}

// 84 ÷ 4 = 21, without the way there.
void Planner::quotientAtOnce(ColumnNumber dividend, long long divisor, long long quotient, int places) {
    const int length = digitCount(dividend);
    int at = number("Digit_1", dividend.units, length, dividend.places),
        by = number("Digit_2", divisor, digitCount(divisor), 0, '/', std::max(length, digitCount(divisor)));
    plan.rules.push_back({by, 0, std::max(length, digitCount(divisor)) + 1});
    plan.answerRow = row("Digit_3");
    int digits = std::max(digitCount(quotient), places + 1);
    if (settings.finds != Finds::Result)
        hideInRows(quotient, digits, places, {at, by}, plan.answerRow, -1, {});
    else if (!settings.choices)
        answerAtOnce(quotient, digits, places, plan.answerRow, CellWhy::Divide);
}

// 8.4 ÷ 4 in one row, with room for zeros behind the dividend.
int Planner::divisionRow(ColumnNumber dividend, long long divisor, int zeros) {
    const int at = row("Digit_1"), length = digitCount(dividend);
    for (int column = length - 1; column >= 0; --column) {
        int cell = given(at, column + zeros, std::to_string(digitAt(dividend.units, column)));
        plan.cells[cell].name = "ans_" + std::to_string(length - column);
    }
    if (dividend.places > 0) given(at, dividend.places + zeros, ".", CellKind::Point);
    for (int column = digitCount(divisor) - 1; column >= 0; --column) {
        int cell = given(at, length + zeros + column, std::to_string(digitAt(divisor, column)));
        plan.cells[cell].name = "divisor_" + std::to_string(column + 1);
    }
    return at;
}

// What the child has written there: after a slip it can calculate on. Half a number would change all that follows.
long long Planner::asWritten(int place, long long otherwise) const {
    const std::string text = writtenAt(place);
    auto number = wholeNumber(text);
    return number && plan.cells[plan.order[place]].isFull(text) ? *number : otherwise;
}

void Planner::remainder(long long left, long long divisor) {
    plan.remainderRoom = digitCount(divisor - 1);
    if (left == 0) return;
    int rest = given(plan.answerRow, 0, remainderText(std::to_string(left)), CellKind::Remainder);
    plan.cells[rest].shownAt = static_cast<int>(plan.order.size());
    plan.cells[rest].name = "remainder";
}

void Planner::division() {
    ColumnNumber a = sum.numbers[0], b = sum.numbers[1];
    while (b.places > 0) {  // 12.5 ÷ 0.5 is worked as 125 ÷ 5
        if (a.places > 0)
            --a.places;
        else
            a.units *= 10;
        --b.places;
    }
    long long divisor = b.units;
    int extra = std::max(0, sum.quotientPlaces - a.places);
    long long dividend = a.units * tenTo(extra);
    long long quotient = dividend / divisor;
    int places = a.places + extra, all = digitCount(a) + extra;
    if (long long rest = dividend % divisor; rest > 0 && places == 0) plan.remainder = std::to_string(rest);
    if (settings.choices || !settings.longForm || settings.finds != Finds::Result) {
        quotientAtOnce(a, divisor, quotient, places);
        return finish(quotient, places);
    }

    plan.everyCell = true;
    plan.answerRow = row("Digit_9");
    const int line = divisionRow(a, divisor, extra), divisorColumn = all;
    plan.rules.push_back({plan.answerRow, 0, all, 0, true});

    long long inHand = digitAt(dividend, all - 1), left = 0;
    int column = all - 1, step = 0;
    while (inHand < divisor && column > places) inHand = inHand * 10 + digitAt(dividend, --column);
    int handRow = line, nextRow = 0;
    bool begun = false;
    for (;; ++step) {
        beginLine();
        if (places > 0 && column == places - 1) point(plan.answerRow, places);
        long long digit = std::min(9LL, inHand / divisor);
        std::vector<int> hand{cellAt(handRow, column), cellAt(line, divisorColumn)};
        askDigits(plan.answerRow, column, std::to_string(digit), CellWhy::Divide, hand);
        left = inHand;
        if (digit > 0 || !begun) {
            int productRow = row("Digit_" + std::to_string(step * 2 + 3)),
                restRow = row("Digit_" + std::to_string(step * 2 + 4));
            long long product = digit * divisor;
            int place = static_cast<int>(plan.order.size());
            askDigits(productRow, column, std::to_string(product), CellWhy::Multiply,
                      {plan.order[place - 1], cellAt(line, divisorColumn)});
            int width = std::max(digitCount(inHand), digitCount(product));
            int sign = given(productRow, column + width, "−", CellKind::Sign);
            plan.cells[sign].shownAt = place;
            plan.rules.push_back({productRow, column, column + width, place + 1});
            left = std::max(0LL, inHand - asWritten(place, product));
            int rest = askDigits(restRow, column, std::to_string(left), CellWhy::Subtract, {plan.order[place]});
            plan.cells[rest].room = digitCount(inHand);
            left = asWritten(place + 1, left);
            nextRow = restRow;
            begun = true;
        }
        if (column == 0) break;
        --column;
        if (column < extra) {  // zeros behind the dividend, with the point before the first
            if (a.places == 0 && column == extra - 1) point(line, places);
            int zero = askDigits(line, column, "0", CellWhy::Append);
            plan.cells[zero].shownAt = plan.cells[zero].asked;
        }
        int down = askDigits(nextRow, column, std::to_string(digitAt(dividend, column)), CellWhy::BringDown,
                             {cellAt(line, column)});
        if (column < extra) plan.cells[down].shownAt = plan.cells[down].asked;
        inHand = left * 10 + asWritten(plan.cells[down].asked, digitAt(dividend, column));
        handRow = nextRow;
    }
    if (places == 0 && (settings.remainders || dividend % divisor > 0)) remainder(left, divisor);
    if (places == 0 && (left > 0 || dividend % divisor > 0)) plan.remainder = std::to_string(left);
    finish(quotient, places);
}

void Planner::power() {
    long long base = sum.numbers[0].units, times = sum.numbers[1].units, answer = 1;
    int width = digitCount(base), at = row("Digit_1");
    for (long long i = 0; i < times; ++i) {
        int column = static_cast<int>(times - 1 - i) * (width + 1);
        if (i > 0) ask({.kind = CellKind::Sign, .row = at, .column = column + width, .text = "×", .byItself = true});
        askDigits(at, column, std::to_string(base), CellWhy::Copy);
        answer *= base;
    }
    plan.answerRow = row("Digit_2");
    beginLine();
    askDigits(plan.answerRow, 0, std::to_string(answer), CellWhy::Times);
    finish(answer, 0);
}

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
    int row = plan.order.empty() ? plan.answerRow : plan.cells[plan.order[0]].row, column = 0;
    plan.order.clear();
    std::erase_if(plan.cells, [](const ColumnCell& cell) { return cell.asked >= 0; });
    size_t point = plan.answer.find('.'), places = point == std::string::npos ? 0 : plan.answer.size() - point - 1;
    longest = std::max(longest, plan.answer.size());
    if (isInOneBox) {
        plan.cells.push_back({.row = row, .text = std::string(longest, '0'), .asked = 0, .name = "ans_1"});
        column = static_cast<int>(longest);
    }
    for (size_t i = 0; i < longest && !isInOneBox; ++i) {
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
    if (settings.finds == Finds::Digits || !settings.leftToRight) std::reverse(cells.begin(), cells.end());
    return cells;
}

// Where digits are hidden, they are the answer.
std::string hiddenNumber(const ColumnPlan& plan, const std::vector<int>& cells) {
    std::string digits;
    for (int index : cells) digits += plan.cells[index].text;
    auto number = Decimal::read(digits);
    return number ? number->text() : plan.answer;
}

// 347 + 586 = ___: the same cells, side by side.
void putInOneLine(ColumnPlan& plan, const ColumnSum& sum) {
    const std::string sign = printedSign(sum.sign);
    std::vector<int> widths(plan.rows.size());
    for (const ColumnCell& cell : plan.cells)
        if (cell.kind == CellKind::Digits)
            widths[cell.row] = std::max(widths[cell.row], cell.column + static_cast<int>(cell.text.size()));
    std::vector<int> shift(plan.rows.size());
    int at = 0;
    for (size_t row = plan.rows.size(); row-- > 0;) {
        shift[row] = at;
        if (widths[row] > 0) at += widths[row] + 1;
    }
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
    int start = at;
    for (size_t row = 1; at - 1 > mostWithAnswer && row < plan.rows.size(); ++row) {
        int end = shift[row - 1] - 1;  // of the numbers before this one, with their sign
        if (widths[row] == 0 || (row != static_cast<size_t>(plan.answerRow) && start - shift[row] < mostInLine))
            continue;
        plan.lineEnds.push_back(end);
        start = end;
    }
    plan.lineEnds.push_back(0);
    plan.rows.clear();
    for (size_t line = 1; line <= plan.lineEnds.size(); ++line) plan.rows.push_back({"Digit_" + std::to_string(line)});
    plan.answerRow = static_cast<int>(plan.rows.size()) - 1;
    for (ColumnCell& cell : plan.cells) cell.row = plan.lineOf(cell.column);
}
}  // namespace

std::string ColumnNumber::digits() const { return std::to_string(units); }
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

size_t ColumnCell::leadingZeros(const std::string& written) const {
    size_t zeros = 0;
    if (text[0] != '0')
        while (zeros < written.size() && written[zeros] == '0' && static_cast<int>(text.size() + zeros) < room) ++zeros;
    return zeros;
}

bool ColumnCell::isFull(const std::string& written) const {
    return written.size() >= text.size() + leadingZeros(written);
}

int ColumnPlan::lineOf(int column) const {
    int line = 0;
    while (line + 1 < static_cast<int>(lineEnds.size()) && column < lineEnds[line]) ++line;
    return line;
}

std::string ColumnPlan::workOf(const ColumnCell& cell) const {
    auto numberIn = [&](int part) {  // all of the number that this cell belongs to
        const ColumnCell& one = cells[part];
        const bool isDivisor = one.name.starts_with("divisor");
        std::string number;
        for (const ColumnCell& each : cells)
            if (each.row == one.row && each.kind == CellKind::Digits && each.name.starts_with("divisor") == isDivisor)
                number += each.text;
        return number;
    };
    if (cell.from.empty()) return "";
    const ColumnCell& first = cells[cell.from[0]];
    if (cell.why == CellWhy::Times && cell.from.size() > 1)
        return numberIn(cell.from[1]) + "×" + first.text + std::string(static_cast<size_t>(first.column), '0') + "=";
    if (cell.why == CellWhy::Multiply) return first.text + "×" + numberIn(cell.from[1]) + "=";
    if (cell.why == CellWhy::Subtract)
        return std::to_string(readInt(cell.text) + readInt(first.text)) + "−" + first.text + "=";
    return "";
}

int ColumnPlan::columns() const {
    int most = 0;
    for (const ColumnCell& cell : cells)
        most = std::max(most, cell.column + (cell.kind == CellKind::Digits ? static_cast<int>(cell.text.size())
                                             : cell.kind == CellKind::Sign ? 1
                                                                           : 0));
    return most;
}

ColumnPlan planFor(const ColumnSum& sum, const ColumnSettings& settings, const Written& soFar) {
    Planner planner(sum, settings, soFar);
    switch (sum.sign) {
        case '+': planner.addition(); break;
        case '-': planner.subtraction(); break;
        case '*': planner.multiplication(); break;
        case '/': planner.division(); break;
        default: planner.power(); break;
    }
    ColumnPlan plan = std::move(planner.plan);
    if (settings.finds != Finds::Result && !plan.order.empty())
        plan.answer = hiddenNumber(plan, readingOrder(plan, settings));
    if (settings.choices) makePlacesForChoice(plan, settings.longestChoice, sum.isOfDigits());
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
        int left = x.column * 2 - (x.kind == CellKind::Point), right = y.column * 2 - (y.kind == CellKind::Point);
        return left > right;
    });
    return plan;
}
