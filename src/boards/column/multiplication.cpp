/*
 * Plans a written multiplication. made() lays out carry rows, factors and rule, then takes one of
 * several ways: a line for each digit with a sum below, a single line with carries, the answer at
 * once, or digits hidden in the rows. timesDigit() does the work of a line for both the long and
 * the short form and asks a carry before the digit that uses it. The factors are reckoned as whole
 * numbers, and the point is set from the places of both together.
 */
#include "boards/column/planner.h"

namespace {
class Multiplication : Planner {
public:
    Multiplication(const ColumnSum& sum, const ColumnSettings& settings);
    ColumnPlan made();

private:
    void timesDigit(int place, int answerRow, int carryRow, int pointAt);
    void longProduct(const std::vector<int>& carryRows);
    std::vector<Help> carries() const;

    ColumnNumber upper = sum.numbers[0], lower = sum.numbers[1];  // the longer one stands above
    int top = 0, bottom = 0;                                      // their rows
    int wide = 0, high = 0;                                       // their digits
    int places = upper.places + lower.places;
};

Multiplication::Multiplication(const ColumnSum& sum, const ColumnSettings& settings) : Planner(sum, settings) {
    // Factors of equal length keep their order. The places are a sum and don't mind the swap.
    if (digitCount(lower) > digitCount(upper)) std::swap(upper, lower);
    wide = digitCount(upper), high = digitCount(lower.units);
}

ColumnPlan Multiplication::made() {
    // 1.25 × 2.5: 125 · 25 = 3125 with 2 + 1 places is 3.125.
    const ColumnNumber answer{upper.units * lower.units, places};
    const bool isLong = high > 1 && settings.longForm && !settings.choices && settings.finds == Finds::Result;
    const bool isWithCarries = isLong || high == 1;
    // One entry for each line, -1 where no carries are shown. Row 0 is made last and so comes next
    // to the factors.
    std::vector<int> carryRows(static_cast<size_t>(high), -1);
    if (showsCarries() && isWithCarries)
        for (int i = (isLong ? high : 1) - 1; i >= 0; --i)
            carryRows[i] = row(i == 0 ? "CarryContainer" : "CarryContainer_" + std::to_string(i), RowRole::Carries);
    top = number("Digit_1", upper.units, wide, upper.places);
    // 0.25 has the units 25 but stands in 3 digits, hence places + 1.
    bottom = number("Digit_2", lower.units, std::max(high, lower.places + 1), lower.places, '*', std::max(wide, high));
    plan.rules.push_back({bottom, 0, std::max(wide, high) + 1});
    if (isLong) {
        longProduct(carryRows);
        return finished(answer);
    }

    // In choices no cells are asked here; planFor() makes them. timesDigit() is reached with a
    // lower number of one digit, so place 0 is the whole of it.
    plan.answerRow = row("Digit_3");
    if (settings.finds != Finds::Result)
        hideInRows(answer, {top, bottom}, carryRows[0], carries());
    else if (!settings.choices && (!isWithCarries || !hasCarries() || settings.leftToRight))
        answerAtOnce(answer, CellWhy::Times);
    else if (!settings.choices)
        timesDigit(0, plan.answerRow, carryRows[0], places);
    return finished(answer);
}

// One line: the upper number times one digit of the lower one. Its carries are added before the next digit is written.
// A zero that leads the upper number gives a digit only where a point or a carry wants one.
void Multiplication::timesDigit(int place, int answerRow, int carryRow, int pointAt) {
    const int digit = digitAt(lower.units, place);
    // 0.2 × 0.3 has 2 places and needs 3 columns for 0.06. Without a point, 0.25 × 3 stops after
    // 75, while 0.25 × 4 takes a third column for its carry.
    const int columns = pointAt > 0 ? std::max(wide, pointAt + 1) : std::min(wide, digitCount(upper.units * digit));
    const bool isWhole = wide > 1 && hasCarries();  // the last total stands in one cell
    int carry = 0;
    std::vector<int> carries;
    for (int column = 0; column < columns; ++column) {
        const int total = digitAt(upper.units, column) * digit + carry;
        // workOf() reads the lower digit first and the upper one second, so keep this order.
        // Beyond the upper number there is no cell to add.
        std::vector<int> from{cellAt(bottom, place)};
        if (int above = cellAt(top, column); above >= 0) from.push_back(above);
        if (carry > 0 && carryRow >= 0) {
            carries.push_back(askCarry(carryRow, column, carry));
            from.push_back(carries.back());
        }
        if (pointAt > 0 && column == pointAt) point(answerRow, pointAt);
        const bool isLast = column == columns - 1;
        // 27 × 4: the 8 is written and 2 carried, then 8 + 2 = 10 goes into one cell, or as 0 and
        // 1 into two.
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
void Multiplication::longProduct(const std::vector<int>& carryRows) {
    // Has to be set before the lines are made, since timesDigit() strikes its carries by it.
    plan.everyCell = true;
    int carriesOfSum = -1;
    if (carryRows[0] >= 0) carriesOfSum = row("Carry2", RowRole::Carries);  // above the first line, where it begins
    std::vector<int> lines;
    for (int i = 0; i < high; ++i) lines.push_back(row("Digit_" + std::to_string(i + 3)));
    std::vector<long long> products;
    int longest = 0;
    for (int i = 0; i < high; ++i) {
        const int place = settings.fromTens ? high - 1 - i : i, digit = digitAt(lower.units, place);
        beginLine();
        for (int zero = 0; zero < place; ++zero) askDigits(lines[i], zero, "0", CellWhy::Zero);
        if (digit == 0)
            for (int column = 0; column < wide; ++column)
                askDigits(lines[i], column + place, "0", CellWhy::Times, {cellAt(bottom, place), cellAt(top, column)});
        else
            timesDigit(place, lines[i], carryRows[i], 0);
        products.push_back(upper.units * digit * powerOfTen<long long>(place));
        // A line of zeros is as long as it is written, not as its product 0: in 132 × 102 the
        // middle one takes 3 + 1 columns.
        longest = std::max(longest, digit == 0 ? wide + place : digitCount(products.back()));
    }
    // Rule 0 is the one that made() has put below the factors; the lines may be longer than these.
    plan.rules[0].to = std::max(plan.rules[0].to, longest);
    const int length = std::max(digitCount(upper.units * lower.units), places + 1);
    const int sign = given(lines.back(), longest, "+", CellKind::Sign);
    // Read before the next beginLine(), so that the plus comes with the last line and not with the
    // sum.
    plan.cells[sign].shownAt = plan.lines.back();
    plan.rules.push_back({lines.back(), 0, std::max(longest, length) + 1, static_cast<int>(plan.order.size())});
    plan.answerRow = row("Digit_" + std::to_string(high + 3));
    beginLine();
    const bool isLonger = length > longest && places < longest;  // no point stands inside a cell
    sumOfColumns(products, lines, isLonger ? length - 1 : length, places, carriesOfSum);
}

std::vector<Planner::Help> Multiplication::carries() const {
    std::vector<Help> helps;
    int carry = 0;
    // 47 × 6: 42 gives the help 4 in column 1. The 2 of the following 28 isn't listed, for it goes
    // straight into the answer.
    for (int column = 0; column < digitCount(upper.units); ++column) {
        if (carry > 0) helps.push_back({column, carry});
        carry = (digitAt(upper.units, column) * static_cast<int>(lower.units) + carry) / 10;
    }
    return helps;
}
}  // namespace

ColumnPlan planMultiplication(const ColumnSum& sum, const ColumnSettings& settings) {
    return Multiplication(sum, settings).made();
}
