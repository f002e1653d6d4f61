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

Event<const Locale&> LocaleManager::OnLocaleChangedEvent;

namespace {
using Table = std::unordered_map<std::string, std::string>;
Table table;
const Locale* current = nullptr;

std::optional<Table> tableOf(const Locale& locale) {
    std::string code = locale.languageLocale;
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

const Locale* localeOf(const std::string& code) {
    for (const Locale& locale : LocaleManager::locales())
        if (withoutCase(locale.languageLocale) == withoutCase(code)) return &locale;
    return nullptr;
}

std::string shownText(const std::string& id) { return LocaleManager::GetTextFromID(id); }
}  // namespace

const std::vector<Locale>& LocaleManager::locales() {
    static const std::vector<Locale> all = [] {
        std::vector<Locale> locales;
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

const Locale& LocaleManager::currentLocale() { return current ? *current : locales().front(); }

bool LocaleManager::ChangeLocale(const std::string& code) {
    const Locale* wanted = localeOf(code);
    auto strings = wanted ? tableOf(*wanted) : std::nullopt;
    if (!strings) return false;
    // All is there: only now the old language goes.
    table = std::move(*strings);
    current = wanted;
    Preferences::set("currentLocaleCode", wanted->languageLocale);
    Wording wording;
    wording.textOf = shownText;
    wording.family = wanted->font;
    wording.rightToLeft = wanted->rightToLeft;
    wording.scale = wanted->languageScaleFactor;
    wording.lineSpacing = wanted->languageLineSpacing;
    world().setMirrored(wanted->mirrored);
    Wording::set(wording);
    OnLocaleChangedEvent.raise(*wanted);
    return true;
}

void LocaleManager::wake() {
    std::string code = Preferences::text("currentLocaleCode", "EN");
    if (Preferences::integer("isFirstLaunch") == 0) {
        code = getSystemLanguageCode();
        Preferences::set("getDeviceSystemLanguage", code);
        Preferences::set("isFirstLaunch", 1);
    }
    if (!ChangeLocale(code) && !ChangeLocale("EN")) logFault("the English texts are missing");
}

// The device tells its language as "en", "pt-BR" or "zh_Hans". A few of our codes differ from the usual ones.
std::string LocaleManager::getSystemLanguageCode() {
    std::string language = withoutCase(Device::language());
    if (language.starts_with("zh"))
        language = language.find("hant") != language.npos || language.ends_with("tw") ? "ZHtr" : "ZHsi";
    language = language.substr(0, language.find_first_of("-_"));
    if (language == "id") language = "IN";
    if (language == "iw") language = "HE";
    if (language == "nb") language = "NO";
    const Locale* locale = localeOf(language);
    return locale ? locale->languageLocale : "EN";
}

std::string LocaleManager::GetTextFromID(const std::string& id) {
    auto found = table.find(id);
    return found == table.end() ? "" : replaced(found->second, "_", " ");
}

std::string LocaleManager::GetFormattedTextFromID(const std::string& id, const TextFormation& value) {
    return replaced(GetTextFromID(id), value.Key, value.Value);
}

bool IsArabicLanguage() { return LocaleManager::currentLocale().mirrored; }

std::string NumberConvertToArabic(const std::string& number, bool isInGame) {
    const std::string& code = LocaleManager::currentLocale().languageLocale;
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
