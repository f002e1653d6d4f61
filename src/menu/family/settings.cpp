/*
 * Shows the playing child's settings on tabbed pages and writes each change back at once, without
 * a save button. showValues() fills all controls from the store, at the start and whenever the
 * child or the language changes. The switches are driven by one table that ties a row to its
 * setting. Two ways lead out of the game, the store page and the other apps, and both pass the
 * grown-up gate first.
 */
#include "menu/family/settings.h"

#include "locale/locale.h"
#include "menu/family/grown_up_gate.h"
#include "menu/family/other_apps.h"
#include "platform/control/button.h"
#include "platform/data/preferences.h"
#include "platform/device/device.h"
#include "platform/show/text.h"
#include "shell/audio.h"
#include "shell/colours.h"
#include "shell/gate.h"
#include "store/children.h"
#include "store/settings.h"

namespace {
Registered<SettingScreen> registered;

// Ties a row of the pages to the setting it shows. A setting with a function of its own is changed
// through that.
struct Switch {
    const char* row;
    Stored<bool> setting;
    void (*set)(bool on) = nullptr;  // and what hears it at once
};
// A new switch needs an entry here and, under the pages, an object of the same name with a Toggle:
// showValues() and onSwitch() look each row up without a check.
constexpr Switch switches[] = {{"Music", musicOn, Audio::setMusic}, {"Sound", soundOn, Audio::setSound},
                               {"Vibration", vibrationOn},          {"SecondTries", secondTries},
                               {"FromLeft", writtenFromLeft},       {"Tables", tablesOffered},
                               {"Tutorials", tutorialsOffered},     {"FractionSigns", fractionSignsFill}};
}  // namespace

void SettingScreen::fields(Fields& f) {
    ScreenRoot::fields(f);
    f("tabs", tabs);
    f("pages", pages);
    f("answers", answers);
    f("childName", childName);
    f("language", language);
    f("onTab", &SettingScreen::onTab);
    f("onSwitch", &SettingScreen::onSwitch);
    f("onAnswers", &SettingScreen::onAnswers);
    f("onOtherApps", &SettingScreen::onOtherApps);
    f("onRate", &SettingScreen::onRate);
}

void SettingScreen::woken() {
    Children::onChange.subscribe(this, &SettingScreen::showValues);
    Languages::onChange.subscribe(this, &SettingScreen::localeChanged);
}

void SettingScreen::started() {
    for (const char* screen : {"ReportCard", "DeleteReport"})
        pages->findDeep(screen)->setActive(Screens::exists(screen));
    object->findDeep("RateUs")->setActive(!Device::storePage().empty());
    pages->findDeep("Vibration")->setActive(Device::canVibrate());
    pages->findDeep("OtherApps")->setActive(hasOtherApps());
    showTab(tabs->child(0));
    showValues();
}

void SettingScreen::showValues() {
    childName->set(Children::active());
    const Language& locale = Languages::now();
    bool isEnglish = locale.code == "EN";
    // Only the row is hidden: the loop below still gives its toggle the stored value.
    pages->findDeep("FractionSigns")->setActive(isEnglish);  // in other languages they always do
    language->set(locale.title);
    for (const Switch& each : switches)
        pages->findDeep(each.row)->get<Toggle>()->set(Children::get(each.setting), false);
    for (Toggle* toggle : answers->allBelow<Toggle>(true))
        toggle->set(readInt(toggle->changed.text) == Children::get(answerChoices), false);
}

// The pages stand in the order of their tabs.
void SettingScreen::showTab(Object* tab) {
    for (Object* each : tabs->children())
        each->get<Image>()->setColour(each == tab ? colours::chosen : colours::otherTab);
    // Matched by position, so tabs and pages must be added, removed or moved in pairs.
    for (Object* page : pages->children()) page->setActive(page->index() == tab->index());
}

void SettingScreen::onTab(Object* tab) {
    if (!Gate::isOpen()) return;
    Audio::press();
    showTab(tab);
}

void SettingScreen::onSwitch(Object* row, bool on) {
    Audio::press();
    // The row is recognised by identity, not by name. It must be one of the table's, since the
    // result is used unchecked.
    const Switch& turned =
        *std::ranges::find_if(switches, [&](const Switch& each) { return pages->findDeep(each.row) == row; });
    // Music and sound go to Audio, which is heard at once. The other settings go straight to the
    // store.
    turned.set ? turned.set(on) : Children::set(turned.setting, on);
}

void SettingScreen::onAnswers(Object* choice, int count) {
    // The toggle that goes off when another is chosen may report too. Without this check its
    // number could overwrite the new one.
    if (!choice->get<Toggle>()->isOn()) return;
    Audio::press();
    Children::set(answerChoices, count);
}

Sequence SettingScreen::onRate(Object* button) {
    if (!press(button)) co_return;
    co_await pressed();
    // Nothing leaves the game yet: the page opens from the gate's callback, and not at all if
    // nobody passes.
    askGrownUp({this, &SettingScreen::openStorePage});
}

Sequence SettingScreen::onOtherApps(Object* row) {
    if (!press(row)) co_return;
    co_await pressed();
    askGrownUp({this, &SettingScreen::openOtherApps});
}

void SettingScreen::openOtherApps() { Screens::open("OtherApps"); }

void SettingScreen::openStorePage() {
    // Noted before the page opens, since that leads out of the game.
    Preferences::set(storePageOpened, true);
    Device::openPage(Device::storePage());
}
