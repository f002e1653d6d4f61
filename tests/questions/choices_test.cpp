#include "questions/choices.h"

#include "every_round.h"
#include "platform/data/number.h"

namespace {
std::string choices(const NumberChoices& settings) {
    for (int answer :
         {0, 1, 4, 5, 9, 10, 12, 20, 50, 57, 95, 99, 100, 120, 700, 999, 1000, 4321, 99999, 1000000, 9999998})
        for (int total : {2, 3, 4, 6}) {
            auto wrong = wrongNumbers(static_cast<float>(answer), total, settings);
            if (auto fault = faultsInChoices(wrong, std::to_string(answer), total); !fault.empty())
                return std::to_string(answer) + ": " + fault;
            for (const std::string& each : wrong)
                if (!wholeNumber(each) || readInt(each) <= 0) return std::to_string(answer) + " beside " + each;
        }
    return "";
}

std::set<int> drawn(float answer, const NumberChoices& settings) {
    std::set<int> all;
    for (int i = 0; i < 200; ++i)
        for (const std::string& each : wrongNumbers(answer, 4, settings)) all.insert(readInt(each));
    return all;
}
}  // namespace

INSTANTIATE_TEST_SUITE_P(NumberChoices, EveryRound,
                         testing::Values(WayToTest{"usual", [] { return choices({}); }},
                                         WayToTest{"tens", [] { return choices({.rangeEndto = 99}); }},
                                         WayToTest{"easy", [] { return choices({.level = NumberChoices::Easy}); }},
                                         WayToTest{"hard", [] { return choices({.level = NumberChoices::Hard}); }},
                                         WayToTest{"near", [] { return choices({.level = NumberChoices::Near}); }},
                                         WayToTest{"easymath", [] { return choices({.isEasymath = true}); }}),
                         wayName);

TEST(NumberChoices, KeepTheDistanceOfTheirLevel) {
    std::set<int> easy = drawn(12, {.level = NumberChoices::Easy});
    EXPECT_GE(*easy.begin(), 24);
    std::set<int> hard = drawn(57, {.level = NumberChoices::Hard, .rangeEndto = 99});
    EXPECT_EQ(*hard.begin(), 47);
    EXPECT_LE(*hard.rbegin(), 77);
    EXPECT_EQ(drawn(65, {.level = NumberChoices::Near, .shown = {63, 64}}), (std::set{55, 62, 66, 67, 68, 75}));
    EXPECT_TRUE(drawn(10, {.rangeEndto = 20}).contains(20));
    for (int round : drawn(120, {.isEasymath = true})) EXPECT_EQ(round % 10, 0) << round;
}

TEST(NumberChoices, LeaveOutWhatTheQuestionShows) {
    std::set<int> all = drawn(6, {.shown = {5, 7}});
    EXPECT_FALSE(all.contains(5) || all.contains(7));
    EXPECT_EQ(drawn(12, {.among = {12, 15, 18, 21}}), (std::set{15, 18, 21}));
}

// Only the answer would have one beside it, or be the one odd number.
TEST(NumberChoices, EachHasANeighbour) {
    for (int step : {1, 10})
        for (int answer : {3, 8, 57, 120, 4321})
            for (int again = 0; again < 50; ++again) {
                std::vector<int> all{answer};
                for (const std::string& each : wrongNumbers(static_cast<float>(answer), 4, {.rangeEndto = step * 9}))
                    all.push_back(readInt(each));
                for (int one : all)
                    EXPECT_TRUE(std::ranges::any_of(all, [&](int other) { return std::abs(one - other) == step; }))
                        << one << " beside " << answer;
            }
}

TEST(AngleChoices, AreFarApart) {
    for (int total : {2, 4, 6})
        for (int answer = 5; answer <= 180; answer += 5) {
            auto wrong = wrongAngles(static_cast<float>(answer), total);
            EXPECT_EQ(faultsInChoices(wrong, std::to_string(answer), total), "") << answer;
            wrong.push_back(std::to_string(answer));
            for (const std::string& one : wrong)
                for (const std::string& other : wrong)
                    EXPECT_TRUE(one == other || std::abs(readInt(one) - readInt(other)) >= 25) << one << " " << other;
        }
}

TEST(NegativeChoices, BeginTenAway) {
    EXPECT_EQ(wrongNegatives(-3, 4)[0], "7");
    EXPECT_EQ(wrongNegatives(4, 4)[0], "-6");
    EXPECT_EQ(faultsInChoices(wrongNumbers(-3, 6), std::string("-3"), 6), "");
}

TEST(Choices, DontTellTheAnswerByItsSize) {
    const std::pair<const char*, std::function<std::vector<std::string>()>> cases[] = {
        {"57", [] { return wrongNumbers(57, 4, {.rangeEndto = 99}); }},
        {"350", [] { return wrongNumbers(350, 4, {.rangeEndto = 99}); }},
        {"4.8", [] { return wrongDecimals("4.8", 4); }},
        {"12.57", [] { return wrongDecimals("12.57", 4); }},
        {"-3", [] { return wrongNegatives(-3, 4); }},
        {"-63", [] { return wrongNegatives(-63, 4); }},
        {"63", [] { return wrongNegatives(63, 4); }}};
    for (const auto& [answer, wrong] : cases) {
        std::set<long> places;  // among the choices, from the smallest
        for (int i = 0; i < 200; ++i) {
            auto all = wrong();
            places.insert(std::ranges::count_if(all, [&](auto& each) { return readFloat(each) < readFloat(answer); }));
        }
        EXPECT_GE(places.size(), 3u) << answer;
    }
}
