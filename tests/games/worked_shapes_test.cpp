// The working that explains a puzzle with shapes. Letters stand for the shapes.
#include <gtest/gtest.h>

#include "games/shapes/worked.h"

// A factor of 1 is left out and needs no line of its own. With factor 3 and x=4, "3x-y" first
// becomes "3×x-y", then 12-7, then 5.
TEST(WorkedShapes, ASumWithAndWithoutFactors) {
    const struct {
        ShapeSum sum;
        const char* solution;
    } cases[] = {
        {{{1, 4}, {1, 7}, '+'}, "x=4\ny=7\nx+y=4+7\n=11"},
        {{{3, 4}, {1, 7}, '-'}, "x=4\ny=7\n3x-y\n=3×x-y\n=12-7\n=5"},
        {{{6, 4}, {2, 3}, '/'}, "x=4\ny=3\n6x÷2y\n=(6×x)÷(2×y)\n=24÷6\n=4"},
    };
    for (const auto& c : cases) EXPECT_EQ(workedSum(c.sum), c.solution);
}

// Three x make 12, so x=4. In "yxxy" the two x give 8, which leaves 12 for two y, so y=6. The last
// equation then gives z: 15-6=9.
TEST(WorkedShapes, ThreeEquationsLeadToXThenYThenZ) {
    const struct {
        ShapeSystem system;
        const char *toY, *toZ;
    } cases[] = {
        {{4, 6, 9, 3, "yxxy", false, true},
         "y+x+x+y=20\n8+y+y=20\ny+y=20-8\ny+y=12\ny=6",
         "y+z=15\n6+z=15\nz=15-6\nz=9"},
        {{4, 6, 3, 3, "xyx", true, false}, "x+y+x=14\n8+y=14\ny=14-8\ny=6", "x-z=1\n4-z=1\nz=4-1\nz=3"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(workedSystem(c.system), (std::vector<std::string>{"x+x+x=12\nx=4", c.toY, c.toZ}));
}
