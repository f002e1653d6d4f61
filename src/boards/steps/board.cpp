/*
 * Shows a `StepEntry` as rows of writing with boxes and scrolls to the row at hand. `show` builds
 * the rows if their form has changed and has `fill` write the texts. `mark` and `correct` then
 * colour the boxes; they need a `show` before them, since they use the rows and the current box it
 * left. `LinesSolution` goes the same way with an entry that it has written to the end itself.
 */
#include "boards/steps/board.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/control/scroll.h"
#include "platform/show/text.h"
#include "platform/world/object.h"
#include "shell/colours.h"

namespace {
Registered<LinesBoard> board;
Registered<LinesSolution> solution;
}  // namespace

float LinesBoard::leastSize(float /*forAll*/) const {
    constexpr float ofLargest = 0.56f;
    return largest * ofLargest;
}

void LinesBoard::show(const StepEntry& entry) {
    std::vector<RowWriting> longest;
    std::vector<std::string> all;
    for (size_t i = 0; i < entry.rows().size(); ++i) {
        longest.push_back(writingOf(entry, i, Shown::Open));
        all.push_back(longest.back().text);
    }
    // Compared with empty boxes, so typing a digit doesn't rebuild the rows, but a box of another
    // length does.
    if (rows.empty() || open != all) build(entry.rows(), longest);
    open = all;
    plan = entry.rows();  // other numbers may be as long
    auto scroll = object->get<ScrollView>();
    // `fill` moves straight to its goal; the glide needs the place from before.
    const Vec before = scroll->offset();
    const int last = std::exchange(currentRow, entry.row());
    fill(entry);
    if (currentRow >= last) scroll->glideFrom(before);  // else it is another question
}

void LinesBoard::fill(const StepEntry& entry) {
    // A glide to the end left over from `correct` would pull the new row out of sight.
    cancel(&LinesBoard::showEnd);
    current = entry.box();
    const int now = entry.row(), begun = entry.rowsBegun();
    bool isRewritten = false;
    for (int i = 0; i < std::ssize(rows); ++i) {
        const auto wanted = writingOf(entry, static_cast<size_t>(i), i < now ? Shown::Written : Shown::Open);
        if (rows[i].line->expression() != wanted.text) {
            write(i, wanted);
            isRewritten = true;
        }
        rows[i].line->object->setActive(i < begun);
    }
    arrange();
    if (isRewritten) layRows(size, lines->size().x);  // without its boxes a row is lower; those above it stay
    // After a slip the entry goes back to its row while later ones keep their texts, so more than
    // one row may be open.
    for (int row = now; row < begun; ++row)
        for (int box = 0; box < std::ssize(plan[row].boxes); ++box) {
            const StepBox& wanted = plan[row].boxes[box];
            if (entry.fillsItself(wanted)) continue;
            const bool isNext = row == now && box == current;
            writeDigits(*cell(row, box), entry.textOf(row, box), wanted.digits(), isNext);
            showBox(*cell(row, box), isNext);
        }
    auto scroll = object->get<ScrollView>();
    if (now > 0) scroll->show(*rows[now - 1].line->object);  // it is worked out from that
    // Asked for last, so this row wins where both don't fit.
    scroll->show(*rows[now].line->object);
    if (now + 1 == begun) scroll->setPosition({0, 1});  // with the room for its tick
}

// The tick or cross stands at the box that decided it: the last one, or the first slip. Where an x wrote itself close
// behind, it stands lower.
void LinesBoard::mark(int row, bool right) {
    // Goes back over boxes that have no text object, to the first box at most.
    int decided = current;
    while (decided > 0 && !(cell(row, decided) && cell(row, decided)->find("Txt"))) --decided;
    for (const auto& box : rows[row].line->boxes())
        if (!box->find("Txt")->get<Text>()->text().empty()) markBox(*box, right, box == cell(row, decided));
    if (decided < current) cell(row, decided)->find("Mark")->setAnchors({1, 0}, {1, 0});
}

void LinesBoard::correct(const StepEntry& before, const StepEntry& now) {
    const int last = now.rowsBegun() - 1;
    std::vector<Object*> changed;
    // Two rows at most: with a slip in row 1 and row 3 the last, it visits 1, then 3. What lies
    // between isn't coloured.
    for (int row = before.row(); row <= last; row = row < last ? last : last + 1)
        for (int box = 0; box < std::ssize(plan[row].boxes); ++box) {
            if (now.fillsItself(plan[row].boxes[box]) || before.textOf(row, box) == now.textOf(row, box)) continue;
            Object* there = cell(row, box);
            if (there && there->find("Txt"))
                changed.push_back(there);
            else
                colour(row, box, 1, colours::rightText);
        }
    for (Object* box : changed) markBox(*box, true, box == changed.back());
    if (before.row() == last || fits()) return;
    auto scroll = object->get<ScrollView>();
    const Vec seen = scroll->offset();
    scroll->show(*rows[before.row()].line->object);  // first the slip, then the answer
    scroll->glideFrom(seen);
    after(1.5f, &LinesBoard::showEnd);
}

void LinesBoard::showEnd() {
    auto scroll = object->get<ScrollView>();
    const Vec before = scroll->offset();
    scroll->setPosition({0, 1});
    scroll->glideFrom(before);
}

void LinesSolution::show(const std::vector<StepRow>& solution) {
    // There must be at least one row, as the last one is asked for its boxes.
    const int last = static_cast<int>(solution.size()) - 1;
    StepEntry done(solution);
    done.writeUpTo(last, static_cast<int>(solution.back().boxes.size()));
    // The last row stays open, so that its boxes are there for `mark`.
    std::vector<RowWriting> all;
    for (int i = 0; i <= last; ++i)
        all.push_back(writingOf(done, static_cast<size_t>(i), i < last ? Shown::Written : Shown::Open));
    build(solution, all);
    fill(done);
    mark(last, true);
    // Has to come after `fill`, which has scrolled to the last row.
    object->get<ScrollView>()->setPosition({0, 0});
}

void LinesSolution::note(int row, int place, const std::string& text, Colour colour) {
    constexpr float side = 30, gap = 10;
    auto letters = Object::make("Note", rows[row].line->object)->add<Text>();
    letters->object->setAnchors({1, .5f}, {1, .5f});
    // The middle of place 0 is 25 from the row's right edge, that of place 1 is 55.
    letters->object->setAnchoredPosition({gap + side * (static_cast<float>(place) + 0.5f), 0});
    letters->object->setSizeDelta({side, side * 1.3f});
    letters->setStyle({.bold = true, .size = 34, .wraps = false});
    letters->set(text);
    letters->setColour(colour);
}
