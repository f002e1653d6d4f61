/*
 * Draws four digits, shows them as words and compares them with what is typed. Digits come from
 * the screen's buttons or from the keyboard, and both ways end in onDigit(), which starts decide()
 * after a short delay once the fourth is there. A right answer closes the screen and calls `then`,
 * and a wrong one empties the entry for another try at the same digits.
 */
#include "menu/family/grown_up_gate.h"

#include "locale/locale.h"
#include "platform/data/random.h"
#include "platform/show/text.h"
#include "platform/world/world.h"
#include "shell/audio.h"

namespace {
Registered<GrownUpScreen> registered;
constexpr const char* numberTxt[] = {"Zero", "One", "Two", "Three", "Four", "Five", "Six", "Seven", "Eight", "Nine"};
constexpr size_t length = 4;
}  // namespace

void askGrownUp(Callback<> then) { Screens::open("ForParents")->get<GrownUpScreen>()->then = then; }

void GrownUpScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("words", words);
    f("entry", entry);
    f("erase", erase);
    f("onDigit", &GrownUpScreen::onDigit);
    f("onErase", &GrownUpScreen::onErase);
}

void GrownUpScreen::woken() { world().input.onKey.subscribe(this, &GrownUpScreen::onKey); }

void GrownUpScreen::started() {
    std::string text;
    for (size_t i = 0; i < length; ++i) {
        int digit = chance().below(10);
        wanted += std::to_string(digit);
        // The digits 3, 0, 7, 7 make `wanted` "3077" and show "Three", "Zero", "Seven", "Seven" in
        // the current language, with its comma between them.
        text += (i ? Languages::text("txt_Comma") : "") + Languages::text(numberTxt[digit]);
    }
    words->set(text);
    show();
}

void GrownUpScreen::show() {
    entry->set(typed);
    erase->setUsable(!typed.empty());
}

void GrownUpScreen::onKey(KeyPress key) {
    // The keyboard is heard by subscription, so keys meant for a screen above this one have to be
    // left alone.
    if (!isOnTop()) return;
    if (auto digit = key.digit())
        onDigit(*digit);
    else if (key.key == Key::Backspace)
        onErase();
}

void GrownUpScreen::onDigit(int digit) {
    Audio::press();
    // While decide() is pending, a fifth digit sounds but isn't added.
    if (typed.size() == length) return;
    typed += std::to_string(digit);
    show();
    // The delay leaves the fourth digit visible before the entry is emptied or the screen closes.
    if (typed.size() == length) after(typed == wanted ? 0.2f : 0.35f, &GrownUpScreen::decide);
}

void GrownUpScreen::onErase() {
    if (typed.empty()) return;
    Audio::press();
    typed.pop_back();
    show();
}

void GrownUpScreen::decide() {
    if (typed != wanted) {
        typed.clear();
        return show();
    }
    // Closed first, because `then` may open a screen or close the popup beneath, as deleteChild()
    // does.
    Screens::close(object);
    then();
}
