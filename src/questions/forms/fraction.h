#pragma once
#include <optional>

#include "questions/forms/forms.h"
#include "questions/fractions/fractions.h"

struct FractionSumForm {  // 1/4+;2/4;3/4
    static std::string write(const FractionSum& question);
    static std::optional<FractionSum> read(const Answer& answer);
};

struct EqualFractionsForm {  // 1/2;-1/4#2
    static std::string write(const EqualFractions& question);
    static std::optional<EqualFractions> read(const Answer& answer);
};

struct FractionForm {  // all that is asked of fractions: 1/4;1/4 of a pie and 1/2;3/4 # <, too, which nobody reads
    static std::string write(const FractionQuestion& question);
    static ShownAnswer shown(const Answer& answer);
};
