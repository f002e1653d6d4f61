/*
 * Lays the rows of a worked solution below each other, or in two columns above a sum, in one
 * common font size. `build` makes a line for each row with its longest writing and measures them
 * in parts of the font size; `arrange` then derives the size from the room, lets long rows go on
 * in a second line, and shares out the height left over. A derived class calls `build` before
 * `arrange`, sets the least size, and may change how rows shrink. A new window size leads to
 * `arrange` again.
 */
#include "boards/steps/sheet.h"

#include <algorithm>

#include "platform/control/scroll.h"
#include "platform/layout/groups.h"
#include "platform/world/world.h"

namespace {
constexpr float leastInLine = 36, leastInColumns = 26, comfortable = 72;  // font sizes
constexpr float above = 0.35f;                                            // of the room that will be left over
constexpr float betweenColumns = 1, aboveSum = 0.4f;                      // in parts of the font size
}  // namespace

void LinesSheet::fields(Fields& f) {
    f("lines", lines);
    f.may("parts", parts);
    f.may("largest", largest);
    f.may("fractions", fractions);
    f.may("goesOn", goesOn);
}

void LinesSheet::woken() {
    object->setFixedDirection(true);
    object->get<ScrollView>()->wholeRows = true;
    world().onResize.subscribe(this, &LinesSheet::resized);
}

void LinesSheet::clear() {
    for (const Row& row : rows) destroy(row.line->object);
    rows.clear();
}

size_t LinesSheet::columnOf(size_t row) const {
    // Columns are used only if the last row belongs to neither shape. The result is an index into
    // arrays of three, so `part` must not exceed 2.
    const bool hasSum = parts && plan.back().part < 1;  // of two shapes
    return hasSum ? static_cast<size_t>(std::max(0, plan[row].part)) : 0;
}

// Rows that stand side by side are equally high.
float LinesSheet::pairUp(std::vector<float>& heights) const {
    std::array<std::vector<size_t>, 3> columns;
    for (size_t i = 0; i < heights.size(); ++i) columns[columnOf(i)].push_back(i);
    const auto &first = columns[1], &second = columns[2];
    float all = first.empty() ? 0 : aboveSum;
    // Heights of 1.5 and 2 beside a single 1.8 become 1.8 and 2 beside 1.8. The longer column then
    // counts, 3.8, with 0.4 above the sum and the height of the sum's row.
    for (size_t i = 0; i < std::min(first.size(), second.size()); ++i)
        heights[first[i]] = heights[second[i]] = std::max(heights[first[i]], heights[second[i]]);
    for (size_t row : columns[0]) all += heights[row];
    for (size_t row : first.size() > second.size() ? first : second) all += heights[row];
    return all;
}

void LinesSheet::build(const std::vector<StepRow>& newPlan, const std::vector<RowWriting>& longest) {
    clear();
    // Without this, `arrange` would leave the new rows unlaid in a room of the same size.
    laidIn = {};
    plan = newPlan;
    std::array<float, 3> widths{};
    std::vector<float> heights;
    for (size_t i = 0; i < plan.size(); ++i) {
        const size_t column = columnOf(i);
        Object* above = column > 0 ? parts->children()[column - 1] : &*lines;
        auto line = Object::make("Step_" + std::to_string(i + 1), above)->add<ExpressionRow>();
        line->fractions = fractions;
        line->setAlign(Align::Left);
        // The row must be in `rows` before `write` fills it, and must be written before its extent
        // is taken.
        rows.push_back({line, {}});
        write(static_cast<int>(i), longest[i]);
        widths[column] = std::max(widths[column], line->extent().x);
        heights.push_back(line->extent().y + spaces.between);
    }
    extent = {std::max(widths[0], widths[1] + widths[2] + betweenColumns), pairUp(heights)};
}

void LinesSheet::write(int row, const RowWriting& writing) {
    rows[row].line->show(writing.text);
    rows[row].cells = writing.cells;
    // The number is that of the box in its row, so a box without a cell leaves a gap in the names.
    for (int box = 0; box < std::ssize(writing.cells); ++box)
        if (Object* there = cell(row, box)) there->name = "ans_" + std::to_string(box + 1);
}

