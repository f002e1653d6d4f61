/*
 * Turns one row of a step entry into the text of an expression, and notes for its boxes which cell
 * of that text they became. The writer does all its work in the constructor: it goes through the
 * boxes once, and what it has made is then taken out of it. The top of a fraction goes before its
 * bottom whichever was written first, so cells can be numbered in another order than boxes.
 */
#include "boards/steps/writing.h"

#include "questions/forms/forms.h"

namespace {
class Writer {
public:
    RowWriting made;

    Writer(const StepEntry& entry, size_t row, Shown as)
        : entry(entry), boxes(entry.rows()[row].boxes), row(static_cast<int>(row)), as(as) {
        made.cells.assign(boxes.size(), -1);
        for (size_t i = 0; i < boxes.size();) {
            if (!isInFraction(i)) {
                add(i++);
                continue;
            }
            // With the bottom 4 as box 0 and the top 3 as box 1, box 1 gets cell 0, the line cell
            // 1 and box 0 cell 2.
            size_t middle = sideAfter(i), end = sideAfter(middle);  // either side may be written first
            bool isTopFirst = boxes[i].place == StepBox::Above;
            addSide(isTopFirst ? i : middle, isTopFirst ? middle : end);
            made.text += "/";
            ++count;  // its line
            addSide(isTopFirst ? middle : i, isTopFirst ? end : middle);
            i = end;
        }
    }

private:
    bool isInFraction(size_t box) const { return box < boxes.size() && boxes[box].place >= StepBox::Above; }
    // Gives back from itself when no fraction box is there, so a fraction with one side gets an
    // empty other side.
    size_t sideAfter(size_t from) const {
        size_t end = from;
        while (isInFraction(end) && boxes[end].place == boxes[from].place) ++end;
        return end;
    }
    void addSide(size_t from, size_t end) {
        made.text += " ⟨";
        while (from < end) add(from++);
        made.text += "⟩";
    }
    void add(size_t i) {
        const StepBox& box = boxes[i];
        if (box.place == StepBox::Power) made.text += "^";
        if (box.text != "^") made.cells[i] = count++;
        made.text += " " + shown(box, static_cast<int>(i));
    }
    std::string shown(const StepBox& box, int number) const {
        if (as == Shown::Solved) return box.text;
        if (as == Shown::Judged) return judged(entry.textOf(row, number), box.text);
        if (as == Shown::Written) return entry.textOf(row, number);
        if (entry.fillsItself(box)) return box.text;
        if (box.kind == StepBox::Sign) return "∘";
        return emptyBox(box.places > 0 ? std::string(static_cast<size_t>(box.places), '0') : box.text);
    }

    const StepEntry& entry;
    const std::vector<StepBox>& boxes;
    int row, count = 0;  // of cells
    Shown as;
};
}  // namespace

RowWriting writingOf(const StepEntry& entry, size_t row, Shown as) { return Writer(entry, row, as).made; }

std::string slipOnTheWay(const StepEntry& entry) {
    const auto row = static_cast<size_t>(entry.row());
    if (row + 1 == entry.rows().size()) return "";
    return rowWithSlip(writingOf(entry, row, Shown::Judged).text, writingOf(entry, row, Shown::Solved).text);
}
