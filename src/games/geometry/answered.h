// Answered geometry questions in lists and reports: a picture, and beside it the answer.
#pragma once
#include "engines/geometry/question.h"

std::string asWritten(const GeometryQuestion& question, const std::string& answer);  // "Ray", "60°", "24 cm²"

struct FigureAnswer {  // as the child gave it
    std::string given;
    bool isWrong = false, isTyped = false;
};
std::string answeredText(const GeometryQuestion& question, const FigureAnswer& answer);  // see answer_lines.h
void writeAnswered(class Text& text, const GeometryQuestion& question, const FigureAnswer& answer);  // or draws it
void showAnswered(class GeometryPicture& picture, GeometryQuestion question, const FigureAnswer& answer);
