// Ten digits, backspace ("10"), and a way on for those who are stuck.
#pragma once
#include "platform/control/button.h"

class Keypad : public Component {
public:
    void fields(Fields& f) override;
    void woken() override;
    void shown() override { arrange(); }
    void show(bool shown, bool withSkip);

private:
    void onPressed(Object* pressed, std::string value);
    void arrange();
    void resized(Vec) { arrange(); }
    Ref<Object> key;  // the model for all
    Handler typed, skipped;
    std::vector<Ref<Object>> keys;
};
