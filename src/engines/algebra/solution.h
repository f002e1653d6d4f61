// Works out equations in x and expressions in x and y the way it is done at school: one step after the other.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engines/expressions/worked_question.h"

// None if there is no single answer or it can't be reached with the steps of a child.
std::optional<WorkedQuestion> solved(const std::string& equation);
std::optional<WorkedQuestion> solved(const std::vector<std::string>& written);  // first rows in a child's own order
std::optional<WorkedQuestion> simplified(const std::string& expression);
