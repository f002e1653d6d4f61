/*
 * Checks figures, their worked solutions, questions about lines and angles, and the drawings made
 * of figures. The first tests fill a Figure by hand and pass it to GeometryMaker, which writes the
 * steps, the answer or the outline back into it. The question tests set chance() to a known seed
 * before drawing at random, so a failure comes back on the next run. The drawing tests run
 * drawFigure over many figures and measure labels, lines and pointers against each other in the
 * coordinates of the drawing, whose origin is the middle of the room.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <set>

#include "engines/every_figure.h"
#include "engines/geometry/drawing.h"
#include "platform/data/number.h"

using testing::ElementsAre;
using testing::ElementsAreArray;

namespace {
using enum FigureShape;

// Only the text after each step is kept, so a whole solution can be compared as one list, from the
// formula down to the value with its unit.
std::vector<std::string> rowsOf(const Figure& shape) {
    std::vector<std::string> rows;
    for (auto& step : shape.steps) rows.push_back(step.after);
    return rows;
}
// Sets just the fields of a first shape. The unit has to be given here because solve() is called
// directly on the figure, and the expected last rows end with it.
Figure single(FigureShape type, double length, double height) {
    Figure shape;
    shape.firstShape = type;
    shape.unit = "cm²";
    shape.firstBase = length;
    shape.firstHeight = height;
    return shape;
}
std::vector<std::string> answersOf(const std::vector<LineQuestion>& questions) {
    std::vector<std::string> answers;
    for (auto& question : questions) answers.push_back(question.answer());
    return answers;
}
}  // namespace

TEST(GeometrySolution, GoesFromTheFormulaToTheValue) {
    Figure triangle = single(Triangle, 7, 5);
    GeometryMaker::solve(triangle);
    EXPECT_EQ(triangle.answer, "17.50");
    // The product is taken before the half: 7*5 is 35, then 1÷2*35 becomes 35÷2 and 17.5. The
    // answer keeps two decimals, "17.50", while the last row drops the closing zero.
    EXPECT_THAT(rowsOf(triangle), ElementsAre("1÷2*b*h", "1÷2*7*5", "1÷2*35", "35÷2", "17.5cm²"));

    Figure right = single(RightTriangle, 7, 5);
    GeometryMaker::solve(right);
    EXPECT_THAT(rowsOf(right), ElementsAre("1÷2*b*h", "1÷2*7*5", "1÷2*35", "35÷2cm²", "17.5cm²"));

    Figure circle = single(Circle, 0, 0);
    // A circle is solved from its radius alone, so base and height stay 0. With radius 3 the
    // square is 9, 22*9 is 198, and 198÷7 is 28.2857, which would round to 28.29.
    circle.radius = 3;
    GeometryMaker::solve(circle);
    EXPECT_EQ(circle.answer, "28.28");  // cut, not rounded
    EXPECT_THAT(rowsOf(circle), ElementsAre("πr²", "22÷7*3^2", "22÷7*9", "198÷7", "28.28cm²"));

    Figure two = single(Square, 4, 0);
    two.secondShape = Rectangle;
    two.secondBase = 5;
    two.secondHeight = 3;
    GeometryMaker::solve(two);
    EXPECT_EQ(two.answer, "31");
    EXPECT_THAT(rowsOf(two), ElementsAre("a^2", "4^2", "16cm²", "l*w", "5*3", "15cm²", "A1+A2", "16+15", "31cm²"));
    // Steps of the first shape carry 1, those of the second 2, and the closing sum of both areas
    // carries -1. Here 16 and 15 are finished separately before A1+A2 joins them.
    std::vector<int> sequence;
    for (auto& step : two.steps) sequence.push_back(step.shapeSequence);
    EXPECT_THAT(sequence, ElementsAre(1, 1, 1, 2, 2, 2, -1, -1, -1));
}

TEST(GeometryFigure, KeepsTheOrderOfItsSides) {
    using enum ShapeAlignment;
    // The side tells where the first shape lies as seen from the second. The alignment goes into
    // one of two fields: shapes standing side by side use firstAlongStanding, shapes on top of
    // each other use firstAlongLying.
    struct Case {
        FigureShape first, second;
        ShapeAlignment side, along;
        std::vector<Vec> outline;
    };
    // Points are compared in exact order because labels name a side by its number in the outline,
    // so another starting corner would move every length to a wrong side. The outline is closed by
    // repeating its first point, except for the square with a circle, where it stays open at the
    // side on which the arc sits. The y axis points up: the triangle on top has its tip at 5.
    for (auto& [first, second, side, along, outline] : std::vector<Case>{
             {Square, None, Center, Center, {{-2.5, 2.5}, {-2.5, -2.5}, {2.5, -2.5}, {2.5, 2.5}, {-2.5, 2.5}}},
             {Rectangle, RightTriangle, Right, Center, {{0, 3}, {3, 3}, {3, -3}, {-3, -3}, {0, 3}}},
             {Triangle, RightTriangle, Top, Center, {{-2.5, 0}, {0, 5}, {2.5, 0}, {2.5, -5}, {-2.5, 0}}},
             {Square, Circle, Left, Center, {{0, 2.5}, {-5, 2.5}, {-5, -2.5}, {0, -2.5}}},
             {Square,
              Rectangle,
              Left,
              Center,
              {{0, -2}, {-4, -2}, {-4, 2}, {0, 2}, {0, 4}, {4, 4}, {4, -4}, {0, -4}, {0, -2}}},
             {Square, Rectangle, Right, Bottom, {{4, -4}, {4, 0}, {0, 0}, {0, 4}, {-4, 4}, {-4, -4}, {4, -4}}},
             {Square, Rectangle, Bottom, Right, {{0, 0}, {0, -4}, {4, -4}, {4, 4}, {-4, 4}, {-4, 0}, {0, 0}}},
             {Square, Rectangle, Top, Left, {{-4, 4}, {0, 4}, {0, 0}, {4, 0}, {4, -4}, {-4, -4}, {-4, 4}}},
         }) {
        Figure shape;
        shape.firstShape = first;
        shape.secondShape = second;
        shape.firstSide = side;
        (side == Left || side == Right ? shape.firstAlongStanding : shape.firstAlongLying) = along;
        GeometryMaker::layOut(shape);
        EXPECT_THAT(shape.outline, ElementsAreArray(outline));
    }
}

// The counts pin the full set of layouts, so a new shape or alignment has to be counted here too.
// The order of the single shapes matters as well, as the easy questions further down are expected
// in the same one.
TEST(GeometryFigure, OffersEveryLayout) {
    EXPECT_EQ(GeometryMaker::possibleFigures(false, 1).size(), 8);
    EXPECT_EQ(GeometryMaker::possibleFigures(false, 2).size(), 48);
    EXPECT_EQ(GeometryMaker::possibleFigures(true, 2).size(), 32);
    std::vector<FigureShape> types;
    for (auto& shape : GeometryMaker::possibleFigures(true, 1)) types.push_back(shape.firstShape);
    EXPECT_THAT(types, ElementsAre(Square, Rectangle, Triangle, Circle, Parallelogram, Rhombus, Pentagon, Hexagon));
}

TEST(GeometryQuestions, ShapesAreNeverTheSameAndNeverHeavy) {
    for (std::uint64_t seed = 0; seed < 100; ++seed)
        for (bool isPerimeter : {false, true})
            for (int shapes : {1, 2}) {
                // Reseeding inside the innermost loop gives each combination its own start, so one
                // that fails can be repeated without running those before it.
                chance() = Random(seed);
                std::vector<Figure> figures;
                GeometryMaker::addFigures(figures, 10, isPerimeter, shapes, false);
                ASSERT_EQ(figures.size(), 10);
                std::set<std::string> stored;
                for (const Figure& shape : figures) {
                    // Among ten figures the same answer may come up three times at most, otherwise
                    // a child could guess it from earlier ones.
                    EXPECT_LE(std::ranges::count(figures, shape.answer, &Figure::answer), 3);
                    EXPECT_EQ(shape.shapeCount(), shapes);
                    // The key joins the kind of the first shape with all side lengths, so two
                    // squares may both appear as long as their sides differ. insert() reports
                    // false for a key that is already there.
                    std::string values = std::to_string(static_cast<int>(shape.firstShape));
                    for (double value : shape.sideLengths) values += "," + general(static_cast<float>(value));
                    EXPECT_TRUE(stored.insert(values).second) << values;
                    // An answer is either whole or has exactly two decimals. In "17.50" the point
                    // is at index 2 and the size is 5, which is 2 + 3.
                    size_t point = shape.answer.find('.');
                    EXPECT_TRUE(point == std::string::npos || point + 3 == shape.answer.size()) << shape.answer;
                }
            }
}

TEST(GeometryQuestions, FirstShapesAreEasy) {
    std::vector<Figure> figures;
    // Nine figures are asked for though there are eight kinds, which shows that the easy ones
    // start over with the square after the hexagon.
    GeometryMaker::addFigures(figures, 9, true, 1, true);
    std::vector<FigureShape> types;
    for (const Figure& shape : figures) types.push_back(shape.firstShape);
    EXPECT_THAT(types,
                ElementsAre(Square, Rectangle, Triangle, Circle, Parallelogram, Rhombus, Pentagon, Hexagon, Square));
    figures.clear();
    GeometryMaker::addFigures(figures, 10, false, 1, true);
    // This compares enumerators by their place in FigureShape, so moving one across Circle changes
    // which shapes count as easy.
    for (const Figure& shape : figures) EXPECT_LE(shape.firstShape, Circle);
}

TEST(GeometryQuestions, AnglesAreWhatTheirAnswerSays) {
    for (std::uint64_t seed = 0; seed < 100; ++seed)
        for (int level = 1; level <= 5; ++level) {
            chance() = Random(seed);
            std::vector<LineQuestion> questions;
            // lineTask() is dereferenced at once, so it has to give a task for angles at each
            // level from 1 to 5.
            GeometryMaker::addLines(questions, 10, *lineTask(true, level), false);
            ASSERT_EQ(questions.size(), 10);
            for (auto& question : questions) {
                // Arms can be turned to negative angles, so the size is the absolute difference:
                // arms at -30 and -120 enclose 90. Comparing floats with == relies on the right
                // and straight angles being exact.
                float angle = std::abs(question.secondArm - question.firstArm);
                std::string name = angle < 90     ? "txt_Acute"
                                   : angle == 90  ? "txt_Rightangle"
                                   : angle == 180 ? "txt_Straight"
                                                  : "txt_Obtuse";
                // Level 1 asks for the kind of angle, the levels above it for the number of
                // degrees. Whatever is neither below 90 nor exactly 90 or 180 counts as obtuse,
                // which holds because the next check stops at 180.
                EXPECT_EQ(question.answer(), level == 1 ? name : general(angle));
                EXPECT_TRUE(angle >= 20 && angle <= 180) << angle;
                if (level == 4) EXPECT_TRUE(question.firstArm <= 0 && question.secondArm < 0);
            }
        }
}

TEST(GeometryQuestions, FirstLinesAndAnglesAreEasy) {
    std::vector<LineQuestion> questions;
    GeometryMaker::addLines(questions, 5, LineTask::MeasureAngle, true);
    // Easy angles come in a fixed order. The easy lines below are checked in any order, but each
    // of the four kinds has to come up once.
    EXPECT_THAT(answersOf(questions), ElementsAre("45", "90", "120", "145", "180"));

    questions.clear();
    GeometryMaker::addLines(questions, 4, LineTask::NameLine, true);
    EXPECT_THAT(answersOf(questions),
                testing::UnorderedElementsAre("txt_Line", "txt_Ray", "txt_LineSegment", "txt_Point"));
    for (auto& question : questions) EXPECT_EQ(question.firstArm, 0);

    // The list is not cleared, since addLines() appends: 4 easy questions and 40 new ones make 44.
    GeometryMaker::addLines(questions, 40, LineTask::NameLine, false);
    EXPECT_EQ(questions.size(), 44);
    // Starting at 5 compares only new questions with each other. The first new one, at index 4,
    // may repeat the kind of the last easy one.
    for (size_t i = 5; i < questions.size(); ++i) EXPECT_NE(questions[i].answer(), questions[i - 1].answer());
}

// In the drawing of a figure no label may lie on a line or reach out of the room.
TEST(GeometryDrawing, LabelsHaveTheirPlace) {
    for (Vec room : {Vec{560, 340}, Vec{440, 480}, Vec{290, 145}})
        forEveryFigure(3, [&](const Figure& shape) {
            auto drawing = drawFigure(shape, {.room = room});
            // Turns drawing coordinates, with the origin in the middle and y upwards, into pixels
            // counted from the top left with y downwards. In a room of 560 by 340 the origin lands
            // on 280, 170 and the corner -280, 170 on 0, 0.
            Affine toPixels{1, 0, 0, -1, room.x / 2, room.y / 2};
            std::vector<Rect> boxes;
            for (auto& label : drawing.labels) {
                const Rect box = label.box();
                EXPECT_TRUE(box.min.x >= -room.x / 2 && box.max.x <= room.x / 2 && box.min.y >= -room.y / 2 &&
                            box.max.y <= room.y / 2)
                    << label.text;
                // Comparing with the boxes collected so far covers each pair once and keeps a
                // label from being compared with itself.
                for (auto& other : boxes) EXPECT_TRUE(intersected(box, other).isEmpty()) << label.text;
                boxes.push_back(box);
            }
            for (auto& part : drawing.parts) {
                // The mask spans just its own rectangle within the room, so its left and top have
                // to be subtracted from a pixel's position before cover is indexed.
                Mask mask = part.shape.drawn(toPixels);
                EXPECT_TRUE(mask.left >= 0 && mask.top >= 0 && mask.left + mask.width <= room.x &&
                            mask.top + mask.height <= room.y);
                for (auto& box : boxes) {
                    Rect pixels = toPixels.boundsOf(box);
                    int covered = 0;
                    // Adding 1 at the low end and stopping before the cut high end leaves out
                    // pixels that the box covers only partly: from 10.3 to 20.7 the loop visits 11
                    // to 19. Clamping to the mask keeps the index in range. Cover up to 40 is let
                    // through as the soft edge of a line.
                    for (int y = std::max(0, static_cast<int>(pixels.min.y) + 1 - mask.top);
                         y < std::min(mask.height, static_cast<int>(pixels.max.y) - mask.top); ++y)
                        for (int x = std::max(0, static_cast<int>(pixels.min.x) + 1 - mask.left);
                             x < std::min(mask.width, static_cast<int>(pixels.max.x) - mask.left); ++x)
                            covered += mask.cover[y * mask.width + x] > 40;
                    EXPECT_EQ(covered, 0);
                }
            }
        });
}

// Whoever finds "4 m" right above a line takes it for its length, though it may belong to the next one.
TEST(GeometryDrawing, EachNumberIsNearestToItsOwnLine) {
    // Finds the line a label speaks of, in the units of the figure. A plain number counts sides
    // from 1, so "2" runs from outline[1] to outline[2]. "R" has no stored line: it is built from
    // the centre outwards, as long as the circle's radius in blocks.
    auto lineAt = [](const Figure& shape, const std::string& place) -> std::pair<Vec, Vec> {
        if (place == "D1") return {shape.heightLine[0], shape.heightLine[1]};
        if (place == "D2") return {shape.borderLine[0], shape.borderLine[1]};
        if (place == "3-") return {shape.secondOutline[0], shape.secondOutline[1]};
        if (place == "R") return {{}, Vec::towards(90.f - static_cast<float>(shape.arcTurn)) * shape.circleBlocks};
        return {shape.outline[readInt(place) - 1], shape.outline[readInt(place)]};
    };
    // The way over a point between two ends is as long as the direct one only if the point lies on
    // the segment. The .01 absorbs rounding.
    auto isOn = [](Vec p, Vec from, Vec to) {
        return (p - from).length() + (to - p).length() < (to - from).length() + .01f;
    };
    auto distance = [](const Rect& box, Vec from, Vec to) {
        const Vec corner = (to - from) * .15f;  // there the next side begins
        for (Vec grown;; grown += {1, 2})       // a line above or below a number seems nearer than one beside it
            if (partWithin({box.min - grown, box.max + grown}, from + corner, to - corner)) return grown.x;
    };
    for (FigureValues values : {FigureValues::Asked, FigureValues::Worked})
        for (Vec room : {Vec{472, 402}, Vec{472, 280}})
            forEveryFigure(3, [&](const Figure& shape) {
                const GeometryDrawing drawing = drawFigure(shape, {.room = room, .textSize = 34}, values);
                for (auto& label : drawing.labels) {
                    const Rect box = label.box();
                    auto [from, to] = lineAt(shape, label.place);
                    // Label boxes are in drawing coordinates while the line is in blocks, so both
                    // ends are scaled and shifted before anything is measured.
                    from = drawing.origin + from * drawing.block;
                    to = drawing.origin + to * drawing.block;
                    // If the tips of two successive pointers are as far apart, and in the same
                    // direction, as the ends of the side, they mark that side moved out of the
                    // figure. The number then belongs to the moved line, so distances are taken
                    // from there.
                    for (size_t i = 1; i < drawing.pointers.size(); ++i) {  // as wide as its line, beside the figure
                        const Vec start = drawing.pointers[i - 1].to, end = drawing.pointers[i].to;
                        if ((end - start - (to - from)).length() < .01f) from = start, to = end;
                    }
                    float own = distance(box, from, to), other = 1e9f;
                    const Vec middle = (from + to) / 2;
                    // The point of the box closest to the middle of its line stands for where the
                    // number points, unless a leading line is found below, whose far end replaces
                    // it.
                    Vec meant = box.nearest(middle);
                    for (auto& line : drawing.lines)
                        for (size_t i = 1; i < line.size(); ++i) {
                            const Vec start = line[i - 1], end = line[i];
                            // A drawn line that holds the whole of the label's own line would
                            // otherwise compete with itself.
                            if (isOn(from, start, end) && isOn(to, start, end)) continue;
                            if ((box.nearest(start) - start).length() < 4 && isOn(end, from, to))
                                own = 0, meant = end;  // a line leads from one to the other
                            else
                                other = std::min(other, distance(box, start, end));
                        }
                    // Distances are whole steps, so any other line must be at least two steps
                    // farther away than the label's own.
                    EXPECT_GT(other, own + 1) << label.text << " at " << label.place;
                    EXPECT_GE(label.textSize, 20) << label.text;
                    const Vec way = to - from, off = box.centre() - middle;
                    // Lines that run through a whole figure need their number near the middle:
                    // both diagonals of a rhombus, and the border line of a figure with a circle,
                    // which is a diameter.
                    const bool isHalved = shape.firstShape == FigureShape::Rhombus
                                              ? label.place[0] == 'D'
                                              : label.place == "D2" && shape.circleBlocks > 0;
                    if (isHalved)  // at one half it would be a radius
                        EXPECT_LT(std::abs(off.x * way.x + off.y * way.y), .1f * way.length() * way.length());
                    if (label.place == "3-")  // not at the part of the side that belongs to the other shape
                        EXPECT_LT((meant - middle).length(), (to - from).length() / 2) << label.text;
                }
            });
}

// In the small pictures of lists most numbers stand beside their figure, on tall phones some do.
TEST(GeometryDrawing, LinesThatLeadToNumbersCrossNothing) {
    for (const GeometryLook& look :
         {GeometryLook{.room = {206, 110}, .textSize = 20}, {.room = {300, 402}, .textSize = 36, .lineWidth = 7}}) {
        int count = 0;
        forEveryFigure(3, [&](const Figure& shape) {
            const GeometryDrawing drawing = drawFigure(shape, look);
            for (const Segment& pointer : drawing.pointers) {
                ++count;
                // The loop also meets the pointer itself, so cross() has to be false for two equal
                // segments.
                for (const Segment& other : drawing.pointers) EXPECT_FALSE(cross(pointer, other));
                for (auto& label : drawing.labels)
                    EXPECT_FALSE(partWithin(label.box(), pointer.from, pointer.to)) << label.text;
                // Steps back 5 % of the pointer's length from its tip, in figure units. If the tip
                // is on a side and this earlier point is already inside the outline, the pointer
                // came through the figure.
                const Vec end = (pointer.to - drawing.origin) / drawing.block,
                          before = end + (pointer.from - pointer.to) / drawing.block * .05f;
                for (size_t i = 1; i < shape.outline.size(); ++i)
                    EXPECT_FALSE(isOn(end, shape.outline[i - 1], shape.outline[i]) && isInside(before, shape.outline))
                        << "through the figure to its side " << i;
            }
        });
        // Without this the checks above would pass untried if no pointers were drawn.
        EXPECT_GT(count, 20);
    }
}

// A window can be turned or shrunk until nothing is left of a figure's room.
TEST(GeometryDrawing, NoRoomDrawsNothing) {
    // Negative, empty and tiny rooms must give an empty drawing, as sizes below zero can't be
    // scaled to.
    for (Vec room : {Vec{-20, 300}, Vec{300, -20}, Vec{}, Vec{3, 3}})
        forEveryFigure(1, [&](const Figure& shape) { EXPECT_TRUE(drawFigure(shape, {.room = room}).parts.empty()); });
}
