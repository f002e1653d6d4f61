// What happens from one row of a worked solution to the next: "A = 5 × 3" becomes "A = 15", since 5 × 3 is 15.
#pragma once
#include "boards/steps/entry.h"

struct SolutionStep {
    std::string caption;  // "5 × 3 = 15"
    int row = 0;
    std::vector<int> from;  // the boxes of the row before that are worked out; none: this row begins something new
    std::vector<int> to;    // what they become in this row; all others are taken over as they stand
};
std::vector<SolutionStep> solutionSteps(const std::vector<StepRow>& rows);

// What has to be worked out for this box: "5×3", "2^3". Empty: it is taken over as it stands, or takes a letter's
// place.
std::string workOf(const std::vector<StepRow>& rows, int row, int box);
