/*
 * Builds the lesson for one sum in columns as a list of tutorial steps. A cursor walks through the
 * plan's order of writing, and the reason kept with the cell under it chooses the method that
 * tells it. That method adds its steps and leaves the cursor behind the cells it has dealt with,
 * often several at once. Gestures that write carry the number of cells that stand on the board
 * from then on. The places of a product and the remainder of a division come after the walk.
 */
#include "play/column/lesson.h"

#include <algorithm>

#include "locale/locale.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/show/text.h"
#include "platform/world/object.h"
#include "questions/answer_lines.h"

namespace {
class Steps {
public:
    Steps(const ColumnPlan& plan, const ColumnFilm& board)
        : plan(plan), board(board), count(static_cast<int>(plan.order.size())) {
        isProduct = std::any_of(plan.cells.begin(), plan.cells.end(),
                                [](const ColumnCell& cell) { return cell.why == CellWhy::Times; });
    }

    // Each branch of one() has to move the cursor, or the loop wouldn't end. The steps are moved
    // out at last, so this serves for one call.
    std::vector<TutorialStep> all() {
        while (at < count) one();
        // The zeros held back by waitForPoint are all known only when the walk is over.
        if (isProduct && pointIn(plan.answerRow) >= 0) places();
        for (size_t i = 0; i < plan.cells.size(); ++i)
            if (plan.cells[i].kind == CellKind::Remainder) remainder(static_cast<int>(i));
        return std::move(steps);
    }

private:
    const ColumnCell& cell(int place) const { return plan.cells[index(place)]; }
    int index(int place) const { return plan.order[place]; }
    const std::string& textOf(int index) const { return plan.cells[index].text; }
    // Behind the last cell the answer is Given, so one may look ahead from the end. A loop that
    // waits for another reason relies on the plan to have it.
    CellWhy why(int place) const { return place < count ? cell(place).why : CellWhy::Given; }
    Spot spot(int place) const { return board.spot(index(place)); }

    // Adds a step and, where the cursor has reached a new line of a long sum, gives it that line
    // as a heading. plan.lines holds the positions at which lines begin. The reference is good
    // only until the next call, as the list may move when it grows: finish one step before
    // beginning another.
    TutorialStep& step(std::string caption) {
        TutorialStep& next = steps.emplace_back(std::move(caption));
        if (plan.lines.size() < 2 || line == plan.lines.size() || plan.lines[line] > at) return next;
        next.line = lineFrom(at);
        ++line;
        return next;
    }

    // 34 × 20 = 680, 170 + 680 = 850, 61 ÷ 7 = 8 r 5
    std::string lineFrom(int place) {
        // Outside a product the caption itself becomes the line, and is emptied so that it isn't
        // told twice.
        if (!isProduct) return std::exchange(steps.back().caption, "");
        while (why(place) == CellWhy::Zero || why(place) == CellWhy::Point) ++place;
        if (why(place) != CellWhy::Times) {
            int sum = 0;
            for (int each : products) sum += each;
            return joined(textsOf(products), " + ") + " = " + std::to_string(sum);
        }
        // from[0] is the digit one multiplies by, and its column gives the zeros behind it: a 2 in
        // column 1 counts as 20. from[1] is the last digit of the other number.
        const ColumnCell& by = plan.cells[cell(place).from[0]];
        const int number = valueOf(numberOf(cell(place).from[1])),
                  times = readInt(by.text + std::string(static_cast<size_t>(by.column), '0'));
        products.push_back(number * times);
        return std::to_string(number) + " × " + std::to_string(times) + " = " + std::to_string(number * times);
    }
    static std::vector<std::string> textsOf(const std::vector<int>& numbers) {
        std::vector<std::string> texts;
        for (int each : numbers) texts.push_back(std::to_string(each));
        return texts;
    }

    // Borrow and Multiply have no case of their own, because borrow() and divide() go past them.
    void one() {
        switch (why(at)) {
            case CellWhy::Zero: return zeros();
            case CellWhy::Point: return point();
            case CellWhy::Lend: return borrow();
            case CellWhy::Take: return take();
            case CellWhy::Times: return times();
            case CellWhy::BringDown:
            case CellWhy::Divide: return divide();
            case CellWhy::Append:
            case CellWhy::Copy:
            case CellWhy::Carry:
                step(textOf(index(at))).write(at + 1, spot(at));
                ++at;
                return;
            default: return sum();
        }
    }

