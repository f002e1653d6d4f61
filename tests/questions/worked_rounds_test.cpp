/*
 * Adds rounds of worked questions to a vector and checks that equations don't repeat, that earlier
 * questions stay in place and that answers and steps are filled in. The first two tests call the
 * generators directly, and everyWorkedRound hands further settings to the EveryRound suite through
 * solvedRound, which returns a fault as text.
 */
#include "questions/worked_rounds.h"

#include "every_round.h"

TEST(WorkedRounds, HaveNoQuestionTwice) {
    auto expectNew = [](const auto& questions) {
        std::set<std::string> asked;
        for (const WorkedQuestion& question : questions) {
            asked.insert(question.equation);
            EXPECT_FALSE(question.answer.empty() || question.steps.empty());
        }
        EXPECT_EQ(asked.size(), 10u);
    };
    // The round starts with a question made on its own, so the nine that are added must also
    // differ from it: ten equations in the set mean that none came twice.
    std::vector<PercentageQuestion> percentages{percentageQuestion(PercentageAsks::FindWhole, 30, 100)};
    EXPECT_EQ(percentages[0].part, "30");
    addPercentages(percentages, 9, 10, 24, PercentageAsks::FindWhole);
    expectNew(percentages);
    std::vector<WorkedQuestion> mixed;
    addMixedOperations(mixed, 10, mixedDifficulty(1));
    expectNew(mixed);
}

TEST(WorkedRounds, LeaveEarlierQuestionsWhereTheyAre) {
    std::vector<WorkedQuestion> questions;
    addEquations(questions, 4, 3);
    const auto earlier = questions;
    addEquations(questions, 6, 3);
    for (size_t i = 0; i < earlier.size(); ++i) EXPECT_EQ(questions[i].equation, earlier[i].equation);
}

namespace {
using Questions = std::vector<WorkedQuestion>;

template <class Make>
std::string solvedRound(Make make) {
    Questions round;
    make(round);
    if (round.size() != 10) return "only " + std::to_string(round.size());
    // An equation with a power may not come first. The '=' tells it from an expression to
    // simplify, which may begin with x^.
    if (round[0].equation.find("x^") != std::string::npos && round[0].equation.find('=') != std::string::npos)
        return "begins with a power";
    auto fault = [](const WorkedQuestion& q) { return q.answer.empty() || q.steps.empty() ? "has no solution" : ""; };
    return faultsIn(round, fault, [](auto& q) { return q.equation; });
}

std::vector<WayToTest> everyWorkedRound() {
    std::vector<WayToTest> ways;
    for (int difficulty : {2, 3})
        ways.push_back({"algebra" + std::to_string(difficulty),
                        [=] { return solvedRound([&](Questions& r) { addEquations(r, 10, difficulty); }); }});
    ways.push_back({"twoSigns", [] {
                        const auto own = mixedDifficulty(0, 1, 9, "Subtraction,Division");
                        return solvedRound([&](Questions& r) { addMixedOperations(r, 10, own); });
                    }});
    int number = 0;
    // A list of levels has no short text for the name, so a running number tells these ways apart.
    for (std::vector<int> levels : std::vector<std::vector<int>>{{1}, {1, 2}, {2}, {}})
        ways.push_back({"simplify" + std::to_string(++number),
                        [=] { return solvedRound([&](Questions& r) { addExpressions(r, 10, levels); }); }});
    return ways;
}
INSTANTIATE_TEST_SUITE_P(Worked, EveryRound, testing::ValuesIn(everyWorkedRound()), wayName);
}  // namespace
