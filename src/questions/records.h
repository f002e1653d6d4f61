// Questions as generators make them. What becomes of one is the round's to know: play/round.h.
#pragma once
#include <string>
#include <vector>

#include "engines/expressions/percentages.h"

struct FractionQuestion {  // fractions, and whatever the daily challenge mixes with them
    std::string firstText, secondText, thirdText, answerText;  // "3/4"; no third one: ""
    std::string sign, kind;
    std::string firstFactor, secondFactor;  // what a missing-number question multiplies both parts by
    std::string gcdValue;                   // of a fraction to simplify
};

struct SteppedQuestion {  // an expression with its worked solution
    std::string firstText, answerText;
    std::string percent, whole, part;  // of a percentage, with what is to be found
    PercentageAsks asks = PercentageAsks::FindPart;
    std::vector<WorkStep> steps;
};
