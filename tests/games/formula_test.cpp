/*
 * Checks how the area or perimeter of a figure is written out in rows of boxes, and how StepEntry
 * takes such rows when they are typed. Figures filled in by hand go through GeometryMaker::solve
 * once their shape and measures are set, and formulaRows then makes the rows. The first tests
 * compare these rows with plain text, with column sums and with the labels in the drawing. The
 * later ones hand them to a StepEntry and watch which row it reaches, its verdict and the text it
 * holds.
 */
#include "games/geometry/formula.h"

#include <gtest/gtest.h>

#include "engines/every_figure.h"
#include "games/geometry/lessons.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "play/steps/lesson.h"
#include "play/workout/workout.h"

// Above a fraction's line /, below it \, raised ^.
static std::string drawn(const StepRow& row) {
    std::string text;
    // The place picks its mark by position: 0 is a blank, 1 is ^, 2 is / and 3 is \. Another place
    // would need its character here, in the same order.
    for (const StepBox& box : row.boxes)
        text += (text.empty() ? "" : " ") + std::string(1, " ^/\\"[box.place]) + box.text;
    // A plain box brings a blank of its own besides the separator, so pairs become one; rowsOf
    // trims the blank before the first box.
    return replaced(text, "  ", " ");
}

static std::vector<std::string> rowsOf(FigureShape shape, bool isPerimeter) {
    Figure figure;
    figure.firstShape = shape;
    figure.isPerimeter = isPerimeter;
    figure.unit = isPerimeter ? "m" : "m²";
    figure.firstBase = 8, figure.firstTop = 4, figure.firstHeight = 2.5;
    figure.uprightDiagonal = 6, figure.lyingDiagonal = 5;
    figure.radius = 7;
    GeometryMaker::solve(figure);
    std::vector<std::string> rows;
    for (const StepRow& row : formulaRows(figure)) rows.push_back(trimmed(drawn(row)));
    return rows;
}

TEST(Formula, IsWrittenAsInABook) {
    using enum FigureShape;
    using Rows = std::vector<std::string>;
    EXPECT_EQ(rowsOf(Rectangle, false), (Rows{"A = l × w", "A = 8 × 2.5", "A = 20 m²"}));
    // (8 + 4) / 2 × 2.5 goes one step a row: 12 / 2 × 2.5, then 30 / 2, then 15.
    EXPECT_EQ(rowsOf(Trapezoid, false), (Rows{"A = /( /a /+ /b /) \\2 × h", "A = /( /8 /+ /4 /) \\2 × 2.5",
                                              "A = /12 \\2 × 2.5", "A = /30 \\2", "A = 15 m²"}));
    EXPECT_EQ(rowsOf(Rhombus, false)[0], "A = /( /d1 /× /d2 /) \\2");
    EXPECT_EQ(rowsOf(Circle, false)[1], "A = /22 \\7 × 7 ^2");
    EXPECT_EQ(rowsOf(Circle, true)[0], "P = 2 π r");
}

TEST(Formula, WhatIsWorkedOutInColumnsStandsInTheNextRow) {
    int worked = 0;
    forEveryFigure(10, [&](const Figure& shape) {
        auto rows = formulaRows(shape);
        for (int row = 1; row < std::ssize(rows); ++row)
            for (int box = 0; box < std::ssize(rows[row].boxes); ++box) {
                const std::string work = workOf(rows, row, box), &text = rows[row].boxes[box].text;
                if (work.empty() || !rows[row].boxes[box].isNumber()) continue;
                const auto sums = columnWork(work);
                // An ASSERT leaves just the lambda, so later figures are still tried, and back()
                // below is not reached with an empty list.
                ASSERT_FALSE(sums.empty()) << work;
                EXPECT_NEAR(readFloat(planFor(sums.back(), {}).answer), readFloat(text), 0.001f)
                    << work << " for " << text << " in " << drawn(rows[row]);
                ++worked;
            }
    });
    // Boxes without work are passed over, so without this count the test would also pass if workOf
    // gave nothing at all.
    EXPECT_GT(worked, 500);
}

// "h = 17 − 12 = 5 ft": beside each letter stands the number that takes its place in the second row.
TEST(Formula, ItsLettersStandBesideTheirValuesInTheFigure) {
    int found = 0;
    forEveryFigure(5, [&](const Figure& shape) {
        if (shape.isPerimeter && shape.shapeCount() == 2) return;  // all sides are added
        const GeometryLook look{.room = {500, 400}};
        const auto labels = drawFigure(shape, look, FigureValues::Worked).labels;
        const auto rows = formulaRows(shape);
        for (int part = 1; part <= shape.shapeCount(); ++part) {
            // The first row of a part has the letters and the row after it the numbers, so a part
            // needs at least two rows here.
            const auto formula =
                std::find_if(rows.begin(), rows.end(), [&](const StepRow& row) { return row.part == part; });
            // The search is for a value and a blank, which keeps 5 from matching 50; the blank
            // added here lets the last number be found too.
            const std::string values = drawn(*(formula + 1)) + " ";
            for (const auto& [letter, places] : formulaLetters(shape, part))
                for (const std::string& place : places) {
                    const auto label =
                        std::find_if(labels.begin(), labels.end(), [&](auto& each) { return each.place == place; });
                    if (label == labels.end()) continue;
                    // Of "h = 17 − 12 = 5 ft" the last piece is "5 ft", cut to "5" below. A blank
                    // must follow the number, or find gives npos and resize throws.
                    std::string value = split(label->text, "= ").back();
                    value.resize(value.find(' '));
                    EXPECT_NE(values.find(value + " "), std::string::npos)
                        << letter << " is " << value << " in " << values;
                    ++found;
                    break;
                }
        }
    });
    EXPECT_GT(found, 500);
}

