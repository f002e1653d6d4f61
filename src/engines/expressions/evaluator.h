// What an expression is worth, written the way the game shows it: "[2×{3+(4-1)}]", "2^3+√16", "8÷2".
#pragma once
#include <optional>
#include <string_view>

std::optional<int> wholeValue(std::string_view expression);  // nothing: no whole number, or no expression
