/*
 * Plans a column addition: the rows from the carries down to the answer, the rule between, and
 * which cells the child fills in. `SameShape` first brings all numbers to the same decimal places,
 * and every later step works with its numbers and width. If something other than the result is
 * sought, digits are hidden in the rows; otherwise the result is written at once or column by
 * column, or not typed at all where there are choices.
 */
#include <numeric>

#include "boards/column/planner.h"

namespace {
class Addition : Planner {
public:
    using Planner::Planner;
    ColumnPlan made();

private:
    std::vector<Help> carriesOf(const SameShape& shape) const;
};

ColumnPlan Addition::made() {
    const SameShape shape(sum, settings);
    const long long total = std::accumulate(shape.numbers.begin(), shape.numbers.end(), 0LL);
    const ColumnNumber answer{total, shape.places};
    const int carryRow = showsCarries() ? row("CarryContainer", RowRole::Carries) : -1;
    std::vector<int> rows;
    for (size_t i = 0; i < shape.numbers.size(); ++i)
        rows.push_back(number("Digit_" + std::to_string(i + 1), shape.numbers[i], shape.lengthOf(shape.numbers[i]),
                              shape.places, i + 1 == shape.numbers.size() ? '+' : 0, shape.width));
    plan.rules.push_back({rows.back(), 0, shape.width + 1});
    plan.answerRow = row("Digit_" + std::to_string(shape.numbers.size() + 1));
    if (settings.finds != Finds::Result) {
        hideInRows(answer, rows, carryRow, carriesOf(shape));
    } else if (!settings.choices && (settings.leftToRight || !hasCarries())) {
        answerAtOnce(answer, CellWhy::Add);
    } else if (!settings.choices) {
        sumOfColumns(shape.numbers, rows, shape.width, shape.places, carryRow);
    }
    return finished(answer);
}

std::vector<Planner::Help> Addition::carriesOf(const SameShape& shape) const {
    std::vector<Help> carries;
    int carry = 0;
    for (int column = 0; column < shape.width; ++column) {
        // Noted before the column is added up, so a carry stands over the column it goes into. 58
        // + 67: 8 + 7 = 15 puts a 1 over column 1.
        if (carry > 0) carries.push_back({column, carry});
        for (long long number : shape.numbers) carry += digitAt(number, column);
        carry /= 10;
    }
    return carries;
}
}  // namespace

ColumnPlan planAddition(const ColumnSum& sum, const ColumnSettings& settings) { return Addition(sum, settings).made(); }
