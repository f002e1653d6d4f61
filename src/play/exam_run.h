// An exam leads from game to game: each asks one question and hands over to the next.
#pragma once

// Opens the game of the next question, or ends the exam after the last one. Questions whose game can't be opened count
// as skipped.
void askNextExamQuestion();
