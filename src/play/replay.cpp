/*
 * Keeps the one past answer that is being explained again, and an equation set by hand for
 * algebra. While an answer is kept, games ask that one instead of drawing, so it must be cleared
 * when the game is left.
 */
#include "play/replay.h"

#include "engines/algebra/equation_maker.h"
#include "platform/data/characters.h"
#include "questions/explained.h"
#include "questions/forms/forms.h"
#include "shell/games.h"

namespace {
std::optional<KeptAnswer> replayed;
std::string wantedEquation;
}  // namespace

bool canReplay(const KeptAnswer& answer) {
    const Way* way = wayNamed(answer.topic, answer.button);
    return way && Games::exists(*way) && isExplained(answer) && isReadable(answer);
}

bool replay(const KeptAnswer& answer) {
    if (!canReplay(answer)) return false;
    // Kept before the game opens, since the game may look for it while it starts; a failed start
    // clears it again.
    replayed = answer;
    if (Games::play(*wayNamed(answer.topic, answer.button), {.purpose = Purpose::Report})) return true;
    endReplay();
    return false;
}

const KeptAnswer* replayedAnswer() { return replayed ? &*replayed : nullptr; }
void endReplay() { replayed.reset(); }

void fixEquation(const std::string& equation) {
    wantedEquation = replaced(replaced(withoutCase(equation), " ", ""), "/", "÷");
}

std::optional<KeptAnswer> fixedEquation() {
    if (wantedEquation.empty() || Games::way().topic != "Algebra") return {};
    const bool isEquation = wantedEquation.find('=') != wantedEquation.npos;
    const std::string x = isEquation ? EquationMaker::solveEquation(wantedEquation) : "";  // "x = 3"
    KeptAnswer answer;
    // "2x + 3 = 9" was stored without spaces and becomes "2x+3=9;3"; a term such as "2x+3x"
    // becomes "2x+3x=?".
    answer.equation = wantedEquation + (isEquation ? ";" + x.substr(x.rfind(' ') + 1) : "=?");
    return answer;
}
