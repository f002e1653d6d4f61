/*
 * Checks the rounds of the multiplication chart: their products, size and order, and how they
 * react to what the child got wrong or right before. The tests talk to the generator through
 * stored data: mistakes are written to the file of difficulties, later rounds read them back, and
 * a round remembered as all correct changes the next one. The fixture wakes the user data before
 * each test, since that file belongs to a child.
 */
#include "questions/sums/chart.h"

#include <algorithm>

#include "every_round.h"
#include "platform/data/number.h"
#include "platform/data/random.h"
#include "store/child_files.h"
#include "store/children.h"

namespace {
using Questions = std::vector<EquationDetail>;

Questions chartRound(MultiplicationChart chart, int level) {
    Questions round;
    GetGenerateQuestionListForChartMode(round, chart, level);
    return round;
}

// Where it stands on the chart; a product and its mirror count as one.
std::string cell(const EquationDetail& q) {
    return general(std::min(q.FirstNumber, q.SecondNumber)) + "*" + general(std::max(q.FirstNumber, q.SecondNumber));
}

class ChartTest : public testing::Test {
protected:
    void SetUp() override { MultiUserController::wake(); }
    static size_t mistakes() {
        auto file = XMLParser::ParseXML("Child 1_Difficulties.xml");
        auto entries = file->document_element().children("EquationEntry");
        return static_cast<size_t>(std::distance(entries.begin(), entries.end()));
    }
};
}  // namespace

TEST_F(ChartTest, RoundsAreRightAndFitTheChart) {
    // The three places belong to the three charts, in the order of the MultiplicationChart values.
    int sizes[] = {5, 10, 12}, fewest[] = {4, 8, 12}, most[] = {8, 12, 20};
    for (int seed = 1; seed <= 60; ++seed) {
        // A fixed seed lets a round that fails be drawn again just the same.
        chance() = Random(seed);
        // Twelve seeds in a row meet each pair of chart and level once, so sixty meet each pair
        // five times. Seed 7 gives chart 1 and level 2.
        int chart = seed % 3, level = seed / 3 % 4;
        Questions round = chartRound(MultiplicationChart(chart), level);
        auto fault = [&](auto& q) {
            // One lower bound is enough: a second factor below 1 would show in the product unless
            // the answer were off as well.
            bool fits = q.FirstNumber >= 1 && std::max(q.FirstNumber, q.SecondNumber) <= sizes[chart];
            return fits && q.FirstNumber * q.SecondNumber == q.Ans ? "" : "wrong";
        };
        ASSERT_EQ(faultsIn(round, fault, cell), "");
        EXPECT_TRUE(int(round.size()) >= fewest[chart] && int(round.size()) <= most[chart]) << round.size();
        EXPECT_TRUE(std::is_sorted(round.begin(), round.end(), [](auto& a, auto& b) {
            return std::pair(a.FirstNumber, a.SecondNumber) < std::pair(b.FirstNumber, b.SecondNumber);
        }));
    }
}

TEST_F(ChartTest, MistakesComeBackOnceAndAreForgotten) {
    auto wrong = equation(7, "*", 8, 56);
    wrong.answered(false, true, false);
    wrong.enterAns = 54;
    OnWriteDifficultiesData(wrong, Chart_10x10, 1, 8);
    // The same mistake is made twice on this chart and once on the larger one, yet two entries are
    // expected below.
    OnWriteDifficultiesData(wrong, Chart_10x10, 1, 8);
    OnWriteDifficultiesData(wrong, Chart_12x12, 1, 12);
    auto file = XMLParser::ParseXML("Child 1_Difficulties.xml");
    auto entry = file->document_element().first_child();
    EXPECT_STREQ(entry.attribute("equation").value(), "7*8=56");
    EXPECT_EQ(entry.attribute("ans_status").as_int(), -1);

    Questions round = chartRound(Chart_10x10, 2);
    EXPECT_TRUE(isAsked(round, 7, 8));
    // Asking 7 × 8 again doesn't remove it yet. The next round of the same chart does, and leaves
    // the entry of the other chart alone.
    EXPECT_EQ(mistakes(), 2u);
    chartRound(Chart_10x10, 2);
    EXPECT_EQ(mistakes(), 1u);  // of the other chart
}

TEST_F(ChartTest, ARoundWithoutMistakesLeadsToLargerFactors) {
    rememberAllCorrect(Chart_10x10);
    Questions round = chartRound(Chart_10x10, 3);
    auto isSmall = [](auto& q) { return std::max(q.FirstNumber, q.SecondNumber) < 6; };
    auto isLarge = [](auto& q) { return std::min(q.FirstNumber, q.SecondNumber) > 5; };
    auto small = std::count_if(round.begin(), round.end(), isSmall);
    // Three tenths of the round, rounded up: 10 questions have 39 / 10 = 3 small ones, 11 have 42
    // / 10 = 4.
    EXPECT_EQ(small, (static_cast<int>(round.size()) * 3 + 9) / 10);
    // The rest must have both factors above 5, so no question may mix a small factor with a large
    // one.
    EXPECT_EQ(std::count_if(round.begin(), round.end(), isLarge), static_cast<int>(round.size()) - small);
}
