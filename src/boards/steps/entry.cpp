#include "boards/steps/entry.h"

#include <algorithm>

#include "platform/data/characters.h"
#include "platform/data/contains.h"

bool StepBox::isNumber() const {
    return !text.empty() &&
           std::all_of(text.begin(), text.end(), [](char c) { return (c >= '0' && c <= '9') || c == '.'; });
}

size_t StepBox::digits() const { return isNumber() && places == 0 ? text.size() : 0; }

StepEntry::StepEntry(std::vector<StepRow> rows, unsigned filled) : all(std::move(rows)), filled(filled) {
    for (size_t row = 0; row < all.size(); ++row)
        for (size_t box = 0; box < all[row].boxes.size(); ++box)
            cells.push_back({static_cast<int>(row), static_cast<int>(box), ""});
    goOn();
}

const StepBox& StepEntry::boxAt(size_t cell) const { return all[cells[cell].row].boxes[cells[cell].box]; }

int StepEntry::cursor() const { return static_cast<int>(std::min(next, cells.size() - 1)); }

Verdict StepEntry::goOn() {
    for (;; ++next) {
        bool rowEnds = next > 0 && (next == cells.size() || cells[next].row != cells[next - 1].row);
        if (rowEnds && all[cells[next - 1].row].isChecked) {
            size_t slip = firstSlip();
            if (slip < next) {
                next = slip;
                return Verdict::Wrong;
            }
        }
        if (next == cells.size()) return Verdict::Right;
        if (!fillsItself(boxAt(next))) return Verdict::Unfinished;
        cells[next].text = boxAt(next).text;
    }
}

size_t StepEntry::firstSlip() const {
    size_t cell = 0;
    while (cell < cells.size() && cells[cell].text == boxAt(cell).text) ++cell;
    return cell;
}

void StepEntry::clearFrom(size_t cell) {
    for (next = cell; cell < cells.size(); ++cell) cells[cell].text.clear();
}

// Who rounds a result goes on with that.
void StepEntry::takeRounded(const Cell& cell) {
    auto from = [&](int row) { return row == cell.row ? static_cast<size_t>(cell.box) : 0; };
    const auto& now = all[cell.row].boxes;
    if (std::none_of(now.begin() + cell.box, now.end(), [&](const StepBox& box) { return box.rounded == cell.text; }))
        return;
    for (int row = cell.row; row < std::ssize(all); ++row) {
        auto& boxes = all[row].boxes;
        for (size_t box = from(row); box < boxes.size(); ++box)
            if (!boxes[box].rounded.empty()) std::swap(boxes[box].text, boxes[box].rounded);
    }
}

// 5 + 7 is as right as 7 + 5: what belongs into another term or factor may come first.
void StepEntry::turnRound(const Cell& cell) {
    auto& boxes = all[cell.row].boxes;
    const auto first = static_cast<size_t>(cell.box);
    auto textAt = [&](size_t i) { return i < boxes.size() ? boxes[i].text : ""; };
    const std::string sign = textAt(first + 1), before = first > 0 ? textAt(first - 1) : "";
    const bool isSum = sign == "+";
    auto binds = [&](const std::string& beside) { return beside == "÷" || (isSum && beside == "×"); };
    if (boxes[first].kind != StepBox::Typed || (!isSum && sign != "×") || binds(before) || (isSum && before == "-") ||
        isOneOf(before, {"^", "√", "∛", ")"}))
        return;
    for (size_t i = first + 2; i < boxes.size() && boxes[i - 1].text == sign; i += 2) {
        bool isPower = i + 1 < boxes.size() && boxes[i + 1].place == StepBox::Power;
        isPower |= isOneOf(textAt(i + 1), {"^", "x", "y", "("});
        bool isAlone = !isPower && !(isSum && binds(textAt(i + 1))) && boxes[i].place == boxes[first].place;
        if (!isAlone || boxes[i].kind != StepBox::Typed) return;
        if (boxes[i].text == cell.text) return std::swap(boxes[first], boxes[i]);
    }
}

