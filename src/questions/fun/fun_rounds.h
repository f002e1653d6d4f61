// Questions of the arcade games.
#pragma once
#include "questions/records.h"

// One number to pop balloons for: Ans. lstMatched are sums that make it, lstNotMatched sums that don't.
void GenerateBalloonModeQuestions(std::vector<EquationDetail>& questions, int startFrom, int endAt,
                                  const std::string& selectedOperators);

// A board that shows a sum with its result, true (ThirdNumber is 1) or false (0). Which it is depends on how many came
// before; none is added when nothing new is found.
void GenerateDinoModeQuestions(std::vector<EquationDetail>& questions, const std::string& selectedOperator);

// Four numbers of a square, "3,5,2,4" in strTemplate, one of which is hidden: Ans, from 1 to 4.
void GenerateMulSquarePuzzleModeQuestions(std::vector<EquationDetail>& questions, int totalQuestion, int endAt);
