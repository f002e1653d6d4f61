/*
 * Checks the forms, which turn a stored equation into a question and back, and shownAnswer, which
 * puts what the child gave into that question with right and wrong tags and adds a correction.
 * Topic and button go with the equation, since the same kind of text can mean different questions.
 * Some tests call one form's read and write directly, others go through isReadable or shownAnswer.
 * Text that can't be read must be refused, or shown without a correction. The wording depends on
 * the language chosen last, so tests with percentages choose it first.
 */
#include "questions/forms/forms.h"
#include "questions/forms/balance.h"
#include "questions/forms/conversion.h"
#include "questions/forms/find_x.h"
#include "questions/forms/fraction.h"
#include "questions/forms/line.h"
#include "questions/forms/percentage.h"
#include "questions/forms/power.h"
#include "questions/forms/root.h"
#include "questions/forms/sum.h"
#include "questions/forms/worked.h"

#include <gtest/gtest.h>

#include "locale/locale.h"
#include "platform/world/world.h"

namespace {
// Sets only what identifies the question. What the child gave, the status and the way of answering
// keep their defaults until a test sets them.
KeptAnswer stored(const char* topic, const char* button, const std::string& equation) {
    KeptAnswer answer;
    answer.topic = topic, answer.button = button, answer.equation = equation;
    return answer;
}
}  // namespace

