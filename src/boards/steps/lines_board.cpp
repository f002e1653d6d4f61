/*
 * Shows the rows of a StepEntry as lines with boxes on a scrolled board, for a child to write in,
 * as a finished solution or as a film. Writing turns each row into the text of an expression and
 * notes which cell belongs to which box. show and film put these texts into open, from which build
 * makes the line objects; arrange then finds the font size. plan, open and rows share one index,
 * and marks, colours and spots go through the cells of rows, so show or film has to run before
 * them.
 */
#include "boards/steps/lines_board.h"

#include <algorithm>

#include "boards/answer_box.h"
#include "platform/control/scroll.h"
#include "platform/layout/groups.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "questions/forms/forms.h"
#include "shell/colours.h"

namespace {
Registered<LinesBoard> registered;
// arrange clamps the size to leastSize, or to leastInColumns beside a sum. Solved sheets, sheets
// of two rows and films may then shrink further, towards leastSolved.
constexpr float leastSize = 36, leastInColumns = 26, leastSolved = 28, legible = 52, comfortable = 72;
constexpr float leastForHeight = 0.56f;  // of the largest size: then it is scrolled
constexpr float markRoom = 20;           // for the tick below the last box
constexpr float frameRoom = 10;          // in films, which have none
constexpr float above = 0.35f;           // of the room that will be left over
// In parts of the font size. In films there is room for frames.
constexpr float betweenRows = 0.25f, betweenFramedRows = 0.35f, betweenColumns = 1, aboveSum = 0.4f;

// Open leaves boxes for the child, Written takes what the entry holds, Judged sets that against
// the right text, and Solved takes the plan's text whatever has been written.
enum class Shown { Open, Written, Judged, Solved };

// A row as an ExpressionRow shows it, and which of its cells the boxes are. While it is open, each that the child fills
// in is an empty box.
class Writing {
public:
    std::string text;
    // One for each box, -1 where a box has no cell. They follow the order of the text, not that of
    // writing: where the lower number of a fraction is written first, its cell still comes after
    // the upper one's.
    std::vector<int> cells;

    Writing(const StepEntry& entry, size_t row, Shown as)
        : entry(entry), boxes(entry.rows()[row].boxes), row(static_cast<int>(row)), as(as) {
        // The boxes "=", "3" above and "4" below, solved, give " = ⟨ 3⟩/ ⟨ 4⟩" and the cells 0, 1
        // and 3. Cell 2 is the line, which has no box; showLines finds it by that.
        cells.assign(boxes.size(), -1);
        for (size_t i = 0; i < boxes.size();) {
            if (!isInFraction(i)) {
                add(i++);
                continue;
            }
            size_t middle = sideAfter(i), end = sideAfter(middle);  // either side may be written first
            bool isTopFirst = boxes[i].place == StepBox::Above;
            addSide(isTopFirst ? i : middle, isTopFirst ? middle : end);
            text += "/";
            ++made;  // its line
            addSide(isTopFirst ? middle : i, isTopFirst ? end : middle);
            i = end;
        }
    }

private:
    bool isInFraction(size_t box) const { return box < boxes.size() && boxes[box].place >= StepBox::Above; }
    // Returns the first box past this side of the fraction, or `from` itself if none begins there.
    size_t sideAfter(size_t from) const {
        size_t end = from;
        while (isInFraction(end) && boxes[end].place == boxes[from].place) ++end;
        return end;
    }
    void addSide(size_t from, size_t end) {
        text += " ⟨";
        while (from < end) add(from++);
        text += "⟩";
    }
    void add(size_t i) {
        const StepBox& box = boxes[i];
        if (box.place == StepBox::Power) text += "^";
        // A "^" with a box of its own only raises what follows. It takes no number, or all cells
        // behind it would be off by one.
        if (box.text != "^") cells[i] = made++;
        text += " " + shown(box, static_cast<int>(i));
    }
    std::string shown(const StepBox& box, int number) const {
        if (as == Shown::Solved) return box.text;
        if (as == Shown::Judged) return judged(entry.textOf(row, number), box.text);
        if (as == Shown::Written) return entry.textOf(row, number);
        // Asked before the kind, so that a sign that is left to the game shows itself and not the
        // "∘".
        if (entry.fillsItself(box)) return box.text;
        if (box.kind == StepBox::Sign) return "∘";
        // With places at 3, "15" gets a box for three digits, so its width doesn't give the answer
        // away.
        return emptyBox(box.places > 0 ? std::string(static_cast<size_t>(box.places), '0') : box.text);
    }

