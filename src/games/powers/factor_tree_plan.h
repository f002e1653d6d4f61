// Where the numbers of a factor tree stand, and which of them the child has to find. No screen in here.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "engines/expressions/factor_tree.h"
#include "platform/draw/geometry.h"

struct TreePlaces {
    std::vector<Vec> at;  // column and row of each number, by id: the first is that of 1
    int columns = 0, rows = 0;
};
TreePlaces treePlaces(const FactorNode& tree);

// All but the root, row by row. Of a higher tree some rows show one of theirs.
std::vector<const FactorNode*> hiddenNumbers(const FactorNode& tree);

// The tree with its primes in other places, so that these numbers stand in it, by id: 6 is 3 × 2 as well as 2 × 3.
std::optional<FactorNode> rearranged(const FactorNode& tree, const std::map<int, int>& numbers);
