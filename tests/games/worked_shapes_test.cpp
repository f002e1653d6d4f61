// The working that explains a puzzle with shapes. Letters stand for the shapes.
#include <gtest/gtest.h>

#include "games/shapes/worked.h"

TEST(WorkedShapes, ASumWithAndWithoutFactors) {
    const struct {
        const char* text;
        int first;
        const char* sign;
        int second, answer;
        const char* solution;
    } cases[] = {
        {"X+Y_4+7", 4, "+", 7, 11, "x=4\ny=7\nx+y=4+7\n=11"},
        {"MX-Y_3#4-7", 12, "-", 7, 5, "x=4\ny=7\n3x-y\n=3×x-y\n=12-7\n=5"},
        {"MX÷MY_6#4÷2#3", 24, "÷", 6, 4, "x=4\ny=3\n6x÷2y\n=(6×x)÷(2×y)\n=24÷6\n=4"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(workedSum({c.sign, c.first, c.second, 0, c.answer, c.text}), c.solution);
    }
}

TEST(WorkedShapes, ThreeEquationsLeadToXThenYThenZ) {
    const struct {
        const char* equations;
        int x, y, z;
        const char *toY, *toZ;
    } cases[] = {
        {"x+x+x=12,y+x+x+y=20,y+z=15", 4, 6, 9, "y+x+x+y=20\n8+y+y=20\ny+y=20-8\ny+y=12\ny=6",
         "y+z=15\n6+z=15\nz=15-6\nz=9"},
        {"x+x+x=12,x+y+x=14,x-z=1", 4, 6, 3, "x+y+x=14\n8+y=14\ny=14-8\ny=6", "x-z=1\n4-z=1\nz=4-1\nz=3"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(workedEquations({"+", c.x, c.y, c.z, c.x, c.equations}),
                  (std::vector<std::string>{"x+x+x=12\nx=4", c.toY, c.toZ}));
    }
}
