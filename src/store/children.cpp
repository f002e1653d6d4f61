/*
 * Manages the children: the list of their names, the one who is active, and that child's settings
 * document, held in memory. wake() must come first: it repairs the list, chooses the active child
 * and brings documents up to date before it loads one. After that the getters read the loaded
 * document, while the setters change it and save it as a whole. Adding and renaming write the list
 * at once, so that a failure can be undone; lesser changes are written in the background.
 * Listeners hear of changes to the children through onChange, but not of changed settings.
 */
#include "store/children.h"

#include <algorithm>
#include <set>

#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/data/number.h"
#include "platform/data/preferences.h"
#include "platform/log.h"
#include "store/child_documents.h"
#include "store/daily_challenge.h"
#include "store/exam.h"
#include "store/report.h"
#include "store/upgrade.h"
#include "store/ways.h"

Event<> Children::onChange;

namespace {
constexpr const char* listFile = "UserData.xml";
constexpr const char* defaultName = "Child 1";

// `child` is the document of the one named in `active`; load() changes the two together. `awake`
// stays false until wake() has loaded the document.
struct State {
    bool awake = false;
    pugi::xml_document list, child;
    std::string active;
};
State state;

// The node is empty if no such child is listed; reading an attribute of an empty node is allowed
// and gives an empty value.
pugi::xml_node entryOf(const std::string& name) {
    return state.list.document_element().find_child_by_attribute("StudentName", "Name", name.c_str());
}

void addEntry(const std::string& name) {
    auto entry = state.list.document_element().append_child("StudentName");
    entry.append_attribute("Name") = name.c_str();
    entry.append_attribute("IsActive") = "false";
}

// The marks are worked out anew from state.active before the list is written, so other code
// needn't keep them right.
void markActive() {
    for (auto entry : state.list.document_element().children("StudentName"))
        entry.attribute("IsActive") = state.active == entry.attribute("Name").value() ? "true" : "false";
}

// Waits for the disk and tells whether the list was kept, for callers that must take back their
// change if it wasn't.
bool saveList() {
    markActive();
    return ChildDocuments::saveNow(state.list, listFile);
}

void saveListSoon() {  // or as soon as there is room
    markActive();
    ChildDocuments::save(state.list, listFile);
}

// With copies that were set aside as damaged, and halves of a write that was cut short.
std::vector<std::string> filesOf(const std::string& child) {
    std::vector<std::string> files;
    for (const Path& path : filesIn(privateFolder())) {
        std::string name = path.filename().string();
        for (const char* kind : ChildFile::all) {
            std::string file = ChildFile::of(child, kind);
            // For "Ann" this takes "Ann.xml", "Ann_Report.xml.new" and whatever begins with
            // "Ann.xml.damaged", but not "Anna.xml".
            if (name == file || name == file + ".new" || name.starts_with(file + ".damaged")) files.push_back(name);
        }
    }
    return files;
}

void deleteFilesOf(const std::string& child) {
    for (const std::string& file : filesOf(child)) ChildDocuments::deleteFile(file);
}

// A new name stands in the list before the files follow, together with the old one: so a crash in between only delays
// the rest until the next start.
void finishRenaming(pugi::xml_node entry) {
    std::string from = entry.attribute("From").value(), to = entry.attribute("Name").value();
    // Most entries have no old name, as no renaming is under way.
    if (from.empty()) return;
    // What follows the old name is kept: from "Ann" to "Eve", "Ann_Report.xml" becomes
    // "Eve_Report.xml". When this runs a second time, files already moved no longer carry the old
    // name and are passed over.
    for (const std::string& file : filesOf(from))
        moveFile(privateFolder() / file, privateFolder() / (to + file.substr(from.size())));
    if (state.active == from) {
        state.active = to;
        Preferences::set(activeChild, to);
    }
    // Not before the files have moved: as long as the old name stands in the list, the next start
    // takes up the rest.
    entry.remove_attribute("From");
    saveList();
}

// Reports and other files of a child lack these two sections, so they aren't taken for a child of
// their own.
bool isChildDocument(const pugi::xml_document& document) {
    auto root = document.document_element();
    return root.child("Prefference") && root.child("SubOperatorSetting");
}

bool isOfListedChild(const std::string& file) {
    // "Ann_Report" ends with "_Report", and "Ann" is listed, so the file is hers. The empty kind
    // of the settings fits any name and tests the whole of it.
    return std::any_of(std::begin(ChildFile::all), std::end(ChildFile::all), [&](std::string_view kind) {
        return file.ends_with(kind) && entryOf(file.substr(0, file.size() - kind.size()));
    });
}

// Children whose documents are there, but whom a lost or damaged list doesn't name.
void listLostChildren() {
    for (const Path& file : filesIn(privateFolder())) {
        std::string name = file.stem().string();
        if (file.extension() != ".xml" || file.filename() == listFile || file.filename() == "preferences.xml") continue;
        if (isOfListedChild(name)) continue;
        // Read without a needed element: with one, a sound document of another kind would be set
        // aside as damaged.
        auto document = ChildDocuments::read(file.filename().string());
        if (document && isChildDocument(*document)) addEntry(name);
    }
}

// Whatever a damaged list says: no child's file lies in another folder, and none belongs to two children.
void dropImpossibleEntries() {
    auto isInFolder = [](const std::string& name) { return !name.empty() && name.find('/') == name.npos; };
    auto root = state.list.document_element();
    auto listed = root.children("StudentName");
    std::set<std::string> names;
    // Goes through a copy, because removing a node would break the iteration over its siblings.
    for (auto entry : std::vector<pugi::xml_node>(listed.begin(), listed.end())) {
        std::string name = entry.attribute("Name").value(), from = entry.attribute("From").value();
        // Of two entries with the same name the first stays.
        if (!isInFolder(name) || !names.insert(name).second)
            root.remove_child(entry);
        else if (!isInFolder(from) || entryOf(from))
            entry.remove_attribute("From");
    }
}

// The order matters. Impossible entries go before a renaming acts on them, and renamings are
// finished before lost children are sought, or files still under an old name would be listed as
// another child. At the end the list has at least one entry, which chooseActive() relies on.
void readList() {
    state.list.reset();
    if (auto list = ChildDocuments::read(listFile)) state.list = std::move(*list);
    if (!state.list.document_element()) state.list.append_child("UserData");
    dropImpossibleEntries();
    for (auto entry : state.list.document_element().children("StudentName")) finishRenaming(entry);
    listLostChildren();
    if (!state.list.document_element().child("StudentName")) addEntry(defaultName);
}

pugi::xml_document documentOf(const std::string& name) {
    std::string file = ChildFile::of(name, ChildFile::Settings);
    // A document without this section is set aside, and the child starts with a fresh one.
    if (auto document = ChildDocuments::read(file, "Prefference")) {
        upgradeChildDocument(*document, currentDocumentVersion);  // what it lacks could never be stored
        return std::move(*document);
    }
    pugi::xml_document fresh = newChildDocument();
    ChildDocuments::save(fresh, file);
    return fresh;
}

// Replaces the document in memory without writing the earlier one: changes made with `saves` false
// are lost unless save() came before.
void load(const std::string& name) {
    state.active = name;
    Preferences::set(activeChild, name);
    state.child = documentOf(name);
}

void loadRecords() {
    AnswerReport::load();
    Exam::load();
    DailyChallenge::load();
}

// One that the list shows and, if possible, one whose document is there.
void chooseActive() {
    auto has = [](const std::string& name) {
        return ChildDocuments::fileExists(ChildFile::of(name, ChildFile::Settings));
    };
    // If the remembered name isn't listed, the list's own mark decides. Without a mark the name is
    // empty, and the search below takes over.
    if (!entryOf(state.active))
        state.active =
            state.list.document_element().find_child_by_attribute("IsActive", "true").attribute("Name").value();
    if (entryOf(state.active) && has(state.active)) return;
    auto names = Children::allNames();
    auto other = std::find_if(names.begin(), names.end(), has);
    // If no child has a document, the first one is taken, and documentOf() makes a new one for it.
    state.active = other != names.end() ? *other : names.front();
}

// The preferences follow only when each document that could be read was also written. Otherwise
// the old version number stays, and the next start goes through all the children again.
bool upgradeAll(int versionBefore) {  // false: not all could be written
    bool areAllNew = true;
    for (const std::string& name : Children::allNames()) {
        std::string file = ChildFile::of(name, ChildFile::Settings);
        auto document = ChildDocuments::read(file, "Prefference");
        if (!document) continue;
        upgradeChildDocument(*document, versionBefore);
        if (!ChildDocuments::saveNow(*document, file)) areAllNew = false;
    }
    if (areAllNew) upgradePreferences(versionBefore);
    return areAllNew;
}

// They once hung on a child's name, and were kept on the device.
void bringStoriesTold() {
    for (const std::string& name : Children::allNames()) {
        const std::string key = std::string(storiesTold.key) + "_" + name,
                          file = ChildFile::of(name, ChildFile::Settings);
        const std::string told = Preferences::get(TextOnDevice{key});
        if (told.empty()) continue;
        auto document = ChildDocuments::read(file, "Prefference");
        if (!document) continue;
        // A value that the document already holds isn't overwritten.
        if (auto keys = document->document_element().child("Prefference"); !keys.child(storiesTold.key)) {
            keys.append_child(storiesTold.key).append_attribute("Value") = told.c_str();
            // The copy on the device is kept if saving fails, so that the next start can try
            // again. It is emptied only when the document holds the value.
            if (!ChildDocuments::saveNow(*document, file)) continue;
        }
        Preferences::set(TextOnDevice{key}, "");
    }
}

void importOldest() {
    std::string file = ChildFile::of(state.active, ChildFile::Settings);
    if (auto old = ChildDocuments::read(file)) ChildDocuments::save(fromOldest(*old), file);
}

pugi::xml_node prefference(const std::string& key) {
    auto element = state.child.document_element().child("Prefference").child(key.c_str());
    // Reported only once wake() has loaded the child's document; before that a missing element is
    // no fault.
    if (!element && state.awake) logFault("the child's document has no " + key);
    return element;
}

pugi::xml_node section(const char* name, const std::string& topic) {
    // The elements are named after the topic: "Addition" is found as "AdditionMode".
    return state.child.document_element().child(name).child((topic + "Mode").c_str());
}

// Fills only attributes that exist. One that is missing is reported and not added.
void setAttribute(pugi::xml_node element, const std::string& attribute, const std::string& value) {
    if (auto place = element.attribute(attribute.c_str()))
        place = value.c_str();
    else
        logFault("the child's document has no place for " + std::string(element.name()) + " " + attribute +
                 ": Ways.xml says what a way keeps");
    Children::save();
}

template <class Fits>
pugi::xml_node buttonWhere(const std::string& topic, Fits fits) {
    // Searches at any depth and gives the first "detail" that fits, or an empty node.
    return section("VisibleModeData", topic).find_node([&](pugi::xml_node node) {
        return std::string_view(node.name()) == "detail" && fits(node);
    });
}

pugi::xml_node tileOf(const Way& way) {
    return buttonWhere(way.topic,
                       [&](pugi::xml_node node) { return node.attribute("BoxColorIndex").as_int() == way.slot; });
}
}  // namespace

