/*
 * Turns stored answers back into questions and checks that they match what was asked, or that
 * unreadable ones are refused. replayed fills a KeptAnswer, lets readBack rebuild the question in
 * the shared RoundQuestions::instance and writes it as one line, so a table of texts can cover
 * sums, equations, fractions and stepped questions alike. Figures are drawn and stored first, then
 * read back. Two further tests cover the settings of timed rounds and which questions can be
 * explained.
 */
#include "questions/replay.h"

#include <gtest/gtest.h>

#include "engines/geometry/geometry_maker.h"
#include "platform/data/number.h"
#include "questions/question_generator.h"
#include "questions/topics.h"
#include "store/children.h"

namespace {
// The rebuilt question in one line, whichever kind it is; "": there is none.
std::string replayed(const char* topic, const char* button, const char* equation) {
    KeptAnswer answer;
    answer.ModeName = topic, answer.SubModeName = button, answer.Equation = equation;
    const RoundQuestions& round = RoundQuestions::instance;
    bool isThere = readBack(answer);
    // isThere counts as 1 or 0 here: a success leaves exactly one question in the four lists
    // together, and a refusal leaves none, not even one from an earlier call.
    EXPECT_EQ(round.sums.size() + round.equations.size() + round.fractions.size() + round.stepped.size(), isThere);
    // Each loop returns at its first question, so it serves as a test for a list that isn't empty.
    for (auto& q : round.sums)
        return general(q.first) + " " + q.sign + " " + general(q.second) + " " + general(q.third) + " " +
               general(q.Ans);
    for (auto& q : round.equations)
        return q.firstText + " " + q.sign + " " + q.secondText + " " + q.answerText + " " + q.blankPlace;
    for (auto& q : round.fractions)
        return q.firstText + " " + q.sign + " " + q.secondText + " " + q.thirdText + " " + q.answerText + " " +
               q.firstFactor + q.secondFactor;
    for (auto& q : round.stepped)
        return q.firstText + " " + q.answerText + (q.steps.empty() ? " without a solution" : "");
    return "";
}
}  // namespace

TEST(Replay, RebuildsTheQuestionThatWasAsked) {
    // The text after # or ; holds the solution. "_+7=5+8#6" puts 6 into the blank and gives 6+7.
    // In "1/2;-1/6;6/-1#3_12" each -1 marks a blank: 1/2 = 3/6 = 6/12, so the factors between
    // neighbours are *3 and *2. A number the question doesn't have is written as -1.
    struct {
        const char *topic, *button, *equation, *question;
    } cases[] = {
        {"Addition", "txt_2DigitAdd", "48+26=74", "48 + 26 -1 74"},
        {"Addition", "txt_3NumberAddition", "2+3+4=9", "2 + 3 4 9"},
        {"Division", "txt_4DigitDiv", "4512÷12=376", "4512 / 12 -1 376"},
        {"Decimal", "txt_Subtraction", "4.35-1.2=3.15", "4.35 - 1.2 -1 3.15"},
        {"Squareroot", "txt_CubeRoot", "∛27=3", "27 + -1 -1 3"},
        {"Addition", "txt_BalanceEquation", "_+7=5+8#6", "6+7 + 5+8 6 1"},
        {"BODMAS", "txt_BalanceEquation", "5+8=26-_#13", "5+8 +#- 26-13 13 4"},
        {"Exponentiation", "txt_negative", "(-2)^3=-8", "(-2) + 3 -8 "},
        {"Algebra", "txt_Division", "x/4=3;12", "12 / 4 3 "},
        {"Algebra", "txt_Medium", "2(4x+3)=30;3", "2(4x+3)=30 3"},
        {"Algebra", "txt_SimplifyExpressions", "2x+3y-x=x+3y", "2x+3y-x x+3y"},
        {"BODMAS", "txt_MixOperation", "(2+3)*4=20", "(2+3)*4 20"},
        {"Percentage", "txt_FindPercentage", "12,400,48;2", "n÷100*400=48 12"},
        {"Fraction", "txt_FracToDecMode", "1/2=0.5", "1/2 +   0.5 "},
        {"Fraction", "txt_Fraction3Addition", "1/6+;1/3+;1/2;1/1", "1/6 + 1/3 1/2 1/1 "},
        {"Fraction", "txt_FindMissingNumber", "1/2;-1/6;6/-1#3_12", "1/2 ? -1/6 6/-1 3,12 *3*2"},
    };
    for (auto& c : cases) EXPECT_EQ(replayed(c.topic, c.button, c.equation), c.question) << c.equation;
}

