// Help that shows itself once: the screen goes dark but for one control, a hand points there, and a line says what it
// is good for. Any press closes it; a press on the control does its work as well.
#pragma once
#include "shell/screens.h"

// Opens the help of this name over the screen on top, unless the child or device has seen it or its control isn't
// there.
bool firstHelp(const std::string& screen);
void openHelp(const std::string& screen, Object* target);  // in any case

class HelpScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void hidden() override;
    Ref<Control> firstControl() const override;
    void pointAt(Object* control);

private:
    void onKey(KeyPress key);
    void touched();
    void leave();
    void resized(Vec);
    void point();
    Ref<Object> target;  // what it is about
    Ref<Object> hand, bubble;
    float widest = 0;         // the bubble, where the screen has room
    bool wordsAtTop = false;  // where they would cover what they speak of
};