    // Only referred to, so the entry has to outlive the Writing; text and cells are its own.
    const StepEntry& entry;
    const std::vector<StepBox>& boxes;
    int row, made = 0;  // cells
    Shown as;
};
}  // namespace

std::string slipOnTheWay(const StepEntry& entry) {
    const auto row = static_cast<size_t>(entry.row());
    // The last row holds the answer itself and is not on the way, so there is nothing to report.
    if (row + 1 == entry.rows().size()) return "";
    return rowWithSlip(Writing(entry, row, Shown::Judged).text, Writing(entry, row, Shown::Solved).text);
}

void LinesBoard::fields(Fields& f) {
    f("lines", lines);
    // Without it all rows stand in one column.
    f.may("parts", parts);
    f.may("largest", largest);
    f.may("fractions", fractions);
    f.may("goesOn", goesOn);
}

void LinesBoard::woken() {
    object->setFixedDirection(true);
    object->get<ScrollView>()->wholeRows = true;
    world().onResize.subscribe(this, &LinesBoard::resized);
}

void LinesBoard::clear() {
    for (const Row& row : rows) destroy(row.line->object);
    rows.clear();
    // Emptied along with the rows: show builds when the texts differ from open, and film when
    // there are no rows.
    open.clear();
}

void LinesBoard::show(const StepEntry& entry) {
    // A scroll to the end that correct has put off would pull the view away from what is shown
    // now.
    cancel(&LinesBoard::showEnd);
    current = entry.box();
    plan = entry.rows();
    const auto now = static_cast<size_t>(entry.row()), begun = static_cast<size_t>(entry.rowsBegun());
    // Taken in the Open form even for rows that are already written, so typing doesn't change them
    // and the rows aren't built again at each key. A solved sheet has nothing left to type and is
    // measured as written.
    std::vector<std::string> all;
    for (size_t i = 0; i < plan.size(); ++i)
        all.push_back(Writing(entry, i, isSolved && i < now ? Shown::Written : Shown::Open).text);
    if (open != all) {
        open = all;
        build();
    }
    for (size_t i = 0; i < rows.size(); ++i) {
        Row& row = rows[i];
        Writing wanted(entry, i, i < now ? Shown::Written : Shown::Open);
        // Fresh rows from build have no cells yet. Others are shown anew only if their text has
        // changed, for instance when a row is completed; then text and cells must be replaced
        // together.
        if (row.cells.empty() || row.line->expression() != wanted.text) {
            row.line->show(wanted.text);
            row.cells = wanted.cells;
            for (int box = 0; box < std::ssize(row.cells); ++box)
                if (Object* there = cell(static_cast<int>(i), box)) there->name = "ans_" + std::to_string(box + 1);
        }
        row.line->object->setActive(i < begun);
    }
    arrange();
    // From the row at hand to the last one begun: after going back to a slip, later rows still
    // hold what was written there. Boxes that fill themselves already have their text from
    // Writing.
    for (size_t i = now; i < begun; ++i)
        for (int box = 0; box < std::ssize(plan[i].boxes); ++box) {
            if (entry.fillsItself(plan[i].boxes[box])) continue;
            const int number = static_cast<int>(i);
            const bool isNext = i == now && box == current;
            writeDigits(*cell(number, box), entry.textOf(number, box), plan[i].boxes[box].digits(), isNext);
            showBox(*cell(number, box), isNext);
        }
    // The later call has the last word, so the row at hand is in view even if the one before it
    // doesn't fit as well.
    auto scroll = object->get<ScrollView>();
    if (now > 0) scroll->show(*rows[now - 1].line->object);  // it is worked out from that
    scroll->show(*rows[now].line->object);
    if (now + 1 == begun) scroll->setPosition({0, 1});  // with the room for its tick
}

