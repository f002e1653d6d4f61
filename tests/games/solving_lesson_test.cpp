/*
 * Checks the lesson that explains a solution step by step. A question is turned into rows of boxes
 * by solvingRows, and lessonSteps derives from them captions with the boxes they belong to. In a
 * step, from counts boxes in the row above and to counts boxes in the row that the step writes.
 * Some tests compare fixed examples. Others draw many questions and check rules that must hold for
 * whatever is drawn, such as that steps and staying boxes together write each row completely.
 */
#include "games/solving/lesson.h"

#include <gmock/gmock.h>

#include "engines/algebra/equation_maker.h"
#include "engines/expressions/solution_steps.h"
#include "games/caption_sum.h"
#include "questions/worked_rounds.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
// Joins the texts in the order of the given indices, not in that of the row. A factor listed last
// therefore ends up last, as in the caption 2x × 3.
std::string textOf(const StepRow& row, const std::vector<int>& boxes) {
    std::string text;
    for (int box : boxes) text += row.boxes[box].text;
    return text;
}

// Numbers and letters in the order of the caption; signs, brackets and the line of a fraction have no frame of their
// own.
void expectFramed(const LessonStep& step, const std::vector<StepRow>& rows) {
    auto bare = [](std::string text) {
        // The list of raised digits starts at ⁰ and is in order, so the counter gives the plain
        // digit for each of them: ² is the third entry and becomes 2.
        int digit = 0;
        for (const char* raised : {"⁰", "¹", "²", "³", "⁴", "⁵", "⁶", "⁷", "⁸", "⁹"})
            text = replaced(text, raised, std::to_string(digit++));
        for (const char* sign : {" ", "+", "-", "−", "×", "÷", "(", ")", "{", "}", "[", "]", "^", "="})
            text = replaced(text, sign, "");
        return text;
    };
    // Captions such as +12 → −12 or ÷ 4 have no two sides to compare, and roots are left out as
    // well.
    const size_t end = step.caption.find(" = ");
    if (end == std::string::npos || step.caption.starts_with("√") || step.caption.starts_with("∛")) return;
    // The left side must be found in the row above, the right side in the row the step writes.
    // Mixing up the two rows would compare unrelated boxes.
    EXPECT_EQ(bare(textOf(rows[step.row - 1], step.from)), bare(step.caption.substr(0, end)));
    EXPECT_EQ(bare(textOf(rows[step.row], step.to)), bare(step.caption.substr(end + 3)));
    // A result must not begin right behind a ^, where its frame would lie on an exponent. The box
    // before it exists only if the first index is above 0.
    if (!step.to.empty() && step.to[0] > 0) EXPECT_NE(rows[step.row].boxes[step.to[0] - 1].text, "^");
}
}  // namespace

TEST(SolvingLesson, SaysWhatIsWorkedOutAndWhereItGoes) {
    auto steps = stepsOf("4+2*2");
    auto question = WorkedQuestion{"4+2*2", "8", steps};
    auto rows = solvingRows(question, Solving::Mixed, false);
    auto lesson = lessonSteps(rows, Solving::Mixed);
    ASSERT_EQ(lesson.size(), 2u);
    EXPECT_EQ(lesson[0].caption, "2 × 2 = 4");
    // The question has the boxes 4, +, 2, ×, 2 with the indices 0 to 4, so 2 × 2 is 2, 3, 4. The
    // next row begins with =, which moves its numbers on by one: = 4 + 4 has the new 4 at index 3.
    EXPECT_THAT(lesson[0].from, ElementsAre(2, 3, 4));
    EXPECT_THAT(lesson[0].to, ElementsAre(3)) << "the second 4 of = 4 + 4";
    EXPECT_THAT(lesson[1].from, ElementsAre(1, 2, 3));
}

