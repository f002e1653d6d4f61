/*
 * Makes rounds of find x and balanced equations and checks how large their numbers are and how
 * levels are mixed. The rounds are random, so the tests look at limits and counts and not at
 * single questions.
 */
#include "games/equations/equation_rounds.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <set>

TEST(EquationRounds, TheFirstOneOfAModeBeginsGently) {
    const struct {
        FindXKind kind;
        const char* level;
        int gentle, most;
    } cases[] = {
        {FindXKind::Addition, "0", 5, 9}, {FindXKind::Subtraction, "0", 5, 9}, {FindXKind::Multiplication, "1", 9, 20}};
    for (const auto& [kind, level, gentle, most] : cases) {
        auto first = findXRound(kind, level, true);
        ASSERT_EQ(first.size(), 10u) << level;
        // For level "0" the results of the first two questions may reach 5, the other eight 9.
        for (size_t i = 0; i < first.size(); ++i) EXPECT_LE(first[i].result, i < 2 ? gentle : most) << level;
        int largest = 0;
        // Without the flag the first question of twenty rounds has to go over the gentle limit at
        // least once. Else the limit would hold for every round and the flag would mean nothing.
        for (int round = 0; round < 20; ++round) largest = std::max(largest, findXRound(kind, level, false)[0].result);
        EXPECT_GT(largest, gentle) << level;
    }
}

TEST(EquationRounds, MixedLevelsHaveQuestionsOfAll) {
    std::set<char> signs;
    for (const auto& question : findXRound(FindXKind::Easy, "0", false)) signs.insert(question.sign);
    EXPECT_GE(signs.size(), 3u);
    int small = 0;
    // Two levels share the ten questions evenly: five of them miss a number below 10.
    for (const auto& question : balancedRound("Addition", "31")) small += question.missing() < 10;
    EXPECT_EQ(small, 5);
    EXPECT_EQ(balancedRound("BODMAS", "3").size(), 10u);
    auto isShort = [](const FindX& question) { return question.other < 10; };
    EXPECT_EQ(std::ranges::count_if(findXRound(FindXKind::Multiplication, "12", false), isShort), 5);
}
