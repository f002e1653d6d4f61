// Answered geometry questions in lists and reports: a picture, and beside it the answer.
#pragma once
#include "engines/geometry/question.h"

std::string asWritten(const GeometryQuestion& question, const std::string& answer);  // "Ray", "60°", "24 cm²"
std::string answeredText(const GeometryQuestion& question);  // with <right> and <wrong>; see answer_lines.h
void showAnswered(class GeometryPicture& picture, GeometryQuestion question);
