/*
 * Checks that an expression gets a value only if it can be read in full and every part of it comes
 * out whole.
 */
#include "engines/expressions/evaluator.h"

#include <gtest/gtest.h>

#include <string>

TEST(Evaluator, ValuesExpressionsAsTheGameShowsThem) {
    // An empty value means refused: {5÷2}+3 fails on its inner 2.5, and 3X4 fails where 3x4 is a
    // product. Division and multiplication go from left to right, so 12÷3×2-1 is 8-1.
    const struct {
        const char* expression;
        std::optional<int> value;
    } cases[] = {
        {"", {}},           {"7÷2", {}},        {"8÷2", 4},           {"2-5", -3},
        {"2-3", -1},        {"3x4", 12},        {"3 × 4", 12},        {"3X4", {}},
        {"(2+3)(4-1)", 15}, {"2^3+3^2", 17},    {"2^3+12^3", 1736},   {"√16+∛27", 7},
        {"√5+1", {}},       {"√1+√16", 5},      {"∛64", 4},           {"5÷0", {}},
        {"{5÷2}+3", {}},    {"12345678", {}},   {"9999999", 9999999}, {"10000000", 10000000},
        {"1÷100000", {}},   {"9999999999", {}}, {"2^", {}},           {"(2+3", {}},
        {"(2+3)^2", 25},    {"2+{3+4", {}},     {"12÷3×2-1", 7},      {"[2×{3+(4-1)}]", 12},
        {"3×-2", -6},       {"2+3)", {}},
    };
    for (const auto& [expression, value] : cases) {
        EXPECT_EQ(wholeValue(expression), value) << expression;
    }
    // Nesting this deep has to end in no value and not in an overflow of the stack.
    EXPECT_FALSE(wholeValue(std::string(100000, '(')));
}
