// Wrong answers to show beside a simplified expression: "5x-3y" and "4x+7y" beside "5x+3y".
#pragma once
#include <string>
#include <vector>

std::vector<std::string> wrongExpressions(const std::string& rightAnswer, int totalOptionCount);
