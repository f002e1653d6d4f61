/*
 * Checks the worked solutions of equations and expressions, both against fixed rows and by putting
 * numbers into every step. Fixed cases compare part, result and the whole line after each step.
 * For drawn questions the right text isn't known, so the answer is put into the equation and into
 * each line that follows, and both sides must have the same value. Expressions have no such answer
 * and are valued at several points instead.
 */
#include "engines/algebra/equation_maker.h"

#include <gtest/gtest.h>

#include <set>

#include "engines/algebra/solution.h"
#include "engines/algebra/terms.h"
#include "platform/data/characters.h"
#include "platform/data/random.h"

namespace {
struct Worked {
    std::string question, answer;
    std::vector<std::string> rows;  // part>result>all of it
};

std::vector<std::string> rowsOf(const WorkedQuestion& question) {
    std::vector<std::string> rows;
    for (auto& step : question.steps) rows.push_back(step.part + ">" + step.result + ">" + step.after);
    return rows;
}

// The same points lie on both: a wrong step can't hide behind an answer that happens to fit.
void expectSameSolution(const std::string& equation, double x) {
    // The checks with ASSERT leave only this function; the caller goes on with its next step. They
    // keep sides[1] and the two values from being read when they aren't there.
    auto sides = split(equation, "=");
    ASSERT_EQ(sides.size(), 2u) << equation;
    auto left = valueOf(sides[0], x), right = valueOf(sides[1], x);
    ASSERT_TRUE(left && right) << equation;
    EXPECT_NEAR(*left, *right, 1e-6) << equation << " with x = " << x;
}

void expectSound(const WorkedQuestion& question) {
    SCOPED_TRACE(question.equation);
    ASSERT_FALSE(question.steps.empty());
    // Takes the answer as a decimal number, so an answer in words or letters would throw here. The
    // equation itself is tested first, then every step with the same x.
    double x = std::stod(question.answer);
    expectSameSolution(question.equation, x);
    // Starts the chain with the question itself, so the first step is also checked for where it
    // begins.
    WorkStep before;
    before.after = question.equation;
    for (auto& step : question.steps) {
        // Products of one bracket share row and equation.
        bool isSameChange = step.row == before.row && step.after == before.after;
        // In 2(4x+3)=30 the steps 4x*2 and +3*2 both lead to 8x+6=30, so the second one still
        // begins at 2(4x+3)=30. Any other step begins where the one before it ended.
        EXPECT_EQ(step.before, isSameChange ? before.before : before.after);
        // Rows never go back and never leave a gap.
        EXPECT_TRUE(step.row == before.row || step.row == before.row + 1);
        expectSameSolution(step.after, x);
        before = step;
    }
    EXPECT_EQ(question.steps.back().after, "x=" + question.answer);
}
}  // namespace

TEST(Algebra, SolvesStepByStep) {
    // The pattern of most cases: +12 changes sides as -12, then 27-12 is worked out, then both
    // sides are divided. A fraction is shortened in its row, 6÷4 to 3÷2, while the answer is
    // written 1.5. For x^2=16 only the positive root is given, and x=5 is solved without any step.
    const Worked cases[] = {
        {"3x+12=27", "5", {"+12>-12>3x=27-12", "27-12>15>3x=15", "÷3>÷3>x=15÷3", "15÷3>5>x=5"}},
        {"2(4x+3)=30",
         "3",
         {"4x*2>+8x>8x+6=30", "+3*2>+6>8x+6=30", "+6>-6>8x=30-6", "30-6>24>8x=24", "÷8>÷8>x=24÷8", "24÷8>3>x=3"}},
        {"x÷4+2=5", "12", {"+2*4>+8>x+8=20", "5*4>20>x+8=20", "+8>-8>x=20-8", "20-8>12>x=12"}},
        {"(2x+4)÷2=5", "3", {"5*2>10>2x+4=10", "+4>-4>2x=10-4", "10-4>6>2x=6", "÷2>÷2>x=6÷2", "6÷2>3>x=3"}},
        {"√16+2x=10", "3", {"√16>4>4+2x=10", "4>-4>2x=10-4", "10-4>6>2x=6", "÷2>÷2>x=6÷2", "6÷2>3>x=3"}},
        {"2x^2=32", "4", {"÷2>÷2>x^2=32÷2", "32÷2>16>x^2=16", "√16>4>x=4"}},
        {"x^2+3=19", "4", {"+3>-3>x^2=19-3", "19-3>16>x^2=16", "√16>4>x=4"}},
        {"x+3^2=10", "1", {"+3^2>+9>x+9=10", "+9>-9>x=10-9", "10-9>1>x=1"}},
        {"5+2x-2x+x=7", "2", {"2x-2x+x>x>5+x=7", "5>-5>x=7-5", "7-5>2>x=2"}},
        {"4-x=1", "3", {"4>-4>-x=1-4", "1-4>-3>-x=-3", "÷-1>÷-1>x=-3÷-1", "-3÷-1>3>x=3"}},
        {"4x=6", "1.5", {"÷4>÷4>x=6÷4", "6÷4>3÷2>x=3÷2"}},
        {"x=5", "5", {}},
    };
    for (const Worked& worked : cases) {
        auto question = solved(worked.question);
        ASSERT_TRUE(question) << worked.question;
        EXPECT_EQ(question->answer, worked.answer) << worked.question;
        EXPECT_EQ(rowsOf(*question), worked.rows) << worked.question;
    }
}