    // What comes of the frames. The tens stand beside the digit until they go where they belong.
    void result(TutorialStep& step) {
        // Cells that follow with the same reason and the same sources belong to the same result,
        // such as both digits of a 12, and appear together.
        int first = at++;
        const ColumnCell& digit = cell(first);
        Spot all = spot(first);
        while (at < count && why(at) == digit.why && cell(at).from == digit.from) all = together({all, spot(at++)});
        if (why(at) != CellWhy::Carry) {
            step.make(at, all);
            return;
        }
        // The frames first yield the digit and, one column further left, the carry, which then
        // moves to its own cell. Only that move raises the count, since the carry isn't written
        // before.
        step.caption += ", " + Languages::textWith("txt_CarryIt", textOf(index(at)));
        Spot tens = board.place(digit.row, digit.column + 1);
        step.make(at, all, textOf(index(at)), tens).bring(textOf(index(at)), tens, spot(at), at + 1);
        ++at;
    }

    // 1 + 5 + 2 = 8
    void sum() {
        // A copy, since the order may be reversed below. No source means a 0 that waits for the
        // point, one source a digit that just comes down.
        std::vector<int> from = cell(at).from;
        if (from.empty()) return waitForPoint();
        if (plan.everyCell) std::reverse(from.begin(), from.end());  // products from the lowest up, the carry last
        if (from.size() == 1) return comeDown(from[0], "+");
        std::string caption;
        int total = 0;
        for (int each : from) {
            int part = partInColumn(each, cell(at));
            caption += (caption.empty() ? "" : " + ") + std::to_string(part);
            total += part;
        }
        TutorialStep& next = step(caption + " = " + std::to_string(total));
        for (int each : from) next.look(board.digit(each, cell(at).column), each == from[0] ? "" : "+");
        result(next);
    }

    // Of a product that ends with two digits in one cell, each belongs to a column of its own.
    int partInColumn(int index, const ColumnCell& answer) const {
        // For an answer further left than the cell the tens count, else the ones: a 12 in column 2
        // gives 12 % 10 = 2 for column 2 and 12 / 10 = 1 for column 3.
        int number = readInt(textOf(index)), away = answer.column - plan.cells[index].column;
        if (away > 0) number /= 10;
        return number % 10;
    }

    void comeDown(int from, const std::string& sign) {
        const std::string digit = cell(at).text;
        step(digit + " " + sign + " 0 = " + digit).bring(digit, board.digit(from, cell(at).column), spot(at), at + 1);
        ++at;
    }

    int pointIn(int row) const {
        for (size_t i = 0; i < plan.cells.size(); ++i)
            if (plan.cells[i].row == row && plan.cells[i].kind == CellKind::Point) return static_cast<int>(i);
        return -1;
    }
    std::vector<Spot> digitsBehind(int point) const {  // from the last one
        std::vector<Spot> digits;
        // A number without a point adds 0 to the count. Else the column of the point is the number
        // of digits behind it, 2 in 0.11.
        if (point < 0) return digits;
        const ColumnCell& cell = plan.cells[point];
        for (int column = 0; column < cell.column; ++column) digits.push_back(board.place(cell.row, column));
        return digits;
    }

    // The points don't stand under each other: one counts the digits behind them, then as many in the product.
    void places() {
        // For 0.11 × 4.4 the given rows have 2 and 1 digits behind the point, told as 2 + 1 = 3,
        // and then 3 are counted in 0.484.
        std::vector<Spot> counted;
        std::string sum;
        for (int row = 0; row < plan.answerRow; ++row) {
            if (plan.rows[row].role != RowRole::Given) continue;
            auto digits = digitsBehind(pointIn(row));
            counted.insert(counted.end(), digits.begin(), digits.end());
            sum += (sum.empty() ? "" : " + ") + std::to_string(digits.size());
        }
        const int point = pointIn(plan.answerRow);
        std::vector<Spot> product;
        for (int cell : plan.result) product.push_back(board.spot(cell));
        withPoint.push_back(board.spot(point));
        // count + 1 is one more than the order has cells. ColumnTutorial leaves the points of a
        // product empty up to count, so a smaller number here wouldn't bring the point.
        step(Languages::textWith("txt_PlacesBehindPoint", sum + " = " + std::to_string(counted.size())))
            .count(counted)
            .rest()
            .count(digitsBehind(point))
            .write(count + 1, together(withPoint))
            .make(count + 1, together(product));
    }

