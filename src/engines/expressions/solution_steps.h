// How a child is taught to work out "(2+3*4)-(5+1)": brackets, powers, roots, then products and sums from the left.
#pragma once
#include <string_view>
#include <vector>

#include "engines/calculation_steps.h"

// Whole numbers with + - * ÷ ^ √ ∛ and ( ) within { } within [ ]. Ends early where a part has no whole value. Who may
// turn terms and factors round works out 5 - 9 + 12 as 17 - 9, and stays above zero.
std::vector<WorkStep> stepsOf(std::string_view expression, bool mayTurn = false);

// The row of the next step: that of the last one, or a new one.
int nextRow(const std::vector<WorkStep>& steps, bool isNew);
