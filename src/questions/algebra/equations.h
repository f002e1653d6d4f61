// Equations with one number to find: "x + 5 = 12", and balanced ones: "5 + _ = 4 + 8".
#pragma once
#include "questions/records.h"

enum class SideDigits { _1Dx1D, _2Dx1D, _2Dx2D, _3Dx3D, _All };

struct EquationSettings {
    std::string sign = "+";  // "+", "-", "*", "/" or "÷"; "" in balanced ones: two different signs
    int startFrom = 2, endAt = 9;
    SideDigits digits = SideDigits::_1Dx1D;
};

// x is firstText, the result is answerText.
void addFindX(std::vector<EquationQuestion>& questions, int totalQuestion, const EquationSettings& s);

void addBalanced(std::vector<EquationQuestion>& questions, int totalQuestion, const EquationSettings& s);
