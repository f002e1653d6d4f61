#include "menu/setup/way_in.h"

#include <set>

#include "menu/setup/setting_popup.h"
#include "platform/data/characters.h"
#include "platform/data/preferences.h"
#include "shell/keyboard.h"
#include "store/children.h"

namespace {
using Children = MultiUserController;

std::set<std::string> seen;  // popups that were open in this run

std::string popupKey(const ModeButton& button) {
    return button.topic + (button.asks == Asks::Topic ? "" : "/" + button.text);
}

bool leavesChoice(const GradeModeDetails& details) {
    return details.CarryBorrowReminderValue == 2 || details.MultiSelectValue.size() > 1;
}

// All popups of column sums in a topic share one box, and so do those of powers.
std::string sharedBox(const ModeButton& button) {
    bool isShared = button.popup == "SelectDifficultyPopupForAll";
    return isShared ? "isDontShowFor" + carryOf(button.topic) + "Setting" : "";
}
std::string boxElement(const ModeButton& button) {
    return button.topic == "Exponentiation" && button.asks == Asks::Once ? "RangeFrom" : button.element;
}

std::string captionFrom(const ModeButton& button, const GradeModeDetails& details) {
    std::vector<std::string> labels;
    for (const Setting& setting : settingsOf(button.popup)) {
        if (!setting.isCaption) continue;
        ButtonSetting now(setting, button, details);
        if (!now.holds()) continue;
        for (const SettingChoice& choice : now.choices())
            if (now.has(choice.value)) labels.push_back(now.labelOf(choice));
    }
    return joined(labels, "/");
}
}  // namespace

bool onGradeTab() { return Children::GetCurrentChildValueInt("LastOpenTab") == 2; }

void beginRun() { seen.clear(); }

ButtonFace faceOf(const ModeButton& button, const GradeModeDetails& details) {
    ButtonFace face{.title = captionOf(button)};
    auto record = Children::GetGameplayDetailsFromVisibleModeData(button.topic, button.slot);
    if (record.attribute("isShowBottomText").as_int() == 1) face.caption = captionFrom(button, details);
    bool opensByItself = button.asks != Asks::Never && (button.asks != Asks::Icon || onGradeTab());
    face.edit = opensByItself && leavesChoice(details) && !isKeyBoardNavigation();
    if (button.text == "txt_FindArea") face.help = "GeometryShapeFormulaScreen";
    if (button.text == "txt_FindPerimeter") face.help = "GeometryShapeFormulaPerimeterScreen";
    face.isNew = isNew(button.badge.value, button.badge.mark);
    return face;
}

bool isNew(const std::string& badge, char mark) {
    return !badge.empty() && Children::GetCurrentChildValueString(badge).find(mark) == std::string::npos;
}

void notNewAnyMore(const std::string& badge, char mark) {
    if (!isNew(badge, mark)) return;
    std::string marks = Children::GetCurrentChildValueString(badge);
    Children::SetCurrentChildValue(badge, (marks == "0" ? "" : marks) + mark);
}

bool due(const ModeButton& button, const GradeModeDetails& details) {
    if (button.asks == Asks::Never || button.asks == Asks::Icon || !leavesChoice(details)) return false;
    if (button.asks == Asks::Always || isKeyBoardNavigation()) return true;
    return !staysAway(button) && (button.asks == Asks::Each || !seen.contains(popupKey(button)));
}

void pressButton(const ModeButton& button, const GradeModeDetails& details) {
    if (due(button, details))
        openSettings(button, details);
    else
        startGame(button, details);
}

void openSettings(const ModeButton& button, const GradeModeDetails& details) {
    if (button.popup.empty()) return;
    seen.insert(popupKey(button));
    StackManager::SpawnUIScreen(button.popup)->get<SettingPopup>()->open(button, details);
}

void startGame(const ModeButton& button, const GradeModeDetails& details) {
    notNewAnyMore(button.badge.value, button.badge.mark);
    if (button.text == "txt_Clock") notNewAnyMore("TimeClockTopicBadgeStatus");
    if (onGradeTab()) {
        Children::SetCurrentChildValue("LastOpenGradeMode", button.topic, false);
        Children::SetCurrentChildValue("LastOpenGradeSubMode", button.text, false);
        Children::SetCurrentChildValue("LastOpenGrade", Children::GetCurrentChildValueString("CurrentSelectedGrade"));
    }
    GameUIController::play(button, details);
}

bool mayStayAway(const ModeButton& button) {
    return button.asks != Asks::Always && button.asks != Asks::Icon && !isKeyBoardNavigation();
}

bool staysAway(const ModeButton& button) {
    std::string shared = sharedBox(button);
    return shared.empty() ? Children::GetDontShowPop(button.topic, boxElement(button)) == 1
                          : Children::GetCurrentChildValueInt(shared) == 1;
}

void setStaysAway(const ModeButton& button, bool on) {
    std::string value = on ? "1" : "0", shared = sharedBox(button);
    if (shared.empty())
        Children::SetGameplayDetailsFromSubOperatorSetting(button.topic, boxElement(button), "isShowDontShow", value);
    else
        Children::SetCurrentChildValue(shared, value);
    // Then the hub shows once where the settings are from now on; 2: it has.
    if (Children::GetCurrentChildValueInt("isShowDontShowButton") != 2)
        Children::SetCurrentChildValue("isShowDontShowButton", value);
}
