// Sums with numbers below zero, and sums whose signs the child finds.
#pragma once
#include "questions/sums/sum.h"

// At least one number is negative. Easy ones have exactly one, and the second number is small.
void addNegatives(std::vector<Sum>& questions, int total, char sign, bool isEasyQuestion = false);

struct MissingSigns {  // 12 + 5 − 3 = 14
    int numbers[3] = {};
    char signs[2] = {'+', '+'};  // or '-'
    int between() const;         // after the first sign: 17
    int result() const;
    bool operator==(const MissingSigns&) const = default;
};

enum class SignDigits { _1Dx1Dx1D, _2Dx1Dx1D, _2Dx2Dx1D, Any };  // of the three numbers

void addMissingSigns(std::vector<MissingSigns>& questions, int total, int endAt, SignDigits digits);
