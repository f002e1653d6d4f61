/*
 * Writes a root with its answer and reads it again from there.
 */
#pragma once
#include <optional>

#include "questions/forms/forms.h"
#include "questions/powers/powers.h"

struct RootForm {  // √49=7; shown as a sum
    static std::string write(const Root& question);
    static std::optional<Root> read(const Answer& answer);
};
