/*
 * Puts a column sum on the screen as far as the child has come, and afterwards marks what was
 * right or wrong. `show` hands plan, entries and cursor to the sheet, and `fillCell` decides for
 * each cell whether it is visible, framed or struck out. `judge` colours the result and, in long
 * forms, can point an arrow at the line of the first slip. That arrow lasts until the next `show`,
 * and a new layout draws it again from the row kept in `slip`.
 */
#include "boards/column/board.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/motion/tween.h"
#include "platform/show/text.h"
#include "platform/world/object.h"

namespace {
Registered<ColumnBoard> registered;

// A carry belongs to the line that it is typed for.
int lineOfFirstSlip(const ColumnEntry& entry) {
    // Goes on in the order of typing from the first wrong cell until a row of full size comes: a
    // wrong carry thus leads to the line typed after it. -1 if there is none.
    const ColumnPlan& plan = entry.plan();
    for (int place = entry.firstWrong(); place >= 0 && place < static_cast<int>(plan.order.size()); ++place) {
        int row = plan.cells[plan.order[place]].row;
        if (!plan.rows[row].isSmall()) return row;
    }
    return -1;
}

}  // namespace

void ColumnBoard::show(const ColumnPlan& newPlan, const Written& newWritten, int newCursor) {
    destroy(arrow);
    ColumnSheet::show(newPlan, newWritten, newCursor);
}

// A division may need more rows and rules once a digit of the quotient has slipped, so there is room for the longest
// one from the start.
ColumnSheet::Height ColumnBoard::heightOf(const ColumnPlan& of) const {
    const Height height = ColumnSheet::heightOf(of);
    const bool isDivision = std::ranges::any_of(of.rules, &ColumnRule::bracket);
    if (!isDivision || !mayGrow || of.order.empty()) return height;
    // Columns count from 0 at the right. If the first digit typed is in column 2, the quotient has
    // 3 digits, which need at least 2 + 2 * 3 = 8 rows.
    const auto steps = static_cast<float>(of.cells[of.order[0]].column + 1);  // digits of the quotient
    return {std::max(height.rows, 2 + 2 * steps), std::max(height.rules, steps * ruleRoom)};
}

void ColumnBoard::fillCell(int index) {
    const ColumnCell& wanted = plan.cells[index];
    const Cell& cell = cells[index];
    const bool isAsked = wanted.asked >= 0, isChosen = plan.order.empty();
    std::string text = textOf(wanted);
    const bool isLeftOver = isChosen && isAsked && text.empty() && !written.empty();  // of a shorter number
    // Cells of later steps stay hidden until the cursor reaches them; without a cursor everything
    // shows.
    cell.box->setActive((cursor < 0 || wanted.shownAt <= cursor) && !isLeftOver);
    if (isChosen && wanted.kind == CellKind::Point) text = ".";
    write(index, text, isChosen ? text.size() : wanted.text.size() + wanted.leadingZeros(text));
    const bool isResult = std::ranges::find(plan.result, index) != plan.result.end();
    showBox(*cell.box, wanted.asked == cursor || (cursor < 0 && isResult && text.empty()));
    if (cell.strike) cell.strike->setActive(cursor < 0 || cursor >= wanted.struckAt);

    // An empty place for one of several digits has a line.
    if (!isAsked || isChosen || wanted.text.size() < 2) return;
    // The expected digits fill the last places. With three places for "12" the lines begin at the
    // second, and the first, kept for a leading zero, has none.
    for (size_t d = cell.digits.size() - wanted.text.size(); d < cell.digits.size(); ++d)
        showPlace(*cell.digits[d]->object, cell.digits[d]->text().empty(), wanted.asked == cursor);
}

void ColumnBoard::judge(const ColumnEntry& entry, bool right) {
    std::vector<int> marked = plan.result;
    if (entry.settings().finds == Finds::Digits && !right)  // each is an answer of its own
        std::erase_if(marked,
                      [&](int index) { return entry.textOf(plan.cells[index].asked) == plan.cells[index].text; });
    int line = right || !plan.everyCell ? -1 : lineOfFirstSlip(entry);
    if (line >= 0 && line != plan.answerRow) {
        // Here the slip lies in the working, so a correct result must not turn red with it.
        if (entry.answer() == plan.answer) marked.clear();  // a right quotient whose product was wrong
        for (size_t i = 0; i < plan.cells.size(); ++i)
            if (plan.cells[i].row == line && plan.cells[i].asked >= 0) marked.push_back(static_cast<int>(i));
        pointAt(line);
    }
    mark(marked, right);
}

void ColumnBoard::arrange() {
    ColumnSheet::arrange();
    if (arrow) pointAt(slip);
}

void ColumnBoard::pointAt(int row) {
    destroy(arrow);
    slip = row;
    int left = 0;
    // Finds the column just left of everything in the row: "36" from column 1 covers columns 1 and
    // 2, so `left` is 3. The row must hold digits or a sign, since `left - 1` is used as an index.
    for (const ColumnCell& cell : plan.cells)
        if (cell.row == row && (cell.kind == CellKind::Digits || cell.kind == CellKind::Sign))
            left = std::max(left, cell.column + (cell.kind == CellKind::Sign ? 1 : static_cast<int>(cell.text.size())));
    constexpr float least = 20;
    float end = across[row][left - 1] - pitch / 2, room = end + object->size().x / 2;
    float side = std::min({unit * 0.7f, 56.f, room * 0.75f});
    if (side < least) return;  // the red boxes say it, too
    arrow = Object::make("Arrow", object);
    auto image = arrow->add<Image>();
    image->setSprite(Sprite::named("back"));
    image->takesTaps = false;
    arrow->setSizeDelta({side, side});
    arrow->setRotation(180);
    // With a side of 40 the centre moves from 30 to 20 before the number, so the arrow's edge just
    // touches it. As the side is at most three quarters of the room, the arrow stays on the board.
    Vec tip{end - side * 0.75f, middles[row]};
    arrow->setAnchoredPosition(tip);
    moveTo(arrow, tip + Vec{side * 0.25f, 0}, 0.25f).swings(-1);
}

bool ColumnBoard::leavesFree(const Rect& place) const {
    // Hidden cells are tested like visible ones, because they may appear later.
    auto isOn = [&](const Object& part) { return !intersected(part.worldRect(), place).isEmpty(); };
    return std::none_of(cells.begin(), cells.end(), [&](const Cell& cell) { return isOn(*cell.box); }) &&
           std::none_of(rules.begin(), rules.end(), [&](const auto& rule) { return isOn(*rule); });
}

void ColumnBoard::showChoice(const std::string& answer) {
    written.clear();
    if (plan.result.size() == 1) {
        written.push_back(answer);
        return fill();
    }
    const bool hasPoint = plan.answer.find('.') != std::string::npos;
    // Entries run from the last digit to the first. "125" for four cells becomes "", "5", "2",
    // "1": the empty one comes first, and `fillCell` hides its cell.
    if (plan.isInOneLine && !hasPoint && answer.size() < plan.result.size())  // a shorter one follows its "=", too
        written.resize(plan.result.size() - answer.size());
    for (size_t i = answer.size(); i-- > 0;) written.push_back(answer.substr(i, 1));
    fill();
}
