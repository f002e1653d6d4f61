// The questions of a round of equations, as the child has chosen them.
#pragma once
#include "questions/algebra/equations.h"

enum class FindXKind { Addition, Subtraction, Multiplication, Division, Easy };  // Easy: all of them

// `levels` are "0", "1" and "2", or several of them, which come equally often. A first round begins with two that are
// easier.
std::vector<FindX> findXRound(FindXKind kind, const std::string& levels, bool isFirst);

// Of a topic: "Addition" to "Division", or "BODMAS" with two different signs.
std::vector<Balance> balancedRound(const std::string& topic, const std::string& levels);
