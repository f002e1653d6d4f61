/*
 * Turns the text of a kept answer back into a question of the running round, and tells which kinds
 * of question can be explained. readBack empties the round and takes the first row of the table of
 * forms that fits the answer's topic and button. That row's function parses the equation, adds the
 * question to one of the round's lists and returns whether the text could be read. On false
 * readBack clears the round again, so a function may add its question before its last check. No
 * second row is tried after a failure.
 */
#include "questions/replay.h"

#include "engines/algebra/equation_maker.h"
#include "engines/expressions/evaluator.h"
#include "engines/expressions/solution_steps.h"
#include "engines/geometry/geometry_maker.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "questions/question_generator.h"
#include "questions/topics.h"
#include "questions/worked_rounds.h"

namespace {
using Texts = std::vector<std::string>;

RoundQuestions& round() { return RoundQuestions::instance; }

// Exactly so many parts, and none of them empty; otherwise none at all.
Texts parts(const std::string& text, const char* separator, size_t count) {
    // A list that isn't empty has exactly the expected length, so callers test for empty once and
    // then index freely.
    Texts list = split(text, separator);
    for (const std::string& part : list)
        if (part.empty()) return {};
    return list.size() == count ? list : Texts{};
}

bool isNumber(const std::string& text) { return decimalNumber(text).has_value(); }

// Both parts must be whole numbers: "3/4" passes, "0.5/2" and "3" don't.
bool isFraction(const std::string& text) {
    Texts both = parts(text, "/", 2);
    return !both.empty() && wholeNumber(both[0]) && wholeNumber(both[1]);
}

// Goes by the order of this list, not by the place in the text: "3*4+1" gives "+". The signs are
// strings because "÷" takes more than one byte.
std::string firstSign(const std::string& text) {
    for (const char* sign : {"+", "-", "*", "/", "÷"})
        if (text.find(sign) != text.npos) return sign;
    return "";
}

// For "_+7=5+8#6" the first side becomes "6+7", the second stays "5+8", and the answer is "6".
// Exactly one blank is accepted.
bool balanced(const KeptAnswer& answer) {  // _+7=5+8#6
    Texts both = parts(answer.Equation, "#", 2);
    if (both.empty() || !isNumber(both[1])) return false;
    Texts sides = parts(both[0], "=", 2);
    if (sides.empty() || split(both[0], "_").size() != 2) return false;
    EquationQuestion question;
    size_t left = sides[0].find('_'), right = sides[1].find('_');
    // The places count the operands from left to right: 1 and 2 are on the left side, 3 and 4 on
    // the right. "9+4=_+8" gives "3".
    question.blankPlace = left == 0 ? "1" : left != std::string::npos ? "2" : right == 0 ? "3" : "4";
    // A BODMAS balance can have a different sign on each side, so both are kept: "+#*".
    question.sign = firstSign(sides[0]) + (answer.ModeName == "BODMAS" ? "#" + firstSign(sides[1]) : "");
    question.equation = both[0];
    question.firstText = replaced(sides[0], "_", both[1]);
    question.secondText = replaced(sides[1], "_", both[1]);
    question.answerText = both[1];
    round().equations.push_back(question);
    return true;
}

bool power(const KeptAnswer& answer) {  // 2^3=8
    Texts both = parts(answer.Equation, "=", 2);
    Texts numbers = both.empty() ? Texts{} : parts(both[0], "^", 2);
    // Brackets are taken off for this check only. The question keeps them, so that "(-3)" is still
    // shown as the base.
    if (numbers.empty() || !isNumber(replaced(replaced(numbers[0], "(", ""), ")", "")) || !wholeNumber(numbers[1]))
        return false;
    EquationQuestion question;
    question.firstText = numbers[0], question.secondText = numbers[1], question.answerText = both[1];
    round().equations.push_back(question);
    return isNumber(both[1]);
}

bool mixedOperations(const KeptAnswer& answer) {  // (2+3)*4=20
    Texts both = parts(answer.Equation, "=", 2);
    // The left side is worked out again and has to come to the kept answer, as (2+3)*4 comes to
    // 20. Otherwise the worked steps would end in another number than the report shows.
    if (both.empty() || !wholeNumber(both[1]) || wholeValue(both[0]) != wholeNumber(both[1])) return false;
    round().stepped.push_back(recordOf(WorkedQuestion{both[0], both[1], stepsOf(both[0])}));
    return true;
}

bool percentage(const KeptAnswer& answer) {  // 12,400,48;1
    Texts numbers = parts(replaced(answer.Equation, ";", ","), ",", 4);
    // Text that doesn't split into four numbers gets type 0, which the next line refuses.
    int type = numbers.empty() ? 0 : readInt(numbers[3]);
    if (type < 1 || type > 3) return false;
    // The kept types begin at 1 and the enumeration at 0. Only the first two numbers go into the
    // new question; the third is there to check it by.
    auto question = percentageQuestion(PercentageModeType(type - 1), readInt(numbers[0]), readInt(numbers[1]));
    round().stepped.push_back(recordOf(question));
    // For "12,400,48;1" the newly calculated part must be "48" again. The question is in the round
    // already, and readBack removes it if this fails.
    return question.partVal == numbers[2] && question.partVal != "0";
}

// Shared by the kinds whose maker solves the kept expression anew; a maker that returns nothing
// makes the replay fail.
bool solvedAgain(const std::optional<WorkedQuestion>& question) {
    if (question) round().stepped.push_back(recordOf(*question));
    return question.has_value();
}

bool advancedAlgebra(const KeptAnswer& answer) {  // 2(4x+3)=30;3
    Texts both = parts(answer.Equation, ";", 2);
    // The solution behind the semicolon only has to be there. The maker gets just the equation
    // before it.
    return !both.empty() && solvedAgain(EquationMaker().draw(false, both[0]));
}

bool simplification(const KeptAnswer& answer) {  // 2x+3y-x=x+3y
    Texts both = parts(answer.Equation, "=", 2);
    // The simplified form behind "=" isn't compared with the new solution, only required.
    return !both.empty() && solvedAgain(ExpressionMaker().draw(both[0]));
}

bool findX(const KeptAnswer& answer) {  // x+5=12;7
    // firstSign doesn't know "×", so it is turned into "*" first.
    Texts both = parts(replaced(answer.Equation, "×", "*"), ";", 2);
    Texts sides = both.empty() ? Texts{} : parts(both[0], "=", 2);
    if (sides.empty() || !sides[0].starts_with("x")) return false;
    EquationQuestion question;
    question.sign = firstSign(sides[0]);
    // The value of x takes the place of the first operand: "x+5=12;7" is kept as 7, "+", 5 and 12.
    question.firstText = both[1], question.answerText = sides[1];
    // Skips the x and the sign by the sign's length in bytes, since "÷" is longer than one.
    question.secondText = sides[0].substr(1 + question.sign.size());
    round().equations.push_back(question);
    return !question.sign.empty() && isNumber(question.secondText) && isNumber(sides[1]) && isNumber(both[1]);
}

bool conversion(const KeptAnswer& answer) {  // 1/2=0.5
    Texts both = parts(answer.Equation, "=", 2);
    if (both.empty()) return false;
    FractionQuestion question;
    question.firstText = both[0], question.answerText = both[1], question.sign = "+";
    round().fractions.push_back(question);
    auto isEither = [](auto& text) { return isFraction(text) || isNumber(text); };
    return isEither(both[0]) && isEither(both[1]);
}

// What both parts of the first fraction are multiplied or divided by to give the second.
std::string factorBetween(const std::string& first, const std::string& second) {
    // Both texts must have passed isFraction, because the parts are indexed without a check.
    Texts a = parts(first, "/", 2), b = parts(second, "/", 2);
    int a1 = readInt(a[0]), a2 = readInt(a[1]), b1 = readInt(b[0]), b2 = readInt(b[1]);
    // From 1/2 to 2/4 this finds "*2". Equal fractions give "*1", as multiplying is tried first.
    for (int k = 1; k <= 20; ++k)
        if (a1 * k == b1 && a2 * k == b2) return "*" + std::to_string(k);
    // From 6/9 to 2/3 this finds "/3". A divisor above the first numerator can't leave a whole
    // number of 1 or more, so the search ends there.
    for (int k = 1; k <= a1; ++k)
        if (b1 * k == a1 && b2 * k == a2) return "/" + std::to_string(k);
    return "";
}

bool missingNumber(const KeptAnswer& answer) {  // 1/2;-1/4#2
    Texts both = parts(replaced(answer.Equation, "_", ","), "#", 2);
    if (both.empty()) return false;
    // Filled in from left to right, while both[0] keeps its blanks for the question: "1/2;-1/4"
    // with the value 2 becomes "1/2;2/4".
    std::string shown = both[0];
    for (const std::string& value : split(both[1], ",")) {
        // A blank is written as -1. Each value replaces the first one that is left, so the order
        // of the values matters.
        size_t blank = shown.find("-1");
        if (value.empty()) continue;
        if (blank == shown.npos || !wholeNumber(value)) return false;
        shown.replace(blank, 2, value);
    }
    Texts fractions = split(shown, ";");
    for (const std::string& fraction : fractions)
        if (!isFraction(fraction)) return false;
    if (fractions.size() < 2 || fractions.size() > 3) return false;
    FractionQuestion question;
    Texts asked = split(both[0], ";");  // with its blanks
    question.firstText = asked[0], question.secondText = asked[1];
    // The factors are taken from the filled fractions, since a blank would give a wrong one.
    // Between 1/2 and 2/4 it is "*2".
    question.firstFactor = factorBetween(fractions[0], fractions[1]);
    if (fractions.size() == 3) {
        question.thirdText = asked[2];
        question.secondFactor = factorBetween(fractions[1], fractions[2]);
    }
    question.answerText = both[1], question.sign = "?", question.subModeName = "Missing";
    round().fractions.push_back(question);
    return true;
}

bool fractionSum(const KeptAnswer& answer) {  // 1/4+;2/4;3/4
    // The operation comes from the button's name, because the signs are stripped from the equation
    // below.
    bool isSum = answer.SubModeName.find("Addition") != std::string::npos;
    if (!isSum && answer.SubModeName.find("Subtraction") == std::string::npos) return false;
    Texts fractions = split(replaced(replaced(answer.Equation, "+", ""), "-", ""), ";");
    for (const std::string& fraction : fractions)
        if (!isFraction(fraction)) return false;
    // The last fraction is the result, so three mean two operands and four mean three.
    if (fractions.size() < 3 || fractions.size() > 4) return false;
    FractionQuestion question;
    question.firstText = fractions[0], question.secondText = fractions[1], question.answerText = fractions.back();
    if (fractions.size() == 4) question.thirdText = fractions[2];
    question.sign = isSum ? "+" : "-";
    round().fractions.push_back(question);
    return true;
}

bool root(const KeptAnswer& answer) {  // √49=7
    // Both root signs are dropped, so √49=7 and ∛27=3 are read alike, as a number and its root.
    Texts both = parts(replaced(replaced(answer.Equation, "√", ""), "∛", ""), "=", 2);
    if (both.empty() || !isNumber(both[0]) || !isNumber(both[1])) return false;
    round().sums.push_back(equation(readFloat(both[0]), "+", -1, readFloat(both[1])));
    return true;
}

bool sum(const KeptAnswer& answer) {  // 48+26=74, 2+3+4=9, 4.35-1.2=3.15
    // The decimal topic has buttons for several operations, so there the sign comes from the
    // button: "txt_Addition" is looked up as "Addition".
    std::string topic = answer.ModeName == "Decimal" ? replaced(answer.SubModeName, "txt_", "") : answer.ModeName;
    std::string sign = signOf(topic);
    Texts both = parts(replaced(replaced(answer.Equation, "÷", "/"), "×", "*"), "=", 2);
    if (sign.empty() || both.empty() || !isNumber(both[1])) return false;
    Texts numbers = split(both[0], sign);
    for (const std::string& number : numbers)
        if (!isNumber(number)) return false;
    if (numbers.size() < 2 || numbers.size() > 3) return false;
    // -1 stands for no third number.
    float third = numbers.size() == 3 ? readFloat(numbers[2]) : -1;
    round().sums.push_back(equation(readFloat(numbers[0]), sign, readFloat(numbers[1]), readFloat(both[1]), third));
    return true;
}

bool figure(const KeptAnswer& answer) {
    // The equation's format is left to the geometry maker, which also gets the button's name.
    auto question = GeometryMaker::readQuestion(answer.SubModeName, answer.Equation);
    if (question) round().figures.push_back(*question);
    return question.has_value();
}

struct Form {
    const char *topic, *buttons;  // "": any
    bool (*rebuild)(const KeptAnswer&);
};
// The order counts, because the first fitting row decides. Rows with buttons come before the row
// for the rest of their topic, and balanced equations come first, as BODMAS has them too. The last
// row fits everything.
constexpr Form forms[] = {
    {"", "txt_BalanceEquation", balanced},
    {"Exponentiation", "", power},
    {"BODMAS", "", mixedOperations},
    {"Percentage", "", percentage},
    {"Algebra", "txt_SimplifyExpressions", simplification},
    {"Algebra", "txt_Medium txt_Hard", advancedAlgebra},
    {"Algebra", "", findX},
    {"Fraction", "txt_FracToDecMode txt_DecToFracMode txt_SimplifyFraction", conversion},
    {"Decimal", "txt_FracToDecMode txt_DecToFracMode txt_SimplifyFraction", conversion},
    {"Fraction", "txt_FindMissingNumber", missingNumber},
    {"Fraction", "", fractionSum},
    {"Squareroot", "", root},
    {"Geometry", "", figure},
    {"", "", sum},
};
}  // namespace

