#include "play/replay.h"

#include "platform/data/number.h"
#include "questions/replay.h"
#include "shell/game_controller.h"
#include "store/children.h"

namespace {
std::optional<SubMode> replayed;
}

bool canReplay(const SumwiseData& answer) {
    const ModeButton* button = modeButton(answer.ModeName, answer.SubModeName);
    return button && GameUIController::exists(*button) &&
           isModeHasTutorial(answer.ModeName, answer.SubModeName, answer.Equation);
}

bool replay(const SubMode& answer) {
    if (!canReplay(answer) || !FillQuestionsForReportTutorial(answer)) return false;
    replayed = answer;
    if (GameUIController::play(*modeButton(answer.ModeName, answer.SubModeName))) return true;
    endReplay();
    return false;
}

const SubMode* replayedAnswer() { return replayed ? &*replayed : nullptr; }
void endReplay() { replayed.reset(); }

int nextLevel(const std::string& topic, const std::string& element, const char* attribute) {
    auto setting = MultiUserController::GetGameplayDetailsFromSubOperatorSetting(topic, element);
    int level = readInt(setting.attribute(attribute).value()) + 1;
    if (!replayedAnswer())
        MultiUserController::SetGameplayDetailsFromSubOperatorSetting(topic, element, attribute, std::to_string(level));
    return level;
}
