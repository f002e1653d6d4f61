// What all questions stand on: records, draws, choices, digits.
#include <gmock/gmock.h>

#include "every_round.h"
#include "platform/data/random.h"
#include "questions/digits.h"
#include "questions/draw.h"
#include "questions/question_generator.h"
#include "store/children.h"
#include "store/exam.h"

using testing::ElementsAre;

TEST(Questions, TellTheirStatusByFlagsAlone) {
    EquationQuestion question;
    question.answered(false, true, false);
    question.answered(false, true, false);
    question.answered(true, false, false);
    EXPECT_TRUE(question.isCorrectAns && !question.isWrongAns);
    EXPECT_EQ(question.retryCount, 2);

    SumQuestion steps;
    steps.stepAnswered(false, true, false);
    steps.stepAnswered(true, false, false);
    steps.stepAnswered(false, false, false);
    EXPECT_TRUE(steps.isWrongAns && !steps.isCorrectAns);
}

TEST(Questions, BalancedEquationsKnowTheirSides) {
    EquationQuestion question;
    question.firstText = "3+2";
    question.secondText = "10÷2";
    question.blankPlace = "4";
    EXPECT_EQ(question.BalanceStep1Equation(), "3+2");
    EXPECT_EQ(question.BalanceAnsPlaceOperator(), "÷");
    question.blankPlace = "1";
    EXPECT_EQ(question.BalanceStep1Equation(), "10÷2");
    EXPECT_EQ(question.BalanceAnsPlaceOperator(), "+");
}

TEST(Questions, AnIndexBehindTheEndIsAFaultOfTheGame) {
    RoundQuestions round;
    round.sums = {equation(1, "+", 2, 3)};
    EXPECT_EQ(round.sumAt(0).Ans, 3);
    EXPECT_THROW(round.sumAt(1), std::out_of_range);
}

TEST(Questions, StayUntilTheEndOfAnExam) {
    Children::wake();
    RoundQuestions round;
    round.sums = {equation(1, "+", 1, 2)};
    ExamSettings exam;
    exam.topic = "Addition", exam.ways = {"txt_1DigitAdd"};
    ASSERT_TRUE(Exam::start(exam));
    for (int i = 2; i < 4; ++i) {
        round.clear();
        round.sums.push_back(equation(i, "+", i, 2 * i));
    }
    EXPECT_EQ(round.sums.size(), 2u);
    EXPECT_EQ(round.sumAt(0).Ans, 6);
    Exam::end();
    round.clear();
    EXPECT_TRUE(round.sums.empty());
}

TEST(Draws, EndWhenNothingFits) {
    EXPECT_EQ(drawUntil(3, 100, [] { return false; }), 0);
    int calls = 0;
    EXPECT_EQ(drawUntil(3, 100, [&] { return ++calls % 2 == 0; }), 3);
    EXPECT_EQ(calls, 6);
}

TEST(Draws, MissingChoicesAreTheNearestFreeValues) {
    auto small = [](int value, const auto&) { return value > 0 && value != 6; };
    auto near = [](int step) { return 4 + step; };
    EXPECT_THAT(wrongChoices(
                    4, 5, [](auto&) { return 8; }, small, near),
                ElementsAre(8, 5, 3, 2));
    EXPECT_THAT(wrongChoices(
                    4, 1, [](auto&) { return 8; }, small, near),
                ElementsAre());
}

TEST(Digits, AreComparedColumnByColumn) {
    EXPECT_THAT(digitsOf(305), ElementsAre(3, 0, 5));
    EXPECT_THAT(digitsOf(305, true), ElementsAre(5, 0, 3));
    EXPECT_THAT(digitsOf(0), ElementsAre(0));
    EXPECT_TRUE(carries(45, 38) && carries(95, 5));
    EXPECT_FALSE(carries(45, 32) || carries(95, 3));
    EXPECT_TRUE(borrows(52, 37) && borrows(82, 7));
    EXPECT_FALSE(borrows(58, 37) || borrows(58, 7));  // the units stand under the units
}

TEST(Digits, MakeNumbersToTakeAway) {
    for (int first = 10; first < 2000; ++first) {
        int without = withoutBorrow(first), with = withBorrowInOnePlace(first);
        EXPECT_FALSE(borrows(first, without)) << first << " - " << without;
        EXPECT_EQ(digitCount(without), digitCount(first));
        EXPECT_LT(with, first);
        EXPECT_GT(with, 0) << first;
    }
}

TEST(Digits, DivideEvenly) {
    EXPECT_THAT(divisors(12), ElementsAre(1, 2, 3, 4, 6, 12));
    EXPECT_THAT(innerDivisors(12), ElementsAre(2, 3, 4, 6));
    EXPECT_THAT(innerDivisors(7), ElementsAre());
    EXPECT_THAT(numbersFrom(5, 4), ElementsAre());
}
