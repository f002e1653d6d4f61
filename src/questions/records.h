// The questions of a round. Generators fill these records, games show them and write the child's answers back.
#pragma once
#include <string>
#include <vector>

#include "engines/expressions/factor_tree.h"
#include "engines/expressions/percentages.h"
#include "engines/puzzles/shape_boxes.h"

// All three flags are false until the question is answered, then one is true. Nothing else tells the status: an
// entered -1 can be an answer.
struct QuestionStatus {
    bool isCorrectAns = false, isWrongAns = false, isSkippedAns = false;
    int CompleteCount = 0;  // kept by games that count tries
    int retryCount = 0;     // wrong answers so far

    void answered(bool isCorrect, bool isWrong, bool isSkipped);
    // For questions that are answered in several steps: what was wrong once stays wrong.
    void stepAnswered(bool isCorrect, bool isWrong, bool isSkipped);
};

struct SumQuestion : QuestionStatus {
    float first = 0, second = 0;
    float third = -1;  // -1: there is none
    float Ans = 0;
    float givenNumber = -1;
    std::string sign = "+";  // the sign of the question: "+", "-", "*" or "/"
    std::string subModeName;
    int sortPriority = 10;
    std::string shown;  // what the question shows, where it is more than numbers: "7,8,9,10,11"
    std::vector<std::string> fitting, unfitting;
    FactorNode factorNode;            // of a question for factors; otherwise its number is 0
    ShapeBoxPuzzle shapeImagePuzzle;  // of boxes with shapes; otherwise there are no boxes
};
SumQuestion equation(double first, const std::string& sign, double second, double answer, double third = -1);
bool isAsked(const std::vector<SumQuestion>& questions, float first, float second);  // with these two numbers

struct FractionQuestion : QuestionStatus {  // fractions, and whatever the daily challenge mixes with them
    std::string firstText, secondText, thirdText, answerText;  // "3/4"; no third one: ""
    std::string givenText = "-1";
    std::string sign, subModeName;
    std::string firstFactor, secondFactor;  // what a missing-number question multiplies both parts by
    std::string gcdValue;                   // of a fraction to simplify
};

struct EquationQuestion : QuestionStatus {
    std::string firstText, secondText, thirdText, answerText;  // a balanced equation has its sides here
    std::string givenText = "-1";
    std::string sign = "+", subModeName;
    std::string blankPlace;  // the blank: "1" and "2" in the left side, "3" and "4" in the right one
    std::string equation;
    std::string firstExponent, secondExponent;

    std::string BalanceStep1Equation() const;     // the side without the blank
    std::string BalanceAnsPlaceOperator() const;  // the sign beside the blank
};

struct SteppedQuestion : QuestionStatus {  // an expression with its worked solution
    std::string firstText, answerText;
    std::string givenText = "-1";
    std::string perVal, wholeVal, partVal;  // of a percentage, with what is to be found
    PercentageModeType percentageModeType = PercentageModeType::FindPart;
    std::vector<WorkStep> steps;
};
