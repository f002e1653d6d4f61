// Two things, and which sign belongs between them.
#pragma once
#include "games/counting/counting_board.h"

// 7.57 and 7.53 are alike up to 7.5, then 7 and 3 decide. If they differ before the point, all that stands there does.
struct ComparedDecimals {
    std::string same, deciding[2], rest[2];
};
ComparedDecimals comparedDecimals(const DecimalPair& pair);
std::vector<std::string> otherSigns(const std::string& sign);
