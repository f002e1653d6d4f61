#include "play/replay.h"

#include "questions/explained.h"
#include "questions/forms/forms.h"
#include "shell/games.h"

namespace {
std::optional<KeptAnswer> replayed;
}

bool canReplay(const KeptAnswer& answer) {
    const Way* button = wayNamed(answer.ModeName, answer.SubModeName);
    return button && Games::exists(*button) && isExplained(answer.ModeName, answer.SubModeName, answer.Equation) &&
           isReadable(answer);
}

bool replay(const KeptAnswer& answer) {
    if (!canReplay(answer)) return false;
    replayed = answer;
    if (Games::play(*wayNamed(answer.ModeName, answer.SubModeName), {.isReplay = true})) return true;
    endReplay();
    return false;
}

const KeptAnswer* replayedAnswer() { return replayed ? &*replayed : nullptr; }
void endReplay() { replayed.reset(); }
