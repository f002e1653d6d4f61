#pragma once
#include <optional>

#include "engines/expressions/percentages.h"
#include "questions/forms/forms.h"

struct PercentageForm {  // 25,80,20;1: the last number says which of them is asked: the part, the percentage, the whole
    static std::string write(const PercentageQuestion& question);
    static std::optional<PercentageQuestion> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};
