/*
 * Keeps the active child's progress towards the daily challenge and counts down to the next one.
 * The entries are a working copy of the nodes in the child's document: answers change both, and
 * save() writes the document to the file. load() has to run first, and again when another child
 * becomes active. From then on secondPassed() moves the countdown and tells the listeners of
 * onSecond, until the challenge is open; played() starts it anew.
 */
#include "store/daily_challenge.h"

#include <ctime>

#include "platform/data/clock.h"
#include "platform/data/number.h"
#include "store/child_documents.h"
#include "store/children.h"
#include "store/report.h"

Event<std::string, bool> DailyChallenge::onSecond;

namespace {
constexpr int answersToOpen = 5;
constexpr std::int64_t oneDay = 24 * 60 * 60;
// There are no seconds in it: an opening at 14:05:40 is read back as 14:05:00.
constexpr const char* pattern = "%m/%d/%Y %H:%M";

// `counting` is true while an opening is awaited, and `firstLook` only until the first
// secondPassed() after load().
struct State {
    pugi::xml_document document;
    std::vector<DailyEntry> entries;
    std::int64_t opensAt = 0;
    bool isOpen = true, counting = false, firstLook = false;
};
State state;

// The file is that of whoever is active now, so a state loaded for another child would overwrite
// this one's progress.
void save() { ChildDocuments::save(state.document, ChildFile::of(Children::active(), ChildFile::DailyPlayer)); }

// If the element is missing, this is an empty attribute: it reads as "" and ignores what is
// assigned.
pugi::xml_attribute value(const char* key) {
    return state.document.document_element().child("Prefference").child(key).attribute("Value");
}

// Changes the document in memory only; the callers save once they are done.
void store(const DailyEntry& entry) {
    auto node = state.document.document_element().child("VisibleModeData").find_node([&](pugi::xml_node n) {
        return readInt(n.attribute("id").value(), -1) == entry.id;
    });
    node.attribute("rightAnswerCount") = entry.rightAnswers;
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
    // Text that is missing, malformed or followed by more signs counts as an opening right now.
    if (!end || *end) return Clock::now();
    // Lets mktime find out whether summer time holds on that day; 0 would shift summer openings by
    // an hour.
    parts.tm_isdst = -1;
    return std::mktime(&parts);
}

// The fifth right answer unlocks the entry and those of lower order in its topic. If order 3 gets
// there, an order 1 with 2 answers goes to 7. It needs the added five because the file keeps only
// the count, from which load() works out again what is unlocked.
void addAnswers(DailyEntry& entry, int count) {
    entry.rightAnswers += count;
    store(entry);
    if (entry.isUnlocked || entry.rightAnswers < answersToOpen) return;
    entry.isUnlocked = true;
    for (DailyEntry& other : state.entries) {
        if (other.topic != entry.topic || other.order >= entry.order || other.isUnlocked) continue;
        other.rightAnswers += answersToOpen;
        other.isUnlocked = true;
        store(other);
    }
}

// What the child had answered before there was a daily challenge counts, once.
void countOldAnswers() {
    if (readInt(value("isFetchReport").value()) != 0) return;
    for (DailyEntry& entry : state.entries) {
        int count = 0;
        for (const TopicAnswers& group : AnswerReport::report())
            for (const KeptAnswer& record : group.answers)
                count += record.status == Answer::Right && record.tries == 1 && record.button == entry.button;
        if (count > 0) addAnswers(entry, count);
    }
    // Set even if nothing was found, so that later loads don't add the same answers again.
    value("isFetchReport") = "1";
    save();
}

// Entries that are new in the game come into older files.
bool addMissing() {
    pugi::xml_document fresh = ChildDocuments::asset("DailyChallenge");
    auto mine = state.document.document_element().child("VisibleModeData");
    bool added = false;
    for (auto entry : fresh.document_element().child("VisibleModeData").children()) {
        const char* id = entry.attribute("id").value();
        if (mine.find_node([&](pugi::xml_node n) { return std::string_view(n.attribute("id").value()) == id; }))
            continue;
        // Only ids that the child's file lacks are copied, so its own counts stay as they are.
        mine.append_copy(entry);
        added = true;
    }
    return added;
}
}  // namespace

const std::vector<DailyEntry>& DailyChallenge::entries() { return state.entries; }
bool DailyChallenge::isOpen() { return state.isOpen; }

void DailyChallenge::load() {
    state = {};
    std::string file = ChildFile::of(Children::active(), ChildFile::DailyPlayer);
    if (auto document = ChildDocuments::read(file, "VisibleModeData")) {
        state.document = std::move(*document);
        if (addMissing()) save();
    } else {
        state.document = ChildDocuments::asset("DailyChallenge");
        setOpening(Clock::now());
        save();
    }
    // Serves as a walk through all nodes below: returning false keeps the search going to the end.
    state.document.document_element().child("VisibleModeData").find_node([](pugi::xml_node node) {
        auto number = [&](const char* name) { return static_cast<int>(ChildDocuments::number(node.attribute(name))); };
        if (std::string_view(node.name()) == "detail")
            state.entries.push_back({number("id"), node.attribute("Mode").value(), node.attribute("SubMode").value(),
                                     number("rightAnswerCount"), number("prorityToShow"),
                                     number("rightAnswerCount") >= answersToOpen});
        return false;
    });
    // Needs the entries filled in above.
    countOldAnswers();
    state.opensAt = storedOpening();
    // Counting is switched on even if the opening has passed, since secondPassed() would otherwise
    // return without setting isOpen or telling anyone.
    state.counting = state.firstLook = true;
    secondPassed();
}

void DailyChallenge::countRightAnswer(const std::string& topic, const std::string& button) {
    for (DailyEntry& entry : state.entries)
        if (entry.topic == topic && entry.button == button) {
            addAnswers(entry, 1);
            return save();
        }
}

void DailyChallenge::played() {
    setOpening(Clock::now() + oneDay);
    save();
    secondPassed();
}

void DailyChallenge::secondPassed() {
    if (!state.counting) return;
    // No opening is set more than a day ahead. Without this, a clock put back by a week would mean
    // a wait of eight days.
    if (state.opensAt > Clock::now() + oneDay) {  // the device's date was wrong
        setOpening(Clock::now() + oneDay);
        save();
    }
    std::int64_t left = state.opensAt - Clock::now();
    // Right after the file was read, less than 61 minutes count as over: a child who comes back needn't wait.
    bool opens = left <= 0 || (state.firstLook && left < 61 * 60);
    // Used up by the first call; otherwise each countdown would end 61 minutes early.
    state.firstLook = false;
    state.isOpen = opens;
    if (opens) {
        // Shows "00:00:00" for an early or overdue opening. The listeners hear this once, then
        // nothing until the next countdown.
        left = 0;
        state.counting = false;
    }
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", static_cast<int>(left / 3600), static_cast<int>(left / 60 % 60),
                  static_cast<int>(left % 60));
    onSecond.raise(text, opens);
}
