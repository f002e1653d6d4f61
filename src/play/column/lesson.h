// How a sum in columns is explained, told in gestures. All steps together write the whole work.
#pragma once
#include "boards/column/board.h"
#include "play/tutorial/step.h"

std::vector<TutorialStep> columnSteps(const ColumnPlan& plan, const ColumnBoard& board);
