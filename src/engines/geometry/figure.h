// The figure whose area or perimeter is asked.
#pragma once
#include <string>
#include <vector>

#include "engines/calculation_steps.h"
#include "platform/draw/geometry.h"

enum class FigureShape {  // stored as numbers
    None,
    Square,
    Rectangle,
    Triangle,
    RightTriangle,
    Circle,
    Trapezoid,
    Parallelogram,
    Rhombus,
    Pentagon,
    Hexagon
};
enum class ShapeAlignment { Center, Left, Right, Top, Bottom };  // stored as numbers

// One shape, or two that share a side. Points lie in blocks around the middle of that side, or of the single shape;
// y goes up. Side k of the outline runs from point k - 1 to point k: these numbers serve labels, records and tutorials.
//
// The drawing isn't true to scale: every triangle that has no right angle counts as one with three equal sides.
struct Figure {
    FigureShape firstShape = FigureShape::None, secondShape = FigureShape::None;
    ShapeAlignment firstSide = ShapeAlignment::Center, secondSide = ShapeAlignment::Center;
    ShapeAlignment firstAlongStanding = ShapeAlignment::Center;  // of a square along the side of a standing rectangle
    ShapeAlignment firstAlongLying = ShapeAlignment::Center;     // the same, of a lying one
    std::string unit = "cm";                                     // "cm²" for an area
    bool isPerimeter = false;                                    // what is asked; else its area

    // --- how it is drawn ---
    std::vector<Vec> outline;                      // the outline; open where a half circle closes it
    std::vector<Vec> firstOutline, secondOutline;  // each of two shapes by itself, closed
    std::vector<Vec> heightLine;                   // "D1": the height, or a rhombus's upright diagonal
    std::vector<Vec> borderLine;                   // "D2": where two shapes meet, or the other diagonal
    float circleBlocks = 0;                        // the radius of a circle around 0, 0; 0: there is none
    float circlePart = 1;                          // 0.5: a half circle,
    int arcTurn = 0;                               // which bulges up, or so many degrees clockwise from there

    // --- what the child reads and calculates with, in units ---
    std::vector<double> sideLengths;  // of each side, in order
    std::vector<int> labelledSides;   // the sides that show theirs
    std::string valuePlaces;          // what these are picked from: "1,2#3,4@5" is 1, 2 or 3, 4, and always 5
    // Where the letters of the formula stand in the figure, for each shape: "2#4#D1" is the first base or length, the
    // second base, the height or width.
    std::string firstLetters, secondLetters;
    double valuePerBlock = 1;
    double firstBase = 0, firstTop = 0, firstHeight = 0;
    double secondBase = 0, secondHeight = 0;
    double uprightDiagonal = 0, lyingDiagonal = 0;
    double radius = 0;            // the side of a pentagon or hexagon
    std::vector<WorkStep> steps;  // the way to the answer,
    std::string answer;           // "78.50"

    int shapeCount() const { return firstShape == FigureShape::None ? 0 : secondShape == FigureShape::None ? 1 : 2; }
    bool isT() const { return outline.size() == 9; }  // a square amid a rectangle's side: no other has 8
    std::string lengthUnit() const { return unit.substr(0, unit.find("²")); }  // "cm", also for an area
    std::string withUnit(const std::string& number) const { return number + " " + unit; }
};

// What has its value at a place, in blocks. "3": side 3; "3-": the leg of a joined triangle, a part of it; "D1", "D2"
// and "R": the dotted lines.
std::vector<Vec> lineAt(const Figure& shape, const std::string& place);
std::vector<Vec> arcOf(const Figure& shape, float radius);  // its circle, or half of it, in that size
