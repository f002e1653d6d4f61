/*
 * Plans a power as two lines: the base copied once for each factor, then the product, asked as one
 * whole number.
 */
#include "boards/column/planner.h"

namespace {
class Power : Planner {
public:
    using Planner::Planner;
    ColumnPlan made();
};

// 3 × 3 × 3 × 3, whose signs fill themselves, and below that what it comes to.
ColumnPlan Power::made() {
    const long long base = sum.numbers[0].units, times = sum.numbers[1].units;
    const int width = digitCount(base), at = row("Digit_1");
    long long answer = 1;
    for (long long i = 0; i < times; ++i) {
        // Each factor takes its digits and one column for a sign. For 12², the first 12 begins in
        // column 3, the second in column 0, and the sign between them stands in column 2.
        const int column = static_cast<int>(times - 1 - i) * (width + 1);
        if (i > 0) ask({.kind = CellKind::Sign, .row = at, .column = column + width, .text = "×", .byItself = true});
        askDigits(at, column, std::to_string(base), CellWhy::Copy);
        answer *= base;
    }
    plan.answerRow = row("Digit_2");
    // Keeps the answer's box hidden until the factors are written.
    beginLine();
    given(plan.answerRow, digitCount(answer), "=", CellKind::Sign);
    askDigits(plan.answerRow, 0, std::to_string(answer), CellWhy::Times);
    return finished({answer});
}
}  // namespace

ColumnPlan planPower(const ColumnSum& sum, const ColumnSettings& settings) { return Power(sum, settings).made(); }