void Children::wake() {
    state = {};
    // Without a remembered child this counts as a first start: the version is set to the current
    // one, so there is nothing to upgrade.
    if (Preferences::get(activeChild).empty()) {
        Preferences::set(documentVersion, currentDocumentVersion);
        Preferences::set(activeChild, defaultName);
    }
    state.active = Preferences::get(activeChild);
    int versionBefore = Preferences::get(documentVersion);
    // Runs before the list is read, on the remembered child's file, and the mark set below keeps
    // it from running again.
    if (!Preferences::get(oldestImported)) {
        if (versionBefore <= 11) importOldest();
        Preferences::set(oldestImported, true);
    }
    readList();
    chooseActive();
    bringStoriesTold();
    // upgradeAll() runs only if the stored version is behind the current one.
    bool areAllNew = versionBefore >= currentDocumentVersion || upgradeAll(versionBefore);
    // On a full disk the documents stay old: they are brought up to date at the next start, and for this run below.
    if (areAllNew) Preferences::set(documentVersion, currentDocumentVersion);
    load(state.active);
    if (!areAllNew) upgradeChildDocument(state.child, versionBefore);
    saveListSoon();
    state.awake = true;
    // Comes after load(), which settles whose records they are.
    loadRecords();
}

// --- the children ---

const std::string& Children::active() { return state.active; }

