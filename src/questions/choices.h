// Wrong answers to show beside a right number, as texts for AnswerOptions. They have its size and mostly its ending:
// what one gets by a slip, by another, and by both. So none of them stands out, and only working it out helps.
// `total` counts the right one too.
#pragma once
#include <string>
#include <vector>

#include "questions/sums/sum.h"

struct NumberChoices {
    enum { Usual, Easy, Hard } level = Usual;  // Easy: all differ in their last digit. Hard: in none, if there are more
    std::vector<int> slips = {};               // what typical slips add to the answer or take away, in its last place
    int table = 0;                             // beside the answers of this table
    int unit = 1;                              // of round numbers, which have round neighbours: 7000000 and 8000000
    int mostWithZeros = 0;                     // round answers up to here have a zero too many or too few
    int least = 1;                             // 0 where it may be the answer
    bool keepsEnding = false;                  // the last digit alone would tell the answer
    std::vector<float> without = {};           // never these: the question shows them, or they are right, too
    std::vector<float> among = {};             // if there are any, only these
};
std::vector<std::string> wrongNumbers(float rightAnswer, int total, const NumberChoices& settings = {});

// With as many places as the answer is written with: "2.50".
std::vector<std::string> wrongDecimals(const std::string& rightAnswer, int total, const NumberChoices& settings = {});

// The slips that belong to a sum: a forgotten carry or borrow, the neighbour in a table. `isRound`: 700 + 20, 13 × 40.
NumberChoices slipsIn(const Sum& sum, bool isRound = false);

// For rounds with negative numbers: neighbours, with both signs.
std::vector<std::string> wrongNegatives(float rightAnswer, int total);

std::vector<std::string> wrongAngles(float rightAnswer, int total);  // that the eye can tell apart
