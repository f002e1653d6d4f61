#include "engines/geometry/geometry_maker.h"
#include "questions/forms/forms.h"

std::string FigureForm::write(const GeometryQuestion& question) { return GeometryMaker::storedQuestion(question); }

std::optional<GeometryQuestion> FigureForm::read(const Answer& answer) {
    return GeometryMaker::readQuestion(answer.button, answer.equation);
}