// Each row gives the stored answer, then the expected question and correction. The given value
// takes the place of the unknown and is tidied on the way: 043 for 158-116 is shown as 43, tagged
// wrong, with 42 as the correction. A skipped question keeps its box. The correction is empty when
// the status is right, and also when the equation can't be read.
TEST(Forms, ShowWhatTheChildGaveInItsPlace) {
    World world;  // a percentage is asked in words
    // The percentage rows expect the English "of", so the language must be set before the first
    // call of shownAnswer.
    Languages::choose("EN");
    constexpr int wrong = 0, right = 1, skipped = 2;
    // Digits given for several gaps run from the highest column to the lowest, not from left to
    // right. In 4□+25=□6 the tens are missing in □6 and the ones in 4□, so 67 puts the 6 before
    // the last 6 and the 7 after the 4. In fraction rows -1 marks a gap and the values after #
    // fill the gaps in turn: 1/2;-1/6;6/-1#3_12 is 1/2=3/6=6/12. In percentages the number after
    // the semicolon picks what is asked: 1 the 48, 2 the 12, 3 the 400.
    struct {
        const char *topic, *button, *equation, *given;
        int status;
        const char *question, *correction;
    } cases[] = {
        {"Addition", "txt_2DigitAdd", "48+26=74", "74", right, "48+26=<right>74</right>", ""},
        {"Subtraction", "txt_3DigitSub", "158-116=42", "043", wrong, "158-116=<wrong>43</wrong>", "42"},
        {"Division", "txt_2DigitDiv", "48/4=12", "13", wrong, "48÷4=<wrong>13</wrong>", "12"},
        {"Division", "txt_2DigitDiv", "48/5=9", "9", right, "48÷5=<right>9\u00A0r\u00A03</right>", ""},
        {"Division", "txt_2DigitDiv", "48/5=9", "9", wrong, "48÷5=□", "9\u00A0r\u00A03"},  // of older versions
        {"Division", "txt_2DigitDiv", "48/5=9", "9r2", wrong, "48÷5=<right>9</right>\u00A0r\u00A0<wrong>2</wrong>",
         "9\u00A0r\u00A03"},
        {"Division", "txt_2DigitDiv", "48/4=12", "12r1", wrong, "48÷4=<right>12</right>\u00A0r\u00A0<wrong>1</wrong>",
         "12\u00A0r\u00A00"},
        {"Subtraction", "txt_FindMissingNumber", "□□3-462=12□", "481", wrong,
         "<wrong>4</wrong><right>8</right>3-462=12<right>1</right>", "583-462=121"},
        {"Fraction", "txt_FindMissingNumber", "1/2;-1/6#3", "4", right, "1/2=<right>3</right>/6", ""},  // a second try
        {"Addition", "txt_2DigitAdd", "48+26=74", "0", skipped, "48+26=□", "74"},
        {"Addition", "txt_negative", "(-3) + 5=2", "-2", wrong, "(-3) + 5=<wrong>-2</wrong>", "2"},
        {"Addition", "txt_FindMissingNumber", "4□+25=□6", "61", right, "4<right>1</right>+25=<right>6</right>6", ""},
        {"Addition", "txt_FindMissingNumber", "4□+25=□6", "67", wrong, "4<wrong>7</wrong>+25=<right>6</right>6",
         "41+25=66"},
        {"Addition", "txt_FindMissingDigit", "□□+25=74", "48", wrong, "<wrong>48</wrong>+25=74", "49"},
        {"Subtraction", "txt_FindMissingNumber", "5□-□7=14", "", skipped, "5□-□7=14", "51-37=14"},
        {"Multiplication", "txt_FindMissingNumber", "959*□=7672", "18", wrong, "959*<wrong>18</wrong>=7672", "8"},
        {"Addition", "txt_BalanceEquation", "_+7=5+8#6", "5", wrong, "<wrong>5</wrong>+7=5+8", "6"},
        {"Addition", "txt_2DigitAdd", "37+_=100#63", "73", wrong, "37+<wrong>73</wrong>=100", "63"},
        {"Algebra", "txt_Division", "x/4=3;12", "1", wrong, "x÷4=3\nx=<wrong>1</wrong>", "12"},
        {"Algebra", "txt_Multiplication", "x*4=12;3", "1", wrong, "4x=12\nx=<wrong>1</wrong>", "3"},
        {"Algebra", "txt_Medium", "2(4x+3)=30;3", "3", wrong, "2(4x+3)=30\nx=□", "3"},
        {"Algebra", "txt_Medium", "4x÷3+2=10;6", "5", wrong, "4x/3+2=10\nx=<wrong>5</wrong>", "6"},
        {"Algebra", "txt_SimplifyExpressions", "2x+3y-x=x+3y", "x+2y", wrong, "2x+3y-x=<wrong>x+2y</wrong>", "x+3y"},
        {"Exponentiation", "txt_Learnign", "2^3=8", "6", wrong, "2^3=<wrong>6</wrong>", "8"},
        {"Exponentiation", "txt_Division", "5^6÷5^3 = 125", "25", wrong, "5^6÷5^3=<wrong>25</wrong>", "125"},
        {"Squareroot", "txt_CubeRoot", "∛27=3", "4", wrong, "∛27=<wrong>4</wrong>", "3"},
        {"Exponentiation", "txt_negative", "-11^2=121", "-121", wrong, "(-11)^2=<wrong>-121</wrong>", "121"},
        {"Percentage", "txt_FindPart", "12,400,48;1", "48", right, "12%\u00A0of\u00A0400=<right>48</right>", ""},
        {"Percentage", "txt_FindPart", "12,400,48;2", "10", wrong, "<wrong>10</wrong>%\u00A0of\u00A0400=48", "12"},
        {"Percentage", "txt_FindPart", "12,400,48;3", "10", wrong, "12%\u00A0of\u00A0<wrong>10</wrong>=48", "400"},
        {"Fraction", "txt_Addition", "1/4+;2/4;3/4", "3/8", wrong, "1/4+2/4=<wrong>3/8</wrong>", "3/4"},
        {"Fraction", "txt_Fraction3Addition", "1/6+;1/3+;1/2;1/1", "0/0", wrong, "1/6+1/3+1/2=□", "1/1"},
        {"Fraction", "txt_Compare", "1/2;3/4 # <", ">", wrong, "1/2 <wrong>></wrong> 3/4", "<"},
        {"Fraction", "txt_ChallengeMode", "1/2;3/4 # <", "@", wrong, "1/2 ∘ 3/4", "<"},
        {"Fraction", "txt_FindMissingNumber", "1/2;-1/6;6/-1#3_12", "3_6", wrong,
         "1/2=<right>3</right>/6=6/<wrong>6</wrong>", "1/2=3/6=6/12"},
        {"Fraction", "txt_FindMissingNumber", "1/2;-1/6;6/-1#3_12", "3__", skipped, "1/2=<right>3</right>/6=6/□",
         "1/2=3/6=6/12"},  // the time was up
        {"Fraction", "txt_FindMissingNumber", "1/2;-1/6;6/-1#3_12", "3_", right, "1/2=<right>3</right>/6=6/□", ""},
        {"Fraction", "txt_FindMissingNumber", "1/2;-1/6;6/-1#3_12", "2__", skipped, "1/2=<wrong>2</wrong>/6=6/□",
         "1/2=3/6=6/12"},
        {"BODMAS", "txt_MixOperation", "6÷3+4*5-3=19", "18", wrong, "6÷3+4*5-3=<wrong>18</wrong>", "19"},
        {"Decimal", "txt_DecToFracMode", "0.5=1/2", "1/5", wrong, "0.5=<wrong>1/5</wrong>", "1/2"},
        {"Fraction", "txtBasicModeFr", "1/4;1/4", "1/3", wrong, "<wrong>1/3</wrong>", "1/4"},
        {"Geometry", "txt_FindPerimeter", "20_1_0_0_0_0_0_1,2,3,4_5,5,5,5_1_5_0_5_0_0_0_0_0_0_cm", "21", wrong,
         "P=<wrong>21 cm</wrong>", "20 cm"},
        {"Geometry", "txt_FindPerimeter", "20_1_0_0_0_0_0_1,2,3,4_5,5,5,5_1_5_0_5_0_0_0_0_0_0_cm", "21cm", wrong,
         "P=<wrong>21 cm</wrong>", "20 cm"},
        {"Geometry", "txt_FindArea", "27.60_3_0_0_0_0_0_2,3_8,8,8_1.333333_8_0_6.9_0_0_0_0_0_0_m²", "37.6m²", wrong,
         "A=<wrong>37.6 m²</wrong>", "27.6 m²"},
        {"Geometry", "txt_FindArea", "25_1_0_0_0_0_0_1,2,3,4_5,5,5,5_1_5_0_5_0_0_0_0_0_0_cm²", "A1 = a³", wrong,
         "A1=<wrong>a³</wrong>", "A=25 cm²"},
        {"Geometry", "txt_FindPerimeter", "20_1_0_0_0_0_0_1,2,3,4_5,5,5,5_1_5_0_5_0_0_0_0_0_0_cm", " P = 5 a", wrong,
         "P=<wrong>5 a</wrong>", "20 cm"},                     // of older versions
        {"Addition", "txt_2DigitAdd", "", "", wrong, "", ""},  // damaged ones are shown as they are
        {"Percentage", "txt_FindPart", "12,400", "", wrong, "12,400", ""},
        {"Fraction", "txt_FindMissingNumber", "#", "", wrong, "□", ""},
        {"Addition", "txt_FindMissingDigit", "2+□000000000000000000=5", "4", wrong, "2+□000000000000000000=5", ""},
    };
    for (auto& c : cases) {
        Answer answer;
        answer.topic = c.topic, answer.button = c.button, answer.equation = c.equation;
        // The status is set apart from the given text because it changes what is shown. For 48/5 a
        // plain 9 with the status right appears as 9 r 3, but with the status wrong it leaves a
        // box and moves 9 r 3 to the correction.
        answer.given = c.given, answer.status = c.status;
        ShownAnswer shown = shownAnswer(answer);
        EXPECT_EQ(shown.question, c.question) << c.equation;
        EXPECT_EQ(shown.right, c.correction) << c.equation;
    }
}

