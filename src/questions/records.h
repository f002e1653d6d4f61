// Questions as generators make them. What becomes of one is the round's to know: play/round.h.
#pragma once
#include <string>
#include <vector>

#include "engines/expressions/percentages.h"

struct SumQuestion {
    float first = 0, second = 0;
    float third = -1;  // -1: there is none
    float answer = 0;
    std::string sign = "+";  // the sign of the question: "+", "-", "*" or "/"
    std::string kind;
    bool isTens = false;  // all its numbers are tens
    std::string shown;    // what the question shows, where it is more than numbers: "7,8,9,10,11"
    std::vector<std::string> fitting, unfitting;
};
SumQuestion equation(double first, const std::string& sign, double second, double answer, double third = -1);
bool isAsked(const std::vector<SumQuestion>& questions, float first, float second);  // with these two numbers
bool isTurned(const std::vector<SumQuestion>& questions, const SumQuestion& sum);    // 8 + 7, where 7 + 8 is asked

struct FractionQuestion {  // fractions, and whatever the daily challenge mixes with them
    std::string firstText, secondText, thirdText, answerText;  // "3/4"; no third one: ""
    std::string sign, kind;
    std::string firstFactor, secondFactor;  // what a missing-number question multiplies both parts by
    std::string gcdValue;                   // of a fraction to simplify
};

struct EquationQuestion {
    std::string firstText, secondText, thirdText, answerText;  // a balanced equation has its sides here
    std::string sign = "+", kind;
    std::string blankPlace;  // the blank: "1" and "2" in the left side, "3" and "4" in the right one
    bool isLeftOpen() const { return blankPlace == "1" || blankPlace == "2"; }
    bool isFirstOpen() const { return blankPlace == "1" || blankPlace == "3"; }  // of the two numbers of its side
    std::string equation;
    std::string firstExponent, secondExponent;
};

// Whoever plays again doesn't begin with the question that came last.
template <class Question>  // a sum or an equation
void beginOtherwise(std::vector<Question>& round, const std::vector<Question>& before);

struct SteppedQuestion {  // an expression with its worked solution
    std::string firstText, answerText;
    std::string percent, whole, part;  // of a percentage, with what is to be found
    PercentageAsks asks = PercentageAsks::FindPart;
    std::vector<WorkStep> steps;
};
