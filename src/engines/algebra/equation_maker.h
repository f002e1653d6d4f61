// Makes questions for advanced algebra and for simplifying expressions, each with its worked solution.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engines/algebra/templates.h"
#include "engines/expressions/worked_question.h"

class EquationMaker {
public:
    // Difficulty 2 is medium, 3 hard. The filter "X" leaves out powers of x, "X^2" and "X^3" ask for them.
    void setLevel(int largestNumber, int wantedDifficulty, const std::string& filter);

    // A new equation, with a root or a power of a number if it is to have one; or the given one solved. The answer is a
    // whole number from 0 to 9999; none when that fails.
    std::optional<WorkedQuestion> draw(bool withRoot, const std::string& given = "");

    static std::string solveEquation(const std::string& equation);  // "x = 2", "No solution" or "Infinite solutions"

private:
    int difficulty = 1, highest = 9;
    std::vector<EquationShape> templates;
};

class ExpressionMaker {
public:
    void setLevel(const std::vector<int>& levels);  // none: all of them

    // A new expression, or the given one simplified, if there is a number to write in its answer.
    std::optional<WorkedQuestion> draw(const std::string& given = "");

private:
    std::vector<EquationShape> templates = simplifyTemplates();
};
