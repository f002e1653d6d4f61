#include "questions/answer_lines.h"

#include <gtest/gtest.h>

#include "platform/data/characters.h"

namespace {
template <class Question>
Question wrongly(Question question) {
    question.answered(false, true, false);
    return question;
}
FractionQuestion fraction(const char* sign, const char* first, const char* second, const char* answer,
                          const char* entered) {
    FractionQuestion question;
    question.sign = sign, question.firstText = first, question.secondText = second;
    question.answerText = answer, question.givenText = entered;
    return question;
}

template <class Question>
std::string line(const Question& question) {  // with ! after what was wrong
    std::string text = answerLine(question);
    for (auto [tag, sign] : {std::pair{"<right>", ""}, {"</right>", ""}, {"<wrong>", ""}, {"</wrong>", "!"}})
        text = replaced(text, tag, sign);
    return text;
}
}  // namespace

TEST(AnswerLines, ShowTheRightAnswerBesideAWrongOne) {
    SumQuestion division = equation(12, "/", 4, 3);
    division.givenNumber = 2;
    EXPECT_EQ(answerLine(division), "12 ÷ 4 = <right>3</right>");
    EXPECT_EQ(line(wrongly(division)), "12 ÷ 4 = 2! (3)");
    division.givenNumber = 3;  // the slip was in the long division
    EXPECT_EQ(line(wrongly(division)), "12 ÷ 4 = 3");
    EXPECT_EQ(line(equation(2, "+", 3, 9, 4)), "2 + 3 + 4 = 9");
    EXPECT_EQ(line(equation(-3, "+", 5, 2)), "(−3) + 5 = 2");
    EXPECT_EQ(line(equation(3, "-", 5, -2)), "3 − 5 = −2");
    EXPECT_EQ(line(equation(432, "/", 7, 61)), "432 ÷ 7 = 61\u00A0r\u00A05");

    struct {
        const char *sign, *first, *second, *answer, *entered, *right, *wrong;
    } cases[] = {{"+", "1/2", "1/3", "5/6", "2/5", "1/2 + 1/3 = 5/6", "1/2 + 1/3 = 2/5! (5/6)"},
                 {"==", "1/2", "2/3", "<", ">", "1/2 < 2/3", "1/2 >! 2/3 (<)"},
                 {"?", "1/2", "-1/-1", "3,6", "3_", "1/2 = 3/6", "1/2 = 3/□! (3, 6)"},
                 {"L", "3/4", "", "3/4", "1/4", "3/4 = 3/4", "3/4 = 1/4! (3/4)"}};
    for (auto& c : cases) {
        auto question = fraction(c.sign, c.first, c.second, c.answer, c.entered);
        EXPECT_EQ(line(question), c.right);
        EXPECT_EQ(line(wrongly(question)), c.wrong);
    }

    EquationQuestion findX;
    findX.firstText = "7", findX.secondText = "5", findX.answerText = "12", findX.givenText = "6";
    EXPECT_EQ(line(wrongly(findX)), "x + 5 = 12: x = 6! (7)");
    findX.sign = "*";
    EXPECT_EQ(line(wrongly(findX)), "5x = 12: x = 6! (7)");
    EXPECT_EQ(spaced("7-□*2=3"), "7 − □ × 2 = 3");
    EXPECT_EQ(spaced("-2x+3(-y)=-5"), "−2x + 3(−y) = −5");
}
