#include "boards/column/planner.h"

namespace {
class Subtraction : Planner {
public:
    Subtraction(const ColumnSum& sum, const ColumnSettings& settings)
        : Planner(sum, settings), shape(sum, settings), top(shape.numbers[0]), bottom(shape.numbers[1]) {}
    ColumnPlan made();

private:
    struct Column {
        int now = 0;   // what one takes from, after borrowing
        int cell = 0;  // where that stands
        bool hasChanged = false;
    };
    void takeAway(int lower);
    void borrowFor(int column);
    void change(int column, int value, CellWhy why, int lender = -1);
    std::vector<Help> borrows(int upper) const;

    const SameShape shape;
    const long long top, bottom;
    int firstChanges = -1, secondChanges = -1;  // rows: a digit can be lent from, and borrow itself
    std::vector<Column> columns;                // from the right
};

ColumnPlan Subtraction::made() {
    const ColumnNumber answer{top - bottom, shape.places};
    if (showsCarries()) {
        if (settings.finds == Finds::Result) secondChanges = row("CarryContainer_1", RowRole::Carries);
        firstChanges = row("CarryContainer", RowRole::Carries);
    }
    const int upper = number("Digit_1", top, shape.lengthOf(top), shape.places);
    const int lower = number("Digit_2", bottom, shape.lengthOf(bottom), shape.places, '-', shape.width);
    plan.rules.push_back({lower, 0, shape.width + 1});
    plan.answerRow = row("Digit_3");
    if (settings.finds != Finds::Result)
        hideInRows(answer, {upper, lower}, firstChanges, borrows(upper));
    else if (!settings.choices && (!hasCarries() || settings.leftToRight))
        answerAtOnce(answer, CellWhy::Take, settings.leftToRight ? 0 : shape.width);
    else if (!settings.choices) {
        for (int column = 0; column < shape.width; ++column)
            columns.push_back({digitAt(top, column), cellAt(upper, column)});
        takeAway(lower);
    }
    return finished(answer);
}

// Column by column from the right: what it has to borrow, then its answer.
void Subtraction::takeAway(int lower) {
    for (int column = 0; column < shape.width; ++column) {
        const int take = digitAt(bottom, column);
        if (columns[column].now < take) borrowFor(column);
        if (shape.places > 0 && column == shape.places) point(plan.answerRow, shape.places);
        std::vector<int> from{columns[column].cell};
        if (int below = cellAt(lower, column); below >= 0) from.push_back(below);
        askDigits(plan.answerRow, column, std::to_string(columns[column].now - take), CellWhy::Take, from);
    }
}

// The next digit that isn't 0 lends one; each 0 on the way gets ten, and lends one of them.
void Subtraction::borrowFor(int column) {
    int lender = column + 1;
    while (columns[lender].now == 0) ++lender;
    change(lender, columns[lender].now - 1, CellWhy::Lend);
    const int from = columns[lender].cell;
    for (int between = lender - 1; between > column; --between) change(between, 9, CellWhy::Nine, from);
    change(column, columns[column].now + 10, CellWhy::Borrow, from);
}

// A column's new digit strikes out the old one; the second change stands above the first.
void Subtraction::change(int column, int value, CellWhy why, int lender) {
    Column& changed = columns[column];
    changed.now = value;
    if (firstChanges < 0) return;
    const int old = changed.cell;
    changed.cell = ask({.kind = CellKind::Borrow,
                        .row = std::exchange(changed.hasChanged, true) ? secondChanges : firstChanges,
                        .column = column,
                        .text = std::to_string(value),
                        .byItself = !carriesAreTyped(),
                        .why = why,
                        .from = lender < 0 ? std::vector{old} : std::vector{lender, old}});
    if (old >= 0) plan.cells[old].struckAt = plan.cells[changed.cell].asked;
}

// What each upper digit has become when its column's turn comes.
std::vector<Planner::Help> Subtraction::borrows(int upper) const {
    std::vector<Help> helps;
    int lent = 0;
    for (int column = 0; column < shape.width; ++column) {
        int digit = digitAt(top, column), now = digit - lent;
        lent = now < digitAt(bottom, column) ? 1 : 0;
        now += 10 * lent;
        if (now != digit) helps.push_back({column, now, cellAt(upper, column)});
    }
    return helps;
}
}  // namespace

ColumnPlan planSubtraction(const ColumnSum& sum, const ColumnSettings& settings) {
    return Subtraction(sum, settings).made();
}
