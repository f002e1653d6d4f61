// Twenty values with "_" between them.
#include <algorithm>

#include "engines/geometry/geometry_maker.h"
#include "engines/geometry/units.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/forms/figure.h"
#include "questions/forms/parts.h"

namespace {
using Texts = std::vector<std::string>;

template <class Number>
std::string listed(const std::vector<Number>& numbers) {
    Texts texts;
    for (Number number : numbers) texts.push_back(general(static_cast<float>(number)));
    return joined(texts, ",");
}

// Fields 1 to 6 are enum values. Hexagon and Bottom are taken as the last ones, so whoever appends
// an enumerator must raise the limit here, or figures with it can't be read.
bool readShapes(Figure& s, const Texts& fields) {
    auto choice = [&](size_t field, auto& value, int last) {
        int number = readInt(fields[field], -1);
        // Set even when the number is out of range; read() then gives up the whole figure.
        value = static_cast<std::remove_reference_t<decltype(value)>>(number);
        return number >= 0 && number <= last;
    };
    int lastShape = static_cast<int>(FigureShape::Hexagon), lastSide = static_cast<int>(ShapeAlignment::Bottom);
    bool known = choice(1, s.firstShape, lastShape) && choice(2, s.secondShape, lastShape) &&
                 choice(3, s.firstSide, lastSide) && choice(4, s.secondSide, lastSide) &&
                 choice(5, s.firstAlongStanding, lastSide) && choice(6, s.firstAlongLying, lastSide);
    // Two shapes need a side at which they meet, so the centre won't do for them.
    return known && (s.shapeCount() == 1 || (s.shapeCount() == 2 && s.firstSide != ShapeAlignment::Center));
}
}  // namespace

// The order is the format, and read() takes the fields by position: the answer at 0, the enums at
// 1 to 6, two lists at 7 and 8, ten numbers at 9 to 18, and the unit at 19. A new field changes
// the count of 20 that read() asks for.
std::string FigureForm::write(const Figure& s) {
    Texts fields{s.answer};
    for (int number :
         {static_cast<int>(s.firstShape), static_cast<int>(s.secondShape), static_cast<int>(s.firstSide),
          static_cast<int>(s.secondSide), static_cast<int>(s.firstAlongStanding), static_cast<int>(s.firstAlongLying)})
        fields.push_back(std::to_string(number));
    fields.push_back(listed(s.labelledSides));
    fields.push_back(listed(s.sideLengths));
    constexpr double secondBaseOfShape2 = 0;  // no figure has one
    for (double number : {s.valuePerBlock, s.firstBase, s.firstTop, s.firstHeight, s.secondBase, secondBaseOfShape2,
                          s.secondHeight, s.uprightDiagonal, s.lyingDiagonal, s.radius})
        fields.push_back(general(static_cast<float>(number)));
    fields.push_back(s.unit);
    // An empty list is written as 0, so that no field is blank. read() leaves such a 0 out of the
    // labelled sides.
    for (auto& field : fields)
        if (field.empty()) field = "0";
    return joined(fields, "_");
}

std::optional<Figure> FigureForm::read(const Answer& answer) {
    Texts fields = split(answer.equation, "_");
    Figure s;
    if (fields.size() != 20 || !readShapes(s, fields)) return {};
    // Any other button asks for the area.
    s.isPerimeter = answer.button == "txt_FindPerimeter";
    s.unit = fields[19];
    if (!isUnit(s.unit)) return {};
    for (auto& side : split(fields[7], ","))
        if (int number = readInt(side); number > 0) s.labelledSides.push_back(number);
    for (auto& value : split(fields[8], ",")) s.sideLengths.push_back(decimalNumber(value).value_or(0));
    size_t next = 9;
    // Takes up the 0 that write() puts for the second base of shape 2. Without it the height and
    // all that follows would move up by one.
    double none;
    for (double* number : {&s.valuePerBlock, &s.firstBase, &s.firstTop, &s.firstHeight, &s.secondBase, &none,
                           &s.secondHeight, &s.uprightDiagonal, &s.lyingDiagonal, &s.radius})
        *number = decimalNumber(fields[next++]).value_or(0);

    // The outline and the circle aren't in the text: they come from the fields read above, so the
    // checks have to wait for this call.
    GeometryMaker::layOut(s);
    bool isFigure = !s.outline.empty() || s.circleBlocks > 0;
    // Lengths may be one fewer than the points of the outline: five points need at least four.
    // This is checked before solve() works with them.
    if (!isFigure || s.sideLengths.size() + 1 < s.outline.size()) return {};
    GeometryMaker::solve(s);
    const bool hasFormula = !s.steps[0].after.empty();  // not for the perimeter of a trapezium
    return hasFormula ? std::optional(s) : std::nullopt;
}

// Typed answers have their unit; older versions kept the row "P = 20 cm", or "A1 = 5 × 5" of one of two shapes.
// Numbers stand there as in the solution: 37.6, though files and choices have 37.60.
ShownAnswer FigureForm::shown(const Answer& answer) {
    const auto figure = read(answer);
    if (!figure) return {};
    const auto [row, written] = forms::cutAt(answer.given, "=");
    // Without "=" the whole answer is in `row`, and the name is P or A. With it, `row` is the name
    // the child saw, such as A1.
    const std::string name = figure->isPerimeter ? "P" : "A", asked = written.empty() ? name : row;
    Answer clear = answer;
    clear.given = written.empty() ? row : written;
    std::string number = clear.given;
    // The unit goes only so that the number can be read; withUnit() puts it back. So 20 and 20 cm
    // come out alike, and text in which no number is found stays as it was given.
    if (number.ends_with(figure->unit)) number.resize(number.size() - figure->unit.size());
    if (const auto given = forms::numberIn(number)) clear.given = figure->withUnit(given->text());
    const std::string right = figure->withUnit(forms::numberIn(figure->answer)->text());
    ShownAnswer shown = forms::filled(clear, asked + "=_", right);
    // Beside a row for A1, the right answer has to say that it is A, the area of the whole figure.
    if (asked != name && !shown.right.empty()) shown.right = name + "=" + shown.right;
    return shown;
}
