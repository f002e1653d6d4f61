// A past answer from the report is explained again: its game opens with that question alone, and its tutorial over it.
// Nothing is recorded, no clock runs, and whoever leaves is back in the report at once.
#pragma once
#include "store/report.h"

bool canReplay(const KeptAnswer& answer);
bool replay(const KeptAnswer& answer);
const KeptAnswer* replayedAnswer();  // none: this is play
void endReplay();

// For those who work on the game: algebra asks this one, "2x+3=9", wherever it can read it. Empty: what it draws.
void fixEquation(const std::string& equation);
std::optional<KeptAnswer> fixedEquation();  // as the game that is played would have kept it

// The questions of a round: those that `draw` makes, or the one that is explained again, as its form reads it:
//   sums = askedAgainOr(SumForm::read, [] { return drawSums(); });
template <class Read, class Draw>
auto askedAgainOr(Read read, Draw draw) {
    const KeptAnswer* answer = replayedAnswer();
    decltype(draw()) questions;
    if (auto fixed = fixedEquation(); fixed && !answer)
        if (auto question = read(*fixed)) return decltype(questions){*question};
    if (!answer) return draw();
    if (auto question = read(*answer)) questions.push_back(*question);
    return questions;
}
