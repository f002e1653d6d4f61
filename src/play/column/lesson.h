// How a sum in columns is explained, told in gestures. All steps together write the whole work.
#pragma once
#include "boards/column/film.h"
#include "play/tutorial/step.h"

constexpr float triesRoom = 40;  // below the board of a division: 6 × 15 = 90, 7 × 15 = 105
std::vector<TutorialStep> columnSteps(const ColumnPlan& plan, const ColumnFilm& board);
