#include "locale/locale.h"

#include <algorithm>
#include <pugixml.hpp>
#include <unordered_map>

#include "platform/data/characters.h"
#include "platform/data/files.h"
#include "platform/data/preferences.h"
#include "platform/device/device.h"
#include "platform/log.h"
#include "platform/show/text.h"
#include "platform/world/world.h"

Event<const Language&> Languages::onChange;

namespace {
using Table = std::unordered_map<std::string, std::string>;
Table table;
const Language* current = nullptr;

std::optional<Table> tableOf(const Language& locale) {
    std::string code = locale.code;
    std::transform(code.begin(), code.end(), code.begin(), [](unsigned char c) { return std::toupper(c); });
    Table strings;
    for (const Path& file : filesIn(asset("texts"))) {
        pugi::xml_document document;
        auto text = file.stem().string().ends_with("-" + code) ? readFile(file) : std::nullopt;
        if (!text || !document.load_buffer(text->data(), text->size())) continue;
        for (auto node : document.document_element().children("string"))
            strings.try_emplace(node.attribute("name").value(), node.text().get());
    }
    if (strings.empty()) return {};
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
                               node.attribute("code").value(), node.attribute("font").value(),
                               node.attribute("rightToLeft").as_bool(), node.attribute("mirrored").as_bool(),
                               node.attribute("scale").as_float(1), node.attribute("lineSpacing").as_float(1)});
        return locales;
    }();
    return all;
}

const Language& Languages::now() { return current ? *current : locales().front(); }

bool Languages::choose(const std::string& code) {
    const Language* wanted = localeOf(code);
    auto strings = wanted ? tableOf(*wanted) : std::nullopt;
    if (!strings) return false;
    // All is there: only now the old language goes.
    table = std::move(*strings);
    current = wanted;
    Preferences::set("currentLocaleCode", wanted->code);
    Wording wording;
    wording.textOf = shownText;
    wording.family = wanted->font;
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

// The device tells its language as "en", "pt-BR" or "zh_Hans". A few of our codes differ from the usual ones.
std::string Languages::codeOfDevice() {
    std::string language = withoutCase(Device::language());
    if (language.starts_with("zh"))
        language = language.find("hant") != language.npos || language.ends_with("tw") ? "ZHtr" : "ZHsi";
    language = language.substr(0, language.find_first_of("-_"));
    if (language == "id") language = "IN";
    if (language == "iw") language = "HE";
    if (language == "nb") language = "NO";
    const Language* locale = localeOf(language);
    return locale ? locale->code : "EN";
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
