#include "play/column/lesson.h"

#include <algorithm>

#include "platform/data/number.h"

namespace {
class Steps {
public:
    explicit Steps(const ColumnPlan& plan) : plan(plan), count(static_cast<int>(plan.order.size())) {}

    std::vector<ColumnStep> all() {
        while (at < count) {
            begin = at;
            pass({CellWhy::Point, CellWhy::Zero, CellWhy::Append, CellWhy::BringDown, CellWhy::Copy, CellWhy::Carry});
            if (at == count) {  // only zeros or points are left
                if (!steps.empty()) steps.back().end = count;
                break;
            }
            one();
        }
        return std::move(steps);
    }

private:
    const ColumnCell& cell(int place) const {
        return plan.cells[static_cast<size_t>(plan.order[static_cast<size_t>(place)])];
    }
    const std::string& textOf(int index) const { return plan.cells[static_cast<size_t>(index)].text; }
    CellWhy why(int place) const { return place < count ? cell(place).why : CellWhy::Given; }
    void pass(std::initializer_list<CellWhy> reasons) {
        while (at < count && std::find(reasons.begin(), reasons.end(), why(at)) != reasons.end()) ++at;
    }
    void add(std::string caption, std::vector<int> from) {
        steps.push_back({std::move(caption), std::move(from), begin, at});
        begin = at;
    }

    void one() {
        switch (why(at)) {
            case CellWhy::Lend: return borrow();
            case CellWhy::Take: return take();
            case CellWhy::Times: return times();
            case CellWhy::Divide: return divide();
            default: return sum();
        }
    }

    // 1 + 5 + 2 = 8, and the tens go up.
    void sum() {
        std::vector<int> from = cell(at).from;
        if (plan.everyCell) std::reverse(from.begin(), from.end());  // products from the lowest up, the carry last
        std::string caption;
        int total = 0;
        for (int each : from) {
            int part = partInColumn(each, cell(at));
            caption += (caption.empty() ? "" : " + ") + std::to_string(part);
            total += part;
        }
        ++at;
        while (at < count && why(at) == CellWhy::Add && cell(at).from == cell(at - 1).from) ++at;  // 1 of 15
        pass({CellWhy::Carry});
        add(from.size() > 1 ? caption + " = " + std::to_string(total) : caption, from);
    }

    // Of a product that ends with two digits in one cell, each belongs to a column of its own.
    int partInColumn(int index, const ColumnCell& answer) const {
        int number = readInt(textOf(index)), away = answer.column - plan.cells[static_cast<size_t>(index)].column;
        if (away > 0) number /= 10;
        return answer.text.size() > 1 ? number : number % 10;
    }

    // 2 < 7, 10 + 2 = 12; then one takes from that.
    void borrow() {
        int lender = cell(at).from.back();
        while (why(at) != CellWhy::Borrow) ++at;
        int old = cell(at).from.back(), place = at + 1;
        while (why(place) != CellWhy::Take) ++place;  // a point may stand between
        int below = cell(place).from.back();
        ++at;
        int end = at;
        at = begin;
        add(textOf(old) + " < " + textOf(below), {old, below});
        at = end;
        add("10 + " + textOf(old) + " = " + cell(end - 1).text, {old, lender});
    }

    void take() {
        const ColumnCell& answer = cell(at++);
        bool hasTwo = answer.from.size() > 1;
        add(textOf(answer.from[0]) + " − " + (hasTwo ? textOf(answer.from[1]) : "0") + " = " + answer.text,
            answer.from);
    }

    // 4 × 2 + 1 = 9, the lower digit first.
    void times() {
        const ColumnCell& answer = cell(at++);
        const std::vector<int>& from = answer.from;
        if (from.size() < 2) return add(answer.text, from);  // several digits at once
        int total = readInt(textOf(from[0])) * readInt(textOf(from[1]));
        std::string caption = textOf(from[0]) + " × " + textOf(from[1]);
        if (from.size() > 2) {
            total += readInt(textOf(from[2]));
            caption += " + " + textOf(from[2]);
        }
        while (at < count && why(at) == CellWhy::Times && cell(at).from == from) ++at;
        pass({CellWhy::Carry});
        add(caption + " = " + std::to_string(total), from);
    }

    // 12 ÷ 4 = 3, then what that takes away, then what is left.
    void divide() {
        const ColumnCell& digit = cell(at);
        std::vector<int> inHand = numberOf(digit.from[0]), divisor = numberOf(digit.from[1]), both = inHand;
        both.insert(both.end(), divisor.begin(), divisor.end());
        int hand = valueOf(inHand), by = valueOf(divisor), rest = hand - readInt(digit.text) * by;
        std::string caption = std::to_string(hand) + " ÷ " + std::to_string(by) + " = " + digit.text;
        if (rest > 0) caption += " r " + std::to_string(rest);
        int place = at++;
        add(caption, both);
        if (why(at) != CellWhy::Multiply) return;  // 0 times the divisor isn't written
        divisor.push_back(plan.order[static_cast<size_t>(place)]);
        const std::string& product = cell(at++).text;
        add(digit.text + " × " + std::to_string(by) + " = " + product, divisor);
        inHand.push_back(plan.order[static_cast<size_t>(at - 1)]);
        ++at;
        add(std::to_string(hand) + " − " + product + " = " + cell(at - 1).text, inHand);
    }

    // All digits of the number that ends with this cell: the dividend so far, a rest with the digit brought down, the
    // divisor beside the dividend.
    std::vector<int> numberOf(int last) const {
        const ColumnCell& end = plan.cells[static_cast<size_t>(last)];
        auto isDivisor = [](const ColumnCell& one) { return one.name.starts_with("divisor"); };
        std::vector<int> cells;
        for (size_t i = 0; i < plan.cells.size(); ++i) {
            const ColumnCell& one = plan.cells[i];
            if (one.row == end.row && one.kind == CellKind::Digits && isDivisor(one) == isDivisor(end) &&
                (isDivisor(end) || one.column >= end.column))
                cells.push_back(static_cast<int>(i));
        }
        std::sort(cells.begin(), cells.end(), [&](int a, int b) {
            return plan.cells[static_cast<size_t>(a)].column > plan.cells[static_cast<size_t>(b)].column;
        });
        return cells;
    }
    int valueOf(const std::vector<int>& cells) const {
        std::string digits;
        for (int each : cells) digits += textOf(each);
        return readInt(digits);
    }

    const ColumnPlan& plan;
    int count, at = 0, begin = 0;
    std::vector<ColumnStep> steps;
};
}  // namespace

std::vector<ColumnStep> columnSteps(const ColumnPlan& plan) { return Steps(plan).all(); }
