#pragma once
#include <optional>

#include "questions/algebra/equations.h"
#include "questions/forms/forms.h"

struct BalanceForm {  // _+7=5+8#6, 37+_=100#63: an equation with a gap, in any game
    static std::string write(const Balance& question);
    static std::optional<Balance> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};
