/*
 * Declares how a conversion is kept as one row of text, read back and shown.
 */
#pragma once
#include <optional>

#include "questions/forms/forms.h"
#include "questions/fractions/conversions.h"

struct ConversionForm {  // 1/2=0.5, 8/12=2/3
    static std::string write(const Conversion& question);
    static std::optional<Conversion> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};
