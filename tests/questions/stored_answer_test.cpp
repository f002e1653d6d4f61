/*
 * Checks how a stored answer is shown again: the question with the child's answer marked as right
 * or wrong in its place, and the correction beside it. A second test covers the string of
 * attempts, which is put together from the marks, the status and the number of tries.
 */
#include "questions/stored_answer.h"

#include <gtest/gtest.h>

TEST(StoredAnswer, ShowsWhatTheChildGaveInItsPlace) {
    constexpr int wrong = 0, right = 1, skipped = 2;
    // 48/5=9 leaves 48 - 45 = 3, so the remainder is added to the answer. With two blanks the
    // given text is split: "22" turns 1□+□3 into 12+23, and "3_6" against "3_12" is right in the
    // first blank and wrong in the second. For percentages, the number after ; tells which value
    // was asked: 2 hides the 12, 3 the 400. A skipped question keeps its □ whatever was given, and
    // so do "0/0", "@" and a wrong answer equal to the solution.
    struct {
        const char *topic, *button, *equation, *given;
        int status;
        // correction is empty when the answer was right, and for damaged texts, which have no
        // solution to show.
        const char *question, *correction;
    } cases[] = {
        {"Addition", "txt_2DigitAdd", "48+26=74", "74", right, "48+26=<right>74</right>", ""},
        {"Division", "txt_2DigitDiv", "48/4=12", "13", wrong, "48÷4=<wrong>13</wrong>", "12"},
        {"Division", "txt_2DigitDiv", "48/5=9", "9", right, "48÷5=<right>9\u00A0r\u00A03</right>", ""},
        {"Addition", "txt_2DigitAdd", "48+26=74", "0", skipped, "48+26=□", "74"},
        {"Addition", "txt_negative", "(-3) + 5=2", "-2", wrong, "(-3) + 5=<wrong>-2</wrong>", "2"},
        {"Addition", "txt_FindMissingNumber", "1□+□3=35", "22", right, "1<right>2</right>+<right>2</right>3=35", ""},
        {"Addition", "txt_BalanceEquation", "_+7=5+8#6", "5", wrong, "<wrong>5</wrong>+7=5+8", "6"},
        {"Algebra", "txt_Division", "x/4=3;12", "1", wrong, "x÷4=3\nx=<wrong>1</wrong>", "12"},
        {"Algebra", "txt_Multiplication", "x*4=12;3", "1", wrong, "4x=12\nx=<wrong>1</wrong>", "3"},
        {"Algebra", "txt_Medium", "2(4x+3)=30;3", "3", wrong, "2(4x+3)=30\nx=□", "3"},
        {"Algebra", "txt_SimplifyExpressions", "2x+3y-x=x+3y", "x+2y", wrong, "2x+3y-x=<wrong>x+2y</wrong>", "x+3y"},
        {"Exponentiation", "txt_Learnign", "2^3=8", "6", wrong, "2^3=<wrong>6</wrong>", "8"},
        {"Exponentiation", "txt_Division", "5^6÷5^3 = 125", "25", wrong, "5^6÷5^3=<wrong>25</wrong>", "125"},
        {"Squareroot", "txt_CubeRoot", "∛27=3", "4", wrong, "∛27=<wrong>4</wrong>", "3"},
        {"Exponentiation", "txt_negative", "-11^2=121", "-121", wrong, "(-11)^2=<wrong>-121</wrong>", "121"},
        {"Percentage", "txt_FindPart", "12,400,48;1", "48", right, "12%*400=<right>48</right>", ""},
        {"Percentage", "txt_FindPart", "12,400,48;2", "10", wrong, "<wrong>10</wrong>%*400=48", "12"},
        {"Percentage", "txt_FindPart", "12,400,48;3", "10", wrong, "12%*<wrong>10</wrong>=48", "400"},
        {"Fraction", "txt_Addition", "1/4+;2/4;3/4", "3/8", wrong, "1/4+2/4=<wrong>3/8</wrong>", "3/4"},
        {"Fraction", "txt_Fraction3Addition", "1/6+;1/3+;1/2;1/1", "0/0", wrong, "1/6+1/3+1/2=□", "1/1"},
        {"Fraction", "txt_Compare", "1/2;3/4 # <", ">", wrong, "1/2<wrong>></wrong>3/4", "<"},
        {"Fraction", "txt_ChallengeMode", "1/2;3/4 # <", "@", wrong, "1/2□3/4", "<"},
        {"Fraction", "txt_FindMissingNumber", "1/2;-1/6;6/-1#3_12", "3_6", wrong,
         "1/2=<right>3</right>/6=6/<wrong>6</wrong>", "3, 12"},
        {"Decimal", "txt_DecToFracMode", "0.5=1/2", "1/5", wrong, "0.5=<wrong>1/5</wrong>", "1/2"},
        {"Fraction", "txtBasicModeFr", "1/4;1/4", "1/3", wrong, "<wrong>1/3</wrong>", "1/4"},
        {"Addition", "txt_2DigitAdd", "", "", wrong, "", ""},  // damaged ones are shown as they are
        {"Percentage", "txt_FindPart", "12,400", "", wrong, "12,400", ""},
        {"Fraction", "txt_FindMissingNumber", "#", "", wrong, "□", ""},
    };
    for (auto& c : cases) {
        Answer answer;
        answer.ModeName = c.topic, answer.SubModeName = c.button, answer.Equation = c.equation;
        answer.given = c.given, answer.status = c.status;
        StoredAnswer shown = storedAnswer(answer);
        EXPECT_EQ(shown.question, c.question) << c.equation;
        EXPECT_EQ(shown.right, c.correction) << c.equation;
    }
}

TEST(StoredAnswer, TellsEachAttempt) {
    // The marks are joined without commas, so "W,T,C" gives "WTC"; with no marks, status 0 gives a
    // single "W". txt_Sequential keeps only the final "C" of "W,C". txt_MemoryMatch goes by the
    // tries: 3 with a "C" gives two wrong ones before it, "WWC", and 0 still gives "C".
    struct {
        const char *button, *marks;
        int status, retries;
        const char* attempts;
    } cases[] = {
        {"txt_2DigitAdd", "W,T,C", 1, 2, "WTC"}, {"txt_2DigitAdd", "", 0, 1, "W"},
        {"txt_Sequential", "W,C", 1, 2, "C"},    {"txt_MemoryMatch", "C", 1, 3, "WWC"},
        {"txt_MemoryMatch", "C", 1, 0, "C"},     {"txt_2DigitAdd", "T,S", 2, 1, "TS"},
    };
    for (auto& c : cases) {
        Answer answer;
        answer.SubModeName = c.button, answer.marks = c.marks;
        answer.status = c.status, answer.tries = c.retries;
        EXPECT_EQ(attempts(answer), c.attempts) << c.button << " " << c.marks;
    }
}