std::vector<std::string> Children::allNames() {
    std::vector<std::string> names;
    for (auto entry : state.list.document_element().children("StudentName"))
        names.emplace_back(entry.attribute("Name").value());
    return names;
}

int Children::count() { return static_cast<int>(allNames().size()); }
// False only while the sole child still has the default name.
bool Children::haveNames() { return allNames() != std::vector<std::string>{defaultName}; }

// Gives back the first sign that can't be used, so "a/b:c" gives "/"; empty if there is none.
std::string Children::forbiddenSign(const std::string& name) {
    if (name.starts_with('.')) return ".";
    auto place = name.find_first_of("/\\:*?\"<>|");  // no file could be named after it
    return place == name.npos ? "" : name.substr(place, 1);
}

// Besides the name itself, the files that would follow from it must be free. With a child "Ann",
// the name "Ann_Report" is forbidden, because its settings would lie in "Ann_Report.xml", which is
// Ann's report. Names and files are compared through asSeen(), so spellings that it makes equal
// count as the same. `renamed` is the present name of a child being renamed, which may meet
// itself.
NameProblem Children::problemWith(const std::string& name, const std::string& renamed) {
    if (asSeen(name).empty()) return NameProblem::Empty;
    // The longest ending, "_DailyChallenge.xml", adds 19 bytes and makes 219; that leaves room for
    // ".new" or a mark of damage.
    if (name.size() > 200) return NameProblem::TooLong;  // bytes: the longest file name must fit
    if (!forbiddenSign(name).empty()) return NameProblem::Forbidden;
    for (unsigned char c : name)
        if (c < ' ' || c == 127) return NameProblem::Forbidden;
    auto filesOf = [](const std::string& child) {
        std::vector<std::string> files;
        for (const char* kind : ChildFile::all) files.push_back(asSeen(ChildFile::of(child, kind)));
        return files;
    };
    auto mine = filesOf(name);
    auto meets = [&](const std::string& file) {
        return std::find(mine.begin(), mine.end(), asSeen(file)) != mine.end();
    };
    for (const auto& other : allNames()) {
        if (asSeen(other) == asSeen(name)) {
            if (other == renamed) continue;  // "ann" becomes "Ann"
            return NameProblem::Taken;
        }
        for (const auto& file : filesOf(other))
            if (meets(file)) return NameProblem::Forbidden;
    }
    // "UserData" and "preferences" would put the child's settings into the game's own files.
    return meets(listFile) || meets("preferences.xml") ? NameProblem::Forbidden : NameProblem::None;
}

