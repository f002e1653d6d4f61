#pragma once
#include <optional>

#include "questions/forms/forms.h"
#include "questions/sums/sum.h"

struct SumForm {  // 48+26=74, 2+3+4=9, 4.35-1.2=3.15
    static std::string write(const Sum& question);
    static std::optional<Sum> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};

struct DigitsForm {  // 2□+13=3□, in place of 48+26=74; the game writes it, since it has hidden the digits
    static ShownAnswer shown(const Answer& answer);
};
