// Equations and expressions in x and y as one line of text, cut into terms: 2(4x+3)=30.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct AlgebraTerm {
    std::string text;          // as it stands there, with a bracket that touches it: "(4x"
    bool hasLetter = false;    // x or y; else it is a number or "="
    std::string divisor;       // "4" in x÷4
    std::string sign;          // the one that matters most: "÷", "+", "-", ")" or "("
    bool isRightSide = false;  // from "=" on
    int bracketId = 0;         // from 1; the factor of a bracket belongs to it
};

std::vector<AlgebraTerm> termsOf(std::string_view equation);

// "+3x--2" is written 3x+2, "1x" is written x, and an empty side 0.
std::string tidied(std::string equation);

// What the text is worth with these values put in; none if it isn't well formed.
std::optional<double> valueOf(std::string_view expression, double x = 0, double y = 0);
