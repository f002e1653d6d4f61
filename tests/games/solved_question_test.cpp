#include "games/counting/solved_question.h"

#include <gtest/gtest.h>

using enum CountingSubMode;

TEST(SolvedQuestion, SaysWhyItIsRight) {
    struct Case {
        CountingSubMode mode;
        SumQuestion question;
        std::string shown, reason;
    };
    const Case cases[] = {
        {NumberBlockMode, equation(0, "+", 0, 47), "", "40 + 7 = 47"},
        {AdditionMode, equation(3, "+", 4, 7), "", "3 + 4 = 7"},
        {WordProblemSubtractionMode, equation(9, "+", 4, 5), "", "9 − 4 = 5"},
        {CompareAdditionMode, equation(7, "+", 9, -1), "3+4|5+4", "7 <right><</right> 9"},
        {DecimalCompareMode, equation(0, "+", 0, -1), "2.5,3.1", "2 <right><</right> 3"},
        {DecimalCompareMode, equation(0, "+", 0, 1), "3.45,3.4", "5 <right>></right> 0"},
        {DecimalCompareMode, equation(0, "+", 0, -1), "3,3.25", "0 <right><</right> 2"},
        {DecimalCompareMode, equation(0, "+", 0, 0), "0.5,0.50", ""},
        {FillBlanksMode, equation(0, "+", 0, 8), "7,8,9", ""},
    };
    for (const Case& each : cases) {
        SumQuestion question = each.question;
        question.shown = each.shown;
        EXPECT_EQ(reasonFor(each.mode, question), each.reason);
    }
}

TEST(SolvedQuestion, SaysHowANumberLeadsToTheNext) {
    using Steps = std::vector<std::string>;
    EXPECT_EQ(stepsBetween({"20", "15", "17"}, false), (Steps{"−5", "+2"}));
    EXPECT_EQ(stepsBetween({"3", "6", "12"}, true), (Steps{"×2", "×2"}));
    EXPECT_EQ(stepsBetween({"8", "4"}, true), (Steps{"÷2"}));
}
