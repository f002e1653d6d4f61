// The questions of a round for the youngest: easier in the first rounds that a child plays of each kind.
#pragma once
#include "games/counting/counting_kind.h"
#include "games/counting/counting_question.h"

std::vector<CountingQuestion> makeCountingRound(const CountingKind& kind);

MakeNumberSettings makeNumberSettings();  // as the child has chosen
