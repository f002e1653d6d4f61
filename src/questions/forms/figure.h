// Figures are drawn: play/answer_picture.h
#pragma once
#include <optional>

#include "engines/geometry/figure.h"
#include "questions/forms/forms.h"

struct FigureForm {  // 35.10_3_0_0_0_0_0_2,3_9,9,9_1.5_9_0_7.8_0_0_0_0_0_0_m²
    static std::string write(const Figure& figure);
    static std::optional<Figure> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);  // beside its picture
};
