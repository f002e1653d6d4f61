// What two children are asked at the same time: an expression with an empty box, and answers to choose from.
#pragma once
#include <string>
#include <vector>

#include "shell/games.h"

struct DuelQuestion {
    std::string expression;  // as ExpressionRow shows it; boxes are as wide as the longest choice
    std::string answer;
    std::vector<std::string> choices;  // in the order in which both see them
};

// At most as many as are wished for: of small numbers there are too few.
std::vector<DuelQuestion> duelRound(const std::string& topic, const TimedSettings& settings, int choices);
