// The questions of a round, as the child has chosen them.
#pragma once
#include "questions/records.h"

std::vector<EquationBODMASDetail> mixedRound();
std::vector<EquationBODMASDetail> equationRound();
std::vector<EquationBODMASDetail> simplifyRound();  // each one is a level on
