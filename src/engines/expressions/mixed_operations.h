// Questions about the order of operations: "(2+3*4)-√16". Every step of their solution is a whole number of at least 0.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engines/expressions/worked_question.h"

enum class Operation {  // the names are the words in the child's settings
    None,
    Bracket_Small,
    Bracket_Curly,
    Bracket_Square,
    Exponent,
    SquareRoot,
    CubeRoot,
    Division,
    Multiplication,
    Addition,
    Subtraction
};

struct MixedDifficulty {
    int level = 1;
    std::vector<Operation> operators;
    int first = 1, last = 9;
    std::vector<std::string> powers;
    std::vector<int> squares, cubes;
    int most = 4, withSmall = 3, withCurly = 2, withSquare = 2;  // operators in a question, and beside brackets
};

// 1 to 3; 0 is the child's own choice: `chosen`, such as "Addition,Exponent", with numbers of the range.
MixedDifficulty mixedDifficulty(int level, int startFrom = 1, int endAt = 9, std::string_view chosen = "");
std::optional<WorkedQuestion> drawMixedQuestion(const MixedDifficulty& difficulty);  // nothing: none within 300 tries
