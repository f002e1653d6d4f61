// Answered questions of geometry in lists and reports: a picture, and beside it the answer.
#pragma once
#include "engines/geometry/figure.h"
#include "engines/geometry/line_question.h"
#include "store/report.h"

void showAnswered(class GeometryPicture& picture, class Text& text, const LineQuestion& question, const Answer& answer);
void showAnswered(GeometryPicture& picture, Text& text, const Figure& figure, const Answer& answer);
