// Which sign belongs between two things, by the answer that their question gives: -1, 0 or 1.
#pragma once
#include "games/counting/counting_board.h"

std::string signOf(const CountingQuestion& question);

// 7.57 and 7.53 are alike up to 7.5, then 7 and 3 decide. If they differ before the point, all that stands there does.
struct ComparedDecimals {
    std::string same, deciding[2], rest[2];
};
ComparedDecimals comparedDecimals(const CountingQuestion& question);
std::vector<std::string> otherSigns(const std::string& sign);