TEST(Replay, DrawsFiguresAgain) {
    std::vector<GeometryQuestion> asked;
    GeometryMaker::addLines(asked, 1, "txt_IdentifyAngles", "2", false);
    KeptAnswer answer;
    answer.ModeName = "Geometry", answer.SubModeName = "txt_IdentifyAngles";
    answer.Equation = GeometryMaker::storedQuestion(asked.at(0));
    // Stops the test when nothing was rebuilt, since the next line needs a figure at 0.
    ASSERT_TRUE(readBack(answer)) << answer.Equation;
    EXPECT_EQ(RoundQuestions::instance.figureAt(0).answerText, asked[0].answerText);
    answer.Equation = "damaged";
    EXPECT_FALSE(readBack(answer));
}

TEST(Replay, RefusesWhatItCantRead) {
    // Some of these lack a part, such as the result in "48+26" or the blank in "1+7=8". Others can
    // be read but don't hold: 12% of 400 is 48, not 49, and 0x=3 has no solution.
    const char* cases[][3] = {{"Addition", "txt_2DigitAdd", "48+26"},
                              {"Addition", "txt_FindMissingNumber", "3+□=7"},
                              {"Addition", "txt_BalanceEquation", "1+7=8"},
                              {"Exponentiation", "txt_Multiplication", "2^2 × 2^3 = 32"},
                              {"Algebra", "txt_Addition", "x5=12;7"},
                              {"Fraction", "txt_Compare", "1/2;1/3;>"},
                              {"Fraction", "txt_FindMissingNumber", "1/2#"},
                              {"Counting", "txt_Counting", ""},
                              {"BODMAS", "txt_MixOperation", "2+)=5"},
                              {"BODMAS", "txt_MixOperation", "2+3=x"},
                              {"Percentage", "txt_Percentage", "12,400;1"},
                              {"Percentage", "txt_Percentage", "12,400,49;1"},
                              {"Percentage", "txt_Percentage", "12,400,48"},
                              {"Algebra", "txt_Hard", "2x+=;3"},
                              {"Algebra", "txt_Hard", "0x=3;3"},
                              {"Algebra", "txt_SimplifyExpressions", "2x+(3=5x"}};
    for (auto& c : cases) EXPECT_EQ(replayed(c[0], c[1], c[2]), "") << c[2];
}

TEST(Topics, KnowWhatTheChildHasChosenForTimedRounds) {
    Children::wake();
    // "soon" is no number, so the timer is expected to be 30, while the digits "23" come back as
    // they were set.
    Children::setChoice("Addition", "ChallengeMode", "timer", "soon");
    Children::setChoice("Addition", "ChallengeMode", "questionDigits", "23");
    TimedSettings settings = timedSettings("Addition", "ChallengeMode");
    EXPECT_EQ(settings.timer, 30);
    EXPECT_EQ(settings.questionDigits, "23");
    EXPECT_EQ(timedSettings("Geometry", "ChallengeMode").NumberOfQuestion, 10);
}

TEST(Replay, OffersWhatCanBeExplained) {
    // Topic and button don't always decide: three numbers are explained for 12+34+5 but not for
    // 1+2+3, and lines only with difficulty "2". A button that is fine in one topic may be refused
    // in another.
    struct {
        const char *topic, *button, *equation, *difficulty;
        bool isExplained;
    } cases[] = {
        {"Subtraction", "txt_4Add4Digit", "", "", true},
        {"Addition", "txt_3NumberAddition", "12+34+5=51", "", true},
        {"Addition", "txt_3NumberAddition", "1+2+3=6", "", false},
        {"Geometry", "txt_IdentifyLines", "", "2", true},
        {"Geometry", "txt_IdentifyLines", "", "", false},
        {"Exponentiation", "txt_Addition", "", "", false},
        {"Squareroot", "txt_CubeRoot", "", "", true},
        {"FunMath", "txt_2DigitAdd", "", "", false},
        {"Addition", "txt_1DigitAdd", "", "", false},
    };
    for (auto& c : cases)
        EXPECT_EQ(isExplained(c.topic, c.button, c.equation, c.difficulty), c.isExplained)
            << c.topic << " " << c.button << " " << c.equation;
}