TEST(Forms, DigitsThatWereChosenTogetherAreWrongTogether) {
    Answer answer = stored("Addition", "txt_FindMissingNumber", "4□+25=□6");
    // Typed digits are judged one by one, so 67 would have a right 6 and a wrong 7. As one picked
    // choice the pair stands or falls as a whole, and both are tagged wrong.
    answer.given = "67", answer.answeredBy = Answer::Picked;
    EXPECT_EQ(shownAnswer(answer).question, "4<wrong>7</wrong>+25=<wrong>6</wrong>6");
}

TEST(Forms, ASlipOnTheWayHasItsRowAndTheAnswerIsTheChilds) {
    // In the given text the part before the first semicolon is the answer, and the part after it
    // is a step that is already tagged and gets a row of its own. A right answer stays right in
    // spite of a wrong step: 2^2 is 4 although the step says 2×3. For a wrong or empty answer the
    // correction follows in brackets on the same row as the answer, as (4) or (3).
    struct {
        const char *topic, *button, *equation, *given, *question;
    } cases[] = {
        {"Exponentiation", "txt_Learnign", "2^2=4", "4;=2×<wrong>3</wrong>",
         "2^2=<right>4</right>\n=2×<wrong>3</wrong>"},
        {"Exponentiation", "txt_Learnign", "2^2=4", "6;=2×<wrong>3</wrong>",
         "2^2=<wrong>6</wrong>\u00A0\u00A0<right>(4)</right>\n=2×<wrong>3</wrong>"},
        {"Division", "txt_1DigitDiv", "9/4=2", "2r1;2×4=<wrong>7</wrong>",
         "9÷4=<right>2</right>\u00A0r\u00A0<right>1</right>\n2×4=<wrong>7</wrong>"},
        {"Algebra", "txt_Medium", "2x+3=9;3", ";2x=<wrong>5</wrong>",
         "2x+3=9\nx=□\u00A0\u00A0<right>(3)</right>\n2x=<wrong>5</wrong>"},
    };
    for (auto& c : cases) {
        Answer answer = stored(c.topic, c.button, c.equation);
        answer.given = c.given;
        EXPECT_EQ(shownAnswer(answer).question, c.question);
    }
}

