#include "games/solving/lesson.h"

#include <gmock/gmock.h>

#include "engines/algebra/equation_maker.h"
#include "engines/expressions/solution_steps.h"
#include "games/caption_sum.h"
#include "questions/worked_rounds.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
std::string textOf(const StepRow& row, const std::vector<int>& boxes) {
    std::string text;
    for (int box : boxes) text += row.boxes[box].text;
    return text;
}
}  // namespace

TEST(SolvingLesson, SaysWhatIsWorkedOutAndWhereItGoes) {
    auto steps = stepsOf("4+2*2");
    auto question = WorkedQuestion{"4+2*2", "8", steps};
    auto rows = solvingRows(question, Solving::Mixed, false);
    auto lesson = lessonSteps(question, rows);
    ASSERT_EQ(lesson.size(), 2u);
    EXPECT_EQ(lesson[0].caption, "2 × 2 = 4");
    EXPECT_THAT(lesson[0].from, ElementsAre(2, 3, 4));
    EXPECT_THAT(lesson[0].to, ElementsAre(3)) << "the second 4 of = 4 + 4";
    EXPECT_THAT(lesson[1].from, ElementsAre(1, 2, 3));
}

TEST(SolvingLesson, EquationsAreExplainedAsAtSchool) {
    auto question = *EquationMaker().draw(false, "3(2x+4)-2x=28");
    std::vector<std::string> captions;
    for (const LessonStep& step : lessonSteps(question, solvingRows(question, Solving::Equation, false)))
        captions.push_back(step.caption);
    EXPECT_THAT(captions, ElementsAre("2x × 3 = 6x", "4 × 3 = 12", "6x − 2x = 4x", "+12 → −12", "28 − 12 = 16", "÷ 4",
                                      "16 ÷ 4 = 4"));
}

TEST(SolvingLesson, AFactorIsUsedForAllOfItsBracket) {
    auto question = *EquationMaker().draw(false, "4(6x-9)=4(4x-1)");
    auto rows = solvingRows(question, Solving::Equation, false);
    std::vector<std::vector<int>> from;
    for (const LessonStep& step : lessonSteps(question, rows))
        if (step.row == 1) from.push_back(step.from);
    EXPECT_THAT(
        from, ElementsAre(ElementsAre(2, 3, 0), ElementsAre(4, 5, 0), ElementsAre(10, 11, 8), ElementsAre(12, 13, 8)));
}

TEST(SolvingLesson, EveryStepHasItsPlacesOnTheBoard) {
    std::vector<WorkedQuestion> mixed, equations;
    for (int level : {1, 2, 3}) addMixedOperations(mixed, 40, mixedDifficulty(level));
    for (int level : {2, 3})
        for (int round = 0; round < 8; ++round) addEquations(equations, 10, level);
    for (const auto& [questions, kind] : {std::pair{mixed, Solving::Mixed}, {equations, Solving::Equation}})
        for (const WorkedQuestion& question : questions) {
            auto rows = solvingRows(question, kind, false);
            for (const LessonStep& step : lessonSteps(question, rows)) {
                auto row = static_cast<size_t>(step.row);
                EXPECT_THAT(step.from, testing::Not(IsEmpty())) << question.equation << " " << step.caption;
                EXPECT_THAT(step.to, testing::Not(IsEmpty())) << question.equation << " " << step.caption;
                EXPECT_FALSE(textOf(rows[row], step.to).empty());
            }
        }
}

// What no step works out comes down from the row above: nothing appears from nowhere, and no row ends with a hole.
TEST(SolvingLesson, CaptionsAreTrueAndAllStepsTogetherWriteTheSolution) {
    std::vector<WorkedQuestion> mixed, equations;
    for (int level : {1, 2, 3}) addMixedOperations(mixed, 100, mixedDifficulty(level));
    for (int level : {2, 3})
        for (int round = 0; round < 20; ++round) addEquations(equations, 10, level);
    for (const auto& [questions, kind] : {std::pair{mixed, Solving::Mixed}, {equations, Solving::Equation}})
        for (const WorkedQuestion& question : questions) {
            const auto rows = solvingRows(question, kind, false);
            const auto lesson = lessonSteps(question, rows);
            std::vector<std::vector<int>> written(rows.size());
            for (const LessonStep& step : lesson) {
                SCOPED_TRACE(question.equation + ": " + step.caption);
                auto& row = written[step.row];
                row.insert(row.end(), step.to.begin(), step.to.end());
                for (const std::string sign : {" = ", " → "}) {
                    const size_t at = step.caption.find(sign);
                    if (at == std::string::npos) continue;
                    auto worth = [](const std::string& side) { return Sum::worth(replaced(side, "x", "(1.7)")); };
                    const auto left = worth(step.caption.substr(0, at)),
                               right = worth(step.caption.substr(at + sign.size()));
                    ASSERT_TRUE(left && right);
                    EXPECT_NEAR(*left, sign == " = " ? *right : -*right, 1e-6);
                }
            }
            for (int row = 1; row < std::ssize(rows); ++row) {
                const StepRow& now = rows[row];
                SCOPED_TRACE(question.equation + ": " + textOf(now, everyBox(now)));
                auto& boxes = written[row];
                for (const StayingBoxes& group : whatStays(rows, lesson, row)) {
                    boxes.insert(boxes.end(), group.to.begin(), group.to.end());
                    const std::string text = textOf(now, group.to);  // 0 is left where all has gone
                    EXPECT_TRUE(!group.from.empty() || text == "0" || (row == 1 && text == "=")) << text;
                }
                EXPECT_THAT(boxes, testing::UnorderedElementsAreArray(everyBox(now)));
            }
        }
}
