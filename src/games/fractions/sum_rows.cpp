/*
 * Writes out a sum of fractions as rows of boxes, the way it is worked on paper. One pass over the
 * fractions fills the rows side by side, with the answer's denominator as the common one. The
 * tutorial finds boxes by their position in these rows, so a box more or less here shifts
 * everything it points at.
 */
#include "games/fractions/sum_rows.h"

#include <algorithm>
#include <numeric>

namespace {
using Boxes = std::vector<StepBox>;

std::string text(int number) { return std::to_string(number); }

// 1×3 over 2×3, with the factors to be found.
void addWidened(Boxes& boxes, const Fraction& fraction, int factor) {
    for (auto [number, place] : {std::pair{fraction.top, StepBox::Above}, {fraction.bottom, StepBox::Below}}) {
        boxes.push_back({text(number), StepBox::Given, place});
        boxes.push_back({"×", StepBox::Sign, place});
        boxes.push_back({text(factor), StepBox::Typed, place});
    }
}

void addFraction(Boxes& boxes, const Fraction& fraction) {
    boxes.push_back({text(fraction.top), StepBox::Typed, StepBox::Above});
    boxes.push_back({text(fraction.bottom), StepBox::Typed, StepBox::Below});
}
}  // namespace

std::vector<StepRow> sumRows(const FractionSum& sum) {
    const std::vector<Fraction>& fractions = sum.numbers;
    const StepBox sign{std::string(1, sum.sign), StepBox::Sign};
    const Fraction answer = sum.answer();
    const StepBox equals{"=", StepBox::Given};
    // 1/2+1/3 with 6 below: widened is 1×3 over 2×3 + 1×2 over 3×2, alike 3/6 + 2/6, together 3 +
    // 2 over a single 6, result 5/6.
    Boxes widened{equals}, alike{equals}, together{equals, {text(answer.bottom), StepBox::Typed, StepBox::Below}},
        result{equals};
    for (const Fraction& each : fractions) {
        const int factor = answer.bottom / each.bottom;
        if (&each != &fractions.front()) {
            widened.push_back(sign);
            alike.push_back(sign);
            together.push_back({sign.text, StepBox::Sign, StepBox::Above});
        }
        addWidened(widened, each, factor);
        addFraction(alike, each.times(factor));
        together.push_back({text(each.top * factor), StepBox::Typed, StepBox::Above});
    }
    addFraction(result, answer);
    std::vector<StepRow> rows{{together}, {result}};
    bool isAlike = std::all_of(fractions.begin(), fractions.end(),
                               [&](const Fraction& each) { return each.bottom == fractions.front().bottom; });
    // With equal denominators there is nothing to widen, so there are two rows instead of four,
    // and the tutorial tells the cases apart by that number.
    if (!isAlike) rows.insert(rows.begin(), {{widened}, {alike}});
    for (StepRow& row : rows) row.isChecked = &row == &rows.back();  // the child may still go back and find a slip
    return rows;
}