TEST(Forms, ReadTheQuestionThatWasAsked) {
    // The expected sums name only the numbers and the sign, as the part behind the equals sign
    // isn't kept as a field of its own.
    EXPECT_EQ(SumForm::read(stored("Addition", "txt_2DigitAdd", "48+26=74")), (Sum{48, '+', 26}));
    EXPECT_EQ(SumForm::read(stored("Addition", "txt_3NumberAddition", "2+3+4=9")), (Sum{2, '+', 3, 4}));
    EXPECT_EQ(SumForm::read(stored("Division", "txt_4DigitDiv", "4512÷12=376")), (Sum{4512, '/', 12}));
    // Dividing whole numbers builds 4.35 and 1.2 without reading text, so the expected value
    // doesn't rest on the parser under test.
    EXPECT_EQ(SumForm::read(stored("Decimal", "txt_Subtraction", "4.35-1.2=3.15")),
              (Sum{Decimal(435) / 100, '-', Decimal(12) / 10}));
    // The question keeps the root, not the number under it: 3 and true for a cube stand for ∛27,
    // since 3 * 3 * 3 is 27.
    EXPECT_EQ(RootForm::read(stored("Squareroot", "txt_CubeRoot", "∛27=3")), (Root{3, true}));

    // The number after # goes back into the gap, so the right side becomes 26-13, which is 13 like
    // 5+8.
    EXPECT_EQ(BalanceForm::read(stored("BODMAS", "txt_BalanceEquation", "5+8=26-_#13")),
              (Balance{{5, 8, '+'}, {26, 13, '-'}, false, false}));
    // Gaps are places in the row of all numerators and denominators, counted from 0: in 1, 2, 3,
    // 6, 6, 12 the places 2 and 5 hold the 3 and the 12.
    EXPECT_EQ(EqualFractionsForm::read(stored("Fraction", "txt_FindMissingNumber", "1/2;-1/6;6/-1#3_12")),
              (EqualFractions{{{1, 2}, {3, 6}, {6, 12}}, {2, 5}}));
    // The sign stands behind the first fraction in the text, and the last fraction is the result:
    // 3/4-1/6 is 9/12-2/12, or 7/12.
    EXPECT_EQ(FractionSumForm::read(stored("Fraction", "txt_FractionSubtraction", "3/4-;1/6;7/12")),
              (FractionSum{{{3, 4}, {1, 6}}, '-'}));
    // The decimal on the left makes this a conversion to a fraction. 45/100 stays as stored and
    // isn't reduced to 9/20.
    EXPECT_EQ(ConversionForm::read(stored("Decimal", "txt_DecToFracMode", "0.45=45/100")),
              (Conversion{{45, 100}, Conversion::ToFraction}));
}

