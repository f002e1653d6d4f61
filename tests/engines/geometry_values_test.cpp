// Labels, steps and answer of a figure must tell the same story. Here each is worked out a second way.
#include <cmath>
#include <map>

#include "engines/every_figure.h"
#include "engines/geometry/drawing.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"

namespace {
// "(6+12)÷2*6", "2(10+5)", "22÷7*(2.5)^2"
class Sum {
public:
    // The parser looks at one char at a time, and "÷" takes more than one, so it becomes "/"
    // first. Taking the text by value keeps it alive while the parser points into it.
    static double of(std::string text) {
        text = replaced(text, "÷", "/");
        return Sum{text.c_str()}.terms();
    }

private:
    explicit Sum(const char* text) : at(text) {}
    // The lowest level knows only plus and returns at the first character it can't use, a closing
    // bracket or a unit: "16cm²" is worth 16.
    double terms() {
        double sum = factors();
        while (*at == '+') ++at, sum += factors();
        return sum;
    }
    // Works strictly from left to right, so 1÷2*35 is 17.5 and not 1÷70. A bracket right after a
    // value multiplies, as in 2(10+5), which is 30. It isn't skipped here because power() consumes
    // it.
    double factors() {
        double product = power();
        for (;;)
            if (*at == '*')
                ++at, product *= power();
            else if (*at == '/')
                ++at, product /= power();
            else if (*at == '(')
                product *= power();
            else
                return product;
    }
    // Reads a number or a bracket, then an optional square. The 2 characters skipped are the sign
    // and its exponent, which is taken to be 2: (2.5)^2 gives 6.25.
    double power() {
        double value;
        if (*at == '(') {
            ++at;
            value = terms();
            ++at;
        } else {
            char* end;
            value = std::strtod(at, &end);
            at = end;
        }
        if (*at != '^') return value;
        at += 2;
        return value * value;
    }
    const char* at;
};

// Adds the cross products of neighbouring corners and halves the sum. A square with side 2 at the
// origin gives 0+4+4+0, so 4. The direction of the outline doesn't matter, and a repeated last
// point adds nothing.
double areaOf(const std::vector<Vec>& points) {
    double area = 0;
    for (size_t i = 0; i < points.size(); ++i) {
        Vec p = points[i], q = points[(i + 1) % points.size()];
        area += p.x * q.y - q.x * p.y;
    }
    return std::abs(area) / 2;
}

// The ends are in blocks as drawn, the value is the length written beside them, so their ratio
// gives the scale.
struct Labelled {
    Vec from, to;
    double value;
};

// What a child reads in the drawing.
std::vector<Labelled> labelsOf(const Figure& shape) {
    bool hasRectangle = shape.secondShape == FigureShape::Rectangle;
    std::vector<Labelled> all;
    for (auto& label :
         drawFigure(shape, {.room = {600, 500}}, hasRectangle ? FigureValues::All : FigureValues::Worked).labels) {
        EXPECT_TRUE(label.text.ends_with(" m")) << label.text;
        // The number is the word before the unit, whatever stands in front of it.
        auto words = split(label.text, " ");
        double value = decimalNumber(words[words.size() - 2]).value();
        // A radius is compared directly. Only a full circle also passes it on, as
        // perimeterByLabels() reads it from there.
        if (label.place == "R") {
            EXPECT_EQ(value, shape.radius);
            if (shape.circlePart == 1) all.push_back({{}, {0, shape.circleBlocks}, value});
            continue;
        }
        auto line = label.place == "D1"   ? shape.heightLine
                    : label.place == "D2" ? shape.borderLine
                    : label.place == "3-"
                        ? shape.secondOutline
                        : std::vector<Vec>(shape.outline.begin() + readInt(label.place) - 1, shape.outline.end());
        all.push_back({line[0], line[1], value});
    }
    return all;
}

// The shape as it is drawn, stretched until the lines in it are as long as their labels say.
double stretchedArea(const std::vector<Vec>& corners, const std::vector<Labelled>& labels) {
    Rect box{corners[0], corners[0]};
    for (Vec p : corners)
        box = {{std::min(box.min.x, p.x), std::min(box.min.y, p.y)},
               {std::max(box.max.x, p.x), std::max(box.max.y, p.y)}};
    // Lines on the very edge must count as inside in spite of rounding.
    box = box.grownBy(.01f);
    double wide = 0, high = 0;
    for (auto& [from, to, value] : labels) {
        if (!box.contains(from) || !box.contains(to)) continue;
        // Slanted lines mix both axes and are passed over, so a shape needs one level and one
        // upright length.
        if (from.y == to.y) wide = value / std::abs(to.x - from.x);
        if (from.x == to.x) high = value / std::abs(to.y - from.y);
    }
    EXPECT_GT(wide * high, 0) << "a length is missing";
    return areaOf(corners) * wide * high;
}

double areaByLabels(const Figure& shape) {
    auto labels = labelsOf(shape);
    double area = 0;
    if (shape.circleBlocks > 0) area += shape.radius * shape.radius * 22 / 7 * shape.circlePart;
    if (shape.shapeCount() == 1) return shape.circleBlocks > 0 ? area : stretchedArea(shape.outline, labels);
    area += stretchedArea(shape.firstOutline, labels);
    auto isShared = [&](const Labelled& label) { return std::vector{label.from, label.to} == shape.borderLine; };
    // Where a circle meets another shape, the shared line is its diameter and has to be labelled
    // with twice the radius.
    if (shape.circleBlocks > 0) EXPECT_EQ(shape.radius * 2, std::ranges::find_if(labels, isShared)->value);
    if (!shape.secondOutline.empty()) area += stretchedArea(shape.secondOutline, labels);
    return area;
}

double perimeterByLabels(const Figure& shape) {
    double sum = 0;
    auto labels = labelsOf(shape);
    // Twice 22÷7 is 44÷7, so the one label of a circle, its radius, is enough.
    if (shape.circleBlocks > 0) return labels[0].value * 44 / 7;
    // The outline repeats its first point, so a square has five points and four labelled sides.
    EXPECT_EQ(labels.size(), shape.outline.size() - 1);
    for (auto& label : labels) sum += label.value;
    return sum;
}

// Every equation of a solution is worth the same, until its last step names the result.
void expectStepsToHold(const Figure& shape, const std::string& answer) {
    // Later results overwrite earlier ones, which leaves the final value of each part of the
    // solution under its shapeSequence.
    std::map<int, double> results;
    for (auto& step : shape.steps)
        if (!step.result.empty()) results[step.shapeSequence] = decimalNumber(step.result).value();
    int row = 0;
    for (auto& step : shape.steps) {
        EXPECT_EQ(step.row, ++row);
        // Formula rows hold letters that Sum can't read, but their row number has been checked by
        // then.
        if (step.part == "F") continue;
        double result = results[step.shapeSequence];
        // Values cut to two decimals can be almost .01 too low, hence .011.
        EXPECT_NEAR(Sum::of(step.after), result, .011) << step.after;
        if (step.result.empty() || step.part.starts_with("1*")) continue;
        EXPECT_NEAR(Sum::of(step.part), decimalNumber(step.result).value(), .011) << step.part;
    }
    EXPECT_EQ(decimalNumber(shape.steps.back().result), decimalNumber(answer));
}
}  // namespace

