/*
 * Reads the languages and their texts, and switches between them. wake() picks the language that
 * was kept or, on the first start, the one of the device, and hands it to choose(). That fills a
 * single table from id to text, with English underneath, then tells the text display, the world
 * and the listeners of onChange. Lookups go to that table, so before the first choice they give
 * empty texts. The list of languages is read once, and the current language is a pointer into it.
 */
#include "locale/locale.h"

#include <pugixml.hpp>
#include <sstream>
#include <unordered_map>

#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/device/device.h"
#include "platform/log.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "store/settings.h"

Event<const Language&> Languages::onChange;

std::vector<Translation> readTranslations(const Path& file) {
    std::vector<Translation> all;
    // Notes and the fuzzy mark stand above msgctxt, so they are gathered here and handed over when
    // the id comes.
    Translation next;             // what stands above its id belongs to it already
    std::string madeFor, unused;  // the text that an old translation was made for
    std::string* open = nullptr;  // what the quoted lines add to
    std::istringstream lines(readFile(file).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with("#, fuzzy")) next.isOld = true;
        if (line.starts_with("#. ")) next.note += (next.note.empty() ? "" : " ") + line.substr(3);
        // Without "#| " this is a whole msgctxt line, which can be compared with the new one as it
        // is.
        if (line.starts_with("#| msgctxt")) madeFor = line.substr(3);
        if (line.starts_with("#")) continue;
        if (line.starts_with("msgctxt")) {
            all.push_back(std::exchange(next, {}));
            // Points into the list, which may move when it grows; so it is set anew right after
            // each entry is added.
            open = &all.back().id;
            // The same id as before: the translation belongs to it and is kept, even if marked
            // old.
            if (madeFor == line) madeFor.clear();
        } else if (line.starts_with("msgid") && !all.empty()) {
            open = &all.back().english;
        } else if (line.starts_with("msgstr") && !all.empty()) {
            // Emptied by the exchange, so the next entry isn't taken for a guess as well.
            const bool isGuess = !std::exchange(madeFor, "").empty();  // from a text that only sounds alike
            open = isGuess ? &unused : &all.back().text;
        }
        size_t begin = line.find('"'), end = line.rfind('"');
        // What comes before the first msgctxt, such as the header, has nowhere to go and is passed
        // over. A line that is just a quoted string goes on with the text opened last.
        if (!open || begin == line.npos) continue;
        // A backslash is dropped and the character behind it kept, except that "n" becomes a line
        // break.
        for (size_t i = begin + 1; i < end; ++i) *open += line[i] != '\\' ? line[i] : line[++i] == 'n' ? '\n' : line[i];
    }
    return all;
}

namespace {
using Table = std::unordered_map<std::string, std::string>;
Table table;
const Language* current = nullptr;

Path fileOf(const std::string& code) { return asset("texts/" + code + ".po"); }

// English stands in for what a language lacks.
Table tableOf(const Language& language) {
    Table texts;
    for (Translation& each : readTranslations(asset("texts/texts.pot"))) texts[each.id] = std::move(each.english);
    if (language.code == "EN") return texts;
    for (Translation& each : readTranslations(fileOf(language.code)))
        if (!each.text.empty()) texts[each.id] = std::move(each.text);
    return texts;
}

const Language* languageOf(const std::string& code) {
    for (const Language& language : Languages::all())
        if (withoutCase(language.code) == withoutCase(code)) return &language;
    return nullptr;
}

std::string shownText(const std::string& id) { return Languages::text(id); }
}  // namespace

const std::vector<Language>& Languages::all() {
    static const std::vector<Language> all = [] {
        std::vector<Language> found;
        pugi::xml_document document;
        auto text = readFile(asset("texts/Languages.xml"));
        if (!text || !document.load_buffer(text->data(), text->size())) logFault("no list of languages");
        for (auto node : document.document_element().children("language")) {
            std::string code = node.attribute("code").value(), tag = node.attribute("tag").value();
            // A language without a file isn't offered. English needs none, as its texts are in
            // texts.pot.
            if (code != "EN" && !std::filesystem::exists(fileOf(code))) continue;
            found.push_back({node.attribute("name").value(), node.attribute("title").value(), code, tag,
                             node.attribute("device").as_string(tag.c_str()), node.attribute("rightToLeft").as_bool(),
                             node.attribute("mirrored").as_bool(), node.attribute("lineSpacing").as_float(1)});
        }
        // Keeps the list from being empty, which now() relies on when it takes the first.
        if (found.empty()) found.push_back({"English", "English", "EN", "en", "en"});
        return found;
    }();
    return all;
}

const Language& Languages::now() { return current ? *current : all().front(); }

bool Languages::choose(const std::string& code) {
    const Language* wanted = languageOf(code);
    if (!wanted) return false;
    // Table and language are changed before anyone is told, because the display and the listeners
    // may ask for texts at once. An unknown code has returned before this and changes nothing.
    table = tableOf(*wanted);
    current = wanted;
    Preferences::set(languageShown, wanted->code);
    Wording wording;
    wording.textOf = shownText;
    wording.language = wanted->tag;
    wording.rightToLeft = wanted->rightToLeft;
    wording.lineSpacing = wanted->lineSpacing;
    world().setMirrored(wanted->mirrored);
    Wording::set(wording);
    onChange.raise(*wanted);
    return true;
}

void Languages::wake() {
    std::string code = Preferences::get(languageShown);
    // The device is asked once. Later starts keep to the stored language, so a choice made since
    // then isn't overwritten.
    if (!Preferences::get(languageFound)) {
        code = codeOfDevice();
        Preferences::set(languageOfDevice, code);
        Preferences::set(languageFound, true);
    }
    // English steps in when the wanted language isn't in the list, for instance because its file
    // is gone.
    if (!choose(code) && !choose("EN")) logFault("the English texts are missing");
}

// The device tells its language as "en", "pt-BR" or "zh_Hans_HK": the longest code that it begins with counts.
std::string Languages::codeOfDevice() {
    // With the "-" at the end a code fits whole parts only: "en" fits "en-" but not "eng-".
    std::string device = replaced(withoutCase(Device::language()), "_", "-") + "-", best = "EN";
    size_t longest = 0;
    for (const Language& language : all())
        for (const std::string& code : split(language.device, " "))
            if (code.size() > longest && device.starts_with(code + "-")) longest = code.size(), best = language.code;
    return best;
}

std::string Languages::text(const std::string& id) {
    auto found = table.find(id);
    if (found != table.end()) return found->second;
    // Before a language is chosen the table is empty, and a missing text is no fault then.
    if (!id.empty() && !table.empty()) logFault("there is no text " + id);
    return "";
}

std::string Languages::textWith(const std::string& id, const std::string& value) {
    return replaced(text(id), "###", value);
}

// Goes by the flag that mirrors the world, not by the one for the direction of the text; a
// language sets the two separately.
bool readsFromRight() { return Languages::now().mirrored; }
