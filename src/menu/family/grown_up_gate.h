// Keeps children away from what they shouldn't do alone: four digits stand there as words, and whoever types them as
// figures is let through.
#pragma once
#include "shell/screens.h"

void askGrownUp(Callback<> then);  // `then` is called once the gate has closed, and only for who knows the digits

class GrownUpScreen : public ScreenRoot {
public:
    void fields(Fields& f) override;
    void woken() override;
    void started() override;
    bool takesDigits() const override { return true; }

    void onDigit(int digit);
    void onErase();
    const std::string& digits() const { return wanted; }
    Callback<> then;

private:
    void onKey(KeyPress key);
    void show();
    void decide();
    Ref<class Text> words, entry;
    Ref<Control> erase;
    std::string wanted, typed;
};