bool readBack(const KeptAnswer& answer) {
    round().clear();
    for (const Form& form : forms) {
        std::string_view topic = form.topic, buttons = form.buttons;
        bool isOfTopic = topic.empty() || topic == answer.ModeName;
        if (!isOfTopic || (!buttons.empty() && buttons.find(answer.SubModeName) == buttons.npos)) continue;
        if (form.rebuild(answer)) return true;
        // Removes what the function may have added before it gave up.
        round().clear();
        return false;
    }
    return false;
}

// Two exceptions are tested first, because their buttons are in the table below and would pass
// there. After that the topic and the button must stand in the same row.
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
    // The place of "=" is the length of the sum: it is 5 in "2+3+4=9", which is refused, and 6 in
    // "12+3+4=19", which goes on to the table.
    if (button == "txt_3NumberAddition" && equation.find('=') <= shortSum) return false;
    // With the difficulty left out, lines are therefore not explained.
    if (button == "txt_IdentifyLines" && difficulty != "1" && difficulty != "2") return false;
    // Compares whole words, so part of a button's name doesn't match.
    auto isIn = [](const std::string& word, const char* list) {
        auto words = split(list, " ");
        return std::find(words.begin(), words.end(), word) != words.end();
    };
    return std::any_of(std::begin(all), std::end(all), [&](const Explained& each) {
        return isIn(topic, each.topics) && (!*each.buttons || isIn(button, each.buttons));
    });
}