    // 0.11 × 4.4 = 0.484: only the point wants a 0 before it.
    void waitForPoint() { withPoint.push_back(spot(at++)); }

    void point() {
        if (isProduct) {  // it comes last
            ++at;
            return;
        }
        std::vector<Spot> above;
        for (size_t i = 0; i < plan.cells.size(); ++i)
            if (plan.cells[i].kind == CellKind::Point && plan.cells[i].asked < 0)
                above.push_back(board.spot(static_cast<int>(i)));
        step(Languages::text("txt_PointComesDown")).look(together(above)).bring("•", above.back(), spot(at), at + 1);
        ++at;
    }

    // 2 < 7, 10 + 2 = 12; then one takes from that.
    void borrow() {
        // The order runs from the digit that lends, over zeros that pass the ten on, to the Borrow
        // cell. In 402 − 7 the cursor stands at the new digit for the 4, then comes the one for
        // the 0, and `end` is the 12.
        int end = at;
        while (why(end) != CellWhy::Borrow) ++end;
        int old = cell(end).from.back(), place = end + 1;
        while (why(place) != CellWhy::Take) ++place;  // a point may stand between
        int below = cell(place).from.back();
        step(textOf(old) + " < " + textOf(below)).look(board.spot(old)).look(board.spot(below), "<").refuse();

        TutorialStep& next = step("10 + " + textOf(old) + " = " + cell(end).text);
        Spot lender = board.spot(cell(at).from.back());
        for (int zero = end - 1; zero > at; --zero)  // the neighbour is asked first
            next.look(board.spot(cell(zero).from.back())).refuse();
        next.look(lender).strike(lender).write(at + 1, spot(at));
        // The lender moves along: a zero gets its 10 from the digit before it, and the last lender
        // gives the 10 for the Borrow cell.
        for (++at; at < end; ++at) {  // a 0 gets its ten, and lends of it
            next.bring("10", lender, spot(at)).write(at + 1, spot(at));
            lender = spot(at);
        }
        next.bring("10", lender, spot(end)).bring(textOf(old), board.spot(old), onesOf(spot(end)), end + 1);
        at = end + 1;
    }
    static Spot onesOf(Spot number) {  // the 5 lands on the 0 of 10: that reads 15
        // The spot is wrapped, not called, so the right half is taken of the place as it is when a
        // gesture asks for it.
        return [number = std::move(number)] {
            Place place = number();
            place.box.min.x = place.box.centre().x;
            return place;
        };
    }

    void take() {
        const ColumnCell& answer = cell(at);
        if (answer.from.size() < 2) return comeDown(answer.from[0], "−");
        TutorialStep& next = step(textOf(answer.from[0]) + " − " + textOf(answer.from[1]) + " = " + answer.text);
        next.look(board.spot(answer.from[0])).look(board.spot(answer.from[1]), "−");
        result(next);
    }

    // 4 × 2 + 1 = 9, the lower digit first.
    void times() {
        const std::vector<int> from = cell(at).from;
        // Fewer than two factors mean a 0 before the product, held back for places(). Multiplying
        // by 0 takes the whole line at once if the product has several lines; with a single line
        // it is told digit by digit.
        if (from.size() < 2) return waitForPoint();
        if (textOf(from[0]) == "0" && plan.lines.size() > 1) return nothing(from[0]);
        int total = readInt(textOf(from[0])) * readInt(textOf(from[1]));
        std::string caption = textOf(from[0]) + " × " + textOf(from[1]);
        if (from.size() > 2) {
            total += readInt(textOf(from[2]));
            caption += " + " + textOf(from[2]);
        }
        TutorialStep& next = step(caption + " = " + std::to_string(total));
        next.look(board.spot(from[0])).look(board.spot(from[1]), "×");
        if (from.size() > 2) next.look(board.spot(from[2]), "+");
        result(next);
    }