// Reads an equation and writes it again, which must give the same text to the letter, since a
// changed spelling would no longer match what is already stored.
TEST(Forms, WriteWhatTheyRead) {
    auto again = [](auto form, const char* topic, const char* button, const char* equation) {
        auto answer = stored(topic, button, equation);
        // Guards value() below, which throws on an empty optional. A failure leaves only this
        // lambda, so the calls after it still run.
        ASSERT_TRUE(isReadable(answer)) << equation;
        EXPECT_EQ(form.write(form.read(answer).value()), equation);
    };
    again(SumForm(), "Addition", "txt_3NumberAddition", "2+3+4=9");
    again(BalanceForm(), "Addition", "txt_BalanceEquation", "_+7=5+8#6");
    again(BalanceForm(), "Division", "txt_BalanceEquation", "8÷2=_÷4#16");
    // A balance can also be stored under an ordinary button; the # with the missing number, 20
    // here, tells it from a sum.
    again(BalanceForm(), "Multiplication", "txt_2DigitMul", "_*5=100#20");
    // The minus belongs to the base: (-2)^3 is -8, and with an even exponent the result would be
    // positive.
    again(PowerForm(), "Exponentiation", "txt_negative", "-2^3=-8");
    again(FindXForm(), "Algebra", "txt_Division", "x/4=3;12");
    again(EquationForm(), "Algebra", "txt_Medium", "2(4x+3)=30;3");
    again(SimplifyForm(), "Algebra", "txt_SimplifyExpressions", "2x+3y-x=x+3y");
    again(MixedForm(), "BODMAS", "txt_MixOperation", "(2+3)*4=20");
    again(PercentageForm(), "Percentage", "txt_FindPercentage", "12,400,48;2");
    again(ConversionForm(), "Fraction", "txt_FracToDecMode", "1/2=0.5");
    // The result comes back over the common denominator, not reduced: 1/6+2/6+3/6 is 6/6, not 1/1.
    again(FractionSumForm(), "Fraction", "txt_Fraction3Addition", "1/6+;1/3+;1/2;6/6");
    // Here too the result isn't reduced: 18/24-4/24 is 14/24, although 7/12 has the same value.
    again(FractionSumForm(), "Fraction", "txt_FractionSubtraction", "3/4-;1/6;14/24");
    again(EqualFractionsForm(), "Fraction", "txt_FindMissingNumber", "1/2;-1/6;6/-1#3_12");

    again(LineForm(), "Geometry", "txt_IdentifyLines", "1@txt_Ray@35@0@txt_Ray@1@PQ");
    again(LineForm(), "Geometry", "txt_IdentifyLines", "3@txt_Parallel@35@0@txt_Parallel@1@AB");
    again(LineForm(), "Geometry", "txt_IdentifyAngles", "1@txt_Acute@0@-45@txt_Acute@1@PQ");
    again(LineForm(), "Geometry", "txt_IdentifyAngles", "3@@0@-90@90@1@AB");
}

