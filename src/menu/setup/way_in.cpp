/*
 * Decides whether a button of the hub is offered, how it looks and what its press does. A press
 * asks due() and then either opens the settings or starts the game; the start first marks badges
 * as known and, on the grade tab, stores what was played. Which popups have been open is held in
 * memory until beginRun() empties it, while ticks and badges are stored through Children. The
 * button's face and due() both depend on leavesChoice(), so a game without a choice shows no
 * pencil and starts at once.
 */
#include "menu/setup/way_in.h"

#include <algorithm>
#include <set>

#include "locale/locale.h"
#include "menu/setup/setting_popup.h"
#include "platform/data/characters.h"
#include "platform/layout/wide.h"
#include "shell/keyboard.h"
#include "store/children.h"
#include "store/settings.h"

namespace {

std::set<std::string> seen;  // popups that were open in this run

// Ways with Asks::Topic share the key of their topic, so one popup there counts for them all. The
// others have a key of their own, topic and name with a slash between.
std::string popupKey(const Way& way) { return way.topic + (way.asks == Asks::Topic ? "" : "/" + way.name); }

// An empty offer counts as a choice; exactly one offered value doesn't.
bool leavesChoice(const GameDetails& details) { return !details.isCarryFree && details.offered.size() != 1; }

// All popups of column sums in a topic share one box, and so do those of products and of powers.
const Stored<bool>* sharedBox(const Way& way) {
    // Null means that the popup has no shared box; its tick is then kept under the topic and
    // boxElement().
    if (way.popup != "CarrySettings") return nullptr;
    return way.topic == "Division"      ? &remaindersNotAsked
           : way.topic == "Subtraction" ? &borrowingNotAsked
                                        : &carriesNotAsked;
}
std::string boxElement(const Way& way) {
    if (way.popup == "ProductSettings") return "Multi3By2";
    return way.topic == "Exponentiation" && way.asks == Asks::Once ? "RangeFrom" : way.element;
}
// These have always had a 1 that nobody has ticked.
std::string ticked(const Way& way) {
    const std::set<std::string_view> popups{"LongProductSettings", "LongDivisionSettings", "DecimalProductSettings"};
    // staysAway() compares for equality, so a stored 1 is no tick for these popups, but the 2 from
    // setStaysAway() is.
    return popups.contains(way.popup) ? "2" : "1";
}

// A value with a sign is followed by a space, so the next one stays on its line; after one without
// a sign a new line begins. The separator is added only before a further value, so none is left at
// the end.
std::string captionFrom(const Way& way, const GameDetails& details) {
    std::string caption, between;
    for (const Setting& setting : settingsOf(way.popup)) {
        const ButtonSetting now(setting, way, details);
        if (!setting.isCaption || !now.holds()) continue;
        caption += between + now.onTile();
        between = now.hasSign() ? " " : "\n";
    }
    return caption;
}
}  // namespace

bool isOffered(const Way& way) {
    if (way.needs == Needs::Touch && (isPlayedByKeys() || isPc())) return false;
    if (way.needs == Needs::WideScreen && isKeyboardDevice() && !Wide::isNow()) return false;  // others can be turned
    return Children::get(way, offeredInHub) && Games::exists(way);
}

bool onGradeTab() { return Children::get(tabShown) == 2; }

void beginRun() { seen.clear(); }

ButtonFace faceOf(const Way& way, const GameDetails& details) {
    ButtonFace face{.title = captionOf(way), .help = way.help};
    if (way.showsChoice) face.caption = captionFrom(way, details);
    // With keys due() opens the popup before the game anyway, so the pencil would be a second way
    // to it. Asks::Icon never opens by itself and keeps its pencil.
    const bool asksByItself = way.asks != Asks::Icon && isPlayedByKeys();
    face.edit = way.asks != Asks::Never && leavesChoice(details) && !asksByItself;
    face.isNew = isNew(way.badge.value, way.badge.mark);
    return face;
}

