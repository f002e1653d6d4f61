/*
 * Powers, alone or in pairs, as a row with the result: both are shown, single ones read again.
 */
#pragma once
#include <optional>

#include "questions/forms/forms.h"
#include "questions/powers/powers.h"

struct PowerForm {  // 2^3=8, 2^3 × 2^1 = 16, 5^6÷5^3 = 125
    static std::string write(const PowerQuestion& question);
    static std::optional<PowerQuestion> read(const Answer& answer);  // of one power
    static ShownAnswer shown(const Answer& answer);
};
