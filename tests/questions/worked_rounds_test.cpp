#include "questions/worked_rounds.h"

#include <gtest/gtest.h>

#include <set>

TEST(WorkedRounds, HaveNoQuestionTwice) {
    std::vector<EquationBODMASDetail> questions{recordOf(percentageQuestion(PercentageModeType::FindWhole, 30, 100))};
    EXPECT_EQ(questions[0].partVal, "30");
    GeneratePercentageModeQuestions(questions, 9, 10, 24, PercentageModeType::FindWhole);
    GenerateBODMASQuestions(questions, 10, mixedDifficulty(1));
    std::set<std::string> asked;
    for (const auto& question : questions) {
        asked.insert(question.FirstNumberStr);
        EXPECT_FALSE(question.AnsStr.empty() || question.lstSteps.empty());
    }
    EXPECT_EQ(asked.size(), 20u);
}
