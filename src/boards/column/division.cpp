/*
 * Plans a written division: which cells stand where and in which order they are asked. The
 * constructor turns the sum into whole numbers; made() then asks for the quotient at once or walks
 * through divide, multiply, subtract and bring down. The steps share inHand, handRow and column
 * and add to plan.order as they go, so their sequence is the order of entry. Products, differences
 * and brought-down digits are read back from soFar, so a later step goes on from what stands on
 * the board, while the final answer is taken from the true numbers.
 */
#include "boards/column/planner.h"
#include "platform/data/number.h"
#include "questions/answer_lines.h"

namespace {
class Division : Planner {
public:
    Division(const ColumnSum& sum, const ColumnSettings& settings, const Written& soFar);
    ColumnPlan made();

private:
    void quotientAtOnce();
    void stepByStep();
    void writeTask();
    void takeAway(int step, long long digit);
    void bringDown();
    void writeRemainder();
    long long asWritten(int place, long long otherwise) const;

    // Borrowed, not copied: it has to outlive this object, which planDivision() makes and drops
    // within one call.
    const Written& soFar;
    ColumnNumber dividend = sum.numbers[0];
    const long long divisor = sum.numbers[1].units;
    int zeros = 0;            // that are written behind the dividend
    int places = 0;           // of the quotient
    long long withZeros = 0;  // the dividend
    int task = 0;             // the row of dividend and divisor
    int column = 0;           // of the quotient's next digit
    long long inHand = 0;     // what is divided there: the first digits, then what is left with the next digit
    int handRow = 0;          // and where that stands
};

Division::Division(const ColumnSum& sum, const ColumnSettings& settings, const Written& soFar)
    : Planner(sum, settings), soFar(soFar) {
    for (int moved = 0; moved < sum.numbers[1].places; ++moved) {  // 12.5 ÷ 0.5 is worked as 125 ÷ 5
        if (dividend.places > 0)
            --dividend.places;
        else
            dividend.units *= 10;
    }
    // 7 ÷ 4 with two places wanted: zeros = 2, places = 2, withZeros = 700, and 700 / 4 = 175
    // stands for 1.75.
    zeros = std::max(0, sum.quotientPlaces - dividend.places);
    places = dividend.places + zeros;
    withZeros = dividend.units * powerOfTen<long long>(zeros);
}

ColumnPlan Division::made() {
    if (settings.choices || !settings.longForm || settings.finds != Finds::Result) {
        quotientAtOnce();
        // No step has run that would leave a rest in inHand, and the remainder is read from there.
        inHand = withZeros % divisor;
    } else {
        stepByStep();
        if (places == 0 && (settings.remainders || withZeros % divisor > 0)) writeRemainder();
    }
    // inHand carries slips along, so the two can differ: where 2 should be left but 0 was written,
    // the remainder becomes "0".
    if (places == 0 && (inHand > 0 || withZeros % divisor > 0)) plan.remainder = std::to_string(inHand);
    return finished({withZeros / divisor, places});
}

// 84 ÷ 4 = 21, without the way there.
void Division::quotientAtOnce() {
    const int length = digitCount(dividend), width = std::max(length, digitCount(divisor));
    const int above = number("Digit_1", dividend.units, length, dividend.places),
              below = number("Digit_2", divisor, digitCount(divisor), 0, '/', width);
    plan.rules.push_back({below, 0, width + 1});
    plan.answerRow = row("Digit_3");
    const ColumnNumber quotient{withZeros / divisor, places};
    if (settings.finds != Finds::Result)
        hideInRows(quotient, {above, below}, -1, {});
    else if (!settings.choices)
        answerAtOnce(quotient, CellWhy::Divide);
}

void Division::stepByStep() {
    plan.everyCell = true;
    plan.answerRow = row("Digit_9");
    writeTask();
    const int length = digitCount(dividend) + zeros;
    plan.rules.push_back({plan.answerRow, 0, length, 0, true});

    column = length - 1, handRow = task;
    // Digits are taken in until the divisor fits, but not beyond the units: 1.2 ÷ 4 starts with
    // the 1 and gets a quotient digit 0 before its point.
    inHand = digitAt(withZeros, column);
    while (inHand < divisor && column > places) inHand = inHand * 10 + digitAt(withZeros, --column);
    for (int step = 0;; ++step) {
        beginLine();
        if (places > 0 && column == places - 1) point(plan.answerRow, places);
        // After a slip inHand can be ten times the divisor or more, yet the cell takes one digit.
        const long long digit = std::min(9LL, inHand / divisor);
        askDigits(plan.answerRow, column, std::to_string(digit), CellWhy::Divide,
                  {cellAt(handRow, column), cellAt(task, length)});
        // If this is skipped, inHand and handRow stay as they are, and the next digit joins the
        // same row.
        if (digit > 0 || step == 0) takeAway(step, digit);  // 0 times the divisor isn't written
        if (column == 0) return;
        --column;
        bringDown();
    }
}

// 8.4 ÷ 4 in one row, with room for zeros behind the dividend.
void Division::writeTask() {
    task = row("Digit_1", RowRole::Given);
    const int length = digitCount(dividend);
    for (int column = length - 1; column >= 0; --column)
        add({.row = task,
             .column = column + zeros,
             .text = std::to_string(digitAt(dividend.units, column)),
             .name = "ans_" + std::to_string(length - column)});
    if (dividend.places > 0) given(task, dividend.places + zeros, ".", CellKind::Point);
    for (int column = digitCount(divisor) - 1; column >= 0; --column)
        add({.row = task,
             .column = length + zeros + column,
             .text = std::to_string(digitAt(divisor, column)),
             .isDivisor = true,
             .name = "divisor_" + std::to_string(column + 1)});
}

// The digit times the divisor, and what is left.
void Division::takeAway(int step, long long digit) {
    const int productRow = row("Digit_" + std::to_string(step * 2 + 3)),
              restRow = row("Digit_" + std::to_string(step * 2 + 4));
    const long long product = digit * divisor;
    // The product's place in the order, taken before it is asked. The difference must follow
    // directly at place + 1, or asWritten() would read the wrong text for it.
    const int place = static_cast<int>(plan.order.size());
    // plan.order.back() is still the quotient digit here. workOf() expects it first and the
    // divisor second.
    const int written = askDigits(productRow, column, std::to_string(product), CellWhy::Multiply,
                                  {plan.order.back(), cellAt(task, digitCount(dividend) + zeros)});
    const int width = std::max(digitCount(inHand), digitCount(product));
    const int sign = given(productRow, column + width, printedSign('-'), CellKind::Sign);
    plan.cells[sign].shownAt = place;
    plan.rules.push_back({productRow, column, column + width, place + 1});
    // A written product larger than inHand leaves 0, not a negative number.
    const long long left = std::max(0LL, inHand - asWritten(place, product));
    const int rest = askDigits(restRow, column, std::to_string(left), CellWhy::Subtract, {written});
    // As much room as the number above has, so the rest of 12 − 9 may be written 03. This must
    // come before asWritten(), which asks isFull(), and while inHand is still the old number.
    plan.cells[rest].room = digitCount(inHand);
    inHand = asWritten(place + 1, left);
    handRow = restRow;
}

// The next digit of the dividend, or a 0 behind it: then the point comes before the first one.
void Division::bringDown() {
    const bool isZero = column < zeros;
    if (isZero) {
        if (dividend.places == 0 && column == zeros - 1) point(task, places);
        // Asked before it is brought down, so that cellAt() finds a cell in the task to take it
        // from.
        const int zero = askDigits(task, column, "0", CellWhy::Append);
        plan.cells[zero].shownAt = plan.cells[zero].asked;
    }
    const int digit = digitAt(withZeros, column);
    const int down = askDigits(handRow, column, std::to_string(digit), CellWhy::BringDown, {cellAt(task, column)});
    if (isZero) plan.cells[down].shownAt = plan.cells[down].asked;
    // With 3 left and a 2 brought down, 32 is divided next.
    inHand = inHand * 10 + asWritten(plan.cells[down].asked, digit);
}

void Division::writeRemainder() {
    // The width of the largest remainder: dividing by 12 leaves at most 11, so 2 digits. It is set
    // before the return and so holds for a rest of 0 too.
    plan.remainderRoom = digitCount(divisor - 1);
    if (inHand == 0) return;
    const int rest = given(plan.answerRow, 0, remainderText(std::to_string(inHand)), CellKind::Remainder);
    plan.cells[rest].shownAt = static_cast<int>(plan.order.size());
    plan.cells[rest].name = "remainder";
}

// What the child has written there: after a slip it can calculate on. Half a number would change all that follows.
long long Division::asWritten(int place, long long otherwise) const {
    // A text that is absent, no whole number or not yet full gives way to otherwise. The cell must
    // already be in plan.order, since its text and room decide what counts as full.
    const std::string text = place < std::ssize(soFar) ? soFar[place] : "";
    const auto number = wholeNumber(text);
    return number && plan.cells[plan.order[place]].isFull(text) ? *number : otherwise;
}
}  // namespace

ColumnPlan planDivision(const ColumnSum& sum, const ColumnSettings& settings, const Written& soFar) {
    return Division(sum, settings, soFar).made();
}