    // 111 × 0: all of the line at once.
    void nothing(int zero) {
        std::vector<Spot> zeros;
        while (why(at) == CellWhy::Zero) zeros.push_back(spot(at++));
        const std::vector<int> number = numberOf(cell(at).from[1]);
        // The step has to be added while the cursor is on the first Times cell, because lineFrom
        // reads the factors there for the heading. The caption stays empty, as that line says it
        // all.
        TutorialStep& next = step("");
        while (at < count && why(at) == CellWhy::Times && cell(at).from[0] == zero) zeros.push_back(spot(at++));
        next.look(this->number(number)).look(board.spot(zero), "×").make(at, together(zeros));
    }

    // 26 is 20 and 6: once one multiplies by the 2, a 0 takes the place of the 6.
    void zeros() {
        // Looks ahead for the digit one multiplies by. If that is 0 itself, nothing() takes these
        // zeros together with the rest of the line.
        int digit = at;
        while (why(digit) == CellWhy::Zero) ++digit;
        const ColumnCell& by = plan.cells[cell(digit).from[0]];
        if (by.text == "0") return nothing(cell(digit).from[0]);
        std::string zeros(static_cast<size_t>(digit - at), '0');
        std::string why = "× " + by.text + zeros;
        if (steps.empty() && zeros.size() < 3 && pointIn(plan.answerRow) < 0)
            why = Languages::text(zeros.size() == 1 ? "txt_StartTens" : "txt_StartHundreds");
        TutorialStep& next = step(why + ": " + Languages::textWith("txt_PutIt", zeros));
        next.look(board.spot(cell(digit).from[0]));
        // Each 0 comes from its own column in the row of the multiplier, all in one gesture. The
        // loop leaves the cursor on the Times cell, where times() goes on.
        std::vector<std::pair<Spot, Spot>> ways;
        for (; at < digit; ++at) ways.emplace_back(board.place(by.row, cell(at).column), spot(at));
        next.bring("0", ways, at);
    }

    // 12 ÷ 4 = 3, then what that takes away, then what is left.
    void divide() {
        // A digit brought down gets no step of its own: it moves as the first gesture of the next
        // division.
        int down = why(at) == CellWhy::BringDown ? at++ : -1;
        while (at < count && why(at) != CellWhy::Divide) ++at;
        const ColumnCell& digit = cell(at);
        // Both sources are last digits, which numberOf completes to the number in hand and the
        // divisor. For 61 ÷ 7 = 8 the rest is 61 − 8 × 7 = 5.
        std::vector<int> inHand = numberOf(digit.from[0]), divisor = numberOf(digit.from[1]);
        int hand = valueOf(inHand), by = valueOf(divisor), rest = hand - readInt(digit.text) * by;
        std::string caption = std::to_string(hand) + " ÷ " + std::to_string(by) + " = " + digit.text;
        if (rest > 0) caption += " " + remainderText(std::to_string(rest));
        TutorialStep& first = step(caption);
        if (down >= 0) first.bring(textOf(index(down)), board.spot(cell(down).from[0]), spot(down), down + 1);
        first.look(number(inHand)).look(number(divisor));
        // Has to come before the cursor moves on, as the digit that fits is written under it.
        tryProducts(first, readInt(digit.text), by);
        int quotient = at++;
        if (why(at) != CellWhy::Multiply) return;  // 0 times the divisor isn't written
        const std::string product = cell(at).text;
        step(digit.text + " × " + std::to_string(by) + " = " + product)
            .look(spot(quotient))
            .lookFar(number(divisor), "×")
            .make(at + 1, spot(at));
        ++at;
        step(std::to_string(hand) + " − " + product + " = " + cell(at).text)
            .look(number(inHand))
            .look(spot(at - 1), "−")
            .make(at + 1, spot(at));
        ++at;
    }

