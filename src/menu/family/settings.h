// The settings of the child who plays.
#pragma once
#include "shell/screens.h"

// Holds no copies of the settings: the controls are filled from the store and changes go straight
// back to it, so showValues() can run again at any time.
class SettingScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override;

    void onTab(Object* pressed);
    void onSwitch(Object* pressed, bool on);
    void onAnswers(Object* choice, int count);
    Sequence onRate(Object* pressed);  // for grown-ups
    Sequence onOtherApps(Object* pressed);

private:
    void openStorePage();
    void openOtherApps();
    void showValues();
    // Takes the tab's place among its siblings as the number of the page to show.
    void showTab(Object* tab);
    // Only fits showValues() to what the language's event passes on. The current language is read
    // afresh there.
    void localeChanged(const struct Language&) { showValues(); }
    Ref<Object> tabs, pages, answers;
    Ref<class Text> childName, language;
};
