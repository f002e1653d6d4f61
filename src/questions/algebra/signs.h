// Sums with numbers below zero, and sums whose signs the child finds.
#pragma once
#include "questions/records.h"

// At least one number is negative. Easy ones have exactly one, and the second number is small.
void addNegatives(std::vector<SumQuestion>& questions, int totalQuestion, const std::string& sign,
                  bool isEasyQuestion = false);

// How many digits the three numbers of "12+5-3=14" have.
enum class SignDigits { _1Dx1Dx1D, _2Dx1Dx1D, _2Dx2Dx1D, _All };

// firstText is the equation, secondText its parts: "12,+,5,-,3,=,14"; sign the signs: "+#-".
void addMissingSigns(std::vector<EquationQuestion>& questions, int totalQuestion, int endAt, SignDigits questionDigit);
