/*
 * Draws questions at four levels and replays their steps. Each step has to start from the text the
 * last one left, and the whole equation keeps the value of the answer until only the answer
 * remains.
 */
#include "engines/expressions/mixed_operations.h"

#include <gtest/gtest.h>

#include "engines/expressions/evaluator.h"

TEST(MixedOperations, EveryStepIsWorthTheAnswer) {
    const char* everything =
        "Addition,Subtraction,Multiplication,Division,Exponent,SquareRoot,CubeRoot,Bracket_Small,Bracket_Curly,"
        "Bracket_Square";
    for (int level = 0; level <= 3; ++level) {
        const MixedDifficulty difficulty = mixedDifficulty(level, 1, 9, everything);
        bool hasBracket = false;
        for (int i = 0; i < 300; ++i) {
            const auto question = drawMixedQuestion(difficulty);
            ASSERT_TRUE(question) << level;
            std::string before = question->equation;
            hasBracket |= before.find('(') != before.npos;
            for (const auto& step : question->steps) {
                EXPECT_EQ(step.before, before);
                EXPECT_NE(before.find(step.part), before.npos);
                before = step.after;
                EXPECT_EQ(std::to_string(wholeValue(before).value_or(-1)), question->answer) << question->equation;
            }
            EXPECT_EQ(before, question->answer);
        }
        EXPECT_TRUE(hasBracket) << level;
    }
    // With no operators named there is nothing to draw.
    EXPECT_FALSE(drawMixedQuestion(mixedDifficulty(0)));
    // Only squares and cubes within 3 to 30 are kept, so 4 and 36 fall out.
    EXPECT_EQ(mixedDifficulty(0, 3, 30, everything).squares, (std::vector{9, 16, 25}));
    EXPECT_EQ(mixedDifficulty(0, 3, 30, everything).cubes, std::vector{27});
}
