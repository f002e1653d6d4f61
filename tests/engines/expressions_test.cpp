/*
 * Checks three ways of taking a calculation apart: steps of an expression, rows of a percentage
 * question and the tree of factors of a number. Steps are compared as text where the way is fixed.
 * Drawn percentage questions are checked by putting the answer into each of their lines, and trees
 * by multiplying their leaves.
 */
#include <gtest/gtest.h>

#include "engines/algebra/terms.h"
#include "engines/expressions/factor_tree.h"
#include "engines/expressions/percentages.h"
#include "engines/expressions/solution_steps.h"
#include "platform/data/characters.h"

namespace {
// Writes each step as row:part=result,line after it; so that a whole solution is one text. No
// steps give an empty text.
std::string told(const std::vector<WorkStep>& steps) {
    std::string text;
    for (const auto& step : steps)
        text += std::to_string(step.row) + ":" + step.part + "=" + step.result + "," + step.after + ";";
    return text;
}
}  // namespace

TEST(SolutionSteps, GoTheWayAChildIsTaught) {
    // Steps that are done side by side share a row number, as 2^2 and 3^2 do, but each has its own
    // line. Equal parts go together: 2^2+2^2 becomes 4+4 at once. In 2^3+12^3 the first step must
    // leave the 2^3 at the end of 12^3 alone. An expression with a part that isn't whole, or one
    // that can't be read, has no steps.
    const struct {
        const char *expression, *steps;
    } cases[] = {
        {"7", ""},
        {"8+6÷2*3-4", "1:6÷2=3,8+3*3-4;2:3*3=9,8+9-4;3:8+9=17,17-4;4:17-4=13,13;"},
        {"(2+3*4)-(5+1)", "1:3*4=12,(2+12)-(5+1);2:(2+12)=14,14-(5+1);2:(5+1)=6,14-6;3:14-6=8,8;"},
        {"(2^2+3^2)*2", "1:2^2=4,(4+3^2)*2;1:3^2=9,(4+9)*2;2:(4+9)=13,13*2;3:13*2=26,26;"},
        {"(√16+∛8)*2", "1:√16=4,(4+∛8)*2;2:∛8=2,(4+2)*2;3:(4+2)=6,6*2;4:6*2=12,12;"},
        {"{(1+2)*(5-3)}+[6÷{1+2}]",
         "1:{1+2}=3,{(1+2)*(5-3)}+[6÷3];2:[6÷3]=2,{(1+2)*(5-3)}+2;3:(1+2)=3,{3*(5-3)}+2;3:(5-3)=2,{3*2}+2;"
         "4:{3*2}=6,6+2;5:6+2=8,8;"},
        {"2^2+2^2", "1:2^2=4,4+4;2:4+4=8,8;"},
        {"2^3+12^3", "1:2^3=8,8+12^3;2:12^3=1728,8+1728;3:8+1728=1736,1736;"},
        {"2*3+8÷2*3", "1:2*3=6,6+8÷2*3;2:8÷2=4,6+4*3;3:4*3=12,6+12;4:6+12=18,18;"},
        {"3+3+3", "1:3+3=6,6+3;2:6+3=9,9;"},
        {"7÷2+1", ""},
        {"2+√", ""},
    };
    for (const auto& [expression, steps] : cases) EXPECT_EQ(told(stepsOf(expression)), steps) << expression;
}

TEST(Percentages, AreSolvedRowByRow) {
    using enum PercentageAsks;
    // 5÷100*100=n is worked as 5*100=500 and then 500÷100=5.
    EXPECT_EQ(told(percentageQuestion(FindPart, 5, 100).steps),
              "1:E=,5÷100*100=n;2:5*100=500,n=500÷100;3:500÷100=5,n=5;");
    EXPECT_EQ(told(percentageQuestion(FindPercent, 10, 50).steps),
              "1:E=,n÷100*50=5;2:50*n=50n,50n÷100=5;3:=50n,50n=5*100;4:5*100=500,50n=500;5:=500,n=500÷50;"
              "6:500÷50=10,n=10;");
    const PercentageQuestion whole = percentageQuestion(FindWhole, 30, 100);
    EXPECT_EQ(whole.equation, "30÷100*n=30");
    EXPECT_EQ(whole.steps.back().after, "n=100");
    // No percentage below 100 of 11 is whole. Of 40 the multiples of 5 are, from 5 to 95, which
    // makes 19. That is also why nothing can be drawn between 11 and 11.
    EXPECT_TRUE(wholePercentages(11).empty());
    EXPECT_EQ(wholePercentages(40).size(), 19u);
    EXPECT_FALSE(drawPercentageQuestion(FindPart, 11, 11));
    for (auto type : {FindPart, FindPercent, FindWhole})
        for (int i = 0; i < 300; ++i) {
            const auto question = drawPercentageQuestion(type, 10, 1000);
            ASSERT_TRUE(question);
            for (const auto& step : question->steps) {  // 50n is 50*n
                // valueOf knows the letter x, so n is renamed first. The tolerance is for
                // divisions such as 5÷100.
                const auto sides = split(replaced(step.after, "n", "x"), "=");
                const double answer = std::stod(question->answer);
                EXPECT_NEAR(valueOf(sides[0], answer).value(), valueOf(sides[1], answer).value(), 1e-6) << step.after;
            }
            EXPECT_EQ(question->steps.back().after, "n=" + question->answer);
        }
}

TEST(FactorTree, EndsInPrimesAndCountsItsNodes) {
    for (int number = 2; number <= 500; ++number) {
        const FactorNode root = factorTreeOf(number);
        // The product of the leaves must give the number back: 12 ends in 2, 2 and 3, in whatever
        // order they hang.
        int product = 1, id = 0, rows = 0;
        for (const FactorNode* node : nodesOf(root)) {
            // Ids run from 1 without a gap in the order in which nodesOf lists the nodes.
            EXPECT_EQ(node->id, ++id);
            rows = std::max(rows, node->row);
            if (node->isPrime()) {
                product *= node->number;
                // Tries every smaller factor, so isPrime isn't simply believed.
                for (int factor = 2; factor < node->number; ++factor) ASSERT_NE(node->number % factor, 0);
                // A prime is a leaf, so its children must not be read below.
                continue;
            }
            const FactorNode &left = node->children[0], &right = node->children[1];
            // The smaller factor hangs on the left, and both share one pair.
            EXPECT_TRUE(left.isLeft && !right.isLeft && left.number <= right.number && left.pair == right.pair);
            EXPECT_EQ(right.parentId, node->id);
        }
        EXPECT_EQ(product, number);
        EXPECT_EQ(root.depth, rows);
    }
}
