// Areas and perimeters, worked out as a child writes them down: the formula, the values put in, one step after another.
#include "engines/geometry/geometry_maker.h"
#include "platform/data/decimal.h"

namespace {
using enum FigureShape;

// These let a text be strung together from numbers and signs: a + "*" + h is "3*4" for 3 and 4.
std::string operator+(const std::string& text, Decimal number) { return text + number.text(); }
std::string operator+(Decimal number, const std::string& text) { return number.text() + text; }

struct Step {
    std::string after, before, part;
    std::string result;
};

// Collects the steps of one figure. Each calculation starts from the line that the step before
// left, so a formula or an equation has to be there first. The end of a calculation puts the unit
// behind the result and gives the number back for further use.
class Solution {
public:
    explicit Solution(std::string unit) : unit(std::move(unit)) {}

    void add(const Step& step) {
        WorkStep next;
        next.row = static_cast<int>(steps.size()) + 1;
        next.after = step.after;
        next.before = step.before;
        next.part = step.part;
        next.result = step.result;
        next.shapeSequence = sequence;
        steps.push_back(next);
    }
    void formula(const std::string& text) { add({text, text, "F", ""}); }
    void equation(const std::string& text) { add({text, text, "E", ""}); }
    // Works out a part of what the last step left.
    void expand(const std::string& part, Decimal result, const std::string& after) {
        // Only the part is worked out, and the caller writes the whole new line: "1÷2*4*5" with
        // the part "4*5" becomes "1÷2*20".
        add({after, steps.back().after, part, result.text()});
    }
    Decimal finish(const std::string& part, Decimal result) {
        expand(part, result, result + unit);
        return result;
    }
    Decimal divide(Decimal first, int second) {
        // Cut before it is written and returned, so that the answer and a later sum use the same
        // number that the child sees.
        return finish(first + "÷" + std::to_string(second), (first / second).cut(2));
    }

