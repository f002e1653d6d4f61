// Times to read on a clock, and tally marks to count.
#pragma once
#include "questions/counting/question.h"

std::string clockTime(int hour, int minutes);  // "03:15"

// first is the hour, second the minutes, shown "03:15". Difficulty 1: quarters of an hour.
void addTimes(std::vector<CountingQuestion>& questions, int totalQuestion, int difficulty);

// Three groups of marks, one of which is asked for. fitting is "4,7,2", its index "1" and the answer "7".
void addTallies(std::vector<CountingQuestion>& questions, int totalQuestion, int level);
