#include "games/solving/rows.h"

#include <gtest/gtest.h>

#include "engines/algebra/equation_maker.h"
#include "engines/expressions/solution_steps.h"
#include "questions/worked_rounds.h"

namespace {
WorkedQuestion mixed(const std::string& expression) {
    auto steps = stepsOf(expression);
    return WorkedQuestion{expression, steps.back().after, steps};
}

// What is copied from the row before stands in < >, what fills itself in | |.
std::vector<std::string> drawn(const WorkedQuestion& question, Solving kind, bool choices = false) {
    std::vector<std::string> rows;
    for (const StepRow& row : solvingRows(question, kind, choices)) {
        std::string text;
        for (const StepBox& box : row.boxes)
            text += (text.empty() ? "" : " ") + (box.kind == StepBox::Copied  ? "<" + box.text + ">"
                                                 : box.kind == StepBox::Given ? "|" + box.text + "|"
                                                                              : box.text);
        rows.push_back(text);
    }
    return rows;
}
using Rows = std::vector<std::string>;
}  // namespace

TEST(SolvingRows, OnlyTheResultOfAStepIsNew) {
    EXPECT_EQ(drawn(mixed("(2+3*4)-7"), Solving::Mixed),
              (Rows{"|(| |2| |+| |3| |×| |4| |)| |-| |7|", "|=| |(| <2> + 12 |)| - <7>", "|=| 14 - <7>", "|=| 7"}));
    // 3+8 also stands in 13+8, 2 also in 12
    EXPECT_EQ(drawn(mixed("13+8*(3+8-2)"), Solving::Mixed)[1], "|=| <13> + <8> × |(| 11 - <2> |)|");
    EXPECT_EQ(drawn(mixed("{(2+2*3)}*2^2"), Solving::Mixed)[2], "|=| 8 × <2> |^| <2>");
}

TEST(SolvingRows, EquationsAreTypedWithoutTheirLetters) {
    auto question = *EquationMaker().draw(false, "2x+5=11");
    EXPECT_EQ(drawn(question, Solving::Equation),
              (Rows{"|2| |x| |+| |5| |=| |11|", "2 |x| |=| 11 - 5", "2 |x| |=| 6", "|x| |=| 6 |÷| 2", "|x| |=| 3"}));
    EXPECT_EQ(drawn(question, Solving::Equation, true)[1], "|x| |=| 3");
    auto terms = *ExpressionMaker().draw("2x+3y+4x");
    EXPECT_EQ(drawn(terms, Solving::Simplify)[1], "|=| 6 |x| + 3 |y|");
    EXPECT_EQ(drawn(terms, Solving::Simplify, true)[1], "|=| 6x+3y");
}

TEST(SolvingRows, WhatComesNextHasTheColourOfItsSign) {
    auto question = mixed("12+2*(8-2)");
    const struct {
        int row, box, count;
        const char* sign;
    } all[] = {{0, 4, 5, "("}, {1, 3, 3, "*"}, {2, 1, 3, "+"}};
    for (const auto& [row, box, count, sign] : all) {
        const auto results = resultsIn(question, row + 1);
        ASSERT_EQ(results.size(), 1u) << row;
        EXPECT_EQ(results[0].from, box);
        EXPECT_EQ(results[0].count, count);
        EXPECT_EQ(signColour(results[0].step->part), signColour(sign));
    }
    EXPECT_TRUE(resultsIn(question, 4).empty());
    const auto both = mixed("(√16-2)+12÷2-√16");
    const auto roots = resultsIn(both, 1);
    ASSERT_EQ(roots.size(), 2u);
    EXPECT_EQ(roots[0].from, 1);
    EXPECT_EQ(roots[1].from, 11);
}

TEST(SolvingRows, AnyTwoNeighboursMayBeWorkedOutFirst) {
    auto waysOf = [](const std::string& expression) {
        Rows rows;
        const auto question = mixed(expression);
        for (const auto& way : otherWays(question, 1, {solvingBoxes(expression, Solving::Mixed)})) {
            rows.push_back(way.steps[0].after);
            EXPECT_EQ(way.steps.back().after, question.answer);
            EXPECT_EQ(way.steps[1].row, 2);
        }
        return rows;
    };
    EXPECT_EQ(waysOf("13+4+3"), (Rows{"17+3", "13+7"}));
    EXPECT_EQ(waysOf("2*3*4-5"), (Rows{"6*4-5", "2*12-5"}));
    EXPECT_EQ(waysOf("(2+3+4)*5"), (Rows{"(5+4)*5", "(2+7)*5"}));
    EXPECT_EQ(waysOf("9-4+3"), Rows{});
    EXPECT_EQ(waysOf("2*3+4*5"), Rows{"6+4*5"});
    EXPECT_EQ(waysOf("8÷2*2*3"), Rows{});
}

TEST(SolvingRows, ASumOfTwoNumbersCanBeWorkedOutApart) {
    auto question = mixed("(12÷4)*√16");
    EXPECT_EQ(sumOf(question, 1, 1), "12÷4");
    EXPECT_EQ(sumOf(question, 2, 3), "");  // a root
    EXPECT_EQ(sumOf(question, 3, 1), "3*4");
    question = mixed("(7+14)*(4÷4)");
    EXPECT_EQ(sumOf(question, 1, 1), "7+14");
    EXPECT_EQ(sumOf(question, 1, 3), "4÷4");
    EXPECT_EQ(solvingRows(question, Solving::Mixed, false)[1].boxes[1].kind, StepBox::Typed) << "21 is new as well";
}

// Whatever is asked can be written down: each row ends in the next, the last one in the answer.
TEST(SolvingRows, EveryQuestionHasAResultInEachRow) {
    for (int level : {1, 2, 3}) {
        std::vector<WorkedQuestion> questions;
        addMixedOperations(questions, 60, mixedDifficulty(level));
        for (const auto& question : questions) {
            auto rows = solvingRows(question, Solving::Mixed, false);
            for (size_t row = 1; row < rows.size(); ++row) {
                auto isNew = [](const StepBox& box) { return box.kind == StepBox::Typed; };
                auto isOfRow = [&](const WorkStep& step) { return step.row == static_cast<int>(row); };
                const auto results = std::count_if(question.steps.begin(), question.steps.end(), isOfRow);
                EXPECT_GE(std::count_if(rows[row].boxes.begin(), rows[row].boxes.end(), isNew), results)
                    << question.equation << " " << row;  // equal powers and roots are worked out together
            }
            EXPECT_EQ(rows.back().boxes.back().text, question.answer);
        }
    }
}