TEST(Algebra, RefusesWhatHasNoAnswer) {
    // Refused are equations without a single solution, with a root that isn't whole or a division
    // by zero, with brackets inside brackets, and text that is no equation at all.
    for (const char* equation : {"", "3x+2", "2x=2x", "5+2x-2x=7", "x^2=-4", "√5+x=7", "3x+=4", "x=1=2", "x^2+x=6",
                                 "2^(2)=x", "x=5÷0", "2(3(x+1))=12"})
        EXPECT_FALSE(solved(equation)) << equation;
    EquationMaker maker;
    // The maker is stricter than the solver: x would be 12.5 in the first and -3 in the second.
    // -2x+10=4 is refused although x is 3, and x=5 leaves nothing to solve.
    for (const char* equation : {"2x=25", "x+5=2", "-2x+10=4", "x=10000", "x=5"})
        EXPECT_FALSE(maker.draw(false, equation)) << equation;
    EXPECT_EQ(maker.draw(false, "2x+4=10")->answer, "3");
    EXPECT_FALSE(maker.draw(false)) << "there are no templates for no difficulty";
}

TEST(Algebra, SimplifiesStepByStep) {
    // Brackets are multiplied out first, one product after the other in the same line, and then
    // like terms are gathered: +15-7 becomes 8. The last line can keep another order than the
    // answer, 6x+8+4y against 6x+4y+8. Putting terms in order is no step, so 8-3x has an answer
    // but no rows.
    const Worked cases[] = {
        {"3(2x+5)+4y-7", "6x+4y+8", {"2x*3>+6x>6x+15+4y-7", "+5*3>+15>6x+15+4y-7", "+15-7>8>6x+8+4y"}},
        {"2(3x+4y+5)", "6x+8y+10", {"3x*2>+6x>6x+8y+10", "+4y*2>+8y>6x+8y+10", "+5*2>+10>6x+8y+10"}},
        {"5x+3y-2x+4y+7", "3x+7y+7", {"5x-2x>3x>3x+3y+4y+7", "3y+4y>7y>3x+7y+7"}},
        {"7-2(x+3y)", "-2x-6y+7", {"x*-2>-2x>7-2x-6y", "+3y*-2>-6y>7-2x-6y"}},
        {"2x^2+3x+x", "2x^2+4x", {"3x+x>4x>2x^2+4x"}},
        {"8-3x", "-3x+8", {}},
        {"x+5", "x+5", {}},
    };
    for (const Worked& worked : cases) {
        auto question = simplified(worked.question);
        ASSERT_TRUE(question) << worked.question;
        EXPECT_EQ(question->answer, worked.answer) << worked.question;
        EXPECT_EQ(rowsOf(*question), worked.rows) << worked.question;
    }
    for (const char* expression : {"", "x÷4+2", "3x2", "12√16", "(x+1)", "2x="})
        EXPECT_FALSE(simplified(expression)) << expression;
}

TEST(Algebra, SolvesAGivenEquation) {
    // The letter may stand on either side. Where solved gives nothing for 2x=2x, this one tells in
    // words whether every x fits or none.
    const std::pair<const char*, const char*> equations[] = {{"2x+3=7", "x = 2"},
                                                             {"-x=4", "x = -4"},
                                                             {"3=x-1", "x = 4"},
                                                             {"x=x", "Infinite solutions"},
                                                             {"x+1=x", "No solution"}};
    for (auto& [equation, solution] : equations)
        EXPECT_EQ(EquationMaker::solveEquation(equation), solution) << equation;
}

