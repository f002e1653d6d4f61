// What happens in each step of a solution: which boxes it is worked out from, and where its result stands.
#pragma once
#include "games/solving/rows.h"

struct LessonStep {
    std::string caption;    // "4 × 2 = 8"
    int row = 0;            // that it writes into; several steps may share one
    std::vector<int> from;  // boxes of the row before
    std::vector<int> to;
    std::string part;            // "(4*2)"
    std::string moved, becomes;  // what goes to the other side, "+ 4" and "− 4"; none: something is worked out
};
std::vector<LessonStep> lessonSteps(const WorkedQuestion& question, const std::vector<StepRow>& rows);
std::vector<int> everyBox(const StepRow& row);

// Boxes of a row that no step works out, each group with the boxes of the row before that it comes down from.
struct StayingBoxes {
    std::vector<int> from, to;  // from none: the "=" that begins the first row
};
std::vector<StayingBoxes> whatStays(const std::vector<StepRow>& rows, const std::vector<LessonStep>& steps, int row);
