// Which sign belongs between two things, by the answer that their question gives: -1, 0 or 1.
#pragma once
#include "games/counting/counting_board.h"

std::string signOf(const SumQuestion& question);
std::vector<std::string> otherSigns(const std::string& sign);
