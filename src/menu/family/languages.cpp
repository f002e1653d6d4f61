// The two places where a language is chosen: the list of all, and the question at the first start.
#include <algorithm>

#include "locale/locale.h"
#include "platform/show/text.h"
#include "shell/gate.h"
#include "shell/stack.h"

namespace {
constexpr Colour chosenColour{0x7C, 0xCB, 0xFA};

// By their English names, but the one in use comes first and English second.
std::vector<Locale> inOrder() {
    std::vector<Locale> all = LocaleManager::locales();
    std::stable_sort(all.begin(), all.end(),
                     [](const Locale& a, const Locale& b) { return a.languageName < b.languageName; });
    auto bringForward = [&](const std::string& code) {
        auto found = std::find_if(all.begin(), all.end(), [&](const Locale& l) { return l.languageLocale == code; });
        if (found != all.end()) std::rotate(all.begin(), found, found + 1);
    };
    bringForward("EN");
    bringForward(LocaleManager::currentLocale().languageLocale);
    return all;
}

void showLanguage(Object* button, const Locale& locale) {
    button->name = locale.languageLocale;
    auto title = button->find("Text_Main")->get<Text>();
    if (!locale.font.empty()) {
        TextStyle style = title->style();
        style.family = locale.font;
        title->setStyle(style);
    }
    title->set(locale.languageTitle);
    bool isTranslated = locale.languageName != locale.languageTitle;
    button->find("Text_Sub")->get<Text>()->set(isTranslated ? "(" + locale.languageName + ")" : "");
    if (!isTranslated) title->object->setAnchoredPosition({0, -30});
}
}  // namespace

class SelectLanguageFromSetting : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("cell", cell);
        f("onLanguage", &SelectLanguageFromSetting::onLanguage);
    }
    void woken() override { cell->setActive(false); }
    void started() override {
        for (const Locale& locale : inOrder()) {
            Object* button = cell->copy();
            showLanguage(button, locale);
            button->setActive(true);
            button->setParent(cell->parent());
        }
        mark();
    }
    Sequence onLanguage(Object* button) {
        if (!press(button)) co_return;
        co_await pressed();
        LocaleManager::ChangeLocale(button->name);
        mark();
    }

private:
    void mark() {
        for (Object* button : cell->parent()->children()) {
            bool isCurrent = button->name == LocaleManager::currentLocale().languageLocale;
            button->get<Image>()->setColour(isCurrent ? chosenColour : Colour{255, 255, 255});
            button->find("Icon")->setActive(isCurrent);
        }
    }
    Ref<Object> cell;
};

class SelectpreferredLanguage : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("detail", detail);
        f("device", device);
        f("english", english);
        f("onLanguage", &SelectpreferredLanguage::onLanguage);
    }
    void started() override {
        const Locale& current = LocaleManager::currentLocale();
        detail->set(LocaleManager::GetFormattedTextFromID("txtSelectLanguageInfo", {"###", current.languageTitle}));
        showLanguage(device, current);
        for (const Locale& locale : LocaleManager::locales())
            if (locale.languageLocale == "EN") showLanguage(english, locale);
    }
    Sequence onLanguage(Object* button) {
        if (!press(button)) co_return;
        if (button->name != LocaleManager::currentLocale().languageLocale) LocaleManager::ChangeLocale(button->name);
        co_await pressed();
        StackManager::close(object);
    }

private:
    Ref<Text> detail;
    Ref<Object> device, english;
};

static Registered<SelectLanguageFromSetting> grid;
static Registered<SelectpreferredLanguage> question;
