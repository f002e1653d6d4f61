/*
 * Solves a shape with fixed measures and compares the written steps of its formula, from letters
 * through numbers to the result. Each step row is flattened into one line of text in which a mark
 * shows where a box stands, so a whole solution can be compared as a list of strings.
 */
#include "modes/geometry/formula.h"

#include <gtest/gtest.h>

#include "engines/geometry/geometry_helper.h"
#include "platform/data/characters.h"

// Above a fraction's line /, below it \, raised ^.
static std::string drawn(const StepRow& row) {
    std::string text;
    // The place picks one of four marks, so it must lie in 0 to 3. A plain box after another
    // yields two spaces, which are folded into one below.
    for (const StepBox& box : row.boxes)
        text += (text.empty() ? "" : " ") + std::string(1, " ^/\\"[box.place]) + box.text;
    return replaced(text, "  ", " ");
}

static std::vector<std::string> rowsOf(GeometryShapeType shape, const std::string& button) {
    ShapeDraw figure;
    figure.Shape_1 = shape;
    figure.useAsMode = button;
    figure.mUnit = button == "txt_FindArea" ? "m²" : "m";
    // One set of measures serves all shapes: the rectangle takes 8 and 2.5, the trapezoid (8 + 4)
    // / 2 × 2.5 = 15.
    figure.S1_lengthBase1 = 8, figure.S1_lengthBase2 = 4, figure.S1_widthHeight = 2.5;
    figure.Diagonal1 = 6, figure.Diagonal2 = 5;
    figure.Radius = 7;
    GeometryHelper::solve(figure);
    std::vector<std::string> rows;
    for (const StepRow& row : formulaRows(figure)) rows.push_back(trimmed(drawn(row)));
    return rows;
}

TEST(Formula, IsWrittenAsInABook) {
    using enum GeometryShapeType;
    using Rows = std::vector<std::string>;
    EXPECT_EQ(rowsOf(Rectangle, "txt_FindArea"), (Rows{"A = l × w", "A = 8 × 2.5", "A = 20 m²"}));
    EXPECT_EQ(rowsOf(Trapezoid, "txt_FindArea"), (Rows{"A = /( /a /+ /b /) \\2 × h", "A = /( /8 /+ /4 /) \\2 × 2.5",
                                                       "A = /12 \\2 × 2.5", "A = /30 \\2", "A = 15 m²"}));
    EXPECT_EQ(rowsOf(Rhombus, "txt_FindArea")[0], "A = /( /d1 /× /d2 /) \\2");
    EXPECT_EQ(rowsOf(Circle, "txt_FindArea")[1], "A = /22 \\7 × 7 ^2");
    EXPECT_EQ(rowsOf(Circle, "txt_FindPerimeter")[0], "P = 2 π r");
}
