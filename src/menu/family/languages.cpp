// The two places where a language is chosen: the list of all, and the question at the first start.
#include <algorithm>

#include "locale/locale.h"
#include "platform/control/button.h"
#include "platform/device/device.h"
#include "platform/motion/tween.h"
#include "platform/show/text.h"
#include "shell/colours.h"
#include "shell/gate.h"
#include "shell/screens.h"

namespace {

// By their English names, but the one in use comes first and English second.
std::vector<Language> inOrder() {
    // A copy, so that sorting leaves the order in Languages alone.
    std::vector<Language> all = Languages::all();
    std::stable_sort(all.begin(), all.end(), [](const Language& a, const Language& b) { return a.name < b.name; });
    auto bringForward = [&](const std::string& code) {
        auto found = std::find_if(all.begin(), all.end(), [&](const Language& l) { return l.code == code; });
        // Moves one language to the front and shifts those before it by one, so the rest stays
        // sorted. A code that isn't found changes nothing.
        if (found != all.end()) std::rotate(all.begin(), found, found + 1);
    };
    // The later call ends up in front, so the current language has to come second. Danish,
    // English, French, German becomes English, Danish, French, German, and with German in use
    // German, English, Danish, French. If English is in use, the second call changes nothing.
    bringForward("EN");
    bringForward(Languages::now().code);
    return all;
}

void showLanguage(Object* button, const Language& language) {
    // The code in the click text is what mark() compares with the current language.
    button->name = button->get<Button>()->click.text = language.code;
    auto title = button->find("OwnName")->get<Text>();
    title->set(language.title);
    bool isTranslated = language.name != language.title;
    // A language whose own name is also its English one, such as English, gets no second line, and
    // its title moves into the room.
    button->find("Name")->get<Text>()->set(isTranslated ? "(" + language.name + ")" : "");
    if (!isTranslated) title->object->setAnchoredPosition({0, -30});
}
}  // namespace

// The list of all languages. A tap is only a wish at first: the language changes once the device
// says that it has it, and `wanted` holds the latest wish while several may be waiting.
class LanguagePopup : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("cell", cell);
        f("onLanguage", &LanguagePopup::onLanguage);
    }
    void woken() override { cell->setActive(false); }
    void started() override {
        // The cell is the pattern: each language gets a copy under the same parent.
        for (const Language& language : inOrder()) {
            Object* button = cell->copy();
            showLanguage(button, language);
            button->setActive(true);
            button->setParent(cell->parent());
        }
        mark();
    }
    Sequence onLanguage(Object* button, std::string code) {
        if (!press(button)) co_return;
        co_await pressed();
        wanted = code;
        // The code must be one of Languages::all(), for the result of the search is used
        // unchecked.
        const std::string tag = std::ranges::find(Languages::all(), wanted, &Language::code)->tag;
        // Three answers: empty while the device doesn't know yet, which is asked again every 0.1
        // seconds, then false or true.
        std::optional<bool> isHere;
        while (!(isHere = Device::hasLanguage(tag))) co_await seconds(0.1f);
        // If French is tapped and then German while French still waits, the first call finds "DE"
        // in `wanted` and ends without choosing.
        if (wanted != code) co_return;  // another one was chosen meanwhile
        if (!*isHere) {
            // The current language and its mark stay as they were.
            shakeRotation(button, 5, 0.4f);
            co_return;
        }
        Languages::choose(wanted);
        mark();
    }

private:
    void mark() {
        // The hidden pattern is among these children, so it needs a Button, an Image and an "Icon"
        // like its copies.
        for (Object* button : cell->parent()->children()) {
            bool isCurrent = button->get<Button>()->click.text == Languages::now().code;
            button->get<Image>()->setColour(isCurrent ? colours::chosen : Colour{255, 255, 255});
            button->find("Icon")->setActive(isCurrent);
        }
    }
    Ref<Object> cell;
    std::string wanted;
};

// Offers just two buttons, the language in use and English. Unlike the list it doesn't ask the
// device whether the language is there, and it closes with either choice.
class FirstLanguagePopup : public ScreenRoot {
public:
    void fields(Fields& f) override {
        ScreenRoot::fields(f);
        f("device", device);
        f("english", english);
        f("onLanguage", &FirstLanguagePopup::onLanguage);
    }
    void started() override {
        const Language& current = Languages::now();
        showLanguage(device, current);
        for (const Language& language : Languages::all())
            if (language.code == "EN") showLanguage(english, language);
    }
    Sequence onLanguage(Object* button, std::string code) {
        if (!press(button)) co_return;
        // Choosing the language that is in use already only closes the screen.
        if (code != Languages::now().code) Languages::choose(code);
        co_await pressed();
        Screens::close(object);
    }

private:
    Ref<Object> device, english;
};

static Registered<LanguagePopup> grid;
static Registered<FirstLanguagePopup> question;
