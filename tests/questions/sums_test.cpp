#include "every_round.h"
#include "platform/data/number.h"
#include "questions/sums/drills.h"

namespace {
using Questions = std::vector<EquationDetail>;

std::string name(const EquationDetail& q) { return general(q.FirstNumber) + q.operatorType + general(q.SecondNumber); }

std::string doubles(int total, int from, int to) {
    Questions round;
    GenerateDoubleModeQuestionNew(round, total, from, to);
    auto fault = [&](const EquationDetail& q) {
        bool right = q.FirstNumber == q.SecondNumber && q.Ans == 2 * q.FirstNumber;
        return right && q.FirstNumber >= from && q.FirstNumber <= to ? "" : "wrong";
    };
    return round.size() == static_cast<size_t>(total) ? faultsIn(round, fault, name) : "too few";
}
}  // namespace

INSTANTIATE_TEST_SUITE_P(Doubles, EveryRound,
                         testing::Values(Way{"upTo9", [] { return doubles(8, 2, 9); }},
                                         Way{"twoDigits", [] { return doubles(10, 10, 99); }}),
                         nameOf);

TEST(Doubles, ComeAgainOnlyWhenAllWereAsked) {
    Questions round;
    GenerateDoubleModeQuestionNew(round, 3, 2, 5);
    GenerateDoubleModeQuestionNew(round, 5, 2, 9);
    GenerateDoubleModeQuestionNew(round, 2, 2, 9);
    ASSERT_EQ(round.size(), 10u);
    EXPECT_EQ(faultsIn(
                  Questions(round.begin(), round.begin() + 8), [](auto&) { return ""; }, name),
              "");
    EXPECT_NE(round[7].FirstNumber, round[8].FirstNumber);
}
