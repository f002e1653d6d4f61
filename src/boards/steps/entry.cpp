/*
 * Keeps what a child types into the boxes of a solution and judges it. The boxes lie in one list
 * of cells, by row and box, and `next` is the one to fill. `type` collects signs until a box is
 * full, `write` stores it, and `goOn` fills the boxes that fill themselves and compares at the end
 * of a checked row, going back to the first slip. Before a sign counts as a slip, the plan in
 * `all` may change, to another row or an alternative result. References into `all` and `cells`
 * don't outlast a change of row.
 */
#include "boards/steps/entry.h"

#include <algorithm>

#include "platform/data/characters.h"

bool StepBox::isNumber() const {
    return !text.empty() &&
           std::all_of(text.begin(), text.end(), [](char c) { return (c >= '0' && c <= '9') || c == '.'; });
}

size_t StepBox::digits() const { return isNumber() && places == 0 ? text.size() : 0; }

StepEntry::StepEntry(std::vector<StepRow> rows, unsigned filled, OtherRows others)
    : all(std::move(rows)), filled(filled), others(others) {
    addCells(0);
    goOn();
}

// Empty ones, from there on.
void StepEntry::addCells(int fromRow) {
    std::erase_if(cells, [&](const Cell& cell) { return cell.row >= fromRow; });
    // The kept cells come first, so their number is the index of the first new one.
    next = cells.size();
    for (int row = fromRow; row < std::ssize(all); ++row)
        for (int box = 0; box < std::ssize(all[row].boxes); ++box) cells.push_back({row, box, ""});
}

const StepBox& StepEntry::boxAt(size_t cell) const { return all[cells[cell].row].boxes[cells[cell].box]; }

int StepEntry::cursor() const { return static_cast<int>(std::min(next, cells.size() - 1)); }

