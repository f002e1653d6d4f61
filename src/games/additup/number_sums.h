// Which numbers lie on the board of "Add it up", and which sums they make.
#pragma once
#include <cstddef>
#include <vector>

int drawBlockNumber();  // 1 to 9, the large ones more often

// What two or three of these make together: at most `most`, and something else than the last time if there is a choice.
int drawTarget(std::vector<int> numbers, int most, int last);

// The places of numbers that make this sum, those that come first; empty if there are none.
std::vector<size_t> findSum(const std::vector<int>& numbers, int sum);
