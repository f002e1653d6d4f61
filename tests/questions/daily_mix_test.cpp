#include "questions/daily_mix.h"

#include <map>

#include "every_round.h"
#include "platform/data/number.h"
#include "store/children.h"

namespace {
std::string name(const EquationFractionDetail& q) { return q.FirstNumberStr + q.operatorType + q.SecondNumberStr; }
}  // namespace

TEST(DailyMix, AsksANewChildEasyAdditions) {
    auto mix =
        dailyMix({{1, "Addition", "txt_1DigitAdd", 9, 0, true}, {2, "Subtraction", "txt_1DigitSub", 4, 0, false}});
    ASSERT_EQ(mix.size(), 45u);
    auto fault = [](auto& q) { return q.operatorType == "+" && q.SecondNumberStr.size() == 1 ? "" : "not easy"; };
    EXPECT_EQ(faultsIn(mix, fault, name), "");
}

TEST(DailyMix, MixesWhatIsOpenAndEndsEasily) {
    auto mix =
        dailyMix({{1, "Subtraction", "txt_1DigitSub", 9, 0, true}, {2, "Division", "txt_2Div2Digit", 5, 0, true}});
    std::set<std::string> signs;
    for (size_t i = 0; i < 20; ++i) signs.insert(mix[i].operatorType);
    EXPECT_EQ(signs, (std::set<std::string>{"-", "/"}));
    for (size_t i = mix.size() - 10; i < mix.size(); ++i) EXPECT_EQ(mix[i].operatorType, "+");
}

TEST(DailyMix, AsksForFractionsAndNegativeNumbersToo) {
    std::map<std::string, int> kinds;
    for (auto& q : dailyMix({{1, "Addition", "txt_negative", 5, 0, true},
                             {2, "Fraction", "txtBasicModeFr", 5, 0, true},
                             {3, "Fraction", "txtLearningFr", 5, 0, true},
                             {4, "Fraction", "txt_Fraction3Subtraction", 5, 0, true}})) {
        ++kinds[q.subModeName];
        EXPECT_EQ(q.ThirdNumberStr.empty(), q.subModeName != "Subtraction");
    }
    EXPECT_EQ(kinds, (std::map<std::string, int>{
                         {"", 10}, {"negative", 45}, {"Learning", 25}, {"Learning1", 25}, {"Subtraction", 45}}));
}

TEST(DailyMix, DivisionsComeOutWhateverTheChildHasChosenElsewhere) {
    MultiUserController::wake();
    MultiUserController::SetCurrentChildValue("RemainderSettingVal", "1");
    for (auto& q : dailyMix({{1, "Division", "txt_3DigitDiv", 5, 0, true}}))
        if (q.operatorType == "/") EXPECT_EQ(readInt(q.FirstNumberStr), readInt(q.SecondNumberStr) * readInt(q.AnsStr));
}

TEST(DailyMix, IsLongEnoughForEveryButton) {
    MultiUserController::wake();
    DailyChallengeController::ParseDataFiles();
    auto buttons = DailyChallengeController::lstDailyChallengeDetails();
    ASSERT_FALSE(buttons.empty());
    for (DailyChallengeDetails& button : buttons) {
        button.rightAnswerCount = 5;
        EXPECT_GE(dailyMix({button}).size(), 45u) << button.subModeName;
    }
    EXPECT_GE(dailyMix(buttons).size(), 45u);
}