void LinesBoard::showSolved(const std::vector<StepRow>& solution) {
    const int last = static_cast<int>(solution.size()) - 1;
    StepEntry done(solution);
    // Writes all boxes through the entry, so that show finds every row begun. The steps below
    // depend on their order: isSolved must be set before show chooses texts and size, and mark
    // needs the cells and the current box that show leaves behind.
    done.writeUpTo(last, static_cast<int>(solution.back().boxes.size()));
    clear();
    isSolved = true;
    show(done);
    mark(last, true);
    object->get<ScrollView>()->setPosition({0, 0});
}

// Nothing waits for a child: only what is written is seen, each where it will stand at the end.
void LinesBoard::film(const std::vector<StepRow>& wanted, int now, const std::vector<bool>& written) {
    // Rows are built at the first call and kept. Later calls go by the plan stored then, so
    // another solution needs clear first.
    if (rows.empty()) {
        isFilm = true;
        plan = wanted;
        const StepEntry all(plan);
        std::vector<std::vector<int>> cells;
        for (size_t i = 0; i < plan.size(); ++i) {
            Writing row(all, i, Shown::Solved);
            open.push_back(row.text);
            cells.push_back(row.cells);
        }
        build();
        // build leaves the cells empty, and nothing here shows the rows a second time, so they are
        // filled in afterwards.
        for (size_t i = 0; i < rows.size(); ++i) rows[i].cells = cells[i];
    }
    for (int i = 0; i < std::ssize(rows); ++i) {
        row(i).line->object->setActive(i <= now);
        for (size_t box = 0; box < plan[i].boxes.size(); ++box)
            if (Object* there = cell(i, static_cast<int>(box))) there->setActive(i < now || written[box]);
        showLines(i);
    }
    arrange();
    // Where not all have room, dots stand for those between the formula and what is worked from.
    const float room = object->size().y - frameRoom + 1;  // they may fit exactly
    // Needs the heights from arrange. It begins with the row at hand and the one before it, then
    // goes back as far as there is room, even into the rows of an earlier shape.
    const int formula = formulaOf(now);
    int first = std::max(formula, now - 1);
    while (first > 0 && heightInView(now, first - 1) < room) --first;
    for (int i = 0; i < now; ++i) row(i).line->object->setActive(i >= first || i == formula);
    dots->object->setActive(first > formula + 1);
    // The column lays out its children by index, so this puts the dots right below the formula.
    dots->object->setIndex(row(formula).line->object->index() + 1);
    object->get<ScrollView>()->show(*row(now).line->object);
}

// With the parts 1, 1, 2, 2, 0, row 3 gives 2 and row 4 gives itself.
int LinesBoard::formulaOf(int row) const {
    while (row > 0 && plan[row - 1].part == plan[row].part) --row;
    return row;
}

// The line of a fraction is there as soon as one of its numbers is. A "÷" that makes one has a box of its own.
void LinesBoard::showLines(int number) {
    const auto& boxes = plan[number].boxes;
    // A "÷" appears with the first box of what is divided: the "(" of a bracket, or the first of
    // the Typed boxes right before it.
    for (int box = 1; fractions && box < std::ssize(boxes); ++box) {
        if (boxes[box].text != "÷") continue;
        const bool isBracket = boxes[box - 1].text == ")";
        int above = box - 1;
        while (above > 0 && (isBracket ? boxes[above].text != "(" : boxes[above - 1].kind == StepBox::Typed)) --above;
        if (cell(number, above)->isActive()) cell(number, box)->setActive(true);
    }
    const auto& cells = row(number).line->cells();
    const auto& ofBoxes = row(number).cells;
    // What no box claims is a line. Each is hidden, and comes back below if a written box leads to
    // it: forward from the upper side, backward from the lower one.
    auto isLine = [&](int cell) { return std::find(ofBoxes.begin(), ofBoxes.end(), cell) == ofBoxes.end(); };
    for (int cell = 0; cell < std::ssize(cells); ++cell)
        if (isLine(cell)) cells[cell]->setActive(false);
    for (size_t box = 0; box < ofBoxes.size(); ++box) {
        const StepBox::Place place = boxes[box].place;
        if (place < StepBox::Above || !cells[ofBoxes[box]]->isActive()) continue;
        int line = ofBoxes[box];
        while (!isLine(line)) line += place == StepBox::Above ? 1 : -1;
        cells[line]->setActive(true);
    }
}

