// Questions of the arcade games.
#pragma once
#include "questions/records.h"

// One number to pop balloons for: answer. fitting are sums that make it, unfitting sums that don't.
void addBalloons(std::vector<SumQuestion>& questions, int startFrom, int endAt, const std::string& selectedOperators);

// A board that shows a sum with its result, true (third is 1) or false (0). Which it is depends on how many came
// before; none is added when nothing new is found.
void addRaceSign(std::vector<SumQuestion>& questions, const std::string& selectedOperator);

// Sums in which pictures stand for numbers, by the digits of the chosen difficulties: "12". first and
// second are both sides' values, third is 1 when the child picks a picture.
void addShapeSums(std::vector<SumQuestion>& questions, int totalQuestion, const std::string& difficulty);

// "x+x+x=12,x+y+y=20,y-z=3". The three numbers are x, y and z; x is asked.
void addShapeSystems(std::vector<SumQuestion>& questions, int totalQuestion, const std::string& difficulty);

// Four numbers of a square, "3,5,2,4" in shown, one of which is hidden: answer, from 1 to 4.
void addProductSquares(std::vector<SumQuestion>& questions, int totalQuestion, int endAt);