Verdict StepEntry::type(const std::string& sign) {
    if (next >= cells.size()) return Verdict::Unfinished;
    const StepBox& wanted = boxAt(next);
    std::string text = cells[next].text + sign;
    if (!wanted.isNumber() || signCount(text) >= signCount(wanted.text)) return write(text);
    cells[next].text = text;
    return Verdict::Unfinished;
}

Verdict StepEntry::write(const std::string& text) {
    if (next >= cells.size()) return Verdict::Unfinished;
    cells[next].text = text;
    if (text != boxAt(next).text) takeRounded(cells[next]);
    if (text != boxAt(next).text) turnRound(cells[next]);
    ++next;
    return goOn();
}

// The last key: in this box, or in the one before that was typed.
void StepEntry::back() {
    if (next >= cells.size()) return;
    size_t last = next;
    if (cells[next].text.empty()) do {
            if (last-- == 0) return;
        } while (fillsItself(boxAt(last)));
    std::u32string signs = boxAt(last).isNumber() ? decoded(cells[last].text) : U"";
    if (!signs.empty()) signs.pop_back();
    clearFrom(last);
    cells[last].text = encoded(signs);
}

void StepEntry::resume() {
    clearFrom(firstSlip());
    goOn();
}

void StepEntry::writeUpTo(int row, int box) {
    clearFrom(0);
    std::erase_if(cells, [&](const Cell& cell) { return cell.row > row; });
    while (next < cells.size() && (cells[next].row < row || (cells[next].row == row && cells[next].box < box)))
        cells[next].text = boxAt(next).text, ++next;
}

void StepEntry::correct() {
    const int begun = rowsBegun();
    for (size_t cell = 0; cell < cells.size() && cells[cell].row < begun; ++cell) cells[cell].text = boxAt(cell).text;
}

void StepEntry::writeAll() {
    for (next = 0; next < cells.size(); ++next) cells[next].text = boxAt(next).text;
}

Verdict StepEntry::setFilled(unsigned kinds) {
    filled = kinds;
    for (size_t cell = 0; cell < next; ++cell)
        if (fillsItself(boxAt(cell))) cells[cell].text = boxAt(cell).text;  // a wrong one can't be seen any more
    return next < cells.size() && fillsItself(boxAt(next)) ? goOn() : Verdict::Unfinished;
}

const std::string& StepEntry::textOf(int row, int box) const {
    auto cell = std::find_if(cells.begin(), cells.end(), [&](const Cell& c) { return c.row == row && c.box == box; });
    return cell->text;
}

std::string StepEntry::written(int row) const {
    std::string text;
    for (const Cell& cell : cells)
        if (cell.row == row) text += cell.text;
    return text;
}

int StepEntry::rowsBegun() const {
    int begun = row() + 1;
    for (const Cell& cell : cells)
        if (!cell.text.empty()) begun = std::max(begun, cell.row + 1);
    return begun;
}

std::string emptyBox(const std::string& answer) {
    std::string box;
    for (char32_t sign : decoded(answer)) box += sign == U'/' ? "/" : "□";
    return box;
}

std::string withEvenBoxes(const std::string& expression, size_t places) {
    constexpr char32_t box = U'□';
    const std::u32string signs = decoded(expression);
    while (signs.find(std::u32string(places + 1, box)) != signs.npos) ++places;
    std::u32string even;
    for (char32_t sign : signs)
        if (sign != box || !even.ends_with(box)) even += std::u32string(sign == box ? places : 1, sign);
    return encoded(even);
}

std::vector<StepBox> answerBoxes(const std::string& answer) {
    auto numbers = split(answer, "/");
    if (numbers.size() == 1) return {{answer}};
    return {{numbers[0], StepBox::Typed, StepBox::Above}, {numbers[1], StepBox::Typed, StepBox::Below}};
}