void LinesBoard::film(const std::vector<StepRow>& wanted, int now, int count) {
    std::vector<bool> written(wanted[now].boxes.size());
    std::fill_n(written.begin(), std::min(count, static_cast<int>(written.size())), true);
    film(wanted, now, written);
}

Spot LinesBoard::spot(int row, int box) const {
    // The place is looked up at each call and so follows scrolling and a new layout; a row or cell
    // that isn't there gives an empty one.
    return [this, row, box]() -> Place {
        if (row < 0 || row >= static_cast<int>(rows.size())) return {};
        Object* there = cell(row, box);
        if (!there) return {};
        const auto& boxes = plan[row].boxes;
        const auto at = static_cast<size_t>(box);
        if (boxes[at].place >= StepBox::Above) return inFraction(spotOf(there), boxes[at].place == StepBox::Above)();
        // Small signs in its round corners need more of it.
        const bool isPower = boxes[at].place == StepBox::Power || (at > 0 && boxes[at - 1].text == "^");
        return withRoom(spotOf(there), isPower ? 0.5f : boxes[at].text.ends_with("²") ? 0.3f : 0.15f)();
    };
}

size_t LinesBoard::columnOf(size_t row) const {
    // Columns are used when the last row belongs to neither shape, as a sum of both does. The
    // parts 1, 1, 2, 2, 0 then give the columns 1, 1, 2, 2, 0; if the last row had part 2, all
    // would stand in column 0. A part may be 2 at most, as build and pairUp keep three columns.
    const bool hasSum = parts && plan.back().part < 1;  // of two shapes
    return hasSum ? static_cast<size_t>(std::max(0, plan[row].part)) : 0;
}

float LinesBoard::between() const { return isFilm ? betweenFramedRows : betweenRows; }

// Rows that stand side by side are equally high.
float LinesBoard::pairUp(std::vector<float>& heights) const {
    // Evens out the heights in place and returns the height of the whole. With 2 and 1 in the
    // first column and 1.5, 3 and 1 in the second, the pairs become 2 and 3, and the longer column
    // counts: 2 + 3 + 1 = 6. The rows of column 0 and the gap above the sum are added to that.
    std::array<std::vector<size_t>, 3> columns;
    for (size_t i = 0; i < heights.size(); ++i) columns[columnOf(i)].push_back(i);
    const auto &first = columns[1], &second = columns[2];
    float all = first.empty() ? 0 : aboveSum;
    for (size_t i = 0; i < std::min(first.size(), second.size()); ++i)
        heights[first[i]] = heights[second[i]] = std::max(heights[first[i]], heights[second[i]]);
    for (size_t row : columns[0]) all += heights[row];
    for (size_t row : first.size() > second.size() ? first : second) all += heights[row];
    return all;
}

void LinesBoard::build() {
    for (const Row& row : rows) destroy(row.line->object);
    rows.clear();
    std::array<float, 3> widths{};
    std::vector<float> heights;
    for (const std::string& expression : open) {
        // rows.size() is the index of the row about to be made. columnOf reads the plan, so that
        // has to be set before build.
        const size_t column = columnOf(rows.size());
        Object* above = column > 0 ? parts->children()[column - 1] : &*lines;
        auto row = Object::make("Step_" + std::to_string(rows.size() + 1), above)->add<ExpressionRow>();
        row->fractions = fractions;
        row->setAlign(Align::Left);
        row->show(expression);
        widths[column] = std::max(widths[column], row->extent().x);
        heights.push_back(row->extent().y + between());
        rows.push_back({row, {}});
    }
    // In font sizes, not in units of the screen: arrange divides the room by it to get a size.
    extent = {std::max(widths[0], widths[1] + widths[2] + betweenColumns), pairUp(heights)};
    // The dots are no row and outlast a second build, so they are made once.
    if (!isFilm || dots) return;
    dots = Object::make("Dots", &*lines)->add<Drawing>();
    dots->setColour(colours::ink);
}