Verdict StepEntry::goOn() {
    for (;; ++next) {
        // With rows of 3 and 2 boxes, a row ends when `next` is 3 and when it is 5.
        bool rowEnds = next > 0 && (next == cells.size() || cells[next].row != cells[next - 1].row);
        if (rowEnds && all[cells[next - 1].row].isChecked) {
            // Looks from the very first cell, so a slip in an unchecked row comes to light at the
            // next checked one. Going back to it leaves the later texts in place.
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

// Who rounds a result goes on with that, and so does who calls equal sides alike.
void StepEntry::takeAlternative(const Cell& cell) {
    auto from = [&](int row) { return row == cell.row ? static_cast<size_t>(cell.box) : 0; };
    auto& now = all[cell.row].boxes;
    // Say an earlier "a" has the alternative "c" and this "b" has "a": typing "c" here swaps the
    // two alternatives, so this box can take "c".
    for (int box = 0; box < cell.box; ++box)  // a + a + b is as right as a + a + c
        if (now[box].alternative == cell.text && !now[cell.box].alternative.empty())
            std::swap(now[box].alternative, now[cell.box].alternative);
    // No box from here to the end of the row knows this text, so it is a slip and the plan stays.
    if (std::none_of(now.begin() + cell.box, now.end(),
                     [&](const StepBox& box) { return box.alternative == cell.text; }))
        return;
    // What follows must fit the other result. Swapping keeps the first text as the alternative, so
    // the way back stays open.
    for (int row = cell.row; row < std::ssize(all); ++row) {
        auto& boxes = all[row].boxes;
        for (size_t box = from(row); box < boxes.size(); ++box)
            if (!boxes[box].alternative.empty()) std::swap(boxes[box].text, boxes[box].alternative);
    }
}

std::string StepEntry::typed(int row) const {
    std::string text;
    for (const Cell& cell : cells)
        if (cell.row == row && !fillsItself(all[row].boxes[cell.box])) text += cell.text;
    return text;
}

// With another row in the place of this one. `mayBegin` says whether what is typed in it may begin so.
std::vector<StepRow> StepEntry::otherRows(const std::function<bool(const std::string&, bool isWhole)>& mayBegin) const {
    const int row = cells[next].row;
    const std::vector<StepBox>& places = all[row].boxes;
    return others(all, row, [&](const std::vector<StepBox>& begun) {
        // Only the newest box is looked at; `begun` may not be longer than the row it would
        // replace.
        const StepBox &last = begun.back(), &place = places[begun.size() - 1];
        if (fillsItself(last) != fillsItself(place)) return false;
        if (fillsItself(place) && last.text != place.text) return false;
        std::string text;
        for (const StepBox& box : begun)
            if (!fillsItself(box)) text += box.text;
        return mayBegin(text, begun.size() == places.size());
    });
}

// What may follow in this row: for each key that leads on, one way to its end.
std::set<std::string> StepEntry::ways() const {
    if (next == cells.size()) return {};
    const std::string left = typed(cells[next].row), &planned = boxAt(next).text, &begun = cells[next].text;
    std::set<std::string> found;
    if (planned.starts_with(begun)) found.insert(planned.substr(begun.size()));
    // Called for what it gathers in `found`; the rows it returns aren't used. After "2", a whole
    // "2+3" adds "+3"; "2+4" is then turned down, since a way with the key "+" is known.
    otherRows([&](const std::string& text, bool isWhole) {
        if (text.size() <= left.size()) return left.starts_with(text);
        const std::string way = text.substr(left.size());
        const bool isName = std::isalpha(static_cast<unsigned char>(way[0])) != 0 || (way[0] & 0x80) != 0;  // d1, ×
        const std::string key = way.substr(0, isName ? 2 : 1);
        if (!text.starts_with(left) || std::ranges::any_of(found, [&](auto& known) { return known.starts_with(key); }))
            return false;
        if (isWhole) found.insert(way);
        return !isWhole;
    });
    return found;
}

std::vector<std::string> StepEntry::keys(std::vector<std::string> digits, std::vector<std::string> signs) const {
    auto isTyped = [this](const StepBox& box) { return box.kind == StepBox::Sign && !fillsItself(box); };
    auto hasTyped = [&](const StepRow& row) { return std::ranges::any_of(row.boxes, isTyped); };
    if (std::ranges::none_of(all, hasTyped)) return now().isNumber() ? digits : signs;
    // Gathered once for all keys. In a row without typed signs it stays empty, so no sign joins
    // the digits.
    auto isPossible = [found = hasTyped(all[row()]) ? ways() : std::set<std::string>()](const std::string& key) {
        return std::ranges::any_of(found, [&](const std::string& way) { return way.starts_with(key); });
    };
    const bool isNumber = now().isNumber() || std::ranges::any_of(digits, isPossible);
    if (isNumber) std::ranges::copy_if(signs, std::back_inserter(digits), isPossible);
    std::vector<std::string>& keys = isNumber ? digits : signs;
    keys.resize(std::max<size_t>(keys.size(), 11));  // none moves when others join them, in this row or the next
    return keys;
}

// Whoever means another true row goes on with that one.
void StepEntry::takeOtherRow(const std::string& key) {
    const int row = cells[next].row;
    std::string left = typed(row);  // keeps its place
    // A begun row may still be shorter than what was typed; a whole one must hold all of it and
    // the new key.
    std::vector<StepRow> rows = otherRows([wanted = left + key](const std::string& text, bool isWhole) {
        return text.starts_with(wanted) || (!isWhole && wanted.starts_with(text));
    });
    if (rows.empty()) {
        if (plannedRow == row) takePlannedRow(key);
        return;
    }
    // A second change in the same row leaves `planned` alone, so it still holds the row as it was
    // before the first.
    if (plannedRow != row) planned = all, plannedRow = row;
    all = std::move(rows);
    addCells(row);
    // Deals `left` out again: "12+" over the boxes "12", "+" and "5" stops at the third, still
    // empty. The key isn't in it; `type` adds that next. An accepted whole row is longer than
    // `left`, so the loop meets an unfilled box before the cells run out.
    for (;; ++next) {
        const StepBox& box = boxAt(next);
        std::string& text = cells[next].text;
        text = fillsItself(box) ? box.text : left.substr(0, box.text.size());
        if (fillsItself(box)) continue;
        left.erase(0, text.size());
        if (text.size() < box.text.size()) return;
    }
}

// It was no other row, but a slip: the boxes are again as they were, if what stands in them is as near to that row.
void StepEntry::takePlannedRow(const std::string& key) {
    const auto &own = all[plannedRow].boxes, &first = planned[plannedRow].boxes;
    if (own.size() != first.size()) return;
    int nearer = 0;
    for (size_t cell = next - cells[next].box; cell <= next; ++cell) {
        const bool isBegun = cell == next, isFilled = fillsItself(first[cells[cell].box]);
        if (isFilled != fillsItself(own[cells[cell].box])) return;
        if (isFilled) continue;
        const std::string text = cells[cell].text + (isBegun ? key : ""), &wanted = first[cells[cell].box].text;
        const int more = signCount(text) - signCount(wanted);
        // Finished boxes must have just as many signs as planned; the begun one may have fewer.
        if (more > 0 || (more < 0 && !isBegun)) return;
        // With "12" typed, "15" planned and "12" in the row now, 0 - 1 counts against going back.
        // A tie goes to the plan.
        nearer += wanted.starts_with(text) - own[cells[cell].box].text.starts_with(text);
    }
    if (nearer < 0) return;
    const size_t here = next;
    all = planned;
    addCells(plannedRow + 1);
    // `addCells` has moved it behind the cells of this row.
    next = here;
    setFilled(filled);  // its signs may be others
}

Verdict StepEntry::type(const std::string& sign) {
    if (next >= cells.size()) return Verdict::Unfinished;
    // This may change the plan and move `next`, so the box and its text are read only afterwards.
    if (!boxAt(next).text.starts_with(cells[next].text + sign)) takeOtherRow(sign);
    const StepBox& wanted = boxAt(next);
    std::string text = cells[next].text + sign;
    // A number is full by its length, right or wrong: for "125", "13" waits and "139" is written.
    // Any other box is full after one key.
    if (!wanted.isNumber() || signCount(text) >= signCount(wanted.text)) return write(text);
    cells[next].text = text;
    return Verdict::Unfinished;
}

Verdict StepEntry::write(const std::string& text) {
    if (next >= cells.size()) return Verdict::Unfinished;
    cells[next].text = text;
    if (text != boxAt(next).text) takeAlternative(cells[next]);
    ++next;
    return goOn();
}

// The last key: in this box, or in the one before that was typed.
void StepEntry::back() {
    if (next >= cells.size()) return;
    size_t last = next;
    // From an empty box it goes back over those that fill themselves; if no typed one comes
    // before, nothing changes.
    if (cells[next].text.empty()) do {
            if (last-- == 0) return;
        } while (fillsItself(boxAt(last)));
    // Read before `clearFrom` empties the box. A number loses one sign, so "12" becomes "1"; any
    // other text goes as a whole.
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
    // The entry then ends with this row, and `box` itself stays empty.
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
    // The box must be among the cells; rows cut off by `writeUpTo` have none.
    auto cell = std::find_if(cells.begin(), cells.end(), [&](const Cell& c) { return c.row == row && c.box == box; });
    return cell->text;
}

std::string StepEntry::written(int row) const {
    std::string text;
    for (const Cell& cell : cells)
        if (cell.row == row) text += cell.text;
    return text;
}

std::string StepEntry::answer() const { return row() + 1 == std::ssize(all) ? split(written(row()), "=").back() : ""; }

int StepEntry::rowsBegun() const {
    // After a slip the cursor is back in an earlier row, but later rows with texts still count.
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
    // "□□+□" with `places` 1 becomes "□□+□□": the longest run sets the length of all.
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
