/*
 * Draws wrong choices for many answers and checks that they are plausible and don't give the
 * answer away. They must differ from the answer, resemble typical slips, lie evenly around it and
 * leave its place among them open. As the choices are drawn by chance, a test either demands a
 * rule of each draw, or repeats the draw many times and looks at what came up in total. Whole
 * numbers, decimals, angles and negative numbers have their own functions and their own rules.
 */
#include "questions/choices.h"

#include "every_round.h"
#include "platform/data/number.h"

namespace {
std::string choices(const NumberChoices& settings) {
    // The answers lie at the edges, where a neighbour is easily lost: close to 0, on either side
    // of a power of ten, and just below ten million.
    for (int answer :
         {0, 1, 4, 5, 9, 10, 12, 20, 50, 57, 95, 99, 100, 120, 700, 999, 1000, 4321, 99999, 1000000, 9999998})
        for (int total : {2, 3, 4, 6}) {
            auto wrong = wrongNumbers(static_cast<float>(answer), total, settings);
            if (auto fault = faultsInChoices(wrong, std::to_string(answer), total); !fault.empty())
                return std::to_string(answer) + ": " + fault;
            // Even beside the answers 0 and 1, the choices must be whole numbers above zero.
            for (const std::string& each : wrong)
                if (!wholeNumber(each) || readInt(each) <= 0) return std::to_string(answer) + " beside " + each;
        }
    return "";
}

// Collects what turns up in 200 draws. A single draw shows just a few of the possible choices, so
// tests that expect a whole set rely on this many repeats.
std::set<int> drawn(float answer, const NumberChoices& settings) {
    std::set<int> all;
    for (int i = 0; i < 200; ++i)
        for (const std::string& each : wrongNumbers(answer, 4, settings)) all.insert(readInt(each));
    return all;
}
}  // namespace

INSTANTIATE_TEST_SUITE_P(NumberChoices, EveryRound,
                         testing::Values(WayToTest{"usual", [] { return choices({}); }},
                                         WayToTest{"easy", [] { return choices({.level = NumberChoices::Easy}); }},
                                         WayToTest{"hard", [] { return choices({.level = NumberChoices::Hard}); }},
                                         WayToTest{"table", [] { return choices({.table = 7}); }}),
                         wayName);

// Each choice beside the sum that it stands below.
TEST(NumberChoices, AreTypicalSlips) {
    // The sets are exact: each slip listed must turn up in the draws, and no other number may.
    struct {
        Sum sum;
        std::set<int> slips;
        bool isRound = false;
    } cases[] = {
        {{9, '-', 7}, {1, 3, 4}},
        {{7, '+', 8}, {12, 13, 14, 16, 17, 18}},
        {{9, '+', 9}, {12, 14, 16, 20, 22, 24}},
        {{7, '*', 7}, {28, 35, 42, 56, 63, 70}},
        {{22, '/', 2}, {8, 9, 10, 12, 13, 14}},
        {{19, '+', 8}, {16, 17, 18, 26, 28, 36, 37, 38}},
        {{24, '*', 3}, {59, 62, 65, 69, 75, 79, 82, 85}},
        {{60, '+', 40}, {70, 80, 90, 110, 120, 130}, true},
        {{80, '/', 2}, {3, 4, 5, 30, 50}, true},
        {{50, '-', 50}, {10, 20, 30}, true},
    };
    for (auto& c : cases) {
        std::set<int> all = drawn(static_cast<float>(c.sum.answer().value()), slipsIn(c.sum, c.isRound));
        EXPECT_EQ(all, c.slips) << c.sum.first.text() << c.sum.sign << c.sum.second.text();
    }
    const Sum sums[] = {
        {959, '*', 94}, {461242, '+', 528752, 191454}, {475, '+', 989}, {Decimal(21) / 4, '*', Decimal(5) / 2}};
    for (const Sum& sum : sums)
        for (const std::string& each : wrongDecimals(sum.answer().text(), 6, slipsIn(sum)))
            EXPECT_NEAR(readFloat(each), sum.answer().value(), sum.answer().value() * 0.9) << each;
}

TEST(NumberChoices, OfHarderQuestionsDifferLessInTheirLastDigit) {
    for (auto [level, endings] :
         {std::pair{NumberChoices::Easy, 4u}, {NumberChoices::Usual, 2u}, {NumberChoices::Hard, 1u}}) {
        // Starts with the 7 of the answer itself. Four endings then mean that no two choices share
        // a last digit, and one ending means that they all end in 7 and the last digit tells
        // nothing.
        std::set<int> last{7};
        for (const std::string& each : wrongNumbers(57, 4, {.level = level})) last.insert(readInt(each) % 10);
        EXPECT_EQ(last.size(), endings);
    }
}

