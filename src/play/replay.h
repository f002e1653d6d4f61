// A past answer from the report is explained again: its game opens with that question alone, and its tutorial over it.
// Nothing is recorded, no clock runs, and whoever leaves is back in the report at once.
#pragma once
#include "store/report.h"

bool canReplay(const KeptAnswer& answer);  // not during a round: it tries to make its question
bool replay(const KeptAnswer& answer);
const KeptAnswer* replayedAnswer();  // none: this is play
void endReplay();
