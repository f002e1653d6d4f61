#pragma once
#include "store/report.h"

// What happened to a question, in order: "WTC" is wrong, looked at the tutorial, right. "S": skipped.
std::string attempts(const Answer& answer);
char outcomeOf(const Answer& answer);  // 'C', 'W' or 'S': what counts in the end
