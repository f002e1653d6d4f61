#include "questions/worked_rounds.h"

#include "every_round.h"

TEST(WorkedRounds, HaveNoQuestionTwice) {
    std::vector<SteppedQuestion> questions{recordOf(percentageQuestion(PercentageAsks::FindWhole, 30, 100))};
    EXPECT_EQ(questions[0].part, "30");
    addPercentages(questions, 9, 10, 24, PercentageAsks::FindWhole);
    addMixedOperations(questions, 10, mixedDifficulty(1));
    std::set<std::string> asked;
    for (const auto& question : questions) {
        asked.insert(question.firstText);
        EXPECT_FALSE(question.answerText.empty() || question.steps.empty());
    }
    EXPECT_EQ(asked.size(), 20u);
}

TEST(WorkedRounds, LeaveEarlierQuestionsWhereTheyAre) {
    std::vector<SteppedQuestion> questions;
    addEquations(questions, 4, 3);
    const auto earlier = questions;
    addEquations(questions, 6, 3);
    for (size_t i = 0; i < earlier.size(); ++i) EXPECT_EQ(questions[i].firstText, earlier[i].firstText);
}

namespace {
using Questions = std::vector<SteppedQuestion>;

template <class Make>
std::string solvedRound(Make make) {
    Questions round;
    make(round);
    if (round.size() != 10) return "only " + std::to_string(round.size());
    if (round[0].firstText.find("x^") != std::string::npos && round[0].firstText.find('=') != std::string::npos)
        return "begins with a power";
    auto fault = [](const SteppedQuestion& q) {
        return q.answerText.empty() || q.steps.empty() ? "has no solution" : "";
    };
    return faultsIn(round, fault, [](auto& q) { return q.firstText; });
}

std::vector<WayToTest> everyWorkedRound() {
    std::vector<WayToTest> ways;
    for (int difficulty : {2, 3})
        ways.push_back({"algebra" + std::to_string(difficulty),
                        [=] { return solvedRound([&](Questions& r) { addEquations(r, 10, difficulty); }); }});
    int number = 0;
    for (std::vector<int> levels : std::vector<std::vector<int>>{{1}, {1, 2}, {2}, {}})
        ways.push_back({"simplify" + std::to_string(++number),
                        [=] { return solvedRound([&](Questions& r) { addExpressions(r, 10, levels); }); }});
    return ways;
}
INSTANTIATE_TEST_SUITE_P(Worked, EveryRound, testing::ValuesIn(everyWorkedRound()), wayName);
}  // namespace
