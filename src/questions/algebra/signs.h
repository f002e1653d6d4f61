// Sums with numbers below zero, and sums whose signs the child finds.
#pragma once
#include "questions/records.h"

// At least one number is negative. Easy ones have exactly one, and the second number is small.
void GenerateNegativeQuestions(std::vector<EquationDetail>& questions, int totalQuestion,
                               const std::string& operatorType, bool isEasyQuestion = false);

// How many digits the three numbers of "12+5-3=14" have.
enum class EnumFindSignQuestionDigits { _1Dx1Dx1D, _2Dx1Dx1D, _2Dx2Dx1D, _All };

// FirstNumberStr is the equation, SecondNumberStr its parts: "12,+,5,-,3,=,14"; operatorType the signs: "+#-".
void GenerateFindSignQuestions(std::vector<EquationAlgebraDetail>& questions, int totalQuestion, int endAt,
                               EnumFindSignQuestionDigits questionDigit);
