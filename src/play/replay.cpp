#include "play/replay.h"

#include "questions/replay.h"
#include "shell/game_controller.h"

namespace {
std::optional<SubMode> replayed;
}

bool canReplay(const SubMode& answer) {
    const ModeButton* button = modeButton(answer.ModeName, answer.SubModeName);
    return button && GameUIController::exists(*button) &&
           isModeHasTutorial(answer.ModeName, answer.SubModeName, answer.Equation) &&
           FillQuestionsForReportTutorial(answer);
}

bool replay(const SubMode& answer) {
    if (!canReplay(answer)) return false;
    replayed = answer;
    if (GameUIController::play(*modeButton(answer.ModeName, answer.SubModeName), {.isReplay = true})) return true;
    endReplay();
    return false;
}

const SubMode* replayedAnswer() { return replayed ? &*replayed : nullptr; }
void endReplay() { replayed.reset(); }
