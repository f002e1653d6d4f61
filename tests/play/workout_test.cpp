/*
 * Checks which sums to write in columns are drawn from an expression, and the answers planned for
 * two divisions that leave a remainder. The sums of a chain are joined by spaces: 12 × 3 × 5 gives
 * 12*3 and then 36*5, which starts from the first result.
 */
#include "play/workout/workout.h"

#include <gtest/gtest.h>

TEST(Workout, MakesSumsInColumnsOfAStep) {
    const struct {
        const char *expression, *sums;  // empty: nothing to write in columns
    } cases[] = {
        {"12×15", "12*15"},
        {"12 × 3 × 5", "12*3 36*5"},
        {"(22-8)", "22-8"},
        {"3-8", "8-3"},  // the larger one goes on top
        {"-3+7", "7-3"},
        {"-3-7", "3+7"},
        {"84÷4", "84/4"},
        {"2^3", "2^3"},
        {"2.5×1.5", "2.5*1.5"},
        {"12 + 5 + 7", "12+5+7"},  // all in one
        {"12-5-3", "12-5 7-3"},
        {"6×5÷2", "6*5 30/2"},
        {"-7+3", "7-3"},
        {"(1.5)^2", "1.5*1.5"},
        {"3^2.5", ""},
        {"2+3×4", ""},
        {"2(16+8)", ""},
        {"+", ""},
        {"5×", ""},
        {"123456789012×2", ""},
        {"7÷0", ""},
        {"x+3", ""},
        {"15", ""},
        {"", ""},
    };
    for (const auto& [expression, sums] : cases) {
        std::string text;
        for (const ColumnSum& sum : columnWork(expression)) text += (text.empty() ? "" : " ") + sum.text();
        EXPECT_EQ(text, sums) << expression;
    }
    // The division goes on behind the point. 20 ÷ 7 = 2.857… is cut after two places, not rounded
    // to 2.86.
    EXPECT_EQ(planFor(columnWork("7÷4")[0], {}).answer, "1.75");
    EXPECT_EQ(planFor(columnWork("20÷7")[0], {}).answer, "2.85");
}