TEST(GeometryValues, LabelsStepsAndAnswerAgree) {
    forEveryFigure(60, [](const Figure& shape) {
        double answer = decimalNumber(shape.answer).value();
        // Heights are rounded to one place, diagonals to whole numbers.
        double slack = .02 + .05 * shape.firstBase;
        // A height rounded to one place is off by .05 at most, which with a base of 10 moves base
        // times height by .5.
        EXPECT_NEAR(answer, shape.isPerimeter ? perimeterByLabels(shape) : areaByLabels(shape), slack);
        expectStepsToHold(shape, shape.answer);
    });
}

TEST(GeometryValues, SidesCanMeet) {
    forEveryFigure(30, [](const Figure& shape) {
        for (double value : shape.sideLengths)
            EXPECT_TRUE(value > 0 && (value == std::round(value) || &value == &shape.sideLengths.back())) << value;
        // Comparing exactly works because the sides are whole triples such as 6, 8 and 10.
        if (shape.firstShape == FigureShape::RightTriangle)
            EXPECT_EQ(std::hypot(shape.firstBase, shape.firstHeight), shape.sideLengths[1]);
        // Half diagonals and a side form a right triangle: diagonals 6 and 8 go with side 5, and
        // the root of 36+64 is 2*5.
        if (shape.firstShape == FigureShape::Rhombus)
            EXPECT_EQ(std::hypot(shape.uprightDiagonal, shape.lyingDiagonal), 2 * shape.sideLengths[0]);
        if (shape.secondShape == FigureShape::RightTriangle)
            EXPECT_EQ(std::hypot(shape.secondBase, shape.secondHeight), shape.sideLengths.back());
        if (shape.firstShape == FigureShape::Rectangle && shape.secondShape != FigureShape::None) {
            EXPECT_EQ(shape.firstBase, shape.sideLengths[1]);
            EXPECT_EQ(shape.firstHeight, shape.sideLengths[0]);
        }
        // All sides are equal, so the height is the base times the root of .75. For 7 that is
        // 6.06, shown as 6.1.
        if (shape.firstShape == FigureShape::Triangle)
            EXPECT_NEAR(shape.firstHeight, shape.firstBase * std::sqrt(.75), .051);
    });
}
