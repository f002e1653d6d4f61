/*
 * Plays a worked solution as a film: show lays out the rows solved at once, and write then
 * switches rows and boxes on or off, so that what appears has its place in the line from the
 * start. After that, write arranges the sheet, chooses the rows that have room and lets them glide
 * to their new places. The rows and the plan come from show, so it has to run before write and
 * writeUpTo. A Spot may be made sooner, as it looks up its row when it is called.
 */
#include "boards/steps/film.h"

#include <algorithm>

#include "platform/control/scroll.h"
#include "platform/motion/tween.h"
#include "platform/show/graphic.h"
#include "platform/world/object.h"
#include "shell/colours.h"

namespace {
Registered<LinesFilm> registered;
// Sets the height of the dots in arrange and their share in heightInView. The two must agree, or
// write would choose rows that don't fit.
constexpr float dotsHigh = 0.5f;  // of the font size
}  // namespace

void LinesFilm::show(const std::vector<StepRow>& wanted) {
    const StepEntry all(wanted);
    std::vector<RowWriting> worked;
    for (size_t i = 0; i < wanted.size(); ++i) worked.push_back(writingOf(all, i, Shown::Solved));
    build(wanted, worked);
    dots = Object::make("Dots", &*lines)->add<Drawing>();
    dots->setColour(colours::ink);
}

void LinesFilm::write(int now, const std::vector<bool>& written) {
    // Taken before anything is switched or arranged, as glideFrom needs the old places.
    std::vector<Vec> before;
    for (const Row& row : rows) before.push_back(row.line->object->anchoredPosition());
    for (int i = 0; i < std::ssize(rows); ++i) {
        rows[i].line->object->setActive(i <= now);
        for (int box = 0; box < std::ssize(plan[i].boxes); ++box)
            if (Object* there = cell(i, box)) there->setActive(i < now || written[box]);
        showLines(i);
    }
    arrange();
    const float room = object->size().y - spaces.below + 1;  // they may fit exactly
    const int formula = formulaOf(now);
    // The row at hand and the one before it stay, however high they are; earlier ones join while
    // there is room. With now at 4, the formula at 0 and room back to row 2, rows 0, 2, 3 and 4
    // are seen and the dots stand for row 1.
    int first = std::max(formula, now - 1);
    while (first > 0 && heightInView(now, first - 1) < room) --first;
    for (int i = 0; i < now; ++i) rows[i].line->object->setActive(i >= first || i == formula);
    dots->object->setActive(first > formula + 1);
    dots->object->setIndex(rows[formula].line->object->index() + 1);
    object->get<ScrollView>()->show(*rows[now].line->object);
    if (std::exchange(current, now) + 1 == now) glideFrom(before);  // else the child has turned to another step
}

// Rows move up where there is no room for the next one, which follows them.
void LinesFilm::glideFrom(const std::vector<Vec>& before) {
    // Carried from one row to the next: the new row was hidden until now, so it takes the way of
    // the row above. If that one went from 0 to 40, a new row due at -60 sets out from -100.
    Vec way;
    for (int i = 0; i <= current; ++i) {
        Object& line = *rows[i].line->object;
        const Vec place = line.anchoredPosition();
        if (i < current) way = place - before[i];
        if (way == Vec{}) continue;
        line.setAnchoredPosition(place - way);
        moveTo(&line, place, 0.3f);
    }
}

void LinesFilm::writeUpTo(int now, int count) {
    std::vector<bool> written(plan[now].boxes.size());
    // A count beyond the last box fills the row, instead of writing past its end.
    std::fill_n(written.begin(), std::min(count, static_cast<int>(written.size())), true);
    write(now, written);
}

int LinesFilm::formulaOf(int row) const {
    while (row > 0 && plan[row - 1].part == plan[row].part) --row;
    return row;
}

