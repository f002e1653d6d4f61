/*
 * Builds the lessons about areas and perimeters and picks those that suit a figure. A table holds
 * which letters stand at which places of a shape; an empty text there means that no such lesson
 * exists. shapeLesson makes an example figure from a row, has it solved and derives labels, steps
 * and the written formula from it. The other functions choose and order lesson names, or give the
 * places of a figure's letters, from the same table where a perimeter is asked.
 */
#include "games/geometry/lessons.h"

#include <algorithm>

#include "engines/geometry/geometry_maker.h"
#include "games/geometry/formula.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/world/fields.h"

namespace {
using enum FigureShape;
using Places = std::vector<std::string>;
using Lessons = std::vector<LessonName>;

struct Page {
    LessonName name;
    FigureShape shape;
    const char *area, *perimeter;  // the letters of the formula and their places; empty: there is no such lesson
};
// Entries are "place letter", parted by commas: "3 b,D1 h" puts b at side 3 and h at D1. The order
// of rows matters. A search by shape takes the first match, so Rectangle has to stand before
// Rectangle_V and Circle before Circle_Half, and allLessons lists the lessons in this order.
constexpr Page pages[] = {
    {LessonName::Square, Square, "1 a,2 a", "1 a,2 a,3 a,4 a"},
    {LessonName::Rectangle, Rectangle, "2 l,1 w", "1 w,2 l,3 w,4 l"},
    {LessonName::Rectangle_V, Rectangle, "2 l,1 w", ""},
    {LessonName::Triangle, Triangle, "3 b,D1 h", "1 a,2 b,3 c"},
    {LessonName::RightTriangle, RightTriangle, "3 b,1 h", ""},
    {LessonName::Circle, Circle, "R r", "R r"},
    {LessonName::Circle_Half, Circle, "R r", ""},
    {LessonName::Pentagon, Pentagon, "", "1 a,2 a,3 a,4 a,5 a"},
    {LessonName::Hexagon, Hexagon, "", "1 a,2 a,3 a,4 a,5 a,6 a"},
    {LessonName::Trapezoid, Trapezoid, "2 a,4 b,D1 h", ""},
    {LessonName::Parallelogram, Parallelogram, "2 b,D1 h", "1 b,2 a,3 b,4 a"},
    {LessonName::Rhombus, Rhombus, "D1 d1,D2 d2", "1 a,2 a,3 a,4 a"},
};

const Page& pageOf(LessonName name) { return *std::ranges::find(pages, name, &Page::name); }
const Page& pageOf(FigureShape shape) { return *std::ranges::find(pages, shape, &Page::shape); }  // whole, and lying

// A rectangle on end, a circle in half: the generator makes neither by itself.
void change(Figure& shape, LessonName name) {
    if (name == LessonName::Rectangle_V)
        for (Vec& corner : shape.outline) corner = {-corner.y, corner.x};
    if (name != LessonName::Circle_Half) return;
    shape.circlePart = .5f;
    // The outline of the half circle is its diameter, from one end to the other through the
    // center.
    shape.outline = {{-shape.circleBlocks, 0}, {shape.circleBlocks, 0}};
}

void toFront(Lessons& names, const Lessons& first) {
    // Goes backwards, since each name is put before the former ones. From Square, Circle, Rhombus
    // with Rhombus, Circle in front come first Circle, Square, Rhombus and then Rhombus, Circle,
    // Square. Erasing first keeps a name from appearing twice, even if it is twice in front.
    for (size_t i = first.size(); i-- > 0;) {
        std::erase(names, first[i]);
        names.insert(names.begin(), first[i]);
    }
}

// The sides that each letter of a perimeter's formula stands for, "l": 2 and 4.
std::map<std::string, Places> sidesOfLetters(FigureShape shape) {
    std::map<std::string, Places> sides;
    // A right triangle has no perimeter text of its own and borrows the letters a, b and c of the
    // triangle.
    const Page& page = pageOf(shape == RightTriangle ? Triangle : shape);
    for (const std::string& each : split(page.perimeter, ",")) {
        auto parts = split(each, " ");
        sides[parts[1]].push_back(parts[0]);
    }
    return sides;
}
}  // namespace