float LinesBoard::layRows(float size, float width) {
    std::vector<float> heights;
    for (const Row& row : rows) {
        row.line->setSize(size);
        // Measured at this width, since a long row may take a second line. It is divided by the
        // size because pairUp adds gaps that are parts of it.
        heights.push_back(row.line->preferredHeight(width) / size + between());
    }
    if (isFilm) {
        Shape shape;
        for (float y : {-0.17f, 0.f, 0.17f}) shape.disc({0.3f * size - width / 2, y * size}, 0.06f * size);
        dots->setShape(std::move(shape));
        dots->object->setSizeDelta({0, 0.5f * size});
    }
    const float all = pairUp(heights) * size;
    // After pairUp, which may have raised the lower one of two neighbours.
    for (size_t i = 0; i < rows.size(); ++i) {
        Object& line = *rows[i].line->object;
        line.setSizeDelta({line.sizeDelta().x, heights[i] * size});
    }
    return all;
}

// Of a film: its formula, and the rows from the first one to that at hand.
float LinesBoard::heightInView(int now, int first) const {
    auto high = [&](int i) { return row(i).line->object->sizeDelta().y; };
    const int formula = formulaOf(now);
    // From the formula on down it is counted in the loop. The dots add their height only if at
    // least one row is left out.
    float all = first > formula ? high(formula) : 0;
    if (first > formula + 1) all += dots->object->sizeDelta().y;
    for (int i = first; i <= now; ++i) all += high(i);
    return all;
}

// As large as all of them allow. What would be tiny in one line goes on in a second one.
void LinesBoard::arrange() {
    if (rows.empty()) return;
    Vec room{lines->size().x, object->size().y};
    const float below = isFilm ? frameRoom : markRoom;
    // The size at which all rows fit the height. With 310 high, 20 for the mark and an extent of
    // 10 that is 29. If largest is 72, least is 40.32, so the rows get about 403 high and are
    // scrolled, provided the width allows that size.
    const float all = (room.y - below) / extent.y;
    const float smallest = parts && columnOf(0) > 0 ? leastInColumns : leastSize;
    float least = isSolved ? smallest : largest * leastForHeight;
    if (isFilm) {  // all rows, or at least three of them
        constexpr float enough = 40, inView = 3;
        // Six rows that fit at 24 are raised to 48, and no further than legible.
        least = all > enough ? all : std::min(legible, all * static_cast<float>(rows.size()) / inView);
    }
    const float high = std::max(all, least);
    float size = std::clamp(std::min(room.x / extent.x, high), smallest, largest);
    const bool hasRoomBelow = rows.size() == 2;  // the question, and a box for the answer
    // Here the width is what keeps the letters small, so rows may break. Of two rows, 100 in
    // height gives 65 to try, and 60 gives 39, which is raised to legible. The size from one line
    // stays if it is larger.
    if (room.x / extent.x < (hasRoomBelow ? legible : smallest)) {
        constexpr float ofHeight = 0.65f;  // with one line more
        const float wanted = hasRoomBelow ? std::clamp(high * ofHeight, legible, comfortable) : legible;
        float inTwoLines = std::min(wanted, largest);
        for (const Row& row : rows) {
            row.line->setSize(wanted);
            inTwoLines = std::min(inTwoLines, row.line->sizeIn(room.x));
        }
        size = std::max(size, inTwoLines);
    }
    float height = layRows(size, room.x);
    // Kept to return to: shrinking is worth it only if all rows fit in the end.
    const float wanted = size;
    const bool showsAll = isSolved || hasRoomBelow;
    while (showsAll && height > room.y - below && size > leastSolved) height = layRows(--size, room.x);
    if (size < wanted && height > room.y - below) height = layRows(size = wanted, room.x);  // scrolled all the same
    // A film needs room for its smallest view at each row, not for all rows together, and keeps
    // the size it has shrunk to.
    auto mostInView = [&] {
        float most = 0;
        for (int i = 0; i < std::ssize(rows); ++i)
            most = std::max(most, heightInView(i, std::max(formulaOf(i), i - 1)));
        return most;
    };
    while (isFilm && mostInView() > room.y - below && size > leastSolved) height = layRows(--size, room.x);
    // Below zero when the rows are scrolled, hence the max for the padding. With 300 left over,
    // 105 goes above the rows.
    free = room.y - below - height;
    if (parts) parts->get<::Row>()->setPadding({.bottom = columnOf(0) > 0 ? aboveSum * size : 0});
    lines->get<Column>()->setPadding({.bottom = below, .top = goesOn ? 0 : std::max(0.f, free * above)});
}