// The line of a fraction is there as soon as one of its numbers is. A "÷" that makes one has a box of its own.
void LinesFilm::showLines(int row) {
    const auto& boxes = plan[row].boxes;
    // Finds where the number above a "÷" begins: at the "(" of its bracket, or else at the first
    // of the Typed boxes right before it. In "( 3 + 5 ) ÷ 2" that is box 0, so the line comes with
    // the bracket.
    for (int box = 1; fractions && box < std::ssize(boxes); ++box) {
        if (boxes[box].text != "÷") continue;
        const bool isBracket = boxes[box - 1].text == ")";
        int above = box - 1;
        while (above > 0 && (isBracket ? boxes[above].text != "(" : boxes[above - 1].kind == StepBox::Typed)) --above;
        if (cell(row, above)->isActive()) cell(row, box)->setActive(true);
    }
    // Cells that belong to no box are lines. They are hidden first, because the film may have
    // turned back to where fewer boxes are written.
    const auto& cells = rows[row].line->cells();
    const auto& ofBoxes = rows[row].cells;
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

// --- layout: all rows are seen, or at least three of them ---

float LinesFilm::leastSize(float forAll) const {
    // Six rows that would all fit at 24 ask for 48 instead, or for legible if that is less.
    constexpr float enough = 40, inView = 3;
    return forAll > enough ? forAll : std::min(legible, forAll * static_cast<float>(rows.size()) / inView);
}

void LinesFilm::shrink(Vec room) {
    LinesSheet::shrink(room);
    while (mostInView() > room.y && size > tiny) layRows(size - 1, room.x);
}

float LinesFilm::mostInView() const {
    float most = 0;
    // The least that write shows with row i at hand: its formula, the row before and itself. The
    // highest of these views decides, so that one size serves the whole film.
    for (int i = 0; i < std::ssize(rows); ++i) most = std::max(most, heightInView(i, std::max(formulaOf(i), i - 1)));
    return most;
}

// Of the formula, and the rows from the first one to that at hand.
float LinesFilm::heightInView(int now, int first) const {
    auto high = [&](int i) { return rows[i].line->object->sizeDelta().y; };
    const int formula = formulaOf(now);
    float all = first > formula ? high(formula) : 0;
    if (first > formula + 1) all += dotsHigh * size;
    for (int i = first; i <= now; ++i) all += high(i);
    return all;
}

void LinesFilm::arrange() {
    LinesSheet::arrange();
    // show makes the dots after build; until then there is nothing more to lay out.
    if (!dots) return;
    Shape shape;
    for (float y : {-0.17f, 0.f, 0.17f}) shape.disc({0.3f * size - lines->size().x / 2, y * size}, 0.06f * size);
    dots->setShape(std::move(shape));
    dots->object->setSizeDelta({0, dotsHigh * size});
}

// --- places ---

Spot LinesFilm::spot(int row, int box) const {
    // Worked out at each call, so it follows rows that move, and is empty for a row that isn't
    // there. It holds this board by pointer and must not be called after the board is gone.
    return [this, row, box]() -> Place {
        if (row < 0 || row >= std::ssize(rows)) return {};
        Object* there = cell(row, box);
        if (!there) return {};
        const auto& boxes = plan[row].boxes;
        const auto at = static_cast<size_t>(box);
        if (boxes[at].place >= StepBox::Above) return inFraction(spotOf(there), boxes[at].place == StepBox::Above)();
        // Small signs in its round corners need more of it.
        const bool isPower = boxes[at].place == StepBox::Power || (at > 0 && boxes[at - 1].text == "^");
        const bool isCubeRoot = boxes[at].text.starts_with("∛"), isSquared = boxes[at].text.ends_with("²");
        return withRoom(spotOf(there), isPower || isCubeRoot ? 0.45f : isSquared ? 0.3f : 0.12f)();
    };
}

Spot LinesFilm::spots(int row, const std::vector<int>& boxes) const {
    std::vector<Spot> all;
    for (int box : boxes) all.push_back(spot(row, box));
    return together(all);
}
