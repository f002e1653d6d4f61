/*
 * Checks what a daily mix is made of: open entries supply the bulk, closed ones nothing, and easy
 * additions come at the end. Questions arrive as a variant, and sumOf throws when one holds
 * another kind, so the tests that use it also require the questions they look at to be sums. The
 * last two tests wake Children before they set or load anything.
 */
#include "questions/daily_mix.h"

#include "every_round.h"
#include "questions/forms/sum.h"
#include "store/children.h"

namespace {
const Sum& sumOf(const DailyQuestion& question) { return std::get<Sum>(question); }
}  // namespace

TEST(DailyMix, AsksANewChildEasyAdditions) {
    // The subtraction entry ends in false, so a single sum of it in the mix would fail the sign
    // check below.
    auto mix =
        dailyMix({{1, "Addition", "txt_1DigitAdd", 9, 0, true}, {2, "Subtraction", "txt_1DigitSub", 4, 0, false}});
    ASSERT_EQ(mix.size(), 45u);
    auto fault = [](auto& q) { return sumOf(q).sign == '+' && sumOf(q).second < 10 ? "" : "not easy"; };
    EXPECT_EQ(faultsIn(mix, fault, [](auto& q) { return SumForm::write(sumOf(q)); }), "");
}

TEST(DailyMix, MixesWhatIsOpenAndEndsEasily) {
    auto mix =
        dailyMix({{1, "Subtraction", "txt_1DigitSub", 9, 0, true}, {2, "Division", "txt_2Div2Digit", 5, 0, true}});
    std::set<char> signs;
    for (size_t i = 0; i < 20; ++i) signs.insert(sumOf(mix[i]).sign);
    EXPECT_EQ(signs, (std::set<char>{'-', '/'}));
    for (size_t i = mix.size() - 10; i < mix.size(); ++i) EXPECT_EQ(sumOf(mix[i]).sign, '+');
}

TEST(DailyMix, AsksForFractionsAndNegativeNumbersToo) {
    int easy = 0, belowZero = 0, parts = 0, pies = 0, fractions = 0;
    for (auto& q : dailyMix({{1, "Addition", "txt_negative", 5, 0, true},
                             {2, "Fraction", "txtBasicModeFr", 5, 0, true},
                             {3, "Fraction", "txtLearningFr", 5, 0, true},
                             {4, "Fraction", "txt_Fraction3Subtraction", 5, 0, true}})) {
        // One negative number is enough: (-3) + 5 counts as belowZero.
        if (auto* sum = std::get_if<Sum>(&q)) ++(sum->first < 0 || sum->second < 0 ? belowZero : easy);
        if (auto* part = std::get_if<PartOfPie>(&q)) ++(part->findsPie ? pies : parts);
        if (auto* sum = std::get_if<FractionSum>(&q)) fractions += sum->numbers.size() == 3 && sum->sign == '-';
    }
    EXPECT_EQ((std::vector{easy, belowZero, parts, pies, fractions}), (std::vector{10, 45, 25, 25, 45}));
}

TEST(DailyMix, DivisionsComeOutWhateverTheChildHasChosenElsewhere) {
    Children::wake();
    Children::set(sumsWithRemainder, 1);
    // A remainder would show here: 48 / 5 answers 9, and 5 * 9 is 45, not 48. Other signs are
    // passed over, as a mix ends with additions.
    for (auto& q : dailyMix({{1, "Division", "txt_3DigitDiv", 5, 0, true}}))
        if (sumOf(q).sign == '/') EXPECT_EQ(sumOf(q).first, sumOf(q).second * sumOf(q).answer());
}

TEST(DailyMix, IsLongEnoughForEveryButton) {
    Children::wake();
    DailyChallenge::load();
    auto entries = DailyChallenge::entries();
    ASSERT_FALSE(entries.empty());
    // By reference, so that the entries stay unlocked for the mix of all of them after the loop.
    for (DailyEntry& entry : entries) {
        entry.isUnlocked = true;
        EXPECT_GE(dailyMix({entry}).size(), 45u) << entry.button;
    }
    EXPECT_GE(dailyMix(entries).size(), 45u);
}
