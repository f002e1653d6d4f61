// A question as text with its answer and the way there.
#pragma once
#include <string>
#include <vector>

#include "engines/calculation_steps.h"

struct WorkedQuestion {
    std::string equation, answer;
    std::vector<WorkStep> steps;
};
