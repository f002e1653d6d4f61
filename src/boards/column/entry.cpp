#include "boards/column/entry.h"

#include <algorithm>
#include <limits>
#include <map>

#include "platform/data/number.h"
#include "questions/forms/forms.h"

namespace {
bool sameNumber(const std::string& written, const std::string& wanted) {
    auto a = Decimal::read(written), b = Decimal::read(wanted);
    return a && b ? *a == *b : written == wanted;
}
}  // namespace

ColumnEntry::ColumnEntry(ColumnSum sum, ColumnSettings settings, Written begun)
    : question(std::move(sum)), chosen(std::move(settings)), texts(std::move(begun)) {
    chosen.leftToRight |= question.isOfDigits();  // 8 × 9 = 72 has nothing to carry: it is written as it is read
    refresh();
}

// Cells that fill themselves follow at once; a written slip may change what comes after it.
void ColumnEntry::refresh() {
    now = planFor(question, chosen, texts);
    for (;;) {
        int place = cursor();
        if (place >= static_cast<int>(now.order.size()) || !cell(place).byItself) return;
        if (place < static_cast<int>(texts.size())) return;
        texts.push_back(cell(place).text);
    }
}

int ColumnEntry::cursor() const {
    if (texts.empty()) return 0;
    int last = static_cast<int>(texts.size()) - 1;
    return cell(last).isFull(texts.back()) ? last + 1 : last;
}

const std::string& ColumnEntry::textOf(int place) const {
    static const std::string none;
    return place < static_cast<int>(texts.size()) ? texts[place] : none;
}

void ColumnEntry::type(char digit) {
    int place = cursor();
    if (place >= static_cast<int>(now.order.size())) return;
    if (place == static_cast<int>(texts.size())) texts.emplace_back();
    texts.back() += digit;
    refresh();
}

void ColumnEntry::back() {
    while (!texts.empty() && cell(static_cast<int>(texts.size()) - 1).byItself) texts.pop_back();
    if (texts.empty()) return refresh();
    texts.back().pop_back();
    if (texts.back().empty()) texts.pop_back();
    now = planFor(question, chosen, texts);
}

void ColumnEntry::setCarries(Carries carries) {
    chosen.carries = carries;
    now = planFor(question, chosen, texts);
    int place = cursor();
    if (place < static_cast<int>(texts.size()) && cell(place).byItself) texts.pop_back();  // half a carry
    refresh();
}

void ColumnEntry::resume(int place) {
    texts.clear();
    now = planFor(question, chosen);
    for (int i = 0; i < place && i < static_cast<int>(now.order.size()); ++i) texts.push_back(cell(i).text);
    refresh();
}

// After a slip in a division the lines below may have been others: what stands in its place and is right stays.
std::vector<int> ColumnEntry::correct() {
    const ColumnPlan before = now;
    const Written were = texts;
    resume(std::numeric_limits<int>::max());
    std::vector<int> wrong;
    for (int index : now.order) {
        const ColumnCell& right = now.cells[index];
        const bool isKept = std::ranges::any_of(before.order, [&](int other) {
            const ColumnCell& old = before.cells[other];
            return old.row == right.row && old.column == right.column && old.kind == right.kind &&
                   old.asked < std::ssize(were) && sameNumber(were[old.asked], right.text);
        });
        if (!isKept && right.kind == CellKind::Digits) wrong.push_back(index);
    }
    return wrong;
}

bool ColumnEntry::isComplete() const { return cursor() >= static_cast<int>(now.order.size()) && !now.order.empty(); }

// A slip in a carry is forgiven if the digit that it goes into is right.
int ColumnEntry::firstWrong() const {
    ColumnPlan right = planFor(question, chosen);
    int slip = -1;
    for (size_t i = 0; i < right.order.size(); ++i) {
        const ColumnCell& wanted = right.cells[right.order[i]];
        const bool isRight = i < texts.size() && sameNumber(texts[i], wanted.text);
        if (!isRight && slip < 0) slip = static_cast<int>(i);
        if (wanted.kind != CellKind::Digits) continue;
        if (!isRight) return slip;
        slip = -1;
    }
    return -1;
}

bool ColumnEntry::isRight() const {
    if (!isComplete()) return false;
    if (now.everyCell || chosen.finds != Finds::Result) return firstWrong() < 0;
    return sameNumber(answer(), now.answer);
}

// Up to the first slip all is as it should be. A carry belongs to the line that it is written for.
std::string ColumnEntry::slipOnTheWay() const {
    const ColumnPlan right = planFor(question, chosen);
    if (!right.everyCell || !sameNumber(answer(), right.answer) || now.remainder != right.remainder) return "";
    auto wanted = [&](int place) -> const ColumnCell& { return right.cells[right.order[place]]; };
    int slip = firstWrong();
    while (slip >= 0 && right.rows[wanted(slip).row].isSmall()) ++slip;
    if (slip < 0 || wanted(slip).row == right.answerRow) return "";

    std::map<int, int, std::greater<>> digits;  // of its number, by columns: in a division that has one cell
    for (int place = 0; place < std::ssize(right.order); ++place)
        if (question.sign == '/' ? place == slip : wanted(place).row == wanted(slip).row)
            digits[wanted(place).column] = place;
    std::string work, written, number;
    for (const auto& [column, place] : digits) {
        if (work.empty()) work = right.workOf(wanted(place));
        written += textOf(place);
        number += wanted(place).text;
    }
    return rowWithSlip(withoutZeros(work) + judged(withoutZeros(written), withoutZeros(number)), withoutZeros(number));
}

std::string ColumnEntry::answer() const {
    std::string text;
    for (int index : now.result) text += textOf(now.cells[index].asked);
    return text;
}