    std::vector<WorkStep> steps;
    std::string unit;
    int sequence = 1;  // which shape is worked out; -1: both together
};

// Takes 22÷7 for π and divides last, which keeps the numbers before it exact. A radius of 7 gives
// 49, then 1078, and 1078÷7 is 154; for half a circle 1078÷14 is 77.
Decimal circleArea(Solution& s, Decimal radius, bool half) {
    Decimal square = radius * radius, product = square * 22;
    std::string start = half ? "1÷2*22÷7*" : "22÷7*";
    // A radius with a point gets brackets, so that the square belongs to all of it:
    // "22÷7*(3.5)^2".
    s.equation(start + (radius.isWhole() ? radius.text() : "(" + radius.text() + ")") + "^2");
    s.expand(radius + "*" + radius, square, start + square);
    // The half goes into the divisor, 2 times 7, so "1÷2*22÷7*49" becomes "22÷14*49".
    if (half) s.expand("1*22", 22, "22÷14*" + square.text());
    std::string divisor = half ? "÷14" : "÷7";
    s.expand("22*" + square.text(), product, product + divisor);
    return s.divide(product, half ? 14 : 7);
}

std::string areaFormula(FigureShape shape, float circlePart) {
    switch (shape) {
        case Square: return "a^2";
        case Rectangle: return "l*w";
        case Triangle:
        case RightTriangle: return "1÷2*b*h";
        // Compared exactly, which works because layOutJoined sets the very same 0.5f.
        case Circle: return circlePart == 0.5f ? "1÷2*πr²" : "πr²";
        case Trapezoid: return "(a+b)÷2*h";
        case Parallelogram: return "b*h";
        case Rhombus: return "(d1*d2)÷2";
        default: return "";
    }
}

// Where there is one length only, the first character must be a digit: solvePerimeter multiplies
// by it.
std::string perimeterFormula(FigureShape shape) {
    switch (shape) {
        case Square:
        case Rhombus: return "4a";
        case Rectangle: return "2(l+w)";
        case Triangle:
        case RightTriangle: return "a+b+c";
        case Circle: return "2πr";
        case Parallelogram: return "2(a+b)";
        case Pentagon: return "5a";
        case Hexagon: return "6a";
        default: return "";
    }
}

struct Measures {  // length or first base, second base, width or height; or two diagonals; or a radius
    Decimal a, b, h;
    float circlePart = 1;
};

Decimal solveArea(Solution& s, FigureShape type, const Measures& m) {
    s.formula(areaFormula(type, m.circlePart));
    auto& [a, b, h, circlePart] = m;
    switch (type) {
        case Square: s.equation(a + "^2"); return s.finish(a + "^2", a * a);
        case Rectangle:
        case Parallelogram: s.equation(a + "*" + h); return s.finish(a + "*" + h, a * h);
        case Triangle:
        case RightTriangle: {
            Decimal product = a * h;
            // For 3 and 5 the product is 15 and its half isn't whole, so a right triangle has the
            // unit already in the line "15÷2".
            bool showsUnit = type == RightTriangle && !(product / 2).isWhole();
            s.equation("1÷2*" + a.text() + "*" + h);
            s.expand(a + "*" + h, product, "1÷2*" + product.text());
            s.expand("1*" + product.text(), product, product + "÷2" + (showsUnit ? s.unit : ""));
            return s.divide(product, 2);
        }
        case Circle: return circleArea(s, a, circlePart == 0.5f);
        case Trapezoid: {
            // The height is multiplied in before the division: 6, 4 and 3 go from "(6+4)÷2*3" to
            // "10÷2*3", then "30÷2" and 15.
            Decimal sum = a + b, product = sum * h;
            s.equation("(" + a.text() + "+" + b + ")÷2*" + h);
            s.expand(a + "+" + b, sum, sum + "÷2*" + h);
            s.expand(sum + "*" + h, product, product + "÷2");
            return s.divide(product, 2);
        }
        case Rhombus: {
            Decimal product = a * b;
            s.equation("(" + a.text() + "*" + b + ")÷2");
            s.expand(a + "*" + b, product, product + "÷2");
            return s.divide(product, 2);
        }
        // A shape without an area formula leaves just an empty formula step.
        default: return 0;
    }
}

Decimal solveAreas(Solution& s, const Figure& shape) {
    // Brings the values of a figure into the order that solveArea expects. A circle and a rhombus
    // take theirs from the figure itself and ignore what is handed in.
    auto measures = [&](FigureShape type, double base, double second, double height) -> Measures {
        if (type == Circle) return {Decimal::from(shape.radius), 0, 0, shape.circlePart};
        if (type == Rhombus) return {Decimal::from(shape.uprightDiagonal), Decimal::from(shape.lyingDiagonal), 0};
        return {Decimal::from(base), Decimal::from(second), Decimal::from(height)};
    };
    Decimal first =
        solveArea(s, shape.firstShape, measures(shape.firstShape, shape.firstBase, shape.firstTop, shape.firstHeight));
    if (shape.shapeCount() == 1) return first;
    // Set before the steps are added, because each step notes the number at that moment.
    s.sequence = 2;
    Decimal second =
        solveArea(s, shape.secondShape, measures(shape.secondShape, shape.secondBase, 0, shape.secondHeight));
    s.sequence = -1;
    s.add({"A1+A2", "A1+A2", "F", ""});
    std::string sum = first + "+" + second;
    // finish starts from the last line, so the sum has to stand there in numbers; otherwise it
    // would start from "A1+A2".
    s.add({sum, sum, "S", ""});
    return s.finish(sum, first + second);
}

Decimal solveSum(Solution& s, const std::vector<double>& values) {
    std::string text;
    Decimal sum;
    for (double value : values) {
        text += (text.empty() ? "" : "+") + Decimal::from(value).text();
        sum = sum + Decimal::from(value);
    }
    s.equation(text);
    return s.finish(text, sum);
}

// Two shapes have no formula; the lengths in sideLengths are simply added up. A single one begins
// with its formula and puts the values in.
Decimal solvePerimeter(Solution& s, const Figure& shape) {
    if (shape.shapeCount() == 2) {
        s.sequence = 2;
        return solveSum(s, shape.sideLengths);
    }
    std::string formula = perimeterFormula(shape.firstShape);
    s.formula(formula);
    auto times = [&](double value) {  // "5a"
        std::string text = formula.substr(0, 1) + "*" + Decimal::from(value);
        s.equation(text);
        // The digit in front of the formula is the factor: "5a" with a side of 3 gives "5*3" and
        // 15.
        return s.finish(text, Decimal::from(value) * (formula[0] - '0'));
    };
    switch (shape.firstShape) {
        case Square:
        case Rhombus: return times(shape.sideLengths[0]);
        case Pentagon:
        // For these two the length of a side is in radius, not in sideLengths.
        case Hexagon: return times(shape.radius);
        case Rectangle:
        case Parallelogram: {
            // The second side is read from firstHeight, for the parallelogram too. With 5 and 3
            // the lines are "2(5+3)", "2*8" and 16.
            Decimal length = Decimal::from(shape.firstBase), width = Decimal::from(shape.firstHeight);
            std::string sum = "(" + length.text() + "+" + width + ")";
            s.equation("2" + sum);
            s.expand(sum, length + width, "2*" + (length + width).text());
            return s.finish("2*" + (length + width).text(), (length + width) * 2);
        }
        case Circle: {
            // Twice 22 is 44, so a radius of 7 gives 308, and 308÷7 is 44.
            Decimal radius = Decimal::from(shape.radius), product = radius * 44;
            s.equation("2*22÷7*" + radius.text());
            s.expand("2*22*" + radius.text(), product, product + "÷7");
            return s.divide(product, 7);
        }
        default: return solveSum(s, shape.sideLengths);
    }
}
}  // namespace

// Needs the values from makeFigure and replaces earlier steps. The sign for an area is taken off
// and put on again, so it stands there once whether the unit had it or not.
void GeometryMaker::solve(Figure& shape) {
    Solution s(shape.isPerimeter ? shape.lengthUnit() : shape.lengthUnit() + "²");
    Decimal answer = shape.isPerimeter ? solvePerimeter(s, shape) : solveAreas(s, shape);
    shape.steps = s.steps;
    // addFigures compares this text to find repeated answers, so a change in how it is written
    // changes what counts as new.
    shape.answer = answer.isWhole() ? answer.text() : answer.text(2);
}
