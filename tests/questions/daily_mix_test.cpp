#include "questions/daily_mix.h"

#include <map>

#include "every_round.h"
#include "platform/data/number.h"
#include "store/children.h"

namespace {
std::string name(const FractionQuestion& q) { return q.firstText + q.sign + q.secondText; }
}  // namespace

TEST(DailyMix, AsksANewChildEasyAdditions) {
    auto mix =
        dailyMix({{1, "Addition", "txt_1DigitAdd", 9, 0, true}, {2, "Subtraction", "txt_1DigitSub", 4, 0, false}});
    ASSERT_EQ(mix.size(), 45u);
    auto fault = [](auto& q) { return q.sign == "+" && q.secondText.size() == 1 ? "" : "not easy"; };
    EXPECT_EQ(faultsIn(mix, fault, name), "");
}

TEST(DailyMix, MixesWhatIsOpenAndEndsEasily) {
    auto mix =
        dailyMix({{1, "Subtraction", "txt_1DigitSub", 9, 0, true}, {2, "Division", "txt_2Div2Digit", 5, 0, true}});
    std::set<std::string> signs;
    for (size_t i = 0; i < 20; ++i) signs.insert(mix[i].sign);
    EXPECT_EQ(signs, (std::set<std::string>{"-", "/"}));
    for (size_t i = mix.size() - 10; i < mix.size(); ++i) EXPECT_EQ(mix[i].sign, "+");
}

TEST(DailyMix, AsksForFractionsAndNegativeNumbersToo) {
    std::map<std::string, int> kinds;
    for (auto& q : dailyMix({{1, "Addition", "txt_negative", 5, 0, true},
                             {2, "Fraction", "txtBasicModeFr", 5, 0, true},
                             {3, "Fraction", "txtLearningFr", 5, 0, true},
                             {4, "Fraction", "txt_Fraction3Subtraction", 5, 0, true}})) {
        ++kinds[q.kind];
        EXPECT_EQ(q.thirdText.empty(), q.kind != "Subtraction");
    }
    EXPECT_EQ(kinds, (std::map<std::string, int>{
                         {"", 10}, {"negative", 45}, {"Learning", 25}, {"Learning1", 25}, {"Subtraction", 45}}));
}

TEST(DailyMix, DivisionsComeOutWhateverTheChildHasChosenElsewhere) {
    Children::wake();
    Children::set(sumsWithRemainder, 1);
    for (auto& q : dailyMix({{1, "Division", "txt_3DigitDiv", 5, 0, true}}))
        if (q.sign == "/") EXPECT_EQ(readInt(q.firstText), readInt(q.secondText) * readInt(q.answerText));
}

TEST(DailyMix, IsLongEnoughForEveryButton) {
    Children::wake();
    DailyChallenge::load();
    auto entries = DailyChallenge::entries();
    ASSERT_FALSE(entries.empty());
    for (DailyEntry& entry : entries) {
        entry.isUnlocked = true;
        EXPECT_GE(dailyMix({entry}).size(), 45u) << entry.button;
    }
    EXPECT_GE(dailyMix(entries).size(), 45u);
}