void LinesBoard::correct(const StepEntry& before, const StepEntry& now) {
    // Visits two rows at most, that of the slip and the last one begun: from 1 with last at 3 it
    // goes to 1, 3 and then ends. The cells are taken as they stand, so show must have run for
    // `now`; it would also cancel the scroll set up below.
    const int last = now.rowsBegun() - 1;
    std::vector<Object*> changed;
    for (int row = before.row(); row <= last; row = row < last ? last : last + 1)
        for (int box = 0; box < std::ssize(plan[row].boxes); ++box) {
            if (now.fillsItself(plan[row].boxes[box]) || before.textOf(row, box) == now.textOf(row, box)) continue;
            Object* there = cell(row, box);
            // Boxes to write in are collected, as the last of them is marked differently. Plain
            // cells just change colour, and colour passes over a box without a cell.
            if (there && there->find("Txt"))
                changed.push_back(there);
            else
                colour(row, box, 1, colours::rightText);
        }
    for (Object* box : changed) markBox(*box, true, box == changed.back());
    if (before.row() == last || fits()) return;
    object->get<ScrollView>()->show(*rows[before.row()].line->object);  // first the slip, then the answer
    after(1.5f, &LinesBoard::showEnd);
}

void LinesBoard::showEnd() { object->get<ScrollView>()->setPosition({0, 1}); }

void LinesBoard::colour(int row, int box, int count, Colour colour) {
    const Row& wanted = this->row(row);
    // The count is of boxes, not cells, and must end within the row.
    for (int i = box; i < box + count; ++i)
        if (const int cell = wanted.cells[i]; cell >= 0) wanted.line->setColour(colour, static_cast<size_t>(cell), 1);
}

void LinesBoard::note(int row, int place, const std::string& text, Colour colour) {
    constexpr float side = 30, gap = 10;
    auto letters = Object::make("Note", this->row(row).line->object)->add<Text>();
    letters->object->setAnchors({1, .5f}, {1, .5f});
    // Counted from the right end of the row to the middle of each letter's place: 25 for place 0,
    // 55 for place 1.
    letters->object->setAnchoredPosition({gap + side * (static_cast<float>(place) + 0.5f), 0});
    letters->object->setSizeDelta({side, side * 1.3f});
    letters->setStyle({.bold = true, .size = 34, .wraps = false});
    letters->set(text);
    letters->setColour(colour);
}

bool LinesBoard::leavesFree(const Object& other) const {
    // Hidden rows cover nothing, and a board without rows leaves everything free.
    return std::all_of(rows.begin(), rows.end(),
                       [&](const Row& row) { return !row.line->object->isActive() || row.line->leavesFree(other); });
}

Object* LinesBoard::cell(int row, int box) const {
    const Row& wanted = this->row(row);
    // Null for a box without a cell. The row needs its cells from show or film before this is
    // asked.
    const int cell = wanted.cells[box];
    return cell < 0 ? nullptr : static_cast<Object*>(wanted.line->cells()[cell]);
}

// The tick or cross stands at the box that decided it: the last one, or the first slip. Where an x wrote itself close
// behind, it stands lower.
void LinesBoard::mark(int row, bool right) {
    // current comes from the last show, so `row` has to be the one that was at hand then. Boxes
    // without "Txt" are passed over: if box 3 wrote itself and box 2 was typed, box 2 gets the
    // tick, set at its lower corner.
    int decided = current;
    while (decided > 0 && !(cell(row, decided) && cell(row, decided)->find("Txt"))) --decided;
    // Boxes still empty get no mark, so a row that stopped at a slip is judged as far as it was
    // written.
    for (const auto& box : this->row(row).line->boxes())
        if (!box->find("Txt")->get<Text>()->text().empty()) markBox(*box, right, box == cell(row, decided));
    if (decided < current) cell(row, decided)->find("Mark")->setAnchors({1, 0}, {1, 0});
}
