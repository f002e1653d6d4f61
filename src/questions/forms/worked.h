// Expressions that are worked out row by row.
#pragma once
#include <optional>

#include "engines/expressions/worked_question.h"
#include "questions/forms/forms.h"

struct MixedForm {  // (2+3)*4=20; shown as a sum
    static std::string write(const WorkedQuestion& question);
    static std::optional<WorkedQuestion> read(const Answer& answer);
};

struct SimplifyForm {  // 2x+3y-x=x+3y; shown as a sum
    static std::string write(const WorkedQuestion& question);
    static std::optional<WorkedQuestion> read(const Answer& answer);
};

struct EquationForm {  // 2(4x+3)=30;3; shown like x+5=12, but what is divided stands over a line
    static std::string write(const WorkedQuestion& question);
    static std::optional<WorkedQuestion> read(const Answer& answer);
    static ShownAnswer shown(const Answer& answer);
};
