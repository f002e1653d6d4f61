// A row of a worked solution as an ExpressionRow shows it.
#pragma once
#include "boards/steps/entry.h"

struct RowWriting {
    std::string text;
    std::vector<int> cells;  // of its boxes; -1: none, for a "^"
};
enum class Shown { Open, Written, Judged, Solved };  // Open: what the child fills in are empty boxes
RowWriting writingOf(const StepEntry& entry, size_t row, Shown as);

std::string slipOnTheWay(const StepEntry& entry);  // the row where it is, see rowWithSlip; none in the last row