    // 6 × 15 = 90, 7 × 15 = 105, 8 × 15 = 120: the last that fits gives the digit.
    void tryProducts(TutorialStep& step, int digit, int by) {
        const TextStyle style{.bold = true, .size = 26, .wraps = false};
        // One factor below the digit and one above, within 0 to 9: 6, 7, 8 for 7, but 8, 9 for 9,
        // and 1, 2 for 1. Factor 0 is tried only if the digit is 0.
        const int first = std::max(std::min(digit, 1), digit - 1), last = std::min(digit + 1, 9);
        Spot fitting, itsDigit;
        for (int factor = first; factor <= last; ++factor) {
            const std::string text =
                std::to_string(factor) + " × " + std::to_string(by) + " = " + std::to_string(factor * by);
            const float wide = sizeOfText(text, style).x;
            // The centre of this try's share of the width: three tries lie at 1/6, 1/2 and 5/6.
            const float part = (static_cast<float>(factor - first) + 0.5f) / static_cast<float>(last - first + 1);
            auto from = [&, part, wide](float upTo) {  // so much of it
                // May be called after the loop has ended, so the numbers are copied. The board is
                // held by reference and has to outlive the steps.
                return [=, size = style.size, &board = board]() -> Place {
                    const Rect box = board.object->rect();
                    const Vec corner{box.min.x + part * box.size().x - wide / 2, box.min.y - triesRoom * 0.5f};
                    return {board.object->toWorld().boundsOf({corner, corner + Vec{upTo, triesRoom * 0.8f}}),
                            size * board.object->toWorld().d};
                };
            };
            step.note(text, from(wide));
            // The text begins with the factor, so a box as wide as the digit alone is where the
            // digit sets out from.
            if (factor == digit) fitting = from(wide), itsDigit = from(sizeOfText(std::to_string(digit), style).x);
        }
        step.choose(withRoom(fitting, 0.45f)).bring(std::to_string(digit), itsDigit, spot(at), at + 1);
    }

    // 1124 ÷ 3 = 374 r 2: what is left in the last row belongs to the answer.
    void remainder(int place) {
        const std::string& text = textOf(place);
        auto isLeft = [](CellWhy why) { return why == CellWhy::Subtract || why == CellWhy::BringDown; };
        int last = count - 1;
        while (!isLeft(why(last))) --last;
        const std::vector<int> left = numberOf(index(last));
        const ColumnCell& quotient = cell(0);
        // The whole dividend is wanted, hence numberWith: numberOf would stop at the source of the
        // first quotient digit and say 11 for 1124.
        const std::string task = std::to_string(valueOf(plan.numberWith(quotient.from[0]))) + " ÷ " +
                                 std::to_string(valueOf(plan.numberWith(quotient.from[1])));
        const bool isLong = plan.lines.size() > 1;  // else the first step has said it all
        TutorialStep& next = step(isLong ? "" : text);
        if (isLong) next.line = task + " = " + plan.answer + " " + text;
        next.look(number(left)).bring(std::to_string(valueOf(left)), number(left), board.spot(place), count + 1, text);
    }

    // The digits of the number that ends with this cell, without zeros before them: the dividend so far, a rest with
    // the digit brought down, the divisor beside the dividend.
    std::vector<int> numberOf(int last) const {
        const ColumnCell& end = plan.cells[last];
        std::vector<int> cells = plan.numberWith(last);
        // Columns count from the right, so lower ones lie behind the cell: ending at the second
        // digit of 1124 leaves 11. A divisor is kept whole. Of zeros in front the last digit
        // always stays, so 0 remains 0.
        std::erase_if(cells, [&](int each) { return !end.isDivisor && plan.cells[each].column < end.column; });
        while (cells.size() > 1 && textOf(cells.front()) == "0") cells.erase(cells.begin());
        return cells;
    }
    Spot number(const std::vector<int>& cells) const {
        std::vector<Spot> digits;
        for (int each : cells) digits.push_back(board.spot(each));
        return together(digits);
    }
    int valueOf(const std::vector<int>& cells) const {
        std::string digits;
        for (int each : cells) digits += textOf(each);
        return readInt(digits);
    }

    const ColumnPlan& plan;
    const ColumnFilm& board;
    // A position in plan.order, not in plan.cells; index() leads from one to the other.
    int count, at = 0;
    size_t line = 0;
    std::vector<int> products;    // of the lines
    std::vector<Spot> withPoint;  // written together with it
    bool isProduct;
    std::vector<TutorialStep> steps;
};
}  // namespace

std::vector<TutorialStep> columnSteps(const ColumnPlan& plan, const ColumnFilm& board) {
    return Steps(plan, board).all();
}
