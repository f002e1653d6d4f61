// What happens in each step of a solution: which boxes it is worked out from, and where its result stands.
#pragma once
#include "games/solving/rows.h"

struct LessonStep {
    std::string caption;    // "4 × 2 = 8"
    int row = 0;            // that it writes into; several steps may share one
    std::vector<int> from;  // boxes of the row before
    std::vector<int> to;
    std::string part;  // "(4*2)"

    std::string both = "";                                      // "− 4": what is done to both sides first,
    std::vector<int> because = {}, below = {}, otherSide = {};  // of the + 4, below these boxes of the row before
    bool moves = false;                                         // nothing else happens then: the row is written
};
std::vector<LessonStep> lessonSteps(const std::vector<StepRow>& rows, Solving kind);
std::vector<int> everyBox(const StepRow& row);
std::vector<std::vector<int>> likeTerms(const StepRow& row);  // 6x and 2x, then 3y: each with all its boxes

// Boxes of a row that no step works out, each group with the boxes of the row before that it comes down from.
struct StayingBoxes {
    std::vector<int> from, to;  // from none: the "=" that begins the first row
};
std::vector<StayingBoxes> whatStays(const std::vector<StepRow>& rows, const std::vector<LessonStep>& steps, int row);