std::string pictureOf(const Way& way, const GameDetails& details) {
    // The box takes several bytes in UTF-8; as "_" it is one character, so that places can be
    // counted as digits.
    const std::string sum = replaced(way.picture, "□", "_");
    auto isFigure = [&](size_t at) { return at < sum.size() && sum[at] >= '0' && sum[at] <= '9'; };
    // A "_" belongs to a number only directly behind a figure: in "1□" it is the second digit, in
    // "3 × □" it stands alone.
    auto isDigit = [&](size_t at) { return isFigure(at) || (sum[at] == '_' && at > 0 && isFigure(at - 1)); };
    size_t length = 0;
    while (isDigit(length)) ++length;
    if (length == 0 || details.offered.empty()) return way.picture;
    // The lowest offered character sets the length: with "23" on offer, wanted is 2.
    const auto wanted = static_cast<size_t>(*std::ranges::min_element(details.offered) - '0');
    if (wanted <= length) return way.picture;
    std::string longer;  // 3 × □ = 6 becomes 30 × □ = 60; in 20 + 3 the shorter number stays: 200 + 3
    for (size_t at = 0, digits = 0; at < sum.size(); ++at) {
        longer += sum[at];
        digits = isDigit(at) ? digits + 1 : 0;
        // Only numbers exactly as long as the first one grow. Looking ahead makes sure that the
        // number ends here, or zeros would land in the middle of a longer one.
        if (digits == length && !isDigit(at + 1)) longer += std::string(wanted - length, '0');
    }
    return replaced(longer, "_", "□");
}

bool isNew(const std::string& badge, char mark) {
    return !badge.empty() && Children::get(StoredText{badge.c_str()}).find(mark) == std::string::npos;
}

void notNewAnyMore(const std::string& badge, char mark) {
    if (!isNew(badge, mark)) return;
    const StoredText seen{badge.c_str()};
    std::string marks = Children::get(seen);
    // A "0" means that there are no marks yet and is replaced: "0" and '1' give "1", then '2'
    // gives "12".
    Children::set(seen, (marks == "0" ? "" : marks) + mark);
}

bool isNew(const Topic& topic) {
    return std::ranges::any_of(topic.badges, [](const StoredText& badge) { return isNew(badge.key); });
}

void notNewAnyMore(const Topic& topic) {
    for (const StoredText& badge : topic.badges) notNewAnyMore(badge.key);
}

// With keys the box "Don't ask again" has no say. Otherwise a ticked box keeps the popup away,
// Asks::Each opens it every time, and the rest once in a run for each popupKey().
bool due(const Way& way, const GameDetails& details) {
    if (way.asks == Asks::Never || way.asks == Asks::Icon || !leavesChoice(details)) return false;
    if (isPlayedByKeys()) return true;
    return !staysAway(way) && (way.asks == Asks::Each || !seen.contains(popupKey(way)));
}

void pressButton(const Way& way, const GameDetails& details) {
    if (due(way, details))
        openSettings(way, details);
    else
        startGame(way, details);
}

void openSettings(const Way& way, const GameDetails& details) {
    if (way.popup.empty()) return;
    // Opening it from the pencil counts too, so the next press may go straight into the game.
    seen.insert(popupKey(way));
    Screens::open(way.popup)->get<SettingPopup>()->open(way, details);
}

void startGame(const Way& way, const GameDetails& details) {
    notNewAnyMore(way.badge.value, way.badge.mark);
    if (const Topic& topic = topicNamed(way.topic); topic.isNewUntilPlayed) notNewAnyMore(topic);
    if (onGradeTab()) {
        Children::set(topicPlayedInGrade, way.topic, false);
        Children::set(buttonPlayedInGrade, way.name, false);
        Children::set(gradePlayed, Children::get(gradeShown));
    }
    Games::play(way, details);
}

bool mayStayAway(const Way& way) { return way.asks != Asks::Icon && !isPlayedByKeys(); }

bool staysAway(const Way& way) {
    const Stored<bool>* shared = sharedBox(way);
    return shared ? Children::get(*shared) : Children::choice(way.topic, boxElement(way), notAsked.key) == ticked(way);
}

// Taking the tick away before the hub has given its hint also takes back the hint; once pencilHelp
// is 2 it stays so.
void setStaysAway(const Way& way, bool on) {
    if (const Stored<bool>* shared = sharedBox(way))
        Children::set(*shared, on);
    else
        Children::setChoice(way.topic, boxElement(way), notAsked.key, on ? ticked(way) : "0");
    // Then the hub shows once where the settings are from now on; 2: it has.
    if (Children::get(pencilHelp) != 2) Children::set(pencilHelp, on ? 1 : 0);
}
