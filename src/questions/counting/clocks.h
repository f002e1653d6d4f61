// Times to read on a clock, and tally marks to count.
#pragma once
#include "questions/records.h"

// FirstNumber is the hour, SecondNumber the minutes, strTemplate "03:15". Difficulty 1: quarters of an hour.
void GenerateClockModeQuestions(std::vector<EquationDetail>& questions, int totalQuestion, int difficulty);

// Three groups of marks, one of which is asked for. lstMatched is "4,7,2", its index "1" and the answer "7".
void GenerateTallyMarkModeQuestions(std::vector<EquationDetail>& questions, int totalQuestion, int LevelCount);
