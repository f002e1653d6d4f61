#include "locale/locale.h"

#include <algorithm>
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

Event<const Language&> Languages::onChange;

std::vector<Wording_> readTexts(const Path& file) {
    std::vector<Wording_> all;
    std::string* open = nullptr;
    bool isOld = false;
    std::istringstream lines(readFile(file).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with("#, fuzzy")) isOld = true;
        if (line.starts_with("msgctxt"))
            open = &all.emplace_back(Wording_{.isOld = std::exchange(isOld, false)}).id;
        else if (line.starts_with("msgid"))
            open = all.empty() ? nullptr : &all.back().english;
        else if (line.starts_with("msgstr"))
            open = all.empty() ? nullptr : &all.back().translation;
        size_t begin = line.find('"'), end = line.rfind('"');
        if (!open || line.starts_with("#") || begin == line.npos) continue;
        for (size_t i = begin + 1; i < end; ++i) *open += line[i] != '\\' ? line[i] : line[++i] == 'n' ? '\n' : line[i];
    }
    return all;
}

namespace {
using Table = std::unordered_map<std::string, std::string>;
Table table;
const Language* current = nullptr;

Path fileOf(const std::string& name) { return asset("texts/" + name); }

// English stands in for what a language lacks.
Table tableOf(const Language& locale) {
    Table strings;
    for (const Wording_& text : readTexts(fileOf("texts.pot"))) strings[text.id] = text.english;
    for (const Wording_& text : readTexts(fileOf(locale.code + ".po")))
        if (!text.translation.empty()) strings[text.id] = text.translation;
    return strings;
}

const Language* localeOf(const std::string& code) {
    for (const Language& locale : Languages::locales())
        if (withoutCase(locale.code) == withoutCase(code)) return &locale;
    return nullptr;
}

std::string shownText(const std::string& id) { return Languages::text(id); }
}  // namespace

const std::vector<Language>& Languages::locales() {
    static const std::vector<Language> all = [] {
        std::vector<Language> locales;
        pugi::xml_document document;
        auto text = readFile(asset("texts/Languages.xml"));
        if (!text || !document.load_buffer(text->data(), text->size())) logFault("no list of languages");
        for (auto node : document.document_element().children("language"))
            locales.push_back({node.attribute("name").value(), node.attribute("title").value(),
                               node.attribute("code").value(), node.attribute("tag").value(),
                               node.attribute("device").as_string(node.attribute("tag").value()),
                               node.attribute("rightToLeft").as_bool(), node.attribute("mirrored").as_bool(),
                               node.attribute("scale").as_float(1), node.attribute("lineSpacing").as_float(1)});
        return locales;
    }();
    return all;
}

const Language& Languages::now() { return current ? *current : locales().front(); }

bool Languages::choose(const std::string& code) {
    const Language* wanted = localeOf(code);
    if (!wanted) return false;
    table = tableOf(*wanted);
    current = wanted;
    Preferences::set("currentLocaleCode", wanted->code);
    Wording wording;
    wording.textOf = shownText;
    wording.language = wanted->tag;
    wording.rightToLeft = wanted->rightToLeft;
    wording.scale = wanted->scale;
    wording.lineSpacing = wanted->lineSpacing;
    world().setMirrored(wanted->mirrored);
    Wording::set(wording);
    onChange.raise(*wanted);
    return true;
}

void Languages::wake() {
    std::string code = Preferences::text("currentLocaleCode", "EN");
    if (Preferences::integer("isFirstLaunch") == 0) {
        code = codeOfDevice();
        Preferences::set("getDeviceSystemLanguage", code);
        Preferences::set("isFirstLaunch", 1);
    }
    if (!choose(code) && !choose("EN")) logFault("the English texts are missing");
}

// The device tells its language as "en", "pt-BR" or "zh_Hans_HK": the longest code that it begins with counts.
std::string Languages::codeOfDevice() {
    std::string device = replaced(withoutCase(Device::language()), "_", "-") + "-", best = "EN";
    size_t longest = 0;
    for (const Language& locale : locales())
        for (const std::string& code : split(locale.device, " "))
            if (code.size() > longest && device.starts_with(code + "-")) longest = code.size(), best = locale.code;
    return best;
}

std::string Languages::text(const std::string& id) {
    auto found = table.find(id);
    return found == table.end() ? "" : replaced(found->second, "_", " ");
}

std::string Languages::textWith(const std::string& id, const TextValue& value) {
    return replaced(text(id), value.Key, value.Value);
}

bool IsArabicLanguage() { return Languages::now().mirrored; }

std::string NumberConvertToArabic(const std::string& number, bool isInGame) {
    const std::string& code = Languages::now().code;
    if (isInGame || (code != "AR" && code != "FA")) return number;
    std::u32string signs = decoded(number);
    for (char32_t& sign : signs)
        if (sign >= U'0' && sign <= U'9') sign += U'٠' - U'0';
    return encoded(signs);
}

std::string ConvertArabicNumberToEnglishNumber(const std::string& text) {
    std::u32string signs = decoded(text);
    for (char32_t& sign : signs)
        if (sign >= U'٠' && sign <= U'٩') sign -= U'٠' - U'0';
    return encoded(signs);
}
