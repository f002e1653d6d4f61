#include "store/daily_challenge.h"

#include <algorithm>
#include <ctime>

#include "platform/data/clock.h"
#include "platform/data/number.h"
#include "store/child_files.h"
#include "store/children.h"
#include "store/report.h"

Event<std::string, bool, bool> DailyChallengeController::OnTimerUpdateEvent;

namespace {
constexpr int answersToOpen = 5;
constexpr std::int64_t oneDay = 24 * 60 * 60;
constexpr const char* pattern = "%m/%d/%Y %H:%M";

struct State {
    pugi::xml_document document;
    std::vector<DailyChallengeDetails> entries;
    std::int64_t opensAt = 0;
    bool isOpen = true, counting = false, firstLook = false;
};
State state;

void save() {
    XMLParser::SaveXML(state.document,
                       ChildFile::of(MultiUserController::CurrentActiveChildName(), ChildFile::DailyChallenge));
}

pugi::xml_attribute value(const char* key) {
    return state.document.document_element().child("Prefference").child(key).attribute("Value");
}

void store(const DailyChallengeDetails& entry) {
    auto node = state.document.document_element().child("VisibleModeData").find_node([&](pugi::xml_node n) {
        return readInt(n.attribute("id").value(), -1) == entry.id;
    });
    node.attribute("rightAnswerCount") = entry.rightAnswerCount;
}

void setOpening(std::int64_t time) {
    std::tm parts = Clock::local(time);
    char text[32];
    std::strftime(text, sizeof text, pattern, &parts);
    value("nextDailyChallenge") = text;
    state.opensAt = time;
    state.counting = true;
    state.isOpen = false;
}

std::int64_t storedOpening() {
    std::tm parts{};
    const char* text = value("nextDailyChallenge").value();
    const char* end = strptime(text, pattern, &parts);
    if (!end || *end) return Clock::now();
    parts.tm_isdst = -1;
    return std::mktime(&parts);
}

void addAnswers(DailyChallengeDetails& entry, int count) {
    entry.rightAnswerCount += count;
    store(entry);
    if (entry.isUnlocked || entry.rightAnswerCount < answersToOpen) return;
    entry.isUnlocked = true;
    for (DailyChallengeDetails& other : state.entries) {
        if (other.modeName != entry.modeName || other.prorityToShow >= entry.prorityToShow || other.isUnlocked)
            continue;
        other.rightAnswerCount += answersToOpen;
        other.isUnlocked = true;
        store(other);
    }
}

// What the child had answered before there was a daily challenge counts, once.
void countOldAnswers() {
    if (readInt(value("isFetchReport").value()) != 0) return;
    for (DailyChallengeDetails& entry : state.entries) {
        int count = 0;
        for (const RootMode& group : ReportCardDataManager::report())
            for (const SubMode& record : group.lstOfSubMode)
                count += record.AnswerStatus == 1 && record.RetryCount == 1 && record.SubModeName == entry.subModeName;
        if (count > 0) addAnswers(entry, count);
    }
    value("isFetchReport") = "1";
    save();
}

// Entries that are new in the game come into older files.
bool addMissing() {
    pugi::xml_document fresh = XMLParser::asset("DailyChallenge");
    auto mine = state.document.document_element().child("VisibleModeData");
    bool added = false;
    for (auto entry : fresh.document_element().child("VisibleModeData").children()) {
        const char* id = entry.attribute("id").value();
        if (mine.find_node([&](pugi::xml_node n) { return std::string_view(n.attribute("id").value()) == id; }))
            continue;
        mine.append_copy(entry);
        added = true;
    }
    return added;
}
}  // namespace

const std::vector<DailyChallengeDetails>& DailyChallengeController::lstDailyChallengeDetails() { return state.entries; }
bool DailyChallengeController::isDailyChallengeTimerClose() { return state.isOpen; }

void DailyChallengeController::ParseDataFiles() {
    state = {};
    std::string file = ChildFile::of(MultiUserController::CurrentActiveChildName(), ChildFile::DailyChallenge);
    if (auto document = XMLParser::ParseXML(file, "VisibleModeData")) {
        state.document = std::move(*document);
        if (addMissing()) save();
    } else {
        state.document = XMLParser::asset("DailyChallenge");
        setOpening(Clock::now());
        save();
    }
    state.document.document_element().child("VisibleModeData").find_node([](pugi::xml_node node) {
        auto number = [&](const char* name) { return static_cast<int>(XMLParser::number(node.attribute(name))); };
        if (std::string_view(node.name()) == "detail")
            state.entries.push_back({number("id"), node.attribute("Mode").value(), node.attribute("SubMode").value(),
                                     number("rightAnswerCount"), number("prorityToShow"),
                                     number("rightAnswerCount") >= answersToOpen});
        return false;
    });
    countOldAnswers();
    state.opensAt = std::min(storedOpening(), Clock::now() + oneDay);  // the device's date may have been wrong
    state.counting = state.firstLook = true;
    secondPassed();
}

void DailyChallengeController::updateChallengeCountSubMode(const std::string& subMode, const std::string& mode) {
    for (DailyChallengeDetails& entry : state.entries)
        if (entry.subModeName == subMode && entry.modeName == mode) {
            addAnswers(entry, 1);
            return save();
        }
}

void DailyChallengeController::StartTimer() {
    setOpening(Clock::now() + oneDay);
    save();
    secondPassed();
}

void DailyChallengeController::secondPassed() {
    if (!state.counting) return;
    std::int64_t left = state.opensAt - Clock::now();
    // Right after the file was read, less than 61 minutes count as over: a child who comes back needn't wait.
    bool opens = left <= 0 || (state.firstLook && left < 61 * 60);
    state.firstLook = false;
    state.isOpen = opens;
    if (opens) {
        left = 0;
        state.counting = false;
    }
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", static_cast<int>(left / 3600 % 24),
                  static_cast<int>(left / 60 % 60), static_cast<int>(left % 60));
    OnTimerUpdateEvent.raise(text, opens, left < 2 * 3600);
}
