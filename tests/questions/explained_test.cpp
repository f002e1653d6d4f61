/*
 * Checks for which answers an explanation is offered. Topic and button don't always settle it:
 * under the same button 12+34+5=51 is explained and 1+2+3=6 isn't, so the numbers count too. Rows
 * with an empty equation are decided without them.
 */
#include "questions/explained.h"

#include <gtest/gtest.h>

TEST(Explained, OffersWhatCanBeExplained) {
    struct {
        const char *topic, *button, *equation;
        bool isExplained;
    } cases[] = {
        {"Subtraction", "txt_4Add4Digit", "", true},
        {"Addition", "txt_3NumberAddition", "12+34+5=51", true},
        {"Addition", "txt_3NumberAddition", "1+2+3=6", false},
        {"Fraction", "txt_Fraction3Addition", "", true},
        {"Geometry", "txt_IdentifyAngles", "", true},
        {"Geometry", "txt_IdentifyLines", "", false},
        {"Exponentiation", "txt_Multiplication", "", false},
        {"Squareroot", "txt_CubeRoot", "", true},
        {"FunMath", "txt_2DigitAdd", "", false},
        {"Addition", "txt_1DigitAdd", "", false},
    };
    for (auto& c : cases) {
        Answer answer;
        answer.topic = c.topic, answer.button = c.button, answer.equation = c.equation;
        EXPECT_EQ(isExplained(answer), c.isExplained) << c.topic << " " << c.button << " " << c.equation;
    }
}
