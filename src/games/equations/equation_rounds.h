// The questions of a round of equations, as the child has chosen them.
#pragma once
#include "questions/records.h"

// Find x. `kind` is "Addition" to "Division", or "Easy" for all of them; `levels` are "0", "1" and "2", or two of them.
// The first round of a kind in a run of the game begins with two that are easier.
std::vector<EquationQuestion> findXRound(const std::string& kind, std::string levels);

// Balanced ones, of a topic: "Addition" to "Division", or "BODMAS" with two different signs.
std::vector<EquationQuestion> balancedRound(const std::string& topic, std::string levels);
