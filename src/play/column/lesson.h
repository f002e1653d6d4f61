// How a sum in columns is explained: what is said at each step, what it is worked out from, and what is written then.
// Every step covers a stretch of the order in which the board is filled; all of them together cover it whole.
#pragma once
#include "boards/column/plan.h"

struct ColumnStep {
    std::string caption;    // "7 − 3 = 4"
    std::vector<int> from;  // the cells to look at
    int begin = 0, end = 0;
};
std::vector<ColumnStep> columnSteps(const ColumnPlan& plan);
