/*
 * Turns the worked steps of a figure into rows of boxes for a child to fill in, and tells which
 * part of the figure a row or a box is about. formulaRows cuts the steps into tokens, makes boxes
 * of them and then lets three passes mark sides and second right answers. In every row box 0 is
 * the label, box 1 the "=" and box 2 the start of the value. shapeNames and colourAreas rely on
 * that when they take a shape's area from the last row of its part.
 */
#include "games/geometry/formula.h"

#include <algorithm>

#include "engines/geometry/units.h"
#include "platform/data/characters.h"
#include "platform/data/decimal.h"
#include "platform/data/number.h"

namespace {
using enum FigureShape;
using Steps = std::vector<WorkStep>;

bool isSign(const std::string& token) {
    return token == "+" || token == "-" || token == "*" || token == "×" || token == "÷" || token == "=";
}

// "d1", "r²", "12.5" and the unit are one token each, everything else is one sign.
std::vector<std::string> tokensOf(const std::string& text, const std::string& unit) {
    // The unit comes off first, or "cm²" would fall apart into "c" and "m²". A row has to be
    // longer than the unit for that.
    std::vector<std::string> tokens;
    std::string row = text;
    bool hasUnit = row.size() > unit.size() && row.ends_with(unit);
    if (hasUnit) row.resize(row.size() - unit.size());
    // Decoded, since "²" or "π" is more than one byte and an index has to mean a whole sign.
    std::u32string signs = decoded(row);
    auto isDigit = [](char32_t c) { return (c >= '0' && c <= '9') || c == '.'; };
    for (size_t i = 0; i < signs.size();) {
        size_t end = i + 1;
        if (isDigit(signs[i]))
            while (end < signs.size() && isDigit(signs[end])) ++end;
        else if (end < signs.size() && (signs[end] == U'²' || (signs[i] == 'd' && isDigit(signs[end]))))
            ++end;
        tokens.push_back(encoded(std::u32string_view(signs).substr(i, end - i)));
        i = end;
    }
    if (hasUnit) tokens.push_back(unit);
    return tokens;
}

StepBox boxFor(const std::string& token) {
    // "=" is in this list and a sign, too: the last test keeps it Given, so that only the
    // operators become Sign boxes. Numbers and letters keep the default kind.
    static const std::vector<std::string> given{"(", ")", "=", "A", "P"};
    StepBox box{token == "*" ? "×" : token};
    if (std::find(given.begin(), given.end(), token) != given.end()) box.kind = StepBox::Given;
    if (isSign(token)) box.kind = token == "=" ? StepBox::Given : StepBox::Sign;
    return box;
}

// What stands before the ÷ goes above the line: a number, or all in brackets.
void raiseBefore(std::vector<StepBox>& boxes) {
    // For "(a+c)÷2" the last box is ")" and all boxes back to "(" move up, for "198÷7" only the
    // 198 does. rowOf has put in the label and "=" before, so there is a last box.
    bool inBrackets = boxes.back().text == ")";
    for (size_t i = boxes.size(); i-- > 0;) {
        boxes[i].place = StepBox::Above;
        if (!inBrackets || boxes[i].text == "(") return;
    }
}

std::string labelOf(const Figure& shape, int part) {
    if (shape.isPerimeter) return "P";
    return shape.shapeCount() == 2 && part > 0 ? "A" + std::to_string(part) : "A";
}

StepRow rowOf(const Figure& shape, const WorkStep& step) {
    StepRow row;
    row.part = step.shapeSequence;
    row.boxes = {{labelOf(shape, step.shapeSequence), StepBox::Given}, {"=", StepBox::Given}};
    if (step.after == "A1+A2") {
        for (const char* part : {"A1", "+", "A2"}) row.boxes.push_back({part, StepBox::Given});
        return row;
    }
    // "÷" and "^" get no box: they set the place of the next one, and the exchange goes back to
    // Line right after it. In "3^2*5" just the 2 is a power.
    StepBox::Place place = StepBox::Line;
    for (const std::string& token : tokensOf(step.after, shape.unit)) {
        if (token == "÷") raiseBefore(row.boxes);
        if (token == "÷" || token == "^") {
            place = token == "÷" ? StepBox::Below : StepBox::Power;
            continue;
        }
        row.boxes.push_back(boxFor(token));
        row.boxes.back().place = std::exchange(place, StepBox::Line);
        if (token == shape.unit) row.boxes.back().places = 3;  // the box doesn't tell which one
    }
    return row;
}

// Where the sides of a perimeter are added, each number is about one of them.
void nameSides(const Figure& shape, std::vector<StepRow>& rows) {
    // One triangle has its numbers in row 1, below the letters; two shapes have them in row 0.
    // Sides count from 1 in the order they are written, and litPart takes side 1 for the edge from
    // the first corner to the second, so both orders have to agree.
    bool isTriangle = shape.firstShape == Triangle || shape.firstShape == RightTriangle;
    if (!shape.isPerimeter || (shape.shapeCount() == 1 && !isTriangle)) return;
    int side = 0;
    for (StepBox& box : rows[shape.shapeCount() == 1 ? 1 : 0].boxes)
        if (box.isNumber()) box.side = ++side;
}

// Other shapes call equal sides a: where all three are equal, a + a + a counts, too.
void allowEqualSides(const Figure& shape, std::vector<StepRow>& rows) {
    const auto& sides = shape.sideLengths;
    // sides[0] is read last, when the figure has proved to be a triangle with a perimeter to find.
    if (!shape.isPerimeter || shape.firstShape != Triangle || std::ranges::count(sides, sides[0]) != 3) return;
    for (StepBox& box : rows[0].boxes)
        if (box.text == "b" || box.text == "c") box.alternative = "a";
}

// 198 ÷ 7 = 28.2857: whether it is cut or rounded, both are right, there and where it is added.
void allowRounding(const Figure& shape, std::vector<StepRow>& rows) {
    // Both are kept from row to row, because a quotient turns up again below the row that works it
    // out. The next division replaces them.
    std::string cut;
    Decimal more;  // that the rounded one has
    for (size_t row = 0; row < rows.size(); ++row) {
        auto numbers = split(shape.steps[row].part, "÷");
        auto first = Decimal::read(numbers[0]), second = Decimal::read(numbers.back());
        if (numbers.size() == 2 && first && second) {
            // 198 ÷ 7 is cut to 28.28 and rounded to 28.29, so more is 0.01. For 197 ÷ 7 = 28.1428
            // both are 28.14, more is 0 and the boxes stay as they are.
            const Decimal exact = *first / *second;
            cut = exact.cut(2).text();
            more = exact.rounded(2, Decimal::Half::Up) - exact.cut(2);
        }
        if (more == 0) continue;
        for (StepBox& box : rows[row].boxes) {
            // In the last row any number counts, since a sum no longer reads like the quotient:
            // 28.28 + 30 is 58.28, and 58.29 is right as well.
            if (!box.isNumber() || (box.text != cut && row + 1 < rows.size())) continue;
            const Decimal value = *Decimal::read(box.text);
            box.text = value.text(2);  // both have as many digits
            box.alternative = (value + more).text(2);
        }
    }
}
}  // namespace

