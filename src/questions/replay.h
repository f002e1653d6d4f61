// Questions rebuilt from the child's report, to be explained once more.
#pragma once
#include "store/report.h"

// The round is then this one question, if it is of a kind that has a tutorial. False: its equation can't be read any
// more, and there is nothing to replay.
bool FillQuestionsForReportTutorial(const SubMode& answer);
