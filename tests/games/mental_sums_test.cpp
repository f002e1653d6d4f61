/*
 * Draws whole sets of mental sums and doubles and checks their mix: how often each size comes, how
 * few sums are trivial, and that no double follows itself. The sets are random, so each
 * combination is drawn many times and tested by rules, not by fixed questions.
 */
#include "games/column/mental_sums.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "questions/digits.h"

TEST(EasyMath, HasEverySizeEquallyOften) {
    struct Case {
        std::vector<std::string> sizes;
        size_t count;
    };
    for (const auto& [sizes, count] :
         {Case{{"2"}, 10}, {{"2", "3"}, 10}, {{"3", "4", "5"}, 12}, {{"3", "4", "5", "6"}, 12}})
        for (char sign : {'+', '-', '*', '/'})
            for (int round = 0; round < 50; ++round) {
                auto questions = easyMathQuestions(sign, sizes);
                ASSERT_EQ(questions.size(), count) << sign << sizes.size();
                size_t small = 0;
                for (const std::string& size : sizes) {
                    auto hasSize = [&](const Sum& q) { return digitCount(q.first.whole()) == std::stoi(size); };
                    // Only the first number decides the size. For sizes 3, 4 and 5, twelve
                    // questions make four of each.
                    EXPECT_EQ(std::count_if(questions.begin(), questions.end(), hasSize), count / sizes.size()) << sign;
                }
                for (const auto& q : questions) small += q.second < 10;
                if (sign == '+' || sign == '-') EXPECT_LE(small, 1u);          // 300 + 7 is asked once at most
                EXPECT_LE(std::ranges::count(questions, 1, &Sum::answer), 1);  // and 60 ÷ 60
            }
}

TEST(Doubles, BeginGentlyAndNeverRepeatAtOnce) {
    for (int round = 0; round < 200; ++round)
        for (const char* choice : {"1", "2", "12"})
            for (bool isFirst : {true, false}) {
                auto questions = doubleQuestions(choice, isFirst);
                ASSERT_EQ(questions.size(), 10u) << choice;
                for (size_t i = 1; i < questions.size(); ++i)
                    EXPECT_NE(questions[i].first, questions[i - 1].first) << choice << isFirst;
                // Only the first char is read, so "12" shares the limit of 5 with "1", and "2" has
                // 30.
                if (isFirst) EXPECT_LE(questions[0].first, *choice == '2' ? 30 : 5);
                auto isLarge = [](const Sum& q) { return q.first >= 10; };
                auto large = std::count_if(questions.begin(), questions.end(), isLarge);
                // Here the whole text counts: "12" mixes five doubles of 10 or more with five
                // smaller ones.
                EXPECT_EQ(large, std::string(choice) == "1" ? 0 : std::string(choice) == "2" ? 10 : 5);
            }
}