std::vector<StepRow> formulaRows(const Figure& shape) {
    std::vector<StepRow> rows;
    // One row for each step, in the same order: allowRounding finds the step by the index of its
    // row.
    for (const WorkStep& step : shape.steps) rows.push_back(rowOf(shape, step));
    nameSides(shape, rows);
    allowRounding(shape, rows);
    allowEqualSides(shape, rows);
    return rows;
}

std::vector<std::string> formulaKeys(const Figure& shape, int part) {
    // Part 0 and part 1 both mean the first shape.
    FigureShape type = part == 2 && shape.shapeCount() == 2 ? shape.secondShape : shape.firstShape;
    std::string square = shape.isPerimeter ? "" : "²";
    std::vector<std::string> keys;
    switch (type) {
        case Circle: keys = {"a", "b", "w", "π", "r" + square}; break;
        case Rhombus: keys = {"a", "b", "w", "d1", "d2"}; break;
        case Square:
        case Rectangle:
        case Triangle:
        case RightTriangle:
        case Parallelogram: keys = {"a", "l", "b", "w", shape.isPerimeter ? "c" : "h"}; break;
        default: keys = {"a", "l", "b", "w", "h"};
    }
    for (std::string_view unit : lengthUnits) keys.push_back(std::string(unit) + square);
    return keys;
}

std::vector<Vec> litPart(const Figure& shape, int part, int side) {
    auto at = static_cast<size_t>(side);
    // A side goes before the part. With four corners, side 4 runs from corner 3 to corner 4 % 4 =
    // 0 and closes the outline.
    if (side > 0 && !shape.outline.empty()) {
        const auto& outline = shape.outline;
        return {outline[(at - 1) % outline.size()], outline[at % outline.size()]};
    }
    if (shape.isPerimeter || shape.shapeCount() == 1 || part < 1) return {};
    if ((part == 1 ? shape.firstShape : shape.secondShape) != Circle)
        return part == 1 ? shape.firstOutline : shape.secondOutline;
    // Both 90s belong together: the arc is asked for at that size and brought to circleBlocks by
    // the same number.
    auto arc = arcOf(shape, 90);  // the larger, the finer
    for (Vec& point : arc) point = point * (shape.circleBlocks / 90);
    return arc;
}

int lastRowOf(int part, const std::vector<StepRow>& rows) {
    // This is also the result if no row has the part, so callers first make sure that there are
    // two shapes.
    int last = 0;
    for (size_t i = 0; i < rows.size(); ++i)
        if (rows[i].part == part) last = static_cast<int>(i);
    return last;
}

std::vector<NamedShape> shapeNames(const Figure& shape, const std::vector<StepRow>& rows, int row) {
    if (shape.shapeCount() != 2 || shape.isPerimeter) return {};
    std::vector<NamedShape> names;
    for (int part : {1, 2}) {
        const int last = lastRowOf(part, rows);
        names.push_back({litPart(shape, part, 0), "A" + std::to_string(part), rows[last].boxes[2].text, row > last});
    }
    return names;
}

void colourAreas(LinesSheet& board, const std::vector<StepRow>& rows, int now) {
    // Only where two areas are added do the rows begin with a part and end without one.
    if (rows.back().part > 0 || rows.front().part < 1) return;
    const std::string &first = rows[lastRowOf(1, rows)].boxes[2].text, &second = rows[lastRowOf(2, rows)].boxes[2].text;
    for (int row = 0; row < std::ssize(rows); ++row) {
        const int part = rows[row].part;
        if (part > 0) board.colour(row, 0, 1, shapeColours[part - 1]);
        if (row >= now) continue;
        if (part > 0 && row == lastRowOf(part, rows)) board.colour(row, 2, 1, shapeColours[part - 1]);
        if (part > 0 || row + 1 == std::ssize(rows)) continue;  // A = A1 + A2, A = 144 + 30 or 30 + 144
        const std::string& begin = rows[row].boxes[2].text;
        // With areas 144 and 30, a row that begins with 30 is turned: box 2 gets the second colour
        // and box 4 the first. Equal areas are not turned, and neither is "A1 + A2", which begins
        // with no number.
        const int isTurned = begin == second && begin != first;
        for (int each : {0, 1}) board.colour(row, 2 + 2 * each, 1, shapeColours[each ^ isTurned]);
    }
}
