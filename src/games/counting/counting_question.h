// All that the counting games ask. Each board shows some of these kinds.
#pragma once
#include <variant>

#include "questions/counting/clocks.h"
#include "questions/counting/compare_sums.h"
#include "questions/counting/counting.h"
#include "questions/counting/decimals_in_order.h"
#include "questions/counting/make_number.h"
#include "questions/counting/sequences.h"

using CountingQuestion = std::variant<HowMany, SmallSum, NumberPair, DecimalPair, SumPair, NumberToMake, HiddenNumber,
                                      Steps, NumberRow, ShapeRow, NumbersToOrder, ClockTime, Tallies>;
