// Questions rebuilt from the child's report, to be explained once more.
#pragma once
#include "store/report.h"

// The round is then this one question, if it is of a kind that has a tutorial. False: its equation can't be read any
// more, and there is nothing to replay.
bool readBack(const KeptAnswer& answer);

// Whether a question of this kind can be explained. `difficulty` matters for lines only.
bool isExplained(const std::string& topic, const std::string& button, const std::string& equation,
                 const std::string& difficulty = "");
