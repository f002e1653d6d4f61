// A round adapts to the child: after some wrong answers comes an easier question, after some right ones a harder one.
#pragma once
#include "questions/sums/sum.h"

// Puts one in front of `place`, shaped like the question before it. Easier sums have small digits and never
// carry; in harder ones every column does. None comes that the round has already.
void addFollowUp(std::vector<Sum>& questions, int place, bool isEasier, bool isDouble = false);
