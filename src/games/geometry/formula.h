// The way to an area or a perimeter as a child writes it down, "A = l × w", "= 5 × 3", "= 15 cm²", and the keys for it.
#pragma once
#include "boards/geometry_picture.h"
#include "boards/steps/sheet.h"
#include "engines/geometry/figure.h"

std::vector<StepRow> formulaRows(const Figure& shape);
std::vector<std::string> formulaKeys(const Figure& shape, int part);  // letters and units for one of two shapes
std::vector<Vec> litPart(const Figure& shape, int part, int side);    // what a box is about; in blocks

// The areas of two joined shapes are pink and blue, in the figure and in the rows. They are known before this row.
std::vector<NamedShape> shapeNames(const Figure& shape, const std::vector<StepRow>& rows, int row);
void colourAreas(LinesSheet& board, const std::vector<StepRow>& rows, int row);
int lastRowOf(int part, const std::vector<StepRow>& rows);