TEST(Algebra, CutsEquationsIntoTerms) {
    // Each term is written as text, x if it has a letter, sign, number of its bracket, and r on
    // the right side. A factor before a bracket belongs to it, as the 2 in 2(4x+3), and so does a
    // divisor after it. A closing bracket is read with what follows: )= is one term, and neither
    // it nor the 30 is marked r.
    const std::pair<const char*, const char*> cases[] = {
        {"3x+12=27", "3x,x,,0 +12,,+,0 =,,,0r 27,,,0r "},
        {"x÷4+2=5", "x÷4,x,÷,0 +2,,+,0 =,,,0r 5,,,0r "},
        {"2(4x+3)=30", "2,,,1 (4x,x,(,1 +3,,+,1 )=,,),0 30,,,0 "},
        {"(2x+4)÷2=5", "(2x,x,(,1 +4,,+,1 )÷2,,÷,1 =,,,0r 5,,,0r "},
        {"5+√16-2y^2", "5,,,0 +√16,,+,0 -2y^2,x,-,0 "},
        {"-3=x", "-3,,-,0 =,,,0r x,x,,0r "},
    };
    for (auto& [equation, expected] : cases) {
        std::string found;
        for (const AlgebraTerm& term : termsOf(equation))
            found += term.text + "," + (term.hasLetter ? "x," : ",") + term.sign + "," +
                     std::to_string(term.bracketId) + (term.isRightSide ? "r " : " ");
        EXPECT_EQ(found, expected) << equation;
    }
}

// Every line of the assets has to give questions, not only be in the list.
TEST(Algebra, EveryEquationTemplateGivesSoundQuestions) {
    for (const EquationShape& shape : algebraTemplates())
        for (bool withRoot : {false, true}) {
            int good = 0;
            for (int i = 0; i < 60; ++i) {
                // Shapes of level 2 are filled by another function that doesn't take withRoot, so
                // for them both rounds of the loop do the same.
                std::string equation =
                    shape.levels == "2" ? filledByCount(shape.pattern, 30) : filled(shape, 30, withRoot);
                auto question = equation.empty() ? std::nullopt : solved(equation);
                // Random numbers don't always fit: a try without a solution, or with a negative or
                // broken answer, is passed over and not counted as a failure.
                if (!question || question->answer.find_first_of(".-") != std::string::npos) continue;
                expectSound(*question);
                ++good;
            }
            // Guards against a template that hardly ever works out, which the skipping above would
            // otherwise hide.
            EXPECT_GT(good, 10) << shape.pattern << " " << withRoot;
        }
}

TEST(Algebra, RoundsHardlyRepeatThemselves) {
    EquationMaker maker;
    for (auto [difficulty, filter] : {std::pair{2, "X"}, {3, "X"}, {3, "X^2"}, {3, "X^3"}}) {
        maker.setLevel(30, difficulty, filter);
        std::set<std::string> different;
        for (int i = 0; i < 200; ++i) {
            auto question = maker.draw(i % 2);
            ASSERT_TRUE(question);
            expectSound(*question);
            // With the filter X no power may appear, and with X^2 or X^3 each question must have
            // one.
            EXPECT_EQ(question->equation.find("x^") != std::string::npos, std::string(filter) != "X");
            different.insert(question->equation);
        }
        EXPECT_GT(different.size(), 150u) << difficulty << filter;
    }
    // Comes after the draws with X^3 on purpose: had the maker written the filter into the shared
    // list, it would show here.
    for (const EquationShape& shape : algebraTemplates())
        EXPECT_EQ(shape.pattern.find("X^3"), std::string::npos) << "a filter doesn't change what is stored";
}

TEST(Algebra, SimplifiedExpressionsStayEqual) {
    ExpressionMaker maker;
    for (int level : {1, 2, 3}) {
        maker.setLevel({level});
        std::set<std::string> different;
        for (int i = 0; i < 500; ++i) {
            auto question = maker.draw();
            ASSERT_TRUE(question);
            SCOPED_TRACE(question->equation);
            // Two different expressions can agree at one point by chance, so three pairs with both
            // signs are tried, and every step between question and answer is valued too.
            for (auto [x, y] : {std::pair{2.0, 7.0}, {-3.0, 5.0}, {11.0, -4.0}}) {
                auto value = valueOf(question->equation, x, y);
                ASSERT_TRUE(value);
                EXPECT_EQ(valueOf(question->answer, x, y), value) << question->answer;
                for (auto& step : question->steps) EXPECT_EQ(valueOf(step.after, x, y), value) << step.after;
            }
            // The same number of terms means that the steps gathered everything and the answer
            // only puts it in order. It needs at least one step in each drawn question.
            EXPECT_EQ(termsOf(question->answer).size(), termsOf(question->steps.back().after).size());
            different.insert(question->equation);
        }
        EXPECT_GT(different.size(), 400u) << level;
    }
}
