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

struct EquationDetail : QuestionStatus {
    float FirstNumber = 0, SecondNumber = 0;
    float ThirdNumber = -1;  // -1: there is none
    float Ans = 0;
    float enterAns = -1;
    std::string operatorType = "+";  // the sign of the question: "+", "-", "*" or "/"
    std::string subModeName;
    int sortPriority = 10;
    std::string strTemplate;  // what the question shows, where it is more than numbers: "7,8,9,10,11"
    std::vector<std::string> lstMatched, lstNotMatched;
    FactorNode factorNode;              // of a question for factors; otherwise its number is 0
    ShapeImagePuzzle shapeImagePuzzle;  // of boxes with shapes; otherwise there are no boxes
};
EquationDetail equation(double first, const std::string& sign, double second, double answer, double third = -1);
bool isAsked(const std::vector<EquationDetail>& questions, float first, float second);  // with these two numbers

struct EquationFractionDetail : QuestionStatus {  // fractions, and whatever the daily challenge mixes with them
    std::string FirstNumberStr, SecondNumberStr, ThirdNumberStr, AnsStr;  // "3/4"; no third one: ""
    std::string enterAnsStr = "-1";
    std::string operatorType, subModeName;
    std::string missingMulDivVal_1, missingMulDivVal_2;  // what a missing-number question multiplies both parts by
    std::string gcdValue;                                // of a fraction to simplify
};

struct EquationAlgebraDetail : QuestionStatus {
    std::string FirstNumberStr, SecondNumberStr, ThirdNumberStr, AnsStr;  // a balanced equation has its sides here
    std::string enterAnsStr = "-1";
    std::string operatorType = "+", subModeName;
    std::string balancedAnsPlace;  // the blank: "1" and "2" in the left side, "3" and "4" in the right one
    std::string BalanceMainEquation;
    std::string Exponent1Str, Exponent2Str;

    std::string BalanceStep1Equation() const;     // the side without the blank
    std::string BalanceAnsPlaceOperator() const;  // the sign beside the blank
};

struct EquationBODMASDetail : QuestionStatus {  // an expression with its worked solution
    std::string FirstNumberStr, AnsStr;
    std::string enterAnsStr = "-1";
    std::string perVal, wholeVal, partVal;  // of a percentage, with what is to be found
    PercentageModeType percentageModeType = PercentageModeType::FindPart;
    std::vector<clsCalculationSteps> lstSteps;
};
