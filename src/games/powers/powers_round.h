// The questions of a round of powers, as the child has chosen them.
#pragma once
#include "questions/powers/powers.h"

enum class PowerKind { Plain, Negative, Decimals, Products, Quotients, Clock };
PowerQuestions exponentRound(PowerKind kind, int count);
