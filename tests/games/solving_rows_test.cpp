/*
 * Checks the rows of boxes in which a solution is written, and the StepEntry that takes the keys
 * for them. The first tests look at what solvingRows plans: which boxes are new, copied or given,
 * and from which boxes a result comes. Then keys are typed into entries with otherWays or
 * otherEquations, which let a child write a true row other than the planned one. After such a row
 * the entry must go on from what was written, while a slip is judged against the planned row.
 */
#include "games/solving/rows.h"

#include <gtest/gtest.h>

#include "engines/algebra/equation_maker.h"
#include "engines/expressions/solution_steps.h"
#include "games/solving/lesson.h"
#include "questions/worked_rounds.h"

namespace {
// Needs an expression with at least one step to work out, since the answer is taken from the last
// step.
WorkedQuestion mixed(const std::string& expression) {
    auto steps = stepsOf(expression);
    return WorkedQuestion{expression, steps.back().after, steps};
}

// What is copied from the row before stands in < >, what fills itself in | |.
std::vector<std::string> drawn(const WorkedQuestion& question, Solving kind, bool choices = false) {
    std::vector<std::string> rows;
    for (const StepRow& row : solvingRows(question, kind, choices)) {
        std::string text;
        // A typed box gets no marks, so in |=| 14 - <7> the 14 and the minus are to be written,
        // the = is given and the 7 is copied.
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
    // In the second row below the question 2 + 6 has become 8 and its brackets are gone, while the
    // power is still waiting: 2 and its exponent are copied.
    EXPECT_EQ(drawn(mixed("{(2+2*3)}*2^2"), Solving::Mixed)[2], "|=| 8 × <2> |^| <2>");
}

TEST(SolvingRows, EquationsAreTypedWithoutTheirLetters) {
    auto question = *EquationMaker().draw(false, "2x+5=11");
    EXPECT_EQ(drawn(question, Solving::Equation),
              (Rows{"|2| |x| |+| |5| |=| |11|", "2 |x| |=| 11 - 5", "2 |x| |=| 6", "|x| |=| 6 |÷| 2", "|x| |=| 3"}));
    // With choices the steps between are left out, so the row after the question already holds the
    // result. A result of several terms then stays in one box, as 6x+3y below.
    EXPECT_EQ(drawn(question, Solving::Equation, true)[1], "|x| |=| 3");
    auto terms = *ExpressionMaker().draw("2x+3y+4x");
    EXPECT_EQ(drawn(terms, Solving::Simplify)[1], "|=| 6 |x| + 3 |y|");
    EXPECT_EQ(drawn(terms, Solving::Simplify, true)[1], "|=| 6x+3y");
}

TEST(SolvingRows, EachResultKnowsWhereItComesFrom) {
    auto rows = solvingRows(mixed("12+2*(8-2)"), Solving::Mixed, false);
    EXPECT_EQ(rows[1].boxes[5].work, "(8-2)");
    // The indices count boxes of the row above and include the brackets: in 12+2*(8-2) the bracket
    // opens at 4 and closes at 8. A number that is merely copied, like the 12 in the last row, has
    // no work.
    EXPECT_EQ(rows[1].boxes[5].from, (std::vector{4, 5, 6, 7, 8}));
    EXPECT_EQ(rows[2].boxes[3].work, "2*6");
    EXPECT_EQ(rows[2].boxes[3].from, (std::vector{3, 4, 5}));
    EXPECT_EQ(rows[2].boxes[1].work, "");
    rows = solvingRows(mixed("(√16-2)+12÷2-√16"), Solving::Mixed, false);
    EXPECT_EQ(rows[1].boxes[2].from, (std::vector{1, 2}));
    EXPECT_EQ(rows[1].boxes[11].from, (std::vector{11, 12})) << "equal roots are worked out together";
}

// The keys hold digits alone, as the signs are filled in. 9-4-3 may go on as 9−7, because 4 and 3
// are taken away together, but for 9-4+3 the same keys are wrong: 9−7 is 2 and not 8. Swapped sums
// and products count as well, so 3+24 stands for 24+3.
TEST(SolvingRows, AnyTrueRowThatFitsTheBoxesCounts) {
    const struct {
        const char *question, *typed, *written;  // signs write themselves
    } all[] = {{"13+4+3", "137", "=13+7"},
               {"13+4+3", "416", "=4+16"},
               {"4+1*8", "84", "=8+4"},
               {"5*(2+4)-2", "652", "=6×5-2"},
               {"2*3+4*5", "2032", "=20+3×2"},
               {"9-4-3", "97", "=9-7"},
               {"2*12+3", "324", "=3+24"},
               {"(2+3*4)-7", "1227", "=(12+2)-7"},
               {"9-4+3", "97", ""},
               {"2+3*4", "520", ""},
               {"2*1+2", "41", ""},
               {"2*3^2", "32", ""}};
    for (const auto& [question, keys, written] : all) {
        SCOPED_TRACE(std::string(question) + ": " + keys);
        StepEntry entry(solvingRows(mixed(question), Solving::Mixed, false), StepBox::Sign, otherWays);
        Verdict verdict = Verdict::Unfinished;
        // Typing ends with the first verdict, so the keys left over after a slip are not sent.
        for (const char* key = keys; *key && verdict == Verdict::Unfinished; ++key) verdict = entry.type({*key});
        if (*written)
            EXPECT_EQ(entry.written(1), written);
        else
            EXPECT_EQ(verdict, Verdict::Wrong);
        if (*written) EXPECT_EQ(entry.row(), 2);
    }
}

TEST(SolvingRows, AChildsOwnOrderStaysAboveZero) {
    const struct {
        // The child writes 5−9+12 for 12−9+5. From left to right that would pass through −4, so
        // the next row adds first: 5+12 is 17, which gives 17−9. The second case shows the same
        // inside brackets, with the rest of the row kept.
        const char *question, *typed, *next;
    } all[] = {{"12-3^2+5", "5912", "=17-9"}, {"{12-3^2+5}*2+1", "591221", "={17-9}×2+1"}};
    for (const auto& [question, typed, next] : all) {
        StepEntry entry(solvingRows(mixed(question), Solving::Mixed, false), StepBox::Sign, otherWays);
        for (const char* key = typed; *key; ++key) EXPECT_EQ(entry.type({*key}), Verdict::Unfinished) << question;
        ASSERT_EQ(entry.row(), 2) << question;
        std::string planned;
        for (const StepBox& box : entry.rows()[2].boxes) planned += box.text;
        EXPECT_EQ(planned, next);
    }
}

TEST(SolvingRows, EquationsGoOnInTheChildsOwnOrder) {
    StepEntry entry(solvingRows(*EquationMaker().draw(false, "12x-40=8"), Solving::Equation, false), StepBox::Sign,
                    otherEquations);
    // The planned order would be 8+40. The keys 4, 0, 8 swap the two numbers, and the entry has to
    // accept them without a verdict in between.
    for (const char* digit : {"1", "2", "4", "0", "8"}) EXPECT_EQ(entry.type(digit), Verdict::Unfinished);
    EXPECT_EQ(entry.written(1), "12x=40+8");
    EXPECT_EQ(entry.row(), 2);
    const auto lesson = lessonSteps(entry.rows(), Solving::Equation);
    ASSERT_EQ(lesson.size(), 4u);
    EXPECT_EQ(lesson[0].caption, "−40 → +40");
    // In 12x=40+8 the 40 has index 3, behind 12, x and =. The lesson must point there and not to
    // where the planned row had it.
    EXPECT_EQ(lesson[0].to, std::vector{3}) << "where the child has written it";
    EXPECT_EQ(lesson[1].caption, "40 + 8 = 48");
}

TEST(SolvingRows, AnyEquationThatFollowsCounts) {
    const struct {
        const char *question, *typed, *written;  // signs write themselves
    } all[] = {{"8x÷4+1=17", "2117", "2x+1=17"},
               {"6x÷4+3=9", "3618", "3x+6=18"},
               {"2(4x+2)=28", "4214", "4x+2=14"},
               {"2(8x-18)=12", "493", "4x-9=3"},
               {"2x-6-2=16", "2618", "2x-6=18"},
               {"3x+4+5=21", "3416", "3x+4=16"},
               {"4(6x-9)=4(4x-1)", "6941", "6x-9=4x-1"},
               {"8x÷4+1=17", "8117", ""},
               {"2(4x+2)=28", "4228", ""},
               {"2x-6-2=16", "2416", ""},
               {"10x+12x=22", "2223", ""},  // 2x = 2 is over by then
               {"5x+7x=48", "14", ""}};     // no 1x = 4, where 14x was meant
    for (const auto& [question, keys, written] : all) {
        SCOPED_TRACE(std::string(question) + ": " + keys);
        StepEntry entry(solvingRows(*EquationMaker().draw(false, question), Solving::Equation, false), StepBox::Sign,
                        otherEquations);
        for (const char* key = keys; *key; ++key) entry.type({*key});
        // Reaching row 2 shows that row 1 was accepted, so this must happen exactly where a text
        // is expected.
        EXPECT_EQ(entry.row() == 2, *written != 0);
        if (*written) EXPECT_EQ(entry.written(1), written);
    }
}

// Its first half may begin another true row, of other widths.
TEST(SolvingRows, ASlipStandsInTheBoxesOfThePlannedRow) {
    // The first keys may fit another true row, whose boxes can have other widths. Once the row
    // turns out wrong, the boxes must be those of the plan again: 8-428 is a slip in the sign of
    // 8x+4=28.
    const struct {
        const char *question, *typed, *planned;
        unsigned filled = 0;
    } all[] = {{"2(4x+2)=28", "8-428", "8x+4=28"},
               {"10x-4=12-6", "10+46", "10x-4=6"},
               {"2x+3+4=19", "1719", "2x+7=19", StepBox::Sign},
               {"2(4x+2)=28", "4215", "4x+2=14", StepBox::Sign}};  // that was the child's own row
    for (const auto& [question, keys, planned, filled] : all) {
        SCOPED_TRACE(std::string(question) + ": " + keys);
        StepEntry entry(solvingRows(*EquationMaker().draw(false, question), Solving::Equation, false), filled,
                        otherEquations);
        Verdict verdict = Verdict::Unfinished;
        // Unlike in the test of mixed expressions, the keys go on whatever the verdict is, and the
        // last one is compared.
        for (const char* key = keys; *key; ++key) verdict = entry.type({*key});
        EXPECT_EQ(verdict, Verdict::Wrong);
        std::string row;
        for (const StepBox& box : entry.rows()[1].boxes) row += box.text;
        EXPECT_EQ(row, planned);
    }
}

TEST(SolvingRows, AMinusStaysWithItsDivisor) {
    StepEntry entry(solvingRows(*EquationMaker().draw(false, "0=+x"), Solving::Equation, false), 0, otherEquations);
    while (entry.rows()[entry.row()].boxes.back().text != "1") entry.write(entry.now().text);
    // Signs are typed here too, as filled is 0. Whatever the entry makes of these keys, the row
    // must not end up with a division by 0.
    for (const char* key : {"1", "-", "0"}) entry.type(key);
    EXPECT_EQ(entry.written(entry.row()).find("÷0"), std::string::npos);
}

TEST(SolvingRows, WhoeverWritesSignsMayGoOnWithAnyTrueOne) {
    StepEntry entry(solvingRows(mixed("2*4÷4+6"), Solving::Mixed, false), 0, otherWays);
    // 4÷4 is worked out before 2×4, which leaves 2×1+6. The planned order from left to right would
    // start with 8, but the value is the same.
    for (const char* key : {"2", "×", "1", "+", "6"}) EXPECT_EQ(entry.type(key), Verdict::Unfinished);
    EXPECT_EQ(entry.row(), 2);
    EXPECT_EQ(entry.now().work, "2*1") << "the next row goes on from there";
}

TEST(SolvingRows, ASumOfTwoNumbersCanBeWorkedOutApart) {
    auto sums = [](const std::string& question) {
        Rows all;
        for (const StepRow& row : solvingRows(mixed(question), Solving::Mixed, false))
            for (const StepBox& box : row.boxes)
                if (!box.work.empty()) all.push_back(sumOf(box));
        return all;
    };
    EXPECT_EQ(sums("(12÷4)*√16"), (Rows{"12÷4", "", "3*4"}));
    EXPECT_EQ(sums("(7+14)*(4÷4)"), (Rows{"7+14", "4÷4", "21*1"}));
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
                // A row needs at least as many boxes to type as it has results, or one of them
                // could not be written. It may have more, because one step can fill several boxes.
                EXPECT_GE(std::count_if(rows[row].boxes.begin(), rows[row].boxes.end(), isNew), results)
                    << question.equation << " " << row;  // equal powers and roots are worked out together
            }
            // The answer must stand alone in the last box, so that finishing the last row means
            // giving the answer.
            EXPECT_EQ(rows.back().boxes.back().text, question.answer);
        }
    }
}
