#include "questions/explained.h"

#include <algorithm>

#include "platform/data/characters.h"

bool isExplained(const std::string& topic, const std::string& button, const std::string& equation,
                 const std::string& difficulty) {
    struct Explained {
        const char *topics, *buttons;  // no buttons: all
    };
    constexpr Explained all[] = {
        {"Addition Subtraction Multiplication Division",
         "txt_2DigitAdd txt_2Add1Digit txt_3DigitAdd txt_3Add2Digit txt_4Add4Digit txt_5Add5Digit txt_6Add6Digit "
         "txt_LineAddition txt_BalanceEquation txt_2DigitSub txt_2Sub1Digit txt_3DigitSub txt_3Sub2Digit "
         "txt_LineSubtraction txt_2DigitMulMain txt_3DigitMulMain txt_3Into2 txt_3DigitMulNew txt_2Mul2Digit "
         "txt_LineMultiplication txt_4DigitMul txt_2DigitDiv txt_3DigitDiv txt_3Into2DIv txt_2Div2Digit "
         "txt_LineDivision txt_4DigitDiv txt_3NumberAddition"},
        {"Fraction",
         "txt_Addition txt_Subtraction txt_FractionAddition txt_FractionSubtraction txt_Fraction3Addition "
         "txt_Fraction3Subtraction txt_FracToDecMode txt_FindMissingNumber txt_SimplifyFraction"},
        {"Algebra",
         "txt_BasicAlgebra txt_Addition txt_Subtraction txt_Multiplication txt_Division txt_Easy txt_Medium txt_Hard "
         "txt_SimplifyExpressions"},
        {"Exponentiation", "txt_Learnign"},
        {"Decimal", "txt_Addition txt_Subtraction txt_Multiplication txt_DecToFracMode"},
        {"BODMAS", "txt_MixOperation txt_BalanceEquation"},
        {"Geometry", "txt_IdentifyAngles txt_IdentifyLines txt_FindArea txt_FindPerimeter"},
        {"Percentage Factor Squareroot", ""},
    };
    constexpr size_t shortSum = 5;  // 2+3+4 needs no explanation
    if (button == "txt_3NumberAddition" && equation.find('=') <= shortSum) return false;
    if (button == "txt_IdentifyLines" && difficulty != "1" && difficulty != "2") return false;
    auto isIn = [](const std::string& word, const char* list) {
        auto words = split(list, " ");
        return std::find(words.begin(), words.end(), word) != words.end();
    };
    return std::any_of(std::begin(all), std::end(all), [&](const Explained& each) {
        return isIn(topic, each.topics) && (!*each.buttons || isIn(button, each.buttons));
    });
}
