// Percentages as rounds, and worked out with n for what is looked for.
#pragma once
#include "boards/steps/entry.h"
#include "engines/expressions/percentages.h"

std::vector<PercentageQuestion> percentageRound(int level, PercentageAsks type);

std::vector<StepRow> percentageRows(const PercentageQuestion& question);  // 30/100×50=n, n=1500/100, n=15