// A text is refused for more than bad spelling. The numbers must agree: 12% of 400 is 48 and not
// 49, 1/2 is 2/4 and not 3/4, and 8÷2 needs 16÷4 and not 94÷4. Some true equations are refused as
// well, such as x+5=3 with -2 or x-2x=-x, whose results are negative.
TEST(Forms, RefuseWhatTheyCantRead) {
    // Several rows look almost right. In [{(2*3+4}*2}+4]=24 the value would fit, but a round
    // bracket is closed by a curly one. 5=5 and x=5 leave nothing to work out, 0x=3 has no
    // solution, and 1/0 has no value. The long numbers guard the arithmetic: 2147483647 is the
    // largest 32-bit int, 99999 * 99999 is about ten thousand million, and 99^20 is far beyond 64
    // bits.
    const char* cases[][3] = {{"Addition", "txt_2DigitAdd", "48+26"},
                              {"Addition", "txt_FindMissingNumber", "3+□=7"},
                              {"Addition", "txt_BalanceEquation", "1+7=8"},
                              {"Exponentiation", "txt_Multiplication", "2^2 × 2^3 = 32"},
                              {"Algebra", "txt_Addition", "x5=12;7"},
                              {"Algebra", "txt_Addition", "x+5=3;-2"},
                              {"Fraction", "txt_Compare", "1/2;1/3;>"},
                              {"Fraction", "txt_FindMissingNumber", "1/2#"},
                              {"Fraction", "txt_FindMissingNumber", "1/2;-1/4#3"},
                              {"Fraction", "txt_FindMissingNumber", "1/2;-1/-1#2"},
                              {"Fraction", "txt_FractionAddition", "1/0+;1/2;3/4"},
                              {"Fraction", "txt_SimplifyFraction", "8/12=3/4"},
                              {"Counting", "txt_Counting", ""},
                              {"BODMAS", "txt_MixOperation", "2+)=5"},
                              {"BODMAS", "txt_MixOperation", "2+3=x"},
                              {"Percentage", "txt_Percentage", "12,400;1"},
                              {"Percentage", "txt_Percentage", "12,400,49;1"},
                              {"Percentage", "txt_Percentage", "12,400,48"},
                              {"Algebra", "txt_Hard", "2x+=;3"},
                              {"BODMAS", "txt_MixOperation", "5=5"},
                              {"BODMAS", "txt_MixOperation", "[{(2*3+4}*2}+4]=24"},
                              {"Division", "txt_BalanceEquation", "8÷2=_#4"},
                              {"Division", "txt_BalanceEquation", "2=_÷8#16"},
                              {"Division", "txt_BalanceEquation", "8÷2=_÷4#94"},
                              {"Geometry", "txt_FindPerimeter", "20_1_0_0_0_0_0_1_5,5,5,5_1_5_0_5_0_0_0_0_0_0_"},
                              {"Geometry", "txt_FindPerimeter", "20_6_0_0_0_0_0_1_5,5,5,5_1_5_0_5_0_0_0_0_0_0_cm"},
                              {"Algebra", "txt_Hard", "0x=3;3"},
                              {"Algebra", "txt_Hard", "x=5;5"},
                              {"Algebra", "txt_SimplifyExpressions", "2x+(3=5x"},
                              {"Algebra", "txt_SimplifyExpressions", "x-2x=-x"},
                              {"Division", "txt_LineDivision", "9.1214748364847483648/3=3"},  // longer than any asked
                              {"Multiplication", "txt_BalanceEquation", "99999*_=5*3#99999"},
                              {"Fraction", "txt_FractionAddition", "1/4+;2147483647/4;3/4"},
                              {"Exponentiation", "txt_Learnign", "99^20=1"}};
    // Goes on after a failure and prints the equation, so one run names all the rows that are
    // wrongly accepted.
    for (auto& c : cases) EXPECT_FALSE(isReadable(stored(c[0], c[1], c[2]))) << c[2];
}

TEST(Forms, InArabicTheSentenceOfTheChildIsReadFirst) {
    Answer answer;
    answer.topic = "Percentage", answer.button = "txt_FindPart", answer.given = "7";
    World world;
    // Both rows have 5 as the right answer, as 5% of 100 is 5, so one beginning with (5) serves
    // for both. They differ in what is asked: in the first the 7 replaces the result and so comes
    // early, in the second it replaces the percentage and the line goes on with 5=100.
    for (auto [equation, begins] : {std::pair{"5,100,5;1", "<wrong>7</wrong>=100"}, {"5,100,5;2", "5=100"}}) {
        answer.equation = equation;
        Languages::choose("AR");
        const ShownAnswer shown = shownAnswer(answer);
        // The Arabic text is already held in shown, so the language can change back here. The last
        // check of the loop needs English, and the next round chooses Arabic again.
        Languages::choose("EN");
        EXPECT_TRUE(shown.question.starts_with(std::string("<right>(5)</right>\u00A0\u00A0") + begins))
            << shown.question;
        // In Arabic the correction already stands at the start of the question, so it must not
        // come a second time; in English the same answer has it here.
        EXPECT_EQ(shown.right, "");
        EXPECT_EQ(shownAnswer(answer).right, "5");
    }
}