TEST(NumberChoices, LeaveOutWhatTheQuestionShows) {
    std::set<int> all = drawn(6, {.without = {5, 7}});
    EXPECT_FALSE(all.contains(5) || all.contains(7));
    // With 10 and 11 gone, the draw has to reach down to 9 to offer something smaller than 12.
    EXPECT_TRUE(drawn(12, {.without = {10, 11}}).contains(9)) << "or the answer would always be the smallest";
    // The wrong choices come from the given numbers, and the answer itself is taken out.
    EXPECT_EQ(drawn(12, {.among = {12, 15, 18, 21}}), (std::set{15, 18, 21}));
}

// Else the answer would be the only one with another beside it, or the one that stands apart.
TEST(NumberChoices, AllHaveNeighboursEquallyClose) {
    for (int answer : {3, 8, 57, 120, 4321})
        for (int again = 0; again < 50; ++again) {
            std::vector<int> all{answer};
            for (const std::string& each : wrongNumbers(static_cast<float>(answer), 4)) all.push_back(readInt(each));
            // Holds how far each number is from its nearest neighbour. 57, 58, 67 and 68 give just
            // {1}, but 57, 58, 59 and 68 give {1, 9}, and 68 would stand apart.
            std::set<int> distances;
            for (int one : all) {
                int nearest = 1000;
                for (int other : all)
                    if (other != one) nearest = std::min(nearest, std::abs(one - other));
                distances.insert(nearest);
            }
            EXPECT_EQ(distances.size(), 1u) << answer;
        }
}

// Only 33, 35 and 37 would stand two apart beside 44 and 45, and the answer is one of them.
TEST(NumberChoices, BetweenTwoNumbersAllStandTwoApart) {
    for (int again = 0; again < 50; ++again) {
        std::set<int> all{35};
        for (const std::string& each : wrongNumbers(35, 4, {.without = {34, 36}})) all.insert(readInt(each));
        // Asks for a partner exactly two away, as neighbours one apart can't include 35 once 34
        // and 36 are left out.
        for (int each : all)
            EXPECT_TRUE(all.contains(each - 2) || all.contains(each + 2)) << testing::PrintToString(all);
    }
}

TEST(AngleChoices, AreFarApart) {
    for (int total : {2, 4, 6})
        for (int answer = 5; answer <= 180; answer += 5) {
            auto wrong = wrongAngles(static_cast<float>(answer), total);
            EXPECT_EQ(faultsInChoices(wrong, std::to_string(answer), total), "") << answer;
            // The answer joins after the check above, which expects the wrong choices alone. From
            // here on its distance to them counts too.
            wrong.push_back(std::to_string(answer));
            for (const std::string& one : wrong)
                for (const std::string& other : wrong)
                    EXPECT_TRUE(one == other || std::abs(readInt(one) - readInt(other)) >= 25) << one << " " << other;
        }
}

TEST(NegativeChoices, HaveBothSigns) {
    for (int answer : {-63, -3, 4}) {
        auto wrong = wrongNegatives(static_cast<float>(answer), 4);
        // The answer with its sign turned must be offered, as a lost minus is the likeliest slip.
        EXPECT_TRUE(std::ranges::count(wrong, std::to_string(-answer))) << answer;
        // With the answer itself, two negative numbers are shown either way, so the sign doesn't
        // tell which choice is right.
        EXPECT_EQ(std::ranges::count_if(wrong, [](auto& each) { return each[0] == '-'; }), answer < 0 ? 1 : 2);
    }
    EXPECT_EQ(faultsInChoices(wrongNumbers(-3, 6), std::string("-3"), 6), "");
}

TEST(Choices, DontTellTheAnswerByItsSize) {
    const std::pair<const char*, std::function<std::vector<std::string>()>> cases[] = {{"57", [] { return wrongNumbers(57, 4); }},
                                                                                       {"350", [] { return wrongNumbers(350, 4); }},
                                                                                       {"4.8", [] { return wrongDecimals("4.8", 4); }},
                                                                                       {"12.57", [] { return wrongDecimals("12.57", 4); }},
                                                                                       {"-3", [] { return wrongNegatives(-3, 4); }},
                                                                                       {"-63", [] { return wrongNegatives(-63, 4); }},
                                                                                       {"63", [] { return wrongNegatives(63, 4); }},
                                                                                       {"35", [] {
             return wrongNumbers(35, 4, {.without = {34, 36}}); }}};
    for (const auto& [answer, wrong] : cases) {
        // answer is a plain C string, so it must become a std::string before == compares the text
        // and not the pointers.
        const size_t least = answer[0] == '-' || std::string(answer) == "63" ? 2 : 3;  // the others have both signs
        std::set<long> places;  // among the choices, from the smallest
        for (int i = 0; i < 200; ++i) {
            auto all = wrong();
            // The place is the number of wrong choices below the answer: 0 if it is the smallest.
            // A set with a single place would mean that a child could pick by rank.
            places.insert(std::ranges::count_if(all, [&](auto& each) { return readFloat(each) < readFloat(answer); }));
        }
        EXPECT_GE(places.size(), least) << answer;
    }
}