NameProblem Children::add(const std::string& name, bool makeActive) {
    if (auto problem = problemWith(name); problem != NameProblem::None) return problem;
    // Otherwise the new child would begin with the old one's settings and reports.
    deleteFilesOf(name);  // of a child long gone
    addEntry(name);
    if (!saveList()) {
        // Takes the entry out of memory again, or the next save of the list would bring in a child
        // that was reported as not added.
        state.list.document_element().remove_child(entryOf(name));
        return NameProblem::NotSaved;
    }
    // A child that isn't made active has no document yet; documentOf() writes one when the child
    // is first loaded.
    if (makeActive) activate(name);
    return NameProblem::None;
}

void Children::activate(const std::string& name) {
    if (!entryOf(name)) return logFault("there is no child " + name);
    load(name);
    saveListSoon();
    // After load(), and before the event, so that listeners find the new child's records.
    loadRecords();
    onChange.raise();
}

NameProblem Children::rename(const std::string& newName, const std::string& oldName) {
    if (newName == oldName) return NameProblem::None;
    if (auto problem = problemWith(newName, oldName); problem != NameProblem::None) return problem;
    auto entry = entryOf(oldName);
    if (!entry) return NameProblem::Empty;
    // Leftovers under the new name go first, since finishRenaming() moves this child's files to
    // those names.
    if (asSeen(newName) != asSeen(oldName)) deleteFilesOf(newName);  // of a child long gone
    entry.attribute("Name") = newName.c_str();
    // Both names reach the disk in one write, before any file moves; if that write fails, the
    // entry gets its old form back.
    entry.append_attribute("From") = oldName.c_str();
    if (!saveList()) {
        entry.attribute("Name") = oldName.c_str();
        entry.remove_attribute("From");
        return NameProblem::NotSaved;
    }
    finishRenaming(entry);
    onChange.raise();
    return NameProblem::None;
}

void Children::remove(const std::string& name) {
    auto entry = entryOf(name);
    if (!entry || count() < 2) return;  // one child always stays
    state.list.document_element().remove_child(entry);
    saveList();  // first: a listed child without its files would be born again
    deleteFilesOf(name);
    // The entry is gone from the list, so the first name is another child's. activate() saves the
    // list and raises the event itself, hence the return.
    if (state.active == name) return activate(allNames().front());
    saveListSoon();  // once more: the files' room may have been needed
    onChange.raise();
}

std::string Children::pictureOf(const std::string& name) {
    // "face" stands for a child who has no picture stored yet.
    return entryOf(name).attribute("Picture").as_string("face");
}

