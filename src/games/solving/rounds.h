// The questions of a round, as the child has chosen them.
#pragma once
#include "engines/expressions/worked_question.h"

std::vector<WorkedQuestion> mixedRound();
std::vector<WorkedQuestion> equationRound();
std::vector<WorkedQuestion> simplifyRound();  // each one is a level on
