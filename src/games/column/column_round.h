// Which sums a round of the column game asks, by how it was started and what the child has set.
#pragma once
#include "questions/records.h"
#include "shell/games.h"

struct ColumnRound {
    std::vector<SumQuestion> questions;
    int count = 10;                   // how many are wanted
    int secondsPerQuestion = 0;       // against the clock
    bool hidesRow = false;            // hard rounds against the clock ask for any of the three numbers
    bool adapts = false;              // easier after wrong answers, harder after right ones
    std::vector<std::string> digits;  // the sizes that are mixed in the round
};
ColumnRound makeColumnRound();  // for the way that is played

std::string operatorOfRound();  // "+", "-", "*" or "/"

// The rows whose digits are hidden in each column, from the right: 0 and 1 the numbers, 2 the answer.
std::vector<int> hiddenRows(const SumQuestion& question);
