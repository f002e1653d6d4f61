// A past answer from the report is explained again: its game opens with that question alone, and its tutorial over it.
// Nothing is recorded, no clock runs, and whoever leaves is back in the report at once.
#pragma once
#include "store/report.h"

bool canReplay(const KeptAnswer& answer);
bool replay(const KeptAnswer& answer);
const KeptAnswer* replayedAnswer();  // none: this is play
void endReplay();

// The questions of a round: those that `draw` makes, or the one that is explained again, as its form reads it:
//   sums = askedAgainOr(SumForm::read, [] { return drawSums(); });
template <class Read, class Draw>
auto askedAgainOr(Read read, Draw draw) {
    const KeptAnswer* answer = replayedAnswer();
    if (!answer) return draw();
    decltype(draw()) questions;
    if (auto question = read(*answer)) questions.push_back(*question);
    return questions;
}
