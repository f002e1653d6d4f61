// What else may follow from a row of an equation than the planned row.
#pragma once
#include "boards/steps/entry.h"

// A row that fits the places: terms are put together or change sides, fractions and brackets are worked out, both sides
// are divided or multiplied by a whole number, or they change places. Its boxes know what they come from, the "=" what
// was done to both sides. Empty: there is none.
std::vector<StepBox> otherEquation(const StepRow& above, const StepRow& places, const RowBegins& isRight);
bool isOwn(const StepRow& row);  // it was found so