TEST(SolvingLesson, EquationsAreExplainedAsAtSchool) {
    // The brackets give 6x + 12 − 2x = 28, then 4x + 12 = 28, 4x = 16 and x = 4. The captions
    // follow this order and name the change of sign and the division before their results.
    auto question = *EquationMaker().draw(false, "3(2x+4)-2x=28");
    std::vector<std::string> captions;
    for (const LessonStep& step : lessonSteps(solvingRows(question, Solving::Equation, false), Solving::Equation))
        captions.push_back(step.caption);
    EXPECT_THAT(captions, ElementsAre("2x × 3 = 6x", "4 × 3 = 12", "6x − 2x = 4x", "+12 → −12", "28 − 12 = 16", "÷ 4",
                                      "16 ÷ 4 = 4"));
}

TEST(SolvingLesson, TheChildsOwnRowsAreExplained) {
    // The keys in typed leave out letters and =, and signs too unless filled is 0. For 6x+2-14=0
    // the keys 3, 6, 0 write 3x−6=0: both sides were halved, which both holds as ÷ 2, and (2 − 14)
    // ÷ 2 gives the −6.
    const struct {
        const char *equation, *typed, *both;
        std::vector<std::string> captions;
        unsigned filled = StepBox::Sign;
    } all[] = {{"8x÷4+1=17", "2117", "", {"8x ÷ 4 = 2x", "+1 → −1", "17 − 1 = 16", "÷ 2", "16 ÷ 2 = 8"}},
               {"2x-6-2=16", "2618", "+ 2", {"16 + 2 = 18", "−6 → +6", "18 + 6 = 24", "÷ 2", "24 ÷ 2 = 12"}},
               {"6x+2-14=0", "360", "÷ 2", {"6x ÷ 2 = 3x", "(2 − 14) ÷ 2 = −6", "−6 → +6", "÷ 3", "6 ÷ 3 = 2"}},
               {"5x-2=3x+10",
                "51032",
                "− 10",
                {"+10 → −10", "+3x → −3x", "−2 → +2", "5x − 3x = 2x", "−10 → +10", "2 + 10 = 12", "÷ 2", "12 ÷ 2 = 6"}},
               {"2(x-5)=x+4",
                "2410",
                "",
                {"x × 2 = 2x", "+4 → −4", "5 × 2 = 10", "x → −x", "2x − x = x", "−4 → +4", "10 + 4 = 14"}},
               {"2(4x+2)=28", "4214", "÷ 2", {"28 ÷ 2 = 14", "+2 → −2", "14 − 2 = 12", "÷ 4", "12 ÷ 4 = 3"}},
               {"4(6x-9)=4(3x-3)",
                "6933",
                "÷ 4",
                {"÷ 4", "3x → −3x", "6x − 3x = 3x", "−9 → +9", "−3 + 9 = 6", "÷ 3", "6 ÷ 3 = 2"}},
               {"1=-2x+5", "5-21", "", {"5 − 2x = 1", "5 → −5", "1 − 5 = −4", "÷ −2", "−4 ÷ −2 = 2"}, 0}};
    for (const auto& [equation, typed, both, captions, filled] : all) {
        StepEntry entry(solvingRows(*EquationMaker().draw(false, equation), Solving::Equation, false), filled,
                        otherEquations);
        for (const char* key = typed; *key; ++key) entry.type({*key});
        const auto lesson = lessonSteps(entry.rows(), Solving::Equation);
        std::vector<std::string> told;
        for (const LessonStep& step : lesson) told.push_back(step.caption);
        EXPECT_EQ(told, captions);
        // What was done to both sides is looked up in the first step, so the lesson must have at
        // least one.
        EXPECT_EQ(lesson[0].both, both);
    }
}

TEST(SolvingLesson, AFactorIsUsedForAllOfItsBracket) {
    auto question = *EquationMaker().draw(false, "4(6x-9)=4(4x-1)");
    auto rows = solvingRows(question, Solving::Equation, false);
    std::vector<std::vector<int>> from;
    for (const LessonStep& step : lessonSteps(rows, Solving::Equation))
        if (step.row == 1) from.push_back(step.from);
    // The 4 before the left bracket has index 0 and the one before the right bracket has index 8.
    // Each is used by both terms of its own bracket and stands last, behind the boxes of the term.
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
            for (const LessonStep& step : lessonSteps(rows, kind)) {
                auto row = static_cast<size_t>(step.row);
                EXPECT_THAT(step.from, testing::Not(IsEmpty())) << question.equation << " " << step.caption;
                EXPECT_THAT(step.to, testing::Not(IsEmpty())) << question.equation << " " << step.caption;
                // Having an index is not enough: the boxes must also hold some text to put a frame
                // around.
                EXPECT_FALSE(textOf(rows[row], step.to).empty());
            }
        }
}

