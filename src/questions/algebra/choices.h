// Wrong answers to show beside a simplified expression. Of two slips one makes either, or both: 5x-3y, 6x+3y and 6x-3y
// stand beside 5x+3y, so none looks more likely than the others.
#pragma once
#include <string>
#include <vector>

std::vector<std::string> wrongExpressions(const std::string& rightAnswer, int total);
