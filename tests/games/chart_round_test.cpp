/*
 * Builds rounds of the multiplication chart without opening a screen and checks which products
 * they ask. Size, range and order are tried over many seeds. The other tests first prepare what is
 * kept about the child's slips, since a round draws on it and also changes it. The order of calls
 * therefore matters: the same call made twice can leave different mistakes behind.
 */
#include "games/chart/chart_round.h"

#include <algorithm>

#include "platform/data/random.h"
#include "questions/every_round.h"
#include "store/child_documents.h"
#include "store/children.h"

namespace {
using Questions = std::vector<Sum>;

// addChartRound adds to the list it is given, so each round starts from an empty one.
Questions chartRound(MultiplicationChart chart, int level) {
    Questions round;
    addChartRound(round, chart, level);
    return round;
}

// Where it stands on the chart; a product and its mirror count as one.
std::string cell(const Sum& q) { return std::min(q.first, q.second).text() + "*" + std::max(q.first, q.second).text(); }

class ChartTest : public testing::Test {
protected:
    // Rounds and mistakes belong to a child, so the children have to be there before either is
    // used.
    void SetUp() override { Children::wake(); }
    static size_t mistakes() {
        auto file = ChildDocuments::read("Child 1_Difficulties.xml");
        auto entries = file->document_element().children("EquationEntry");
        return static_cast<size_t>(std::distance(entries.begin(), entries.end()));
    }
};
}  // namespace

TEST_F(ChartTest, RoundsAreRightAndFitTheChart) {
    int sizes[] = {5, 10, 12}, fewest[] = {4, 8, 12}, most[] = {8, 12, 20};
    for (int seed = 1; seed <= 60; ++seed) {
        chance() = Random(seed);
        // Sixty seeds meet each of the twelve pairs of chart and level five times. Seed 7, for
        // example, gives chart 1 and level 2.
        int chart = seed % 3, level = seed / 3 % 4;
        Questions round = chartRound(MultiplicationChart(chart), level);
        auto fault = [&](auto& q) {
            // The larger factor decides whether a product fits, so 2*6 is too large for the 5x5
            // chart. An empty text means no fault.
            bool fits = q.first >= 1 && std::max(q.first, q.second) <= sizes[chart];
            return fits ? "" : "wrong";
        };
        ASSERT_EQ(faultsIn(round, fault, cell), "");
        EXPECT_TRUE(int(round.size()) >= fewest[chart] && int(round.size()) <= most[chart]) << round.size();
        // Questions run by first factor and then by second, so 3*9 comes before 4*1.
        EXPECT_TRUE(std::is_sorted(round.begin(), round.end(), [](auto& a, auto& b) {
            return std::pair(a.first, a.second) < std::pair(b.first, b.second);
        }));
    }
}

TEST_F(ChartTest, MistakesComeBackOnceAndAreForgotten) {
    const Sum wrong{7, '*', 8};
    rememberMistake(wrong, "54", Chart_10x10, 1, 8);
    rememberMistake(wrong, "54", Chart_10x10, 1, 8);
    // The same product on another chart is an entry of its own, while the repeated slip above adds
    // none. That leaves two entries.
    rememberMistake(wrong, "54", Chart_12x12, 1, 12);
    auto file = ChildDocuments::read("Child 1_Difficulties.xml");
    auto entry = file->document_element().first_child();
    EXPECT_STREQ(entry.attribute("equation").value(), "7*8=56");
    EXPECT_EQ(entry.attribute("ans_status").as_int(), -1);

    Questions round = chartRound(Chart_10x10, 2);
    EXPECT_TRUE(isAsked(round, 7, 8));
    // Asking the product has not removed its entry yet. Building the next round does, and only for
    // the chart being played.
    EXPECT_EQ(mistakes(), 2u);
    chartRound(Chart_10x10, 2);
    EXPECT_EQ(mistakes(), 1u);  // of the other chart
}

TEST_F(ChartTest, ARoundWithoutMistakesLeadsToLargerFactors) {
    rememberAllCorrect(Chart_10x10);
    Questions round = chartRound(Chart_10x10, 3);
    auto isSmall = [](auto& q) { return std::max(q.first, q.second) < 6; };
    auto isLarge = [](auto& q) { return std::min(q.first, q.second) > 5; };
    auto small = std::count_if(round.begin(), round.end(), isSmall);
    // Three tenths of the round, rounded up, have both factors below 6: ten questions give 39 / 10
    // = 3, eleven give 42 / 10 = 4.
    EXPECT_EQ(small, (static_cast<int>(round.size()) * 3 + 9) / 10);
    // All others have both factors above 5, so a mixed product such as 3*8 does not occur.
    EXPECT_EQ(std::count_if(round.begin(), round.end(), isLarge), static_cast<int>(round.size()) - small);
}
