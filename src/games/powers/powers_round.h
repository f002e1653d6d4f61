// The questions of a round of powers, as the child has chosen them.
#pragma once
#include "questions/powers/powers.h"

// `button` is "txt_Learnign", "txt_Multiplication", "txt_Division", "txt_Decimal", "txt_negative" or, for a round
// against the clock, "txt_ChallengeMode".
PowerQuestions exponentRound(const std::string& button, int count);
