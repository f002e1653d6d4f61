#include "menu/setup/way_in.h"

#include <algorithm>
#include <set>

#include "locale/locale.h"
#include "menu/setup/setting_popup.h"
#include "platform/data/characters.h"
#include "platform/data/preferences.h"
#include "shell/keyboard.h"
#include "store/children.h"
#include "store/settings.h"

namespace {

std::set<std::string> seen;  // popups that were open in this run

std::string popupKey(const Way& button) { return button.topic + (button.asks == Asks::Topic ? "" : "/" + button.text); }

bool leavesChoice(const GameDetails& details) { return details.carrying == 2 || details.offered.size() > 1; }

// All popups of column sums in a topic share one box, and so do those of powers.
std::string sharedBox(const Way& button) {
    bool isShared = button.popup == "CarrySettings";
    return isShared ? "isDontShowFor" + carryOf(button.topic) + "Setting" : "";
}
std::string boxElement(const Way& button) {
    return button.topic == "Exponentiation" && button.asks == Asks::Once ? "RangeFrom" : button.element;
}

std::string captionFrom(const Way& button, const GameDetails& details) {
    std::string caption, between;
    for (const Setting& setting : settingsOf(button.popup)) {
        if (!setting.isCaption) continue;
        ButtonSetting now(setting, button, details);
        if (!now.holds()) continue;
        for (const SettingChoice& choice : now.choices()) {
            if (!now.has(choice.value)) continue;
            const bool isOnly = now.chosen().size() == 1 && !choice.inFull.empty();
            caption += between + (isOnly                ? Languages::text(choice.inFull)
                                  : choice.sign.empty() ? now.labelOf(choice)
                                                        : choice.sign);
            between = choice.sign.empty() ? "/" : " ";
        }
    }
    return caption;
}
}  // namespace

bool onGradeTab() { return Children::get(tabShown) == 2; }

void beginRun() { seen.clear(); }

ButtonFace faceOf(const Way& button, const GameDetails& details) {
    ButtonFace face{.title = captionOf(button)};
    if (button.showsChoice) face.caption = captionFrom(button, details);
    face.edit = button.asks != Asks::Never && leavesChoice(details) && !isKeyBoardNavigation();
    if (button.text == "txt_FindArea") face.help = "AreaFormulas";
    if (button.text == "txt_FindPerimeter") face.help = "PerimeterFormulas";
    face.isNew = isNew(button.badge.value, button.badge.mark);
    return face;
}

std::string pictureOf(const Way& button, const GameDetails& details) {
    const bool isByDigits = button.is(Kind::EasySteps) || button.is(Kind::MissingNumber) || button.is(Kind::Doubles) ||
                            button.is(Kind::ThreeNumbers);
    if (!isByDigits || details.offered.empty()) return button.picture;
    const std::string sum = replaced(button.picture, "□", "_");
    auto isFigure = [&](size_t at) { return at < sum.size() && sum[at] >= '0' && sum[at] <= '9'; };
    auto isDigit = [&](size_t at) { return isFigure(at) || (sum[at] == '_' && at > 0 && isFigure(at - 1)); };
    size_t length = 0;
    while (isDigit(length)) ++length;
    const auto wanted = static_cast<size_t>(*std::ranges::min_element(details.offered) - '0');
    if (wanted <= length) return button.picture;
    const std::string zeros(wanted - length, '0');
    if (button.is(Kind::EasySteps)) return sum.substr(0, length) + zeros + sum.substr(length);  // 200 + 3
    std::string longer;  // 3 × □ = 6 becomes 30 × □ = 60, 2 + 3 + 4 becomes 20 + 30 + 40
    for (size_t at = 0; at < sum.size(); ++at) {
        longer += sum[at];
        if (isDigit(at) && !isDigit(at + 1)) longer += zeros;
    }
    return replaced(longer, "_", "□");
}

bool isNew(const std::string& badge, char mark) {
    return !badge.empty() && Children::get(badge).find(mark) == std::string::npos;
}

void notNewAnyMore(const std::string& badge, char mark) {
    if (!isNew(badge, mark)) return;
    std::string marks = Children::get(badge);
    Children::set(badge, (marks == "0" ? "" : marks) + mark);
}

bool due(const Way& button, const GameDetails& details) {
    if (button.asks == Asks::Never || button.asks == Asks::Icon || !leavesChoice(details)) return false;
    if (button.asks == Asks::Always || isKeyBoardNavigation()) return true;
    return !staysAway(button) && (button.asks == Asks::Each || !seen.contains(popupKey(button)));
}

void pressButton(const Way& button, const GameDetails& details) {
    if (due(button, details))
        openSettings(button, details);
    else
        startGame(button, details);
}

void openSettings(const Way& button, const GameDetails& details) {
    if (button.popup.empty()) return;
    seen.insert(popupKey(button));
    Screens::open(button.popup)->get<SettingPopup>()->open(button, details);
}

void startGame(const Way& button, const GameDetails& details) {
    notNewAnyMore(button.badge.value, button.badge.mark);
    if (button.text == "txt_Clock") notNewAnyMore("TimeClockTopicBadgeStatus");
    if (onGradeTab()) {
        Children::set(topicPlayedInGrade, button.topic, false);
        Children::set(buttonPlayedInGrade, button.text, false);
        Children::set(gradePlayed, Children::get(gradeShown));
    }
    Games::play(button, details);
}

bool mayStayAway(const Way& button) {
    return button.asks != Asks::Always && button.asks != Asks::Icon && !isKeyBoardNavigation();
}

bool staysAway(const Way& button) {
    std::string shared = sharedBox(button);
    return shared.empty() ? Children::isToldNotToAsk(button.topic, boxElement(button)) == 1
                          : Children::get(Stored<bool>{shared.c_str()});
}

void setStaysAway(const Way& button, bool on) {
    std::string shared = sharedBox(button);
    if (shared.empty())
        Children::setChoice(button.topic, boxElement(button), "isShowDontShow", on ? "1" : "0");
    else
        Children::set(Stored<bool>{shared.c_str()}, on);
    // Then the hub shows once where the settings are from now on; 2: it has.
    if (Children::get(pencilHelp) != 2) Children::set(pencilHelp, on ? 1 : 0);
}
