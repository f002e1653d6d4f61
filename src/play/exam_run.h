// An exam leads from game to game: each asks one question and hands over to the next.
#pragma once
#include <string>
#include <vector>

// Opens the game of the next question, or ends the exam after the last one. Questions whose game can't be opened count
// as skipped.
void askNextExamQuestion();

// Which of these questions, told by their texts, the exam asks next: one that it hasn't asked yet, turned round
// neither. Once all have been there it is the one asked longest ago, if that is allowed; else -1.
int chooseForExam(const std::vector<std::string>& drawn, bool repeats);
