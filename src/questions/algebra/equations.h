// Equations with one number to find: "x + 5 = 12", and balanced ones: "5 + _ = 4 + 8".
#pragma once
#include "questions/records.h"

enum class EnumQuestionDigits { _1Dx1D, _2Dx1D, _2Dx2D, _3Dx3D, _All };

struct EquationSettings {
    std::string operatorType = "+";  // "+", "-", "*", "/" or "÷"; "" in balanced ones: two different signs
    int startFrom = 2, endAt = 9;
    EnumQuestionDigits questionDigit = EnumQuestionDigits::_1Dx1D;
};

// x is FirstNumberStr, the result is AnsStr.
void GenerateAlgebraQuestions(std::vector<EquationAlgebraDetail>& questions, int totalQuestion,
                              const EquationSettings& s);

void GenerateBalancedEquationQuestions(std::vector<EquationAlgebraDetail>& questions, int totalQuestion,
                                       const EquationSettings& s);
