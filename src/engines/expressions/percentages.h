// P % of W is A, and one of the three is to be found: as an equation "P÷100*W=A", solved for n.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engines/expressions/worked_question.h"

enum class PercentageAsks { FindPart, FindPercent, FindWhole };

struct PercentageQuestion : WorkedQuestion {
    std::string percent, whole, part;
    PercentageAsks asks = PercentageAsks::FindPart;
};

PercentageQuestion percentageQuestion(PercentageAsks type, int percent, int whole);
// With a whole part; nothing if no number between the two has one.
std::optional<PercentageQuestion> drawPercentageQuestion(PercentageAsks type, int startFrom, int endAt);
std::vector<int> wholePercentages(int whole);  // of 1 to 99, those that give a whole part