void Children::setPicture(const std::string& name, const std::string& sprite) {
    auto entry = entryOf(name);
    // The same picture again causes neither a write nor an event.
    if (!entry || pictureOf(name) == sprite) return;
    auto picture = entry.attribute("Picture");
    (picture ? picture : entry.append_attribute("Picture")) = sprite.c_str();
    saveListSoon();
    onChange.raise();
}

// --- the settings ---

void Children::save() { ChildDocuments::save(state.child, ChildFile::of(state.active, ChildFile::Settings)); }

std::string Children::get(const StoredText& setting) { return prefference(setting.key).attribute("Value").value(); }
bool Children::get(const Stored<bool>& setting) { return get(StoredText{setting.key}) == setting.yes; }
int Children::get(const Stored<int>& setting) {
    // The limits apply when reading, whatever the document holds: with a most of 50, a stored "70"
    // gives 50.
    return std::clamp(readInt(get(StoredText{setting.key})), setting.least, setting.most);
}

void Children::set(const StoredText& setting, const std::string& value, bool saves) {
    // Without a place for it the value is dropped. With `saves` false it changes in memory alone,
    // so that several settings can share one write.
    if (auto place = prefference(setting.key).attribute("Value")) place = value.c_str();
    if (saves) save();
}
void Children::set(const Stored<bool>& setting, bool value, bool saves) {
    // The opposite of `yes`: "0" if that begins with '1', otherwise "1". So a setting whose "0"
    // means yes is stored the right way round.
    const char* no = *setting.yes == '1' ? "0" : "1";
    set(StoredText{setting.key}, value ? setting.yes : no, saves);
}
void Children::set(const Stored<int>& setting, int value, bool saves) {
    set(StoredText{setting.key}, std::to_string(value), saves);
}

pugi::xml_node Children::choicesOf(const std::string& topic, const std::string& element) {
    return section("SubOperatorSetting", topic).find_node([&](pugi::xml_node node) { return element == node.name(); });
}

std::string Children::choice(const std::string& topic, const std::string& element, const std::string& attribute) {
    auto value = choicesOf(topic, element).attribute(attribute.c_str());
    // "-1" means that nothing is stored, which the overload for numbers turns into no value.
    return value ? value.value() : "-1";
}

std::optional<int> Children::choice(const Way& way, const Stored<int>& setting) {
    auto number = wholeNumber(choice(way, StoredText{setting.key}));
    // A text that is no whole number, or a negative one such as "-1", is no choice; anything else
    // is brought within the limits.
    if (!number || *number < 0) return std::nullopt;
    return std::clamp(*number, setting.least, setting.most);
}

void Children::setChoice(const std::string& topic, const std::string& element, const std::string& attribute,
                         const std::string& value) {
    setAttribute(choicesOf(topic, element), attribute, value);
}

bool Children::get(const Way& way, const Habit& habit) {
    // The habit's own default counts if the tile or its attribute is missing; of stored numbers
    // only 1 means on.
    return tileOf(way).attribute(habit.key).as_int(habit.otherwise) == 1;
}
void Children::set(const Way& way, const Habit& habit, bool on) {
    setAttribute(tileOf(way), habit.key, on ? "1" : "0");
}

std::string Children::choice(const Way& way, const StoredText& setting) {
    return choice(way.topic, way.element, setting.key);
}
void Children::setChoice(const Way& way, const StoredText& setting, const std::string& value) {
    setChoice(way.topic, way.element, setting.key, value);
}

pugi::xml_node Children::hubEntryNamed(const std::string& topic, const std::string& button) {
    return buttonWhere(topic, [&](pugi::xml_node node) {
        // Capitals make no difference here, unlike in examButton().
        return withoutCase(node.attribute("BtnName").value()) == withoutCase(button);
    });
}

void Children::setHubEntryNamed(const std::string& topic, const std::string& button, const std::string& attribute,
                                const std::string& value) {
    // An empty name does nothing, and no missing place is reported for it.
    if (!button.empty()) setAttribute(hubEntryNamed(topic, button), attribute, value);
}

// Keeps of the stored choices those that are offered, in their stored order: "123" with "12"
// offered gives "12". If none is left, as with "3", the whole offer counts. An empty offer sets no
// limit.
std::string chosen(const std::string& stored, const std::string& offered) {
    if (offered.empty()) return stored;
    std::string both;
    for (char c : stored)
        if (offered.find(c) != offered.npos) both += c;
    return both.empty() ? offered : both;
}
