// What is written below a solved question of the counting games, to show why it is right.
#pragma once
#include "questions/counting/counting.h"
#include "questions/counting/question.h"

std::string reasonFor(CountingTask task, const CountingQuestion& question);  // "40 + 7 = 47"; empty: it shows itself

// From each number to the next one: "+5", "×2".
std::vector<std::string> stepsBetween(const std::vector<std::string>& numbers, bool isTimes);
