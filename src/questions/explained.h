// Which answers of a report can be explained once more.
#pragma once
#include "store/report.h"

bool isExplained(const Answer& answer);
