#include "questions/explained.h"

#include <gtest/gtest.h>

TEST(Explained, OffersWhatCanBeExplained) {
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