ShapeLesson shapeLesson(LessonName name, bool isPerimeter) {
    const Page& page = pageOf(name);
    ShapeLesson lesson;
    // A standing rectangle shares the title of the lying one, as the title comes from the shape.
    // The half circle alone has its own.
    lesson.title = "txt_" + (name == LessonName::Circle_Half ? "HalfCircle" : nameOfValue(page.shape));
    Figure& shape = lesson.example;
    shape.firstShape = page.shape;
    shape.isPerimeter = isPerimeter;
    shape.unit = isPerimeter ? "cm" : "cm²";
    GeometryMaker::makeFigure(shape);
    // Has to come after the figure is made, which gives the corners and the radius to change, and
    // before it is solved, so that the steps fit the changed shape.
    change(shape, name);
    GeometryMaker::solve(shape);
    // Labels from the generator give way to the sides that have a letter in this formula. Places
    // without a side number, such as "R", add none.
    shape.labelledSides.clear();
    for (const std::string& each : split(isPerimeter ? page.perimeter : page.area, ",")) {
        auto parts = split(each, " ");
        lesson.letters[parts[0]] = parts[1];
        if (int side = readInt(parts[0])) shape.labelledSides.push_back(side);
    }
    lesson.rows = formulaRows(shape);
    // A lesson shows the whole way, so no box is left for the child to fill, whatever kind
    // formulaRows gave it.
    for (StepRow& row : lesson.rows)
        for (StepBox& box : row.boxes) box.kind = StepBox::Given;
    std::string formula = shape.steps[0].after;
    // The order counts: "1÷2" must become "½" before "÷" gets its spaces, or it would no longer be
    // found. A text like "1÷2*b*h" ends as "½ × b × h".
    for (auto [sign, written] : {std::pair{"1÷2", "½"}, {"*", " × "}, {"÷", " ÷ "}, {"+", " + "}, {"^2", "²"}})
        formula = replaced(formula, sign, written);
    lesson.formula = (isPerimeter ? "P = " : "A = ") + formula;
    return lesson;
}

Lessons allLessons(bool isPerimeter) {
    Lessons names;
    for (const Page& page : pages)
        if (*(isPerimeter ? page.perimeter : page.area)) names.push_back(page.name);
    return names;
}

// Gives one lesson per shape, in the order of the figure, so the result has at least one entry and
// may hold the same lesson twice. In a figure of two, a circle counts as a half circle, and a
// rectangle as standing if the first side is left or right.
Lessons ownLessons(const Figure& shape) {
    bool besideEachOther = shape.firstSide == ShapeAlignment::Left || shape.firstSide == ShapeAlignment::Right;
    if (shape.shapeCount() == 1) return {pageOf(shape.firstShape).name};
    Lessons names;
    for (FigureShape type : {shape.firstShape, shape.secondShape})
        names.push_back(type == Circle                         ? LessonName::Circle_Half
                        : type == Rectangle && besideEachOther ? LessonName::Rectangle_V
                                                               : pageOf(type).name);
    return names;
}

Lessons lessonsFor(const Figure& shape) {
    using enum LessonName;
    // In this function the bare names are lessons, while elsewhere in the file they are shapes.
    Lessons names = allLessons(shape.isPerimeter);
    if (!shape.isPerimeter && shape.shapeCount() == 1) {  // whole shapes, lying as they do there
        std::erase(names, Rectangle_V);
        std::erase(names, Circle_Half);
    } else if (!shape.isPerimeter) {
        names = {Square, Rectangle, Rectangle_V, Triangle, RightTriangle, Circle_Half};
    }
    Lessons own = ownLessons(shape);
    if (shape.isPerimeter) own.resize(1);
    // Drops own lessons that the list lacks, such as the right triangle's for a perimeter. toFront
    // would otherwise insert a lesson without any letters.
    std::erase_if(own, [&](LessonName name) { return std::ranges::find(names, name) == names.end(); });
    toFront(names, own);
    return names;
}

std::vector<std::pair<std::string, std::vector<std::string>>> formulaLetters(const Figure& shape, int part) {
    using enum FigureShape;
    auto type = part == 2 ? shape.secondShape : shape.firstShape;
    if (type == Circle) return {{"r", {"R"}}};
    if (shape.isPerimeter) {
        const auto sides = sidesOfLetters(type);
        return {sides.begin(), sides.end()};
    }
    if (type == Rhombus) return {{"d1", {"D1"}}, {"d2", {"D2"}}};
    auto groups = split(part == 2 ? shape.secondLetters : shape.firstLetters, "#");
    // Makes sure that all three groups can be read below, even if the text has fewer; the added
    // ones are empty and skipped.
    groups.resize(3);
    // One name per group, in the order of the groups. For a rectangle, "2,4##1,3" would give l at
    // 2 and 4 and w at 1 and 3. A square can get "a" twice, once per factor, which is why the
    // result is a list of pairs and not a map.
    std::vector<std::string> names = type == Square      ? std::vector<std::string>{"a", "", "a"}
                                     : type == Rectangle ? std::vector<std::string>{"l", "", "w"}
                                     : type == Trapezoid ? std::vector<std::string>{"a", "b", "h"}
                                                         : std::vector<std::string>{"b", "", "h"};
    std::vector<std::pair<std::string, std::vector<std::string>>> letters;
    for (size_t i = 0; i < 3; ++i) {
        if (names[i].empty() || groups[i].empty()) continue;
        auto places = split(groups[i], ",");
        // Puts an extra place in front of the others, so "5,7" becomes "5-,5,7". The group isn't
        // empty here, so there is a first place to take.
        if (part == 2 && type == RightTriangle) places.insert(places.begin(), places[0] + "-");  // its leg alone
        letters.push_back({names[i], places});
    }
    return letters;
}