TEST(Formula, AnyTrueRowCounts) {
    auto isTaken = [](FigureShape shape, const std::string& digits) {  // below A = 1/2 × 16 × 12, A = 22/7 × 7²
        Figure figure;
        figure.firstShape = shape;
        figure.unit = "m²";
        figure.firstBase = 16, figure.firstHeight = 12, figure.radius = 7;
        GeometryMaker::solve(figure);
        // Rows 0 and 1 are filled in with their own text, so the digits begin in row 2 and reach
        // row 3 if they are taken.
        StepEntry entry(formulaRows(figure), StepBox::Sign, inAnyWay);
        while (entry.row() < 2) entry.write(entry.now().text);
        for (char digit : digits) entry.type({digit});
        return entry.row() == 3;
    };
    EXPECT_TRUE(isTaken(FigureShape::Triangle, "12192"));
    EXPECT_TRUE(isTaken(FigureShape::Triangle, "12216")) << "12/2 × 16";
    // Neither 12/2 × 12 = 72 nor 1/2 × 212 = 106 comes to the 96 of the row above.
    EXPECT_FALSE(isTaken(FigureShape::Triangle, "12212"));
    EXPECT_TRUE(isTaken(FigureShape::Circle, "22749"));
    EXPECT_FALSE(isTaken(FigureShape::Circle, "22772"));
}

TEST(Formula, OnlyEqualSidesMayHaveTheSameLetter) {
    // For 9, 9, 9 the letters aaa will do, but not for 9, 9, 12, where the third side differs.
    // Equal length is not enough either: abb and bbb are refused for 9, 9, 9, as there the
    // repeated letter is not a.
    struct {
        double third;
        const char* letters;
        bool isRight;
    } cases[] = {{9, "aaa", true}, {9, "abc", true},  {9, "cab", true},  {9, "aab", true},
                 {9, "aac", true}, {9, "abb", false}, {9, "bbb", false}, {12, "aaa", false}};
    for (const auto& [third, letters, isRight] : cases) {
        Figure figure;
        figure.firstShape = FigureShape::Triangle, figure.isPerimeter = true;
        figure.sideLengths = {9, 9, third};
        GeometryMaker::solve(figure);
        StepEntry entry(formulaRows(figure), StepBox::Sign, inAnyWay);
        for (char letter : std::string(letters)) entry.type({letter});
        EXPECT_EQ(entry.row() > 0, isRight) << letters << " with " << third;
    }
}

TEST(Formula, ThreeNumbersMayBeWorkedOutAtOnceAndTheNextRowFollows) {
    Figure figure;  // 1/2 × 22/7 × 100
    figure.firstShape = FigureShape::Circle, figure.circlePart = .5f, figure.radius = 10;
    figure.unit = "m²";
    GeometryMaker::solve(figure);
    StepEntry entry(formulaRows(figure), StepBox::Sign, inAnyWay);
    while (entry.row() < 3) entry.write(entry.now().text);
    // Read as 1/7 × 1100, since 22 / 2 × 100 = 1100. Even the last digit gives Unfinished, because
    // 1100/7 is still to come.
    for (char digit : std::string("171100")) EXPECT_EQ(entry.type({digit}), Verdict::Unfinished);
    EXPECT_EQ(trimmed(drawn(entry.rows()[3])), "A = /1 \\7 × 1100");
    EXPECT_EQ(trimmed(drawn(entry.rows()[4])), "A = /1100 \\7");
}

TEST(Formula, ACutResultMayBeRounded) {
    Figure figure;  // a square and half a circle: 550 ÷ 14 = 39.2857
    figure.firstShape = FigureShape::Square, figure.secondShape = FigureShape::Circle;
    figure.unit = "m²";
    figure.firstBase = figure.firstHeight = 10;
    figure.radius = 5, figure.circlePart = .5f;
    GeometryMaker::solve(figure);
    for (const std::string result : {"39.28", "39.29"}) {
        StepEntry entry(formulaRows(figure));
        Verdict verdict = Verdict::Unfinished;
        // Writes the text each box asks for, but the result under test in place of 39.28. A
        // refusal ends the loop too, with a verdict that is not Right.
        while (verdict == Verdict::Unfinished)
            verdict = entry.write(entry.now().text == "39.28" ? result : entry.now().text);
        EXPECT_EQ(verdict, Verdict::Right);
        // The square adds 100, so a typed 39.29 has to lead to 139.29 in the last row, in box 2
        // after A and =.
        EXPECT_EQ(entry.textOf(entry.row(), 2), "1" + result);
    }
}
