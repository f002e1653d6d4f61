/*
 * What a setting offers for one way to play is worked out here, along with what is chosen and how
 * that is stored. settingsOf() reads the settings out of a template, and a ButtonSetting narrows
 * one of them to a way and a grade. Its constructor splits the stored text into `values`, which
 * can be changed here, and `others`, which are merely kept. Each press changes `values` and writes
 * both back through Place. Setting and Way are held by reference, so they must outlive the
 * ButtonSetting.
 */
#include "menu/setup/setting.h"

#include <algorithm>
#include <map>

#include "locale/locale.h"
#include "menu/setup/setting_popup.h"
#include "menu/setup/way_in.h"
#include "platform/data/characters.h"
#include "platform/data/number.h"
#include "platform/device/device.h"
#include "platform/template/template.h"
#include "questions/percentage_words.h"
#include "shell/topics.h"
#include "store/children.h"
#include "store/settings.h"

namespace {

// In a template "[carry]" stands for it.
std::string carryOf(const std::string& topic) {
    // Topics other than these two all count as "Carry".
    return topic == "Subtraction" ? "Borrow" : topic == "Division" ? "Remainder" : "Carry";
}

bool isIn(const std::vector<std::string>& list, const std::string& value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

// Words with "!" exclude at once, wherever they stand; of the plain words one is enough. "Addition
// !Grade_5" holds for addition except in grade 5, "!Division" for all but division, and an empty
// list everywhere. Away from the grade tab the grade is empty, so "Grade_5" can't fit there and
// "!Grade_5" excludes nothing.
bool fits(const std::string& where, const Way& way) {
    std::string grade;
    if (onGradeTab()) grade = "Grade_" + std::to_string(Children::get(gradeShown));
    const std::vector<std::string> facts = {way.topic, way.name, way.element, grade, Device::country()};
    bool isNamed = false, isWanted = false;
    for (const std::string& word : split(where, " ")) {
        if (word.empty()) continue;
        if (word[0] == '!') {
            if (isIn(facts, word.substr(1))) return false;
            continue;
        }
        isWanted = true;
        isNamed |= isIn(facts, word);
    }
    return isNamed || !isWanted;
}

// Where a setting is stored: a value of the child, or an attribute of an element.
struct Place {
    // An empty element means a value of the child itself. "@isMulFromTens" clears the element and
    // loses its sign, "RangeFrom/[text]" takes RangeFrom as the element and the way's name as the
    // attribute, and a plain "modeType" stays with the element of the way.
    Place(const std::string& entry, const Way& way) : topic(way.topic), element(way.element) {
        name = replaced(replaced(entry, "[carry]", carryOf(topic)), "[text]", way.name);
        if (name[0] == '@') {
            element.clear();
            name.erase(0, 1);
        } else if (auto slash = name.find('/'); slash != name.npos) {
            element = name.substr(0, slash);
            name.erase(0, slash + 1);
        }
    }
    std::string read() const {
        return element.empty() ? Children::get(StoredText{name.c_str()}) : Children::choice(topic, element, name);
    }
    void write(const std::string& value) const {
        if (element.empty())
            Children::set(StoredText{name.c_str()}, value);
        else
            Children::setChoice(topic, element, name, value);
    }
    std::string topic, element, name;
};

std::vector<std::string> valuesIn(const std::string& stored, const Setting& setting) {
    if (setting.written == Setting::Written::Names) return split(stored, ",");
    // One stored 2 stands for two choices here, so it has to be taken apart before it is compared
    // with them.
    if (setting.written == Setting::Written::Both && stored == "2") return {"0", "1"};
    // A value of several characters must be recognised whole before the text is cut into single
    // codes: "231" becomes 2, 3 and 1 only if no choice is called "231".
    for (const SettingChoice& choice : setting.choices)
        if (choice.value == stored) return {stored};
    std::vector<std::string> codes;
    for (char code : stored) codes.emplace_back(1, code);
    return codes;
}

// The language's own text says where the two numbers go and what stands between them.
std::string range(const std::string& from, const std::string& to) {
    return replaced(replaced(Languages::text("txt_RangeNumber"), "###", from), "@@@", to);
}
}  // namespace

void SettingChoice::fields(Fields& f) {
    f("value", value);
    f.may("label", label);
    f.may("where", where);
    f.may("example", example);
    f.may("sign", sign);
    f.may("inFull", inFull);
    f.may("needs", needs);
    f.may("levels", levels);
}

// The template is built once for each name, its rows are copied as plain settings, and the screen
// is destroyed again. A name without a template keeps an empty list. Entries of a map don't move
// when others are added, so the returned reference stays good.
const std::vector<Setting>& settingsOf(const std::string& popup) {
    static std::map<std::string, std::vector<Setting>> known;
    auto [entry, isNew] = known.try_emplace(popup);
    if (isNew && hasTemplate(popup)) {
        Object* screen = fromTemplate(popup);
        for (const SettingRow* row : screen->allBelow<SettingRow>(true)) entry->second.push_back(*row);
        destroy(screen);
    }
    return entry->second;
}

// The order matters: `single` and `offered` must be known before the stored values can be sorted.
ButtonSetting::ButtonSetting(const Setting& setting, const Way& way, const GameDetails& details)
    : setting(setting), way(way), details(details) {
    single = !setting.single.empty() && (setting.single == "*" || fits(setting.single, way));
    // If the grade names values, such as "12", a setting that goes by grade offers just 1 and 2 of
    // its choices; empty means no limit.
    const std::string& left = details.offered;
    for (const SettingChoice& choice : setting.choices)
        if (fits(choice.where, way) && (!setting.byGrade || left.empty() || left.find(choice.value) != left.npos))
            offered.push_back(choice);
    for (const std::string& value : valuesIn(Place(setting.entry, way).read(), setting)) {
        // A value that is stored twice counts once.
        if (has(value) || isIn(others, value)) continue;
        const bool isOffered = std::ranges::find(offered, value, &SettingChoice::value) != offered.end();
        // A value that isn't offered now is kept if it is a choice of this setting that isn't
        // ruled out for the topic, as another grade or way may offer it. Unknown values are
        // dropped and vanish with the next write.
        const bool isElsewhere = std::ranges::any_of(setting.choices, [&](const SettingChoice& each) {
            return each.value == value && !isIn(split(each.where, " "), "!" + way.topic);
        });
        // Where only one may be chosen, the first stored one wins and further offered ones are
        // left out.
        if (isOffered && (!single || values.empty()))
            values.push_back(value);
        else if (!isOffered && isElsewhere)
            others.push_back(value);
    }
    // Games, too, take all sizes and levels then, but only the first of the signs.
    const bool isFirstAlone = single || (setting.written == Setting::Written::Names && !setting.hasAll);
    // Nothing stored fits, so there is a default: all that is offered, or its first. It isn't
    // written until something is pressed.
    if (values.empty())
        for (const SettingChoice& choice : offered)
            if (!isFirstAlone || values.empty()) values.push_back(choice.value);
}

// For a setting about carrying, the grade has already decided if it is free of carrying or names
// its own values; such a setting isn't asked for.
bool ButtonSetting::holds() const {
    bool isByGrade = details.isCarryFree || !details.offered.empty();
    bool isSettled = isByGrade && setting.entry.find("[carry]") != std::string::npos;
    return !isSettled && fits(setting.where, way);
}
bool ButtonSetting::isAsked() const { return holds() && offered.size() > 1; }

// "modeType=0" locks the setting as long as modeType is anything but 0. The stored value is read
// anew on each call, so a press in another setting takes effect as soon as this is asked again.
bool ButtonSetting::isLocked() const {
    auto equals = setting.unlocks.find('=');
    return equals != std::string::npos &&
           Place(setting.unlocks.substr(0, equals), way).read() != setting.unlocks.substr(equals + 1);
}

bool ButtonSetting::has(const std::string& value) const { return isIn(values, value); }

// While locked, the tiles show what the level brings and not the child's own choice, which stays
// in `values`: at level 2, a choice with the levels "23" looks chosen.
bool ButtonSetting::shows(const SettingChoice& choice) const {
    if (!isLocked()) return has(choice.value);
    std::string level = Place(setting.unlocks.substr(0, setting.unlocks.find('=')), way).read();
    return choice.levels.find(level) != std::string::npos;
}

// Without `among`, the last chosen one still looks usable; a press on it just leaves it chosen.
bool ButtonSetting::isFixed(const SettingChoice& choice) const {
    return isLocked() || (!setting.among.empty() && has(choice.value) && mustStay(choice.value));
}

// The value has to be an offered one, as the result of the search isn't checked. That is one
// reason why `others` are kept apart from `values`.
const SettingChoice& ButtonSetting::choice(const std::string& value) const {
    return *std::find_if(offered.begin(), offered.end(), [&](const auto& each) { return each.value == value; });
}

// The last one stays, so does what another chosen one needs, and so does one of `among` when no
// more than `least` of them are chosen. With `least` 2 and 1 and 2 chosen out of "1 2 3", neither
// can go; once 3 is chosen too, one may.
bool ButtonSetting::mustStay(const std::string& value) const {
    std::vector<std::string> among = split(setting.among, " ");
    bool counts = setting.among.empty() || isIn(among, value);
    auto number = std::count_if(values.begin(), values.end(),
                                [&](const auto& each) { return setting.among.empty() || isIn(among, each); });
    bool isNeeded = std::any_of(values.begin(), values.end(),
                                [&](const auto& each) { return isIn(split(choice(each).needs, " "), value); });
    return values.size() == 1 || isNeeded || (counts && number <= setting.least);
}

void ButtonSetting::press(const std::string& value) {
    if (single) {
        values = {value};
    } else if (!has(value)) {
        values.push_back(value);
        // What the new choice needs comes along with it. Splitting may yield an empty word, which
        // must not become a value.
        for (const std::string& other : split(choice(value).needs, " "))
            if (!other.empty() && !has(other)) values.push_back(other);
    } else if (!mustStay(value)) {
        std::erase(values, value);
    }
    write();
}

void ButtonSetting::pressAll() {
    // Asked before the values are cleared. With three on offer, two chosen become three, and three
    // become the first one alone.
    bool hadAll = hasAll();
    values.clear();
    for (const SettingChoice& each : offered)
        if (!hadAll || values.empty()) values.push_back(each.value);
    write();
}

void ButtonSetting::write() {
    std::vector<std::string> all = values;
    // Without `others`, a press in one grade would wipe out what was chosen for another. A single
    // choice replaces them, as one value is all that it stores.
    if (!single) all.insert(all.end(), others.begin(), others.end());
    if (setting.inOrder) {
        // Going through all choices of the setting, not just the offered ones, puts `others` in
        // their places too.
        std::vector<std::string> sorted;
        for (const SettingChoice& each : setting.choices)
            if (isIn(all, each.value)) sorted.push_back(each.value);
        all = sorted;
    }
    bool isBoth = setting.written == Setting::Written::Both && all.size() == 2;
    // The reverse of valuesIn(): codes are joined without anything between them, names with
    // commas, and both choices together become 2.
    Place(setting.entry, way).write(isBoth ? "2" : joined(all, setting.written == Setting::Written::Names ? "," : ""));
}

// "[range 2]" is the second of the way, "[10 50]" one of its own, "∘" the sign of the topic; without a label the value
// speaks for itself.
std::string ButtonSetting::labelOf(const SettingChoice& choice) const {
    std::string label = replaced(choice.label.empty() ? choice.value : choice.label, "[carry]", carryOf(way.topic));
    if (label.starts_with("txt")) return Languages::text(label);
    if (label == "[percent]") {  // in one line
        // The choices count from 1, the kinds of question from 0.
        const auto question = percentageQuestion(PercentageAsks(readInt(choice.value) - 1), 50, 8);
        return replaced(percentageEquation(question, "□", WrittenAs::Text), " ", "\u00A0");
    }
    if (label.starts_with("[range ")) {
        // The eighth character is the digit, so "[range 2]" reads the range at index 1 and no
        // number above 9 can be named. `at` throws if the way has fewer ranges.
        const Range& named = way.ranges.at(static_cast<size_t>(label[7] - '1'));
        return range(std::to_string(named.from), std::to_string(named.to));
    }
    if (label[0] == '[' && label.size() > 3) {
        // In "[10 50]" the blank is at 3: two characters from 1 give 10, and two from 4 give 50,
        // without the bracket.
        auto blank = label.find(' ');
        return range(label.substr(1, blank - 1), label.substr(blank + 1, label.size() - blank - 2));
    }
    bool isAlgebra = way.topic == "Algebra";  // there a button is called as the topic that it borrows from
    return replaced(label, "∘", topicNamed(isAlgebra ? way.name.substr(4) : way.topic).picture);
}

// With 1 to 4 digits on offer and all chosen, the word for the last, "4 digits", has its 4
// replaced by "1–4" and reads "1–4 digits". With just 1 and 4 chosen, there is a gap and the
// numbers are listed instead.
std::string ButtonSetting::onTile() const {
    std::vector<std::string> labels;
    size_t first = offered.size(), last = 0;
    for (size_t i = 0; i < offered.size(); ++i) {
        if (!has(offered[i].value)) continue;
        labels.push_back(offered[i].sign.empty() ? labelOf(offered[i]) : offered[i].sign);
        first = std::min(first, i), last = i;
    }
    if (labels.empty()) return {};
    const bool areSizes = isDigit(static_cast<unsigned char>(labels[0][0]));
    // The places from first to last are as many as the labels only if none between them was left
    // out.
    const bool isUnbroken = labels.size() > 1 && labels.size() == last - first + 1;
    const std::string full = offered[last].inFull.empty() ? "" : Languages::text(offered[last].inFull);
    const std::string all = !areSizes      ? joined(labels, "/")
                            : !isUnbroken  ? joined(labels, Languages::text("txt_Comma"))
                            : full.empty() ? range(labels.front(), labels.back())  // 1×1–3×2 looks like a sum
                                           : labels.front() + "–" + labels.back();
    const bool isNamed =
        labels.size() == 1 || full.find(labels.back()) != full.npos;  // Arabic has a word for "2 digits"
    return full.empty() || !isNamed ? all : replaced(full, labels.back(), all);
}

// The way's picture lists sums with blanks between them, the plain one first and the carried one
// last; if there is just one, it serves for both.
std::string ButtonSetting::exampleOf(const SettingChoice& choice) const {
    std::vector<std::string> sums = split(way.picture, " ");
    return choice.example == "[plain]" ? sums.front() : choice.example == "[carried]" ? sums.back() : choice.example;
}
