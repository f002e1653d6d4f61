// Numbers to be split into factors, and these again.
#pragma once
#include <vector>

#include "engines/expressions/factor_tree.h"

// The first level has products of two primes, the second one trees of three rows, later ones any number up to 100.
void addFactorTrees(std::vector<FactorNode>& trees, int total, int level);

// After mistakes the next question is an easy one, unless it is easy already. Behind the end of the round it is added.
void easeFactorTree(std::vector<FactorNode>& trees, int index);
