/*
 * Declares how an equation for x is kept with its solution, read and shown.
 */
#pragma once
#include <optional>

#include "questions/algebra/equations.h"
#include "questions/forms/forms.h"

struct FindXForm {  // x+5=12;7
    static std::string write(const FindX& question);
    static std::optional<FindX> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};
