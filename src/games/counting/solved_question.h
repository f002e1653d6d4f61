// What is written below a solved question of the counting games, to show why it is right.
#pragma once
#include "games/counting/counting_question.h"

std::string reasonFor(const CountingQuestion& question);  // "40 + 7 = 47"; empty: it shows itself