TEST(SolvingLesson, FramesLieOnTheNumbersOfTheCaption) {
    const struct {
        const char *equation, *caption;
        std::vector<int> from, to;
    } steps[] = {{"(3x-4)3=15", "3x × 3 = 9x", {1, 2, 6}, {0, 1}},
                 {"2x+2(2x+7)=26", "2x × 2 = 4x", {5, 6, 3}, {2, 3, 4}},
                 {"2x^2+8-6=34", "8 − 6 = 2", {4, 5, 6, 7}, {4, 5}},
                 {"42x+7=7(3x+7)", "7 × 7 = 49", {9, 10, 5}, {7, 8}},
                 {"20x÷4-3x-17=-1", "−17 × 4 = −68", {7, 8, 3}, {5, 6}}};
    for (const auto& [equation, caption, from, to] : steps) {
        const auto question = *EquationMaker().draw(false, equation);
        const auto rows = solvingRows(question, Solving::Equation, false);
        for (const LessonStep& step : lessonSteps(rows, Solving::Equation)) {
            if (step.caption != caption) continue;
            EXPECT_EQ(step.from, from) << equation;
            EXPECT_EQ(step.to, to) << equation;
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
            const auto lesson = lessonSteps(rows, kind);
            // Collects for each row the boxes that the steps write. The loop further down adds
            // those that stay, and the two together must make up the row.
            std::vector<std::vector<int>> written(rows.size());
            for (const LessonStep& step : lesson) {
                SCOPED_TRACE(question.equation + ": " + step.caption);
                expectFramed(step, rows);
                auto& row = written[step.row];
                row.insert(row.end(), step.to.begin(), step.to.end());
                for (const std::string sign : {" = ", " → "}) {
                    const size_t at = step.caption.find(sign);
                    if (at == std::string::npos) continue;
                    // Puts a number in for x so that both sides can be worked out. The brackets
                    // keep a factor apart from it: 4x becomes 4(1.7), which is 6.8, and 6x − 2x
                    // gives 10.2 − 3.4, the same.
                    auto worth = [](const std::string& side) { return Sum::worth(replaced(side, "x", "(1.7)")); };
                    const auto left = worth(step.caption.substr(0, at)),
                               right = worth(step.caption.substr(at + sign.size()));
                    ASSERT_TRUE(left && right);
                    // An arrow stands for a term that changes sides, so its two sides are
                    // opposites: +12 → −12 passes as 12 equals −(−12).
                    EXPECT_NEAR(*left, sign == " = " ? *right : -*right, 1e-6);
                }
            }
            // Starts at 1 because row 0 is the question itself, with no row above it to come from.
            for (int row = 1; row < std::ssize(rows); ++row) {
                const StepRow& now = rows[row];
                SCOPED_TRACE(question.equation + ": " + textOf(now, everyBox(now)));
                auto& boxes = written[row];
                for (const StayingBoxes& group : whatStays(rows, lesson, row)) {
                    boxes.insert(boxes.end(), group.to.begin(), group.to.end());
                    const std::string text = textOf(now, group.to);  // 0 is left where all has gone
                    // A staying group without an origin is allowed in two cases: a 0 that is left
                    // over, and the = with which the first row below the question begins.
                    EXPECT_TRUE(!group.from.empty() || text == "0" || (row == 1 && text == "=")) << text;
                }
                // The order is free, but each box must be there exactly once. A box that is both
                // written by a step and counted as staying fails just like a missing one.
                EXPECT_THAT(boxes, testing::UnorderedElementsAreArray(everyBox(now)));
            }
        }
}
