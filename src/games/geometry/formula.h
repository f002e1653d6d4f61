// The way to an area or a perimeter as a child writes it down, "A = l × w", "= 5 × 3", "= 15 cm²", and the keys for it.
#pragma once
#include "boards/steps/entry.h"
#include "engines/geometry/question.h"

std::vector<StepRow> formulaRows(const Figure& shape);
std::vector<std::string> formulaKeys(const Figure& shape, int part);  // letters and units for one of two shapes
std::vector<Vec> litPart(const Figure& shape, int part, int side);    // what a box is about; in blocks
