// Sums of whole numbers: additions, subtractions, multiplications and divisions of every size.
//   42 - 7      {.sign = '-', .startFrom = 10, .endTo = 99, .secondDigits = 1}
//   264 ÷ 24    {.sign = '/', .startFrom = 100, .endTo = 999, .secondDigits = 2}
#pragma once
#include <string>

#include "questions/sums/sum.h"

// Carries, borrows or remainders, in the order in which a child's settings number them. Any: nobody has chosen, and
// divisions come out even.
enum class Carrying { None, All, Mixed, Any };

struct SumSettings {
    char sign = '+';
    int startFrom = 1, endTo = 9;  // the first number
    // Of the second number. 0: one digit in * and /, in + and - from the same range as the first.
    int secondDigits = 0;
    int numbers = 2;  // or three
    Carrying carrying = Carrying::Any;
    bool growing = false;         // from four digits on: the second number has one less in the first questions
    bool isFirstRound = false;    // in this run: small factors and divisors
    bool isOnNumberLine = false;  // on the number line: the first three are small
    int largestSum = 0;           // of numbers with one digit. 0: any
    int largestDivisor = 99;
    int mostWithOne = 5;  // questions in which a 1 stands; one division at most
};

void addSums(std::vector<Sum>& questions, int total, const SumSettings& settings);

SumSettings sized(SumSettings settings, int digits, int secondDigits = 0);
// Against the clock or each other: the fourth size of products and divisions is three digits by two.
SumSettings sizedForRace(SumSettings settings, int choice);
