// Whole-number questions that follow a simple pattern.
#pragma once
#include "questions/sums/sum.h"

// n + n, each n once. What was asked before comes last, and never twice in a row.
void addDoubles(std::vector<Sum>& questions, int total, int startFrom, int endAt);

// Round numbers to reckon with in the head: 700 + 20, 13 × 40. What is drawn is filled up with zeros to a length.
struct RoundNumberSettings {
    char sign = '+';
    int firstDigits = 2, secondDigits = 0;  // 0: as drawn
    int firstFrom = 1, firstTo = 9;
    int secondFrom = 2, secondTo = 9;
};
void addRoundNumbers(std::vector<Sum>& questions, int total, const RoundNumberSettings& s);

// The table of a number, in order: 7 × 1, 7 × 2 ... Subtractions begin at the number and end at 20.
void addTable(std::vector<Sum>& questions, int total, char sign, int table);
