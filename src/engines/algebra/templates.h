// The shapes that questions are made of. They stand in assets/data, a line each, with "#" between the fields.
#pragma once
#include <string>
#include <vector>

struct EquationShape {
    std::string pattern;        // M(X_C)=C: X a term in x, C a number, M a factor, D a division, _ a sign between terms
    std::string letterPattern;  // how the terms in x add up: M*X=0
    std::string numberPattern;  // how the numbers do: M*C=C
    std::string levels;         // the levels that use it: "23"
};

const std::vector<EquationShape>& algebraTemplates();
const std::vector<EquationShape>& simplifyTemplates();

// The filter "X" leaves out powers; "X^2" and "X^3" keep only powers, and make them this one.
std::vector<EquationShape> templatesFor(int difficulty, const std::string& filter);
std::vector<EquationShape> templatesFor(const std::vector<int>& levels);  // one named twice counts twice

// With numbers in place of the letters; empty when none fit. `highest` is about the largest number.
std::string filled(const EquationShape& shape, int highest, bool withRoot);
std::string filledByCount(const std::string& pattern, int highest);  // for the medium ones, which have no factors
std::string filledExpression(const std::string& pattern);