void LinesSheet::layRows(float newSize, float width) {
    size = newSize;
    std::vector<float> heights;
    for (const Row& row : rows) {
        row.line->setSize(size);
        // A row that needs two lines at this width is higher, so heights are measured anew for
        // each size.
        heights.push_back(row.line->preferredHeight(width) / size + spaces.between);
    }
    height = pairUp(heights) * size;
    for (size_t i = 0; i < rows.size(); ++i) {
        Object& line = *rows[i].line->object;
        line.setSizeDelta({line.sizeDelta().x, heights[i] * size});
    }
}

// As large as all of them allow. What would be tiny in one line goes on in a second one.
void LinesSheet::arrange() {
    const Vec room{lines->size().x, object->size().y - spaces.below};
    // Being empty is asked first, as columnOf needs a last row in the plan.
    if (rows.empty() || room == laidIn) return;
    laidIn = room;
    // In a room of 800 × 600, an extent of 10 × 12 gives 80 for the width and 50 for the height,
    // so 50 is wanted. `leastSize` may raise the latter, and then the rows are scrolled.
    const float wide = room.x / extent.x, all = room.y / extent.y, high = std::max(all, leastSize(all));
    const bool isInColumns = columnOf(0) > 0;
    const float smallest = isInColumns ? leastInColumns : leastInLine;
    // std::clamp needs a `largest` that isn't below `smallest`.
    float wanted = std::clamp(std::min(wide, high), smallest, largest);
    const bool hasRoomBelow = rows.size() == 2;  // the question, and a box for the answer
    if (wide < (hasRoomBelow ? legible : smallest)) {
        constexpr float ofHeight = 0.65f;  // with one line more
        // A height that allows 100 gives 65 here; one that allows 60 would give 39 and is raised
        // to 52.
        const float inLines = hasRoomBelow ? std::clamp(high * ofHeight, legible, comfortable) : legible;
        float inTwoLines = std::min(inLines, largest);
        for (const Row& row : rows) {
            row.line->setSize(inLines);
            inTwoLines = std::min(inTwoLines, row.line->sizeIn(room.x));
        }
        // A second line is only worth it if the font gets larger by it.
        wanted = std::max(wanted, inTwoLines);
    }
    layRows(wanted, room.x);
    // This may change `height` and `size`, on which the free height and the paddings below depend.
    shrink(room);
    free = room.y - height;
    // The same gap that pairUp has counted into the height.
    if (parts) parts->get<::Row>()->setPadding({.bottom = isInColumns ? aboveSum * size : 0});
    lines->get<Column>()->setPadding({.bottom = spaces.below, .top = goesOn ? 0 : std::max(0.f, free * above)});
}

void LinesSheet::shrink(Vec room) {
    if (rows.size() == 2) shrinkToShowAll(room);  // the answer belongs to its question
}

void LinesSheet::shrinkToShowAll(Vec room) {
    // Line breaks change with the size, so it goes down by one and lays the rows again each time.
    // If they are still too high at the end, the smaller font gains nothing and the first size
    // returns.
    const float wanted = size;
    while (height > room.y && size > tiny) layRows(size - 1, room.x);
    if (height > room.y && size < wanted) layRows(wanted, room.x);  // scrolled all the same
}

void LinesSheet::colour(int row, int box, int count, Colour colour) {
    const Row& wanted = rows[row];
    // `box + count` must stay within the row's boxes; those without a cell are passed over.
    for (int i = box; i < box + count; ++i)
        if (const int cell = wanted.cells[i]; cell >= 0) wanted.line->setColour(colour, static_cast<size_t>(cell), 1);
}

bool LinesSheet::leavesFree(const Rect& place) const {
    // Rows whose object isn't active take up no place here.
    return std::all_of(rows.begin(), rows.end(),
                       [&](const Row& row) { return !row.line->object->isActive() || row.line->leavesFree(place); });
}

Object* LinesSheet::cell(int row, int box) const {
    const int cell = rows[row].cells[box];
    return cell < 0 ? nullptr : static_cast<Object*>(rows[row].line->cells()[cell]);
}
